#pragma once

#include "ui/panels/base_panel.h"
#include "world/records/country.h"

class NameField;

/// The user says who he is and where he would like to work.
class NewGame_Panel : public BasePanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    /// As the first step of a new game it leads back to the title.
    void GoBack() override;
    void NewGame_Pressed();

private:
    bool CanProceed() const;
    void ShowPass();

    NameField *_firstName = nullptr, *_lastName = nullptr, *_nationality = nullptr;
    Country preferredCountry = Country::England;
};
