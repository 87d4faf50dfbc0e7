/*
 * Weighs up the opponents around one player, sector by sector, so that he can pick the freest way
 * to go. Assess wipes the table in Prep, adds each opponent who hasn't been sent off, and lets
 * Finalise rank the sectors by their nearest man. AssessPlayer gets a score from ThreatOf, and
 * Spread shares it out among the sectors and returns the weight for the totals. GetLowest only
 * makes sense after that, as it searches the finished scores.
 */
#include "pitch/team/threat_table.h"

#include "pitch/match/match.h"

#include <numeric>

namespace HVQEngine
{
namespace
{
constexpr int kInFront = 11199, kStraightGoalSide = 9599;

/// By distance; more from the man who is going for the ball, less from one who looks away or isn't coming straight on.
int ThreatOf(const HVQPlayer& opponent, int dir, float distanceSq)
{
    constexpr std::pair<float, int> kWithinYards[] = {{4, 10}, {6, 7}, {8, 3}, {10, 2}, {20, 1}};
    // The first band that fits wins, so the distances must stay in ascending order. At 5 yards he
    // scores 7, at 20 or more nothing.
    const auto band =
        std::ranges::find_if(kWithinYards, [&](auto within) { return distanceSq < YARDSSQR(within.first); });
    if (band == std::end(kWithinYards))
        return 0;
    int score = band->second + (opponent.iAssign == Assign::INTERCEPT_DEF ? 2 : 0);
    // All of this is integer arithmetic, so the order counts. An interceptor at 5 yards has 7 + 2
    // = 9, looking away makes it 6, and not coming straight on makes it 3.
    if (AbsAngleDiff(opponent.iFacing, opponent.iBallDir) > DIRQTR)
        score = score * 172 / 256;
    // `dir` leads from the owner to the opponent, so a man running straight at the owner heads
    // almost exactly the opposite way.
    return AbsAngleDiff(opponent.iHeading, dir) >= 32000 ? score : score / 2;
}
}

void ThreatTable::Assess(const HVQPlayer& owner, int side)
{
    Prep(owner);
    for (const HVQPlayer* opponent : Match::GetTeam(side).pPlayers)
        if (!opponent->TestFlags(PLYR_SENTOFF))
            AssessPlayer(*opponent);
    Finalise(side);
}

// Everything returns to its default except the two nearest men, who are carried over and remain
// from the last look if nobody comes within range this time.
void ThreatTable::Prep(const HVQPlayer& owner)
{
    *this = {.pOwner = &owner,
             .vPos = owner.vPos,
             .iFwdDir = owner.iHeading,
             .iGoalDir = owner.Dir2Pos(owner.team->AttackingGoalPosition()),
             .pNearest = pNearest,
             .pNearestGoalSide = pNearestGoalSide};
    // The default of zero would mean that no opponent could ever be nearer.
    iDirDistancesSq.fill(kNobody);

    // Closes the sector towards the line and its two neighbours, wrapping round: sector 0 closes
    // 7, 0 and 1. It sets the score instead of adding to it, so it has to run before any opponent
    // is counted.
    const auto closeOff = [this](int sector) {
        for (int side : {-1, 0, 1})
            iDirScores[(sector + side) & 7] = kClosed;
    };
    if (std::abs(vPos.z) > Pitch::GetTop() - YARDS(6))
        closeOff(vPos.z > 0 ? 0 : 4);
    if (std::abs(vPos.x) > Pitch::GetRight() - YARDS(6))
        closeOff(vPos.x > 0 ? 2 : 6);
}

void ThreatTable::AssessPlayer(const HVQPlayer& opponent)
{
    const int dir = GetDirTo(vPos, opponent.vPos), sector = DirTo8(dir);
    const float distanceSq = MagnitudeXZSqr(opponent.vPos - vPos);
    if (distanceSq < static_cast<float>(iDirDistancesSq[sector]))
    {
        iDirDistancesSq[sector] = Truncate(distanceSq);
        dirNearest[sector] = &opponent;
        iDirToP[sector] = dir;
    }
    if (distanceSq < fNearest)
    {
        fNearest = distanceSq;
        pNearest = &opponent;
    }
    ++iPCount[sector];
    const int weight = Spread(ThreatOf(opponent, dir, distanceSq), dir, distanceSq);
    iTotal += weight;

    const int offGoal = AbsAngleDiff(dir, iGoalDir);
    const bool isInFront = AbsAngleDiff(dir, iFwdDir) <= kInFront, isGoalSide = offGoal <= kInFront;
    // Somebody both in front and goal side counts once here, though he goes into both of the
    // separate totals below.
    if (isInFront || isGoalSide)
        iTotalFrontOrGoal += weight;
    if (isInFront)
    {
        ++iPlayersInFront;
        iTotalInFront += weight;
        if (distanceSq < fNearestInFront)
        {
            fNearestInFront = distanceSq;
            iNearestInFrontDir = dir;
        }
    }
    if (isGoalSide)
    {
        ++iPlayersGoalSide;
        iTotalGoalSide += weight;
        iPlayersCloseGoalSide += weight >= 4;
        if (offGoal <= kStraightGoalSide && distanceSq < fNearestGoalSide)
        {
            fNearestGoalSide = distanceSq;
            pNearestGoalSide = &opponent;
        }
    }
}

/// A man who stands close blocks the sectors beside his own too. Returns what he weighs in the totals.
int ThreatTable::Spread(int score, int dir, float distanceSq)
{
    const int sector = DirTo8(dir);
    int beside = 0;
    // A score of 10 puts 3 on each neighbour and 9 on his own sector. It returns 12, because the
    // share beside him counts only once in the totals.
    if (distanceSq < YARDSSQR(3))
    {
        beside = score * 86 / 256;
        iDirScores[(sector - 1) & 7] += beside;
        iDirScores[(sector + 1) & 7] += beside;
        score -= score > 8;
    }
    else if (distanceSq < YARDSSQR(5))
    {
        beside = score / 4;
        // Only one neighbour gets a share here, chosen by the finer direction in sixteenths.
        iDirScores[(sector + (DirTo16i(dir) % 2 == 1 ? -1 : 1)) & 7] += beside;
        score -= beside;
    }
    iDirScores[sector] += score;
    return score + beside;
}

void ThreatTable::Finalise(int side)
{
    std::iota(iOrder.begin(), iOrder.end(), 0);
    // Sectors without an opponent keep kNobody and so come last, in order of their number.
    std::ranges::sort(iOrder, {}, [this](int sector) { return std::pair(iDirDistancesSq[sector], sector); });
    pIntercept = &Match::GetTeam(side).GetPlayerNearestFromInterceptOrder(0);
}

int ThreatTable::GetLowest(int preferred, int current, int range)
{
    std::pair best(1001, 0);
    iLowest = current;
    for (int offset : std::span(iSA).first(range))
    {
        // With a preferred sector of 0 and a range of 3 this tries 0, 1 and 7. The range can't
        // exceed the eight entries of iSA, and a range of 0 returns the current sector.
        const int sector = (preferred + offset) & 7;
        if (const std::pair cost(iDirScores[sector], AbsAngleDiff8(sector, current)); cost < best)
        {
            best = cost;
            iLowest = sector;
        }
    }
    return iLowest;
}
}
