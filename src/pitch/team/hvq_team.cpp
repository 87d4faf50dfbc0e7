/*
 * Keeps one side's picture of the match current and turns events into assignments for its players.
 * Each update settles the ball's zone, counts the time without the ball, pairs up markers when the
 * other side has it in open play, and ranks the men. Queries such as the offside line read those
 * rankings, so they are as fresh as the last update. Places are stored for one direction of play
 * and turned round for the other.
 */
#include "pitch/team/hvq_team.h"

#include "pitch/match/match.h"

namespace HVQEngine
{
namespace
{
// The filled-in grid is 7 rows of 5, so zone / 5 is the row: 17 lies in row 3, and the kick-off
// zone 35 counts as row 7.
constexpr int kZoneColumns = 5;

/// The same zone, seen from the other end.
int Mirrored(int zone, bool isMirrored) { return isMirrored && zone != FormationData::kKickOffZone ? 34 - zone : zone; }

/// Whole numbers decide, and of equals the lower slot comes first.
template <class Key>
void Rank(const HVQTeam& team, HVQTeam::Order& order, int HVQPlayer::*place, Key key)
{
    std::array<std::pair<int, int>, kOutfieldPlayers> keys;
    std::ranges::transform(team.Outfield(), keys.begin(), [&](const HVQPlayer* player) {
        // The largest key puts a man who was sent off behind the other outfield players, yet he
        // still fills a place.
        return std::pair(player->TestFlags(PLYR_SENTOFF) ? std::numeric_limits<int>::max() : key(*player),
                         player->iIDX);
    });
    std::ranges::sort(keys);
    for (int i = 0; i < kPlayersPerTeam; ++i)
    {
        order[i] = i < kOutfieldPlayers ? keys[i].second : 0;
        team.pPlayers[order[i]]->*place = i;
    }
}

template <class Cost>
HVQPlayer& Cheapest(const HVQTeam& team, const HVQPlayer* ignored, Cost cost)
{
    // False sorts before true, so an ignored or dismissed man is chosen only when nobody else is
    // left, and there is a result even then. Of equal costs the lower slot wins.
    return *std::ranges::min(team.pPlayers, {}, [&](const HVQPlayer* player) {
        return std::pair(player == ignored || player->TestFlags(PLYR_SENTOFF), cost(*player));
    });
}
}

void HVQTeam::SetPlayer(int slot, HVQPlayer& player)
{
    pPlayers[slot] = &player;
    player.team = this;
}

void HVQTeam::Reset()
{
    iAttackDirFull = fAttackDir > 0 ? 0 : DIRHALF;
    iAttackDir8 = DirTo8(iAttackDirFull);
    for (HVQPlayer* player : pPlayers)
        player->Reset();
    pAI = PAI();
    pAI.pTeam = this;
}

void HVQTeam::SetPositionsFromFormation()
{
    for (HVQPlayer* player : pPlayers)
    {
        // The line-up slot becomes a formation slot first, because the role is looked up by the
        // latter. A change of iAttForm calls for another run.
        player->iPosIDX = TDBFormInfo::data[tactics.iAttForm].remap[player->iIDX];
        player->pFP = &TDBFormInfo::GetFormInfo(tactics.iAttForm).GetFormPlayer(player->iPosIDX);
    }
}

void HVQTeam::PlacePlayers()
{
    const float ownEnd = iTeamIndex == 0 ? -1 : 1;
    Keeper().vPos = Pitch::Goal(ownEnd);
    for (HVQPlayer* player : Outfield())
    {
        player->vPos.x = YARDS(Rand_GetBetween(kScatterStream, -25, 25));
        player->vPos.z = ownEnd * YARDS(Rand_GetRange(kScatterStream, 40));
    }
}

void HVQTeam::Update()
{
    UpdateBallZone();
    const bool hasBall = Match::GetPossessionTeamIndex() == iTeamIndex;
    iTicksSincePossession = hasBall ? 0 : iTicksSincePossession + 1;
    if (!hasBall && Match::GetState() == EMatchState::PLAY)
        SetMarking();
    SortBallOrder();
}

void HVQTeam::UpdateBallZone()
{
    const int zone = Mirrored(Match::GetBall().iZone, fAttackDir < 0);
    // A move up or along is followed at once. A move back, say from zone 17 to 12, is ignored for
    // 181 updates and taken on the next. Only a move up or along clears the timer, so a ball that
    // keeps dropping is then followed without a new wait.
    if (zone / kZoneColumns >= iBallZone / kZoneColumns)
    {
        iBallZone = zone;
        iBallZoneDropTimer = 0;
    }
    else if (iBallZoneDropTimer++ > 180)
        iBallZone = zone;
}

void HVQTeam::SortBallOrder()
{
    iPlayersNearGoal = static_cast<int>(std::ranges::count_if(Outfield(), &HVQPlayer::bGoalRange));
    Rank(*this, iBallOrder, &HVQPlayer::iBallOrder, [](const HVQPlayer& p) { return Truncate(p.fBallDist); });
    Rank(*this, iInterceptOrder, &HVQPlayer::iInterceptOrder,
         [](const HVQPlayer& p) { return Truncate(p.fIntercept); });
    Rank(*this, iAttackOrder, &HVQPlayer::iAttackOrder, [](const HVQPlayer& p) {
        // Low means deep, and width adds a little: a man 90 feet inside his own half and 40 from
        // the middle scores 90 + 6 = 96, ahead of one at 92 and 60 with 88 + 9 = 97.
        return Truncate(p.vPos.z * p.fAttackDir + 180) + Truncate(std::abs(p.vPos.x * 0.15f));
    });
}

int HVQTeam::FollowedZone() const { return Mirrored(iBallZone, fAttackDir < 0); }

Vector3 HVQTeam::GetAttackPosition(int positionIndex, int zone) const
{
    // The stored attackers play towards the top end. For the other direction zone 7 is looked up
    // as 27 and both coordinates change sign, a half turn of the pitch.
    return tactics.formData.GetAttackPosition(Mirrored(zone, fAttackDir < 0), positionIndex) * fAttackDir;
}

Vector3 HVQTeam::GetDefendPosition(int positionIndex, int zone) const
{
    // The stored defenders guard the top end, so here it is the side attacking that end which is
    // turned round.
    return tactics.formData.GetDefendPosition(Mirrored(zone, fAttackDir > 0), positionIndex) * -fAttackDir;
}

const HVQPlayer& HVQTeam::AtPosition(int positionIndex) const
{
    return **std::ranges::find(pPlayers, positionIndex, &HVQPlayer::iPosIDX);
}

/// The depth of the first man of its back line, but never beyond the halfway line.
float HVQTeam::Form_GetTeamBackLineFormPosZ() const
{
    const HVQPlayer& first = *pPlayers[BackLine().iLeft];
    const float z = (first.TestFlags(PLYR_SENTOFF) ? GetPlayerAttackOrder(0) : first).vFormPos.z;
    return z * fAttackDir < 0 ? z : 0;
}

HVQPlayer& HVQTeam::GetNearestPlayer(Vector3 position, const HVQPlayer* ignored) const
{
    return Cheapest(*this, ignored,
                    [&](const HVQPlayer& player) { return Truncate(glm::distance(player.vPos, position)); });
}

/// Being in line counts for far more than being near.
HVQPlayer& HVQTeam::BestInDirection(int direction, const HVQPlayer* ignored, int deadZone, int divisor) const
{
    return Cheapest(*this, ignored, [&](const HVQPlayer& player) {
        const int off = AbsAngleDiff(Match::GetBall().DirFromBall(player.vPos), direction);
        // Outside the dead zone the penalty grows with the square of the angle: 1000 units off
        // adds 328 with a divisor of 3040, but 247 with 4040. From 12288 units the distance counts
        // double as well.
        return Truncate(player.fBallDist) * (off >= 12288 ? 2 : 1) + (off < deadZone ? 0 : off * off / divisor);
    });
}

int HVQTeam::GetPlayersGoalSideOf(float z, float x, float widthRange) const
{
    int count = 0;
    for (const int slot : iAttackOrder)
    {
        const HVQPlayer& player = *pPlayers[slot];
        const float behind = (z - player.vPos.z) * player.fAttackDir;
        // The order runs from the deepest man, so the first one in front of the point ends the
        // count.
        if (behind < 0)
            break;
        // With a widthRange of 6, a man 40 feet behind the point counts if he is less than 16 feet
        // to its side.
        count += player.IsKeeper() || std::abs(x - player.vPos.x) < behind * 0.25f + widthRange;
    }
    return count;
}

AttSubTask HVQTeam::SubTaskFromRunID(eAttRun run)
{
    // Indexed by the value of eAttRun, so the two must keep the same order.
    constexpr AttSubTask subTaskForUn[] = {
        PLYATT_FORM,        PLYATT_RUN_PENSPOT,   PLYATT_RUN_NEARP, PLYATT_RUN_FARP,  PLYATT_RUN_CBLBGAP,
        PLYATT_RUN_CBRBGAP, PLYATT_RUN_OFFPLAYER, PLYATT_RUN_WIDEL, PLYATT_RUN_WIDER,
    };
    return subTaskForUn[static_cast<int>(run)];
}

void HVQTeam::AddRunIfFree(OptionPicker<AttSubTask>& picker, eAttRun run) const
{
    if (GetRunPlayer(run) == 0)
        picker.Add(SubTaskFromRunID(run));
}

void HVQTeam::AddRunsIfFree(OptionPicker<AttSubTask>& picker, std::initializer_list<eAttRun> runs) const
{
    for (eAttRun run : runs)
        AddRunIfFree(picker, run);
}

void HVQTeam::AssignOutfield(Assign id)
{
    for (HVQPlayer* player : Outfield())
        player->SetAssign(id);
}

/// A goalkeeper who is still in the air finishes his dive first.
void HVQTeam::TakeShape(Assign shape)
{
    AssignOutfield(shape);
    if (Keeper().iAssign == Assign::GK_DIVE)
        return;
    Keeper().SetAssign(shape);
    Keeper().SetAssign(Assign::GOALY);
}

void HVQTeam::SetIdle()
{
    Keeper().SetAssign(Assign::IDLE);
    AssignOutfield(Assign::IDLE);
}

void HVQTeam::SetPossession(bool setAssigns)
{
    // Old runs go even when the assignments stay, or AddRunIfFree would still take them as being
    // made.
    ClearRuns();
    if (setAssigns)
        AssignOutfield(Assign::ATTACK);
}

void HVQTeam::SetDefending(bool setAssigns)
{
    ClearRuns();
    if (setAssigns)
        AssignOutfield(Assign::DEFEND);
}

void HVQTeam::SetCelebrate()
{
    ClearRuns();
    AssignOutfield(Assign::CELEBRATION);
}

void HVQTeam::SetReaction(int slot, bool)
{
    HVQPlayer& player = *pPlayers[slot];
    if (player.iAssign == Assign::REACTION || player.TestFlags(PLYR_ANIMLOCKED) || player.TestFlags(PLYR_LOCKED))
        return;
    player.SetAssign(Assign::IDLE);
    player.InsertAssign(Assign::REACTION);
}

void HVQTeam::SetThrowIn()
{
    // The whole side comes first, or the taker's own assignment would be overwritten.
    AssignOutfield(Assign::ATTACK);
    HVQPlayer& taker = GetNearestPlayer(Referee::GetAwardPosition(), &Keeper());
    taker.SetAssign(Assign::THROWIN);
    taker.InsertAssign(Assign::WAITWHISTLE);
}

void HVQTeam::SetGoalKick()
{
    AssignOutfield(Assign::FORMATIONA);
    Keeper().SetAssign(Assign::GOALKICK);
}
}
