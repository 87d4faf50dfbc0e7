#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "match/match_engine.h"

using engine::Random;
using engine::Truncate;

// A pass is named by the rows that it gains: below 0 it goes back, at 0 across.

namespace
{
/// How many times in a hundred a play style adds to the wish to shoot or cross.
struct Eagerness
{
    int possession, direct, longBall, counter;

    int Of(PlayStyle style) const
    {
        const int byStyle[] = {possession, direct, longBall, counter};
        return byStyle[std::clamp(static_cast<int>(style), 1, 4) - 1];
    }
};

/// One value for each setting of a tactic that runs from patient over balanced to early.
template <class Tactic>
int ByPatience(Tactic tactic, int patient, int balanced, int early)
{
    return tactic == Tactic::Patient ? patient : tactic == Tactic::Balanced ? balanced : early;
}

/// From 0 to 99 while the match is open. A side that is well ahead rolls higher, and so tries less.
int RollWithEase(int ease) { return Truncate(Random::Real(0, ease + 100.0f)); }

CrossType HighOrLow(int lowOfTen) { return Random::Below(0, 10) < lowOfTen ? CrossType::Low : CrossType::High; }
}

MatchEngine::ActionArea MatchEngine::GetAreaForZone() const
{
    const int row = _ballLoc.y;
    if (row <= 10)
        return ActionArea::Defense;
    if (row <= 17)
        return ActionArea::Possession;
    if (!_ballLoc.IsCentral())
        return row <= 24 ? ActionArea::CrossLong : ActionArea::CrossShort;
    if (row <= 20)
        return ActionArea::Penetrate;
    if (row <= 22)
        return ActionArea::AttackingLong;
    if (row <= 24)
        return ActionArea::AttackingMid;
    if (row == 25)
        return ActionArea::AttackingShort;
    // The nearer the goal line, the sooner the angle is too tight for a shot.
    const int widest = row == 26 ? 5 : row == 27 ? 4 : 2;
    return std::abs(_ballLoc.x - 10) <= widest ? ActionArea::Shooting : ActionArea::CrossMax;
}

void MatchEngine::PlayBall()
{
    static constexpr void (MatchEngine::*kActionByArea[])() = {
        &MatchEngine::Action_Defense,        &MatchEngine::Action_Possession,   &MatchEngine::Action_Penetrate,
        &MatchEngine::Action_AttackingLong,  &MatchEngine::Action_AttackingMid, &MatchEngine::Action_CrossLong,
        &MatchEngine::Action_AttackingShort, &MatchEngine::Action_CrossShort,   &MatchEngine::Action_CrossMax,
        &MatchEngine::Action_Shooting,
    };
    if (_currentPlayer)
        (this->*kActionByArea[static_cast<int>(GetAreaForZone())])();
}

/// Out of defence as the build-up tactic says; close to his own goal he may just get rid of it.
void MatchEngine::Action_Defense()
{
    struct Rows
    {
        int least, most;
    };
    struct BuildUp
    {
        int clearsOfTen;
        Rows nearGoal, furtherOut;
    };
    static constexpr BuildUp kBuildUps[] = {
        {3, {3, 5}, {-1, 6}},  // BuildPlay
        {7, {5, 12}, {6, 10}}, // PlayUpToStriker
        {8, {7, 13}, {8, 14}}, // PlayInBehind
        {10, {}, {}},          // none: every ball is cleared
    };
    const BuildUp& way = kBuildUps[static_cast<int>(Attackers().GetBuildTactic())];
    const bool isNearGoal = _ballLoc.y <= 3;
    const Rows& rows = isNearGoal ? way.nearGoal : way.furtherOut;
    const bool clears = isNearGoal && Random::Below(0, 10) < way.clearsOfTen;
    if (const int pass = clears ? 0 : Random::Between(rows.least, rows.most); pass != 0)
        return CheckForChallenge(pass, pass <= 5);
    ++Attackers()._stats._clearances;
    _currentPlayer->AdjustMatchRating(Player::MatchRatingEvent::Clearance);
    ClearanceForChallenge(Random::Between(11, 15));
}

/// In midfield: keep it, or look for the striker. A side that is two up only keeps it.
void MatchEngine::Action_Possession()
{
    const CreateTactic tactic = Attackers().GetCreateTactic();
    const bool takesItEasy = CatchupMod(_teamOnBall) > 0;
    const int row = _ballLoc.y;
    if (tactic == CreateTactic::KeepBall && !takesItEasy)
        CheckForChallenge(Random::Between(-1, 5));
    else if (takesItEasy || Random::Below(0, 10) < 3)
        CheckForChallenge(Random::Between(-2, 3));
    else if (tactic == CreateTactic::PlayIntoStriker)
        CheckForChallenge((row <= 14 ? Random::Between(15, 18) : Random::Between(17, 21)) - row);
    else
        CheckForChallenge((row <= 15 ? Random::Between(18, 22) : Random::Between(21, 22)) - row);
}

/// Between the lines: six times in ten forward, as directly as the play style likes.
void MatchEngine::Action_Penetrate()
{
    const PlayStyle style = Attackers().GetPlayStyle(true);
    if (Truncate(Random::Real(0, CatchupMod(_teamOnBall) + 10.0f)) > 5)
        CheckForChallenge(Random::Between(-2, 3));
    else if (style == PlayStyle::Possession)
        CheckForChallenge(Random::Between(1, 3));
    else
        CheckForChallenge(Random::Between(style == PlayStyle::Direct ? 2 : 3, 4));
}

/// Some thirty yards out.
void MatchEngine::Action_AttackingLong()
{
    const int wish = ByPatience(Attackers().GetShootingTactic(), 1, 5, 15 - CatchupMod(_teamOnBall)) +
                     Eagerness{0, 20, 25, 30}.Of(Attackers().GetPlayStyle(true));
    const int roll = Random::Below(0, 100);
    if (roll < wish)
        Shoot(_ballLoc, 0.8f, ShotType::LongShot);
    else
        CheckForChallenge(roll <= 64 ? Random::Between(1, 3) : Random::Between(-2, -1));
}

/// At the edge of the box.
void MatchEngine::Action_AttackingMid()
{
    const int ease = CatchupMod(_teamOnBall);
    const int wish = ByPatience(Attackers().GetShootingTactic(), 5, 15 - ease, 25 - ease) +
                     Eagerness{0, 20, 25, 25}.Of(Attackers().GetPlayStyle(true));
    const int roll = RollWithEase(3 * ease);
    if (roll < wish)
        Shoot(_ballLoc, 1, ShotType::LongShot);
    else
        CheckForChallenge(roll <= 64 ? Random::Between(1, 2) : Random::Between(-2, -1));
}

/// Level with the penalty spot.
void MatchEngine::Action_AttackingShort()
{
    const int ease = 3 * CatchupMod(_teamOnBall);
    const PlayStyle style = Attackers().GetPlayStyle(true);
    const int wish =
        ByPatience(Attackers().GetShootingTactic(), 5, 20 - ease, 35 - ease) + Eagerness{15, 25, 30, 30}.Of(style);
    const int roll = RollWithEase(ease);
    if (roll < wish)
        Shoot(_ballLoc, 1, ShotType::LongShot);
    else
        CheckForChallenge(roll <= (style == PlayStyle::Possession ? 74 : 64) ? Random::Between(1, 2)
                                                                             : Random::Between(-2, -1));
}

/// On the flank: the further up he is, the sooner he crosses.
void MatchEngine::Action_CrossLong()
{
    const int wish = _ballLoc.y + ByPatience(Attackers().GetFinal3rdTactic(), -10, 0, 10) +
                     Eagerness{0, 10, 15, 15}.Of(Attackers().GetPlayStyle(true));
    if (Random::Below(0, 100) < wish)
        Cross(HighOrLow(2));
    else
        CheckForChallenge(Random::Between(-2, 3));
}

/// Near the corner flag.
void MatchEngine::Action_CrossShort()
{
    const PlayStyle style = Attackers().GetPlayStyle(true);
    const int wish = ByPatience(Attackers().GetFinal3rdTactic(), 10, 35, 60) + Eagerness{14, 15, 20, 15}.Of(style);
    if (RollWithEase(4 * CatchupMod(_teamOnBall)) < wish)
        Cross(HighOrLow(style == PlayStyle::Possession ? 4 : 2));
    else
        CheckForChallenge(_ballLoc.y >= 27 ? Random::Between(-3, 0) : Random::Between(-1, 1));
}

/// At the byline inside the box: mostly a cut-back.
void MatchEngine::Action_CrossMax()
{
    const int roll = Random::Below(0, 100);
    Cross(roll < 20 ? CrossType::High : roll < 40 ? CrossType::Low : CrossType::CutBack);
}

void MatchEngine::Action_Shooting() { Shoot(_ballLoc, 1.2f, ShotType::ShortShot); }
