#include "calendar/shipped_game.h"
#include "career/job_manager.h"
#include "engine/text/terms.h"
#include "show/notices.h"
#include "squad/squad_controller.h"
#include "transfers/transfer_market.h"
#include "world/records/staff.h"
#include "world/youth_pool.h"

using engine::Files;
using testing::ElementsAre;

using WholeSeasons = ShippedGame;

namespace
{
struct Career
{
    std::optional<UserRole> role = {};
    bool hasLeague = true;
};

Club* FindClubWithoutLeague()
{
    const auto& clubs = DataManager::Instance()->Clubs;
    return *std::ranges::find_if(clubs, [](const Club* club) { return !club->_currentLeague; });
}

std::size_t CountActivePlayers()
{
    return std::ranges::count_if(DataManager::Instance()->Players,
                                 [](const Player* player) { return player->_clubID > 0; });
}

/// What a save of this moment holds, file by file, and every match by its id.
struct Moment
{
    std::map<std::string, Bytes> files;
    std::map<int, std::string> matches;

    Moment()
    {
        DataManager* data = DataManager::Instance();
        data->SaveGame();
        for (const char* file :
             {DataManager::userBinary, DataManager::clubsBinary, DataManager::playersBinary, DataManager::staffBinary})
            files[file] = Files::Read(data->GlobalFilePath + file);
        for (const Fixture* match : FixtureManager::GetAllFixtures())
            matches[match->_gameID] =
                fmt::format("{}: {} {}:{} {}, played {}", match->_matchDate.ToText(), int{match->_homeTeamID},
                            match->_homeScore, match->_awayScore, int{match->_awayTeamID}, match->_played);
    }
};

void RestoreLuck() { engine::Random::Seed(DateManager::gameDate.DayNumber()); }

/// The night uses some luck, on sponsors for one: the day's first match must not feel that.
class SameLuckEachFrame : public engine::Component
{
    void Step() override { RestoreLuck(); }
};
}

class WholeSeason : public ShippedGame, public testing::WithParamInterface<Career>
{
};

TEST_P(WholeSeason, RunsThrough)
{
    const Career& career = GetParam();
    if (career.role)
        UnattendedPlay::TakeJob(*career.role, career.hasLeague ? nullptr : FindClubWithoutLeague());
    const std::int64_t errors = engine::Log::ErrorCount();
    const std::size_t players = CountActivePlayers();
    EXPECT_FALSE(DataManager::Instance()->PlayersOfClub(kYouthPoolID).empty());
    std::vector<std::string> ends;
    const auto finished = GameController::SeasonFinished.Subscribe([&] {
        ends.push_back(DateManager::gameDate.ToText());
        for (const auto& league : CompetitionManager::Leagues)
            EXPECT_TRUE(league->AllPlayed()) << league->Name();
    });

    EXPECT_TRUE(UnattendedPlay::Until(Date(2027, 7, 2)));
    EXPECT_EQ(DateManager::gameDate, Date(2027, 7, 2));
    EXPECT_THAT(ends, ElementsAre("6/7/2027"));
    EXPECT_EQ(GameController::Instance()->GetTodaysFixture(), nullptr) << "it would outlive its season's fixtures";
    EXPECT_NO_THROW(DataManager::Instance()->SaveGame());
    EXPECT_EQ(engine::Log::ErrorCount(), errors);
    EXPECT_TRUE(DataManager::Instance()->PlayersOfClub(kYouthPoolID).empty()) << "clubs have taken them in";
    EXPECT_NEAR(static_cast<double>(CountActivePlayers()), static_cast<double>(players), 0.1 * players);
}

// A suite each, as CTest runs suites side by side.
INSTANTIATE_TEST_SUITE_P(WithoutClub, WholeSeason, testing::Values(Career{}));
INSTANTIATE_TEST_SUITE_P(AsDirector, WholeSeason, testing::Values(Career{UserRole::Director}));
INSTANTIATE_TEST_SUITE_P(AsChairman, WholeSeason, testing::Values(Career{UserRole::Chairman}));
INSTANTIATE_TEST_SUITE_P(AsManager, WholeSeason, testing::Values(Career{UserRole::Manager}));
INSTANTIATE_TEST_SUITE_P(AsCoach, WholeSeason, testing::Values(Career{UserRole::Coach}));
INSTANTIATE_TEST_SUITE_P(WithoutLeague, WholeSeason, testing::Values(Career{UserRole::Director, false}));

// Every match starts from the same luck here, so that one difference would not hide where it began.
TEST_F(WholeSeasons, GoOnAfterLoadingAsIfNothingHadHappened)
{
    std::vector<Moment> ends;
    for (const bool loads : {false, true})
    {
        StartAfresh();
        UnattendedPlay::TakeJob(UserRole::Director);
        engine::Stage::Survivors().AddChild("Luck").Add<SameLuckEachFrame>();
        for (int month = 7; month <= 12; ++month)
        {
            const auto onMatch = GameController::MatchPlayed.Subscribe([&](const Fixture*, bool) { RestoreLuck(); });
            ASSERT_TRUE(UnattendedPlay::Until(Date(2026, month, 1)));
            if (loads)
            {
                DataManager::Instance()->SaveGame();
                UnattendedPlay::LoadGame();
            }
            RestoreLuck();
        }
        ends.emplace_back();
    }
    for (const auto& [name, bytes] : ends[0].files)
        EXPECT_TRUE(ends[1].files[name] == bytes) << name;
    EXPECT_EQ(ends[0].matches.size(), ends[1].matches.size());
    for (const auto& [id, match] : ends[0].matches)
        ASSERT_EQ(ends[1].matches[id], match) << id;
}

TEST_F(WholeSeasons, KeepTheLastGoodSaveWhenTheirChangeFails)
{
    DataManager& data = *DataManager::Instance();
    data.SaveGame();
    const Date saved = DateManager::gameDate;
    std::vector<std::string> told;
    int saves = 0;
    Show::Notification.Answer([&](const std::string&, const std::string& message, bool) { told.push_back(message); });
    Show::NotifiedSave.Answer([&] { ++saves; });

    FixtureManager::HardReset(); // without a play-off final nobody can say who goes up
    DateManager::SetDate(Date(2027, 6, 7));
    UnattendedPlay::Until(Date(2027, 7, 2));
    Show::Notification.Answer({});
    Show::NotifiedSave.Answer({});

    EXPECT_EQ(std::ranges::count(told, engine::Terms::Get("SeasonChangeFailed")), 1);
    EXPECT_EQ(saves, 0);
    EXPECT_THAT([&] { data.SaveGame(); }, testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("of season")));
    UnattendedPlay::LoadGame();
    EXPECT_EQ(DateManager::gameDate, saved);
    EXPECT_NO_THROW(data.SaveGame());
}

TEST_F(WholeSeasons, AreSavedAfterTheUsersMatch)
{
    MatchDay::savesAfterMatches = true;
    UnattendedPlay::TakeJob(UserRole::Manager);
    while (MyClub()->_leagueInfo.played == 0)
        ASSERT_TRUE(UnattendedPlay::Until(DateManager::gameDate.AddDays(1)));
    UnattendedPlay::LoadGame();
    EXPECT_EQ(MyClub()->_leagueInfo.played, 1);
    EXPECT_FALSE(MatchDay::IsLossForced());
}
