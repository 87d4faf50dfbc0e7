#include "driven_test.h"
#include "engine/core/log.h"
#include "match/day/match_day_controller.h"
#include "presentation/highlights/goal_nets.h"
#include "presentation/highlights/highlight_viewer.h"
#include "presentation/highlights/hvq_visual_3d.h"
#include "test_folders.h"
#include "tools/pitch/study/spectator.h"

#include <fstream>
#include <set>

namespace
{
using MatchEvent = HighlightViewer::MatchEvent;
using Phase = HVQVisual3D::HLPhase;

constexpr float kFrame = 1.0f / 30;

std::vector<Highlight> RecordedMoves()
{
    return study::ReadHighlights(engine::Files::ShippedFolder().parent_path() / "tests/pitch/highlights.txt");
}

class Highlights : public DrivenTest
{
protected:
    ~Highlights() override { space::Driver::Trust(); }

    void KickOff()
    {
        Play("career manager\n do match-day friendly\n push #advance until @ActiveMatch_Panel\n wait 0.5");
    }
    /// The log of the next goal. The match has been handed back.
    Highlight NextGoal()
    {
        Play("do match-lead 9\n quick do highlight goal");
        const Highlight goal = *MatchTouch::currentHighlight;
        Play("wait 0.5\n tap #advance");
        return goal;
    }
    /// As if the match had just brought it.
    bool Show(const Highlight& move, MatchEvent event = MatchEvent::Goal)
    {
        MatchTouch::currentHighlight = std::make_shared<Highlight>(move);
        return Viewer().ShowShotHighlight([this] { ++handedBack; }, event, TodaysMatch().Side(0)._activePlayers[9]);
    }
    static HighlightViewer& Viewer() { return HighlightViewer::Get(); }
    static void Watch(int frames)
    {
        for (int frame = 0; frame < frames; ++frame)
            Viewer().Update(kFrame);
    }

    int handedBack = 0;
};
}

TEST_F(Highlights, HandTheMatchBackExactlyOnceWheneverAndHoweverTheyAreSkipped)
{
    KickOff();
    const Highlight goal = NextGoal();
    EXPECT_FALSE(TodaysMatch().GetEngine()->IsPaused());

    std::set<Phase> skippedIn;
    for (int frames = 0, isOver = false; !isOver; frames += 13)
        for (const bool stepByStep : {false, true})
        {
            handedBack = 0;
            ASSERT_TRUE(Show(goal));
            Watch(frames);
            isOver = handedBack > 0;
            skippedIn.insert(Viewer().Visual()->phase);
            for (int press = 0; press < 3; ++press) // the move, the manager, the replay
            {
                stepByStep ? Viewer().SkipReplay() : Viewer().Finish();
                Watch(1);
            }
            EXPECT_EQ(handedBack, 1) << "after " << frames << " frames";
            Viewer().SkipReplay();
            Watch(5);
            EXPECT_EQ(handedBack, 1);
        }
    EXPECT_THAT(skippedIn, testing::ElementsAre(Phase::Highlight, Phase::ManagerReaction, Phase::HighlightReplay1));
}

TEST_F(Highlights, ShowTheBallInTheNetInTheMinuteUnderWhichTheGoalIsListed)
{
    KickOff();
    MatchEngine& match = *TodaysMatch().GetEngine();
    std::vector<Highlight> goals = RecordedMoves();
    std::erase_if(goals, [](const Highlight& move) {
        return !move.LastTouch().TestOutcomeFlags(MatchTouch::Flags::Goal) ||
               move.touches.front().TestActionFlags(MatchTouch::Flags::ShootoutPen);
    });
    ASSERT_GT(goals.size(), 20u);
    for (int i = 0; i < 20; ++i)
        for (const bool isReplay : {false, true})
        {
            const int tick = match._matchTicks = 370 + i % 10;
            MatchTouch::highlights.clear();
            if (isReplay)
            {
                MatchTouch::currentHighlight = std::make_shared<Highlight>(goals[i]);
                MatchTouch::highlights.push_back(MatchTouch::currentHighlight);
                MatchTouch::currentHighlight->matchTick = tick - 10;
                ASSERT_TRUE(Viewer().ShowReplay([] {}));
            }
            else
                ASSERT_TRUE(Show(goals[i]));
            const auto score = [] { return Viewer().GetCaptions().homeScore + Viewer().GetCaptions().awayScore; };
            const auto minute = [] { return *Viewer().GetCaptions().clock / 60 + 1; };
            const int before = score();
            while (Viewer().IsShowing() && score() == before)
                Watch(1);
            EXPECT_EQ(minute(), 38) << "goal " << i << (isReplay ? " again" : "");
            while (Viewer().IsShowing() && Viewer().GetCaptions().named)
                Watch(1);
            EXPECT_EQ(minute(), 38) << "as long as the scorer is named";
            Viewer().Finish();
        }
}

TEST_F(Highlights, ShowNothingButFacesThatTheDriverHasNotMetWhileTheSideWasPicked)
{
    using space::Rehearsal;
    std::set<std::string> known;
    Rehearsal::Hold(true);
    Play("career manager\n do match-day friendly\n until @TeamSelection_Panel");
    for (int round = 0; round < 30; ++round, Play("wait 0.1"))
        for (; !Rehearsal::IsOver(); Rehearsal::Done())
            known.insert(Rehearsal::Next().items.back().material.texture.picture);
    Play("push #advance until @ActiveMatch_Panel\n do match-lead 9\n quick do highlight goal");
    while (Viewer().IsShowing())
    {
        const std::optional<space::Shot> picture = Viewer().Picture(1.6f);
        ASSERT_TRUE(picture);
        for (const space::Shot::Item& item : picture->items)
            if (const std::string& texture = item.material.texture.picture;
                texture.find("face:") && texture.find("back-of-head:"))
            {
                ASSERT_TRUE(known.contains(texture)) << texture;
            }
        Watch(1);
    }
    Rehearsal::Hold(false);
}

TEST_F(Highlights, AnswerWhoeverStillWaitsAndNeverShowAGoalThatDidNotCount)
{
    KickOff();
    Highlight move = NextGoal();
    EXPECT_FALSE(Show(move, MatchEvent::SavedShot));
    ASSERT_TRUE(Show(move));

    MatchTouch::currentHighlight->touches.back().outcome = MatchTouch::Flags::Corner;
    int afterParry = 0;
    ASSERT_TRUE(Viewer().ShowSaveParryHighlight([&] { ++afterParry; }));
    EXPECT_EQ(handedBack, 1);
    while (afterParry == 0)
    {
        ASSERT_EQ(Viewer().Visual()->phase, Phase::Highlight) << "a parry has no replay";
        Watch(1);
    }
    EXPECT_EQ(handedBack, 1);
}

TEST_F(Highlights, GiveWayToTheMatchInTwoDimensionsWhenTheDriverRefuses)
{
    KickOff();
    Play("do match-lead 9\n do highlight goal");
    space::Driver::Refuse("it is a test");
    Play("wait 0.5\n miss @HighlightPanel\n until #scorerName\n see @ActiveMatch_Panel");
    Play("tap #advance\n tap #advance\n miss @HighlightPanel\n see Full time");
}

TEST_F(Highlights, GiveWayAndSaySoOnceWhenAFileIsDamaged)
{
    using engine::Files;
    const TemporaryFolder folder;
    const Files::Path shipped = Files::ShippedFolder(), damaged = folder.Path();
    for (const auto& entry : std::filesystem::directory_iterator(shipped))
        std::filesystem::create_symlink(entry, damaged / entry.path().filename());
    Files::UseShippedFolder(damaged);
    int complaints = 0;
    for (const Files::Path file : {"pitch/HVQ/TACTICS/Frm_442", "3DAssets/Ball.glb"})
    {
        Play("career manager");
        std::filesystem::create_directories((damaged / file).parent_path());
        std::ofstream(damaged / file) << "as it should be, but not for long";
        engine::Log::SetTap(
            [&](auto, std::string_view line) { complaints += line.find(file.filename().string()) != line.npos; });

        Play("expect-error Frm_442\n do match-day friendly\n push #advance until @ActiveMatch_Panel\n do match-lead 9");
        Play("push #dismissAdvice until #scorerName\n miss @HighlightPanel\n tap #advance\n tap #advance\n see Full "
             "time");
        EXPECT_EQ(std::exchange(complaints, 0), 1) << file;
        EXPECT_EQ(space::Driver::Works(), file.stem() != "Ball") << "what is wrong with the pitch may be mended";
        engine::Log::SetTap({});
        std::filesystem::remove(damaged / file);
    }
    Files::UseShippedFolder(shipped);
}

TEST_F(Highlights, KeepTheBallAndTheManOnItInThePictureOfEveryCameraAndLargeEnough)
{
    using enum ECamModes;
    constexpr ECamModes kCameras[] = {TV_STANDARD, TV_ALT,    TV_ALT2,    TOPDOWN,       TOPDOWN_LP,
                                      SIDE_LP,     ABOVEGOAL, BEHINDGOAL, SHOOTER_BEHIND};
    constexpr glm::vec2 kTelephones[] = {{360, 640}, {800, 360}};
    const std::vector<Highlight> moves = RecordedMoves();
    HVQVisual3D view({}, 1);
    for (std::size_t i = 0; i < 4 * std::size(kCameras); ++i)
    {
        view.StartHighlight(moves.at(7 * i), false);
        const ECamModes mode = kCameras[i % std::size(kCameras)];
        view.hlCameras.CameraSetType(mode, true);
        while (!view.Update(0.05f, 1) && view.hlCameras.Mode() == mode && !(view.GetFrameEvents() & 1))
            for (const glm::vec2 pixels : kTelephones)
            {
                SCOPED_TRACE(fmt::format("move {}, camera {}, {} wide", 7 * i, static_cast<int>(mode), pixels.x));
                const float aspect = pixels.x / pixels.y;
                const space::Camera camera = view.hlCameras.LensFor(aspect).AsCamera();
                const auto seen = [&](glm::vec3 at) { return camera.InPicture(at, aspect).value_or(glm::vec2(9)); };
                const auto isSeen = [&](glm::vec3 at) {
                    return std::max(std::abs(seen(at).x), std::abs(seen(at).y)) < 1;
                };
                ASSERT_TRUE(isSeen(view.ball.position));
                for (const HVQVisual3D::Figure& man : view.players)
                    if (glm::distance(man.position, view.ball.position) < 1)
                    {
                        const glm::vec3 head = man.position + glm::vec3(0, 1.8f, 0);
                        ASSERT_TRUE(isSeen(man.position) && isSeen(head));
                        const glm::vec3 beside = man.position + camera.rotation * glm::vec3(0, 1.8f, 0);
                        ASSERT_GT((seen(beside).y - seen(man.position).y) * pixels.y / 2, 20) << "pixels";
                    }
            }
    }
}

TEST_F(Highlights, ShowTheGoalAndAnOpenBallBeforeASetPiece)
{
    using enum HVQEngine::EMatchState;
    constexpr float kWide = 800 / 360.0f;
    const std::vector<Highlight> moves = RecordedMoves();
    HVQVisual3D view({}, 1);
    std::map<HVQEngine::EMatchState, int> seen;
    for (const Highlight& move : moves)
    {
        view.StartHighlight(move, false);
        const HVQEngine::EMatchState state = HVQEngine::Match::GetState();
        if (state != CORNER && state != FREEKICK && state != PENALTY)
            continue;
        ++seen[state];
        view.hlCameras.CameraSetType(ECamModes::TV_STANDARD, true);
        const glm::vec3 ball = view.ball.position, goal{0, 1, std::copysign(52.7f, ball.z)};
        const std::optional<glm::vec2> at = view.hlCameras.LensFor(kWide).AsCamera().InPicture(goal, kWide);
        EXPECT_TRUE(at && std::abs(at->x) < 1 && std::abs(at->y) < 1) << "seed " << move.seed;
        for (const HVQVisual3D::Figure& man : view.players)
            EXPECT_FALSE(state == FREEKICK && man.position.x > ball.x + 0.3f && glm::distance(man.position, ball) < 2)
                << move.seed;
        view.hlCameras.CameraSetType(ECamModes::BEHINDGOAL, true);
        const space::Camera behind = view.hlCameras.LensFor(kWide).AsCamera();
        const auto across = [&](glm::vec3 place) { return behind.InPicture(place, kWide).value().x; };
        const glm::vec3 keeper = view.players[11 * (1 - view.Outcome().team)].position;
        EXPECT_FALSE(state == PENALTY && std::abs(across(ball) - across(keeper)) < 0.15f) << move.seed;
    }
    EXPECT_EQ(seen.size(), 3u);
}

TEST_F(Highlights, ShowAScorersFaceWithNoOpponentBeforeIt)
{
    const std::vector<Highlight> moves = RecordedMoves();
    HVQVisual3D view({}, 1);
    int frames = 0, fromTheFront = 0;
    for (const Highlight& move : moves)
    {
        if (!view.StartHighlight(move, false) || !view.Outcome().isGoal)
            continue;
        const int side = view.Outcome().team;
        const HVQVisual3D::Figure& scorer = view.players[11 * side + view.Outcome().playerFinal];
        while (!view.Update(0.05f, 1))
        {
            if (view.hlCameras.Mode() != ECamModes::CELEBRATION)
                continue;
            const glm::vec3 camera = view.hlCameras.LensFor(1.6f).position, toCamera = camera - scorer.position;
            const glm::vec3 faces = space::Turned(scorer.heading) * space::kAhead;
            ++frames;
            fromTheFront += glm::dot(faces, glm::normalize(toCamera)) > 0.5f;
            for (int other = 11 * (1 - side); other < 11 * (2 - side); ++other)
            {
                const glm::vec3 way = view.players[other].position - scorer.position;
                const float ahead = glm::dot(way, toCamera) / glm::length(toCamera);
                const bool isBetween = ahead > 1 && ahead < 8 && glm::length(way) < ahead * 1.05f;
                EXPECT_FALSE(isBetween && !view.players[other].hidden) << "seed " << move.seed;
            }
        }
    }
    EXPECT_GT(frames, 1000);
    EXPECT_GT(fromTheFront, 0.7f * frames);
}

TEST_F(Highlights, CutToTheGoalForTheFinishOfAReplay)
{
    HVQVisual3D view({}, 1);
    view.SetGraphicsLevel(0);
    view.bShowReplaysAndManagerReaction = true;
    int cuts = 0, moves = 0;
    for (const Highlight& move : RecordedMoves())
    {
        if (++moves > 100)
            break;
        std::set<ECamModes> cameras;
        for (view.StartHighlight(move, false); !view.Update(0.05f, 1);)
            if (const ECamModes mode = view.hlCameras.Mode(); view.IsReplayShowing() && cameras.insert(mode).second)
                if (mode == ECamModes::ABOVEGOAL || mode == ECamModes::BEHINDGOAL)
                {
                    EXPECT_EQ(HVQEngine::Director::GetTouchRemainingCount(), 1) << "seed " << move.seed;
                    cuts += cameras.size() == 2;
                }
    }
    EXPECT_GT(cuts, 3);
}

TEST(GoalNets, BulgeBehindTheBallStayOnTheirFrameAndSwingBack)
{
    space::Object pitch;
    GoalNets nets(pitch);
    space::Object &net = pitch.Get("GoalR").Get("Net"), &other = pitch.Get("GoalL").Get("Net");
    const space::SharedMesh atRest = net.mesh;
    const auto bulge = [&](bool atThePosts) {
        float most = 0;
        for (std::size_t i = 0; i < atRest->vertices.size(); ++i)
            if (const glm::vec3 knot = atRest->vertices[i].position; (knot.z > -0.01f) == atThePosts)
                most = std::max(most, knot.z - net.mesh->vertices[i].position.z);
        return most;
    };
    const auto wait = [&](int ticks) {
        for (int tick = 0; tick < ticks; tick += 2)
            nets.Update(2);
    };
    nets.SetGoal(0, {2, 1, 55.2f}, {0, 0, 1.2f});
    wait(12);
    EXPECT_GT(bulge(false), 0.5f);
    EXPECT_LT(bulge(true), 0.01f);
    EXPECT_EQ(other.mesh, atRest);
    wait(120);
    EXPECT_LT(bulge(false), 0.15f);
}

TEST(HighlightsCommentary, FitsTheScoreAndSaysEveryLineBeforeItRepeatsOne)
{
    using enum HighlightsCommentary::PostGoal;
    const std::tuple<int, int, int, HighlightsCommentary::PostGoal> goals[] = {
        {1, 0, 0, PostGoalHomeTeamScoresFirstGoal}, {2, 1, 1, PostGoalLosingTeamScoresAndIsNowlosingby1or2goals},
        {1, 1, 1, PostGoalAwayTeamDrawsLevel},      {0, 2, 1, PostGoalAwayTeamGoesAheadBy2orMore},
        {1, 2, 1, PostGoalAwayTeamGoesAheadBy1},
    };
    for (const auto& [home, away, side, cue] : goals)
        EXPECT_EQ(HighlightsCommentary::AfterGoal(home, away, side), cue) << home << "-" << away;

    HighlightsCommentary commentary;
    std::array<std::vector<SFX>, 2> rounds;
    for (std::vector<SFX>& said : rounds)
        for (int line = 0; line < 10; ++line)
            said.push_back(commentary.LineFor(HVQEngine::Commentary::ShotSaved));
    EXPECT_EQ(std::set(rounds[0].begin(), rounds[0].end()).size(), 10u);
    EXPECT_THAT(rounds[1], testing::UnorderedElementsAreArray(rounds[0]));
    EXPECT_NE(rounds[1], rounds[0]);
}
