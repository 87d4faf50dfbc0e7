#pragma once

#include "online/connection/courier.h"
#include "online/online_service.h"

namespace service
{
struct Message;
}

/// The real service: the game's own, in the player's data folder, or the one at an address. Nothing is opened or sent
/// before the first request. What is unanswered when this ends stays so.
class ServiceConnection : public OnlineService
{
public:
    using Pace = Courier::Pace;

    /// The setting. Empty stands for this computer.
    static std::string ChosenAddress();
    /// Throws a sentence for the user unless a password may be sent there.
    static void ChooseAddress(const std::string& address);
    static std::filesystem::path OwnFolder();

    explicit ServiceConnection(const std::string& address = {}, Pace pace = Pace::Background);
    ServiceConnection(const std::string& address, Carrier carrier, Pace pace);
    /// If it is the one in use, the game is offline again.
    ~ServiceConnection() override;

    /// For whoever has no frames, and may wait: returns when every request is answered, and those that answers made.
    void WaitForAnswers();
    bool IsIdle() const { return _courier.IsIdle(); }

    std::string Address() const override { return _address; }
    bool OffersRecoveryMail() const override { return _offersRecoveryMail; }
    bool HasNetwork() const override { return true; }
    void Ping(Answer<> answer) override;
    void GetTime(Answer<engine::DateTime> answer) override;
    void TrackEvent(Text token) override;

    bool IsLoggedIn() const override { return !_ticket.empty(); }
    void LoginWithDevice(Text deviceID, Answer<LoginSession> answer) override;
    void LoginWithEmail(Text email, Text password, Answer<LoginSession> answer) override;
    void GetAccountInfo(Answer<AccountInfo> answer) override;
    void SetDisplayName(Text name, Answer<> answer) override;
    void AddEmailAndPassword(Text email, Text password, Answer<> answer) override;
    void SendRecoveryMail(Text email) override;
    void LinkDevice(Text deviceID, bool force, Answer<> answer) override;
    void DeleteAccount(Answer<DeletionReceipt> answer) override;

    void ReadValues(Answer<Values> answer) override;
    void WriteValues(const Values& values, Answer<> answer) override;

    void BeginUpload(const Names& files, Answer<Names> answer) override;
    using OnlineService::FinishUpload;
    void FinishUpload(const Names& files, const Values& values, Answer<> answer) override;
    void AbortUpload(Text file, Answer<> answer) override;
    void ListFiles(Answer<Values> answer) override;
    void DeleteFiles(const Names& files, Answer<> answer) override;
    void GetPublishedAddress(Text file, Answer<std::string> answer) override;
    void Send(Text address, const engine::Bytes& bytes, Answer<> answer) override;
    void Fetch(Text address, Answer<engine::Bytes> answer) override;

    void UpdateStatistic(Text name, int value) override;
    void GetLeaderboard(Text name, int mostRows, RankingAnswer answer) override;
    void GetLeaderboardAroundPlayer(Text name, int mostRows, RankingAnswer answer) override;

private:
    template <class T, class Read>
    void Ask(const char* call, service::Message request, Answer<T> answer, Read read);
    void Ask(const char* call, service::Message request, Answer<> answer);
    LoginSession BeginSession(const service::Message& login);
    std::string DeviceSecret(Text deviceID) const;

    const std::string _address;
    std::string _ticket;
    bool _offersRecoveryMail = false;
    Courier _courier;
};
