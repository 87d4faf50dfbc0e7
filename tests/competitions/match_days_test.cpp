#include "calendar/diary/diary_manager.h"
#include "competitions/fixtures/consecutive_match_days.h"
#include "competitions/fixtures/friendly_pots.h"
#include "competitions/league_world.h"
#include "world/util/utils.h"

namespace
{
using ID = CompetitionID;
using Fixtures = FixtureManager::Fixtures;

class MatchDays : public LeagueWorld
{
protected:
    MatchDays()
    {
        CompetitionManager::InitialiseLeagues();
        FixtureManager::Reset(true);
        const std::vector<Club*>& clubs = CompetitionManager::GetLeague(Country::England, 1)->_teams;
        home = clubs[8], away = clubs[9], third = clubs[10];
    }

    Fixture& AddMatch(Date day, Club* host, Club* guest, ID competition, FixtureType type)
    {
        auto match = std::make_unique<Fixture>();
        match->_compID = competition;
        match->_fixtureType = type;
        match->_matchDate = day;
        match->SetClubs(host, guest);
        return *FixtureManager::GetFixture(FixtureManager::AddFixture(std::move(match)));
    }
    Fixture& AddLeagueMatch(Date day, Club* host, Club* guest)
    {
        return AddMatch(day, host, guest, ID::EnglandLeague1, FixtureType::League);
    }

    Club *home, *away, *third;
};
}

TEST_F(MatchDays, LeagueMatchesMakeRoomForCups)
{
    const Date sunday(2027, 1, 17);
    Fixture& league = AddLeagueMatch(sunday, home, third);
    Fixture& next = AddLeagueMatch(Date(2027, 1, 23), third, home);
    Fixture& last = AddLeagueMatch(Date(2027, 5, 16), home, third);
    Fixture& cup = AddMatch(Date(2027, 1, 16), away, home, ID::SuperCup, FixtureType::SuperCup);
    FixtureManager::RescheduleGameIfCupClash(&cup, false);

    EXPECT_EQ(cup._matchDate, Date(2027, 1, 16));
    EXPECT_EQ(league._matchDate, Date(2027, 1, 27)) << "three days from every other match";
    EXPECT_EQ(next._matchDate, Date(2027, 1, 23));
    EXPECT_EQ(last._matchDate, Date(2027, 5, 16));

    // A match between the same two clubs stands in the way of both, and moves once.
    Fixture& again = AddLeagueMatch(Date(2027, 3, 7), home, away);
    AddLeagueMatch(Date(2027, 5, 16), away, home);
    Fixture& secondCup = AddMatch(Date(2027, 3, 6), home, away, ID::SuperCup, FixtureType::SuperCup);
    FixtureManager::RescheduleGameIfCupClash(&secondCup, false);
    EXPECT_EQ(again._matchDate, Date(2027, 3, 10));
}

TEST_F(MatchDays, CupsMakeRoomForContinentalEvenings)
{
    CompetitionManager::InitialiseCups();
    Fixture& evening = AddMatch(Date(2027, 1, 27), home, third, ID::EuropaLeague, FixtureType::Europa);
    evening._round = 2; // of the league phase
    Fixture& cup = AddMatch(Date(2027, 1, 28), away, home, ID::EnglandCup2, FixtureType::DomCup);
    cup._round = 6;
    AddMatch(Date(2027, 2, 28), nullptr, nullptr, ID::EnglandCup2, FixtureType::DomCup)._round = 7;
    FixtureManager::RescheduleGameIfCupClash(&cup, false);
    EXPECT_EQ(evening._matchDate, Date(2027, 1, 27));
    EXPECT_EQ(cup._matchDate, Date(2027, 1, 31));
}

TEST_F(MatchDays, FriendliesMakeRoomForQualifiersDrawnSince)
{
    const Date evening(2026, 7, 28), dayAfter = evening.AddDays(1), free(2026, 8, 1);
    DateManager::SetDate(Date(2026, 7, 21));
    GiveUser(*home, UserRole::Manager);
    Fixture& friendly = AddMatch(dayAfter, third, home, ID::Friendly, FixtureType::Friendly);
    user->diary.InitialiseDiary();
    Fixture& qualifier = AddMatch(evening, away, home, ID::ChampionsLeague, FixtureType::Champs);
    FixtureManager::RescheduleGameIfCupClash(&qualifier, false);

    EXPECT_EQ(qualifier._matchDate, evening);
    EXPECT_EQ(friendly._matchDate, free);
    EXPECT_EQ(user->diary.GetDaysEvent(evening)->todaysEvent, DiaryEvent::match);
    EXPECT_EQ(user->diary.GetDaysEvent(dayAfter)->todaysEvent, DiaryEvent::recovery);
    EXPECT_EQ(user->diary.GetDaysEvent(free)->todaysEvent, DiaryEvent::friendly);
}

TEST_F(MatchDays, SundayMatchesComeForwardForAnEarlyNextOne)
{
    const Date sunday(2027, 2, 7);
    Fixture& tired = AddLeagueMatch(sunday, home, third);
    AddMatch(sunday.AddDays(2), away, home, ID::EnglandCup2, FixtureType::DomCup);
    Fixture& rested = AddLeagueMatch(sunday.AddDays(7), home, third);
    FixtureManager::CheckNextMonthsFixturesForSundayClashes(Date(2027, 1, 23));
    EXPECT_EQ(tired._matchDate, sunday.AddDays(-1));
    EXPECT_EQ(rested._matchDate, sunday.AddDays(7));

    // From a month's first day to the last of the month before, whose diary is planned already.
    const Date firstOfMonth(2026, 11, 1), saturday = firstOfMonth.AddDays(-1);
    DateManager::SetDate(Date(2026, 10, 23));
    GiveUser(*home, UserRole::Manager);
    user->diary.InitialiseDiary();
    const int moved = AddLeagueMatch(firstOfMonth, home, third)._gameID;
    AddLeagueMatch(firstOfMonth.AddDays(1), third, away);
    FixtureManager::CheckNextMonthsFixturesForSundayClashes(DateManager::gameDate);
    EXPECT_EQ(user->diary.GetDaysEvent(saturday)->todaysEvent, DiaryEvent::match);
    EXPECT_EQ(user->diary.GetDaysEvent(saturday)->eventParam, moved);
}

TEST_F(MatchDays, SummerHasFriendlies)
{
    GiveUser(*home, UserRole::Manager);
    FixtureManager::GenerateFriendlies(home);
    const Fixtures friendlies = FixtureManager::GetAllFixturesForClub(home);
    ASSERT_EQ(friendlies.size(), 4u);
    for (const Fixture* match : friendlies)
    {
        const Club* opponent = match->_homeTeam == home ? match->_awayTeam : match->_homeTeam;
        EXPECT_EQ(match->_homeTeam == home, match == friendlies[0]);
        EXPECT_EQ(match->_matchDate.Weekday(), 6);
        EXPECT_EQ(FixtureManager::GetAllFixturesForClub(opponent).size(), 1u) << "nobody is met twice";
        EXPECT_EQ(FixtureManager::GetFixture(match->_gameID), match);
    }
    EXPECT_LT(friendlies[0]->_awayTeam->GetClubRating(), home->GetClubRating());

    FixtureManager::GenerateFriendlies(home);
    EXPECT_EQ(FixtureManager::GetAllFixturesForClub(home).size(), 4u);

    // A director who comes in August finds his three played.
    DateManager::SetDate(Date(2026, 8, 1));
    GiveUser(*away, UserRole::Director);
    FixtureManager::GenerateFriendlies(away);
    EXPECT_EQ(FixtureManager::GetLastXFixturesForClub(away->_clubID, 0, false).size(), 3u);
}

TEST_F(MatchDays, TwoPotsOfClubsArePairedByLotForFriendlies)
{
    using Clubs = std::vector<Club*>;
    const Clubs big = CompetitionManager::GetLeague(Country::Spain, 1)->_teams,
                small = CompetitionManager::GetLeague(Country::England, 5)->_teams,
                smaller = CompetitionManager::GetLeague(Country::England, 6)->_teams;
    const auto pair = [](const Clubs& pot1, const Clubs& pot2) {
        Date saturday;
        std::set<int> days;
        std::set<const Club*> met;
        for (const auto& match : GenerateFixturesForFriendlyPots({2, Saturday, 1, 3}, pot1, pot2, saturday))
        {
            EXPECT_NE(std::ranges::count(pot1, match->_homeTeam), std::ranges::count(pot1, match->_awayTeam));
            EXPECT_EQ(match->_round, 3);
            days.insert(match->_matchDate - saturday);
            met.insert({match->_homeTeam, match->_awayTeam});
        }
        EXPECT_EQ(met.size(), 2 * std::min(pot1.size(), pot2.size())) << "each club once";
        return days;
    };
    EXPECT_EQ(pair(big, small), std::set{0});
    EXPECT_EQ(pair(small, smaller), (std::set{0, 1, 2}));

    Club& outsider = *smaller[0];
    outsider._currentLeague = nullptr;
    const Clubs outsiders = GetDummyClubsForRegion(Utils::GetRegionFromCountry(Country::France));
    EXPECT_EQ(std::ranges::count(outsiders, &outsider), 1) << "wherever in the region";
    EXPECT_EQ(std::ranges::count(outsiders, small[0]), 0);
}

TEST_F(MatchDays, ClubsWithoutADayOfRestAreCounted)
{
    const Date day(2027, 2, 7);
    AddLeagueMatch(day, home, third);
    AddLeagueMatch(day.AddDays(2), home, third);
    EXPECT_EQ(CheckForConsecutiveMatchDays(), 0);
    AddLeagueMatch(day.AddDays(1), away, home);
    EXPECT_EQ(CheckForConsecutiveMatchDays(), 2);
}
