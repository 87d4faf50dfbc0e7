#include "competitions/competition_history_manager.h"
#include "competitions/competition_manager.h"
#include "test_folders.h"
#include "world/small_world.h"
#include "world_maker.h"

#include <algorithm>
#include <set>

namespace
{
using ID = CompetitionID;

class PastWinners : public SmallWorld
{
protected:
    PastWinners() : files(MakeWorld(*data, engine::Files::ShippedFolder() / "names", 1)) {}

    WorldFiles files;
};
}

TEST_F(PastWinners, OfANewGameAgreeWithItsWorld)
{
    const TemporaryFolder folder;
    const engine::Files::Path shipped = engine::Files::ShippedFolder();
    engine::Files::Replace(folder.Path() / CompetitionHistoryManager::pastWinnersBinary, files.pastWinners);
    engine::Files::UseShippedFolder(folder.Path());
    CompetitionHistoryManager& history = user->competitionHistoryManager;
    history.SetupHistoryForNewGame();
    engine::Files::UseShippedFolder(shipped);
    EXPECT_EQ(engine::ToBytes(history).size(), 8266u);

    std::size_t champions = 0, seasons = 0;
    for (const auto& league : CompetitionManager::Leagues)
    {
        SCOPED_TRACE(league->_displayName);
        const std::vector<int>& winners = *history.GetLeagueWinners(league->_compID);
        if (winners.empty())
            continue;
        const Club& champion = *data->FindClub(winners.back());
        EXPECT_EQ(champion._countryID, league->_country);
        if (league->_tier == 1)
        {
            EXPECT_EQ(std::pair(champion._tier, champion._lastSeasonRank), std::pair(std::int8_t{1}, std::int8_t{1}));
            champions += std::set(winners.begin(), winners.end()).size();
            seasons += winners.size();
        }
        else
            EXPECT_LT(champion._tier, league->_tier) << "he has gone up";
        const auto again = std::ranges::adjacent_find(winners, [](int a, int b) { return a == b && a != -1; });
        EXPECT_TRUE(league->_tier == 1 || again == winners.end()) << "a champion goes up, so he can't win again";
    }
    for (const ID cup : {ID::EnglandCup1, ID::SpainCup1, ID::SerbiaCup1, ID::BrazilCup1})
        EXPECT_EQ(history.GetCupWinners(cup)->back(), user->GetDomCupWinner(cup));
    for (const auto& [cup, holder] :
         {std::pair(ID::ChampionsLeague, user->champsWinner), std::pair(ID::EuropaLeague, user->uefaWinner),
          std::pair(ID::EuropaConference, user->europaConfWinner), std::pair(ID::Copa, user->copaWinner)})
        EXPECT_EQ(history.GetCupWinners(cup)->back(), holder);

    const std::vector<int>& england = *history.GetLeagueWinners(ID::EnglandLeague1);
    const std::vector<int> first(england.begin(), england.begin() + 6), last(england.end() - 4, england.end());
    EXPECT_EQ(first, (std::vector{36, 26, 132, 132, 80, 25}));
    EXPECT_EQ(last, (std::vector{90, 90, 36, 26}));
    EXPECT_TRUE(champions > seasons / 7 && champions < seasons / 3) << champions << " clubs in " << seasons << " years";
}
