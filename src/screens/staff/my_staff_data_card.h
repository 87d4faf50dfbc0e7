#pragma once

#include "staff/desk/staff_recruitment.h"
#include "ui/panels/refreshing_panel.h"

class Staff;

/// All about one member of staff, the user's or anybody's, and what can be done with him.
class MyStaffDataCard : public RefreshingPanel
{
public:
    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;

    /// Brings the card in. The user's own record leads to his profile instead. Whoever is sought for a certain post
    /// says whether he would take that one.
    void SetStaff(Staff* newStaffMember, bool allowScroll, StaffType soughtFor = StaffType::Max);
    Staff* GetStaffMember() const { return staffMember; }

protected:
    void Created() override;
    void ActivePanelUpdate() override;

private:
    /// Away from the hub, and for a user without a club, the card is only to be read.
    static bool CanAct();
    void BindWaysOut(engine::Binder& layout);
    void UpdateIdentity();
    void UpdateContract();
    void UpdateQualification();
    void UpdateBoardReport();
    void ShowQuickTerms();
    void UpdateButtons();
    void OnQuickHire();
    void OnDemoteStaffMember();
    void Scroll(int direction);

    Staff* staffMember = nullptr;
    StaffType _soughtFor = StaffType::Max;
    bool canScroll = false;
    bool _wasOwn = false; // the card closes behind one who leaves the club
    std::optional<StaffRecruitment::QuickHire>
        _quickHire; // drawn once, so that it doesn't change under the user's eyes
    engine::Subscriptions _events;
};
