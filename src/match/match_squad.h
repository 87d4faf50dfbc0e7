#pragma once

#include "world/records/fixture.h"
#include "world/records/football.h"
#include "world/records/record.h"
#include "world/util/debug_manager.h"

class Club;
class Player;
class Staff;

/// A computer manager's attitude to the match as it stands.
enum class GamePlan { VeryDefensive, Cautious, Normal, Attacking, AllOutAttack };

/// One side of one match: who plays where, how they are told to play, and how it is going.
class MatchSquad
{
public:
    static constexpr int kSlots = 11;
    static constexpr float staffModMin = 0.95f, staffModMax = 1.04f;
    static constexpr float friendlyStaffModBoost = 1.05f;

    /// By the slots of the formation, the goalkeeper first. A player who is sent off leaves an empty slot.
    using Players = std::array<Player*, kSlots>;

    Club* _club = nullptr;
    Staff *_manager = nullptr, *_assManager = nullptr, *_assManager2 = nullptr, *_coach = nullptr; // each may be none
    FormationID _formation{}, _defensiveFormation{};
    PlayStyle _playStyle{};
    DefensiveTactic _defenseTactic{};
    AggressionTactic _aggressionTactic = AggressionTactic::Count;
    Mentality _mentality{};
    ShootingTactic _shooting{};
    Final3rdTactic _final3rd{};
    ExploitTactic _exploit{};
    BuildTactic _build{};
    CreateTactic _create{};
    Players _activePlayers{};
    std::vector<Player*> _reserves; // those who are taken off join the end
    bool _initialised = false;      // it has been picked
    float _staffMod = 0;            // before its limits; 0 until it is asked for in a match
    GamePlan gamePlan = GamePlan::Normal, previousGamePlan = GamePlan::Normal;
    bool ignoreGamePlan = false;      // the director has overruled his manager
    bool planAlteredPreMatch = false; // the user chose the formation before kick-off
    int _injuries = 0; // counted from a head start that the picker gives; past 11 nobody is hurt any more
    MatchStats _stats;

    // Who plays: match/side/side_players.cpp
    /// A copy of the settings in effect, to see how other players would rate in them.
    static MatchSquad CreateMatchSquadFromSquadAndPlayersListToGetRatings(const MatchSquad& baseSquad,
                                                                          const Players& currentPlayers);
    bool IsUsers() const;
    /// The user's side, when he is its manager or coach.
    bool IsRunByUser() const;
    /// -1 when he isn't on the pitch.
    int PlayerIndex(const Player* player) const;
    /// Puts him into a slot of the formation in effect.
    void Place(int slot, Player& player);
    void UpdateActivePlayers();
    Player* GetBestSub(PitchCoord pos) const;
    bool IsSubAvailable(PlayingPosition pos) const;
    void SubstitutePlayer(int index, Player* sub);

    // How they play; the game plan may bend the first five: match/side/side_tactics.cpp
    FormationID GetFormation(bool withGamePlan) const;
    PlayStyle GetPlayStyle(bool withGamePlan) const;
    DefensiveTactic GetDefensiveTactic(bool withGamePlan) const;
    AggressionTactic GetAggressionTactic(bool withGamePlan) const;
    Mentality GetMentality(bool withGamePlan) const;
    FormationID GetDefensiveFormation() const
    {
        return DebugManager::ForceDefensiveFormationForAllClubs.value_or(_defensiveFormation);
    }
    ShootingTactic GetShootingTactic() const { return DebugManager::ForceShootingForAllClubs.value_or(_shooting); }
    Final3rdTactic GetFinal3rdTactic() const { return DebugManager::ForceFinal3rdForAllClubs.value_or(_final3rd); }
    ExploitTactic GetExploitTactic() const { return DebugManager::ForceExploitForAllClubs.value_or(_exploit); }
    BuildTactic GetBuildTactic() const { return DebugManager::ForceBuildTacticsForAllClubs.value_or(_build); }
    CreateTactic GetCreateTactic() const { return DebugManager::ForceCreateTacticForAllClubs.value_or(_create); }
    float GetAggressionTacticEffect() const;
    AggressionTactic GetDefaultAggressionTacticBasedOnGamePlanAndDefensiveTactic() const;
    static AggressionTactic GetDefaultAggressionTacticBasedOnGamePlanAndDefensiveTactic(GamePlan gamePlan,
                                                                                        DefensiveTactic defenseTactic);
    void SetFormation(FormationID formation) { _formation = formation; }
    void SetDefensiveFormation(FormationID formation) { _defensiveFormation = formation; }
    void SetDefensiveTactic(DefensiveTactic tactic) { _defenseTactic = tactic; }
    void SetAggressionTactic(AggressionTactic tactic) { _aggressionTactic = tactic; }
    void SetMentality(Mentality mentality) { _mentality = mentality; }
    void SetShootingTactic(ShootingTactic tactic) { _shooting = tactic; }
    void SetFinal3rdTactic(Final3rdTactic tactic) { _final3rd = tactic; }
    void SetExploitTactic(ExploitTactic tactic) { _exploit = tactic; }
    void SetBuildTactic(BuildTactic tactic) { _build = tactic; }
    void SetCreateTactic(CreateTactic tactic) { _create = tactic; }
    void SetPlaystyle(PlayStyle style) { _playStyle = style; }
    void ResetFormation();
    void SetFormationAndUpdateGamePlan(FormationID formation, bool preMatch);
    /// Everything but the formations, the way this coach likes it.
    void AdoptTacticsOf(const Staff& coach);
    void UpdateTactics(bool isMyClub);

    // The game plan; times are in minutes: match/side/game_plan.cpp
    GamePlan GetGamePlan() const { return gamePlan; }
    bool HasPlanBeenAlteredPreMatch() const { return planAlteredPreMatch; }
    void PrepareGamePlan(int ourRating, int oppRating, bool atHome);
    GamePlan GetSuggestedGamePlan(int ourRating, int oppRating, bool atHome, int ourGoals, int oppGoals, int matchTime,
                                  int minutesRemaining);
    void UpdateGamePlan(int ourRating, int oppRating, bool atHome, int ourGoals, int oppGoals, int matchTime,
                        int minutesRemaining);
    void ForceSetGamePlan(GamePlan newGamePlan);
    void CancelGamePlan();
    /// Forgets what the last match led to.
    void ResetGamePlan();

    // How strong they are: match/side/side_strength.cpp
    float GetDefensiveRating();
    float GetMidRating();
    float GetAttackRating();
    /// The three together, for the bare formation: what the players are worth, however they are sent out.
    float GetRatingWithoutTactics() const;
    /// The mean of the three, as the side stands on the pitch.
    float GetTeamRating();
    void ClearCachedRatings();
    int GetFitnessRating() const;
    float GetStyleRating() const;
    float GetStaffMod();
    float GetStaffModForFriendly();

private:
    bool FollowsGamePlan(bool withGamePlan) const;
    float GetStaffQuality() const;

    // Worked out when first asked for, and kept until the side is changed; below 0 for not yet.
    float cachedDefenseRatingWithModsAndMentality = -1;
    float cachedMidfieldRatingWithModsAndMentality = -1;
    float cachedAttackRatingWithModsAndMentality = -1;
};
