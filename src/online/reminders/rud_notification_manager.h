#pragma once

#include "engine/core/date.h"

#include <string>

/// Reminds a user who stays away. Two kinds of reminder promise something, a bonus or trouble at the club: each slot
/// remembers them, and the first load after their time keeps the promise.
class RUDNotificationManager
{
public:
    enum class RUDNotificationType {
        none = 0,
        Return1 = 1,
        Return2 = 2,
        Return3 = 3,
        Return4 = 4,
        Return5 = 5,
        ReturnGame = 6,
        ReturnLong1 = 7,
        ReturnLong2 = 8,
        ReturnLong3 = 9,
        ReturnBonus = 10,
        ReturnIncident = 11,
    };
    static constexpr int numShortNotifications = 12, numLongNotifications = 3;

    /// Before the new ones are set up, which take the place of the old. A promise whose time hasn't come is dropped.
    static void CheckNotificationPrompts(int saveSlot, engine::DateTime now = engine::DateTime::Now());
    static void SetUpReturnNotifications(int saveSlot, engine::DateTime now = engine::DateTime::Now());
    static void ClearNotificationKeys(int saveSlot);
    /// Empty for one that has nothing to say.
    static std::string GetNotificationString(RUDNotificationType type);
};
