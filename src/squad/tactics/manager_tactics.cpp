#include "squad/tactics/managers_demands.h"

#include "engine/core/random.h"
#include "match/tactics/forced_tactics.h"
#include "messages/letter.h"
#include "messages/ticker_tape_list.h"
#include "squad/league_standing.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
/// What a manager who likes a formation turns to.
struct Alternatives
{
    FormationID usual;
    FormationID afterPromotion, toImprove, defensive;
};

Alternatives AlternativesTo(FormationID usual)
{
    using enum FormationID;
    // clang-format off
    static constexpr Alternatives kAlternatives[] = {
        // usual      promoted     to improve   defensive
        {Preset_352,  Preset_541,  Preset_532,  Preset_532},
        {Preset_343,  Preset_541,  Preset_541,  Preset_541},
        {Preset_334,  Preset_532,  Preset_442,  Preset_541},
        {Preset_3412, Preset_3412, Preset_4321, Preset_532},
        {Preset_3421, Preset_4321, Preset_3421, Preset_541},
        {Preset_343D, Preset_343D, Preset_343D, Preset_541},
        {Preset_451,  Preset_451,  Preset_433,  Preset_541},
        {Preset_442,  Preset_4411, Preset_4411, Preset_541},
        {Preset_442D, Preset_442D, Preset_3421, Preset_442},
        {Preset_424,  Preset_442,  Preset_451,  Preset_442},
        {Preset_433,  Preset_451,  Preset_4141, Preset_442},
        {Preset_4231, Preset_4231, Preset_451,  Preset_541},
        {Preset_4321, Preset_4321, Preset_3412, Preset_451},
        {Preset_4411, Preset_4411, Preset_442,  Preset_451},
        {Preset_4141, Preset_4141, Preset_433,  Preset_451},
        {Preset_4132, Preset_4132, Preset_4132, Preset_4321},
        {Preset_4222, Preset_4222, Preset_4222, Preset_4321},
        {Preset_433F, Preset_433F, Preset_433F, Preset_4321},
        {Preset_4213, Preset_4213, Preset_4213, Preset_4321},
        {Preset_532,  Preset_532,  Preset_352,  Preset_541},
        {Preset_541,  Preset_541,  Preset_343,  Preset_541},
    };
    // clang-format on
    const auto row = std::ranges::find(kAlternatives, usual, &Alternatives::usual);
    return row != std::end(kAlternatives) ? *row : Alternatives{usual, usual, usual, Preset_451};
}

void Announce(Staff& manager, TickerTapePanelType words, bool offersProfile, int param1 = -1, int param2 = -1,
              int param3 = -1)
{
    TickerTapeList::NewMessage(&manager, words, offersProfile ? "ButtonOkay" : "",
                               offersProfile ? "ManagerProfile" : "ButtonOkay", 0, param1, param2, param3);
}

/// A new formation, the next mentality and another way to defend. False when he knows no other formation.
bool TrySomethingElse(Staff& manager, TickerTapePanelType words, bool offersProfile)
{
    const FormationID formation = AlternativesTo(manager._preferredFormation).toImprove;
    if (formation == manager._preferredFormation)
        return false;
    manager._preferredFormation = formation;
    manager._mentality = static_cast<Mentality>((static_cast<int>(manager._mentality) + 1) % 3);
    manager._tactic =
        manager._tactic == DefensiveTactic::Balanced ? DefensiveTactic::DropOff : DefensiveTactic::Balanced;
    Announce(manager, words, offersProfile, static_cast<int>(formation), static_cast<int>(manager._mentality),
             static_cast<int>(manager._tactic));
    return true;
}

bool IsUnderdog(const Club& club)
{
    const int half = club._currentLeague ? club._currentLeague->GetTeamCount() / 2 : 0;
    return PlaceBySquad(club) > half && PlaceByWages(club) > half;
}

/// With a squad and wages in the lower half of the new league, three managers in four grow more careful.
void ThinkAboutPromotion(const Club& club, Staff& manager)
{
    const FormationID careful = AlternativesTo(manager._preferredFormation).afterPromotion;
    if (!IsUnderdog(club) || careful == manager._preferredFormation || engine::Random::Below(0, 100) < 25)
    {
        Announce(manager, TickerTapePanelType::ManagerSameGoodTactics, false);
        return;
    }
    Announce(manager, TickerTapePanelType::ManagerNewTacticsAfterPromotion, false, static_cast<int>(careful));
    manager._preferredFormation = careful;
}
}

/// Each promise that was made at the interview includes the smaller ones.
std::vector<Staff*> StaffWhoMakeWay(const Club& club, RUDUser::ManagerControl promised)
{
    using enum RUDUser::ManagerControl;
    std::vector<StaffType> roles;
    if (promised <= ReleaseStaff)
        roles = {StaffType::AssistantManager1, StaffType::AssistantManager2, StaffType::HeadCoach};
    if (promised <= HireMinorStaff)
        roles.insert(roles.end(), {StaffType::AcademyManager, StaffType::U23Manager});
    std::vector<Staff*> leavers;
    for (const StaffType role : roles)
        if (!club._staffController->IsVacant(role))
            leavers.push_back(club.GetStaffMember(role));
    return leavers;
}

std::vector<StaffType> SeatsOfHisChoice(const Club& club, RUDUser::ManagerControl promised)
{
    using enum RUDUser::ManagerControl;
    std::vector<StaffType> seats;
    if (promised <= HireMajorStaff)
        seats = {StaffType::AssistantManager1, StaffType::HeadCoach, StaffType::AssistantManager2};
    if (promised <= HireMinorStaff)
        seats.push_back(StaffType::AcademyManager);
    if (promised <= HireMinorStaff && club._staffController->CanHireU23Manager())
        seats.push_back(StaffType::U23Manager);
    return seats;
}

bool IsLeftToManager(StaffType role)
{
    const Club* club = MyClub();
    return club && HasHiredManager() && !club->_staffController->IsVacant(StaffType::Manager) &&
           std::ranges::count(SeatsOfHisChoice(*club, User()._managerHireConditions), role) > 0;
}

/// Only a strong personality questions his tactics: after promotion, or half the time after a bad season. While he
/// tries the user's he keeps his word.
void Club::CheckManagersTacticsStartOfSeason()
{
    using enum TickerTapePanelType;
    constexpr int kDaysToSettleIn = 30, kBadlyMissed = -4;
    Staff* manager = GetStaffMember(StaffType::Manager);
    if (!StaffController::IsReal(manager) || manager->GetTimeInJob() < kDaysToSettleIn)
        return;
    if (manager->_personality <= 3 || ForcedTactics::AreOnTrial())
        Announce(*manager, ManagerSameTactics, true);
    else if (GetTier(true) < GetTier(_lastTier, true))
        ThinkAboutPromotion(*this, *manager);
    else if (User().HitTargets || _lastSeasonRank == 1)
        Announce(*manager, ManagerSameGoodTactics, true);
    else if (GetTier(true) == GetTier(_lastTier, true))
    {
        const bool hasDoubts = User().LastSeasonTargetRankDiff < kBadlyMissed && engine::Random::Below(0, 100) >= 50;
        if (!hasDoubts || !TrySomethingElse(*manager, ManagerNewTacticsToImprove, true))
            Announce(*manager, ManagerSameTactics, true);
    }
}

/// Far behind the target in January, one in five changes his ways, unless he is timid or tries the user's.
void Club::CheckManagersTacticsMidSeason()
{
    constexpr int kFarBehind = 8;
    Staff* manager = GetStaffMember(StaffType::Manager);
    if (IsFootballRole(User().userRole) || !manager || GetRankDifference() <= kFarBehind)
        return;
    const bool hasDoubts =
        manager->_personality >= 3 && !ForcedTactics::AreOnTrial() && engine::Random::Below(0, 100) < 20;
    if (!hasDoubts || !TrySomethingElse(*manager, TickerTapePanelType::ManagerNewTacticsBehindTarget, false))
        Announce(*manager, TickerTapePanelType::ManagerNoNewTacticsBehindTarget, false);
}

void Club::CarryOutNewManagersInterviewRequests()
{
    using enum RUDUser::ManagerControl;
    RUDUser& user = User();
    const RUDUser::ManagerControl granted = user._managerHireConditions;
    const std::vector<Staff*> leavers = StaffWhoMakeWay(*this, granted);
    for (const Staff* member : leavers) // all at today's price: each who goes moves the mood of the rest
        _financeController->PaySeverance(member->GetDefaultSeverance());
    for (Staff* member : leavers)
    {
        const StaffType role = member->_position;
        _staffController->Fire(member, {.byBoard = true});
        Letter{.kind = MailType::TerminateContractAgreed,
               .staff = member,
               .values = {static_cast<int>(role)},
               .urgency = Urgency::None,
               .expiry = 2}
            .Send();
    }
    const Staff* manager = GetStaffMember(StaffType::Manager);
    if (granted > Philosophy || !StaffController::IsReal(manager))
        return;
    user.ForceManagerToMatchYourPlayStyle = user.ForceCoachToMatchYourPlayStyle = 0;
    user.PreferredPlaystyle = static_cast<std::int8_t>(manager->GetPreferredPlaystyle());
}

/// Who runs the side decides it, so a director's club falls back as deep as any other.
FormationID Club::GetDefensiveFormation() const
{
    if (this == MyClub() && IsFootballRole(User().userRole))
        return User().userDefensiveFormation;
    const Staff* manager = GetStaffMember(StaffType::Manager);
    return AlternativesTo(manager ? manager->_preferredFormation : FormationID::Count).defensive;
}

SelectionPreference Club::GetDefaultSelectionPreference() const
{
    const Staff* manager = GetStaffMember(StaffType::Manager);
    const auto habit = manager ? static_cast<SelectionPreference>(manager->_selection) : SelectionPreference::None;
    return std::max(habit, SelectionPreference::Default);
}
