#pragma once
// The pitch: 116 by 76 yards around the centre spot. "Top" is the end at +z.

#include "pitch/basics/umaths.h"

namespace HVQEngine
{
constexpr int kPlayersPerTeam = 11, kOutfieldPlayers = 10, kPlayerCount = 2 * kPlayersPerTeam;

struct Pitch
{
    static constexpr float kPost = YARDS(4), kCrossbar = YARDS(2.7f), kNetDepth = YARDS(2.4f);
    static constexpr float kPenaltyDistance = YARDS(12);
    /// The grass between the lines and the boards.
    static constexpr float kSurround = YARDS(6);

    static constexpr float GetTop() { return YARDS(58); }
    static constexpr float GetBottom() { return YARDS(-58); }
    static constexpr float GetRight() { return YARDS(38); }
    static constexpr float GetLeft() { return YARDS(-38); }

    /// The middle of the goal line and the penalty spot at one end, 1 or -1.
    static Vector3 Goal(float end) { return {0, 0, GetTop() * end}; }
    static Vector3 PenaltySpot(float end) { return {0, 0, (GetTop() - kPenaltyDistance) * end}; }

    /// The corner of the goal area on one side, 1 or -1.
    static Vector3 GoalKickSpot(float side, float end) { return {YARDS(6.5f) * side, 0, (GetTop() - YARDS(6)) * end}; }

    /// The nearest point that lies at least `margin` inside all four lines.
    static Vector3 Inside(Vector3 p, float margin)
    {
        return {std::clamp(p.x, GetLeft() + margin, GetRight() - margin), p.y,
                std::clamp(p.z, GetBottom() + margin, GetTop() - margin)};
    }

    /// Nobody stands in a post, and only a goalkeeper goes into the goal: the others stay in front of it or beside it.
    static Vector3 ClearOfGoal(Vector3 p, bool isKeeper)
    {
        constexpr float kBody = 1.1f;
        const float end = p.z > 0 ? 1 : -1, behind = p.z * end - GetTop();
        const float beside = kPost - std::abs(p.x), beyond = kNetDepth - behind;
        if (!isKeeper && behind > 0 && beside > 0 && beyond > 0)
        {
            if (behind <= std::min(beside, beyond))
                p.z = GetTop() * end;
            else if (beside <= beyond)
                p.x = std::copysign(kPost, p.x);
            else
                p.z = (GetTop() + kNetDepth) * end;
        }
        for (float post : {-kPost, kPost})
            Constrain_Position(p, {post, 0, GetTop() * end}, kBody, kBody);
        return p;
    }

    static Vector3 GetRandom(float scale)
    {
        const float x = Rand_GetBetween(kScatterStream, GetLeft(), GetRight());
        const float z = Rand_GetBetween(kScatterStream, GetBottom(), GetTop());
        return {x * scale, 0, z * scale};
    }
};
}
