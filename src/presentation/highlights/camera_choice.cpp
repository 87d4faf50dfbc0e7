/*
 * Picks the camera for a phase of the highlights by weighted chance. ChooseCameraForPhase passes
 * the rows of kCameraOdds that suit the phase and the graphics level to a RandomChanceIntPicker,
 * sets the mode that is drawn and aims it at the ball, except in a goal celebration.
 * lastUsedCamera carries the choice from a move to its replay, so that rows marked unlessLast
 * don't repeat the view just seen.
 */
#include "presentation/highlights/hvq_visual_3d.h"

namespace
{
using Phase = HVQVisual3D::HLPhase;

// Weights count against the rows left in the draw, so they needn't add up to 100: the first
// replay's rows at level 1 make 60, or 50 once TV_ALT is left out.
struct CameraOdds
{
    Phase phase;
    int fromLevel, toLevel; // of the graphics
    ECamModes mode;
    int weight;
    bool unlessLast = false;
};

// clang-format off
constexpr CameraOdds kCameraOdds[] = {
    {Phase::Highlight,        2, 2, ECamModes::SIDE_LP,        50},
    {Phase::Highlight,        2, 2, ECamModes::TOPDOWN_LP,     50},
    {Phase::Highlight,        0, 1, ECamModes::TV_ALT2,        10},
    {Phase::Highlight,        0, 1, ECamModes::TOPDOWN,        10},
    {Phase::Highlight,        0, 1, ECamModes::TV_ALT,         30},
    {Phase::Highlight,        0, 1, ECamModes::TV_STANDARD,    50},

    {Phase::GoalCelebration,  2, 2, ECamModes::SIDE_LP,        50},
    {Phase::GoalCelebration,  2, 2, ECamModes::TOPDOWN_LP,     50},
    {Phase::GoalCelebration,  0, 1, ECamModes::CELEBRATION,    50},
    {Phase::GoalCelebration,  0, 1, ECamModes::TV_STANDARD,    50},

    {Phase::ManagerReaction,  0, 2, ECamModes::MANAGERSIDE,    50},
    {Phase::ManagerReaction,  0, 2, ECamModes::MANAGERFRONT,   50},

    {Phase::HighlightReplay1, 2, 2, ECamModes::SHOOTER_BEHIND, 50},
    {Phase::HighlightReplay1, 2, 2, ECamModes::TOPDOWN_LP,     50, true},
    {Phase::HighlightReplay1, 2, 2, ECamModes::SIDE_LP,        50, true},
    {Phase::HighlightReplay1, 0, 1, ECamModes::TV_ALT,         10, true},
    {Phase::HighlightReplay1, 0, 1, ECamModes::TV_ALT2,        15, true},
    {Phase::HighlightReplay1, 0, 1, ECamModes::TOPDOWN,        25, true},
    {Phase::HighlightReplay1, 0, 1, ECamModes::SHOOTER_BEHIND, 10, true},
    {Phase::HighlightReplay1, 0, 0, ECamModes::ABOVEGOAL,      25, true},
    {Phase::HighlightReplay1, 0, 0, ECamModes::BEHINDGOAL,     15, true},

    {Phase::PostGameReplay,   0, 2, ECamModes::TV_ALT2,        10},
    {Phase::PostGameReplay,   0, 2, ECamModes::TOPDOWN,        10},
    {Phase::PostGameReplay,   0, 2, ECamModes::TV_ALT,         30},
    {Phase::PostGameReplay,   0, 2, ECamModes::TV_STANDARD,    50},
};
// clang-format on

/// From there little is seen of what leads to the finish.
bool StandsAtTheGoal(ECamModes mode) { return mode == ECamModes::ABOVEGOAL || mode == ECamModes::BEHINDGOAL; }

/// The first entry wins one draw more than its weight, and the last one less.
class RandomChanceIntPicker
{
public:
    void AddChance(int r, int chance) { entries.emplace_back(r, totalChance += chance); }
    int Pick(engine::RandomStream& chance) const
    {
        const int draw = chance.Below(0, totalChance);
        // Totals of 10, 20, 50 and 100 give draws 0 to 10 to the first entry, 11 to 20 to the
        // second, 21 to 50 to the third and 51 to 99 to the last.
        const auto won = std::ranges::find_if(entries, [&](const auto& entry) { return entry.second >= draw; });
        return won == entries.end() ? 0 : won->first;
    }

private:
    std::vector<std::pair<int, int>> entries; // each with the total up to it
    int totalChance = 0;
};
}

void HVQVisual3D::ChooseCameraForPhase(HLPhase forPhase)
{
    const int level = devicePerformanceLevel;
    RandomChanceIntPicker picker;
    for (const CameraOdds& odds : kCameraOdds)
    {
        // In a shoot-out this leaves TV_STANDARD alone for a celebration at levels 0 and 1.
        const bool isLeftOut =
            (odds.unlessLast && odds.mode == lastUsedCamera) || (odds.mode == ECamModes::CELEBRATION && _isShootout);
        if (odds.phase == forPhase && level >= odds.fromLevel && level <= odds.toLevel && !isLeftOut)
            picker.AddChance(static_cast<int>(odds.mode), odds.weight);
    }
    hlCameras.CameraSetType(static_cast<ECamModes>(picker.Pick(_chance)), true);
    if (forPhase == Phase::Highlight || forPhase == Phase::HighlightReplay1)
        lastUsedCamera = hlCameras.Mode();
    if (forPhase != Phase::GoalCelebration)
        hlCameras.SetTargetObject(&ball.position, true);

    // Cleared for whatever phase comes, so that a goal camera put aside for an earlier replay
    // doesn't outlive it.
    _finishesFrom.reset();
    if (forPhase == Phase::HighlightReplay1 && StandsAtTheGoal(lastUsedCamera) && !IsFinishDue())
    {
        // The goal camera is put aside while TV_ALT2 shows the approach. lastUsedCamera goes on
        // naming the goal camera, not TV_ALT2.
        _finishesFrom = lastUsedCamera;
        hlCameras.CameraSetType(ECamModes::TV_ALT2, true);
    }
}
