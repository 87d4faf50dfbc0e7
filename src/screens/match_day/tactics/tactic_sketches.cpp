#include "screens/match_day/tactics/tactic_sketches.h"

#include "engine/ui/layout/theme.h"
#include "match/formation_manager.h"
#include "screens/match_day/side/formation_pitch.h"
#include "ui/kit/figures/sketch.h"
#include "world/records/player.h"

using engine::Theme;

namespace
{
enum Channel { Avoided, Usual, Favoured };
// By ExploitTactic, from the left touch line.
constexpr Channel kChannels[][5] = {{Usual, Usual, Usual, Usual, Usual},
                                    {Usual, Favoured, Favoured, Favoured, Usual},
                                    {Favoured, Usual, Usual, Usual, Favoured},
                                    {Favoured, Usual, Usual, Avoided, Avoided},
                                    {Avoided, Avoided, Usual, Usual, Favoured}};

// Where the ball goes next, for each value of a tactic.
using Passes = std::vector<glm::vec2>;
const Passes kBuildUps[] = {{{0.16f, 0.28f}, {0.26f, 0.66f}, {0.44f, 0.5f}}, {{0.48f, 0.5f}}, {{0.58f, 0.68f}}};
const Passes kCreations[] = {{{0.54f, 0.3f}, {0.6f, 0.52f}}, {{0.68f, 0.5f}}, {{0.76f, 0.62f}}};
constexpr float kCrossesFrom[] = {0.94f, 0.84f, 0.7f}, kShotsFrom[] = {0.9f, 0.84f, 0.77f};

engine::Color Thinned(const char* colour, float alpha)
{
    engine::Color thinned = Theme::Get(colour);
    thinned.a = alpha;
    return thinned;
}

void Counter(const Sketch& sketch, PitchCoord cell, float radius, std::string_view label = {})
{
    const glm::vec2 spot = FormationPitch::SpotOf(cell);
    sketch.Dot(spot, Theme::Get("text"), radius + 1.5f);
    sketch.Dot(spot, Theme::Get(cell.y == 0 ? "steel" : "night"), radius);
    sketch.Label(spot, label, Theme::Get("text"));
}
}

void TacticSketch::Goalkeeper(const Sketch& sketch)
{
    Counter(sketch, Cell(10, 0), 15, Player::GetExactRoleString(PlayingPosition::GK));
}

void TacticSketch::Dots(const Sketch& sketch, FormationID formation, bool isDefensive)
{
    for (int slot = 0; slot < MatchSquad::kSlots; ++slot)
        sketch.Dot(FormationPitch::SpotOf(FormationManager::GetPositionOrigin(formation, slot, isDefensive)),
                   Theme::Get(slot == 0 ? "muted" : "text"), 3.5f);
}

void TacticSketch::InPossession(const Sketch& sketch, const TacticSettings& tactics)
{
    for (int slot = 0; slot < MatchSquad::kSlots; ++slot)
        Counter(sketch, FormationManager::GetPositionOrigin(tactics.formation, slot, tactics.mentality), 15,
                Player::GetExactRoleString(FormationManager::GetRoleForPos(tactics.formation, slot)));
}

void TacticSketch::OutOfPossession(const Sketch& sketch, const TacticSettings& tactics)
{
    const auto cellOf = [&](int slot) {
        return FormationManager::GetPositionOrigin(tactics.defensiveFormation, slot, tactics.defensiveTactic);
    };
    const float line = FormationPitch::SpotOf(cellOf(1)).x, reach = 0.012f * (3 + static_cast<int>(tactics.aggression));
    sketch.Line({line, 0}, {line, 1}, Theme::Get("warn"));
    for (int slot = 1; slot < MatchSquad::kSlots; ++slot)
        sketch.Glow(FormationPitch::SpotOf(cellOf(slot)), Thinned("text", 0.5f), 2 * reach);
    for (int slot = 0; slot < MatchSquad::kSlots; ++slot)
        Counter(sketch, cellOf(slot), 8);
}

void TacticSketch::Attack(const Sketch& sketch, const TacticSettings& tactics)
{
    const auto of = [](const auto& table, auto tactic) -> auto&
    {
        return table[std::min(static_cast<std::size_t>(tactic), std::size(table) - 1)];
    };
    for (float left = 0; const Channel channel : of(kChannels, tactics.exploit))
    {
        sketch.Patch({0.5f, left + 0.01f}, {1, left + 0.19f},
                     channel == Favoured ? Thinned("good", 0.45f)
                     : channel == Usual  ? Thinned("text", 0.08f)
                                         : Thinned("ground", 0.45f));
        left += 0.2f;
    }
    glm::vec2 ball(0.04f, 0.5f);
    for (const Passes* passes : {&of(kBuildUps, tactics.build), &of(kCreations, tactics.create)})
        for (const glm::vec2 next : *passes)
            sketch.Arrow(std::exchange(ball, next), next, Theme::Get("text"));
    const float flank = tactics.exploit == ExploitTactic::RightSide ? 0.9f : 0.1f;
    sketch.Arrow({of(kCrossesFrom, tactics.final3rd), flank}, {0.92f, std::lerp(flank, 0.5f, 0.7f)},
                 Theme::Get("text"));
    const glm::vec2 shot(of(kShotsFrom, tactics.shooting), 0.5f);
    sketch.Arrow(shot, {1, 0.5f}, Theme::Get("warn"), 3);
    sketch.Picture(shot, "icons/football", 14);
}
