#include "squad/planning/depth_chart.h"

#include "world/player/dominant_foot.h"

/// Of two or three who share the middle, the left-footer plays on the left.
static void ArrangeByFoot(DepthChart& chart, FormationID formation, PlayingPosition role)
{
    std::vector<int> slots;
    for (int slot = 0; slot < static_cast<int>(chart.size()); ++slot)
        if (FormationManager::GetRoleForPos(formation, slot) == role)
            slots.push_back(slot);
    if (slots.size() != 2 && slots.size() != 3)
        return;

    std::ranges::stable_sort(slots, std::greater(),
                             [=](int slot) { return FormationManager::GetPositionOrigin(formation, slot).x; });

    const auto exchange = [](Player*& first, Player*& second) {
        if (IsLeftFooted(*first) && !IsLeftFooted(*second))
            std::swap(first, second);
    };
    for (std::size_t level = 0; std::ranges::all_of(slots, [&](int slot) { return level < chart[slot].size(); });
         ++level)
    {
        Player *&right = chart[slots.front()][level], *&left = chart[slots.back()][level];
        exchange(right, left);
        if (slots.size() == 3)
        {
            exchange(right, chart[slots[1]][level]);
            exchange(chart[slots[1]][level], left);
        }
    }
}

/// Place by place, and round after round, the best who is left: one whose position it is, or one whose own the
/// formation lacks and who is hardly worse there.
DepthChart DepthChartOf(std::vector<Player*> squad, FormationID formation, std::size_t maxDepth)
{
    constexpr float kHardlyWorse = 1.5f;
    const Eleven roles = PositionsOf(formation);
    DepthChart chart;
    for (std::size_t round = 0; round < maxDepth; ++round)
        for (std::size_t slot = 0; slot < roles.size(); ++slot)
        {
            const auto rating = [&](const Player& player) { return player.GetRatingForPosition(roles[slot]); };
            const auto suits = [&](const Player& player) {
                return player._position == roles[slot] ||
                       (std::ranges::count(roles, player._position) == 0 &&
                        rating(player) >= player.GetRatingForPosition(player._position) - kHardlyWorse);
            };
            if (Player* best = HighestScoring(squad, rating, suits))
            {
                chart[slot].push_back(best);
                std::erase(squad, best);
            }
        }
    for (const PlayingPosition role :
         {PlayingPosition::CB, PlayingPosition::CDM, PlayingPosition::CM, PlayingPosition::CAM, PlayingPosition::CF})
        ArrangeByFoot(chart, formation, role);
    return chart;
}

bool LacksCover(const DepthChart& chart, FormationID formation, int slot)
{
    const Eleven roles = PositionsOf(formation);
    for (std::size_t other = 0; other < roles.size(); ++other)
        if (roles[other] == roles[slot] && chart[other].size() > 1)
            return false;
    return true;
}
