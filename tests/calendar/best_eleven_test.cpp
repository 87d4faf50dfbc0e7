#include "calendar/best_eleven.h"
#include "world/small_world.h"

#include <gmock/gmock.h>

using enum PlayingPosition;

namespace
{
class BestElevens : public SmallWorld
{
protected:
    /// One side of a 4-3-3 for each club, best club first.
    std::vector<Player*> Candidates(int clubs)
    {
        std::vector<Player*> candidates;
        for (int id = 1; id <= clubs; ++id)
        {
            Club& club = AddClub(id);
            for (const PlayingPosition position : {GK, RB, CB, CB, LB, CM, CM, CM, RW, CF, LW})
                candidates.push_back(&AddPlayer(100 * id + std::ssize(candidates) % 11, &club, position));
        }
        return candidates;
    }
    static int Score(const Player& player) { return 1000 - player._pID; }
    static int CountOfClub(const std::vector<Player*>& players, int clubID)
    {
        return static_cast<int>(
            std::ranges::count_if(players, [&](const Player* player) { return player && player->_clubID == clubID; }));
    }
};
}

TEST_F(BestElevens, HoldNoMoreThanFourPlayersOfAClub)
{
    const BestEleven side = BestEleven::Choose(Candidates(5), Score);
    EXPECT_EQ(side.formation, FormationID::Preset_433);
    EXPECT_EQ(side.players.size(), 11u);
    EXPECT_THAT(side.players, testing::Each(testing::NotNull()));
    EXPECT_EQ(side.substitutes.size(), 7u);
    EXPECT_EQ(CountOfClub(side.players, 1), 4) << "as many as may be of the best club";
    for (int club = 1; club <= 5; ++club)
        EXPECT_LE(CountOfClub(side.players, club) + CountOfClub(side.substitutes, club), 4);
}

TEST_F(BestElevens, FollowTheBestPlayersInTheirShape)
{
    const std::pair<std::vector<PlayingPosition>, FormationID> shapes[] = {
        {{LM, CB, CF, LWB}, FormationID::Preset_352},
        {{GK, LM, CB, CF, CF, CF, LWB}, FormationID::Preset_442}, // the wing-back comes too late
        {{LM, CAM}, FormationID::Preset_433},
        {{CDM, CB, CDM}, FormationID::Preset_4231},
    };
    Club& club = AddClub(1);
    int id = 100;
    for (const auto& [positions, formation] : shapes)
    {
        std::vector<Player*> candidates;
        for (const PlayingPosition position : positions)
            candidates.push_back(&AddPlayer(id++, &club, position));
        const BestEleven side = BestEleven::Choose(candidates, Score);
        EXPECT_EQ(side.formation, formation);
        EXPECT_EQ(std::ranges::count(side.ToText(), ','), 10 + std::ssize(side.substitutes)) << side.ToText();
    }
}
