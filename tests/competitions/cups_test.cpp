#include "competitions/league_world.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "messages/ticker_tape_list.h"

#include <algorithm>
#include <gmock/gmock.h>

namespace
{
using ID = CompetitionID;

class Cups : public LeagueWorld
{
protected:
    Cups() { CompetitionManager::InitialiseLoadedGame(true); }

    static std::vector<Fixture*> GetRound(const CupData& cup, int round)
    {
        std::vector<Fixture*> matches = FixtureManager::GetAllFixturesForCompetition(cup._compID);
        std::erase_if(matches, [&](const Fixture* match) { return match->_round != round; });
        std::ranges::stable_sort(matches, {}, [](const Fixture* match) { return match->GetMatchDate(); });
        return matches;
    }

    CupData& StartCup(ID id)
    {
        FixtureManager::Reset(true);
        CupData& cup = *CompetitionManager::GetCupByID(id);
        FixtureManager::AddFixtures(FixtureManager::GenerateFixturesForCup(cup));
        FixtureManager::NumberNewFixtures();
        return cup;
    }

    /// Finishes a match with this score, and a shoot-out when the rules ask for one. The home club wins it.
    static void Play(Fixture& match, int home, int away)
    {
        match._homeScore = static_cast<std::uint8_t>(home);
        match._awayScore = static_cast<std::uint8_t>(away);
        if (CompetitionManager::GoToExtraTime(match))
        {
            match._homePenalties = 5, match._awayPenalties = 4;
            match._homeScore += 5, match._awayScore += 4;
        }
        match._played = true;
        CompetitionManager::GetCompetition(match._compID).ReportMatchResult(match, false);
    }
};
}

TEST_F(Cups, HaveTwoClubsForEveryTie)
{
    std::size_t rounds = 0;
    for (const auto& cup : CompetitionManager::Cups)
    {
        int winners = 0, lastWeek = 0;
        for (const CupData::Round& round : cup->_rounds)
        {
            const std::string name = cup->Name() + " " + round._roundName;
            int clubs = winners;
            for (const CupData::Participants& joining : round._addParticipants)
                clubs += joining._count;
            EXPECT_EQ(clubs, 2 * round._matchCount) << name;
            EXPECT_EQ(round._targetDates.size(), round._roundType == CupData::RoundType::TwoLeg ? 2u : 1u) << name;
            EXPECT_GT(round._targetDates.front().targetWeek, lastWeek) << name;
            winners = round._matchCount;
            lastWeek = round._targetDates.back().targetWeek;
        }
        EXPECT_EQ(winners, 1) << cup->Name() << " ends with one winner";
        rounds += cup->_rounds.size();
    }
    EXPECT_EQ(CompetitionManager::Cups.size(), 21u);
    EXPECT_EQ(rounds, 127u);
    EXPECT_EQ(CompetitionManager::GetAllParticipatingLeagues(ID::EnglandCup1).size(), 8u);
}

TEST_F(Cups, FindTheirWinnersInASeason)
{
    Club& favourite = *data->FindClub(139);
    GiveUser(favourite, UserRole::Manager);
    AddPlayer(1, &favourite, PlayingPosition::CM, 140);
    favourite.UpdateClubRating();
    StartSeason(true);
    PlaySeason();
    EXPECT_EQ(CompetitionManager::GetCupByID(ID::EnglandCup1)->GetCupWinner(), &favourite);
    for (const auto& cup : CompetitionManager::Cups)
    {
        const Club* winner = cup->GetCupWinner();
        ASSERT_TRUE(winner) << cup->Name();
        EXPECT_TRUE(winner->HasWonDomesticCup());
        EXPECT_GE(winner->_clubHistoryStats._cupsWon, 1);
        for (const Fixture* match : FixtureManager::GetAllFixturesForCompetition(cup->_compID))
            EXPECT_TRUE(match->_played) << cup->Name();
    }
}

TEST_F(Cups, ReplayADrawAtTheOtherGround)
{
    CupData& cup = StartCup(ID::EnglandCup1);
    const std::vector<Fixture*> ties = GetRound(cup, 1);
    Fixture& drawn = *ties[0];
    Play(drawn, 1, 1);
    ASSERT_EQ(GetRound(cup, 1).size(), 9u);
    for (std::size_t i = 1; i < ties.size(); ++i)
        Play(*ties[i], 2, 0);
    EXPECT_FALSE(GetRound(cup, 2)[0]->HasClubs()) << "the next round waits for the replay";

    Fixture& replay = *FixtureManager::GetAllFixtures().back();
    EXPECT_EQ(replay._homeTeam, drawn._awayTeam);
    EXPECT_EQ(replay._matchDate - drawn._matchDate, 3);
    Play(replay, 0, 0);
    EXPECT_EQ(replay.GetWinner(), drawn._awayTeam) << "there is no second replay";

    // The next round: eight winners, and the lower half of the sixth and the seventh division.
    std::multiset<int> tiers;
    for (const Fixture* match : GetRound(cup, 2))
        for (const Club* club : {match->_homeTeam, match->_awayTeam})
        {
            ASSERT_TRUE(club);
            tiers.insert(club->_tier);
            EXPECT_TRUE(club->_tier == 8 || club->_lastSeasonRank > 12);
        }
    EXPECT_EQ(tiers.count(8), 8u);
    EXPECT_EQ(tiers.count(6), 12u);
}

TEST_F(Cups, TakeEveryClubOfTheParallelLeagues)
{
    // Their clubs come from two tables, so two of them were in the middle: one belongs to each half.
    constexpr int kMiddle = 6;
    for (const int tier : {6, 7})
    {
        int clubs = 0;
        for (Club* club : CompetitionManager::GetLeague(Country::England, tier)->_teams)
            club->_lastSeasonRank = static_cast<std::int8_t>(++clubs / 2);
    }
    CupData& cup = StartCup(ID::EnglandCup1);
    std::set<const Club*> entrants;
    for (const int round : {1, 2, 3})
        for (Fixture* match : GetRound(cup, round))
        {
            entrants.insert({match->_homeTeam, match->_awayTeam});
            Play(*match, match->_homeTeam->_lastSeasonRank == kMiddle ? 0 : 2, 1);
        }
    EXPECT_EQ(entrants.size(), 16u + 24u + 24u + 24u);
}

TEST_F(Cups, CountBothLegsInWhateverOrder)
{
    CupData& cup = StartCup(ID::RussiaCup1);
    for (Fixture* match : GetRound(cup, 1))
        Play(*match, 1, 0);
    const std::vector<Fixture*> legs = GetRound(cup, 2);
    ASSERT_EQ(legs.size(), 16u);
    Club *first = legs[0]->_homeTeam, *second = legs[1]->_homeTeam;
    ASSERT_EQ(legs[8]->_awayTeam, first);

    Play(*legs[0], 2, 1);
    EXPECT_FALSE(CompetitionManager::GoToExtraTime(*legs[1])) << "a first leg may end level";
    Play(*legs[8], 1, 0); // level after both: penalties for the home club
    EXPECT_EQ(legs[8]->_homePenalties, 5);
    // A first leg that had to move behind the second one decides the tie.
    Play(*legs[9], 0, 1);
    Play(*legs[1], 0, 1);
    EXPECT_EQ(legs[1]->_homePenalties, 5);
    for (std::size_t i = 2; i < 8; ++i)
    {
        EXPECT_FALSE(GetRound(cup, 3)[0]->HasClubs());
        Play(*legs[i], 0, 0);
        Play(*legs[i + 8], 3, 0);
    }
    std::set<const Club*> qualified;
    for (const Fixture* match : GetRound(cup, 3))
        qualified.insert({match->_homeTeam, match->_awayTeam});
    EXPECT_EQ(qualified.size(), 8u);
    EXPECT_FALSE(qualified.contains(first));
    EXPECT_TRUE(qualified.contains(second));
}

TEST_F(Cups, MournAnExitOnAggregateHoweverTheSecondLegWent)
{
    constexpr int kSemiFinal = 4, kUnderdog = 50, kFavourite = 20;
    struct Case
    {
        int firstLegDeficit, secondLegLead;
        bool isOut;
    };
    for (const Case& c : {Case{3, 1, true}, Case{3, 0, true}, Case{1, 3, false}})
    {
        CupData& cup = StartCup(ID::RussiaCup1);
        for (int round = 1; round < kSemiFinal; ++round)
            for (Fixture* match : GetRound(cup, round))
                Play(*match, 1, 0);
        const std::vector<Fixture*> legs = GetRound(cup, kSemiFinal);
        GiveUser(*legs[2]->_homeTeam, UserRole::Manager);
        Play(*legs[0], c.firstLegDeficit, 0);
        Play(*legs[2], c.secondLegLead, 0);

        cup.CheckForCompetitionMessages(c.secondLegLead > 0, *legs[2], kUnderdog, legs[2]->_awayTeam, kFavourite);
        EXPECT_EQ(Newspaper::IsNewspaperHeadlinePending(NewsPaperHeadline::TeamLosesInSemiFinalOfAnyCup), c.isOut);
        EXPECT_EQ(TickerTapeList::IsTickerTapePending(TickerTapePanelType::BoardDelightedCupWin), !c.isOut);
        Newspaper::ClearNewspaperHeadlines();
        SetMyClub(nullptr);
    }
}
