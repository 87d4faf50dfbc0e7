#include "competitions/league_world.h"
#include "competitions/short_names.h"
#include "engine/text/terms.h"

#include <numeric>

namespace
{
using ID = CompetitionID;

class CompetitionNames : public LeagueWorld
{
protected:
    CompetitionNames() { CompetitionManager::InitialiseLoadedGame(true); }
};
}

TEST_F(CompetitionNames, TravelFromOneGameToAnother)
{
    CompetitionManager::SetCompetitionName(ID::EnglandLeague2_Playoff, "Zweite Liga für alle");
    CompetitionManager::SetCompetitionName(ID::RoWCup1, "The Last Cup");
    CompetitionManager::SetCompetitionName(ID::ClubWC, "No place for this one");
    EXPECT_EQ(CompetitionManager::GetCompetitionName(ID::EnglandLeague2), "Zweite Liga für alle");
    const Bytes names = CompetitionManager::SerialiseCompetitionNames();
    EXPECT_EQ(names.size(), 68u * 3 + 21 + 12);
    EXPECT_EQ(user->competitionNames[24], "Zweite Liga für alle") << "saves keep each name in its place";
    EXPECT_EQ(user->competitionNames[67], "The Last Cup");
}

TEST_F(CompetitionNames, AreThereForEveryCompetition)
{
    for (int value = 1; value <= static_cast<int>(ID::SuperCup); ++value)
    {
        const auto id = static_cast<ID>(value);
        if (engine::NameOf(id) == "FranceLeague3_Playoff") // a league without play-offs
            continue;
        EXPECT_NE(CompetitionManager::GetCompetitionName(id), "") << engine::NameOf(id);
        EXPECT_NE(GetShortCompetitionName(id), "") << engine::NameOf(id);
    }
    EXPECT_EQ(CompetitionManager::GetCompetitionName(ID::None), "");
}

TEST_F(CompetitionNames, AreShortInTheUsersLanguageAndAfterHisOwnFancy)
{
    const auto shortNames = [](const char* language) {
        engine::Terms::SetLanguage(language);
        std::string all;
        for (const ID id : {ID::EnglandLeague2, ID::SpainLeague1, ID::SpainSuperCup, ID::ChampionsLeague, ID::Friendly})
            all += GetShortCompetitionName(id) + " ";
        return all;
    };
    EXPECT_EQ(shortNames("en-GB"), "Champ Lg1 SCUP ECL Friendly ");
    EXPECT_EQ(shortNames("ru"), "Чемп. Лига 1 Суперк. ЛЧ ТМ ");
    CompetitionManager::SetCompetitionName(ID::EnglandLeague2, "Zweite Liga für alle");
    CompetitionManager::SetCompetitionName(ID::SpainLeague1, "La Liga");
    EXPECT_EQ(shortNames("en-GB"), "ZLfa La Liga SCUP ECL Friendly ");
}
