#include "competitions/league_world.h"
#include "engine/scene/stage.h"
#include "finance/board/board_expectations.h"
#include "goals/targets_controller.h"
#include "messages/news_lines.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "messages/ticker_tape_list.h"

#include <map>
#include <set>

namespace
{
using ID = CompetitionID;

class Leagues : public LeagueWorld
{
protected:
    Leagues() { CompetitionManager::InitialiseLoadedGame(true); }
};
}

TEST_F(Leagues, HoldEveryClubOfTheirDivision)
{
    ASSERT_EQ(CompetitionManager::Leagues.size(), 43u);
    int clubs = 0;
    for (const auto& league : CompetitionManager::Leagues)
    {
        clubs += league->GetTeamCount();
        // What goes down comes up again, play-offs counted.
        const League* below = CompetitionManager::GetLeague(league->_country, league->_tier + 1);
        EXPECT_EQ(league->_bottomLeague, below == nullptr) << league->Name();
        const int comingUp = below && !below->_splitLeague && !league->_splitLeague ? below->GetPromotionCount(false)
                                                                                    : league->GetRelegationCount(false);
        EXPECT_EQ(league->GetRelegationCount(false), comingUp) << league->Name();
    }
    EXPECT_EQ(clubs, 830);

    // One club too many, and nobody would know who plays whom.
    AddClub(9000, Country::Mexico, 1);
    EXPECT_THROW(CompetitionManager::GetLeague(Country::Mexico, 1)->PopulateLeague(true), std::exception);
}

TEST_F(Leagues, AreFoundByTheMatchesTheyRun)
{
    League& second = *CompetitionManager::GetLeague(Country::England, 2);
    EXPECT_EQ(&CompetitionManager::GetCompetition(ID::EnglandLeague2), &second);
    EXPECT_EQ(&CompetitionManager::GetCompetition(ID::EnglandLeague2_Playoff), &second);
    EXPECT_EQ(CompetitionManager::GetLeagueByID(ID::EnglandLeague2_Playoff), nullptr);
    EXPECT_EQ(CompetitionManager::GetCompetitionType(ID::EnglandLeague2_Playoff), FixtureType::Playoffs);
    EXPECT_EQ(CompetitionManager::GetCompetitionType(ID::ClubWC), FixtureType::SuperCup);

    // Leagues without play-offs must not answer to "none", nor anybody to a play-off that does not exist.
    EXPECT_THROW(CompetitionManager::GetCompetition(ID::None), std::exception);
    EXPECT_THROW(CompetitionManager::GetCompetitionType(ID::FranceLeague3_Playoff), std::exception);
    EXPECT_THROW(CompetitionManager::GetLeagueID(Country::Mexico, 2), std::exception);
}

TEST_F(Leagues, LetEverybodyMeetEverybody)
{
    for (const auto& [teams, cycles] : {std::pair{20, 2}, {12, 4}, {5, 2}})
    {
        std::map<std::pair<int, int>, int> meetings;
        for (const auto& round : FixtureManager::GenerateMatchSeeds(teams, cycles))
        {
            std::set<int> busy;
            for (const auto& [home, away] : round)
            {
                EXPECT_TRUE(busy.insert(home).second && busy.insert(away).second) << "two matches in a round";
                ++meetings[{home, away}];
            }
        }
        for (int home = 0; home < teams; ++home)
            for (int away = 0; away < teams; ++away)
                EXPECT_EQ((meetings[{home, away}]), home == away ? 0 : cycles / 2) << teams;
    }
}

TEST_F(Leagues, RankByPointsThenGoals)
{
    League& league = *CompetitionManager::GetLeague(Country::Scotland, 3);
    const std::vector<Club*> clubs = league.GetLeagueTable();
    const auto play = [&](int home, int away, int homeScore, int awayScore) {
        Fixture match;
        match._compID = league._compID;
        match._played = true;
        match.SetClubs(clubs[static_cast<std::size_t>(home)], clubs[static_cast<std::size_t>(away)]);
        match._homeScore = static_cast<std::uint8_t>(homeScore);
        match._awayScore = static_cast<std::uint8_t>(awayScore);
        league.ReportMatchResult(match, false);
    };
    clubs[4]->_clubName = "Aldern";
    play(0, 1, 1, 0);
    play(2, 3, 2, 1); // level with the first, but more goals
    play(4, 5, 0, 0); // level with its opponent, but first in the alphabet

    EXPECT_EQ(clubs[2]->_leagueRank, 1);
    EXPECT_EQ(clubs[0]->_leagueRank, 2);
    EXPECT_EQ(clubs[4]->_leagueRank, 3);
    EXPECT_EQ(clubs[1]->_leagueRank, 10);
    EXPECT_EQ(league.matchesRemaining, 10 * 9 * 2 - 3) << "in Scotland everybody meets four times";
}

TEST_F(Leagues, TakePointsForGood)
{
    StartSeason(true);
    PlayUntil(Date(2027, 5, 1));
    Club& club = *CompetitionManager::GetLeague(Country::England, 1)->GetLeagueTable().front(); // safe by now
    GiveUser(club, UserRole::Chairman);
    user->userMessageData.PointsDeductionPending = true;
    const auto pointsLost = [&] {
        const LeagueInfo& row = club._leagueInfo;
        return 3 * row.won + row.drawn - row.points;
    };
    PlaySeason();
    EXPECT_EQ(pointsLost(), 12);
    EXPECT_FALSE(user->userMessageData.PointsDeductionPending);
    const int rank = club._leagueRank;
    SaveAndLoad();
    EXPECT_EQ(pointsLost(), 12) << "loading a game gives nothing back";
    EXPECT_EQ(club._leagueRank, rank);

    // After the last match, or where the club goes down, the penalty waits for the new season.
    user->userMessageData.PointsDeductionPending = true;
    TickerTapeList::ClearAllMessages();
    controller->StartRoutine(controller->PrepareNewSeason());
    while (user->userMessageData.PointsDeductionPending)
        engine::Stage::Frame(0.1);
    EXPECT_EQ(pointsLost(), 12);
    EXPECT_TRUE(TickerTapeList::IsTickerTapePending(TickerTapePanelType::AdminPointsDeducted));
}

TEST_F(Leagues, TellOfEveryPlayoffWhoWentUpAndWhoLostTheFinal)
{
    StartSeason(true);
    PlaySeason();
    std::map<Club*, int> tiers;
    std::set<Club*> celebrated;
    int playoffs = 0, semiFinals = 0;
    for (const auto& league : CompetitionManager::Leagues)
    {
        std::set<Club*> beaten;
        for (const Fixture* match : FixtureManager::GetAllFixturesForCompetition(league->_playoffID))
            for (Club* club : {match->_homeTeam, match->_awayTeam})
            {
                if (club->_currentLeague) // an outsider may also come in by lot
                    tiers[club] = club->GetTier(true);
                if (const auto headline = league->PlayoffHeadline(*match, club))
                    (headline == NewsPaperHeadline::TeamPromoted ? celebrated : beaten).insert(club);
            }
        EXPECT_EQ(beaten.size(), league->GetPlayoffDates().empty() ? 0u : 1u) << league->Name();
        playoffs += !beaten.empty();

        const FixtureManager::Fixtures matches = FixtureManager::GetAllFixturesForCompetition(league->_playoffID);
        for (const Fixture* match : matches)
            if (const Fixture* final = std::ranges::max(matches, {}, &Fixture::_round);
                match->IsSecondLegMatch() && match->_round < final->_round)
            {
                int home = 0, away = 0;
                match->GetAggregateScore(home, away);
                EXPECT_TRUE(final->Involves(home > away ? match->_homeTeam : match->_awayTeam)) << league->Name();
                ++semiFinals;
            }

        std::set<std::string> crowned;
        const std::string crown =
            fmt::format(" win the {} play-offs", CompetitionManager::GetCompetitionName(league->_playoffID));
        for (const Fixture* match : FixtureManager::GetAllFixturesForCompetition(league->_playoffID))
        {
            DateManager::SetDate(match->GetMatchDate());
            const std::vector<std::string> lines = NewsLines::OfResults();
            for (const Club* club : {match->_homeTeam, match->_awayTeam})
                if (std::ranges::count(lines, club->_clubName + crown) > 0)
                    crowned.insert(club->_clubName);
        }
        EXPECT_EQ(crowned.size(), beaten.size()) << league->Name();
        for (const Club* loser : beaten)
            EXPECT_FALSE(crowned.contains(loser->_clubName)) << league->Name();
    }
    EXPECT_EQ(playoffs, 26);
    EXPECT_EQ(semiFinals, 2 * 8);

    CompetitionManager::HandlePromotionRelegation();
    for (const auto& [club, tier] : tiers)
        EXPECT_EQ(celebrated.contains(club), club->GetTier(true) < tier) << club->_clubName;
}

TEST_F(Leagues, LeaveItToThePlayoffWhoIsSafeAndWhoseSquadHasItsBonus)
{
    struct Case
    {
        Country country;
        int tier;
        bool defends, wins;
    };
    StartSeason(true);
    PlaySeason();
    for (const Case& c : {Case{Country::Germany, 1, true, true},
                          {Country::Germany, 1, true, false},
                          {Country::Portugal, 1, true, false},
                          {Country::England, 2, false, true},
                          {Country::England, 2, false, false}})
    {
        SCOPED_TRACE(fmt::format("tier {}, {}", c.tier, c.wins ? "won" : "lost"));
        League& league = *CompetitionManager::GetLeague(c.country, c.tier);
        Fixture& last = *std::ranges::max(FixtureManager::GetAllFixturesForCompetition(league._playoffID), {},
                                          [](const Fixture* match) { return match->GetMatchDate(); });
        Club& club = *(last._homeTeam->_currentLeague == &league ? last._homeTeam : last._awayTeam);
        GiveUser(club, UserRole::Manager);
        club._expectedRank = c.defends ? 18 : 1;
        if (c.defends)
        {
            EXPECT_EQ(WithWorstPlace("Stay up", club.GetExpectedFinish(), club), "Stay up") << "16th may not be enough";
        }
        user->userMessageData.RelegationFearsAdmitted = c.defends;
        const auto tell = [&](Fixture match) {
            Newspaper::ClearNewspaperHeadlines();
            club._financeController->_payHitSeasonTargetBonus = false;
            CompetitionManager::CheckForCompetitionMessages(0, match, 0, nullptr, 0);
            return std::pair(Newspaper::IsNewspaperHeadlinePending(NewsPaperHeadline::AvoidRelegation),
                             club._financeController->_payHitSeasonTargetBonus);
        };

        last._played = false;
        EXPECT_EQ(tell(*FixtureManager::GetAllFixturesForCompetition(league._compID).back()), std::pair(false, false));
        last._played = true;
        last._homeScore = last._homeTeam == &club ? 9 * c.wins : 9 * !c.wins;
        last._awayScore = 9 - last._homeScore;
        last._homePenalties = last._awayPenalties = 0;
        EXPECT_EQ(tell(last), std::pair(c.wins && c.defends, c.wins));
        user->targets.targets.front() = TargetsController::TargetType::LeagueTarget;
        EXPECT_TRUE(!c.defends || user->targets.HasHitTarget(0) == c.wins) << "what the board wanted was to stay up";
    }
}

TEST_F(Leagues, TellWhoGoesUpInWhichOfTwoParallelDivisionsHeWillPlay)
{
    StartSeason(true);
    PlaySeason();
    std::map<Club*, League*> told;
    for (Club* club : CompetitionManager::GetLeague(Country::England, 8)->_teams)
        if (club->CheckForPromotion())
        {
            club->_countryNS = told.size() % 2 == 0 ? 1 : 1000;
            told[club] = CompetitionManager::GetLeagueAbove(*club);
        }
    EXPECT_EQ(told.size(), 4u);
    CompetitionManager::HandlePromotionRelegation();
    for (const auto& [club, league] : told)
        EXPECT_EQ(club->_currentLeague, league) << club->_clubName;
}

TEST_F(Leagues, SendDownWhoLosesToTheLeagueBelowWhoeverGoesUpForHim)
{
    StartSeason(true);
    PlayUntil(Date(2027, 5, 18)); // the semi-finals; the finals follow on the 26th
    for (const auto& [country, tier] : {std::pair(Country::France, 1), {Country::Scotland, 1}, {Country::Scotland, 2}})
    {
        const League& league = *CompetitionManager::GetLeague(country, tier);
        Club& club = *league._teams.at(league._teams.size() - league._automaticRelegation - 1);
        club._expectedRank = club._leagueRank;
        Fixture& match = *FixtureManager::GetNextFixtureForClub(&club);
        match._played = true;
        for (const bool wins : {true, false})
        {
            match._homeScore = wins;
            match._awayScore = !wins;
            EXPECT_EQ(HasReachedTarget(club), wins) << league.Name();
        }
    }
}

TEST_F(Leagues, GoOnForWhoeverWaitsForAPlayoff)
{
    StartSeason(true);
    PlayUntil(Date(2027, 5, 12)); // the top divisions play until the 15th
    const auto goesOn = [](const Club* club) {
        return FixtureManager::AnyRemainingSeasonFixturesForClub(club->_clubID);
    };
    std::vector<Club*> thirds;
    for (const Country country : {Country::France, Country::Germany, Country::Portugal})
    {
        const std::vector<Club*> table = CompetitionManager::GetLeague(country, 2)->GetLeagueTable();
        EXPECT_TRUE(goesOn(thirds.emplace_back(table[2])));
        EXPECT_FALSE(goesOn(table[0]) && goesOn(table[1])) << "only one can be in the cup final";
    }
    PlayUntil(Date(2027, 5, 18)); // between two semi-finals
    const Fixture& semiFinal = *FixtureManager::GetAllFixturesForCompetition(CompetitionID::EnglandLeague2_Playoff)[2];
    EXPECT_NE(goesOn(semiFinal._homeTeam), goesOn(semiFinal._awayTeam)) << "who has won it waits for the final";
    PlaySeason();
    EXPECT_TRUE(std::ranges::none_of(thirds, goesOn));
}

TEST_F(Leagues, BanWhoeverWasSentOffInMayFromTheFirstMatchesOfAugust)
{
    constexpr int kSentOff = 7, kMatches = 2;
    StartSeason(true);
    PlaySeason();
    std::map<const Club*, CompetitionID> divisions;
    for (Club* club : data->Clubs)
        if (club->_currentLeague)
        {
            divisions[club] = club->_currentLeague->_compID;
            club->AddSuspension(kSentOff, club->_currentLeague->_compID, kMatches);
        }

    StartSeason(false);
    int moved = 0, left = 0;
    for (const auto& [club, division] : divisions)
    {
        const League* league = club->_currentLeague;
        moved += league && league->_compID != division;
        left += !league;
        EXPECT_EQ(club->GetSuspensionDuration(kSentOff, league ? league->_compID : division), league ? kMatches : 0)
            << club->_clubName;
    }
    EXPECT_GT(moved, 100) << "up, down, or into the other half of a split division";
    EXPECT_GT(left, 10);
}

TEST_F(Leagues, KeepAChairmansClubWhateverThePlayoffAgainstOutsidersBrings)
{
    struct Case
    {
        Country country;
        int tier;
        UserRole role;
        bool isLast; // or it is the one that plays the tie
        bool stays;
    };
    StartSeason(true);
    for (const Case& c : {Case{Country::Germany, 3, UserRole::Chairman, false, true},
                          Case{Country::Portugal, 2, UserRole::Chairman, true, true},
                          Case{Country::Portugal, 2, UserRole::Director, false, false}})
    {
        PlaySeason();
        const League& league = *CompetitionManager::GetLeague(c.country, c.tier);
        const auto legs = FixtureManager::GetAllFixturesForCompetition(league._playoffID);
        Club* defender = legs.front()->_homeTeam->_currentLeague ? legs.front()->_homeTeam : legs.front()->_awayTeam;
        for (Fixture* leg : legs)
        {
            leg->_homeScore = leg->_awayTeam == defender;
            leg->_awayScore = leg->_homeTeam == defender;
        }
        Club& club = c.isLast ? *league._teams.back() : *defender;
        GiveUser(club, c.role);

        controller->PreventRelegationFromBottomLeague();
        EXPECT_EQ(club.CheckForRelegation(), !c.stays);
        StartSeason(false);
        EXPECT_EQ(club._currentLeague == &league, c.stays);
        SetMyClub(nullptr);
    }
}
