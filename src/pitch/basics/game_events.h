#pragma once
// What happened in the last tick, for whoever waits for it: a set piece ends when the ball has been kicked.

#include <array>
#include <bitset>

namespace HVQEngine
{
enum class EGameEvents {
    GEV_NONE = 0,
    GEV_KICK = 1,
    GEV_SHOT = 2,
    GEV_SHOTLONG = 3,
    GEV_CROSS = 4,
    GEV_HEADER = 5,
    GEV_THROUGH = 6,
    GEV_SAVE = 7,
    GEV_SAVECATCH = 8,
    GEV_KEEPERTOUCH = 9,
    GEV_NEWPLAYERTOUCH = 10,
    GEV_FREEKICK = 11,
    GEV_CORNER = 12,
    GEV_FOUL = 13,
    GEV_PENAWARD = 14,
    GEV_PENALTY = 15,
    GEV_TACKLE = 16,
    GEV_PASS = 17,
    GEV_LONGBALL = 18,
    GEV_BALL_OUT = 19,
    GEV_WOODWORK = 20,
    GEV_PLAYEROFF = 21,
    GEV_PLAYERON = 22,
    GEV_SPRUNUP = 23,
    GEV_GOAL = 24,
    GEV_NEWTEAMTOUCH = 25,
    GEV_NUM = 26,
};
using enum EGameEvents;

/// An event is seen by everybody in the tick after it was raised, whatever their order within a tick.
struct GameEvents
{
    static inline std::array<std::bitset<static_cast<int>(GEV_NUM)>, 2> bFrameEvents;
    static inline int iCurFrame = 0;

    static void ClearFrame()
    {
        iCurFrame = 1 - iCurFrame;
        bFrameEvents[iCurFrame].reset();
    }
    static void SetEvent(EGameEvents event) { bFrameEvents[iCurFrame].set(static_cast<int>(event)); }
    static bool CheckFrameEvent(EGameEvents event) { return bFrameEvents[1 - iCurFrame][static_cast<int>(event)]; }
};
}
