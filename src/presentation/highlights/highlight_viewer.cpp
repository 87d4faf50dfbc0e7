/*
 * Runs the 3D highlights of a match: it builds an HVQVisual3D for today's occasion, starts live
 * moves or replays on it, and turns what happens there into captions, a clock and sounds.
 * WithVisual drops the visual when something throws, so tHVQVisual may be null afterwards.
 * StartHighlight and ShowReplay keep a callback; Update then advances the visual, passes its
 * events to React and at the end calls Finish, which answers the callback. isReplayMode tells
 * whether scores and times come from the recorded moves or from the running MatchEngine.
 */
#include "presentation/highlights/highlight_viewer.h"

#include "career/desk/daily_login.h"
#include "competitions/competition_manager.h"
#include "engine/core/guard.h"
#include "engine/scene/stage.h"
#include "engine/space/shot.h"
#include "engine/storage/settings.h"
#include "finance/finance_controller.h"
#include "match/day/match_day_controller.h"
#include "presentation/highlights/hvq_visual_3d.h"
#include "presentation/sound/sound_manager.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

namespace
{
// The ten ticks of a move make one minute on the match clock.
constexpr int kSecondsOfATick = 6, kTicksOfAMove = 10;

/// The second at which the clock starts for a move that ended at that tick. The ball goes in, and the scorer is
/// cheered, in the minute under which his goal is listed.
int StartOfMove(int lastTick)
{
    constexpr int kRunUp = 10, kMoveAndCheer = 15;
    // Tick 125 is second 750, in the minute from 720, so the clock starts at 740. Tick 120 is
    // second 720 and starts right there, as 710 would fall in the minute before.
    const int second = std::max(lastTick, 0) * kSecondsOfATick, minute = second - second % 60;
    return std::clamp(second - kRunUp, minute, minute + 60 - kMoveAndCheer);
}

Occasion::Manager ManagerOf(const Club& club)
{
    // With a football role the user takes the place of his own club's manager on the staff.
    if (&club == MyClub() && IsFootballRole(User().userRole))
        return {User()._avatar, &club};
    // A club with no manager on its staff yields avatar 0.
    const Staff* manager = club.GetStaffMember(StaffType::Manager);
    return {manager ? manager->_avatarID : 0, &club};
}

/// Whoever pays the user's club, for a board or for anything else.
std::vector<int> AdvertisersOf(const Club& club)
{
    std::vector<int> companies;
    const FinanceController& accounts = *club._financeController;
    const auto add = [&](int company) {
        if (company != FinanceController::kNoSponsor && std::ranges::find(companies, company) == companies.end())
            companies.push_back(company);
    };
    std::ranges::for_each(accounts._stadiumAdvertisingIds, add);
    std::ranges::for_each(accounts._sponsorshipIds, add);
    return companies;
}

/// A final is played in the largest ground there is, and on a weekday the floodlights are on. Where the hosts take the
/// gate, it is filled as their own would be.
Occasion TodaysOccasion()
{
    const MatchDay_Controller& day = TodaysMatch();
    Fixture& match = day.GetFixture();
    const Club& hosts = day.GetClub(0);
    // No host means a final here; the club called hosts is then merely team 0, and lends neither
    // its tiers nor its advertisers.
    const bool isFinal = !CompetitionManager::GetHost(match);
    const int stadiumTier = isFinal ? Club::GetMaxStadiumTier() : hosts.GetStadiumTier();
    const int seatingTier = isFinal ? Club::GetMaxSeatingTier() : hosts.GetSeatingTier();
    const bool isShared = CompetitionManager::GetRevenueType(match) == RevenueType::Neutral;
    const int capacity = isShared ? Club::GetCapacity(stadiumTier, seatingTier) : hosts.GetCapacity(true);
    const int weekday = DateManager::gameDate.Weekday();
    const bool isNight = weekday != Saturday && weekday != Sunday;
    // Tiers become indices by taking one off. An attendance of 15000 in 20000 places gives a
    // density of 0.75, and the lower limit of 1 avoids a division by zero. The user's manager
    // comes first, whereas the kits go by side.
    return {.ground = {stadiumTier - 1, seatingTier - 1, isNight},
            .crowdDensity = std::clamp(float(match.GetAttendance(false)) / std::max(capacity, 1), 0.0f, 1.0f),
            .kits = {day.Kit(0), day.Kit(1)},
            .managers = {ManagerOf(day.GetClub(day.UsersTeam())), ManagerOf(day.GetClub(1 - day.UsersTeam()))},
            .advertisers = &hosts == MyClub() && !isFinal ? AdvertisersOf(hosts) : std::vector<int>()};
}

/// He may have been taken off since.
Player* FinisherOf(const Highlight& move, const HVQEngine::HighlightData& finish)
{
    const auto& who = (finish.team == 0 ? move.homeTeamPlayers : move.awayTeamPlayers).at(finish.playerFinal);
    const MatchSquad& side = TodaysMatch().Side(finish.team);
    // Players are matched by ID, since the move holds records of its own; an empty slot or a
    // missing record matches nobody.
    const auto among = [&](const auto& players) -> Player* {
        const auto found = std::ranges::find_if(
            players, [&](const Player* player) { return player && who && player->_pID == who->playerID; });
        return found == players.end() ? nullptr : *found;
    };
    Player* onThePitch = among(side._activePlayers);
    return onThePitch ? onThePitch : among(side._reserves);
}
}

HighlightViewer& HighlightViewer::Get()
{
    static engine::Ref<HighlightViewer> viewer;
    if (!viewer)
        viewer = engine::Stage::Root().AddChild("Highlight Viewer").Add<HighlightViewer>();
    return *viewer;
}

HighlightViewer::HighlightViewer() = default;
HighlightViewer::~HighlightViewer() = default;

int HighlightViewer::GraphicsLevel()
{
    return std::clamp(engine::Settings::GetInt(DailyLogin::graphicsSettingsKey, 1), 0, kLowGraphics);
}

void HighlightViewer::InitialiseVisual()
{
    WithVisual([](HVQVisual3D&) {});
}

// Builds the visual if there is none, lends it to `use` and returns true once that is done.
// Without a working driver, after an earlier failure or on an exception, it drops the visual and
// returns false. Callers must therefore not hold on to the reference, and must check the result or
// tHVQVisual before they go on.
bool HighlightViewer::WithVisual(const std::function<void(HVQVisual3D&)>& use)
{
    try
    {
        if (space::Driver::Works() && !_hasFailed)
        {
            if (!tHVQVisual)
                BuildVisual();
            use(*tHVQVisual);
            return true;
        }
    }
    catch (const space::DamagedModel& damage)
    {
        // A damaged model is reported to the driver, whereas any other exception sets _hasFailed,
        // which keeps later calls from trying again.
        space::Driver::Refuse(damage.what());
    }
    catch (...)
    {
        engine::LogCaught(std::source_location::current());
        _hasFailed = true;
    }
    tHVQVisual.reset();
    return false;
}

/// While the pages before a match are read.
void HighlightViewer::Step()
{
    if (tHVQVisual && !IsShowing())
        WithVisual([this](HVQVisual3D& visual) {
            visual.scenery.Rehearse(visual, _matchEngine ? MatchTouch::currentHighlight.get() : nullptr);
        });
}

void HighlightViewer::BuildVisual()
{
    // The fixture's ID is the seed, so that the same match draws the same numbers. It must be set
    // before Next is called.
    _chance.Seed(TodaysMatch().GetFixture()._gameID);
    tHVQVisual = std::make_unique<HVQVisual3D>(TodaysOccasion(), _chance.Next());
    tHVQVisual->usersTeam = TodaysMatch().UsersTeam();
    tHVQVisual->SetGraphicsLevel(GraphicsLevel());
    tHVQVisual->StartIntro();
}

std::optional<space::Shot> HighlightViewer::Picture(float aspect)
{
    std::optional<space::Shot> picture;
    if (tHVQVisual && tHVQVisual->scenery.Ground())
        WithVisual([&](HVQVisual3D& visual) { picture = visual.Picture(aspect); });
    return picture;
}

void HighlightViewer::CreateCrowd(bool halfOfIt)
{
    WithVisual([&](HVQVisual3D& visual) {
        visual.SetGraphicsLevel(GraphicsLevel());
        visual.scenery.ShowCrowd(halfOfIt ? MatchScenery::Crowd::Half : MatchScenery::Crowd::All);
    });
}

void HighlightViewer::StartIntro() { WithVisual(&HVQVisual3D::StartIntro); }

void HighlightViewer::StartIdle(bool crowd)
{
    if (!IsShowing())
        WithVisual([&](HVQVisual3D& visual) { visual.StartIdle(crowd); });
}

void HighlightViewer::SetPlayersWalkToTunnel()
{
    if (MatchTouch::currentHighlight && !IsShowing())
        WithVisual([](HVQVisual3D& visual) { visual.StartWalkOff(*MatchTouch::currentHighlight); });
}

bool HighlightViewer::ShowShotHighlight(Callback done, MatchEvent eventType, Player* keyPlayer1)
{
    if (!StartHighlight(std::move(done), {.isGoal = eventType == MatchEvent::Goal, .mayBeReplayed = true}))
        return false;
    keyPlayer = keyPlayer1;
    return true;
}

bool HighlightViewer::ShowSaveParryHighlight(Callback done)
{
    return StartHighlight(std::move(done), {.isGoal = false});
}

/// Whoever still waits for the highlight before is answered first. A move that would end otherwise than the match
/// says is not shown.
bool HighlightViewer::StartHighlight(Callback done, Shot shot)
{
    // The slot is emptied before the call, so the old callback can't be answered twice.
    if (const Callback waiting = std::exchange(callback, {}))
    {
        engine::Log::Warning("ShowShotHighlight - Overwriting uncalled callback");
        waiting();
    }
    // From here on, a return of false drops `done` without calling it, and the caller must carry
    // on by himself.
    if (!_matchEngine || !MatchTouch::currentHighlight)
        return false;
    const MatchEngine& match = *_matchEngine;
    // Once set, it stays set for live moves; ShowNextReplay decides it anew for each replay.
    penaltyShootout = penaltyShootout || match.IsShootout();
    bool isShown = false;
    WithVisual([&](HVQVisual3D& visual) {
        visual.bShowReplaysAndManagerReaction = shot.mayBeReplayed && !penaltyShootout;
        visual.isLastKick = match.IsLastKick();
        isShown = visual.StartHighlight(*MatchTouch::currentHighlight, penaltyShootout) &&
                  visual.Outcome().isGoal == shot.isGoal;
        visual.SetActive(isShown);
    });
    if (!isShown)
        return false;

    callback = std::move(done);
    isReplayMode = false;
    keyTeam = tHVQVisual->Outcome().team;
    _captions = {.showsScore = !penaltyShootout};
    ShowLiveScore();
    // The engine counts the goal already: a home goal that made it 2-1 is shown as 1-1 until React
    // meets the Goal event.
    if (shot.isGoal) // not before the ball is in
        --(keyTeam == 0 ? _captions.homeScore : _captions.awayScore);
    highlightTimeSeconds = match.InInjuryTime() ? match.GetMatchTime() : StartOfMove(match.GetMatchTicks());
    RunClock(0);
    SoundManager::Get().PlaySoundEffect(SFX::crowdmidexcitement);
    return true;
}

bool HighlightViewer::ShowReplay(Callback done)
{
    curreplay = 0;
    if (IsShowing() || !ShowNextReplay())
        return false;
    // Kept only when the first replay has started, so a refusal leaves no new callback behind.
    callback = std::move(done);
    return true;
}

bool HighlightViewer::ShowNextReplay()
{
    if (curreplay >= MatchTouch::highlights.size())
        return false;
    // Counted before it is tried, so a move that fails isn't met again in this run.
    const Highlight& move = *MatchTouch::highlights[curreplay++];
    if (!WithVisual([&](HVQVisual3D& visual) { visual.PostGameReplay_Start(move); }))
        return false;
    isReplayMode = true;
    penaltyShootout = move.touches.front().TestActionFlags(MatchTouch::Flags::ShootoutPen);
    keyTeam = tHVQVisual->Outcome().team;
    keyPlayer = FinisherOf(move, tHVQVisual->Outcome());
    _captions = {.homeScore = move.homeScore, .awayScore = move.awayScore, .showsScore = true};
    // Finish records the tick a move's length early, so that length is added back here.
    highlightTimeSeconds = StartOfMove(move.matchTick + kTicksOfAMove);
    RunClock(0);
    return true;
}

// Counts those not yet begun: of five, four are left while the first one runs.
int HighlightViewer::ReplaysLeft() const { return isReplayMode ? int(MatchTouch::highlights.size() - curreplay) : 0; }

void HighlightViewer::Update(float seconds)
{
    constexpr float kRateOfMissedMoves = 1.1f;
    const auto before = tHVQVisual ? tHVQVisual->phase : HVQVisual3D::HLPhase::Initialised;
    // Stays true when the visual fails, so that the showing ends instead of leaving the callback
    // waiting.
    bool isOver = true;
    WithVisual([&](HVQVisual3D& visual) { isOver = visual.Update(seconds, isReplayMode ? kRateOfMissedMoves : 1); });
    if (!IsShowing())
        return;
    if (isOver)
    {
        if (!isReplayMode || !ShowNextReplay())
            Finish();
        return;
    }
    // Comes before React, or it would wipe out the name that a Goal in this very frame brings.
    if (tHVQVisual->phase != before)
        ShowAftermath();
    React(tHVQVisual->GetFrameEvents());
    if (_captions.penaltyMissed && tHVQVisual->IsCelebrating()) // he isn't who celebrates
        _captions.named = nullptr;
    RunClock(seconds);
}

void HighlightViewer::SkipReplay()
{
    if (IsShowing() && tHVQVisual)
        tHVQVisual->SkipReplays();
}

void HighlightViewer::Finish()
{
    // Taken out first, so that a second call does nothing.
    const Callback done = std::exchange(callback, {});
    if (!done)
        return;
    if (tHVQVisual)
        tHVQVisual->SetActive(false);
    // A live move is recorded under the tick at which it began, and logging starts anew with the
    // score as it stands. Replays leave the records alone.
    if (!std::exchange(isReplayMode, false))
    {
        const MatchEngine& match = *_matchEngine;
        MatchTouch::RecordHighlight(match.GetMatchTicks() - kTicksOfAMove, true);
        MatchTouch::StartLogging(*match.GetTeam(0), *match.GetTeam(1), match.Goals(0), match.Goals(1),
                                 match.GetStateIndex());
    }
    // Comes last, when the state is settled, since `done` may start another highlight that sets it
    // again.
    done();
}

/// The manager, or the replay. The move before it may have been skipped with the ball still on its way.
void HighlightViewer::ShowAftermath()
{
    ShowLiveScore();
    _captions.named = nullptr;
    _captions.isReplay = tHVQVisual->IsReplayShowing();
    _captions.showsScore = !_captions.isReplay;
}

void HighlightViewer::ShowLiveScore()
{
    _captions.homeScore = _matchEngine->Goals(0);
    _captions.awayScore = _matchEngine->Goals(1);
}

/// It stands still in added time.
void HighlightViewer::RunClock(float seconds)
{
    // isReplayMode is tested first, so a replay needs no engine here and its clock runs on even in
    // added time.
    if (isReplayMode || !_matchEngine->InInjuryTime())
        highlightTimeSeconds += seconds;
    _captions.clock = penaltyShootout ? std::nullopt : std::optional(engine::Truncate(highlightTimeSeconds));
}

void HighlightViewer::React(std::uint16_t frameEvents)
{
    using enum HVQEngine::FrameEvent;
    const auto has = [&](HVQEngine::FrameEvent event) { return frameEvents & static_cast<std::uint16_t>(event); };
    SoundManager& sounds = SoundManager::Get();
    if (has(Goal))
    {
        sounds.PlaySoundEffect(SFX::CrowdExcited);
        tHVQVisual->scenery.Cheer(keyTeam);
        _captions.named = keyPlayer;
        // A replay starts from the score before the goal and adds one; for a live move the engine
        // has it already.
        if (isReplayMode)
            ++(keyTeam == 0 ? _captions.homeScore : _captions.awayScore);
        else
            ShowLiveScore();
    }
    if (has(GoalKick))
    {
        constexpr SFX kSighs[] = {SFX::CrowdDisappointed1, SFX::CrowdDisappointed2, SFX::CrowdDisappointed3};
        sounds.PlaySoundEffect(kSighs[_chance.Below(0, std::size(kSighs))]);
        // In a shoot-out the kicker is named as the one who missed; otherwise the name is taken
        // away.
        _captions.penaltyMissed = penaltyShootout;
        _captions.named = penaltyShootout ? keyPlayer : nullptr;
    }
    if (has(Kick))
        sounds.PlaySoundEffect(SFX::BallKick);
    if (has(Net) && !sounds.IsSoundEffectPlaying(SFX::NetWhoosh)) // the ball goes on touching it
        sounds.PlaySoundEffect(SFX::NetWhoosh);
    if (has(Post))
        sounds.PlaySoundEffect(SFX::BallPost);
    if (has(AngryCrowd))
        sounds.PlaySoundEffect(SFX::CrowdAngry);
    // Handled after Goal, so that a goal in the same frame is part of the score that picks the
    // line.
    if (has(TalkAfterGoal))
    {
        const auto cue = HighlightsCommentary::AfterGoal(_captions.homeScore, _captions.awayScore, keyTeam);
        sounds.PlayCommentary(tHVQVisual->commentary.LineFor(cue), true);
    }
}
