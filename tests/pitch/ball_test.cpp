#include "pitch/ball/ball_look_up.h"
#include "pitch/ball/ball_player.h"
#include "pitch/on_the_pitch.h"

using PitchBall = OnThePitch;

// Saved highlights are only a seed: the streams and the flight may never change unnoticed.
TEST_F(PitchBall, ChanceAndFlightAreWhatReplaysRelyOn)
{
    iRndSeed = {};
    EXPECT_EQ(Rand_Get(0), 1013904223);
    EXPECT_EQ(Rand_GetFloatOne(1), 48077 / 65536.0f);
    EXPECT_EQ(Rand_GetRange(2, 0), 0);
    EXPECT_EQ(Rand_GetSeed(2), 1013904223) << "an empty range still draws";

    BallPhys ball{.vPosition = {0, 10, 0}};
    int ticks = 0;
    for (; !ball.iBounced; ++ticks)
        ball.Update();
    EXPECT_EQ(ticks, 48);
    EXPECT_NEAR(ball.vVelocity.y, 0.283f, 0.001f);
}

TEST_F(PitchBall, AShuffledListKeepsAllThatItHad)
{
    std::array<int, 8> order = {0, 1, 2, 3, 4, 5, 6, 7};
    const std::array<int, 8> sorted = order;
    UMaths::iRndSeed[UMaths::kPlayStream] = 1;
    UMaths::Rand_ShuffleRange(UMaths::kPlayStream, order, 0);
    EXPECT_EQ(order, sorted);
    UMaths::Rand_ShuffleRange(UMaths::kPlayStream, order, 20);
    EXPECT_NE(order, sorted);
    std::ranges::sort(order);
    EXPECT_EQ(order, sorted);
}

TEST_F(PitchBall, GoesWhereThePredictionAndTheTablesSay)
{
    for (float distance : {50.0f, 80.0f, 120.0f})
    {
        spectator.Start(Move({PassTo(9), Shot(9, Did::Goal)}));
        HVQPlayer &crosser = match.pPlayers[6], &receiver = match.pPlayers[9];
        match.pBall.SetPosition(crosser.vPos = {distance / 2, 0, 140});
        receiver.vPos = {-distance / 2, 0, 128};
        match.pBall.Cross(crosser, 1);

        const Vector3 foreseen = match.pBallQ.IterateTime(200).vPosition;
        EXPECT_LT(DistanceToXZ(match.pBallQ.GetHeadHeight().vPos, match.pBall.vPassTarget), 4) << distance;
        for (int tick = 0; tick < 200; ++tick)
            match.pBall.pBallPhys.Update();
        EXPECT_EQ(Match::GetBallPosition(), foreseen);
    }

    BallPhys roll{.vVelocity = {0, 0.052f, BallLookUp::LookUpStop(30)}};
    for (int tick = 0; tick < 500; ++tick)
        roll.Update();
    EXPECT_NEAR(roll.vPosition.z, 30, 3);
}

TEST_F(PitchBall, ALongShotBendsRoundTheKeeperWithTheInsideOfTheFoot)
{
    for (int period : {1, 2})
        for (int foot : {0, 1})
        {
            spectator.Start(Move({Shot(9, Did::Goal, {10, 23})}, period));
            HVQPlayer& shooter = match.pPlayers[9];
            const float end = shooter.fAttackDir;
            shooter.iPreferredFoot = foot;
            shooter.vPos = {0, 0, (Pitch::GetTop() - YARDS(24)) * end};
            shooter.CacheValues();
            match.pBall.SetPosition(shooter.vPos);
            match.pBall.Shoot(shooter, shooter.iDir, false);

            BallPhys ball = Match::GetBallPhys();
            const int start = VecToDir(ball.vVelocity);
            const float mph = glm::length(ball.vVelocity) / MPHtoFPF(1);
            EXPECT_TRUE(mph > 76 && mph < 87) << mph; // no matter how far out
            while (ball.vPosition.z * end < Pitch::GetTop())
                ball.Update();
            EXPECT_LT(std::abs(ball.vPosition.x), Pitch::kPost);
            EXPECT_LT(ball.vPosition.y, Pitch::kCrossbar);
            const float degrees = AngleDiff(VecToDir(ball.vVelocity), start) * 180.0f / DIRHALF;
            EXPECT_GT(foot == 0 ? degrees : -degrees, 5) << "at the end " << end << " with foot " << foot;
        }
}

TEST_F(PitchBall, APlayerKnocksItOnForHimselfOrIntoTheBoxForAnybody)
{
    spectator.Start(Move({PassTo(9), Shot(9, Did::Goal)}));
    HVQPlayer& player = match.pPlayers[8];
    player.SetOff(0, 0, 2);
    match.pBall.SetPosition(player.vPos + Vector3(0, 0, 1));
    BallPlayer::BP_KnockAhead(player, match.pBall);
    const float pace = MagnitudeXZ(player.vVel);
    const auto lead = [&](int ticks) {
        return Match::GetBallQ().IterateTime(ticks).vPosition.z - player.vPos.z - pace * ticks;
    };
    EXPECT_GT(lead(15), 2);
    EXPECT_LT(lead(90), 0) << "he catches it up";

    player.vPos = {100, 0, 140};
    match.pBall.SetPosition(player.vPos);
    player.bAccel = true;
    match.pBall.Ball_IntoBox(player);
    Match::GetBallQ().IterateTime(200);
    EXPECT_LT(DistanceToXZ(Match::GetBallQ().GetHeadHeight().vPos, Pitch::PenaltySpot(1)), YARDS(8));
}

TEST_F(PitchBall, TheRefereeJudgesEveryWayOut)
{
    using enum EAward;
    const struct
    {
        const char* what;
        Vector3 from, velocity;
        int lastTouch;
        Did recorded;
        EAward award;
        bool isInNet;
    } cases[] = {
        {"over the line", {3, 2, 170}, {0, 0, 1.5f}, 9, Did::Goal, RAW_GOAL, true},
        {"off a defender", {3, 2, 170}, {0, 0, 1.5f}, 13, Did::Goal, RAW_OWNGOAL, true},
        {"on to the roof", {0, 12, 174.5f}, {0, -0.2f, 0.1f}, 9, Did::Goal, RAW_GOALKICK, false},
        {"into the side netting", {16, 2, 174.3f}, {-1, 0, 0.1f}, 9, Did::Goal, RAW_GOALKICK, false},
        {"wide off a defender", {30, 0, 170}, {0, 0, 1}, 13, Did::Corner, RAW_CORNER, false},
        {"into touch", {110, 0, 20}, {1, 0, 0}, 9, Did::GoalKick, RAW_THROW, false},
        {"a goal that never was", {3, 2, 170}, {0, 0, 1.5f}, 9, Did::GoalKick, RAW_GOALKICK, true},
    };
    for (const auto& one : cases)
    {
        spectator.Start(Move({Shot(9, one.recorded)}));
        for (HVQTeam& team : match.pTeams)
            team.SetIdle();
        Referee::pLastAward = {};
        match.pBall.SetPosition(one.from);
        Match::GetBallPhys().vVelocity = one.velocity;
        Match::LetLoose(match.pPlayers[one.lastTouch], EBallAction::DEFLECT, 0);
        Play(30);
        EXPECT_EQ(Referee::pLastAward.type, one.award) << one.what;
        EXPECT_EQ(match.pBall.bInGoal, one.isInNet) << one.what;
    }
    EXPECT_THAT(log, testing::HasSubstr("Shouldn't have scored!"));
}
