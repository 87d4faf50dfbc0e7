#pragma once

#include "engine/core/date.h"

/// Counts the days in a row on which the game is played, by the service's clock, which no player can set.
class DailyLogin
{
public:
    static constexpr const char* graphicsSettingsKey = "GraphicsSettings";
    static inline bool loginMsgsMsgChecked = false; // in this run of the program
    static inline bool waitingForServerDateCheck = false;

    /// Whenever the hub is set up. Offline nothing is counted, and nothing is waited for.
    static void CheckForDailyBonusAndLoginMsgs();
    static void CheckForDailyBonusAndLoginMsgs(engine::DateTime serverDate);
    /// 0 is the highest level of detail, 2 the lowest. The user's own choice stands.
    static void CheckDevicePerformance(int memoryMB);
};
