#pragma once

#include "staff/desk/staff_listing.h"
#include "ui/panels/refreshing_panel.h"

/// Everybody whom the user might hire.
class StaffTransferMarket_Panel : public RefreshingPanel
{
public:
    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;

    // Each of these brings the list in.
    void Open();
    void SetStartFilter(StaffType role);
    void SetStaffSearchString(const std::string& search);
    void RefineSearch(const StaffFilter& filter);

protected:
    void Created() override;

private:
    void ShowFromTop();
    void ChooseRole(int option);

    StaffListing _listing;
    engine::Subscriptions _events;
};

/// What the list is to be narrowed to.
class StaffTransferFilter_Panel : public BasePanel
{
public:
    void Bind(engine::Binder& layout) override;
    void FilterBringIn(const StaffFilter& filter);

private:
    void SetupOptions(const StaffFilter& filter);
    void UpdateSearch_Pressed();
};
