#include "engine/core/log.h"
#include "match/match_world.h"

using engine::Random;

namespace
{
class UnwatchedMatch : public MatchWorld
{
protected:
    struct Record
    {
        int wins = 0, defeats = 0, scored = 0, conceded = 0;
    };

    static bool Play(Fixture& match, bool instantly = false)
    {
        return MatchEngine().QuickSimFixture(&match, {.instantly = instantly});
    }

    /// The home club's record over many friendlies, before each of which it is put into some state.
    template <class Prepare>
    Record PlayMany(int count, Prepare prepare)
    {
        Record record;
        for (int i = 0; i < count; ++i)
        {
            Restore(home);
            Restore(away);
            prepare();
            Fixture& match = NewMatch(FixtureType::Friendly);
            Play(match);
            record.wins += match.GetWinner() == home;
            record.defeats += match.GetLoser() == home;
            record.scored += match._homeScore;
            record.conceded += match._awayScore;
        }
        return record;
    }

    static auto Story(const Fixture& match)
    {
        const MatchStats &ours = *match.homeTeamStats, &theirs = *match.awayTeamStats;
        return std::tuple(match._homeScore, match._awayScore, ours._successfulPasses, theirs._foulsMade, ours._subsMade,
                          ours._expectedGoals);
    }
};
}

TEST_F(UnwatchedMatch, IsTheSameForTheSameSeedWhateverWasPlayedBefore)
{
    const auto play = [&](MatchEngine& engine, int seed) {
        Restore(home);
        Restore(away);
        Random::Seed(seed);
        Fixture& match = NewMatch(FixtureType::Friendly);
        EXPECT_TRUE(engine.QuickSimFixture(&match));
        return Story(match);
    };
    MatchEngine fresh, used;
    const auto first = play(fresh, 7);

    // Another match on the same engine, with other staff, that leaves a game plan behind.
    Staff& manager = *home->GetStaffMember(StaffType::Manager);
    manager.AdjustRatingByAmount(-20);
    EXPECT_NE(play(used, 8), first);
    manager.AdjustRatingByAmount(20);
    SideOf(home).ForceSetGamePlan(GamePlan::AllOutAttack);
    EXPECT_EQ(play(used, 7), first);
}

TEST_F(UnwatchedMatch, LeavesItsMarkOnPlayersClubsAndTheUser)
{
    GiveUser(*home, UserRole::Director);
    Player& injured = *PlayersOf(home)[15];
    injured.InjurePlayer(5);
    Player& banned = *PlayersOf(home)[16];
    Fixture& match = NewMatch();
    home->AddSuspension(banned, match._compID, 2);
    const float injuredFitness = injured._fitness;
    ASSERT_TRUE(Play(match));

    EXPECT_EQ(injured._fitness, injuredFitness) << "a lay-off lasts as long as the user was told";
    EXPECT_EQ(banned.GetBanDuration(match._compID), 1);
    int goals = 0, appearances = 0, stars = 0;
    for (const Club* club : {home, away})
        for (const Player* player : PlayersOf(club))
        {
            goals += player->_seasonStats._leagueGoals;
            appearances += player->_seasonStats._matchesPlayed;
            stars += player->_seasonStats._starPlayer;
            if (player->_lastClubMatchStartTime > 0 &&
                match.homeTeamStats->_injuries + match.awayTeamStats->_injuries == 0)
            {
                EXPECT_GE(player->_lastClubMatchStartTime, 55 * 60);
            }
            if (player->IsInjured())
                continue;
            EXPECT_EQ(player->_matchSharpness < 90, player->_lastClubMatchStartTime < 0);
            EXPECT_EQ(player->_fitness < 95, player->_lastClubMatchStartTime >= 0);
        }
    EXPECT_EQ(goals, match._homeScore + match._awayScore);
    EXPECT_EQ(appearances, 22 + match.homeTeamStats->_subsMade + match.awayTeamStats->_subsMade);
    EXPECT_EQ(stars, 1);
    EXPECT_EQ(home->_leagueInfo.goalsFor, match._homeScore);
    EXPECT_EQ(away->_seasonStats.goalsScored[match._compID], match._awayScore);
    const StaffCareerStats& career = away->GetStaffMember(StaffType::Manager)->_careerStats;
    EXPECT_EQ(career._matchesWon + career._matchesDrawn + career._matchesLost, 1);
    EXPECT_EQ(career._matchesWon, match.GetWinner() == away);
}

TEST_F(UnwatchedMatch, BansAPlayerForHisFifthYellowCard)
{
    const CompetitionID league = home->_currentLeague->_compID;
    SquadController& squad = *home->_squadController;
    squad.AutoSelectSquad(SelectionPreference::Default);
    squad.StoreMatchLineup();
    const auto book = [&](int slot, int before, int now) {
        Player* player = SideOf(home)._activePlayers[slot];
        player->_seasonStats._yellowCards = before;
        player->_lastMatchStats._yellowCards = now;
        return player;
    };
    const Player *fifth = book(1, 4, 1), *tenth = book(2, 9, 1), *sixth = book(3, 5, 1), *clean = book(4, 5, 0),
                 *sentOff = book(5, 3, 2);
    Player& substitute = *squad._lastStartingSubs.front();
    substitute._lastClubMatchStartTime = 3000;
    substitute._seasonStats._yellowCards = 3;
    substitute._lastMatchStats._yellowCards = 2;
    squad.PostMatchUpdate(league, 5400, nullptr, 0);
    EXPECT_EQ(std::tuple(fifth->GetBanDuration(league), tenth->GetBanDuration(league)), std::tuple(1, 2));
    EXPECT_TRUE(substitute.IsSuspended(league)) << "also when he was sent off for the fifth";
    EXPECT_FALSE(sixth->IsSuspended(league) || clean->IsSuspended(league) || sentOff->IsSuspended(league));
}

TEST_F(UnwatchedMatch, FindsAWinnerWhereOneIsNeeded)
{
    int shootOuts = 0;
    for (int i = 0; i < 60; ++i)
    {
        Restore(home);
        Restore(away);
        const bool instantly = i % 3 == 0;
        Fixture& final = NewMatch(FixtureType::SuperCup);
        EXPECT_EQ(Play(final, instantly), !instantly);
        EXPECT_NE(final._homeScore, final._awayScore);
        EXPECT_EQ(final._homeScore - final._homePenalties, final.homeTeamStats->_goals);
        EXPECT_FALSE(instantly && final.WentToPenalties());
        shootOuts += final.WentToPenalties();
    }
    EXPECT_GT(shootOuts, 0);
}

TEST_F(UnwatchedMatch, IsOnlyAResultInAnotherCountryAndAlwaysLostWhenTheUserLeftIt)
{
    GiveUser(*CompetitionManager::GetLeague(Country::Spain, 1)->GetLeagueTable()[0], UserRole::Director);
    EXPECT_FALSE(Play(NewMatch()));
    EXPECT_EQ(PlayersOf(home)[0]->_seasonStats._matchesPlayed, 1);
    EXPECT_TRUE(Play(NewMatch(FixtureType::SuperCup)));

    for (int i = 0; i < 20; ++i)
    {
        Club* users = i % 2 ? home : away;
        GiveUser(*users, UserRole::Manager);
        Fixture& match = NewMatch();
        MatchEngine().QuickSimFixture(&match, {.userLoses = true, .instantly = i >= 10});
        EXPECT_EQ(match.GetLoser(), users);
        EXPECT_FALSE(MatchDay::IsLossForced());
    }
}

TEST_F(UnwatchedMatch, IsPlayedByAClubInAnyState)
{
    const auto dismiss = [&](StaffType role) { home->_staffController->_allStaff[static_cast<int>(role)] = nullptr; };
    const std::function<void()> troubles[] = {
        [&] { std::ranges::for_each_n(PlayersOf(home).begin(), 11, [](Player* player) { player->InjurePlayer(5); }); },
        [&] {
            std::erase_if(PlayersOf(home), [](Player* player) { return player->_position == PlayingPosition::GK; });
        },
        [&] { dismiss(StaffType::HeadCoach), dismiss(StaffType::AssistantManager1), dismiss(StaffType::Manager); },
        [&] { PlayersOf(home).clear(); },
    };
    for (const auto& trouble : troubles)
        for (const bool isUsers : {false, true})
        {
            GiveUser(isUsers ? *home : *away, UserRole::Manager);
            trouble();
            const auto errors = engine::Log::ErrorCount();
            Fixture &unwatched = NewMatch(), &watched = NewMatch(FixtureType::Friendly);
            Play(unwatched);
            MatchDay::Open(watched);
            EXPECT_TRUE(unwatched._played && watched._played);
            EXPECT_EQ(std::ranges::count(home->_squadController->_lastStartingEleven, nullptr), 0);
            EXPECT_EQ(home->_squadController->_lastStartingEleven[0]->_position, PlayingPosition::GK);
            EXPECT_EQ(engine::Log::ErrorCount(), errors);
        }
}

TEST_F(UnwatchedMatch, GoesToTheBetterAndTheFresherSide)
{
    constexpr int kMatches = 400;
    const Record fresh = PlayMany(kMatches, [&] { Restore(home, 99, 99, 95); });
    const Record jaded = PlayMany(kMatches, [&] { Restore(home, 65, 55, 25); });
    EXPECT_GT(fresh.wins, jaded.wins + kMatches / 10);
    EXPECT_NEAR((fresh.scored + fresh.conceded) / double{kMatches}, 2.5, 1);

    for (Player* player : PlayersOf(home))
        player->_cumulativeGrowth = 0.8f;
    const Record weak = PlayMany(kMatches / 2, [] {});
    EXPECT_GT(weak.defeats, 3 * weak.wins);
}

TEST_F(UnwatchedMatch, IsDefendedByDefendersAndRatesFewAsOutstanding)
{
    std::map<PlayerRole, int> gaveAwayPenalty;
    int marks = 0, outstanding = 0, unsung = 0, beatenStrikers = 0, players = 0;
    for (int i = 0; i < 1200; ++i)
    {
        Restore(home);
        Restore(away);
        MatchEngine match;
        const engine::Subscription listening =
            match.FoulEvent.Subscribe([&](bool isPenalty, int, const Player* fouler, Player*) {
                gaveAwayPenalty[fouler->GetRole()] += isPenalty;
            });
        Fixture& fixture = NewMatch(FixtureType::Friendly);
        match.QuickSimFixture(&fixture);
        for (const Player* player : home->_squadController->GetLastStartingEleven())
        {
            ++players;
            marks += player->_matchRating[0];
            outstanding += player->_matchRating[0] > 900;
            if (player->GetRole() != PlayerRole::Forward || player->_lastMatchStats._goals > 0 ||
                fixture.GetLoser() != home)
                continue;
            ++beatenStrikers;
            unsung += player->_matchRating[0] < 750;
        }
    }
    EXPECT_GT(gaveAwayPenalty[PlayerRole::Defender], 3 * gaveAwayPenalty[PlayerRole::Forward])
        << "there are only twice as many";
    EXPECT_NEAR(marks / 100.0 / players, 7, 0.5);
    EXPECT_LT(outstanding, players / 20);
    EXPECT_GT(unsung, 0.8 * beatenStrikers);
}

TEST_F(UnwatchedMatch, OfTheUnder23sIsFilledWithTrialistsAndCountsForNothing)
{
    GiveUser(*home, UserRole::Director);
    Player& prospect = AddFootballer(home, PlayingPosition::CF, 55);
    prospect._squadStatus = SquadStatus::Prospects;
    prospect._dob = Date(2008, 1, 1);
    Player& hurt = AddFootballer(home, PlayingPosition::CM, 60);
    hurt._squadStatus = SquadStatus::Prospects;
    hurt.InjurePlayer(0);
    hurt.HalfDaysToRecovery();
    Player& freeAgent = AddFootballer(nullptr, PlayingPosition::GK, 50);
    freeAgent._dob = Date(2006, 1, 1);
    const std::size_t world = data->Players.size();

    for (int week = 0; week < 3; ++week)
    {
        Fixture& match = NewMatch(FixtureType::U23);
        MatchDay::PickSides(match);
        MatchSquad *ours = home->_squadController->GetU23MatchDaySquad(false),
                   *theirs = away->_squadController->GetU23MatchDaySquad(false);
        EXPECT_EQ(ours->_activePlayers[0], &freeAgent);
        EXPECT_EQ(ours->_activePlayers[9], &prospect);
        EXPECT_EQ(theirs->PlayerIndex(&freeAgent), -1);
        std::set<int> numbers;
        for (const Player* player : ours->_activePlayers)
            numbers.insert(player->_shirtNumber);
        EXPECT_EQ(numbers.size(), 11u);
        freeAgent._shirtNumber = ours->_activePlayers[5]->_shirtNumber; // next week he is here on trial again
        EXPECT_EQ(MatchEngine::GetRemainingPlayers(theirs) + theirs->_reserves.size(), 18u);
        MatchEngine().QuickSimU23Fixture(&match, ours, theirs);
        EXPECT_TRUE(match._played);
        EXPECT_LE(freeAgent._lastMatchStats._successfulPasses, ours->_stats._successfulPasses);
    }
    EXPECT_EQ(data->Players.size(), world);
    EXPECT_EQ(freeAgent._clubID, Club::FREE_AGENT);
    EXPECT_EQ(prospect._seasonStats._matchesPlayed + home->_seasonStats.played, 0);
    EXPECT_GT(prospect._matchSharpness, 50);
    EXPECT_EQ(hurt._fitness, 35) << "his treatment isn't undone by a match";
    EXPECT_NEAR(user->userMessageData.monthlyPlayerGrowth[prospect._pID], 0.06f, 1e-6f);
}

TEST_F(UnwatchedMatch, WhoMeasuresTheGameCanOverruleEverySide)
{
    EXPECT_TRUE(Play(NewMatch(FixtureType::Friendly)));
    DebugManager::IsSkippingMatches = DebugManager::ForceStaffModToOne = true;
    DebugManager::ForcePlayStyleForAllClubs = PlayStyle::LongBall;
    DebugManager::ForceBuildTacticsForAllClubs = BuildTactic::PlayInBehind;
    EXPECT_FALSE(Play(NewMatch(FixtureType::Friendly))) << "only a result";
    for (const Club* club : {home, away})
    {
        EXPECT_EQ(SideOf(club).GetStaffMod(), 1);
        EXPECT_EQ(SideOf(club).GetPlayStyle(true), PlayStyle::LongBall);
        EXPECT_EQ(SideOf(club).GetBuildTactic(), BuildTactic::PlayInBehind);
    }
    DebugManager::IsSkippingMatches = DebugManager::ForceStaffModToOne = false;
    DebugManager::ForcePlayStyleForAllClubs.reset();
    DebugManager::ForceBuildTacticsForAllClubs.reset();
}
