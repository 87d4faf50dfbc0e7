#pragma once

#include "match/tactics/tactic_settings.h"
#include "ui/panels/base_panel.h"

class Staff;

/// How the club is to play from now on: a manager's own tactics, or what a director suggests to his manager.
/// Cards that show them listen to `Dialogues::OnTacticsChanged` and `OnStaffDataChange`.
class ForceTacticsPopUp : public BasePanel
{
public:
    void Bind(engine::Binder& layout) override;
    /// Brings it in.
    void SetStaff(Staff* staffMember);
    bool HasUnkeptChanges() const override;
    void OnAccept();

private:
    void ShowWhatFollows();

    Staff* staff = nullptr;
    TacticSettings _start;
};
