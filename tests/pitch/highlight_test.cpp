#include "pitch/behaviours/behaviours.h"
#include "pitch/on_the_pitch.h"

#include <random>
#include <sstream>

using testing::ElementsAre;
using testing::HasSubstr;
using PitchHighlights = OnThePitch;

namespace
{
std::vector<Highlight> RecordedMoves()
{
    return study::ReadHighlights(engine::Files::ShippedFolder() / "../tests/pitch/highlights.txt");
}

std::vector<int> WhoKicked(const study::Viewing& viewing)
{
    std::vector<int> figures;
    for (const study::Contact& contact : viewing.contacts)
        if (contact.action != EBallAction::DRIBBLE)
            figures.push_back(contact.figure);
    return figures;
}

struct Listener : PitchView
{
    std::vector<Commentary> said;
    std::vector<int> followed, nets;

    void Play(Commentary cue, bool) override { said.push_back(cue); }
    void FollowScorer(int figure, Vector3) override { followed.push_back(figure); }
    void SetGoal(float, int net, Vector3, Vector3) override { nets.push_back(net); }
};
}

TEST(PitchRealMatches, AreReenactedAsRecorded)
{
    const std::vector<Highlight> highlights = RecordedMoves();
    std::ostringstream report;
    const study::Survey survey = study::Measure(highlights, report);
    EXPECT_TRUE(survey.Holds()) << report.str();
    EXPECT_GE(survey.highlights, 300);
    EXPECT_EQ(survey.stalled, 0);
    EXPECT_GT(study::Survey::ShareWithin(survey.saveGaps, 0.45f), 90) << "the keeper gets a hand to it";
    EXPECT_GT(study::Survey::ShareWithin(survey.touchGaps, 0.45f), 90) << "a dribbler has it at his feet";
}

TEST_F(PitchHighlights, TheRightPlayersPlayTheBallInTheRightOrder)
{
    constexpr int kKeeper = 11;
    const auto foul = Touch(7, Did::Dribble, {10, 23}, {10, 23}, Did::Foul, 3);
    const auto parried = [](Did action) { return Touch(9, action, {9, 25}, {9, 25}, Did::Save | Did::Parry, 9); };
    const auto rebound = Touch(9, Did::Parry, {9, 25}, {11, 25}, Did::Pass, 5);
    const auto cross = Touch(8, Did::Cross, {19, 25}, {9, 25}, Did::None, 9);
    const struct
    {
        const char* what;
        std::vector<PossessionPhase> touches;
        std::vector<int> kickers;
    } cases[] = {
        {"only the assist is shown", {PassTo(6, 2), PassTo(9), Shot(9, Did::Goal)}, {6, 9}},
        {"of two phases the second", {Shot(10, Did::GoalKick), PassTo(9), Shot(9, Did::Goal)}, {6, 9}},
        {"the recorded man has the rebound",
         {PassTo(9), parried(Did::Shoot), rebound, Shot(5, Did::Goal)},
         {6, 9, kKeeper, 5}},
        {"a header that is parried isn't skipped",
         {cross, parried(Did::Shoot | Did::Header), rebound, Shot(9, Did::Goal)},
         {8, 9, kKeeper, 9}},
        {"the scorer takes the penalty, not the fouler's number",
         {foul, Touch(10, Did::Shoot, {10, 26}, {10, 26}, Did::Goal, 3)},
         {10}},
        {"a foul outside the box is no penalty",
         {foul, Touch(7, Did::Dribble, {10, 23}, {10, 24}, Did::None, 7), Shot(7, Did::Goal)},
         {7}},
        {"a free kick is crossed from shooting range",
         {foul, Touch(8, Did::FreeKick | Did::Cross, {15, 23}, {9, 25}, Did::None, 9),
          Touch(9, Did::Shoot | Did::Header, {9, 25}, {9, 25}, Did::Goal, 9)},
         {8, 9}},
        {"a goal kick is pinched, so the highlight begins with it",
         {Shot(10, Did::GoalKick), Touch(0, Did::Pass, {10, 0}, {15, 3}, Did::Turnover, 9, 1),
          Shot(9, Did::Goal, {5, 25})},
         {kKeeper, 9}},
        {"a cross is claimed", {Touch(8, Did::Cross, {19, 25}, {10, 27}, Did::Save, 0)}, {8, kKeeper}},
        {"a shoot-out save", {Touch(4, Did::ShootoutPen, {10, 26}, {10, 26}, Did::Save, 4)}, {4, kKeeper}},
    };
    for (const auto& one : cases)
    {
        const Highlight move = Move(one.touches);
        const study::Viewing viewing = spectator.Watch(move);
        EXPECT_EQ(study::Survey().Add(move, viewing), "") << one.what;
        EXPECT_EQ(WhoKicked(viewing), one.kickers) << one.what;
    }
}

TEST_F(PitchHighlights, NobodyScoresFromOutOfRangeInOpenPlay)
{
    int goals = 0;
    for (const Highlight& move : RecordedMoves())
    {
        spectator.Start(move);
        if (match.state != EMatchState::PLAY || !move.LastTouch().TestOutcomeFlags(Did::Goal))
            continue;
        const Vector3 shot = spectator.Watch(move).contacts.back().ball * PitchView::metersToFeet;
        EXPECT_LT(DistanceToXZ(shot, Pitch::Goal(shot.z > 0 ? 1 : -1)), YARDS(26)) << "seed " << move.seed;
        ++goals;
    }
    EXPECT_GT(goals, 50);
}

TEST_F(PitchHighlights, WhoTakesASetPieceIsSeenBeforeHeStrikes)
{
    const auto foul = Touch(7, Did::Dribble, {10, 23}, {10, 23}, Did::Foul, 3);
    const auto header = Touch(9, Did::Shoot | Did::Header, {9, 25}, {9, 25}, Did::Goal, 9);
    for (const auto& touches :
         {std::vector{Touch(8, Did::Corner | Did::Cross | Did::Shoot | Did::Header, {0, 28}, {10, 26}, Did::Goal, 2)},
          {foul, Touch(8, Did::FreeKick | Did::Cross, {15, 23}, {9, 25}, Did::None, 9), header},
          {Touch(8, Did::FreeKick | Did::Shoot, {8, 23}, {8, 23}, Did::Goal, 8)},
          {foul, Touch(10, Did::Shoot, {10, 26}, {10, 26}, Did::Goal, 3)}})
        EXPECT_GT(spectator.Watch(Move(touches)).contacts.at(0).tick, 90) << study::Describe(touches);
}

TEST_F(PitchHighlights, TheViewIsToldWhatToShowAndAReplayIsCutShort)
{
    const Highlight move =
        Move({Touch(8, Did::Corner | Did::Cross | Did::Shoot | Did::Header, {0, 28}, {10, 26}, Did::Goal, 2, 1)});
    int celebrating = 0;
    const auto watch = [&](Listener& view) {
        match.hvqVisual = &view;
        match.Reset();
        Director::InitScript(match, move, 0);
        int events = 0;
        for (; !Director::requestEnd; events |= match.GetFrameEvents())
        {
            match.Update();
            match.UpdateVisual();
            celebrating += view.isLive && view.players[13].primary.anim->iState == AnimState::CELEBRATE;
        }
        return events;
    };
    Listener live, replay;
    replay.isLive = false;
    EXPECT_EQ(watch(live), 1 | 16 | 32 | 4096);
    const int liveTicks = match.iTotalTicks;
    EXPECT_EQ(watch(replay), 1 | 16 | 32);
    EXPECT_EQ(liveTicks - match.iTotalTicks, 200);

    EXPECT_EQ(live.said.front(), Commentary::CornerIntros);
    EXPECT_EQ(live.said.back(), Commentary::ShotScored);
    EXPECT_THAT(live.followed, ElementsAre(13));
    EXPECT_GT(celebrating, 200);
    EXPECT_THAT(live.nets, testing::AllOf(testing::Not(testing::IsEmpty()), testing::Each(1)));
    EXPECT_NEAR(live.ball.position.z, -54.2f, 1.2f);
}

TEST_F(PitchHighlights, ARecordThatShowsNothingEndsAtOnce)
{
    for (const auto& touches :
         {std::vector<PossessionPhase>{}, {PassTo(9)}, {Touch(7, Did::Dribble, {}, {}, Did::Foul)}})
        EXPECT_EQ(spectator.Watch(Move(touches)).ticks, 0);
    EXPECT_THAT(log, HasSubstr("seed 4711"));
}

TEST_F(PitchHighlights, MissingPlayersAreStoodInForAndStayOff)
{
    for (const auto& touches :
         {std::vector{PassTo(-1, -1), Shot(-1, Did::Goal)},
          {PassTo(9), Shot(9, Did::Goal)},
          {Touch(-1, Did::Corner | Did::Cross | Did::Shoot | Did::Header, {20, 28}, {10, 26}, Did::Goal, -1)},
          {Touch(-1, Did::FreeKick | Did::Shoot, {8, 23}, {8, 23}, Did::Goal, 40)}})
    {
        Highlight move = Move(touches);
        move.homeTeamPlayers[9] = move.awayTeamPlayers[1] = std::nullopt;
        const study::Viewing viewing = spectator.Watch(move);
        EXPECT_TRUE(viewing.endsInNet);
        EXPECT_THAT(viewing.scorer, testing::AllOf(testing::Gt(0), testing::Lt(11), testing::Ne(9)));
        EXPECT_TRUE(spectator.view.players[9].hidden);
        EXPECT_EQ(match.pPlayers[9].vPos.x, 900);
    }

    Highlight emptyGoal = Move({PassTo(9), Shot(9, Did::Corner)});
    emptyGoal.awayTeamPlayers[0].reset();
    EXPECT_FALSE(spectator.Watch(emptyGoal).wasInNet);
    EXPECT_FALSE(spectator.view.players[9].hidden);
}

TEST_F(PitchHighlights, OneThatStallsIsEndedWithItsSeed)
{
    spectator.Start(Move({PassTo(9), Shot(9, Did::Goal)}));
    match.pTeams[0].SetIdle();
    Play(Director::kLongestMove - 1);
    EXPECT_FALSE(Director::requestEnd);
    Play(1);
    EXPECT_TRUE(Director::requestEnd);
    EXPECT_THAT(log, HasSubstr("seed 4711 stalled"));
}

TEST_F(PitchHighlights, NonsenseIsPlayedWithoutHarm)
{
    std::mt19937 chance(1);
    const auto below = [&](int limit) { return static_cast<int>(chance() % limit); };
    const auto flags = [&] { return static_cast<Did>(1 << below(18) | (below(2) << below(18))); };
    for (int round = 0; round < 60; ++round)
    {
        Highlight move = Move({}, below(7));
        move.homeFormation = below(40) - 10;
        for (int touch = below(4); touch >= 0; --touch)
            move.touches.push_back({below(15) - 2, below(4) - 1, static_cast<std::uint8_t>(below(30)),
                                    static_cast<std::uint8_t>(below(40)), flags(),
                                    touch == 0 ? flags() | Did::Goal : flags(), static_cast<std::uint8_t>(below(256)),
                                    static_cast<std::uint8_t>(below(40)), below(15) - 2});
        for (int off = below(3) * below(12); off > 0; --off)
            (below(2) ? move.homeTeamPlayers : move.awayTeamPlayers)[below(11)].reset();
        spectator.Start(move);
        for (int tick = 0; tick < 500 && !Director::requestEnd; ++tick)
            spectator.Tick();
        EXPECT_LT(glm::length(spectator.view.ball.position), 100) << study::AsText(move);
    }
}

TEST_F(PitchHighlights, RestartsThatNoHighlightShowsCanBeTakenToo)
{
    const auto isTaken = [&](EMatchState state, Vector3 place, void (HVQTeam::*lineUp)()) {
        spectator.Start(Move({PassTo(9), Shot(9, Did::Goal)}));
        match.pBall.SetPosition(place);
        Referee::SetAwardPosition(place);
        for (HVQTeam& team : match.pTeams)
            team.SetFormation();
        Match::SetState(state);
        (match.pTeams[0].*lineUp)();
        for (int ticks = 900; ticks > 0 && match.state != EMatchState::PLAY; --ticks)
            spectator.Tick();
        Play(10);
        return match.state == EMatchState::PLAY && match.pBall.pBallPhys.fSpeedXZ > 0.1f;
    };
    EXPECT_TRUE(isTaken(EMatchState::NONE, {}, &HVQTeam::SetFormation)) << "kick-off";
    EXPECT_TRUE(isTaken(EMatchState::THROWIN, {114, 0, 60}, &HVQTeam::SetThrowIn));
    EXPECT_TRUE(isTaken(EMatchState::GOALKICK, Pitch::GoalKickSpot(1, -1), &HVQTeam::SetGoalKick))
        << "without a record";
}

TEST_F(PitchHighlights, OnlyWhomTheScriptDoesNotNeedStumblesOverAnOpponent)
{
    const auto stumbles = [&](int slot) {
        int falls = 0;
        for (int seed = 0; seed < 20; ++seed)
        {
            Highlight move = Move({PassTo(9), Shot(9, Did::GoalKick)});
            move.seed = 100 * seed;
            spectator.Start(move);
            HVQPlayer &defender = *match.pTeams[1].pPlayers[slot], &attacker = match.pPlayers[2];
            attacker.vPos = defender.vPos + Vector3(0, 0, -4 * attacker.fAttackDir);
            attacker.SetOff(attacker.team->iAttackDirFull, attacker.team->iAttackDirFull, 1.5f);
            defender.SetOff(defender.team->iAttackDirFull, defender.team->iAttackDirFull, 1.5f);
            for (int tick = 0; tick < 10; ++tick)
            {
                spectator.Tick();
                falls += defender.iAssign == Assign::FALL && defender.iAssTicks == 1;
            }
        }
        return falls;
    };
    EXPECT_THAT(stumbles(3), testing::AllOf(testing::Gt(1), testing::Lt(15))) << "now and then";
    EXPECT_EQ(stumbles(0), 0) << "the goalkeeper";
}

TEST_F(PitchHighlights, ASideKnowsWhomItMarksAndWhoStandsBetweenBallAndGoal)
{
    spectator.Start(Move({PassTo(9), Shot(9, Did::Goal)}));
    Play(1);
    HVQTeam& side = match.pTeams[1];
    const Vector3 goal = side.DefendingGoalPosition(), midfield{};
    EXPECT_EQ(side.GetPlayersGoalSideOf(goal.z - 30 * side.fAttackDir, 0, 1000), 0) << "behind the goal";
    EXPECT_GT(side.GetPlayersGoalSideOf(midfield.z, 0, 1000), side.GetPlayersGoalSideOf(midfield.z, 0, 1));
    EXPECT_GT(side.GetDefensiveLineDistance(midfield), side.GetDefensiveLineDistance(goal));

    HVQPlayer& marker = *side.pPlayers[3];
    marker.SetAssign(Assign::MARKING);
    HVQPlayer& man = marker.HisMan();
    man.pMarkedBy = &marker;
    EXPECT_TRUE(man.IsMarked());
    marker.SetAssign(Assign::DEFEND);
    EXPECT_FALSE(man.IsMarked());
}

TEST_F(PitchHighlights, AShootOutIsWatchedFromTheHalfwayLine)
{
    constexpr int kTaker = 4;
    for (Did outcome : {Did::Goal, Did::GoalKick, Did::Save})
    {
        spectator.Watch(Move({Touch(kTaker, Did::ShootoutPen, {10, 26}, {10, 26}, outcome, kTaker)}, 5));
        for (const HVQPlayer& player : match.pPlayers)
            if (!player.IsKeeper() && player.Figure() != kTaker)
            {
                EXPECT_LT(std::abs(player.vPos.z), 3) << player.Figure();
            }
    }
    spectator.view.isLastKick = true;
    const std::tuple<Did, int, int> lastKicks[] = {{Did::Goal, 0, kTaker}, {Did::GoalKick, 1, 0}, {Did::Save, 1, 0}};
    for (const auto& [outcome, winners, hero] : lastKicks)
    {
        spectator.Watch(Move({Touch(kTaker, Did::ShootoutPen, {10, 26}, {10, 26}, outcome, kTaker)}, 5));
        const HVQTeam& side = match.pTeams[winners];
        const Vector3 place = side.pPlayers[hero]->vPos;
        EXPECT_EQ(
            std::ranges::count_if(
                side.Outfield(), [&](const HVQPlayer* player) { return DistanceToXZ(player->vPos, place) < YARDS(5); }),
            10)
            << "the side that has won runs to its scorer or its goalkeeper";
    }
}

TEST_F(PitchHighlights, WhoSideStepsDoesNotSlide)
{
    constexpr int kFigure = 5;
    HVQPlayer& player = match.pPlayers[kFigure];
    for (float toBall : {0.0f, 30.0f, 65.0f, 110.0f, 160.0f}) // degrees from the way that he goes
    {
        spectator.Start(Move({PassTo(9), Shot(9, Did::Goal)}));
        for (HVQTeam& team : match.pTeams)
            team.SetIdle();
        player.vPos = {-20, 0, -60};
        player.SetAssign(Assign::TEST);
        HVQEngine::Test::arrowKeys = 1;
        float slide = 0;
        int planted = 0;
        for (int tick = 0; tick < 150; ++tick)
        {
            match.pBall.SetPosition(player.vPos + DirToVec(static_cast<int>(toBall * DIRHALF / 180), 90));
            const figure::Body before = spectator.BodyOf(kFigure);
            spectator.Tick();
            const figure::Body now = spectator.BodyOf(kFigure);
            for (figure::Joint toe : {figure::LeftToeBase, figure::RightToeBase})
                if (tick > 60 && std::max(now.at[toe].y, before.at[toe].y) < 0.026f)
                {
                    slide += DistanceToXZ(now.at[toe], before.at[toe]) * 60;
                    ++planted;
                }
        }
        HVQEngine::Test::arrowKeys = 0;
        EXPECT_GT(player.fSpeed, 0.4f) << toBall;
        EXPECT_GT(planted, 15) << toBall;
        EXPECT_LT(slide / planted, 0.15f) << "metres a second, at " << toBall;
    }
}

TEST_F(PitchHighlights, AtTheWhistleEverybodyWalksToTheTunnel)
{
    spectator.Watch(Move({Touch(8, Did::Cross, {19, 25}, {10, 27}, Did::Save, 0)}));
    Director::SetTeamDataFromHighlight(Move({}));
    Match::SetState(EMatchState::WALKOFF);
    for (int tick = 0; tick < 5400; ++tick)
        match.Update();
    match.UpdateVisual();
    for (const PitchView::Figure& figure : spectator.view.players)
        EXPECT_LT(glm::distance(figure.position, spectator.view.toTunnel[0]), 2);
    EXPECT_EQ(spectator.view.ball.heldBy, -1);
}
