#pragma once

#include "engine/core/bytes.h"
#include "engine/core/date.h"

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <variant>
#include <vector>

/// Why the service did not do as it was asked. The report is fit to be shown.
struct Refusal
{
    enum Code {
        Offline = 1,
        NotEncrypted = 2, // the address is one to which no secret is sent
        BadRequest = 1000,
        ServiceFault = 1001,
        NotLoggedIn = 1002,
        WrongPassword = 1003, // or no such account
        TooManyAttempts = 1004,
        InvalidEmail = 1005,
        InvalidPassword = 1006,
        EmailTaken = 1007,
        EmailAlreadyLinked = 1008,
        NotFound = 1009, // also an address that has expired, or is another player's
        TooLarge = 1010,
        ServiceFull = 1011,
        DeviceLinkedElsewhere = 1118,
        FileOperationPending = 1350,
    };

    int code = Offline;
    std::string report;
};

/// What was asked for, or else the refusal.
template <class T = std::monostate>
struct Reply : std::optional<T>
{
    using std::optional<T>::optional;
    Reply(Refusal why) : refusal(std::move(why)) {}

    Refusal refusal;
};

struct AccountInfo
{
    std::string playerID, titlePlayerID;
    std::string email; // empty while none is linked
};

struct LoginSession
{
    std::string entityId, entityType, playerID, ticket;
    std::optional<AccountInfo> account;
};

struct DeletionReceipt
{
    std::vector<std::string> titles; // from which the player was removed
    std::string id;
};

struct LeaderboardRow
{
    std::string playerID;
    std::string displayName;
    int position = 0; // 0 is the first
    int statValue = 0;
};

/// All that the game asks of the service on the network. This one is always offline: nobody is logged in, nothing
/// leaves the device, and every request is refused. Answers come on the game's own thread, at once or in a later frame.
class OnlineService
{
public:
    template <class T = std::monostate>
    using Answer = std::function<void(const Reply<T>&)>;
    using Text = const std::string&;
    using Names = std::vector<std::string>;
    using Values = std::map<std::string, std::string>;
    using Ranking = Reply<std::vector<LeaderboardRow>>;
    using RankingAnswer = Answer<std::vector<LeaderboardRow>>;

    static OnlineService& Get();
    /// The caller keeps it alive; none goes back offline.
    static void Use(OnlineService* service);
    virtual ~OnlineService() = default;

    /// This device's secret, made at the first call and kept with the settings. Whoever knows it is logged in.
    static std::string DeviceID();
    static constexpr std::size_t kShortestPassword = 8;

    /// Where accounts and backups lie: "https://example.org", or nothing for this computer.
    virtual std::string Address() const { return {}; }
    /// Whether the service has a mail server. Known once it has answered a ping or a login.
    virtual bool OffersRecoveryMail() const { return false; }

    /// Known at once. Only Ping tells whether the service answers.
    virtual bool HasNetwork() const { return false; }
    virtual void Ping(Answer<> answer) { answer(Offline()); }
    virtual void GetTime(Answer<engine::DateTime> answer) { answer(Offline()); }
    virtual void TrackEvent(Text /*token*/) {}

    // The account. After a login, every request is about the player who logged in.
    virtual bool IsLoggedIn() const { return false; }
    /// Makes the account when the device has none.
    virtual void LoginWithDevice(Text /*deviceID*/, Answer<LoginSession> answer) { answer(Offline()); }
    virtual void LoginWithEmail(Text /*email*/, Text /*password*/, Answer<LoginSession> answer) { answer(Offline()); }
    virtual void GetAccountInfo(Answer<AccountInfo> answer) { answer(Offline()); }
    virtual void SetDisplayName(Text /*name*/, Answer<> answer) { answer(Offline()); }
    virtual void AddEmailAndPassword(Text /*email*/, Text /*password*/, Answer<> answer) { answer(Offline()); }
    virtual void SendRecoveryMail(Text /*email*/) {}
    /// Without force it may be refused as `DeviceLinkedElsewhere`.
    virtual void LinkDevice(Text /*deviceID*/, bool /*force*/, Answer<> answer) { answer(Offline()); }
    virtual void DeleteAccount(Answer<DeletionReceipt> answer) { answer(Offline()); }

    // His values
    virtual void ReadValues(Answer<Values> answer) { answer(Offline()); }
    /// All or none.
    virtual void WriteValues(const Values& /*values*/, Answer<> answer) { answer(Offline()); }

    // His files, and those that are published for everybody
    /// An address for each name, in the same order; `FileOperationPending` while an earlier upload is unfinished.
    virtual void BeginUpload(const Names& /*files*/, Answer<Names> answer) { answer(Offline()); }
    /// Until now nothing that was sent has replaced anything. These files and these values become his together, all or
    /// none; a name that was begun and never sent is left without a file.
    virtual void FinishUpload(const Names& /*files*/, const Values& /*values*/, Answer<> answer) { answer(Offline()); }
    void FinishUpload(const Names& files, Answer<> answer) { FinishUpload(files, {}, std::move(answer)); }
    virtual void AbortUpload(Text /*file*/, Answer<> answer) { answer(Offline()); }
    /// The address of each, by its name.
    virtual void ListFiles(Answer<Values> answer) { answer(Offline()); }
    virtual void DeleteFiles(const Names& /*files*/, Answer<> answer) { answer(Offline()); }
    virtual void GetPublishedAddress(Text /*file*/, Answer<std::string> answer) { answer(Offline()); }
    virtual void Send(Text /*address*/, const engine::Bytes& /*bytes*/, Answer<> answer) { answer(Offline()); }
    virtual void Fetch(Text /*address*/, Answer<engine::Bytes> answer) { answer(Offline()); }

    // Leaderboards
    virtual void UpdateStatistic(Text /*name*/, int /*value*/) {}
    virtual void GetLeaderboard(Text /*name*/, int /*mostRows*/, RankingAnswer answer) { answer(Offline()); }
    virtual void GetLeaderboardAroundPlayer(Text /*name*/, int /*mostRows*/, RankingAnswer answer)
    {
        answer(Offline());
    }

    static Refusal Offline();
};
