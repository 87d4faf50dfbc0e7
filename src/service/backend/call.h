#pragma once

#include "service/backend/backend.h"
#include "service/backend/message.h"

namespace service
{
inline constexpr std::int64_t kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour, kTicketLife = 30 * kDay;

/// One request while it is being answered, in a transaction of its own.
class Call
{
public:
    Call(Backend& backend, const Message& request);

    /// Refuses unless the request's ticket is good, and names its player.
    void Identify();
    /// Refuses whoever would fill the service.
    void RequireRoomFor(std::int64_t bytes);
    /// Keeps what has been done so far and lets other requests by during slow work. They may change anything.
    void Meanwhile(const std::function<void()>& work);
    void Commit();

    const Setup& setup;
    Database& database;
    const std::string& addressKey;
    const Message& request;
    const std::int64_t now; // seconds since 1970

    std::string player, ticketHash;
    Message answer;
    std::function<void()> afterCommit;

private:
    std::optional<Database::Transaction> _transaction;
};

/// The name of a value, a file or a statistic: a short line of text, which never becomes a path.
const std::string& CheckedName(const std::string& name);

// accounts.cpp
void LoginWithDevice(Call& call);
void GetAccountInfo(Call& call);
void SetDisplayName(Call& call);
void LinkDevice(Call& call);
void DeleteAccount(Call& call);
/// Answers with a new ticket for `call.player`.
void Admit(Call& call);

// passwords.cpp
void AddEmailAndPassword(Call& call);
void LoginWithEmail(Call& call);
void SendRecoveryMail(Call& call);
void CheckRecoveryLink(Call& call);
void SetNewPassword(Call& call);

// values.cpp
void ReadValues(Call& call);
void WriteValues(Call& call);
void TrackEvent(Call& call);
void UpdateStatistic(Call& call);
void GetLeaderboard(Call& call);
void GetLeaderboardAroundPlayer(Call& call);

// transfers.cpp
void BeginUpload(Call& call);
void Send(Call& call);
void FinishUpload(Call& call);
void AbortUpload(Call& call);
void ListFiles(Call& call);
void DeleteFiles(Call& call);
void GetPublishedAddress(Call& call);
void Fetch(Call& call);
}
