#include "engine/text/terms.h"
#include "match/match_world.h"
#include "match/tactics/tactic_settings.h"
#include "messages/ticker_tape_list.h"

#include <gmock/gmock.h>

using engine::Random;
using engine::Subscriptions;
using testing::ElementsAre;
using TouchFlags = HVQEngine::EEventFlags;

namespace
{
class LiveMatch : public MatchWorld
{
protected:
    void StepToTick(int tick)
    {
        StepUntil(live, [&] { return live._matchTicks == tick; });
    }
    /// Nobody is ahead whenever the referee looks.
    void KeepLevel()
    {
        listening += live.MatchUpdated_Event.Subscribe([this] { live._hGoals = live._aGoals = 0; });
    }

    MatchEngine live;
    Subscriptions listening;
};
}

TEST_F(LiveMatch, TellsAllThatItsStatisticsCount)
{
    for (int round = 0; round < 6; ++round)
    {
        Restore(home);
        Restore(away);
        Fixture& match = NewMatch();
        MatchEngine engine;
        Start(engine, match);
        int goals = 0, misses = 0, corners = 0, fouls = 0, crosses = 0, changes = 0, ticks = 0, kickOffs = 0, flag = -1;
        std::vector<std::string> ends;
        listening += engine.GoalScored_Event.Subscribe([&](Player* scorer, ShotType) {
            ++goals;
            EXPECT_GE(engine.GetTeam(engine._teamOnBall)->PlayerIndex(scorer), 0);
            EXPECT_TRUE(MatchTouch::currentHighlight->LastTouch().TestOutcomeFlags(TouchFlags::Goal));
            EXPECT_EQ(MatchTouch::currentHighlight->LastTouch().team, engine._teamOnBall);
        });
        listening += engine.ShotMade_Event.Subscribe([&](Player*, bool, ShotType type) {
            ++misses;
            if (type == ShotType::Corner)
            {
                EXPECT_EQ(MatchTouch::currentHighlight->LastTouch().stX, flag) << "that is where its taker stood";
            }
        });
        listening += engine.CornerTaken_Event.Subscribe([&](Player*) {
            ++corners;
            flag = engine._ballLoc.x;
        });
        listening += engine.FoulEvent.Subscribe([&](bool, int, Player*, Player*) { ++fouls; });
        listening += engine.Cross_Event.Subscribe([&](Player*) { ++crosses; });
        listening += engine.SubstitutionEvent.Subscribe([&](Club*, Player*, Player*) { ++changes; });
        listening += engine.Kickoff_Event.Subscribe([&] { ++kickOffs; });
        listening += engine.HeatAddedEvent.Subscribe([&](PitchCoord ball) { ticks += ball.x <= 20 && ball.y <= 28; });
        listening += engine.EndOfHalf_Event.Subscribe([&](int) { ends.push_back(engine.GetMatchTimeString(false)); });
        const int played = home->_leagueInfo.played;
        listening += engine.MatchEnded_Event.Subscribe([&] {
            ends.push_back(engine.GetMatchTimeString(false));
            EXPECT_EQ(home->_leagueInfo.played, played) << "the screen hears of the end before the table does";
        });
        StepUntil(engine, [] { return false; });

        const auto both = [&](auto figure) { return match.homeTeamStats->*figure + match.awayTeamStats->*figure; };
        ASSERT_TRUE(match._played);
        EXPECT_THAT(ends, ElementsAre("45:00", "90:00"));
        EXPECT_EQ(goals, match._homeScore + match._awayScore);
        EXPECT_EQ(goals + misses, both(&MatchStats::_shotsOnTarget) + both(&MatchStats::_shotsOffTarget));
        EXPECT_EQ(corners, both(&MatchStats::_corners));
        EXPECT_EQ(fouls, both(&MatchStats::_foulsMade));
        EXPECT_EQ(crosses, both(&MatchStats::_attemptedCrosses));
        EXPECT_EQ(changes, both(&MatchStats::_subsMade));
        EXPECT_EQ(ticks, both(&MatchStats::_possession));
        EXPECT_GE(ticks, 916) << "both halves have added time";
        EXPECT_NEAR(kickOffs, goals, 1) << "and one for the second half, unless a half ended on a goal";
        EXPECT_GT(both(&MatchStats::_possessionTouches), 0);
        EXPECT_EQ(home->_leagueInfo.played, played + 1);
        EXPECT_NEAR(home->_seasonStats.possession + away->_seasonStats.possession, 1000 * (played + 1), 1);
    }
}

TEST_F(LiveMatch, KeepsItsClock)
{
    Start(live, NewMatch());
    EXPECT_EQ(live.GetMatchTimeString(true), "1′");
    live.SetSpeed(MatchSpeed::Slow); // a tick every third of a second
    for (const auto& [seconds, tick] : {std::pair(0.0f, 1), {0.2f, 1}, {0.2f, 2}, {60.0f, 3}, {0.2f, 3}})
    {
        live.Step(seconds);
        EXPECT_EQ(live.GetMatchTicks(), tick) << "at once at first, and never more than one";
    }

    live.AddDelay(3);
    live.Pause();
    live.Pause();
    live.Resume();
    live.Step(10);
    live.Resume();
    live.Step(2);
    EXPECT_EQ(live.GetMatchTicks(), 3) << "pauses nest, and a delay doesn't run during them";
    live.Step(1.5f);
    EXPECT_EQ(live.GetMatchTicks(), 4);

    live.SetSpeed(MatchSpeed::Ultra);
    StepToTick(451);
    EXPECT_EQ(live.GetMatchTimeString(true), "45+1′");
    EXPECT_THAT(live.GetMatchTimeString(false), testing::StartsWith("45:06(+"));
    EXPECT_EQ(live.GetMatchTime(), 45 * 60);
}

TEST_F(LiveMatch, GoesToExtraTimeAndPenaltiesAndLeavesNoBoostRunning)
{
    Fixture& final = NewMatch(FixtureType::SuperCup);
    Start(live, final);
    KeepLevel();
    std::vector<int> periods, kicks;
    listening += live.EndOfHalf_Event.Subscribe([&](int period) { periods.push_back(period); });
    const auto kicked = [&] {
        if (live.IsShootout())
            kicks.push_back(live.IsLastKick() ? 10 : live._teamOnBall);
    };
    listening += live.GoalScored_Event.Subscribe([&](Player*, ShotType) { kicked(); });
    listening += live.ShotMade_Event.Subscribe([&](Player*, bool, ShotType) { kicked(); });

    StepToTick(200);
    live.MatchSpeedBoost();
    StepToTick(349);
    EXPECT_EQ(engine::Time::Scale(), 4);
    StepToTick(350);
    EXPECT_EQ(engine::Time::Scale(), 1);

    StepToTick(1190);
    live.MatchSpeedBoost();
    StepUntil(live, [&] { return live.IsShootout(); });
    EXPECT_EQ(engine::Time::Scale(), 1);
    EXPECT_THAT(periods, ElementsAre(1, 2, 3, 4));

    for (int kick = 0; kick < 6; ++kick) // the home side scores three, the visitors miss three
    {
        Random::Script({0, kick % 2 * 99.0, 1});
        live.Step(1);
    }
    live.Step(1);
    EXPECT_THAT(kicks, ElementsAre(0, 1, 0, 1, 0, 10));
    EXPECT_FALSE(live.IsActive());
    EXPECT_EQ(std::tuple(final._homeScore, final._awayScore, final._homePenalties), std::tuple(3, 0, 3));
    EXPECT_EQ(final.GetWinner(), home);
}

TEST_F(LiveMatch, CountsNoKickOfAShootOutAsAGoal)
{
    GiveUser(*home, UserRole::Director);
    Fixture& final = NewMatch(FixtureType::SuperCup);
    Start(live, final);
    KeepLevel();
    StepUntil(live, [&] { return live.IsShootout(); });
    SideOf(home)._stats._goals = SideOf(away)._stats._goals = 0;
    live.SkipToEnd();

    ASSERT_GT(std::max(final._homePenalties, final._awayPenalties), 0);
    EXPECT_EQ(std::pair(user->_currentClubRecords->_goalsFor, user->_currentClubRecords->_goalsAgainst),
              std::pair(0, 0));
    EXPECT_EQ(user->_currentClubRecords->mostPlayedGamesAmount, 1) << "records count the match that has just ended";
    for (const Club* club : {home, away})
        EXPECT_EQ(club->_squadController->GetLastStartingEleven()[0]->_seasonStats._fouls, 1) << "his clean sheet";
}

TEST_F(LiveMatch, LetsNoPenaltyOrFreeKickOutliveTheBreak)
{
    int awarded = 0;
    for (int round = 0; round < 40; ++round)
    {
        Restore(home);
        Restore(away);
        MatchEngine engine;
        Start(engine, NewMatch(FixtureType::Friendly));
        int fouled = -1, penalties = 0;
        listening += engine.FoulEvent.Subscribe([&](bool isPenalty, int, Player*, Player*) {
            fouled = isPenalty ? engine._teamOnBall : -1;
            penalties += isPenalty;
        });
        const auto shot = [&](ShotType type) {
            if (type != ShotType::Penalty)
                return;
            EXPECT_EQ(engine._teamOnBall, fouled);
            --penalties;
        };
        listening += engine.GoalScored_Event.Subscribe([&](Player*, ShotType type) { shot(type); });
        listening += engine.ShotMade_Event.Subscribe([&](Player*, bool, ShotType type) { shot(type); });

        // In every tick of added time the ball is in the box, and the luck is that of a foul.
        engine._matchTicks = 450;
        engine.Step(1);
        for (int tick = 0; engine.GetCurrentHalf() == 1; ++tick)
        {
            if (tick % 8 == 7 && penalties == 0)
            {
                engine._ballLoc = {10, 25};
                Random::Script({999'999, 99, -1, 10, 1e6, 1, 1, 830, 100});
            }
            engine.Step(1);
            awarded += tick % 8 == 7 && penalties > 0;
            Random::Script({});
        }
        EXPECT_EQ(penalties, 0);
    }
    EXPECT_GT(awarded, 5);
}

TEST_F(LiveMatch, GivesAFreeKickForEveryFoulAlsoForOneDuringAnother)
{
    int duringAnother = 0;
    for (int round = 0; round < 20 || (duringAnother < 3 && round < 500); ++round)
    {
        Restore(home);
        Restore(away);
        MatchEngine engine;
        Start(engine, NewMatch(FixtureType::Friendly));
        bool isFoul = false, isDue = false;
        listening += engine.FoulEvent.Subscribe([&](bool isPenalty, int, Player*, Player*) { isFoul = !isPenalty; });
        listening += engine.EndOfHalf_Event.Subscribe([&](int) { isDue = false; });
        listening += engine.MatchUpdated_Event.Subscribe([&] {
            auto& touches = MatchTouch::currentHighlight->touches;
            const bool isFreeKick = std::ranges::any_of(
                touches, [](const auto& touch) { return touch.TestActionFlags(TouchFlags::FreeKick); });
            EXPECT_TRUE(isFreeKick || isFoul || !isDue); // a foul begins a new log
            duringAnother += isDue && isFoul;
            isDue = std::exchange(isFoul, false);
            touches.clear();
        });
        StepUntil(engine, [] { return false; });
    }
    EXPECT_GT(duringAnother, 2);
}

TEST_F(LiveMatch, SendsOffBansAndClosesRanks)
{
    std::set<int> cards;
    for (int round = 0; round < 3000 && cards.size() < 2; ++round)
    {
        Restore(home);
        Restore(away);
        Fixture& match = NewMatch();
        MatchEngine engine;
        Start(engine, match);
        std::vector<std::pair<Player*, int>> sentOff;
        listening += engine.FoulEvent.Subscribe([&](bool, int card, Player* fouler, Player*) {
            if (card < MatchEngine::StraightRed)
                return;
            const MatchSquad& side = SideOf(fouler->_currentClub);
            EXPECT_EQ(side.PlayerIndex(fouler), -1);
            EXPECT_EQ(side._activePlayers[10], nullptr);
            EXPECT_EQ(MatchEngine::GetRemainingPlayers(&side), 11 - side._stats._redCards);
            if (engine.GetTeam(engine._teamOnBall)->_stats._redCards == 0)
            {
                EXPECT_LT(engine.GetSquadModifier(1 - engine._teamOnBall), 0.85f) << "ten against eleven";
            }
            sentOff.emplace_back(fouler, card);
        });
        engine.SkipToEnd();
        for (const auto& [player, card] : sentOff)
        {
            cards.insert(card);
            const int ban = player->GetBanDuration(match._compID);
            EXPECT_TRUE(card == MatchEngine::SecondYellow ? ban == 1 && player->_lastMatchStats._yellowCards == 0
                                                          : ban >= 2);
            home->_squadController->AutoSelectSquad(SelectionPreference::Default);
            EXPECT_EQ(SideOf(home).PlayerIndex(player), -1);
        }
    }
    EXPECT_EQ(cards.size(), 2u);
}

TEST_F(LiveMatch, LeavesAManagersTenWhereHeHasPutThemWhenTheOthersLoseAMan)
{
    GiveUser(*home, UserRole::Manager);
    constexpr int kLeftOpen = 5;
    bool hasHappened = false;
    for (int round = 0; round < 300 && !hasHappened; ++round)
    {
        Restore(home);
        Restore(away);
        MatchEngine engine;
        Start(engine, NewMatch());
        SideOf(home)._activePlayers[kLeftOpen] = nullptr;
        listening += engine.FoulEvent.Subscribe([&](bool, int card, Player* fouler, Player*) {
            if (card < MatchEngine::StraightRed || fouler->_currentClub != away || SideOf(home)._stats._redCards > 0)
                return;
            hasHappened = true;
            EXPECT_EQ(SideOf(home)._activePlayers[kLeftOpen], nullptr);
            EXPECT_NE(SideOf(home)._activePlayers[10], nullptr);
        });
        StepUntil(engine, [&] { return hasHappened; });
    }
    EXPECT_TRUE(hasHappened);
}

TEST_F(LiveMatch, LetsTheAssistantReckonWithTheFirstLeg)
{
    GiveUser(*home, UserRole::Manager);
    auto firstLeg = std::make_unique<Fixture>();
    firstLeg->SetClubs(away, home);
    firstLeg->_homeScore = 3;
    Fixture& match = NewMatch();
    match._replay = FixtureManager::AddFixture(std::move(firstLeg), true);
    match._fixtureType = FixtureType::Playoffs;
    Start(live, match);
    std::map<std::string, int> said; // at which tick
    listening += live.AdviceEvent.Subscribe([&](Staff*, const std::string& text, MatchAdviceType, int, int, int, bool) {
        said.try_emplace(text, live._matchTicks);
    });
    listening += live.MatchUpdated_Event.Subscribe([&] { live._hGoals = 1, live._aGoals = 0; });
    StepToTick(849);
    EXPECT_GE(std::max(said[engine::Terms::Get("AssTactAdvAttack")], said[engine::Terms::Get("AssTactAdvAllOut")]),
              600);
    EXPECT_FALSE(said.contains(engine::Terms::Get("AssShoutsKeepItTight")));
}

TEST_F(LiveMatch, LeavesTheManagersSideToHimUntilHeSkips)
{
    GiveUser(*home, UserRole::Manager);
    away->GetStaffMember(StaffType::Manager)->_exploitTactic = ExploitTactic::LeftSide;
    Fixture& match = NewMatch();
    Start(live, match);
    std::map<std::string, int> said; // at which tick
    std::vector<std::tuple<int, int, bool>> changes;
    listening += live.AdviceEvent.Subscribe(
        [&](Staff* speaker, const std::string& text, MatchAdviceType type, int, int slot, int substitute, bool urgent) {
            EXPECT_EQ(speaker, home->GetAssistantManager());
            said.try_emplace(text, live._matchTicks);
            if (type == MatchAdviceType::substitution)
                changes.emplace_back(slot, substitute, urgent);
        });
    listening += live.MatchUpdated_Event.Subscribe([&] { live._hGoals = 0, live._aGoals = 3; });
    const auto tickOf = [&](const char* term) {
        return said.contains(engine::Terms::Get(term)) ? said[engine::Terms::Get(term)] : -1;
    };

    StepToTick(849);
    EXPECT_EQ(tickOf("AssTactOppSides"), 80);
    EXPECT_GE(std::max(tickOf("AssTactAdvAttack"), tickOf("AssTactAdvAllOut")), 600);
    EXPECT_EQ(SideOf(home).gamePlan, GamePlan::Normal);
    EXPECT_NE(SideOf(away).gamePlan, GamePlan::Normal) << "three goals up in the last ten minutes";
    EXPECT_EQ(SideOf(home)._stats._subsMade, 0);

    ManagerMatchAdviceManager& assistant = *live.GetManagerMatchAdviceManager();
    said.clear();
    assistant.HandleFinal3rdTacticChange(Final3rdTactic::Patient);
    EXPECT_EQ(tickOf("AssTactUsPatient"), 849);
    said.clear();
    assistant.HandleShootingTacticChange(ShootingTactic::Patient);
    EXPECT_TRUE(said.empty()) << "he has said it already";

    UpcomingAdvice plan;
    plan.matchAdviceType = MatchAdviceType::tacticsGamePlan;
    plan.adviceParam1 = 0;
    for (const auto& [agreed, mentality] :
         {std::pair(GamePlan::Attacking, Mentality::Attacking), {GamePlan::Cautious, Mentality::Cautious}})
    {
        plan.adviceParam2 = static_cast<int>(agreed);
        plan.CarryOut(live);
        EXPECT_EQ(SideOf(home).GetMentality(true), mentality);
        EXPECT_EQ(SideOf(home).gamePlan, agreed);
    }
    for (const auto& [agreed, line] : {std::pair(GamePlan::Attacking, DefensiveTactic::HighPressing),
                                       {GamePlan::VeryDefensive, DefensiveTactic::DropOff}})
    {
        SideOf(home).SetDefensiveTactic(line);
        plan.adviceParam2 = static_cast<int>(agreed);
        plan.CarryOut(live);
        EXPECT_EQ(SideOf(home).GetDefensiveTactic(true), line) << "he already goes as far as that";
    }
    const auto agreeTo = [&](MatchAdviceType type, auto value) {
        UpcomingAdvice{.matchAdviceType = type, .adviceParam1 = 0, .adviceParam2 = static_cast<int>(value)}.CarryOut(
            live);
    };
    agreeTo(MatchAdviceType::tacticsExploit, ExploitTactic::RightSide);
    agreeTo(MatchAdviceType::tacticsPlayStyle, PlayStyle::Counter);
    agreeTo(MatchAdviceType::tacticsFinal3rd, Final3rdTactic::CrossEarly);
    agreeTo(MatchAdviceType::tacticsShooting, ShootingTactic::ShootEarly);
    const TacticSettings now = TacticSettings::Of(SideOf(home));
    EXPECT_EQ(std::tie(now.exploit, now.playStyle, now.final3rd, now.shooting),
              std::tuple(ExploitTactic::RightSide, PlayStyle::Counter, Final3rdTactic::CrossEarly,
                         ShootingTactic::ShootEarly));

    Player* hurt = SideOf(home)._activePlayers[4];
    hurt->InjurePlayer(30);
    changes.clear();
    live.ProcessSubstitution(0, false);
    ASSERT_EQ(changes.size(), 1u);
    const auto [slot, substitute, urgent] = changes[0];
    EXPECT_TRUE(urgent);
    Player* fresh = data->FindPlayer(substitute);
    live.DoSubstitution(0, slot, fresh);
    EXPECT_EQ(fresh->_lastClubMatchStartTime, 849 * 6);
    EXPECT_EQ(fresh->_lastActivePos, FormationManager::GetPositionOrigin(FormationID::Preset_442, slot));

    listening += live.MatchUpdated_Event.Subscribe([&] {
        if (live._matchTicks == 850)
            live.ProcessSubstitution(0, false);
    });
    live.SkipToEnd();
    EXPECT_TRUE(match._played);
    EXPECT_GE(SideOf(home)._stats._subsMade, 2);
    EXPECT_EQ(SideOf(home).gamePlan, GamePlan::AllOutAttack);
}

TEST_F(LiveMatch, IsABreakForThePlayersAlsoWhenTheirManagerSkipsIt)
{
    GiveUser(*home, UserRole::Manager);
    Start(live, NewMatch());
    const Player& runner = *SideOf(home)._activePlayers[6];
    float atTheBreak = 0, afterIt = 0;
    listening += live.EndOfHalf_Event.Subscribe([&](int) { atTheBreak = runner._fitness; });
    listening += live.MatchUpdated_Event.Subscribe([&] {
        if (live.GetCurrentHalf() == 2 && live._matchTicks == 450)
            afterIt = runner._fitness;
    });
    live.SkipToEnd();
    EXPECT_TRUE(afterIt > atTheBreak + 3 || runner.IsInjured()) << atTheBreak << ", then " << afterIt;
}

TEST_F(LiveMatch, AdvisesTheWeariestToComeOffUnlessHisSubstituteIsMuchWorse)
{
    GiveUser(*home, UserRole::Manager);
    Start(live, NewMatch());
    std::vector<int> advisedOff;
    listening +=
        live.AdviceEvent.Subscribe([&](Staff*, const std::string&, MatchAdviceType type, int, int slot, int, bool) {
            if (type == MatchAdviceType::substitution)
                advisedOff.push_back(slot);
        });
    for (Player* player : SideOf(home)._activePlayers)
        player->_matchRating[0] = 780;
    SideOf(home)._activePlayers[8]->_fitness = 45;
    for (const float skill : {5, 45})
    {
        for (Player* substitute : SideOf(home)._reserves)
        {
            substitute->SetDefending(skill);
            substitute->SetMidfielding(skill);
            substitute->SetAttacking(skill);
            substitute->SetFinishing(skill);
        }
        live.ProcessSubstitution(0, false);
        EXPECT_EQ(advisedOff, skill > 5 ? std::vector{8} : std::vector<int>());
    }
}

TEST_F(LiveMatch, HasRoomForOneSuggestedSubstitutionAtATime)
{
    GiveUser(*home, UserRole::Manager);
    int suggested = 0;
    for (int round = 0; round < 100 && suggested <= 5; ++round)
    {
        Restore(home);
        MatchEngine engine;
        Start(engine, NewMatch(FixtureType::Friendly));
        int latest = -1;
        listening += engine.AdviceEvent.Subscribe(
            [&](Staff*, const std::string&, MatchAdviceType type, int, int, int, bool urgent) {
                if (type != MatchAdviceType::substitution || urgent)
                    return;
                ++suggested;
                EXPECT_NE(std::exchange(latest, engine._matchTicks), engine._matchTicks);
            });
        StepUntil(engine, [] { return false; });
    }
    EXPECT_GT(suggested, 5);
}

TEST_F(LiveMatch, CountsAsLostWhenLeftLevelButNotOnceItIsWon)
{
    GiveUser(*away, UserRole::Director);
    for (const FixtureType type : {FixtureType::Friendly, FixtureType::League})
    {
        MatchEngine engine;
        Start(engine, NewMatch(type));
        listening +=
            engine.MatchUpdated_Event.Subscribe([&] { engine._hGoals = 0, engine._aGoals = engine._stateIndex - 1; });
        StepUntil(engine, [&] { return engine.GetCurrentHalf() == 2; });
        EXPECT_EQ(MatchDay::IsLossForced(), type == FixtureType::League);
        SideOf(away).SetFormationAndUpdateGamePlan(FormationID::Preset_541, true);
        engine.SkipToEnd();
        EXPECT_FALSE(MatchDay::IsLossForced());
        EXPECT_FALSE(SideOf(away).HasPlanBeenAlteredPreMatch());
    }
}

TEST_F(LiveMatch, IsWonAlsoWhereTheSettingsCannotBeWritten)
{
    const auto settings = engine::Files::SettingsFolder() / "settings.json";
    engine::Files::Delete(settings);
    engine::Files::CreateFolder(settings);
    GiveUser(*away, UserRole::Director);
    Fixture& match = NewMatch();
    Start(live, match);
    listening += live.MatchUpdated_Event.Subscribe([this] { live._hGoals = 0, live._aGoals = live._stateIndex - 1; });
    live.SkipToEnd();
    EXPECT_EQ(match.GetWinner(), away);
    EXPECT_EQ(away->_leagueInfo.won, 1);
    engine::Files::DeleteFolder(settings);
}

TEST_F(LiveMatch, SendsThePhysioToTheUserAndEndsItsTreatmentsAlsoWhenItIsAFriendly)
{
    GiveUser(*home, UserRole::Coach);
    user->userMessageData.managerHandledMatchTreatment = true;
    AddStaff(9'000, home, StaffType::Physiotherapist);
    Start(live, NewMatch(FixtureType::Friendly));
    Player& hurt = *SideOf(home)._activePlayers[3];
    live.Injure(0, hurt);
    hurt.InjurePlayer(1);
    SideOf(home)._injuries = 99; // nobody else
    live.SkipToEnd();
    EXPECT_TRUE(TickerTapeList::IsTickerTapePendingWithParams(TickerTapePanelType::PlayerInjured1, hurt._pID, ""));
    EXPECT_FALSE(user->userMessageData.managerHandledMatchTreatment) << "the next match has its own";
}

TEST_F(LiveMatch, KeepsASidesLatestChanceUntilItScoresAndThenItsGoals)
{
    Start(live, NewMatch());
    const auto record = [&](int tick, int team, TouchFlags outcome, bool seen = false) {
        MatchTouch::StartLogging(SideOf(home), SideOf(away), 0, 0, 1);
        for (int touch = 1; touch <= 5 && outcome != TouchFlags::None; ++touch)
        {
            MatchTouch::SetPlayer(touch, team);
            MatchTouch::AddOutcomeFlags(touch == 5 ? outcome : TouchFlags::None);
            MatchTouch::AddCurrent(true);
        }
        MatchTouch::RecordHighlight(tick, seen);
    };
    record(1, 0, TouchFlags::Save);
    record(2, 1, TouchFlags::Save);
    record(3, 0, TouchFlags::Goal);
    record(4, 0, TouchFlags::GoalKick);
    record(5, 1, TouchFlags::GoalKick);
    record(6, 0, TouchFlags::Goal);
    record(7, 1, TouchFlags::Goal, true);
    record(8, 1, TouchFlags::Save);
    record(9, 0, TouchFlags::None); // a log without a touch
    std::vector<int> kept;
    for (const auto& move : MatchTouch::highlights)
        kept.push_back(move->matchTick);
    EXPECT_THAT(kept, ElementsAre(3, 5, 6));
    const Highlight& goal = *MatchTouch::highlightsAll.at(0);
    EXPECT_EQ(std::pair(goal.touches.size(), goal.touches[0].playerIndex), std::pair(4ul, 2));
    EXPECT_EQ(goal.awayTeamPlayers[0]->playerID, SideOf(away)._activePlayers[0]->_pID);
    EXPECT_NEAR(goal.LastTouch().GetBallStart(-1).along, 168, 0.01f);
}
