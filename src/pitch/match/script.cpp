// From a record to a script. A highlight shows the shot and what led to it: the pass, the ball won or the restart.
#include "pitch/match/director.h"
#include "pitch/match/match.h"

#include <ranges>

namespace HVQEngine
{
namespace
{
using Did = EEventFlags;

constexpr int kMostTouchesBefore = 3;

bool EndsPhase(const PossessionPhase& touch, bool isLast)
{
    if (touch.TestOutcomeFlags(Did::Parry))
        return isLast;
    if (touch.TestActionFlags(Did::Parry))
        return touch.TestOutcomeFlags(Did::Turnover);
    if (touch.TestActionFlags(Did::ShootoutPen))
        return true;
    if (touch.TestOutcomeFlags(Did::Corner) && !touch.TestActionFlags(Did::Shoot))
        return false;
    return touch.TestOutcomeFlags(Director::kPhaseEnds);
}

/// Walks back from the last touch over everything that its player did, to the touch that gave him the ball.
int ScanBack(std::span<const PossessionPhase> touches, int last)
{
    for (int i = last; i > 0; --i)
    {
        const PossessionPhase& touch = touches[i];
        if (touch.TestActionFlags(Did::Restart) || touch.TestOutcomeFlags(Did::Foul))
            return i;
        if (touch.TestActionFlags(Did::Parry))
            continue;
        if (touch.outcome == Did::Pass)
            return std::min(i + 1, last);
        const bool isOwnDoing = touch.action == Did::None || touch.action == Did::Shoot;
        if (touch.TestOutcomeFlags(Did::Turnover) || (!isOwnDoing && touch.playerIndex != touches[last].playerIndex))
            return i;
    }
    return 0;
}

/// Whether a scene can open with this touch and go on to the next.
bool LeadsTo(const PossessionPhase& touch, const PossessionPhase& next)
{
    if (touch.TestActionFlags(Did::Parry) || EndsPhase(touch, false))
        return false;
    if (touch.TestOutcomeFlags(Did::Foul)) // only a penalty is shown with its foul
        return next.action == Did::Shoot;
    return touch.TestOutcomeFlags(Did::Turnover) == (touch.team != next.team) && touch.outcome != Did::Corner;
}

/// The slot itself when somebody stands in it, else the outfield player whose place is nearest.
int OnPitch(int team, int slot, Vector3 place)
{
    const HVQTeam& side = Match::GetTeam(team);
    const auto isThere = [&](int i) { return !side.pPlayers[i]->TestFlags(PLYR_SENTOFF); };
    if (slot >= 0 && slot < kPlayersPerTeam && isThere(slot))
        return slot;
    const auto distance = [&](int i) {
        const Vector3 home = side.GetAttackPosition(side.pPlayers[i]->iPosIDX, ZoneSys::FromPosition57(place));
        return std::pair(!isThere(i), DistanceToXZ(home, place));
    };
    return std::ranges::min(std::views::iota(1, kPlayersPerTeam), {}, distance);
}

/// The record has a mere pass for it, by the goalkeeper whose goal has just been missed.
bool IsGoalKick(const PossessionPhase& touch, const PossessionPhase& before)
{
    return before.TestOutcomeFlags(Did::GoalKick) && before.team != touch.team && touch.playerIndex == 0 &&
           touch.TestActionFlags(Did::Pass | Did::Clearance);
}

/// What can't be shown is shown as the nearest thing: a held or unfinished save as one round the post, and a save
/// without a goalkeeper as a miss.
void SettleSave(PossessionPhase& touch, const PossessionPhase* next)
{
    if (!touch.TestActionFlags(Did::Shoot | Did::ShootoutPen) || !touch.TestOutcomeFlags(Director::kAnySave))
        return;
    if (Match::GetTeam(1 - touch.team).Keeper().TestFlags(PLYR_SENTOFF))
        touch.outcome = Did::GoalKick;
    else if (!touch.TestOutcomeFlags(Did::Parry) || !next || !next->TestActionFlags(Did::Parry))
        touch.outcome = Did::Corner;
}
}

int Director::FindPhaseEnd(int from)
{
    const int count = static_cast<int>(touches.size());
    for (int i = from; i < count; ++i)
        if (EndsPhase(touches[i], i == count - 1))
            return i;
    return -1;
}

int Director::FindFirstTouch(int last)
{
    int first = std::max(ScanBack(touches, last), last - kMostTouchesBefore);
    while (first < last && !LeadsTo(touches[first], touches[first + 1]))
        ++first;
    return first;
}

/// The recorder leaves in a touch whatever it didn't set anew, and may name a player who isn't there. Afterwards every
/// touch is played by somebody on the pitch and sends the ball to whoever plays the next one.
void Director::MakePlayable()
{
    constexpr std::uint8_t kLastColumn = 20, kLastRow = 28;
    for (PossessionPhase& touch : touches)
    {
        touch.team = touch.team != 0;
        touch.stX = std::min(touch.stX, kLastColumn);
        touch.atX = std::min(touch.atX, kLastColumn);
        touch.stY = std::min(touch.stY, kLastRow);
        touch.atY = std::min(touch.atY, kLastRow);
        touch.playerIndex = OnPitch(touch.team, touch.playerIndex, BallStart(touch));
    }
    for (std::size_t i = 0; i < touches.size(); ++i)
    {
        PossessionPhase& touch = touches[i];
        const PossessionPhase* next = i + 1 < touches.size() ? &touches[i + 1] : nullptr;
        const bool isLost = touch.TestOutcomeFlags(Did::Turnover);
        if (touch.TestActionFlags(Did::Shoot | Did::ShootoutPen) && !touch.TestActionFlags(Did::Corner))
            touch.targetPlayerIndex = touch.playerIndex;
        else if (next && !touch.TestOutcomeFlags(kPhaseEnds) && (next->team != touch.team) == isLost)
            touch.targetPlayerIndex = next->playerIndex;
        else if (touch.TestActionFlags(Did::Shoot) || !touch.TestOutcomeFlags(Did::Save))
            touch.targetPlayerIndex =
                OnPitch(isLost ? 1 - touch.team : touch.team, touch.targetPlayerIndex, BallAction(touch));
        else
            touch.targetPlayerIndex = 0;
        SettleSave(touch, next);
        if (i > 0 && IsGoalKick(touch, touches[i - 1]))
            touch.action = touch.action | Did::GoalKick;
    }
}

void Director::ProcessRange(int i, int end)
{
    list.assign(touches.begin() + i, touches.begin() + end);
    for (const PossessionPhase& touch : list)
    {
        if (touch.TestOutcomeFlags(kPhaseEnds))
            highlightData = {touch.team,
                             touch.TestActionFlags(Did::Corner) ? touch.targetPlayerIndex : touch.playerIndex,
                             touch.TestOutcomeFlags(Did::Goal)};
        HVQPlayer& target = *Match::GetTeam(touch.team).pPlayers[touch.targetPlayerIndex];
        if (touch.TestActionFlagsAll(Did::Cross | Did::FreeKick))
            target.SetFlags(PLYR_FKTARGET);
        if (touch.TestActionFlags(Did::Parry) && !touch.TestOutcomeFlags(Did::Turnover))
            target.SetFlags(PLYR_REBOUNDS);
    }
}
}
