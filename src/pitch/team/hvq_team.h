#pragma once
// One side: its shape around the ball, who is nearest and deepest, who marks whom, and who stands where at set pieces.

#include "pitch/basics/option_picker.h"
#include "pitch/player/hvq_player.h"
#include "pitch/player/pai.h"
#include "pitch/team/formations.h"

namespace HVQEngine
{
enum class ESPROLE {
    CRNRR_TAKER = 0,
    CRNRR_POST = 1,
    CRNRR_RUNNER = 2,
    CRNRR_EDGE = 3,
    CRNRR_DEFEND = 4,
    CRNRR_WALL = 5
};

class HVQTeam
{
public:
    using Places = std::array<Vector3, kOutfieldPlayers>;
    using Allocation = std::array<int, kOutfieldPlayers>;
    /// Slots, the goalkeeper always last.
    using Order = std::array<int, kPlayersPerTeam>;
    static constexpr Order kBySlot = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 0};

    HVQTeam* opposing = nullptr;
    int iTeamIndex = 0;
    float fAttackDir = 1; // towards the top end, or -1
    int iAttackDirFull = 0, iAttackDir8 = 0;
    int iBallZone = 0; // seen from its own end; it follows the ball back only after three seconds
    int iBallZoneDropTimer = 0;
    std::array<HVQPlayer*, kPlayersPerTeam> pPlayers{};
    Places vDestArray{}; // where to stand against each of the other side's outfield players
    PAI pAI;
    Order iBallOrder = kBySlot, iInterceptOrder = kBySlot, iAttackOrder = kBySlot; // nearest, quickest, deepest first
    int iTicksSincePossession = 0, iPlayersNearGoal = 0;
    Tactics tactics;
    std::array<int, static_cast<int>(eAttRun::COUNT)> iRunPlayers{}; // the slot that makes each run; 0 for nobody

    // team/hvq_team.cpp
    explicit HVQTeam(int index = 0) : iTeamIndex(index), fAttackDir(index == 0 ? 1 : -1) {}
    void SetPlayer(int slot, HVQPlayer& player);
    void Reset();
    void SetPositionsFromFormation();
    void PlacePlayers();
    void Update();
    void UpdateBallZone();
    void SortBallOrder();

    HVQPlayer& Keeper() const { return *pPlayers[0]; }
    std::span<HVQPlayer* const> Outfield() const { return std::span(pPlayers).subspan(1); }
    Vector3 AttackingGoalPosition() const { return Pitch::Goal(fAttackDir); }
    Vector3 DefendingGoalPosition() const { return Pitch::Goal(-fAttackDir); }
    /// The zone that its shape follows, counted from the bottom end.
    int FollowedZone() const;
    Vector3 GetAttackPosition(int positionIndex, int zone) const;
    Vector3 GetDefendPosition(int positionIndex, int zone) const;
    int GetCenterBackLeft() const { return BackLine().iLeft + 1; }
    int GetCenterBackRight() const { return BackLine().iRight - 1; }
    const HVQPlayer& AtPosition(int positionIndex) const;
    float Form_GetTeamBackLineFormPosZ() const;
    HVQPlayer& GetPlayerNearestFromOrder(int i) const { return *pPlayers[iBallOrder[i]]; }
    HVQPlayer& GetPlayerNearestFromInterceptOrder(int i) const { return *pPlayers[iInterceptOrder[i]]; }
    HVQPlayer& GetPlayerAttackOrder(int i) const { return *pPlayers[iAttackOrder[i]]; }
    float OffsideLine() const { return GetPlayerAttackOrder(1).vPos.z; }
    /// Positive in front of the last line.
    float GetDefensiveLineDistance(Vector3 position) const { return (position.z - OffsideLine()) * fAttackDir; }
    /// How many stand between a point and their goal, the wider the farther behind it they are.
    int GetPlayersGoalSideOf(float z, float x, float widthRange) const;
    HVQPlayer& GetNearestPlayer(Vector3 position, const HVQPlayer* ignored) const;
    HVQPlayer& GetPassToPlayer(int direction, const HVQPlayer* ignored) const
    {
        return BestInDirection(direction, ignored, 100, 3040);
    }
    HVQPlayer& GetNearInDirection(int direction, const HVQPlayer* ignored) const
    {
        return BestInDirection(direction, ignored, 0, 4040);
    }

    void ClearRuns() { iRunPlayers = {}; }
    int GetRunPlayer(eAttRun run) const { return iRunPlayers[static_cast<int>(run)]; }
    void SetRunPlayer(eAttRun run, int slot) { iRunPlayers[static_cast<int>(run)] = slot; }
    static AttSubTask SubTaskFromRunID(eAttRun run);
    void AddRunIfFree(OptionPicker<AttSubTask>& picker, eAttRun run) const;
    void AddRunsIfFree(OptionPicker<AttSubTask>& picker, std::initializer_list<eAttRun> runs) const;

    void SetFormation() { TakeShape(Assign::FORMATIONA); }
    void SetFormationD() { TakeShape(Assign::FORMATIOND); }
    void SetIdle();
    void SetPossession(bool setAssigns);
    void SetDefending(bool setAssigns);
    void SetCelebrate();
    /// It is in, and nobody runs back to his place any more.
    void StopPlaying() { AssignOutfield(Assign::IDLE); }
    void SetReaction(int slot, bool positive);
    void SetThrowIn();
    void SetGoalKick();

    // team/marking.cpp
    void SetMarking() { PairUp(false); }
    void SetMarkingByDest() { PairUp(true); }
    Vector3 GetMarkingPos(int i) const { return vDestArray[i]; }

    // team/set_piece_layouts.cpp
    void SetCorner();
    void SetCornerDefend();
    void SetDirectFreeKick();
    void SetIndirectFreeKick();
    void SetPassFreeKick();
    void SetDefendFreeKick();
    void Team_SetPenalty();
    void Team_SetDefendPenalty();

private:
    const TFormUnit& BackLine() const { return TDBFormInfo::GetFormInfo(tactics.iAttForm).unitInfo.units[0]; }
    HVQPlayer& BestInDirection(int direction, const HVQPlayer* ignored, int deadZone, int divisor) const;
    void TakeShape(Assign shape);
    void AssignOutfield(Assign id);
    void PairUp(bool byDestination);
};
}
