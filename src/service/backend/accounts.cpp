/*
 * Opens, names, links and deletes accounts, and issues the tickets by which later calls are
 * recognised. A device login looks for the player behind the hashed id, creates one if there is
 * none, and ends in Admit, which stores a ticket and fills the answer. The calls for known players
 * rely on `call.player` having been set from a ticket beforehand.
 */
#include "service/backend/call.h"
#include "service/backend/secrets.h"

namespace service
{
namespace
{
constexpr std::int64_t kMostTickets = 20, kMostDevices = 20; // the oldest gives way
constexpr std::size_t kPublicIdBytes = 8;
constexpr std::int64_t kNewcomersShare = 1 << 20; // who couldn't make a backup needs no account

/// A device's id opens an account as a password does, so a short one is none.
std::string DeviceHash(const Call& call)
{
    constexpr std::size_t kShortest = 32, kLongest = 128;
    const std::string& id = call.request.Text("device", kLongest);
    if (id.size() < kShortest)
        throw kBadRequest;
    return secrets::Hash(id);
}

std::string PlayerOfDevice(Call& call, const std::string& device)
{
    const auto row = call.database.First("SELECT player FROM devices WHERE hash = ?", {device});
    return row ? row->front().text : "";
}

void GiveDevice(Call& call, const std::string& device)
{
    // REPLACE drops an existing row with this hash, so the device leaves its former owner and
    // counts as the newest again.
    call.database.Run("REPLACE INTO devices VALUES (?, ?)", {device, call.player});
    // LIMIT -1 means no limit, so the query picks all but the 20 newest: with 21 devices, one
    // goes.
    call.database.Run("DELETE FROM devices WHERE rowid IN "
                      "(SELECT rowid FROM devices WHERE player = ? ORDER BY rowid DESC LIMIT -1 OFFSET ?)",
                      {call.player, kMostDevices});
}
}

void Admit(Call& call)
{
    const std::string ticket = secrets::Random();
    call.database.Run("INSERT INTO tickets VALUES (?, ?, ?)",
                      {secrets::Hash(ticket), call.player, call.now + kTicketLife});
    call.database.Run("DELETE FROM tickets WHERE rowid IN "
                      "(SELECT rowid FROM tickets WHERE player = ? ORDER BY rowid DESC LIMIT -1 OFFSET ?)",
                      {call.player, kMostTickets});
    GetAccountInfo(call);
    call.answer.fields["ticket"] = ticket;
    call.answer.fields["recoveryMail"] = static_cast<bool>(call.setup.sendRecoveryMail);
}

void LoginWithDevice(Call& call)
{
    const std::string device = DeviceHash(call);
    call.player = PlayerOfDevice(call, device);
    if (call.player.empty())
    {
        // Only a newcomer needs room; a known device can still log in when the service is full.
        call.RequireRoomFor(kNewcomersShare);
        call.player = secrets::Random(kPublicIdBytes);
        call.database.Run("INSERT INTO players (id) VALUES (?)", {call.player});
        GiveDevice(call, device);
    }
    Admit(call);
}

void GetAccountInfo(Call& call)
{
    call.answer.fields["player"] = call.player;
    call.answer.fields["email"] =
        call.database.First("SELECT email FROM players WHERE id = ?", {call.player}).value().front().text;
}

void SetDisplayName(Call& call)
{
    call.database.Run("UPDATE players SET name = ? WHERE id = ?",
                      {CheckedName(call.request.Text("name")), call.player});
}

void LinkDevice(Call& call)
{
    const std::string device = DeviceHash(call), owner = PlayerOfDevice(call, device);
    if (!call.request.Flag("force") && !owner.empty() && owner != call.player)
        throw kDeviceLinkedElsewhere;
    GiveDevice(call, device);
}

void DeleteAccount(Call& call)
{
    // The address is needed after the row is gone. Attempts are kept by its hash and not by
    // player, so no cascade reaches them.
    const auto deleted = call.database.First("DELETE FROM players WHERE id = ? RETURNING email", {call.player});
    call.database.Run("DELETE FROM attempts WHERE email_hash = ?", {secrets::Hash(deleted.value().front().text)});
    call.answer.fields["receipt"] = secrets::Random(kPublicIdBytes);
    // Has to wait for the end of the transaction, because ForgetHistory takes the same lock.
    call.afterCommit = [&database = call.database] { database.ForgetHistory(); };
}
}
