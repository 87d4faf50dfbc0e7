#include "screens/match_day/tactics/force_tactics_pop_up.h"

#include "match/tactics/forced_tactics.h"
#include "screens/match_day/tactics/tactics_board.h"
#include "show/match_day.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

void ForceTacticsPopUp::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Accept", [this] { OnAccept(); });
    layout.On("ScoutReport", std::cref(Show::OpponentScoutReport));
    TacticsBoard& board = View(*this).As<TacticsBoard>();
    board.changed = [this, &board] {
        ForcedTactics::UpdateTacticsForPlayerManager(*staff, board.Settings());
        ShowWhatFollows();
    };
}

/// The user is judged by his usual style. A manager who is told one thing goes about others differently, too.
void ForceTacticsPopUp::ShowWhatFollows()
{
    TacticsBoard& board = View(*this).As<TacticsBoard>();
    if (IsFootballRole(User().userRole))
    {
        const bool isFansStyle = static_cast<int>(board.Settings().playStyle) == MyClub()->_playingStyle;
        View(*this)["page"]["subtitle"].Term(isFansStyle ? "YourUsualTacticsHint" : "StyleCostsTrust");
        return;
    }
    View(*this)["accept"].Usable(HasUnkeptChanges());
    Staff convinced = *staff;
    board.Settings().TeachTo(convinced);
    board.ShowManagersShare(TacticSettings::Of(convinced), convinced.GetSecondaryFormation());
}

void ForceTacticsPopUp::SetStaff(Staff* staffMember)
{
    using enum TacticsBoard::LeftToManager;
    if (!staffMember || !MyClub())
        return;
    staff = staffMember;
    const View screen = *this;
    const bool decides = IsFootballRole(User().userRole);
    screen["page"]["title"].Term(decides ? "YourUsualTactics" : "SuggestTacticsTitle");
    if (!decides)
        screen["page"]["subtitle"].Term("SuggestTacticsTo", staff->_name);
    screen["accept"].Term(decides ? "KeepTheseTactics" : "SuggestTheseTactics");
    screen["scoutReport"].Show(User().userMessageData.pendingScoutReport != -1);
    _start = TacticSettings::Of(*staff);
    screen.As<TacticsBoard>().Edit(_start, MyClub()->_squadController->_allPlayers, decides ? Nothing : AllHisOwnCraft);
    ShowWhatFollows();
    BringIn();
}

/// A manager's own tactics are kept as he changes them.
bool ForceTacticsPopUp::HasUnkeptChanges() const
{
    return !ForcedTactics::IsPlayerManager(*staff) && View(*this).As<TacticsBoard>().Settings() != _start;
}

void ForceTacticsPopUp::OnAccept()
{
    if (!IsShown())
        return;
    Dismiss();
    ForcedTactics::Suggest(*staff, View(*this).As<TacticsBoard>().Settings());
}
