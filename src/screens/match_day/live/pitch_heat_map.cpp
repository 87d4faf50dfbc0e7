#include "screens/match_day/live/pitch_heat_map.h"

#include "engine/ui/layout/theme.h"
#include "match/day/match_day_controller.h"
#include "presentation/inks.h"
#include "screens/match_day/match_look.h"
#include "ui/kit/figures/sketch.h"

namespace
{
using Marker = MatchStory::MatchEventMarker;

constexpr Ink kLowHeat = engine::Rgb(0xE1BB00), kHighHeat = engine::Rgb(0xB40500);
constexpr float kTicksToYellow = 8, kMoreTicksToRed = 12;
constexpr float kPlayersPace = 2.5f; // shares of the way that is left, in a second

const char* LetterOf(const Marker& marker)
{
    constexpr const char* kByShotType[] = {"LiveMarkShot",     "LiveMarkShot",    "LiveMarkCrossShot", "LiveMarkCorner",
                                           "LiveMarkFreeKick", "LiveMarkPenalty", "LiveMarkShot"};
    if (marker.kind == Marker::Goal && marker.shotType == ShotType::Rebound)
        return "LiveMarkRebound";
    return marker.kind == Marker::Cross ? "LiveMarkCross" : kByShotType[static_cast<int>(marker.shotType)];
}

/// A formation knows its places, and the ball, from its own end.
PitchCoord PlaceOf(const MatchEngine& match, int team, int slot)
{
    const MatchSquad& side = *match.GetTeam(team);
    const PitchCoord ball = team == 0 ? match.GetBallPos(false) : match.GetBallPos(false).Mirrored();
    const PitchCoord place =
        team == match._teamOnBall
            ? FormationManager::GetLivePositionOrigin(side.GetFormation(true), slot, side.GetMentality(true), ball)
            : FormationManager::GetLiveDefPositionOrigin(side.GetDefensiveFormation(), slot,
                                                         side.GetDefensiveTactic(true), ball);
    return team == 0 ? place : place.Mirrored();
}

float MarkerRadius(const Sketch& pitch)
{
    return std::clamp(std::abs(pitch.ToLocal({1, 0}).x - pitch.ToLocal({0, 0}).x) / 56, 8.0f, 14.0f);
}
}

glm::vec2 PitchHeatMap::PositionEven(PitchCoord ballPos)
{
    return {(ballPos.y + 0.5f) / MatchStory::kRows, (ballPos.x + 0.5f) / MatchStory::kColumns};
}

/// A cell turns yellow, and then red.
void PitchHeatMap::DrawHeat(const Sketch& pitch)
{
    constexpr float kRadius = 0.05f;
    const auto& heatCount = TodaysMatch().Story().heatCount;
    for (const bool isHigh : {false, true})
        for (int row = 0; row < MatchStory::kRows; ++row)
            for (int column = 0; column < MatchStory::kColumns; ++column)
            {
                const auto ticks = static_cast<float>(heatCount[row][column]);
                if (const float heat = isHigh ? (ticks - kTicksToYellow) / kMoreTicksToRed : ticks / kTicksToYellow;
                    heat > 0)
                    pitch.Glow(PositionEven(Cell(column, row)),
                               (isHigh ? kHighHeat : kLowHeat).WithAlpha(std::min(heat, 1.0f)), kRadius);
            }
}

/// Light for what was on target and dark for what wasn't, so that it needs no eye for red and green. Goals lie on top,
/// and a yellow line leads from a cross to its shot.
void PitchHeatMap::DrawShots(const Sketch& pitch, std::size_t count)
{
    using engine::Theme;
    const std::span markers = std::span(TodaysMatch().Story().eventMarkers).first(count);
    const float radius = MarkerRadius(pitch);
    for (const Marker& marker : markers)
        if (marker.crossedFrom)
            pitch.Line(PositionEven(*marker.crossedFrom), PositionEven(marker.eventPosition), kLowHeat);
    for (const Marker::Kind kind : {Marker::Cross, Marker::Shot, Marker::Goal})
        for (const Marker& marker : markers)
        {
            if (marker.kind != kind)
                continue;
            const glm::vec2 at = PositionEven(marker.eventPosition);
            const Ink tone = Theme::Get(marker.onTarget ? "good" : "bad");
            pitch.Dot(at, kind == Marker::Goal ? kPaper : tone, kind == Marker::Goal ? radius + 5 : radius + 1);
            pitch.Dot(at, marker.onTarget ? tone : kCharcoal, radius);
            pitch.Label(at, engine::Terms::Get(LetterOf(marker)), marker.onTarget ? kCharcoal : tone);
            if (kind == Marker::Goal)
                pitch.painter.Picture(engine::Bounds::Around(pitch.ToLocal(at) + radius, glm::vec2(1.5f * radius)),
                                      "icons/football", {1, 1, 1, 1});
        }
}

void PitchHeatMap::UpdatePlayerPositions(const MatchEngine& match, float seconds)
{
    for (int team = 0; team < 2; ++team)
        for (int slot = 0; slot < MatchSquad::kSlots; ++slot)
        {
            const glm::vec2 place = PositionEven(PlaceOf(match, team, slot));
            std::optional<glm::vec2>& player = _players[team][slot];
            player = glm::mix(player.value_or(place), place, std::min(kPlayersPace * seconds, 1.0f));
        }
}

void PitchHeatMap::DrawPlayers(const Sketch& pitch, const MatchEngine& match) const
{
    const float radius = MarkerRadius(pitch);
    const auto shirts = MatchKit::MainColours(TodaysMatch().Kit(0), TodaysMatch().Kit(1));
    for (int team = 0; team < 2; ++team)
    {
        const Ink shirt = Solid(shirts[team]), number = MatchLook::ReadableOn(shirt, kPaper);
        for (int slot = 0; slot < MatchSquad::kSlots; ++slot)
            if (const Player* player = match.GetTeam(team)->_activePlayers[slot]; player && _players[team][slot])
            {
                pitch.Dot(*_players[team][slot], number, radius + 1.5f);
                pitch.Dot(*_players[team][slot], shirt, radius);
                pitch.Label(*_players[team][slot], std::to_string(player->_shirtNumber), number);
            }
    }
}
