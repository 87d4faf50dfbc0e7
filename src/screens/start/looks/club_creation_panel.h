#pragma once

#include "career/creation/club_creation.h"
#include "ui/panels/base_panel.h"

class NameField;

/// The user founds a club: first its names, its country and his part in it, then its kit and badge.
class ClubCreation_Panel : public BasePanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void GoBack() override;
    bool HasUnkeptChanges() const override;
    void Apply();

private:
    void ShowPage(int page);
    void ShowIdentity();
    void ShowLooks();
    bool IsIdentityFit() const;
    int LeastPriceIn(Country country) const;
    void DimCountriesOutOfReach() const;
    void Found();

    ClubCreationData club;
    NameField *_clubName = nullptr, *_groundName = nullptr;
    engine::Subscription _countriesOpened;
    int _currentPage = 1;
    int _model = 0; // the seed of the player who shows the kit
};
