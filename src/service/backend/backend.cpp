/*
 * Takes an encoded request to its encoded answer. Serve finds the call's name in a table, checks
 * the ticket if the call needs a player, runs the function and commits. The Call object carries
 * the request, the player, the answer and the transaction along; if anything throws before the
 * commit, its destruction rolls the open transaction back. Backend::Answer turns exceptions into
 * refusals, but passes on a damaged database.
 */
#include "service/backend/backend.h"

#include "engine/core/log.h"
#include "service/backend/call.h"
#include "service/backend/secrets.h"

#include <algorithm>

namespace service
{
namespace
{
void Ping(Call& call) { call.answer.fields["recoveryMail"] = static_cast<bool>(call.setup.sendRecoveryMail); }
void GetTime(Call& call) { call.answer.fields["time"] = call.now; }

enum class Caller { Anybody, Player };
struct Offer
{
    std::string_view name;
    // With `Player`, Serve runs Identify first, so the function can count on `call.player`.
    Caller caller;
    void (*answer)(Call&);
};

// No call names a player: the ticket alone says whose things are meant.
constexpr Offer kOffers[] = {
    {"Ping", Caller::Anybody, Ping},
    {"GetTime", Caller::Anybody, GetTime},
    {"LoginWithDevice", Caller::Anybody, LoginWithDevice},
    {"LoginWithEmail", Caller::Anybody, LoginWithEmail},
    {"SendRecoveryMail", Caller::Anybody, SendRecoveryMail},
    {"CheckRecoveryLink", Caller::Anybody, CheckRecoveryLink},
    {"SetNewPassword", Caller::Anybody, SetNewPassword},
    {"GetAccountInfo", Caller::Player, GetAccountInfo},
    {"SetDisplayName", Caller::Player, SetDisplayName},
    {"AddEmailAndPassword", Caller::Player, AddEmailAndPassword},
    {"LinkDevice", Caller::Player, LinkDevice},
    {"DeleteAccount", Caller::Player, DeleteAccount},
    {"ReadValues", Caller::Player, ReadValues},
    {"WriteValues", Caller::Player, WriteValues},
    {"BeginUpload", Caller::Player, BeginUpload},
    {"Send", Caller::Player, Send},
    {"FinishUpload", Caller::Player, FinishUpload},
    {"AbortUpload", Caller::Player, AbortUpload},
    {"ListFiles", Caller::Player, ListFiles},
    {"DeleteFiles", Caller::Player, DeleteFiles},
    {"GetPublishedAddress", Caller::Player, GetPublishedAddress},
    {"Fetch", Caller::Player, Fetch},
    {"TrackEvent", Caller::Player, TrackEvent},
    {"UpdateStatistic", Caller::Player, UpdateStatistic},
    {"GetLeaderboard", Caller::Player, GetLeaderboard},
    {"GetLeaderboardAroundPlayer", Caller::Player, GetLeaderboardAroundPlayer},
};

Message Serve(Backend& backend, const Message& request)
{
    const Offer* offer = std::ranges::find(kOffers, request.Text("call"), &Offer::name);
    if (offer == std::end(kOffers))
        throw kBadRequest;
    Call call(backend, request);
    if (offer->caller == Caller::Player)
        call.Identify();
    offer->answer(call);
    // A commit that fails throws, so no answer says `done` for changes that were not kept.
    call.Commit();
    call.answer.fields["done"] = true;
    // A member is not moved by itself on return; without the move, an attached file would be
    // copied.
    return std::move(call.answer);
}

std::string Refusing(Refused refused) { return Message{{{"refused", refused.reason}}}.Encode(); }
}

Backend::Backend(Setup setup)
    : _setup(std::move(setup)), _database(_setup.folder, _setup.mostMegabytes), _addressKey(secrets::Random())
{
}

std::string Backend::Answer(std::string_view request)
{
    try
    {
        return Serve(*this, Message::Decode(request)).Encode();
    }
    catch (const Refused& refused)
    {
        return Refusing(refused);
    }
    catch (const Database::Damaged&)
    {
        // Damaged is a std::exception too, so it has to be caught before the general case below.
        throw;
    }
    catch (const std::exception& error)
    {
        engine::Log::Warning("A request could not be answered. {}", error.what());
        return Refusing(kServiceFault);
    }
}

// The transaction is made last and takes the database's turn, so a new Call waits here while
// another one holds it.
Call::Call(Backend& backend, const Message& request)
    : setup(backend._setup), database(backend._database), addressKey(backend._addressKey), request(request),
      now(Setup::Clock::to_time_t(setup.now())), _transaction(std::in_place, database)
{
}

void Call::Identify()
{
    ticketHash = secrets::Hash(request.Text("ticket"));
    const auto ticket = database.First("SELECT player FROM tickets WHERE hash = ? AND expires > ?", {ticketHash, now});
    if (!ticket)
        throw kNotLoggedIn;
    player = ticket->front().text;
}

void Call::RequireRoomFor(std::int64_t bytes)
{
    if (!database.HasRoomFor(bytes))
        throw kServiceFull;
}

// The reset matters as much as the commit, since only it releases the lock. If `work` throws, the
// part already committed stays. Whatever was read before has to be checked again afterwards.
void Call::Meanwhile(const std::function<void()>& work)
{
    _transaction->Commit();
    _transaction.reset();
    work();
    _transaction.emplace(database);
}

void Call::Commit()
{
    _transaction->Commit();
    // Gives up the turn first; `afterCommit` may lock the database itself and would otherwise wait
    // for its own thread forever.
    _transaction.reset();
    if (afterCommit)
        afterCommit();
}

const std::string& CheckedName(const std::string& name)
{
    constexpr std::size_t kLongestName = 128;
    if (name.size() > kLongestName)
        throw kTooLarge;
    // Taken as unsigned, the bytes of UTF-8 letters lie above 127 and pass; as negative numbers
    // they would look like control characters.
    if (name.empty() || std::ranges::any_of(name, [](unsigned char letter) { return letter < ' ' || letter == 127; }))
        throw kBadRequest;
    return name;
}
}
