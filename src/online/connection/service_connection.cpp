/*
 * Turns the calls of OnlineService into Messages for a Courier, and the encoded answers back into
 * Replies. Unless a carrier is given, the address picks one at construction: the service inside
 * the game, one over HTTP, or a stub that refuses. Ask adds the call's name and the session
 * ticket; once an answer is handed over, Understand sorts out refusals and runs the call's reader,
 * and only then does the caller hear of it. The ticket is the login: BeginSession sets it, and a
 * deletion or a NotLoggedIn refusal clears it.
 */
#include "online/connection/service_connection.h"

#include "career/creation/typed_name.h"
#include "engine/net/net.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "engine/text/format.h"
#include "engine/text/terms.h"
#include "service/backend/message.h"
#include "service/backend/secrets.h"
#include "show/notices.h"

using service::Message;

// The game has its own copy of this number; the build stops if they differ.
static_assert(OnlineService::kShortestPassword == service::kShortestPassword);

namespace
{
constexpr const char* kAddressSetting = "ServiceAddress";
constexpr service::Refused kNotEncrypted{"NotEncrypted"};

struct Explanation
{
    service::Refused refused;
    Refusal::Code code;
    const char* term;
};
// The player reads the game's words, in his language; never those of a service, which may be anybody's.
constexpr Explanation kExplanations[] = {
    {service::kServiceFault, Refusal::ServiceFault, "ServiceFault"},
    {kNotEncrypted, Refusal::NotEncrypted, "ServiceNotEncrypted"},
    {service::kBadRequest, Refusal::BadRequest, "ServiceBadRequest"},
    {service::kNotLoggedIn, Refusal::NotLoggedIn, "ServiceNotLoggedIn"},
    {service::kWrongPassword, Refusal::WrongPassword, "ServiceWrongPassword"},
    {service::kTooManyAttempts, Refusal::TooManyAttempts, "ServiceTooManyAttempts"},
    {service::kInvalidEmail, Refusal::InvalidEmail, "ServiceInvalidEmail"},
    {service::kInvalidPassword, Refusal::InvalidPassword, "ServiceInvalidPassword"},
    {service::kEmailTaken, Refusal::EmailTaken, "ServiceEmailTaken"},
    {service::kEmailAlreadyLinked, Refusal::EmailAlreadyLinked, "ServiceEmailAlreadyLinked"},
    {service::kNotFound, Refusal::NotFound, "ServiceNotFound"},
    {service::kTooLarge, Refusal::TooLarge, "ServiceTooLarge"},
    {service::kDeviceLinkedElsewhere, Refusal::DeviceLinkedElsewhere, "ServiceDeviceLinkedElsewhere"},
    {service::kServiceFull, Refusal::ServiceFull, "ServiceFull"},
    {service::kFileOperationPending, Refusal::FileOperationPending, "ServiceUploadPending"},
};

/// A reason that the game doesn't know is the service's fault.
Refusal Explain(std::string_view reason)
{
    const Explanation* row =
        std::ranges::find(kExplanations, reason, [](const Explanation& one) { return one.refused.reason; });
    // The fallback is the table's first row, so kServiceFault has to stay there.
    if (row == std::end(kExplanations))
        row = std::begin(kExplanations);
    return {row->code, engine::FormatText(engine::Terms::Get(row->term), static_cast<int>(service::kShortestPassword),
                                          static_cast<int>(service::kLongestPassword))};
}

// Cuts all slashes at the end: "example.org//" becomes "example.org". With nothing but slashes,
// npos + 1 wraps to 0 and the result is empty, which stands for this computer.
std::string WithoutLastSlash(const std::string& address)
{
    return address.substr(0, address.find_last_not_of('/') + 1);
}

bool MayBeToldSecrets(const std::string& address)
{
    const std::optional<engine::net::Address> parsed = engine::net::Address::Parse(address);
    return parsed && parsed->IsSafeForSecrets();
}

/// To an address that is open to eavesdroppers nothing goes at all.
Carrier CarrierTo(const std::string& address)
{
    if (address.empty())
        return CarrierInsideGame(ServiceConnection::OwnFolder());
    if (MayBeToldSecrets(address))
        return CarrierOverHttp(address);
    // Answers with a refusal instead of throwing, because a carrier that throws is reported as
    // Offline and the player would not learn the cause.
    return [](const std::string&, std::stop_token) { return Message{{{"refused", kNotEncrypted.reason}}}.Encode(); };
}

// The reader gets only an answer marked as done. A Refused thrown while decoding or reading means
// that the answer itself is unusable, so it becomes a ServiceFault whatever its reason; a refusal
// by the service arrives as a field instead.
template <class T, class Read>
Reply<T> Understand(const std::string& encoded, const Read& read)
{
    try
    {
        const Message answer = Message::Decode(encoded);
        // Looked for first, because the flag is added to whatever the new database answers, even a
        // refusal.
        if (answer.fields.contains(kBeganAnew))
            Show::Notification(engine::Terms::Get("BackupsLost"), engine::Terms::Get("BackupsLostInfo"), true);
        if (answer.fields.contains("refused"))
            return Explain(answer.Text("refused"));
        if (!answer.Flag("done"))
            throw service::kServiceFault;
        return read(answer);
    }
    catch (const service::Refused&)
    {
        return Explain(service::kServiceFault.reason);
    }
}

constexpr std::size_t kLongestShownText = 254;

AccountInfo ReadAccount(const Message& answer)
{
    const std::string& player = answer.Text("player", kLongestShownText);
    return {player, player, answer.Text("email", kLongestShownText)};
}

// Builds the reader for both leaderboard calls. Places count from 0, and the limit of INT32_MAX -
// 1 leaves room for adding 1 to show them.
auto RankingReader(int mostRows)
{
    return [mostRows](const Message& answer) {
        std::vector<LeaderboardRow> rows;
        for (const Message& row : answer.Parts("rows"))
            rows.push_back({row.Text("player", kLongestShownText),
                            TypedName::FromStranger(row.Text("name", kLongestShownText)),
                            static_cast<int>(row.Whole("place", 0, INT32_MAX - 1)),
                            static_cast<int>(row.Whole("value", INT32_MIN, INT32_MAX))});
        // A longer list than was asked for fails as a whole: with mostRows 10, 11 rows are a
        // ServiceFault, while 10, 3 or none are accepted.
        if (std::ssize(rows) > mostRows)
            throw service::kServiceFault;
        return rows;
    };
}

void LogRefusal(const Reply<>& reply)
{
    if (!reply)
        engine::Log::Info("{}", reply.refusal.report);
}
}

std::string ServiceConnection::ChosenAddress() { return engine::Settings::GetText(kAddressSetting); }

void ServiceConnection::ChooseAddress(const std::string& address)
{
    // Checked before saving, so a rejected address leaves the old setting in place. A connection
    // that already exists keeps the address it was made with.
    if (!address.empty() && !MayBeToldSecrets(address))
        throw std::invalid_argument("The service's address must begin with https://, since passwords go there. "
                                    "Only one on this computer may do without, such as http://127.0.0.1:7350");
    engine::Settings::SaveTogether([&] { engine::Settings::SetText(kAddressSetting, address); });
}

std::filesystem::path ServiceConnection::OwnFolder() { return engine::Files::SaveFolder() / "service"; }

ServiceConnection::ServiceConnection(const std::string& address, Pace pace)
    : ServiceConnection(WithoutLastSlash(address), CarrierTo(WithoutLastSlash(address)), pace)
{
}

ServiceConnection::ServiceConnection(const std::string& address, Carrier carrier, Pace pace)
    : _address(address), _courier(std::move(carrier), pace)
{
}

ServiceConnection::~ServiceConnection()
{
    // Get would otherwise go on returning a destroyed object. Another service that has since been
    // put in use is left alone.
    if (&Get() == this)
        Use(nullptr);
}

void ServiceConnection::WaitForAnswers()
{
    // One HandOver covers only what was queued when it began, so the loop goes on for requests
    // that answers made. In the NextFrame pace HandOver does the carrying itself; in the
    // Background pace this polls for the worker.
    for (_courier.HandOver(); !_courier.IsIdle(); _courier.HandOver())
        std::this_thread::sleep_for(std::chrono::microseconds(200));
}

template <class T, class Read>
void ServiceConnection::Ask(const char* call, Message request, Answer<T> answer, Read read)
{
    request.fields["call"] = call;
    // Taken now and not at delivery: a request queued before a login is answered goes without that
    // login's ticket.
    request.fields["ticket"] = _ticket;
    _courier.Send(request.Encode(), [this, ticket = _ticket, answer, read](const std::optional<std::string>& encoded) {
        // A service inside the game can't be offline, so with an empty address a missing answer is
        // a fault.
        const Reply<T> reply = encoded            ? Understand<T>(*encoded, read)
                               : _address.empty() ? Reply<T>(Explain(service::kServiceFault.reason))
                                                  : Reply<T>(Offline());
        // A request sent with ticket A may be refused after a new login has brought B. Only the
        // ticket that was refused is dropped, or the new session would end with it.
        if (!reply && reply.refusal.code == Refusal::NotLoggedIn && ticket == _ticket)
            _ticket.clear();
        if (answer)
            answer(reply);
    });
}

void ServiceConnection::Ask(const char* call, Message request, Answer<> answer)
{
    Ask(call, std::move(request), std::move(answer), [](const Message&) { return std::monostate(); });
}

// Everything is read and checked before the ticket is replaced, so a login answer that proves
// unusable leaves the earlier session as it was.
LoginSession ServiceConnection::BeginSession(const Message& login)
{
    const AccountInfo account = ReadAccount(login);
    _offersRecoveryMail = login.Flag("recoveryMail");
    const std::string& ticket = login.Text("ticket", kLongestShownText);
    // IsLoggedIn takes an empty ticket for logged out, so a login without one can't count as a
    // success.
    if (ticket.empty())
        throw service::kServiceFault;
    _ticket = ticket;
    return {account.playerID, "player", account.playerID, _ticket, account};
}

/// Each host knows the device by another secret, so that its operator can't pose as the player elsewhere.
std::string ServiceConnection::DeviceSecret(Text deviceID) const
{
    const std::optional<engine::net::Address> parsed = engine::net::Address::Parse(_address);
    // For the host example.org this hashes "example.org", a space and the ID. For a loopback
    // address, or one that doesn't parse, the host is left out, so the port makes no difference
    // there. Changing this text would make known devices strangers to their service.
    return service::secrets::Hash((parsed && !parsed->IsLoopback() ? parsed->host : "") + " " + deviceID);
}

void ServiceConnection::Ping(Answer<> answer)
{
    Ask("Ping", {}, answer, [this](const Message& said) {
        _offersRecoveryMail = said.Flag("recoveryMail");
        return std::monostate();
    });
}

void ServiceConnection::GetTime(Answer<engine::DateTime> answer)
{
    // The first second of 2200 UTC. A system_clock that counts nanoseconds in 64 bits runs out in
    // 2262, so some bound is needed.
    constexpr std::int64_t kYear2200 = 7'258'118'400;
    Ask("GetTime", {}, answer, [](const Message& said) {
        return engine::DateTime::FromClock(std::chrono::system_clock::from_time_t(said.Whole("time", 0, kYear2200)));
    });
}

void ServiceConnection::LoginWithDevice(Text deviceID, Answer<LoginSession> answer)
{
    Ask("LoginWithDevice", {{{"device", DeviceSecret(deviceID)}}}, answer,
        [this](const Message& said) { return BeginSession(said); });
}

void ServiceConnection::LoginWithEmail(Text email, Text password, Answer<LoginSession> answer)
{
    Ask("LoginWithEmail", {{{"email", email}, {"password", password}}}, answer,
        [this](const Message& said) { return BeginSession(said); });
}

void ServiceConnection::GetAccountInfo(Answer<AccountInfo> answer) { Ask("GetAccountInfo", {}, answer, ReadAccount); }

void ServiceConnection::SetDisplayName(Text name, Answer<> answer)
{
    Ask("SetDisplayName", {{{"name", name}}}, answer);
}

void ServiceConnection::AddEmailAndPassword(Text email, Text password, Answer<> answer)
{
    Ask("AddEmailAndPassword", {{{"email", email}, {"password", password}}}, answer);
}

void ServiceConnection::SendRecoveryMail(Text email) { Ask("SendRecoveryMail", {{{"email", email}}}, LogRefusal); }

void ServiceConnection::LinkDevice(Text deviceID, bool force, Answer<> answer)
{
    Ask("LinkDevice", {{{"device", DeviceSecret(deviceID)}, {"force", force}}}, answer);
}

void ServiceConnection::DeleteAccount(Answer<DeletionReceipt> answer)
{
    Ask("DeleteAccount", {}, answer, [this](const Message& said) {
        // Cleared only once the deletion is confirmed, and before the receipt is read, so that a
        // bad receipt doesn't leave the game logged in to a deleted account.
        _ticket.clear();
        return DeletionReceipt{{"Corvallen"}, said.Text("receipt", kLongestShownText)};
    });
}

void ServiceConnection::ReadValues(Answer<Values> answer)
{
    Ask("ReadValues", {}, answer, [](const Message& said) { return said.NamedTexts("values"); });
}

void ServiceConnection::WriteValues(const Values& values, Answer<> answer)
{
    Ask("WriteValues", {{{"values", values}}}, answer);
}

void ServiceConnection::BeginUpload(const Names& files, Answer<Names> answer)
{
    // The number of names is copied, since the caller's list may be gone when the answer comes.
    // Addresses belong to names by position, so one too few or too many makes them useless.
    Ask("BeginUpload", {{{"files", files}}}, answer, [count = files.size()](const Message& said) {
        Names addresses = said.Texts("addresses");
        if (addresses.size() != count)
            throw service::kServiceFault;
        return addresses;
    });
}

void ServiceConnection::FinishUpload(const Names& files, const Values& values, Answer<> answer)
{
    Ask("FinishUpload", {{{"files", files}, {"values", values}}}, answer);
}

void ServiceConnection::AbortUpload(Text file, Answer<> answer) { Ask("AbortUpload", {{{"file", file}}}, answer); }

void ServiceConnection::ListFiles(Answer<Values> answer)
{
    Ask("ListFiles", {}, answer, [](const Message& said) { return said.NamedTexts("addresses"); });
}

void ServiceConnection::DeleteFiles(const Names& files, Answer<> answer)
{
    Ask("DeleteFiles", {{{"files", files}}}, answer);
}

void ServiceConnection::GetPublishedAddress(Text file, Answer<std::string> answer)
{
    Ask("GetPublishedAddress", {{{"file", file}}}, answer, [](const Message& said) { return said.Text("address"); });
}

void ServiceConnection::Send(Text address, const engine::Bytes& bytes, Answer<> answer)
{
    // The address is a field for the service to read, not a place to connect to. The content
    // travels beside the fields, copied with its length, so zero bytes survive.
    Ask("Send", {{{"address", address}}, std::string(reinterpret_cast<const char*>(bytes.data()), bytes.size())},
        answer);
}

void ServiceConnection::Fetch(Text address, Answer<engine::Bytes> answer)
{
    // An empty file is a success with no bytes, distinct from a refusal.
    Ask("Fetch", {{{"address", address}}}, answer, [](const Message& said) {
        const auto* first = reinterpret_cast<const std::uint8_t*>(said.file.data());
        return engine::Bytes(first, first + said.file.size());
    });
}

void ServiceConnection::TrackEvent(Text token) { Ask("TrackEvent", {{{"name", token}}}, LogRefusal); }

void ServiceConnection::UpdateStatistic(Text name, int value)
{
    Ask("UpdateStatistic", {{{"name", name}, {"value", value}}}, LogRefusal);
}

void ServiceConnection::GetLeaderboard(Text name, int mostRows, RankingAnswer answer)
{
    Ask("GetLeaderboard", {{{"name", name}, {"rows", mostRows}}}, answer, RankingReader(mostRows));
}

void ServiceConnection::GetLeaderboardAroundPlayer(Text name, int mostRows, RankingAnswer answer)
{
    Ask("GetLeaderboardAroundPlayer", {{{"name", name}, {"rows", mostRows}}}, answer, RankingReader(mostRows));
}
