/*
 * Holds one shared object for each behaviour, and the table that finds it by assignment.
 */
#include "pitch/behaviours/behaviours.h"

namespace HVQEngine
{
namespace
{
// All players share it, so what a behaviour must remember goes into the player.
template <class Behaviour>
const Behaviour kOne;
}

// Must follow the order of Assign; an entry left off the end would silently become null.
const std::array<const BehaviourFuncs*, static_cast<int>(Assign::COUNT)> Assignments::pTable = {
    &kOne<Idle>,         &kOne<FormationA>,   &kOne<FormationD>,
    &kOne<Defend>,       &kOne<Marking>,      &kOne<Wall>,
    &kOne<SPMark>,       &kOne<SlideTackle>,  &kOne<StandTackle>,
    &kOne<Possession>,   &kOne<Attack>,       &kOne<PassTarget>,
    &kOne<SPAttack>,     &kOne<InterceptDef>, &kOne<Fall>,
    &kOne<BallInteract>, &kOne<PKickOff>,     &kOne<ThrowIn>,
    &kOne<Corner>,       &kOne<FreeKickPass>, &kOne<FreeKickIndirect>,
    &kOne<FreeKick>,     &kOne<Penalty>,      &kOne<WaitWhistle>,
    &kOne<WalkOff>,      &kOne<Goalie>,       &kOne<GoalyBall>,
    &kOne<GoalKick>,     &kOne<GKDive>,       nullptr,
    &kOne<GKClaim>,      &kOne<Celebration>,  &kOne<Reaction>,
    &kOne<Test>,
};
}
