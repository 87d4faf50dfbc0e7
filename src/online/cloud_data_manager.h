#pragma once

#include "world/records/record.h"

/// The game's services on the network. Nobody is logged in until they exist.
class CloudDataManager
{
public:
    static inline bool awaitingLogin = false;
    static void SendNewJobAdjustEvents();

    /// Fetches one file of the user's cloud save. When nothing is pending any more, its bytes are here, none on
    /// failure.
    static void DownLoadFromCloud(const std::string& fileName);
    static inline bool cloudResultsPending = false;
    static inline Bytes cloudBinary;
    static inline bool cloudFileMissing = false; // no bytes came because the save has no such file
};

class RUDNotificationManager
{
public:
    static void ClearNotificationKeys(int saveSlot);
    static void CheckNotificationPrompts();
    static void SetUpReturnNotifications();
};
