// Who stands where at corners, free kicks and penalties. Layouts are drawn in yards, for the top end.
#include "pitch/behaviours/behaviours.h"
#include "pitch/match/director.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
namespace
{
// Roles and places are parallel arrays, and the order of the Add calls numbers the places. That
// number matters outside the struct: Allocate treats place 0 as the taker's, and SetCorner and
// SetIndirectFreeKick pick a runner's place by index.
struct Layout
{
    HVQTeam::Places vSetPiecePositions{};
    std::array<ESPROLE, kOutfieldPlayers> iSetPieceRole{};
    int count = 0;
    Vector3 mirror{1, 1, 1}; // from the drawing to the pitch

    // Takes a point already on the pitch, so the mirror isn't applied. Nothing checks the count
    // here, so a layout may hold at most kOutfieldPlayers places.
    void AddAsItIs(ESPROLE role, Vector3 place)
    {
        iSetPieceRole[count] = role;
        vSetPiecePositions[count++] = place;
    }
    void AddFeet(ESPROLE role, float x, float z) { AddAsItIs(role, Vector3(x, 0, z) * mirror); }
    void Add(ESPROLE role, float x, float z) { AddFeet(role, YARDS(x), YARDS(z)); }
    /// Up to so many yards further across, and up to two further out.
    void AddAbout(ESPROLE role, float x, int spread, float z)
    {
        // The draw for z comes before the one for x. Swapping them would hand the same random
        // numbers to different axes.
        z -= Rand_GetRange(kPlayStream, 3);
        Add(role, x + Rand_GetRange(kPlayStream, spread), z);
    }
};

/// Drawn for the left corner.
Layout CornerLayout(bool isAttack)
{
    using enum ESPROLE;
    const Vector3 flag = Referee::GetAwardPosition();
    // A flag on the right flips x and one at the bottom end flips z. With the flag at the top
    // right, the runner drawn at (3, 45) yards stands at (-3, 45).
    Layout layout{.mirror = {flag.x > 0 ? -1 : 1, 1, flag.z < 0 ? -1 : 1}};
    if (isAttack)
    {
        // The taker must be added first, because Allocate compares against place 0. The flag is a
        // real position and so mustn't be mirrored.
        layout.AddAsItIs(CRNRR_TAKER, flag);
        layout.Add(CRNRR_POST, -6 + Rand_GetRange(kPlayStream, 4), 50);
        layout.AddAbout(CRNRR_POST, -4, 4, 56);
        layout.AddAbout(CRNRR_EDGE, -4, 8, 38);
        // These become places 4 to 7, so (3, 45) is place 5, the one that SetCorner has in mind
        // for its finisher.
        for (const auto& [x, z] : {std::pair(0, 48), {3, 45}, {7, 48}, {-2, 46}})
            layout.Add(CRNRR_RUNNER, x, z);
        layout.Add(CRNRR_DEFEND, -10, -4);
    }
    else
    {
        layout.Add(CRNRR_POST, -6, 56);
        layout.Add(CRNRR_POST, 4, 57);
        layout.AddAbout(CRNRR_EDGE, -4, 8, 40);
        for (const auto& [x, z] : {std::pair(0, 52), {3, 50}, {7, 55}, {2, 50}, {0, 49}, {5, 47}})
            layout.Add(CRNRR_RUNNER, x, z);
    }
    // The tenth place for either side, so each layout fills every outfield slot.
    layout.Add(CRNRR_DEFEND, 9, 4);
    return layout;
}

/// Free kicks are drawn for the right side.
Layout EmptyFreeKickLayout()
{
    // The z mirror follows the team in possession, not the team being set up, so attackers and
    // defenders are laid out at the same end. A kick from x < 0 flips x, and a man drawn at -12
    // yards then stands at +12.
    return {.mirror = {Referee::GetAwardPosition().x < 0 ? -1 : 1, 1, Match::GetPossessionTeam().fAttackDir}};
}

/// From in front of the goal both sides leave a gap for the wall.
bool IsCentral() { return std::abs(Referee::GetAwardPosition().x) < YARDS(7); }

/// One man stands over the ball with the taker, five line up level with the wall.
Layout FreeKickLayout(const HVQPlayer& taker, float firstRunner)
{
    using enum ESPROLE;
    Layout layout = EmptyFreeKickLayout();
    const Vector3 ball = Referee::GetAwardPosition();
    Vector3 beside = taker.vDest;
    // Sixty degrees around the ball from the taker's own destination, at the same distance from
    // it. It uses taker.vDest as it is at the time of the call, and both callers give the taker
    // his assignment first.
    VecRotateAround(beside, ball, -1.0471976f);
    layout.AddAsItIs(CRNRR_TAKER, ball);
    layout.AddAsItIs(CRNRR_POST, beside);

    // From here x and z are in pitch units rather than yards, hence AddFeet. Only the first
    // runner's depth is clamped, and the small steps below may carry later ones slightly past the
    // limits.
    float x = firstRunner, z = std::clamp(SetPiece::fWallDepth, YARDS(40), YARDS(53));
    for (int runner = 0; runner < 5; ++runner)
    {
        layout.AddFeet(CRNRR_RUNNER, x, z);
        z += Rand_GetRange(kPlayStream, 5) - 2;
        // Each runner stands 3 to 7 units further across than the last. From a central position
        // the step after the third runner grows by 11 yards, which leaves three on one side of the
        // gap and two on the other.
        x += Rand_GetRange(kPlayStream, 5) + 3 + (runner == 2 && IsCentral() ? YARDS(11) : 0);
    }
    // By now z has moved on past the fifth runner, so this man is twelve yards further out than a
    // sixth would have been.
    layout.AddFeet(CRNRR_EDGE, YARDS(-4 + Rand_GetRange(kPlayStream, 8)), z - YARDS(12));
    layout.Add(CRNRR_DEFEND, 10, -4);
    layout.Add(CRNRR_DEFEND, -9, 4);
    return layout;
}

// The wall comes first, then two men further out, and whoever is left lines up as a runner. The
// wall's size, positions and depth are read from SetPiece, so they must be set before this is
// called. The wall may take at most kOutfieldPlayers - 2 men.
Layout FreeKickDefence()
{
    using enum ESPROLE;
    Layout layout = EmptyFreeKickLayout();
    for (int man = 0; man < SetPiece::iInWall; ++man)
        layout.AddAsItIs(CRNRR_WALL, SetPiece::vWallPoss[man]);
    float depth = std::clamp(SetPiece::fWallDepth, YARDS(41), YARDS(54));
    layout.Add(CRNRR_DEFEND, 9, 4);
    layout.AddFeet(CRNRR_DEFEND, YARDS(-4), depth - YARDS(10));
    for (int runner = 0; layout.count < kOutfieldPlayers; ++runner)
    {
        // The place across depends on how many have been placed already. With three in the wall
        // the runners start at count 5 and stand at -4, -2.4, -0.8, 0.8 and 2.4 yards. From a
        // central position the first three move 14 yards over, to 10, 11.6 and 13.2.
        layout.AddFeet(CRNRR_RUNNER, YARDS(-12 + 1.6f * layout.count + (runner <= 2 && IsCentral() ? 14 : 0)),
                       depth + YARDS(1));
        depth += Rand_GetRange(kPlayStream, 4) - 1;
    }
    return layout;
}

/// Each takes the place nearest to where he would be in open play. The taker walks to the ball by himself.
void Allocate(HVQTeam& team, const Layout& layout, const HVQPlayer* taker = nullptr)
{
    HVQTeam::Places from;
    std::ranges::transform(team.Outfield(), from.begin(), [&](const HVQPlayer* player) {
        // The taker is entered as if he stood on place 0 already, so that place costs him no
        // distance. All the others count from vFormPos, which is why callers adjust it beforehand
        // to steer somebody to a place.
        return player == taker ? layout.vSetPiecePositions[0] : player->vFormPos;
    });
    HVQTeam::Allocation places;
    Match::ASS_UTIL_AllocateDestinations(false, from, layout.vSetPiecePositions, places, team.fAttackDir);
    for (int i = 0; HVQPlayer * player : team.Outfield())
    {
        // The results come in the order of Outfield(), the same order in which `from` was filled.
        const int place = player->iAssData3 = places[i++];
        player->iAssData0 = 0;
        // Place 0 is reserved only if there is a taker. A defending side passes none, and its
        // place 0 is an ordinary post or wall position that has to be filled.
        if (player == taker || (taker && place == 0) || player->TestFlags(PLYR_SENTOFF))
            continue;
        player->vDest = player->vFormPos = layout.vSetPiecePositions[place];
        // SetDefendFreeKick finds its wall and its markers by this role.
        player->iAssData2 = static_cast<int>(layout.iSetPieceRole[place]);
    }
}

/// Without a script, whoever stands nearest.
HVQPlayer& Taker(const HVQTeam& team, int PossessionPhase::*slot = &PossessionPhase::playerIndex)
{
    // The member pointer chooses which man of the scripted phase is meant: playerIndex by default,
    // targetPlayerIndex for a penalty.
    const PossessionPhase* touch = Director::GetCurrent();
    return touch ? *team.pPlayers[touch->*slot] : team.GetNearestPlayer(Referee::GetAwardPosition(), &team.Keeper());
}

void Unlock(HVQTeam& team)
{
    team.ClearRuns();
    for (HVQPlayer* player : team.Outfield())
        player->ClearFlags(PLYR_LOCKED);
}
}

void HVQTeam::SetCorner()
{
    // An index into the order of CornerLayout(true), so it has to change along with that order.
    constexpr int kFinishersPlace = 5;
    const Layout layout = CornerLayout(true);
    Unlock(*this);
    AssignOutfield(Assign::FORMATIONA);
    const PossessionPhase* corner = Director::GetCurrent();
    HVQPlayer& finisher = *pPlayers[corner ? corner->targetPlayerIndex : Director::highlightData.playerFinal];
    // A finisher whose formation place is more than 20 yards from goal is entered as if he stood
    // on the runner's place, so Allocate, which goes by distance, favours him for it. This has to
    // come after AssignOutfield and before Allocate.
    if (!finisher.IsKeeper() && glm::distance(finisher.vFormPos, AttackingGoalPosition()) > YARDS(20))
        finisher.vFormPos = layout.vSetPiecePositions[kFinishersPlace];
    HVQPlayer& taker = Taker(*this);
    taker.SetAssign(Assign::CORNER);
    taker.InsertAssign(Assign::WAITWHISTLE);
    Allocate(*this, layout, &taker);
}

void HVQTeam::SetCornerDefend()
{
    Unlock(*this);
    AssignOutfield(Assign::FORMATIOND);
    Allocate(*this, CornerLayout(false));
}

void HVQTeam::SetDirectFreeKick()
{
    AssignOutfield(Assign::FORMATIONA);
    HVQPlayer& taker = Taker(*this);
    taker.SetAssign(Assign::FREEKICK_SHOOT);
    Allocate(*this, FreeKickLayout(taker, YARDS(-12)), &taker);
}

void HVQTeam::SetIndirectFreeKick()
{
    AssignOutfield(Assign::SP_ATTACK);
    HVQPlayer& taker = Taker(*this);
    taker.SetAssign(Assign::FREEKICK_INDIRECT);
    const Layout layout = FreeKickLayout(taker, YARDS(-6));
    // Place 4 is the third of the five runners, after the taker, the man beside him and two
    // others. As with the corner's finisher, it only works before Allocate reads vFormPos.
    for (HVQPlayer* player : Outfield())
        if (player->TestFlags(PLYR_FKTARGET))
            player->vFormPos = layout.vSetPiecePositions[4]; // in the middle of the runners, by the penalty spot
    Allocate(*this, layout, &taker);
}

void HVQTeam::SetPassFreeKick()
{
    // No layout is drawn here: apart from the taker, the outfield players keep what FORMATIONA
    // gives them.
    AssignOutfield(Assign::FORMATIONA);
    HVQPlayer& taker = Taker(*this);
    taker.SetAssign(Assign::FREEKICK_PASS);
    taker.InsertAssign(Assign::WAITWHISTLE);
}

void HVQTeam::SetDefendFreeKick()
{
    const auto assignThoseAt = [this](ESPROLE role, Assign id) {
        for (HVQPlayer* player : Outfield())
            if (player->iAssData2 == static_cast<int>(role))
                player->SetAssign(id);
    };
    // The order matters. Allocate writes the roles that assignThoseAt looks for, and the wall is
    // assigned before the marking is worked out. The runners get SP_MARK last.
    AssignOutfield(Assign::FORMATIOND);
    Allocate(*this, FreeKickDefence());
    assignThoseAt(ESPROLE::CRNRR_WALL, Assign::WALL);
    SetMarkingByDest();
    assignThoseAt(ESPROLE::CRNRR_RUNNER, Assign::SP_MARK);
}

void HVQTeam::Team_SetPenalty()
{
    ClearRuns();
    AssignOutfield(Assign::FORMATIONA);
    Taker(*this, &PossessionPhase::targetPlayerIndex).SetAssign(Assign::PENALTY);
}

void HVQTeam::Team_SetDefendPenalty()
{
    ClearRuns();
    AssignOutfield(Assign::FORMATIOND);
    Keeper().SetAssign(Assign::GOALY);
    Goalie::GKSetPenalty(Keeper());
}
}
