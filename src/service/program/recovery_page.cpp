#include "service/program/recovery_page.h"

#include "service/backend/backend.h"
#include "service/backend/message.h"

#include <fmt/format.h>

namespace service
{
namespace
{
constexpr std::string_view kPageHead = R"(<!doctype html>
<html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1">
<title>Corvallen</title>
<style>
body { font: 17px/1.5 system-ui, sans-serif; max-width: 24em; margin: 12vh auto; padding: 0 1em; }
input, button { display: block; box-sizing: border-box; width: 100%; margin: .3em 0 1em; padding: .6em; font: inherit; }
</style>
)";

// Nothing that a request holds is ever written into a page: the form goes back to its own address, token and all.
std::string Page(std::string_view title, std::string_view body)
{
    return fmt::format("{}<h1>{}</h1>\n{}\n</html>\n", kPageHead, title, body);
}

std::string Form(std::string_view remark)
{
    return Page("Choose a new password", fmt::format(R"(<p>{0}</p>
<form method="post">
<label>New password <input type="password" name="password" minlength="{1}" autocomplete="new-password" required></label>
<label>Once more <input type="password" name="again" minlength="{1}" autocomplete="new-password" required></label>
<button>Set the password</button>
</form>)",
                                                     remark, kShortestPassword));
}

std::string PasswordRule() { return fmt::format("It needs {} to {} characters.", kShortestPassword, kLongestPassword); }

std::string PageOfRefusal(std::string_view reason)
{
    if (reason == kInvalidPassword.reason)
        return Form("That password won't do. " + PasswordRule());
    if (reason == kServiceFault.reason)
        return Page("Something went wrong", "<p>Your password has not been changed. Please try again later.</p>");
    return Page("This link no longer works",
                "<p>It has been used, or is more than an hour old. Ask for a new one in Corvallen.</p>");
}

/// Empty when it was done.
std::string ReasonAgainst(Backend& backend, const Message& request)
{
    return Message::Decode(backend.Answer(request.Encode())).fields.value("refused", "");
}
}

std::string RecoveryPage(Backend& backend, const std::string& token)
{
    const std::string reason = ReasonAgainst(backend, {{{"call", "CheckRecoveryLink"}, {"token", token}}});
    return reason.empty() ? Form("This is for your Corvallen account. " + PasswordRule()) : PageOfRefusal(reason);
}

std::string RecoveryOutcome(Backend& backend, const std::string& token, const std::string& password,
                            const std::string& passwordAgain)
{
    if (password != passwordAgain)
        return Form("The two passwords were not the same. Please type them again.");
    const std::string reason =
        ReasonAgainst(backend, {{{"call", "SetNewPassword"}, {"token", token}, {"password", password}}});
    if (!reason.empty())
        return PageOfRefusal(reason);
    return Page("Your password has been changed",
                "<p>All your devices have been logged out. In Corvallen, log in with your e-mail address and the new "
                "password.</p>");
}
}
