#include "competitions/league_world.h"
#include "goals/awards/awards_ceremony.h"
#include "goals/awards/honours.h"
#include "goals/awards/season_awards.h"
#include "goals/awards/team_award.h"
#include "goals/records/career_records.h"
#include "goals/records/trophy_cabinet.h"

#include <gmock/gmock.h>

class Honours : public LeagueWorld
{
protected:
    Honours()
    {
        CompetitionManager::InitialiseLoadedGame(true);
        mine = CompetitionManager::GetLeague(Country::England, 1)->_teams[0];
        other = CompetitionManager::GetLeague(Country::England, 1)->_teams[1];
        GiveUser(*mine, UserRole::Director);
    }

    Club *mine, *other;
};

TEST_F(Honours, ATeamAwardPaysForEachOfOursOnceHoweverItIsCutShort)
{
    for (int id = 1; id <= 13; ++id)
        AddPlayer(id, id == 2 || id == 11 || id == 13 ? mine : other);
    AddStaff(7, mine, StaffType::Manager);
    const std::string lineUp = "1,2,3,4,5,6,7,8,9,10,11,12,13";

    TeamAward::SetPendingTeamOfTheWeek(lineUp, {}, 7);
    TeamAward week = *TeamAward::TakePending();
    EXPECT_FALSE(TeamAward::TakePending());
    EXPECT_EQ(week.CoinsOwed(), 450);
    EXPECT_EQ(week.PayNext(), 1);
    EXPECT_EQ(user->_coins, 100);
    week.PayTheRest();
    week.PayTheRest();
    EXPECT_FALSE(week.PayNext());
    EXPECT_EQ(user->_coins, 450);

    user->_coins = user->GetCoinLimit() - 120;
    TeamAward::SetPendingTeamOfTheWeek(lineUp, {}, 7);
    TeamAward tight = *TeamAward::TakePending();
    EXPECT_EQ(tight.CoinsOwed(), 120);
    tight.PayTheRest();
    EXPECT_EQ(tight.CoinsPaid(), 120) << "it names what has fitted into the wallet";
    user->_coins = 450;

    TeamAward::SetPendingTeamOfTheSeason(lineUp, {}, 7);
    CollectHonours();
    EXPECT_EQ(user->_coins, 450 + 1350);

    TeamAward::SetPendingTeamOfTheWeek(lineUp, {}, 7, false);
    CollectHonours();
    EXPECT_EQ(user->_coins, 450 + 1350);

    TeamAward::SetPendingTeamOfTheWeek("12,,x,4.5,-1,99999999999,7,500", {}, -1);
    TeamAward few = *TeamAward::TakePending();
    std::vector<Player*> eleven{data->FindPlayer(12), nullptr, data->FindPlayer(7)};
    eleven.resize(11);
    EXPECT_EQ(few.players, eleven);
    EXPECT_EQ(few.CoinsOwed(), 0);
    EXPECT_FALSE(few.PayNext());

    TeamAward::SetPendingTeamOfTheWeek(lineUp, {}, 7);
    AwardsCeremony::SetAwardsPending();
    data->ResetDataForRestart();
    EXPECT_FALSE(TeamAward::TakePending() || AwardsCeremony::AreAwardsPending()) << "nothing reaches the next game";
}

TEST_F(Honours, SigningsArePresentedOnceAndNotWhenTheyHaveGone)
{
    UserMessageData& waiting = user->userMessageData;
    waiting.ShowNewSigningPlayerID = AddPlayer(1, mine)._pID;
    waiting.ShowNewRecruitStaffID = Staff::kUser;
    EXPECT_THAT(NewSigning::TakePending()->Announcement(), testing::StartsWith("A.Player1 signs for"));
    EXPECT_THAT(NewSigning::TakePending()->Announcement(), testing::HasSubstr("director of football"));
    EXPECT_FALSE(NewSigning::TakePending());

    waiting.ShowNewSigningPlayerID = AddPlayer(2, nullptr)._pID;
    waiting.ShowNewRecruitStaffID = 404;
    EXPECT_FALSE(NewSigning::TakePending());
}

TEST_F(Honours, TheCeremonyShowsTheUsersCountryAndThenEveryOther)
{
    using enum CompetitionID;
    const auto firstOfEachPage = [] {
        std::vector<CompetitionID> all;
        for (const auto& page : AwardsCeremony::Programme())
            all.push_back(page.competitions.empty() ? None : page.competitions.front());
        return all;
    };
    std::vector<CompetitionID> pages = firstOfEachPage();
    pages.resize(6);
    EXPECT_THAT(pages, testing::ElementsAre(ChampionsLeague, None, EnglandLeague1, EnglandLeague5, EnglandCup1,
                                            CompetitionManager::GetLeagueID(Country::Argentina, 1)));
    SetMyClub(nullptr);
    user->_prefCountry = Country::Spain;
    pages = firstOfEachPage();
    EXPECT_EQ(pages[2], SpainLeague1);
    EXPECT_EQ(std::ranges::count(pages, SpainLeague1), 1);
    EXPECT_EQ(std::ranges::count(pages, EnglandCup1), 1);

    const auto season = [&](int id, Club* club, int matches, int goals) -> Player& {
        Player& player = AddPlayer(id, club, id == 1 ? PlayingPosition::GK : PlayingPosition::CM);
        player._seasonStats._matchesPlayed = matches;
        player._seasonStats._leagueGoals = goals;
        return player;
    };
    Player& keeper = season(1, other, 25, 0);
    keeper._seasonStats._fouls = 60;
    Player& scorer = season(2, mine, 30, 10);
    season(3, mine, 24, 90);
    season(4, CompetitionManager::GetLeague(Country::England, 2)->_teams[0], 40, 90);
    EXPECT_THAT(SeasonAwards::GetPlayersOfTheYear(3), testing::ElementsAre(&keeper, &scorer));
}

TEST_F(Honours, TheCareersRecordsBelongToTheOldestBestSpell)
{
    using enum CareerRecords::RecordType;
    const auto spell = [&](int crowd, int conceded) {
        ClubRecord record;
        record.Reset();
        record.highestAttendanceAmount = crowd;
        record.highestAttendanceSeason = 2026;
        record.leastGoalsConcededAmount = conceded;
        record.leastGoalsConcededSeason = conceded < 0 ? -1 : 2026;
        record._played = 30;
        record._points = 45;
        return record;
    };
    for (const int conceded : {31, 25})
    {
        user->_currentClubRecords = spell(9000, conceded);
        user->ClearCurrentClubRecords();
    }
    user->_currentClubRecords = spell(9000, -1);
    const std::vector<ClubRecord>& former = user->_playerClubRecords;
    EXPECT_EQ(CareerRecords::GetHistoryRecord(HighestAttendance), &former[0]);
    EXPECT_EQ(CareerRecords::GetHistoryRecord(LowestGoalsConceded), &former[1]);
    EXPECT_FALSE(CareerRecords::Read(RecordWin, CareerRecords::GetHistoryRecord(RecordWin)));
    EXPECT_EQ(CareerRecords::Totals()._played, 90);
    ++user->_currentClubRecords->highestAttendanceAmount;
    EXPECT_EQ(CareerRecords::GetHistoryRecord(HighestAttendance), &*user->_currentClubRecords);

    ClubRecord reversed; // won away, lost at home
    reversed.recordWinOpponent = reversed.recordLossOpponent = 1;
    reversed.recordWinAwayScore = reversed.recordLossAwayScore = 3;
    EXPECT_EQ(CareerRecords::Read(RecordWin, &reversed).value().value, "3 – 0");
    EXPECT_EQ(CareerRecords::Read(RecordLoss, &reversed).value().value, "0 – 3");

    const Staff& manager = AddStaff(7, mine, StaffType::Manager);
    user->_currentManagerRecords = spell(0, -1);
    const auto best =
        CareerRecords::Read(MostSuccessfulManager, CareerRecords::GetHistoryRecord(MostSuccessfulManager));
    ASSERT_TRUE(best);
    EXPECT_EQ(best->value + " " + best->extraInfo, "1.50 " + manager._name);
    EXPECT_FALSE(CareerRecords::Read(MostSuccessfulManager, &former[0])) << "he never worked there";

    user->trophiesWon = {{CompetitionID::Copa, 2027}, {CompetitionID::ClubWC, 2028}, {CompetitionID::Copa, 2030}};
    EXPECT_EQ(TrophyCabinet::GetYearsWonString(CompetitionID::Copa), "2027, 2030");
    EXPECT_THAT(TrophyCabinet::CompetitionsOf(Country::Brazil), testing::Contains(CompetitionID::Copa));
    EXPECT_THAT(TrophyCabinet::CompetitionsOf(Country::Scotland), testing::Not(testing::Contains(CompetitionID::Copa)));
}
