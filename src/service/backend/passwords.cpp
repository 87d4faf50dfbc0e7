#include "service/backend/call.h"
#include "service/backend/secrets.h"

#include <algorithm>
#include <cstdlib>

namespace service
{
namespace
{
constexpr std::int64_t kLinkLife = kHour, kPauseBetweenMails = 10 * kMinute;

/// In small letters. It will stand in the head of a mail, so it may hold nothing that means something there.
std::string EmailOf(const Call& call)
{
    constexpr std::size_t kLongest = 254;
    std::string email = call.request.Text("email");
    email.erase(0, email.find_first_not_of(' '));
    email.erase(email.find_last_not_of(' ') + 1);
    const auto isOdd = [](unsigned char letter) {
        return letter <= ' ' || letter == 127 || std::string_view("<>()[],;:\\\"").find(letter) != std::string::npos;
    };
    if (email.size() > kLongest || std::ranges::count(email, '@') != 1 || email.starts_with('@') ||
        email.ends_with('@') || std::ranges::any_of(email, isOdd))
        throw kInvalidEmail;
    for (char& letter : email)
        if (letter >= 'A' && letter <= 'Z')
            letter += 'a' - 'A';
    return email;
}

std::string HashOfNewPassword(Call& call)
{
    const std::string& password = call.request.Text("password");
    if (password.size() < kShortestPassword || password.size() > kLongestPassword)
        throw kInvalidPassword;
    std::string hash;
    call.Meanwhile([&] { hash = secrets::HashPassword(password); });
    return hash;
}

/// Five tries are free. The next must wait half a minute, and each further one twice as long, up to a quarter of an
/// hour; a quiet day forgives them. A try is counted before it is judged, or many at once would all be free. What a
/// clock that was ahead has dated in the future, here and below, holds nobody up once it has been set right.
void CountAttempt(Call& call, const std::string& email)
{
    constexpr std::int64_t kFreeTries = 5, kFirstWait = 30, kLongestWait = 15 * kMinute, kMostDoublings = 10;
    const std::string hash = secrets::Hash(email);
    call.database.Run("DELETE FROM attempts WHERE last < ?", {call.now - kDay});
    if (const auto earlier = call.database.First("SELECT count, last FROM attempts WHERE email_hash = ? AND count >= ?",
                                                 {hash, kFreeTries}))
    {
        const std::int64_t doublings = std::min((*earlier)[0].number - kFreeTries, kMostDoublings);
        if (std::abs(call.now - (*earlier)[1].number) < std::min(kFirstWait << doublings, kLongestWait))
            throw kTooManyAttempts;
    }
    call.database.Run("INSERT INTO attempts VALUES (?1, 1, ?2) ON CONFLICT DO UPDATE SET count = count + 1, last = ?2",
                      {hash, call.now});
}

void ForgiveAttempts(Call& call, const std::string& email)
{
    call.database.Run("DELETE FROM attempts WHERE email_hash = ?", {secrets::Hash(email)});
}

void CheckEmailIsFree(Call& call, const std::string& email)
{
    if (call.database.First("SELECT 1 FROM players WHERE id = ? AND email IS NOT NULL", {call.player}))
        throw kEmailAlreadyLinked;
    if (call.database.First("SELECT 1 FROM players WHERE email = ?", {email}))
        throw kEmailTaken;
}

/// Nobody confirms an address, so a stranger's can be given, to as many accounts as one likes: the pause is the
/// address's own, and all letters together have a limit.
bool MayWriteTo(Call& call, const std::string& email)
{
    const std::string hash = secrets::Hash(email);
    call.database.Run("DELETE FROM letters WHERE abs(sent - ?) >= ?", {call.now, kHour});
    if (call.database.Number("SELECT count(*) FROM letters") >= call.setup.mostMailsAnHour ||
        call.database.First("SELECT 1 FROM letters WHERE email_hash = ? AND sent > ?",
                            {hash, call.now - kPauseBetweenMails}))
        return false;
    call.database.Run("INSERT INTO letters VALUES (?, ?)", {hash, call.now});
    return true;
}
}

void AddEmailAndPassword(Call& call)
{
    const std::string email = EmailOf(call);
    CheckEmailIsFree(call, email);
    const std::string hash = HashOfNewPassword(call);
    call.Identify();
    CheckEmailIsFree(call, email);
    call.database.Run("UPDATE players SET email = ?, password = ? WHERE id = ?", {email, hash, call.player});
}

void LoginWithEmail(Call& call)
{
    const std::string email = EmailOf(call);
    const std::string& password = call.request.Text("password", kLongestPassword);
    CountAttempt(call, email);
    const auto stored = call.database.First("SELECT password FROM players WHERE email = ?", {email});
    const std::string hash = stored ? stored->front().text : "";
    bool isRight = false;
    call.Meanwhile([&] { isRight = secrets::IsPassword(password, hash); });

    const auto account = call.database.First("SELECT id FROM players WHERE email = ? AND password = ?", {email, hash});
    if (!isRight || !account)
        throw kWrongPassword;
    ForgiveAttempts(call, email);
    call.player = account->front().text;
    Admit(call);
}

/// The answer is the same whether or not there is such an account.
void SendRecoveryMail(Call& call)
{
    if (!call.setup.sendRecoveryMail)
        throw kNotFound;
    const std::string email = EmailOf(call);
    const auto account = call.database.First("SELECT id FROM players WHERE email = ?", {email});
    if (!account || !MayWriteTo(call, email))
        return;
    const std::string token = secrets::Random();
    call.database.Run("REPLACE INTO recoveries VALUES (?, ?, ?)",
                      {account->front().text, secrets::Hash(token), call.now});
    call.afterCommit = [&setup = call.setup, email, token] { setup.sendRecoveryMail(email, token); };
}

void CheckRecoveryLink(Call& call)
{
    const auto link = call.database.First("SELECT player FROM recoveries WHERE hash = ? AND sent > ?",
                                          {secrets::Hash(call.request.Text("token")), call.now - kLinkLife});
    if (!link)
        throw kNotFound;
    call.player = link->front().text;
}

/// Whoever got in with the old password is put out: every ticket ends and every device is forgotten.
void SetNewPassword(Call& call)
{
    CheckRecoveryLink(call);
    const std::string hash = HashOfNewPassword(call);
    CheckRecoveryLink(call);
    const auto account =
        call.database.First("UPDATE players SET password = ? WHERE id = ? RETURNING email", {hash, call.player});
    ForgiveAttempts(call, account.value().front().text);
    for (const char* forget : {"DELETE FROM recoveries WHERE player = ?", "DELETE FROM tickets WHERE player = ?",
                               "DELETE FROM devices WHERE player = ?"})
        call.database.Run(forget, {call.player});
}
}
