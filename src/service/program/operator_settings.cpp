#include "service/program/operator_settings.h"

#include "engine/storage/files.h"
#include "service/program/recovery_page.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

namespace service
{
namespace
{
void CheckMailSettings(const OperatorSettings& settings)
{
    using engine::net::Address;
    const auto server = Address::Parse(settings.mail.server), own = Address::Parse(settings.publicAddress);
    if (!server || !server->scheme.starts_with("smtp"))
        throw std::invalid_argument("mailServer wants an address such as smtps://mail.example.org");
    if (!own || !own->IsSafeForSecrets())
        throw std::invalid_argument("publicAddress wants the https:// address at which players reach the service");
    if (settings.mail.from.find('@') == std::string::npos)
        throw std::invalid_argument("mailFrom wants the sender's e-mail address");
}

OperatorSettings ParseSettings(const std::string& text)
{
    // The parser's own complaint would quote the file, and with it perhaps the password.
    const nlohmann::json values = nlohmann::json::parse(text, nullptr, false);
    if (!values.is_object())
        throw std::invalid_argument("it is no JSON object");

    OperatorSettings settings;
    if (values.contains("mostMegabytes"))
        settings.mostMegabytes = std::max(values["mostMegabytes"].get<int>(), 1);
    settings.publicAddress = values.value("publicAddress", "");
    settings.publicAddress.erase(settings.publicAddress.find_last_not_of('/') + 1);
    settings.mail.server = values.value("mailServer", "");
    settings.mail.user = values.value("mailUser", "");
    settings.mail.password = values.value("mailPassword", "");
    settings.mail.from = values.value("mailFrom", "");
    if (settings.HasMailServer())
        CheckMailSettings(settings);
    return settings;
}
}

OperatorSettings OperatorSettings::Read(const std::filesystem::path& folder)
{
    const std::filesystem::path file = folder / "settings.json";
    try
    {
        return engine::Files::Exists(file) ? ParseSettings(engine::Files::ReadText(file)) : OperatorSettings();
    }
    catch (const std::exception& error)
    {
        throw std::runtime_error(fmt::format("{}: {}", file.string(), error.what()));
    }
}

engine::net::Mail OperatorSettings::RecoveryMail(const std::string& email, const std::string& token) const
{
    engine::net::Mail recovery = mail;
    recovery.to = email;
    recovery.subject = "A new password for Corvallen";
    recovery.text = fmt::format("Somebody has asked for a new password for your Corvallen account. Choose one here:\n\n"
                                "{}{}?token={}\n\n"
                                "The link works once, within an hour. If it wasn't you, there is nothing to do:\n"
                                "your password stays as it is.\n",
                                publicAddress, kRecoveryPath, token);
    return recovery;
}
}
