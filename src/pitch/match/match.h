#pragma once
// The one match on the pitch: twenty-two players, a ball, and the tick that moves them all.

#include "pitch/ball/ball_q.h"
#include "pitch/ball/hvq_ball.h"
#include "pitch/basics/game_events.h"
#include "pitch/match/match_states.h"
#include "pitch/pitch_view.h"
#include "pitch/team/hvq_team.h"

namespace HVQEngine
{
/// Loads what the engine reads, and throws with the name of a file that is damaged.
struct SetUp
{
    SetUp();
};

/// Large, so keep it on the heap. The static operations act on the one that was made last.
class Match
{
public:
    static inline Match* pCurMatch = nullptr;
    static const std::array<const MatchState*, static_cast<int>(EMatchState::NUM)> tStates;
    /// The intercept time of a ball that he can't reach.
    static constexpr float kNever = 700;

    EMatchState state = EMatchState::NONE;
    int iMatchStateTicks = 0, iTotalTicks = 0;
    std::uint16_t frameEvents = 0;
    int iAttackingTeam = 0;
    int iThreatPlayer = 0;     // one player a tick looks around him
    int iPlayers_InMotion = 0; // still on their way to their places
    HVQPlayer *pPlayerLastTouch = nullptr, *pPlayerLastTouchPrev = nullptr;
    int iTeamLastTouch = 0, iTeamLastTouchPrev = 0;
    EBallAction iLastBallAction = EBallAction::NONE;
    bool bPlayedIntentionally = false;
    HVQBall pBall;
    BallQ pBallQ{pBall.pBallPhys};
    std::array<HVQPlayer, kPlayerCount> pPlayers;
    std::array<HVQTeam, 2> pTeams;
    SetUp pSetup;
    ZoneSys pZoneSys;
    PitchView* hvqVisual;

    // match/match.cpp
    Match(const SetUp& setup, PitchView& view);
    Match(const Match&) = delete;
    ~Match();
    /// Before every highlight and replay: nothing of the last one is left.
    void Reset();
    void SetTeamEnds(bool flipped);
    void Update();
    void UpdateVisual() const;
    void WarpPlayers(bool toForm);
    void CheckOutOfPlay();
    std::optional<RefAward> CheckBallOutOfPlay() const;
    float GetBallInterceptTime3(const HVQPlayer& p) const;
    /// The bits of FrameEvent that were raised since the last call.
    std::uint16_t GetFrameEvents() { return std::exchange(frameEvents, 0); }

    static void SetState(EMatchState newState);
    static void DoKickOff();
    static void SetPossessionTeam(int iTeam, bool bSetAssignments);
    static void Play_SetPossessionTeam(int iTeam);
    static bool SetLastPlayerTouched(HVQPlayer& player);
    static void SetBallAction(EBallAction action, bool intent, int iKickTime);
    /// The ball has left this player; only a deflection isn't meant.
    static void LetLoose(HVQPlayer& player, EBallAction action, int iKickTime);
    /// Whether a taker may begin: at most so many are still moving, or the referee has waited long enough.
    static bool HasSettled(int mostInMotion);

    static PitchView& View() { return *pCurMatch->hvqVisual; }
    static EMatchState GetState() { return pCurMatch->state; }
    static void AddFrameEvent(FrameEvent event) { pCurMatch->frameEvents |= static_cast<std::uint16_t>(event); }
    static HVQTeam& GetTeam(int i) { return pCurMatch->pTeams[i]; }
    static int GetPossessionTeamIndex() { return pCurMatch->iAttackingTeam; }
    static HVQTeam& GetPossessionTeam() { return GetTeam(GetPossessionTeamIndex()); }
    static HVQTeam& GetDefendingTeam() { return GetTeam(1 - GetPossessionTeamIndex()); }
    static HVQPlayer* GetLastPlayerTouched() { return pCurMatch->pPlayerLastTouch; }
    static int GetLastTeamTouched() { return pCurMatch->iTeamLastTouch; }
    static EBallAction GetLastBallAction() { return pCurMatch->iLastBallAction; }
    static HVQBall& GetBall() { return pCurMatch->pBall; }
    static BallPhys& GetBallPhys() { return GetBall().pBallPhys; }
    static Vector3 GetBallPosition() { return GetBallPhys().vPosition; }
    static HVQBall::EStatus GetBallStatus() { return GetBall().iStatus; }
    static void SetBallStatus(HVQBall::EStatus status) { GetBall().iStatus = status; }
    static bool IsBallUnderControl() { return GetBallStatus() == HVQBall::EStatus::POSSESSION; }
    static BallQ& GetBallQ() { return pCurMatch->pBallQ; }
    static Vector3 BallIn(int ticks) { return GetBallQ().Ball2_GetBallPhysAtTime(ticks).vPosition; }

    // team/marking.cpp
    /// Gives each source its destination, the nearest pair first.
    static void ASS_UTIL_AllocateDestinations(bool bBiasGoalSide, const HVQTeam::Places& pSrcPoints,
                                              const HVQTeam::Places& pDstPoints, HVQTeam::Allocation& pDstAllocations,
                                              float fDir, int iCount = kOutfieldPlayers);

    // How a highlight begins: match/match_starts.cpp
    void SetMatchStart(Vector3 ballp, int iPossessionTeam);
    void SetMatchStateOpenPlay(int teamPoss, int playerStart, Vector3 ballp, bool turnover);
    void SetMatchStatePenalty(int teamPoss);
    void SetMatchStatePenaltyShootout(int teamPoss);
    void SetMatchStateCorner(int teamPoss, Vector3 ballp);
    void SetMatchStateGoalKick(const PossessionPhase& kick);
    void SetMatchStateFreeKickDirect(int teamPoss, Vector3 ballp)
    {
        StartDeadBall(teamPoss, ballp, EMatchState::FREEKICK);
    }
    void SetMatchStateFreeKickCross(int teamPoss, Vector3 ballp)
    {
        StartDeadBall(teamPoss, ballp, EMatchState::FREEKICK);
    }
    void SetMatchStateFreeKickPass(int teamPoss, Vector3 ballp)
    {
        StartDeadBall(teamPoss, ballp, EMatchState::FREEKICKPASS);
    }

private:
    void UpdatePlayers();
    void Players_Collision();
    void FindBallZones();
    void BringReceiversNear(HVQTeam& team);
    void SetInMotion();
    void PenaltySetupShared(int teamPoss);
    void StartDeadBall(int teamPoss, Vector3 ballp, EMatchState restart);
};
}
