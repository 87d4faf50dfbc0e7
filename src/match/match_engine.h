#pragma once

#include "match/formation_manager.h"
#include "match/manager_match_advice_manager.h"
#include "match/match_squad.h"
#include "match/match_touch.h"
#include "world/records/player.h"

#include <optional>

enum class DiarySession;

enum class ShotType { ShortShot, LongShot, Cross, Corner, Freekick, Penalty, Rebound };
enum class CrossType { High, Low, CutBack };

/// How a match is played without the user, who loses it when he left in the middle. `instantly` draws the score from
/// the clubs' ratings; a match that was missed is caught up on a later day.
struct QuickMatch
{
    bool userLoses = false, instantly = false, wasMissed = false;
};

/// Plays one match at a time: live, tick by tick for whoever steps it, or in one call for the rest of the world.
/// A tick is six match seconds and one decision of the player on the ball. Side 0 is at home, side 1 away.
class MatchEngine
{
public:
    static constexpr int PitchLength = 29;
    static constexpr int ExtraTimeDur = 300;
    static constexpr double defaultTimeScale = 1, matchSpeedBoostTimeMultiplier = 4;
    static constexpr int minHeightForCornerReceiver = 168, numTallestPlayersConsideredForCorners = 4;
    static constexpr float teamTalkTacticalEffectivenessBoost = 0.05f;

    /// The cards of FoulEvent.
    enum Card { NoCard, Yellow, StraightRed, SecondYellow };
    enum class ActionArea {
        Defense,
        Possession,
        Penetrate,
        AttackingLong,
        AttackingMid,
        CrossLong,
        AttackingShort,
        CrossShort,
        CrossMax,
        Shooting,
    };

    // What happens, told inside the tick. A listener may pause, resume or delay the match.
    Event<> MatchUpdated_Event, Kickoff_Event, PenaltyShootout_Event, ParryTurnover_Event, SkipMatch_Event;
    Event<int> EndOfHalf_Event; // the period that ended, when play goes on
    Event<> MatchEnded_Event;   // the score stands, nothing has come of it yet
    Event<> EndOfMatch_Event;   // winner and attendance are known
    Event<Player*, ShotType> GoalScored_Event;
    Event<Player*, bool, ShotType> ShotMade_Event; // no goal: shooter, on target, kind
    Event<Player*, bool> KeeperSave_Event;         // keeper, parried
    Event<int> CornerGiven_Event;                  // the side that takes it
    Event<Player*> CornerTaken_Event, CornerCleared_Event, CornerInterceptedByKeeper_Event, Cross_Event;
    Event<bool, int, Player*, Player*> FoulEvent;        // penalty, card, fouler, victim
    Event<Club*, Player*, Player*> SubstitutionEvent;    // club, on, off
    Event<Club*, Staff*, GamePlan, bool> GamePlan_Event; // club, manager, new plan, the scores are level
    Event<Fixture*, MatchSquad*, MatchSquad*, int> QuietCommentaryEvent; // the ball is in midfield at this tick
    Event<PitchCoord> HeatAddedEvent;                                    // the ball, seen from the home end
    Event<> MatchSpeedBoostStart_Event, MatchSpeedBoostEnd_Event;
    /// Who speaks, what he says, its kind and three parameters, and whether the user has to act on it.
    Event<Staff*, std::string, MatchAdviceType, int, int, int, bool> AdviceEvent;

    // How the match stands. Screens read these; only the team talk writes.
    Fixture* _activeFixture = nullptr;
    std::array<MatchSquad*, 2> _teams{};
    int MatchDur = 900; // ticks, with extra time once that is due
    int _matchTicks = 0;
    int _stateIndex = 1;                   // the period, 1 to 4; in a shoot-out the number of the next kick
    std::uint8_t _hGoals = 0, _aGoals = 0; // with the kicks of a shoot-out
    int _teamOnBall = 0;
    PitchCoord _ballLoc; // seen by the side on the ball, which attacks towards row 28
    Player *_currentPlayer = nullptr, *_lastPlayer = nullptr; // who has the ball, and who had it
    bool _inInjuryTime = false, _isShootOut = false, _isSkipping = false;
    int subCount = 5; // substitutions that a side may make
    int _playerMeddlingCost = 0;
    DiarySession halfTimeTeamTalkDefendingBoost{}, halfTimeTeamTalkAttackingBoost{};
    std::optional<ManagerMatchAdviceManager> managerMatchAdviceManager;
    Club *winner = nullptr, *loser = nullptr; // once it has ended; none after a draw
    int attendance = 0;

    MatchEngine() = default;
    MatchEngine(const MatchEngine&) = delete;
    ~MatchEngine();

    // The live match: match/flow/live_match.cpp
    /// Both sides must have been picked.
    void PrepFixture(Fixture* fixture);
    void StartMatch();
    /// Once a frame, with its scaled time. Plays at most one tick, and never catches up.
    void Step(float seconds);
    /// Pauses nest.
    void Pause() { ++_matchPaused; }
    void Resume();
    bool IsPaused() const { return _matchPaused > 0; }
    bool IsActive() const { return _matchActive; }
    void AddDelay(float duration) { _delay += duration; }
    void SkipToEnd();
    bool IsSkipping() const { return _isSkipping; }
    static void ApplyTeamTalkFitnessChanges(MatchSquad* team, float multiplier);

    // Its clock: match/flow/match_clock.cpp
    void SetSpeed(MatchSpeed level);
    /// The whole game runs four times as fast for a quarter of an hour of the match.
    void MatchSpeedBoost();
    void EndMatchSpeedBoost();
    bool IsDoingMatchSpeedBoost() const { return matchSpeedBoostStartTime >= 0; }
    int GetMatchTicks() const { return _matchTicks; }
    /// In match seconds; it stands still in added time.
    int GetMatchTime() const;
    std::string GetMatchTimeString(bool abbr) const;
    int GetRemainingMatchDurationInMinutes() const { return std::max((MatchDur - _matchTicks) / 10, 0); }
    bool InInjuryTime() const { return _inInjuryTime; }
    int GetCurrentHalf() const { return _stateIndex; }
    int GetStateIndex() const { return _stateIndex; }

    // Matches that nobody watches: match/flow/headless_match.cpp
    /// Picks both sides and plays. False when the result came at once from the clubs' ratings.
    bool QuickSimFixture(Fixture* fixture, QuickMatch how = {});
    bool QuickSimU23Fixture(Fixture* fixture, MatchSquad* homeTeam, MatchSquad* awayTeam);
    static void GetSelectionPolicy(const Fixture* fixture, SelectionPreference& homePreference,
                                   SelectionPreference& awayPreference);

    MatchSquad* GetTeam(int index) const { return _teams.at(index); }
    MatchStats* GetTeamStats(bool homeTeam) const { return &_teams[homeTeam ? 0 : 1]->_stats; }
    int Goals(int team) const { return team == 0 ? _hGoals : _aGoals; }
    int Lead(int team) const { return Goals(team) - Goals(1 - team); }
    /// With those of the first leg, if there was one.
    int GoalsInTie(int team) const;
    /// -1 when the user's club isn't playing.
    int UsersSide() const;
    PitchCoord GetBallPos(bool teamRelative) const
    {
        return teamRelative || _teamOnBall == 0 ? _ballLoc : _ballLoc.Mirrored();
    }
    ActionArea GetAreaForZone() const;
    bool IsShootout() const { return _isShootOut; }
    /// While a kick of the shoot-out is told: the other side can't catch up any more.
    bool IsLastKick() const;
    bool IsPenaltyDue() const { return _penaltyGiven; }
    ManagerMatchAdviceManager* GetManagerMatchAdviceManager()
    {
        return managerMatchAdviceManager ? &*managerMatchAdviceManager : nullptr;
    }

    // The bench: match/play/substitutions.cpp
    /// False when the side can't make one.
    bool ProcessSubstitution(int teamIndex, bool activePlay);
    void DoSubstitution(int teamIndex, int worstPlayerIndex, Player* subToUse);
    /// Notes a change that the user has already made in his side.
    void ManualSubstitution(Club* club, Player* on, Player* off);
    void AddMeddling(int cost) { _playerMeddlingCost += cost; }
    int GetMeddlingCost() const { return _playerMeddlingCost; }

    // What a tick may bring, for set-ups that can't wait for it: match/play/fouls.cpp, tick.cpp
    void Foul(Player* victim, Player* fouler, Card card);
    void Injure(int team, Player& player);

    // What lifts a side or holds it back: match/play/side_modifiers.cpp
    float GetSquadModifier(int teamIndex);
    static int GetRemainingPlayers(const MatchSquad* squad);
    void ClearCachedSquadModifiers();
    float GetOurTacticalEffectiveness(DiarySession tactic) const;
    static float GetOppTacticalEffectiveness(DiarySession tactic);
    void SetHalfTimeTeamTalkDefendingBoost(DiarySession topic) { halfTimeTeamTalkDefendingBoost = topic; }
    void SetHalfTimeTeamTalkAttackingBoost(DiarySession topic) { halfTimeTeamTalkAttackingBoost = topic; }

private:
    using Touch = HVQEngine::EEventFlags;
    enum class CoverageModifier { WidePass, CentralPass, None };
    enum class Challenge { BallKept, BallWon, Foul };
    /// What a player is chosen for.
    enum class Selection { Defending, Midfielding, Attacking, Finishing, CornerReceiver };

    /// What every tick asks about a player, and only a change of his side alters.
    struct Runner
    {
        Player* player = nullptr;
        Player::Form form;
        float pace = 0;
        PitchCoord home;
        LivePosition withBall, withoutBall;
    };
    struct SideOnPitch
    {
        std::array<Runner, MatchSquad::kSlots> runners;
        int count = 0;
    };

    /// A lottery among the outfield players of a side: each holds a share of the total.
    struct Shares
    {
        const MatchSquad* side = nullptr;
        std::array<float, MatchSquad::kSlots> upTo{};
        float total = 0;

        void Add(int slot, float share) { upTo[slot] = total += share; }
        Player* At(float point) const;
        Player* Draw() const;
    };
    struct Cover
    {
        Shares attack;
        float defence;
    };

    // match/flow/live_match.cpp
    void MatchFrame();
    void RegularTick();
    int ReviewPeriod(int team);
    void UpdateGamePlans(int team);
    void AddInjuryTime();
    void HalfTime();
    bool IsUndecided();
    void StartLogging(int period);
    bool AssistantAdvises(int team) const;

    // match/flow/headless_match.cpp, instant_result.cpp
    void ResetMatchData();
    void LineUp(Fixture* fixture, MatchSquad* home, MatchSquad* away);
    bool HasPayingCrowd() const;
    void TakeGateMoney();
    void PlayNormalTime();
    bool DebugSkipSim(Fixture* fixture);

    // match/flow/shoot_out.cpp
    void PenaltyShootout();
    void ShootoutPenalty();
    void LiveShootoutKick();
    void HeadlessShootout();

    // match/flow/match_end.cpp
    void MatchEnded(bool skipChecks);
    void UpdateSeasonStats(int team);
    /// 1 for a win, 0 for a draw, -1 for a defeat.
    int ResultOf(int team) const;
    void WriteScore();
    void ReportCompetitiveResult(bool skipChecks);
    void GuardAgainstLeaving();

    // match/play/tick.cpp
    void MatchUpdate();
    bool PlayRestart();
    void TirePlayers();
    void RollForInjury();
    void LogTouchZone();
    void LookAtSides();
    void KickOff(int teamRef);
    /// The place is seen by the side that had the ball.
    void SwitchPossession(Player* newPlayer, PitchCoord place, bool counterattack);
    void TouchBy(const Player* player);
    void RecordTouch(Touch outcome);
    /// The touch ends with the ball at this player.
    void RecordTouch(Touch outcome, const Player* target);
    int OOPIndex() const { return 1 - _teamOnBall; }
    MatchSquad& Attackers() const { return *_teams[_teamOnBall]; }
    MatchSquad& Defenders() const { return *_teams[OOPIndex()]; }
    /// A side that is two goals up or more takes it easy.
    int CatchupMod(int team) const { return Lead(team) >= 2 ? 2 * Lead(team) : 0; }

    // What the player on the ball does in each area: match/play/zone_actions.cpp
    void PlayBall();
    void Action_Defense();
    void Action_Possession();
    void Action_Penetrate();
    void Action_AttackingLong();
    void Action_AttackingMid();
    void Action_CrossLong();
    void Action_AttackingShort();
    void Action_CrossShort();
    void Action_CrossMax();
    void Action_Shooting();

    // match/play/passes.cpp
    void CheckForChallenge(int passDist, bool reduceDistPenalty = false);
    bool IsContested(const Cover& cover, PitchCoord target, int passDist, bool reduceDistPenalty);
    Player* DrawReceiver(const Shares& attack, int layOffs, int outOf, int firstSlot) const;
    void CompletePass(Player* receiver, PitchCoord target);
    void LoseBall(Player* challenger, PitchCoord target, bool wasDribble);
    void ClearanceForChallenge(int passDist);
    void ClearBall(Player* clearer, PitchCoord place, int shortest, int longest);

    // Who is near the ball, and who wins it: match/play/duels.cpp
    template <bool IsAttacking>
    Shares CoverOf(PitchCoord place, PitchCoord ball, float falloff, float drill);
    Cover GenerateReceiverCoverageValues(PitchCoord passDestLoc, float atkFalloff, float defFalloff,
                                         CoverageModifier covMod);
    Player* FirstToBall(PitchCoord place, float falloff);
    Challenge ProcessChallenge(Player* challenger, Player* recipient, PitchCoord targetLoc, int passDist,
                               float disttogoal);
    Player* SelectPlayer(int team, Selection selectionStat, PitchCoord loc, float falloff, bool inPos,
                         const Player* excludePlayer = nullptr) const;
    static Player* SelectPlayerForCorner(const MatchSquad& team, const Player* excludePlayer);
    Player* FirstOutfieldDefender() const;

    // match/play/fouls.cpp
    void Foul(Player* victim, Player* fouler) { Foul(victim, fouler, DrawCard(*fouler)); }
    Card DrawCard(const Player& fouler) const;
    void SendOff(Player& fouler, Card card);
    void UpdateActiveSquad();

    // match/play/shots.cpp
    void Shoot(PitchCoord location, float shotTypeModifier, ShotType shotType);
    float GoalChance(float expectedGoals);
    void GiveKeeperTheBall(PitchCoord otherwiseAt, bool counterattack);
    void KeeperSave(bool allowCommentary, ShotType shotType, Player* striker);
    void Parry(PitchCoord parryLoc);
    void GoalScored(Player* scorer, ShotType shotType);
    void CreditGoal(Player& scorer, ShotType shotType);
    void CheckGoalAchievements();

    // match/play/crosses.cpp, set_pieces.cpp
    void Cross(CrossType crossType);
    bool IsCrossBlocked();
    Player* CrossReceiver(PitchCoord target) const;
    void CrossFails(PitchCoord target);
    void AwardCorner() { _cornerGiven = true; }
    void Corner();
    void CornerDefended(PitchCoord target);
    void FreeKick();
    void Penalty();
    Player* IfOnPitch(Player* taker) const;

    // match/play/substitutions.cpp, side_modifiers.cpp
    void CheckBench(int team);
    float Effectiveness(int team, DiarySession tactic) const;

    std::array<SideOnPitch, 2> _onPitch;
    int _halfTime = 450; // the tick at which this period ends
    int _foulsInHalf = 0, _injuryTimeAmount = 0;
    int _activeCounter = 0; // ticks of a counter-attack that are left
    bool _freekickGiven = false, _penaltyGiven = false, _cornerGiven = false, _reboundShot = false;
    bool _isFreeKickOn = false; // its cross can't be blocked, and its goal is a free kick's
    int _kickoff = -1;          // the side that kicks off at the next tick
    std::array<int, 2> _nextSubFrame{};
    bool _isNeutral = false;
    float refereePersonality = 0.3f;                                      // how strict he is
    std::array<float, 2> cachedTeamMods{-1, -1}, cachedStaffMods{-1, -1}; // below 0 for not yet
    int lastTeamOnBall = -1;
    PitchCoord lastBallPos;

    bool _liveMatch = false, _matchPrepped = false, _matchActive = false;
    int _matchPaused = 0;
    float _realMatchLength = 150; // real seconds of ninety minutes
    float _timeSinceLastUpdate = 100000, _delay = 0;
    int matchSpeedBoostStartTime = -1; // the match minute

    bool _forceLoss = false; // the user left this match, and loses it
    bool forceLossSetThisMatch = false, playerClubWasBehind = false, simmingSkippedFixture = false;
    bool shootoutOver = false;
    int forceEndShootout = -1; // the side whose kicks go in when a shoot-out has gone on long enough
};
