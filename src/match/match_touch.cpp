/*
 * Gathers the touches of a move into a log and keeps chosen moves in one of two lists. Starting a
 * log stamps it with the score, period, formations and line-ups. Touches are then built up in the
 * shared `current` and added one by one. Recording judges the move by the last touch added, so
 * that touch must be in the log first.
 */
#include "match/match_touch.h"

#include "engine/core/random.h"
#include "match/formation_manager.h"
#include "match/match_squad.h"
#include "world/avatar_seed.h"
#include "world/records/player.h"

#include <algorithm>

namespace
{
constexpr std::size_t kTouchesKept = 4;
constexpr int kSeeds = 65535;

Highlight::LineUp LineUpOf(const MatchSquad& side)
{
    Highlight::LineUp lineUp;
    std::ranges::transform(side._activePlayers, lineUp.begin(), [](const Player* player) {
        return player && player->_lastMatchStats._redCards == 0
                   ? std::optional<HighlightPlayer>({player->_pID, AvatarSeed::GetSeedForPlayer(*player),
                                                     player->_shirtNumber, static_cast<int>(player->_dominantFoot)})
                   : std::nullopt;
    });
    return lineUp;
}
}

// A match that isn't live resets only the touch, so the moves and goal counts already kept survive
// it.
void MatchTouch::StartMatch(bool live)
{
    current = {};
    if (!live)
        return;
    highlights.clear();
    highlightsAll.clear();
    teamGoals = {};
}

void MatchTouch::StartLogging(const MatchSquad& home, const MatchSquad& away, int homeGoals, int awayGoals, int period)
{
    // The count is 0 before the first log and above 1 once a list holds it too. Both need a new
    // object, as reuse would change the kept move.
    if (currentHighlight.use_count() != 1) // a log that nobody kept is written over
    {
        currentHighlight = std::make_shared<Highlight>();
        currentHighlight->touches.reserve(kTouchesKept);
    }
    Highlight& log = *currentHighlight;
    log.seed = engine::Random::Below(0, kSeeds);
    log.matchPeriod = period;
    log.matchTick = 0;
    log.homeScore = homeGoals;
    log.awayScore = awayGoals;
    log.homeFormation = static_cast<int>(GetClosestMatchDisplayFormation(home.GetFormation(true)));
    log.awayFormation = static_cast<int>(GetClosestMatchDisplayFormation(away.GetFormation(true)));
    log.homeTeamPlayers = LineUpOf(home);
    log.awayTeamPlayers = LineUpOf(away);
    log.touches.clear();
    ClearFlags();
}

void MatchTouch::AddCurrent(bool record)
{
    if (record && currentHighlight)
    {
        auto& touches = currentHighlight->touches;
        // A fifth touch pushes out the first, so the log holds the end of the move.
        if (touches.size() == kTouchesKept)
            touches.erase(touches.begin());
        touches.push_back(current);
    }
    // Flags are only added to, so without this they would carry over into the next touch, recorded
    // or not.
    ClearFlags();
}

/// A side keeps its latest chance until it scores; from then on it keeps only its goals.
void MatchTouch::RecordHighlight(int tick, bool seen)
{
    if (!currentHighlight || currentHighlight->touches.empty())
        return;
    auto& kept = seen ? highlightsAll : highlights;
    currentHighlight->matchTick = tick;
    const int team = currentHighlight->LastTouch().team;
    const bool isGoal = currentHighlight->LastTouch().TestOutcomeFlags(Flags::Goal);
    int& goals = teamGoals.at(team);
    // At a side's first goal the count is still 0, so the goal replaces the chance in this list,
    // and only then does the count become 1. After that a mere chance is not added, while a second
    // goal joins the first.
    if (goals == 0)
    {
        const auto chance = std::ranges::find(kept, team, [](const auto& move) { return move->LastTouch().team; });
        if (chance != kept.end())
            kept.erase(chance);
    }
    if (goals == 0 || isGoal)
        kept.push_back(currentHighlight);
    goals += isGoal;
}

/// The pitch knows only the presets: a formation that the user drew is shown as the one with as many defenders.
FormationID MatchTouch::GetClosestMatchDisplayFormation(FormationID forFormation)
{
    using enum FormationID;
    if (forFormation < Custom1 || forFormation > Custom3)
        return forFormation;
    int defenders = 0, support = 0; // full-backs are both
    for (int slot = 1; slot < MatchSquad::kSlots; ++slot)
    {
        const PlayingPosition position = FormationManager::GetRoleForPos(forFormation, slot);
        defenders += Player::GetRole(position) == PlayerRole::Defender;
        support += Player::IsWidePosition(position) || Player::GetRole(position) == PlayerRole::Midfielder;
    }
    if (defenders >= 5)
        return support >= 4 ? Preset_541 : Preset_532;
    if (defenders == 4)
        return support > 4 ? Preset_451 : support == 4 ? Preset_442 : Preset_433;
    // Three defenders or fewer end up here, so even two are shown as a back three.
    return support < 5 ? Preset_343 : Preset_352;
}
