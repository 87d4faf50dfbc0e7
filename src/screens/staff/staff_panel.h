#pragma once

#include "ui/kit/view.h"
#include "ui/panels/refreshing_panel.h"
#include "world/records/football.h"

class Club;

/// The staff of a club, seat by seat. In the editor a press changes the holder's face, and a pen his name.
class Staff_Panel : public RefreshingPanel
{
public:
    static inline engine::Event<> OnReturnToStaffHome;

    using RefreshingPanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void RefreshPanel() override;

    /// None for the user's.
    void SetUpForClub(Club* club) { Open(club, false); }
    void SetUpStaffEditor(Club* club) { Open(club, true); }
    Club* GetSetupForClub() const;
    void OnClickStaffMember(StaffType role);

protected:
    void Created() override;

private:
    void Open(Club* club, bool asEditor);
    void ShowHead(Club& club);
    void ShowSummary(Club& club);
    void ShowUser();
    void ShowSeats(Club& club);
    bool HasSeat(Club& club, StaffType role) const;
    void OnEditStaffName(StaffType role);

    Club* setupForClub = nullptr;
    bool editorMode = false;
    engine::Subscription _returnedHome;
};
