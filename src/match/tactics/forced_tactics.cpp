#include "match/tactics/forced_tactics.h"

#include "messages/dialogues/dialogues.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/morale_manager.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

namespace
{
constexpr int kFlexibleManager = 3, kAssertiveManager = 4, kControllingManager = 5;

/// As a dialogue carries them: each tactic has a run of bits, one for each of its values.
int AsBits(const TacticSettings& tactics)
{
    const auto bit = [](int first, auto tactic) { return 1 << (first + static_cast<int>(tactic)); };
    return bit(0, tactics.mentality) | bit(3, tactics.defensiveTactic) | bit(6, tactics.shooting) |
           bit(9, tactics.final3rd) | bit(12, tactics.exploit);
}

/// Tells whether he agrees.
bool PutToManager(Staff& manager, const TacticSettings& tactics)
{
    using enum TickerTapePanelType;
    if (manager._personality == kFlexibleManager || manager._personality == kAssertiveManager)
    {
        TickerTapeList::NewMessage(&manager, ManagerForceTacticsDisagree, "ButtonOkay", "ConvinceManager", -1,
                                   AsBits(tactics), static_cast<int>(tactics.formation),
                                   static_cast<int>(tactics.playStyle));
        return false;
    }
    const bool agrees = manager._personality != kControllingManager;
    TickerTapeList::NewMessage(&manager, agrees ? ManagerForceTacticsAgree : ManagerForceTacticsDisagree, "",
                               "ButtonOkay", -1);
    return agrees;
}
}

bool ForcedTactics::IsPlayerManager(const Staff& staff)
{
    return IsFootballRole(User().userRole) && staff.GetStaffRole(true) == StaffType::Manager &&
           staff._currentClub == MyClub();
}

void ForcedTactics::UpdateTacticsForPlayerManager(Staff& staff, const TacticSettings& tactics)
{
    if (!IsPlayerManager(staff))
        return;
    tactics.TeachTo(staff);
    tactics.StoreAsUsersOwn();
    Dialogues::OnTacticsChanged.Raise();
}

void ForcedTactics::Suggest(Staff& staff, const TacticSettings& tactics)
{
    User().userMessageData.WeekSuggestTacticsUsed = static_cast<std::int8_t>(DateManager::GetWeek());
    const bool decides = IsFootballRole(User().userRole);
    if (decides)
        tactics.StoreAsUsersOwn();
    if (decides || PutToManager(staff, tactics))
    {
        User().ForceManagerToMatchYourPlayStyle = 0; // what he has agreed to now includes a style
        tactics.TeachTo(staff);
        MoraleManager::AdjustMoraleAfterForcingTactics(&staff);
        Dialogues::OnTacticsChanged.Raise();
    }
    Dialogues::OnStaffDataChange.Raise();
}

void ForcedTactics::Undo(Staff& manager)
{
    const UserMessageData& memory = User().userMessageData;
    manager._mentality = static_cast<Mentality>(memory.ManagerMentalityBeforeForceChange);
    manager._tactic = static_cast<DefensiveTactic>(memory.ManagerTacticBeforeForceChange);
    manager._shootingTactic = static_cast<ShootingTactic>(memory.ManagerShootingTacticBeforeForceChange);
    manager._final3rdTactic = static_cast<Final3rdTactic>(memory.ManagerFinal3rdTacticBeforeForceChange);
    manager._exploitTactic = static_cast<ExploitTactic>(memory.ManagerExploitTacticBeforeForceChange);
    manager._preferredFormation = memory.ManagerPreferredFormationBeforeForceChange;
    if (memory.ManagerPreferredPlaystyleBeforeForceChange != PlayStyle::max)
        manager.SetPreferredPlaystyle(memory.ManagerPreferredPlaystyleBeforeForceChange);
    User().ForceManagerToMatchYourPlayStyle = 0;
}

bool ForcedTactics::AreOnTrial() { return User().userMessageData.MatchesRemainingForManagersForcedChange > 0; }

void ForcedTactics::EndTrial(Staff& manager)
{
    if (!AreOnTrial())
        return;
    Undo(manager);
    User().userMessageData.MatchesRemainingForManagersForcedChange = 0;
}
