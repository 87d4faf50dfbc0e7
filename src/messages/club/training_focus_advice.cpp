#include "calendar/diary/diary_manager.h"
#include "calendar/training/training_policy.h"
#include "messages/club/club_talk.h"

using namespace club_talk;

namespace
{
using Area = DiaryManager::TacticalArea;
using Areas = std::initializer_list<Area>;

bool AllAbove(float mark, Areas areas)
{
    return std::ranges::all_of(areas, [=](Area area) { return User().diary.tacticalEffectiveness[area] > mark; });
}

bool AllBelow(float mark, Areas areas)
{
    return std::ranges::all_of(areas, [=](Area area) { return User().diary.tacticalEffectiveness[area] < mark; });
}

bool HasWorked(TrainingFocus focus, Area managersStyle)
{
    using enum DiaryManager::TacticalArea;
    switch (focus)
    {
    case TrainingFocus::Defending:
        return AllAbove(1.05f,
                        {DefendingSetPlays, DefendingCrosses, DefendingWideAreas, DefendingCentrally, HighPress});
    case TrainingFocus::Possession:
        return AllAbove(1.05f, {PassingPossession});
    case TrainingFocus::Attacking:
        return AllAbove(1.05f, {AttackingCrosses, AttackingWideAreas, AttackingCentrally, ShootingFinishing});
    case TrainingFocus::Finishing:
        return AllAbove(1.06f, {ShootingFinishing});
    case TrainingFocus::Tactics:
        return AllAbove(1.06f, {managersStyle});
    case TrainingFocus::SetPlays:
        return AllAbove(1.05f, {DefendingSetPlays, AttackingSetPlays});
    default:
        return false;
    }
}

/// The first weakness, or else anything new.
TrainingFocus FocusAfter(TrainingFocus done, Area managersStyle)
{
    using enum DiaryManager::TacticalArea;
    const std::pair<TrainingFocus, bool> weaknesses[] = {
        {TrainingFocus::SetPlays, AllBelow(1, {AttackingSetPlays, DefendingSetPlays})},
        {TrainingFocus::Defending,
         AllBelow(1, {DefendingCrosses, DefendingWideAreas, DefendingCentrally, DefendingTheBox})},
        {TrainingFocus::Attacking, AllBelow(1, {AttackingCentrally, AttackingCrosses, AttackingWideAreas})},
        {TrainingFocus::Finishing, AllBelow(0.98f, {ShootingFinishing})},
        {TrainingFocus::Tactics, AllBelow(0.98f, {managersStyle})},
    };
    for (const auto& [focus, isWeak] : weaknesses)
        if (isWeak && focus != done)
            return focus;
    const TrainingFocus other = Random::UpTo(TrainingFocus::Morale);
    return other == done ? TrainingFocus::Condition : other;
}

std::pair<TrainingFocus, Kind> PlanAgainst(Club& club, Club& opponent, bool isHome)
{
    const int theirEdge = opponent.GetClubRating() - club.GetClubRating();
    const bool likesTheBall = static_cast<PlayStyle>(opponent._playingStyle) == PlayStyle::Possession;
    const Matches lastFour = LastMatches(club, 4);
    const bool isShortOfGoals = club.GetGamesPlayed() >= 4 && (lastFour.size() < 4 || GoalsOf(club, lastFour) < 4);
    if (theirEdge > (isHome ? 3 : 2))
        return {TrainingFocus::Defending, ManagerWantsFocusDefending};
    if (!likesTheBall && (theirEdge < -2 || isShortOfGoals))
        return {TrainingFocus::Finishing, ManagerWantsFocusFinishing};
    if (!likesTheBall && isHome)
        return {TrainingFocus::Attacking, ManagerWantsFocusAttacking};
    return {TrainingFocus::Possession, ManagerWantsFocusPossession};
}
}

/// Once a focus has done its work, the head coach proposes the next.
void club_talk::AdviseOnTrainingFocus(Club& club)
{
    const auto focus = static_cast<TrainingFocus>(User().TrainingFocus);
    const Area managersStyle = DiaryManager::AreaOf(ManagerOf(club).GetPreferredPlaystyle());
    if (HasWorked(focus, managersStyle))
        Offer(club.GetStaffMember(StaffType::HeadCoach), TrainingFocusChange, "BtnNo", "BtnYes",
              static_cast<int>(FocusAfter(focus, managersStyle)));
}

/// One week in five a hired manager sets the focus that suits the next opponent, and says so. He waits while the head
/// coach has asked for another, and while pre-season has a plan of its own.
void Club::CheckTrainingFocus(Fixture* nextFixture)
{
    if (!nextFixture || !nextFixture->HasClubs() || nextFixture->GetMatchDate() - Today() > 7 || !HasHiredManager() ||
        TickerTapeList::IsTickerTapePending(TrainingFocusChange) ||
        TrainingPolicy::FocusCountsFrom() > Today().AddDays(7) || !Chance(20))
        return;
    const auto [focus, words] = PlanAgainst(*this, *OpponentOf(*this, *nextFixture), nextFixture->_homeTeam == this);
    if (std::exchange(User().TrainingFocus, static_cast<int>(focus)) != static_cast<int>(focus))
        Say(&ManagerOf(*this), words);
}
