// A formation is a pattern inside a block. The block moves up and down the pitch and across it with the ball, long and
// wide in attack, short and narrow in defence. All in yards, for a side that attacks the top end.
#include "tools/pitch/data/formation_maker.h"

#include <map>

using namespace HVQEngine;

namespace
{
/// From -1 on the left touchline to 1 on the right, and from 0 in the back line to 1 up front.
struct Spot
{
    float across, along;
};

// clang-format off
const std::map<std::string_view, std::array<Spot, kOutfieldPlayers>> kPatterns = {
    {"442",  {{{-0.8f, 0.1f}, {-0.27f, 0}, {0.27f, 0}, {0.8f, 0.1f}, {-0.88f, 0.66f}, {-0.24f, 0.48f}, {0.24f, 0.54f}, {0.88f, 0.66f}, {-0.2f, 0.95f}, {0.2f, 1}}}},
    {"442D", {{{-0.86f, 0.16f}, {-0.27f, 0}, {0.27f, 0}, {0.86f, 0.16f}, {0, 0.3f}, {-0.45f, 0.54f}, {0.45f, 0.54f}, {0, 0.74f}, {-0.26f, 1}, {0.26f, 1}}}},
    {"4141", {{{-0.8f, 0.1f}, {-0.27f, 0}, {0.27f, 0}, {0.8f, 0.1f}, {0, 0.3f}, {-0.88f, 0.72f}, {-0.28f, 0.62f}, {0.28f, 0.62f}, {0.88f, 0.72f}, {0, 1}}}},
    {"352",  {{{-0.48f, 0.03f}, {0, 0}, {0.48f, 0.03f}, {-0.95f, 0.5f}, {-0.36f, 0.58f}, {0, 0.36f}, {0.36f, 0.58f}, {0.95f, 0.5f}, {-0.2f, 0.96f}, {0.2f, 1}}}},
    {"532",  {{{-0.92f, 0.2f}, {-0.42f, 0.02f}, {0, 0}, {0.42f, 0.02f}, {0.92f, 0.2f}, {-0.42f, 0.58f}, {0, 0.46f}, {0.42f, 0.58f}, {-0.2f, 0.96f}, {0.2f, 1}}}},
    {"433",  {{{-0.82f, 0.12f}, {-0.27f, 0}, {0.27f, 0}, {0.82f, 0.12f}, {-0.42f, 0.56f}, {0, 0.4f}, {0.42f, 0.56f}, {-0.76f, 0.9f}, {0, 1}, {0.76f, 0.9f}}}},
    {"343",  {{{-0.48f, 0.03f}, {0, 0}, {0.48f, 0.03f}, {-0.95f, 0.48f}, {-0.24f, 0.46f}, {0.24f, 0.5f}, {0.95f, 0.48f}, {-0.6f, 0.9f}, {0, 1}, {0.6f, 0.9f}}}},
    {"4231", {{{-0.82f, 0.12f}, {-0.27f, 0}, {0.27f, 0}, {0.82f, 0.12f}, {-0.24f, 0.36f}, {0.24f, 0.4f}, {-0.8f, 0.78f}, {0, 0.74f}, {0.8f, 0.78f}, {0, 1}}}},
    {"4411", {{{-0.8f, 0.1f}, {-0.27f, 0}, {0.27f, 0}, {0.8f, 0.1f}, {-0.88f, 0.64f}, {-0.24f, 0.46f}, {0.24f, 0.5f}, {0.88f, 0.64f}, {-0.08f, 0.8f}, {0.05f, 1}}}},
};
// clang-format on

struct Block
{
    float keeper, back, front; // up the pitch from the centre spot
    float width;               // to either side
    float drift;               // towards a ball on the wing
};
/// By the ball's row, from the side's own end.
constexpr Block kWithBall[] = {{-55, -46, -2, 31, 5}, {-50, -30, 17, 32, 5}, {-44, -8, 36, 31, 5}, {-40, 6, 50, 27, 4}};
constexpr Block kWithoutBall[] = {
    {-57, -52, -17, 19, 5}, {-55, -39, -3, 23, 7}, {-50, -22, 16, 25, 7}, {-45, -7, 34, 26, 7}};
constexpr Block kKickOff = {-55, -34, -1, 28, 0}, kFacingKickOff = {-55, -36, -11, 26, 0};

/// `wing` is where the ball is: -1 on the side's left, 1 on its right. The men furthest from it tuck in most.
void Place(std::span<Vector2> points, const TDBFormInfo& formation, const Block& block, float wing, float attackDir)
{
    points[0] = Vector2(wing * 1.5f, block.keeper) * YARDS(attackDir);
    for (int slot = 1; const Spot& spot : kPatterns.at(formation.fname))
    {
        const float across = spot.across * block.width + wing * block.drift * (1 - 0.7f * wing * spot.across);
        points[slot++] = Vector2(across, std::lerp(block.back, block.front, spot.along)) * YARDS(attackDir);
    }
}

void Draw(FormationData::Zone& zone, const TDBFormInfo& formation, const Block& attack, const Block& defence,
          float wing)
{
    Place(std::span(zone.vPos).first(kPlayersPerTeam), formation, attack, wing, 1);
    Place(std::span(zone.vPos).last(kPlayersPerTeam), formation, defence, -wing, -1);
}
}

FormationData MakeFormation(const TDBFormInfo& formation)
{
    constexpr int kRows = FormationData::kRows, kColumns = FormationData::kColumns;
    FormationData data;
    for (int row = 0; row < kRows; ++row)
        for (int column = 0; column < kColumns; ++column)
            Draw(data.zones[row * kColumns + column], formation, kWithBall[row], kWithoutBall[kRows - 1 - row],
                 column - 1);
    Draw(data.zones.back(), formation, kKickOff, kFacingKickOff, 0);
    return data;
}
