#pragma once

#include "engine/core/routine.h"
#include "engine/storage/files.h"
#include "online/online_service.h"
#include "world/records/record.h"

/// The game's side of the online service: who is logged in, whether it can be reached, and his backup.
class CloudDataManager
{
public:
    static constexpr std::size_t avatarIdStringLength = 10;

    static inline bool awaitingLogin = true; // the login of this run has not been begun yet
    static inline bool internetAvailable = false;
    static inline bool hasLinkedEmailAddress = false;
    static inline std::string entityId, entityType, backendPlayerID, sessionTicket;
    /// Somebody has logged in, or his account or his backup is no longer what it was.
    static inline Event<> accountChanged;
    static inline Event<> internetConnectionEstablished;

    // The session: online/account.cpp
    static bool IsSignedIn() { return OnlineService::Get().IsLoggedIn(); }
    /// Into the account that this device is linked to, or a new one.
    static void DoDeviceLogin(OnlineService::Answer<> answer);
    /// The device stays with the account that it had, until it is linked to this one.
    static void LoginWithEmail(const std::string& email, const std::string& password, OnlineService::Answer<> answer);
    /// Makes the device's account one that can be reached from anywhere. It logs in first where it has to.
    static void CreateAccount(const std::string& email, const std::string& password, OnlineService::Answer<> answer);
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
    /// The user has taken his first job. A setting may give each country's event another name.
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
    /// All that a save folder holds.
    static const OnlineService::Names& fileList();
    /// The answer is none when there is no whole backup, and a refusal when the service couldn't say.
    static void DoesCloudSaveExist(OnlineService::Answer<std::optional<CloudSave>> answer);
    /// Of the slot's newest save as it is now. One of the two is called, once; until then the earlier backup stands.
    static void UploadSaveFilesToCloud(int saveSlot, Callback<> successSaveCallback,
                                       Callback<const std::string&> failedCallback);
    static bool IsUploading();
    /// Into an empty folder. Unless that then holds all that was backed up, it throws a sentence for the user.
    static engine::Routine DownLoadFromCloud(engine::Files::Path folder);
    static void DeleteCloudSaveFiles(OnlineService::Answer<> OnDeleteComplete);
};
