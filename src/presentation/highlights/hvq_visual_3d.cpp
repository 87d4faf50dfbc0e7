#include "presentation/highlights/hvq_visual_3d.h"

#include "presentation/sound/sound_manager.h"

using HVQEngine::Director;

HVQVisual3D::HVQVisual3D(const Occasion& occasion, std::uint64_t seed)
    : scenery(occasion), HVQMatch(std::make_unique<HVQEngine::Match>(HVQEngine::SetUp(), *this)), _chance(seed)
{
}

void HVQVisual3D::SetGraphicsLevel(int level)
{
    devicePerformanceLevel = level;
    scenery.SetGraphicsLevel(level);
}

void HVQVisual3D::StartIntro() { StartEmptyPitch(HLPhase::Intro, ECamModes::STADIUMINTRO); }

void HVQVisual3D::StartIdle(bool withCrowd)
{
    StartEmptyPitch(HLPhase::Idle, ECamModes::STADIUMPAN);
    scenery.ShowCrowd(withCrowd ? MatchScenery::Crowd::Half : MatchScenery::Crowd::None);
}

void HVQVisual3D::StartEmptyPitch(HLPhase emptyPhase, ECamModes camera)
{
    phase = emptyPhase;
    isActive = true;
    scenery.ShowCast(MatchScenery::Cast::Nobody);
    hlCameras.SetTargetObject(nullptr, true);
    hlCameras.CameraSetType(camera, true);
}

void HVQVisual3D::BringOut(MatchScenery::Cast cast)
{
    scenery.ShowCast(cast);
    const StadiumHL& ground = *scenery.Ground();
    hlCameras.tvCamPos = ground.TVCameraPosition();
    toTunnel = {ground.ToTunnel().at(0), ground.ToTunnel().at(1)};
}

bool HVQVisual3D::StartHighlight(const Highlight& move, bool isShootout)
{
    _move = move;
    _isShootout = isShootout;
    StartMove(HLPhase::Highlight);
    return !Director::requestEnd;
}

void HVQVisual3D::PostGameReplay_Start(const Highlight& move)
{
    _move = move;
    _isShootout = isLastKick = false;
    StartMove(HLPhase::PostGameReplay);
}

/// The same record gives the same move, so a replay is played anew.
void HVQVisual3D::StartMove(HLPhase movePhase)
{
    phase = movePhase;
    isActive = true;
    isLive = phase == HLPhase::Highlight;
    bSkipPlayback = _followsScorer = false;
    highlightTiming = 0;
    _elbowRoom = {};
    BringOut(MatchScenery::Cast::PlayersAndManagers);
    HVQMatch->Reset();
    Director::InitScript(*HVQMatch, _move, 0);
    for (glm::vec3& point : toTunnel) // scorers run towards it: back up the pitch and at the camera, not off it
        point.z = std::copysign(point.z, -fZMulti);
    do // nobody has a pose before the first tick
        Tick();
    while (phase == HLPhase::PostGameReplay && Director::GetTouchRemainingCount() > 1 && !Director::requestEnd);
    GetFrameEvents();

    ChooseCameraForPhase(phase);
    UpdatePicture(0);
}

void HVQVisual3D::StartWalkOff(const Highlight& sides)
{
    phase = HLPhase::WalkOff;
    isActive = true;
    BringOut(MatchScenery::Cast::Players);
    HVQMatch->Reset();
    Director::SetTeamDataFromHighlight(sides);
    HVQEngine::Match::SetState(HVQEngine::EMatchState::WALKOFF);
    HVQMatch->Update();
    hlCameras.SetTargetObject(nullptr, false);
    hlCameras.CameraSetType(ECamModes::TV_STANDARD, true);
    UpdatePicture(0);
}

bool HVQVisual3D::Update(float seconds, float rate)
{
    constexpr float kMostTicksOfAFrame = 3;
    if (!isActive)
        return false;
    const float ticks = std::min(seconds * 60, kMostTicksOfAFrame) * rate;
    const bool isOver = RunPhase(ticks);
    if (_finishesFrom && IsFinishDue())
        hlCameras.CameraSetType(*std::exchange(_finishesFrom, {}), true);
    UpdatePicture(ticks);
    return isOver;
}

bool HVQVisual3D::RunPhase(float ticks)
{
    switch (phase)
    {
    case HLPhase::Highlight:
        return PlayMove(ticks) && !ChooseManagerReaction() && !ChooseReplay1();
    case HLPhase::ManagerReaction:
        fManagerShowTime -= ticks;
        return (fManagerShowTime <= 0 || bSkipPlayback) && !ChooseReplay1();
    case HLPhase::HighlightReplay1:
    case HLPhase::PostGameReplay:
        return PlayMove(ticks);
    case HLPhase::WalkOff:
        for (highlightTiming += ticks; highlightTiming > 0.5f; --highlightTiming)
            HVQMatch->Update();
        return false;
    default:
        return false;
    }
}

/// True when the move is over.
bool HVQVisual3D::PlayMove(float ticks)
{
    for (highlightTiming += ticks; highlightTiming > 0.5f && !Director::requestEnd; --highlightTiming)
        Tick();
    return Director::requestEnd || bSkipPlayback;
}

void HVQVisual3D::Tick()
{
    HVQMatch->Update();
    Director::Update();
}

/// The user's manager is shown after 45 goals in 100, and after one other chance in ten.
bool HVQVisual3D::ChooseManagerReaction()
{
    constexpr float kTicksOnTheTouchline = 120;
    const bool isGoal = Outcome().isGoal;
    if (!bShowReplaysAndManagerReaction || !IsLucky(isGoal ? 45 : 10))
        return false;
    const bool isPleased = isGoal ? focusTeam == usersTeam : IsLucky(50);
    if (isPleased)
        scenery.ManagerReacts(isGoal ? _chance.Between(1, 4) : _chance.Between(3, 6), -1);
    else
        scenery.ManagerReacts(-1, isGoal ? _chance.Between(3, 6) : _chance.Between(1, 6));
    phase = HLPhase::ManagerReaction;
    fManagerShowTime = kTicksOnTheTouchline;
    bSkipPlayback = false;
    ChooseCameraForPhase(phase);
    return true;
}

/// Every goal is replayed, and one other chance in five. The camera is drawn a second time.
bool HVQVisual3D::ChooseReplay1()
{
    if (!bShowReplaysAndManagerReaction || !IsLucky(Outcome().isGoal ? 100 : 20))
        return false;
    StartMove(HLPhase::HighlightReplay1);
    ChooseCameraForPhase(phase);
    return true;
}

void HVQVisual3D::UpdatePicture(float ticks)
{
    const bool hasPlayers = phase != HLPhase::Initialised && phase != HLPhase::Idle && phase != HLPhase::Intro;
    if (hasPlayers)
    {
        HVQMatch->UpdateVisual();
        _elbowRoom.Make(players, WhoIsNeeded(), ticks, IsSetPieceDue() ? std::optional(ball.position) : std::nullopt);
    }
    scenery.Update(*this, ticks);
    const Figure& keyPlayer = players[Outcome().team * HVQEngine::kPlayersPerTeam + Outcome().playerFinal];
    hlCameras.UpdateCamera({.fZMulti = fZMulti,
                            .keyPlayer = keyPlayer.position,
                            .destination = hasPlayers ? Destination() : glm::vec3(),
                            .isCelebrating = _followsScorer,
                            .overview = hasPlayers && IsSetPieceDue() ? 1.0f : 0.0f},
                           ticks);
}

/// Whoever plays the ball or gets it, the goalkeepers, and a scorer among those who congratulate him.
std::bitset<HVQEngine::kPlayerCount> HVQVisual3D::WhoIsNeeded() const
{
    using HVQEngine::kPlayersPerTeam;
    std::bitset<HVQEngine::kPlayerCount> needed;
    if (phase == HLPhase::WalkOff)
        return needed;
    if (HVQEngine::Match::GetState() == HVQEngine::EMatchState::CELEBRATE)
    {
        const HVQEngine::RefAward& won = HVQEngine::Referee::pLastAward;
        return needed.set(won.iTeamFor * kPlayersPerTeam + won.iPlayerFor);
    }
    needed.set(0).set(kPlayersPerTeam);
    for (int figure = 0; figure < HVQEngine::kPlayerCount; ++figure)
        if (Director::TakesPart(figure / kPlayersPerTeam, figure % kPlayersPerTeam))
            needed.set(figure);
    return needed;
}

/// A corner, a free kick near the goal or a penalty: until it is taken.
bool HVQVisual3D::IsSetPieceDue()
{
    using enum HVQEngine::EMatchState;
    const HVQEngine::EMatchState state = HVQEngine::Match::GetState();
    return state == CORNER || state == FREEKICK || state == PENALTY;
}

/// The last pass has been played, and the ball is close enough to be struck.
bool HVQVisual3D::IsFinishDue() const
{
    constexpr float kInRange = 27;
    return Director::GetTouchRemainingCount() <= 1 && HVQEngine::Match::GetState() != HVQEngine::EMatchState::CORNER &&
           glm::distance(ball.position, HVQEngine::Pitch::Goal(fZMulti) * feetToMeters) < kInRange;
}

/// The goal at a set piece and once it is the shooter's turn, and until then whoever is to get the ball. At a goal kick
/// the goalkeeper, who has a long run-up.
glm::vec3 HVQVisual3D::Destination() const
{
    using enum HVQEngine::EEventFlags;
    const HVQEngine::PossessionPhase* touch = Director::GetCurrent();
    if (!touch || HVQEngine::Match::GetState() == HVQEngine::EMatchState::CELEBRATE)
        return ball.position;
    if (HVQEngine::Match::GetState() == HVQEngine::EMatchState::GOALKICK)
        return players[touch->team * HVQEngine::kPlayersPerTeam].position;
    if (!Director::GetNext() || touch->TestActionFlags(Shoot | Parry) || IsSetPieceDue())
        return HVQEngine::Pitch::Goal(fZMulti) * feetToMeters;
    const HVQEngine::PossessionPhase& next = *Director::GetNext();
    return players[next.team * HVQEngine::kPlayersPerTeam + next.playerIndex].position;
}

void HVQVisual3D::Play(HVQEngine::Commentary cue, bool queue)
{
    const SFX line = commentary.LineFor(cue);
    if (!IsReplayShowing())
        SoundManager::Get().PlayCommentary(line, queue);
}

void HVQVisual3D::SetFocusTeamEnd(int team, bool attacksBottom)
{
    focusTeam = team;
    fZMulti = attacksBottom ? -1 : 1;
}

void HVQVisual3D::SetGoal(float, int net, glm::vec3 position, glm::vec3 velocity)
{
    scenery.HitNet(net, position * feetToMeters, velocity);
}

/// Opponents who stand on the camera's side of the scorer would hide him, and so would team-mates who come from behind
/// the camera: until the next move they are not there.
void HVQVisual3D::ClearTheViewOf(int scorer)
{
    using HVQEngine::kPlayersPerTeam;
    constexpr float kNearTheCamera = 5;
    const glm::vec3 spot = players[scorer].position, offset = hlCameras.vCamTargOffset,
                    toCamera = HVQEngine::Normalized({offset.x, 0, offset.z});
    for (int slot = 0; slot < HVQEngine::kPlayerCount; ++slot)
    {
        const bool isOpponent = slot / kPlayersPerTeam != scorer / kPlayersPerTeam;
        players[slot].hidden |= glm::dot(players[slot].position - spot, toCamera) > (isOpponent ? 0 : kNearTheCamera);
    }
}

/// A replay ends a third of a second later, which is too short for a picture of its own.
void HVQVisual3D::FollowScorer(int figure, glm::vec3 targetOffset)
{
    if (!isLive)
        return;
    scenery.Cheer(figure / HVQEngine::kPlayersPerTeam);
    hlCameras.SetTargetObject(&players[figure].position, false);
    _followsScorer = true;
    hlCameras.vCamTargOffset = targetOffset;
    ChooseCameraForPhase(HLPhase::GoalCelebration);
    if (hlCameras.Mode() == ECamModes::CELEBRATION)
        ClearTheViewOf(figure);
    if (hlCameras.Mode() == ECamModes::CELEBRATION || hlCameras.Mode() == ECamModes::TV_STANDARD)
        scenery.ShowCloseUp(figure);
}
