#pragma once

/// The game's services on the network. Nobody is logged in until they exist.
class CloudDataManager
{
public:
    static inline bool awaitingLogin = false;
    static void SendNewJobAdjustEvents();
};

class RUDNotificationManager
{
public:
    static void ClearNotificationKeys(int saveSlot);
    static void CheckNotificationPrompts();
    static void SetUpReturnNotifications();
};
