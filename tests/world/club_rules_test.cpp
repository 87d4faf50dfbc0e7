#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/text/terms.h"
#include "finance/finance_controller.h"
#include "squad/development/play_styles.h"
#include "world/small_world.h"

class ClubRules : public SmallWorld
{
protected:
    /// Between the clubs made so far.
    std::unique_ptr<League> MakeLeague(CompetitionID id, int tier)
    {
        const auto teams = std::ranges::count(data->Clubs, tier, [](const Club* club) { return club->_tier; });
        return std::make_unique<League>(id, "League", "Lge", Country::England, tier, static_cast<int>(teams), 1, 1,
                                        CompetitionID::None, League::PlayoffType::None, false, false);
    }

    Fixture& AddResult(Club& home, Club& away, int homeGoals, int awayGoals, FixtureType type = FixtureType::Friendly)
    {
        auto match = std::make_unique<Fixture>();
        match->_compID = CompetitionID::Friendly;
        match->_fixtureType = type;
        match->SetClubs(&home, &away);
        match->_matchDate = DateManager::gameDate.AddDays(++_days);
        match->_homeScore = static_cast<std::uint8_t>(homeGoals);
        match->_awayScore = static_cast<std::uint8_t>(awayGoals);
        match->_played = true;
        return *FixtureManager::GetFixture(FixtureManager::AddFixture(std::move(match)));
    }

private:
    int _days = 0;
};

TEST_F(ClubRules, BigFanbasesMoveLess)
{
    struct Case
    {
        int fans, change, after;
    };
    for (const auto& [fans, change, after] :
         {Case{4'600'000, 100'000, 4'620'000}, Case{3'000'000, 100'000, 3'100'000},
          Case{4'300'000, -100'000, 4'240'000}, Case{3'400'000, -100'000, 3'300'000}, Case{60'000, -100'000, 50'000},
          Case{4'990'000, 900'000, 5'000'000}})
    {
        Club& club = AddClub(1);
        club._fanbase = fans;
        club.AdjustFanbase(change);
        EXPECT_EQ(club._fanbase, after) << fans;
    }
}

TEST_F(ClubRules, FormAndPriceDecideWhoWantsATicket)
{
    Club& club = AddClub(1);
    club._seasonStats.won = 10;
    club._seasonStats.drawn = 2;
    EXPECT_FLOAT_EQ(club.FanDesire(), 0.023445f);
    club._seasonStats = {};
    club._seasonStats.lost = 40;
    EXPECT_FLOAT_EQ(club.FanDesire(), 0.019125f);

    GiveUser(club, UserRole::Manager);
    EXPECT_FLOAT_EQ(club.GetFanDesireForPlayerClub(60), 1.4f * club.GetFanDesireForPlayerClub(100));
    EXPECT_FLOAT_EQ(club.GetFanDesireForPlayerClub(140), 0.6f * club.GetFanDesireForPlayerClub(100));
}

TEST_F(ClubRules, SizeAndAppealFollowSquadFansFacilitiesAndSuccess)
{
    Club& club = AddClub(1);
    club._fanbase = 1'000'000;
    club._clubRating = 80;
    const float facilities = club.GetFacilitiesReputation();
    EXPECT_FLOAT_EQ(club.GetClubSizeRating(), 77 + facilities); // the squad says so, the fans alone would say 76.8
    club._clubRating = 60;
    EXPECT_FLOAT_EQ(club.GetClubSizeRating(), 65 + facilities);

    AddStaff(1, &club, StaffType::Manager, 90);
    const float appeal = club.GetClubAttractiveness();
    club._lastSeasonRank = 6;
    EXPECT_FLOAT_EQ(club.GetClubAttractiveness(), appeal);
    club._lastSeasonRank = 1;
    EXPECT_NEAR(club.GetClubAttractiveness() - appeal, 2.667f, 0.001f);
    club._countryID = Country::Portugal; // where fewer people look
    EXPECT_NEAR(club.GetClubAttractiveness() - appeal, 1, 0.001f);
    EXPECT_EQ(club.GetManagerAttractivenessRating(), static_cast<int>(appeal + 1 + 2)); // his name helps only so much

    club._youthLevel = 1;
    club._medicalLevel = 1;
    AddStaff(2, &club, StaffType::AcademyManager, 50);
    EXPECT_EQ(club.GetAcademyRating(), 52);
    EXPECT_FLOAT_EQ(club.GetHealingModifier(), 0.93f);
    GiveUser(club, UserRole::Manager);
    EXPECT_FLOAT_EQ(club.GetHealingModifier(), 0.8f); // nobody treats the injured
}

TEST_F(ClubRules, TheBoardCountsTheDaysOverBudget)
{
    Club& club = AddClub(1);
    GiveUser(club, UserRole::Director);
    FinanceController& accounts = *club._financeController;
    accounts._wageBudget = 10'000'000;
    const int& days = user->userMessageData.DaysOverTransferBudget;
    const auto spend = [&accounts](int total) {
        accounts._netTransferCosts += total - accounts.GetProjectedAnnualSpend();
    };
    spend(10'600'000); // within the margin of 7 %
    club.CheckBudgets(true);
    EXPECT_EQ(days, 0);
    spend(10'800'000);
    for (const auto& [newDay, expected] : {std::pair(false, 1), {false, 1}, {true, 2}, {true, 3}})
    {
        club.CheckBudgets(newDay);
        EXPECT_EQ(days, expected);
    }
    user->userRole = UserRole::Chairman;
    club.CheckBudgets(true);
    EXPECT_EQ(days, 0);
}

TEST_F(ClubRules, AFridaysWagesCountOnce)
{
    Club& club = AddClub(1);
    GiveUser(club, UserRole::Director);
    AddPlayer(1, &club).SetWage(10'000);
    const Date friday(2026, 7, 3);
    DateManager::SetDate(friday);
    club.WeeklyUpdate();
    DateManager::SetDate(friday.AddDays(1));
    FinanceController& accounts = *club._financeController;
    accounts._transferBudget = accounts.GetProjectedAnnualSpend() / (1 + club.GetBudgetMargin()) + 1;
    DateManager::SetDate(friday);
    club.CheckBudgets(true);
    EXPECT_EQ(user->userMessageData.DaysOverTransferBudget, 0);
}

TEST_F(ClubRules, WagesThatEndInJuneArentOverBudget)
{
    Club& club = AddClub(1);
    GiveUser(club, UserRole::Director);
    DateManager::SetDate(Date(2027, 6, 10));
    Player& leaver = AddPlayer(1, &club);
    leaver.SetWage(10'000);
    club._financeController->_transferBudget = 100'000;
    for (const auto& [year, days] : {std::pair(2027, 0), {2028, 1}})
    {
        leaver._contractEndDate = Date(year, 6, 30);
        club.CheckBudgets(true);
        EXPECT_EQ(user->userMessageData.DaysOverTransferBudget, days);
    }
}

TEST_F(ClubRules, PlayersTakeOverTheCoachsStyleInTime)
{
    Club& club = AddClub(1);
    AddStaff(1, &club, StaffType::HeadCoach).SetPreferredPlaystyle(PlayStyle::Counter);
    Player& young = AddPlayer(1, &club, PlayingPosition::CM, 70, 18);
    Player& old = AddPlayer(2, &club, PlayingPosition::CM, 70, 32);
    DateManager::SetDate(DateManager::GetGameStartDate().AddDays(59));
    CheckPlayerPlayStylesAgainstCoach(club);
    EXPECT_EQ(young._preferredPlaystyle, 1);
    DateManager::SetDate(DateManager::GetGameStartDate().AddDays(150)); // 30 days for each year above 14
    CheckPlayerPlayStylesAgainstCoach(club);
    EXPECT_EQ(young._preferredPlaystyle, 4);
    EXPECT_EQ(old._preferredPlaystyle, 1);
}

TEST_F(ClubRules, ResultsMakeTheTableRowTheFormAndTheSeason)
{
    Club &club = AddClub(1), &other = AddClub(2);
    club.AddLeagueResult(2, 2);
    club.AddLeagueResult(0, 3);
    club.AddLeagueResult(4, 0);
    const LeagueInfo& row = club._leagueInfo;
    EXPECT_EQ(std::tuple(row.played, row.won, row.drawn, row.lost, row.goalDiff, row.points),
              std::tuple(3, 1, 1, 1, 1, 4));

    AddResult(other, club, 0, 1);
    AddResult(club, other, 1, 1);
    AddResult(club, other, 1, 4)._awayPenalties = 3; // 1-1, and lost on penalties, which a score includes
    AddResult(club, other, 2, 0);
    int scored = 0, conceded = 0;
    EXPECT_EQ(club.GetMatchHistory(3, scored, conceded), "W   L   D");
    for (Fixture* match : FixtureManager::GetAllFixturesForClub(&club))
        match->_compID = CompetitionID::EnglandCup1; // as friendlies don't count
    EXPECT_EQ(club.GetForm(3), "WLD");
    EXPECT_EQ(std::pair(scored, conceded), std::pair(4, 2));
    EXPECT_EQ(club.GetPointsEarnedInLastXGames(4, false), 7);
    EXPECT_EQ(club.GetPointsEarnedInLastXGames(5, false), -1);

    const auto play = [&club](int result, int attendance, bool hosting) {
        club.UpdateSeasonStats(result, attendance, hosting, 2, 1.5f, 1, 5, 3, 300, 50, 10, 0.5f,
                               CompetitionID::EnglandCup1);
    };
    play(1, 12'000, true);
    play(-1, 50'000, false);
    play(0, 9'000, true);
    const Club::SeasonStats& season = club._seasonStats;
    EXPECT_EQ(std::tuple(season.played, season.won, season.drawn, season.lost), std::tuple(3, 1, 1, 1));
    EXPECT_EQ(std::pair(season.highestAttendance, season.lowestAttendance), std::pair(12'000, 9'000));
    EXPECT_EQ(*season.goalsScored.Find(CompetitionID::EnglandCup1), 6);
    EXPECT_FLOAT_EQ(club.GetAverageXG(), 1.5f);
}

TEST_F(ClubRules, BansHoldInTheirCompetitionAndFollowThePlayer)
{
    using ID = CompetitionID;
    Club &club = AddClub(1, Country::England, 2), &next = AddClub(2, Country::England, 1);
    AddClub(3, Country::England, 1);
    Club& outside = AddClub(4, Country::England, 9);
    const auto second = MakeLeague(ID::EnglandLeague2, 2);
    const auto first = MakeLeague(ID::EnglandLeague1, 1);
    Player& player = AddPlayer(7, &club);

    club.AddSuspension(player, ID::EnglandLeague2_Playoff, 2);
    club.AddSuspension(player, ID::EnglandCup1, 1);
    EXPECT_TRUE(club.CheckForSuspension(player, ID::EnglandLeague2));
    EXPECT_FALSE(club.CheckForSuspension(player, ID::EnglandCup2));
    club.DecrementSuspension(7, ID::EnglandLeague2);
    EXPECT_EQ(club.GetSuspensionDuration(7, ID::EnglandLeague2), 1);
    EXPECT_EQ(club.GetSuspensionDuration(7, ID::EnglandCup1), 1);

    player.SetClub(&next);
    EXPECT_TRUE(club._suspensions.empty());
    ASSERT_EQ(next.GetActiveSuspensions(7).size(), 2u);
    EXPECT_EQ(next._suspensions[0]._compID, ID::EnglandLeague1);
    player.SetClub(&outside); // without a league only the cup ban holds
    ASSERT_EQ(outside._suspensions.size(), 1u);
    outside.DecrementSuspension(7, ID::EnglandCup1);
    EXPECT_TRUE(outside._suspensions.empty());

    next.AddSuspension(8, ID::EnglandLeague1, 3);
    next.AddSuspension(8, ID::EnglandCup1, 3);
    next.ClearAllNonLeagueSuspensions();
    EXPECT_EQ(next._suspensions.size(), 1u);
    next.SetCurrentLeague(nullptr);
    EXPECT_TRUE(next._suspensions.empty());
}

TEST_F(ClubRules, AttendanceIsDemandAsFarAsThereAreSeats)
{
    Club &home = AddClub(1), &away = AddClub(2);
    home._stadiumLevel = 35;
    Fixture& match = AddResult(home, away, 0, 0);
    const int usual = match.GetAttendance(false);
    EXPECT_EQ(usual, 11'250); // of 500,000 fans
    away._tier = 3;
    EXPECT_EQ(match.GetAttendance(false), 9'750);
    away._tier = 1;
    away._fanbase = 1'000'000;
    EXPECT_EQ(match.GetAttendance(false), 12'938);
    match._fixtureType = FixtureType::U23;
    EXPECT_EQ(match.GetAttendance(false), 1'293);
    match._fixtureType = FixtureType::Playoffs;
    EXPECT_EQ(match.GetAttendance(false), 35'579);

    home._stadiumLevel = 10; // 12,000 seats
    match._fixtureType = FixtureType::Friendly;
    EXPECT_EQ(home._clubHistoryStats._highestAttendance, 0);
    EXPECT_EQ(match.GetAttendance(true), 12'000);
    EXPECT_EQ(home._clubHistoryStats._highestAttendance, 12'000);
    EXPECT_EQ(home._clubHistoryStats._highestAttendanceOpponent, 2);
}

TEST_F(ClubRules, SoldOutMatchesTryTheFansPatience)
{
    Club &home = AddClub(1), &away = AddClub(2);
    home._stadiumLevel = 5; // 5,000 seats
    GiveUser(home, UserRole::Director);
    user->_currentClubRecords.emplace();
    Fixture& match = AddResult(home, away, 0, 0);
    int& soldOut = user->userMessageData.GamesTicketWhereDemandExceededAvailability;
    match.GetAttendance(true);
    match.GetAttendance(true);
    EXPECT_EQ(soldOut, 2);
    EXPECT_EQ(user->_currentClubRecords->highestAttendanceAmount, 5'000);
    home._stadiumLevel = 30;
    match.GetAttendance(true);
    EXPECT_EQ(soldOut, 1);

    home._stadiumLevel = 5;
    for (int sale = 0; sale < 10; ++sale)
        match.GetAttendance(true);
    EXPECT_EQ(soldOut, 11);
    soldOut = 3;
    user->userMessageData.PrepareNewSeason();
    EXPECT_EQ(soldOut, 0);
}

TEST_F(ClubRules, TheStarOfTheMatchPlayedBestOrWon)
{
    Club &home = AddClub(1), &away = AddClub(2);
    Player &homeStar = AddPlayer(1, &home, PlayingPosition::CM, 75), &scorer = AddPlayer(2, &home);
    Player &awayStar = AddPlayer(3, &away), &unused = AddPlayer(4, &away);
    home._squadController->_lastStartingEleven = {&homeStar, &scorer};
    away._squadController->_lastStartingEleven = {&awayStar};
    away._squadController->_lastStartingSubs = {&unused};
    Fixture& match = AddResult(home, away, 1, 1);
    for (Player* player : {&homeStar, &scorer, &awayStar})
        player->_matchRating[0] = 700;
    unused._matchRating[0] = 900;

    EXPECT_EQ(match.GetStarPlayer(), &homeStar); // the better player
    match._awayScore = 2;
    EXPECT_EQ(match.GetStarPlayer(), &awayStar);
    scorer._lastMatchStats._goals = 1;
    scorer._matchRating[0] = 710;
    EXPECT_EQ(match.GetStarPlayer(), &scorer);
}
