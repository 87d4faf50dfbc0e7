/*
 * Keeps the squad's tactical effectiveness, one number for each tactical area, moving with its
 * training. A day's sessions raise it through ApplyTacticalEffectAndPlaystyle, scaled by how good
 * the coaching is, and the weekly step adds what the chosen focus gives and takes off what is
 * forgotten. Both write to the same array within the same upper limit. The AreaOf functions turn
 * sessions and play styles into its indices, so the enum orders they rest on mustn't change on one
 * side alone.
 */
#include "calendar/training/drills.h"
#include "engine/core/random.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <optional>
#include <span>

namespace
{
using Area = DiaryManager::TacticalArea;

// The part of a session's gain that goes to one area.
struct Share
{
    Area area;
    float share;
};
using Shares = std::span<const Share>;

// However the attack is split, the shares add up to a half: 1/2 for the centre, twice 1/4 for the
// sides, three times 1/6 for everywhere.
Shares SharesOf(ExploitTactic tactic)
{
    // The tables are static because the result merely points into them; ordinary locals would be
    // gone when the caller reads them.
    static constexpr Share kCentre[] = {{Area::AttackingCentrally, 1 / 2.0f}};
    static constexpr Share kSides[] = {{Area::AttackingCrosses, 1 / 4.0f}, {Area::AttackingWideAreas, 1 / 4.0f}};
    static constexpr Share kEverywhere[] = {
        {Area::AttackingCrosses, 1 / 6.0f}, {Area::AttackingWideAreas, 1 / 6.0f}, {Area::AttackingCentrally, 1 / 6.0f}};
    return tactic == ExploitTactic::Balanced    ? Shares(kEverywhere)
           : tactic == ExploitTactic::Centrally ? Shares(kCentre)
                                                : Shares(kSides);
}

// Unlike in attack the sums differ: pressing gives 1/2 in total, balanced 1, and dropping off 1/2
// + 1/3 + 1/3, a little more than the whole gain.
Shares SharesOf(DefensiveTactic tactic)
{
    static constexpr Share kPress[] = {{Area::HighPress, 1 / 2.0f}};
    static constexpr Share kDeep[] = {
        {Area::DefendingTheBox, 1 / 2.0f}, {Area::DefendingCentrally, 1 / 3.0f}, {Area::DefendingWideAreas, 1 / 3.0f}};
    static constexpr Share kBalanced[] = {{Area::DefendingWideAreas, 1 / 4.0f},
                                          {Area::DefendingCentrally, 1 / 4.0f},
                                          {Area::HighPress, 1 / 4.0f},
                                          {Area::DefendingTheBox, 1 / 4.0f}};
    return tactic == DefensiveTactic::HighPressing ? Shares(kPress)
           : tactic == DefensiveTactic::DropOff    ? Shares(kDeep)
                                                   : Shares(kBalanced);
}

// One row for each area that a focus favours; GainsOf fills in the areas without a row.
struct FocusGain
{
    TrainingFocus focus;
    Area area;
    float gain;
};
// What a week's focus adds in each area. Balanced and Tactics add to all that counts.
constexpr FocusGain kFocusGains[] = {
    {TrainingFocus::Defending, Area::DefendingTheBox, 0.0175f},
    {TrainingFocus::Defending, Area::DefendingCrosses, 0.015f},
    {TrainingFocus::Defending, Area::DefendingWideAreas, 0.015f},
    {TrainingFocus::Defending, Area::DefendingCentrally, 0.015f},
    {TrainingFocus::Defending, Area::HighPress, 0.015f},
    {TrainingFocus::Possession, Area::PassingPossession, 0.02f},
    {TrainingFocus::Possession, Area::AttackingCentrally, 0.02f},
    {TrainingFocus::Possession, Area::AttackingWideAreas, 0.02f},
    {TrainingFocus::Possession, Area::CounterAttacking, 0.015f},
    {TrainingFocus::Possession, Area::LongPassing, 0.015f},
    {TrainingFocus::Possession, Area::PlayingForwardEarly, 0.015f},
    {TrainingFocus::Attacking, Area::AttackingCrosses, 0.0175f},
    {TrainingFocus::Attacking, Area::AttackingWideAreas, 0.0175f},
    {TrainingFocus::Attacking, Area::AttackingCentrally, 0.0175f},
    {TrainingFocus::Attacking, Area::ShootingFinishing, 0.015f},
    {TrainingFocus::Finishing, Area::ShootingFinishing, 0.03f},
    {TrainingFocus::SetPlays, Area::AttackingSetPlays, 0.025f},
    {TrainingFocus::SetPlays, Area::DefendingSetPlays, 0.025f},
};

/// The head coach's idea of football, else the manager's, else anybody's.
PlayStyle StyleToTrain(const Club& club)
{
    for (const StaffType role : {StaffType::HeadCoach, StaffType::Manager})
        if (const Staff* staff = club.GetStaffMember(role))
            return staff->GetPreferredPlaystyle();
    // Drawn anew at each call, so without either man the favoured style can differ from one week
    // to the next.
    return static_cast<PlayStyle>(engine::Random::Between(1, 4));
}
}

float Drills::Coaching(Club& club)
{
    constexpr float kWeak = 0.6f;
    Staff* coach = club.GetStaffMember(StaffType::HeadCoach);
    Staff* manager = club.GetStaffMember(StaffType::Manager);
    // One vacant post is enough for the lowest value, however good the other man is.
    if (!coach || !manager)
        return kWeak;
    // A tenth for each point by which the two men's average beats the club. With 80 and 76 at a
    // club rated 75 the lead is 0.3 and the result 1.35.
    const float lead = ((coach->GetRating() + manager->GetRating()) / 2 - club.GetClubRating()) * 0.1f;
    // The floor joins the slope without a jump, as -0.45 + 1.05 is 0.6. From four points ahead
    // nothing more is gained, which gives 1.45.
    return lead < -0.45f ? kWeak : std::min(lead, 0.4f) + 1.05f;
}

float Drills::StaffsAim()
{
    constexpr float kOfAverageStaff = 1.01f, kUsualCoaching = 1.05f;
    // Coaching moves the aim by a tenth of its own distance from the usual: 0.6 gives 0.965, 1.05
    // gives 1.01 and 1.45 gives 1.05.
    return MyClub() ? kOfAverageStaff + (Coaching(*MyClub()) - kUsualCoaching) * 0.1f : kOfAverageStaff;
}

Drills::Levels Drills::GainsOf(TrainingFocus focus)
{
    constexpr float kBalanced = 0.005f;
    Levels gains{};
    if (focus == TrainingFocus::Balanced)
        gains.fill(kBalanced);
    if (focus == TrainingFocus::Tactics)
    {
        // High press and the four styles get nothing here; one style is then set to 0.02 below,
        // and the others lose the full weekly fatigue.
        for (int area = 0; area < DiaryManager::kTacticalAreas; ++area)
            gains[area] = CountsInMatches(static_cast<Area>(area)) ? 0.0075f : 0;
        if (MyClub())
            gains[DiaryManager::AreaOf(StyleToTrain(*MyClub()))] = 0.02f;
    }
    // A focus that has no row here and isn't Balanced or Tactics leaves the gains at zero.
    for (const FocusGain& each : kFocusGains)
        if (each.focus == focus)
        {
            // Repeated for each matching row without harm, since the gains in the table are above
            // this floor and max leaves them alone.
            for (float& gain : gains) // the rest isn't neglected either
                gain = std::max(gain, kBalanced);
            gains[each.area] = each.gain;
        }
    return gains;
}

std::optional<Area> DiaryManager::AreaOf(DiarySession session)
{
    // The areas follow the sessions in the same order, so the distance from attackingSetPlays is
    // the area: 0 for that session itself, 1 for the next. Anything outside the range has no area.
    if (session < DiarySession::attackingSetPlays || session > DiarySession::playingForwardEarly)
        return std::nullopt;
    return static_cast<Area>(static_cast<int>(session) - static_cast<int>(DiarySession::attackingSetPlays));
}

Area DiaryManager::AreaOf(PlayStyle style)
{
    switch (style)
    {
    case PlayStyle::Direct:
        return Area::PlayingForwardEarly;
    case PlayStyle::LongBall:
        return Area::LongPassing;
    case PlayStyle::Counter:
        return Area::CounterAttacking;
    default:
        return Area::PassingPossession;
    }
}

float DiaryManager::GetTacticalEffectivenessForEvent(DiarySession session) const
{
    const std::optional<Area> area = AreaOf(session);
    // The neutral 1 for sessions without an area also keeps them below the limit in
    // HasExceededTacticalEffectivenessForEvent.
    return area ? tacticalEffectiveness[*area] : 1;
}

/// Nothing more to learn there.
bool DiaryManager::HasExceededTacticalEffectivenessForEvent(DiarySession session) const
{
    return GetTacticalEffectivenessForEvent(session) > 1.09f;
}

/// A director or chairman adds to what his staff have taught only by training that he takes himself.
void DiaryManager::ApplyTacticalEffectAndPlaystyle(const DiaryEntry& activity, bool managerTakingActivity)
{
    Club* club = MyClub();
    if (!club || (!IsFootballRole(User().userRole) && !managerTakingActivity))
        return;
    constexpr float kManagerTacticBoost = 0.01f;
    const float coaching = Drills::Coaching(*club);
    const Staff* manager = club->GetStaffMember(StaffType::Manager);
    const auto learn = [&](float& effectiveness, float gain) {
        // Only the top is limited here; the lower limit is applied in the weekly step.
        effectiveness = std::min(effectiveness + gain, maxTacticalEffectiveness);
    };

    for (const auto& [session, players] : activity.GetSlots())
    {
        if (session == DiarySession::none)
            continue;
        // With a tactical effect of 0.02 and coaching of 1.05 a session brings 0.021, or 0.0315 if
        // the manager takes it, because his boost is scaled by the coaching too.
        const float gain =
            coaching * (GetSessionEffect(session).tactical + (managerTakingActivity ? kManagerTacticBoost : 0));
        // A drill teaches its own area the full gain; sessions without an area go on to the cases
        // below.
        if (const std::optional<Area> area = AreaOf(session))
            learn(tacticalEffectiveness[*area], gain);

        // In meetings and practice matches the squad learns the manager's own football.
        const bool isMeeting = session == DiarySession::tacticalMeeting;
        if (manager && (isMeeting || session == DiarySession::InternalGame))
        {
            // For a gain of 0.03 the manager's style gets 0.015. If he attacks centrally and
            // defends in a balanced way, that area gets another 0.015 and the four defensive ones
            // 0.0075 each.
            learn(tacticalEffectiveness[AreaOf(manager->GetPreferredPlaystyle())], gain / 2);
            for (const Shares shares : {SharesOf(manager->_exploitTactic), SharesOf(manager->_tactic)})
                for (const auto& [area, share] : shares)
                    learn(tacticalEffectiveness[area], gain * share);
        }
        if (isMeeting) // and talks about its greatest weakness
            learn(*std::min_element(tacticalEffectiveness.begin(), tacticalEffectiveness.begin() + PassingPossession),
                  gain / 2);
    }
}

/// Every week the squad forgets a little, except what the user has it work on.
void DiaryManager::ApplyWeeklyTacticalEffectAndPlaystyleFatigue()
{
    // Only a focus that adds more than this makes progress: Balanced loses 0.005 a week, while the
    // Defending focus raises DefendingTheBox by 0.0075.
    constexpr float kFatigue = 0.01f;
    // For other roles the week neither adds nor takes away anything.
    if (!IsFootballRole(User().userRole))
        return;
    const Drills::Levels gains = Drills::GainsOf(static_cast<TrainingFocus>(User().TrainingFocus));
    for (int area = 0; area < kTacticalAreas; ++area)
        tacticalEffectiveness[area] = std::clamp(tacticalEffectiveness[area] + gains[area] - kFatigue,
                                                 minTacticalEffectiveness, maxTacticalEffectiveness);
}
