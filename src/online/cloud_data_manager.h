#pragma once

#include "online/online_service.h"
#include "world/records/record.h"

/// The game's side of the online service: who is logged in, whether it can be reached, and his backup.
class CloudDataManager
{
public:
    static constexpr std::size_t avatarIdStringLength = 10;

    static inline bool awaitingLogin = true; // the login of this run has not been offered yet
    static inline bool internetAvailable = false;
    static inline bool hasLinkedEmailAdress = false;
    static inline std::string entityId, entityType, backendPlayerID, sessionTicket;
    static inline Event<> internetConnectionEstablished;

    // The session: online/account.cpp
    static bool IsSignedIn() { return OnlineService::Get().IsLoggedIn(); }
    static void LoginSuccess(const LoginSession& session);
    static void CheckForEmailLogin(const AccountInfo& account);
    /// A network counts as a connection until the service has failed to answer: both may be called, in this order.
    static void CheckInternetConnection(Callback<> OnConnected, Callback<> OnNotConnected);
    static void PerformInternetCheck();
    static void SetInternetAvailable(bool available);
    /// Offline it fails at once.
    static void GetServerDate(Callback<engine::DateTime> success, Callback<> failure);
    /// The account and all that the service keeps for it. The saves on this device stay.
    static void DeleteUserData();
    /// The user has taken his first job. Each country's event is a setting without a default.
    static void SendNewJobAdjustEvents();
    static void SendAdjustEvent(const std::string& eventID);

    // Name packs: online/packs/pack_export.cpp
    /// The loaded world's names under this title, into his account and his packs folder. One of the two is called,
    /// once.
    static void ExportNames(const std::string& metaFileName, Callback<> successCallback,
                            Callback<const std::string&> failedCallback);

    // A public name is the seed of a face in ten digits, then the name: online/display_name.cpp
    static void UpdateDisplayName();
    static void UpdateDisplayName(const std::string& name, int avatarID);
    /// False when it begins with no seed.
    static bool GetPlayerDetailsFromDisplayName(const std::string& displayName, int& avatarID, std::string& playerName);

    // The backup: online/cloud_save.cpp
    struct CloudSave
    {
        std::string saveDate, club, gameDate;
        int saveVersion = 0, saveSlot = 0;
    };
    /// An earlier upload stands in the way; it has been cleared away.
    static inline Event<> uploadFailed, uploadAbortFinished;
    static void DoesCloudSaveExist(Callback<const CloudSave&> SaveExists, Callback<> SaveNotFound);
    static void UploadSaveFilesToCloud(int saveSlot, Callback<> successSaveCallback,
                                       Callback<const std::string&> failedCallback);
    static void AbortUploadsOnError();
    static void DeleteCloudSaveFiles(Callback<> OnDeleteComplete);

    /// Fetches one file of the user's cloud save. When nothing is pending any more, its bytes are here, none on
    /// failure.
    static void DownLoadFromCloud(const std::string& fileName);
    static inline bool cloudResultsPending = false;
    static inline Bytes cloudBinary;
    static inline bool cloudFileMissing = false; // no bytes came because the save has no such file
};
