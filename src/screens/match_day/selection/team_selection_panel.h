#pragma once

#include "match/line_up/side_selection.h"
#include "screens/match_day/match_day_panel.h"
#include "ui/kit/view.h"

/// The user settles his side, or as a director sees the one that his manager has picked.
class TeamSelection_Panel : public MatchDayPanel
{
public:
    TeamSelection_Panel() : MatchDayPanel(MatchDayStep::TeamSelection) {}
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void Continue() override { Confirm(); }

    void Confirm();
    /// From now on shirts can be moved.
    void MakeChanges();
    void OnToggleTeams();
    void OnTactics();

private:
    friend class TeamSelectPopUp;
    void Refresh();
    void ShowOwnSide();
    void ShowOpponents();
    /// The parts that a small screen keeps in the pop-up.
    void ShowManagersRemark(View remark) const;
    void ShowOptions(View options);
    void OfferChanges(View button) const;

    std::optional<SideSelection> _selection;
    bool showingYourClub = true, _isEditing = false;
};

/// The manager's word on his side, and what else can be done about it.
class TeamSelectPopUp : public BasePanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void Refresh();
};
