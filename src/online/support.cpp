#include "online/support.h"

#include "engine/device/device.h"
#include "engine/storage/settings.h"
#include "engine/text/terms.h"
#include "engine/text/text_util.h"
#include "messages/mail_manager.h"
#include "world/persistence/data_manager.h"
#include "world/user/rud_user.h"

#include <fmt/format.h>

static std::string SettingOf(Support::Address address)
{
    constexpr const char* kKeys[] = {"SupportMailAddress", "SocialPageAddress",      "SocialFeedAddress",
                                     "ForumAddress",       "PrivacyAddress",         "ContactAddress",
                                     "StorePageAddress",   "SiblingStorePageAddress"};
    return engine::Settings::GetText(kKeys[static_cast<int>(address)]);
}

static std::string PercentEncoded(std::string_view text)
{
    constexpr std::string_view kPlain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
    std::string encoded;
    for (const char byte : text)
        encoded += kPlain.find(byte) != kPlain.npos ? std::string(1, byte)
                                                    : fmt::format("%{:02X}", static_cast<unsigned char>(byte));
    return encoded;
}

bool Support::Has(Address address) { return !SettingOf(address).empty(); }

void Support::Open(Address address)
{
    if (address == Address::Mail)
        WriteMail(engine::Terms::Get("FeedbackSubject"), "");
    else if (Has(address))
        engine::Device::Open(SettingOf(address));
}

void Support::WriteMail(std::string_view subject, std::string_view body)
{
    if (Has(Address::Mail))
        engine::Device::Open(fmt::format("mailto:{}?subject={}&body={}", SettingOf(Address::Mail),
                                         PercentEncoded(subject), PercentEncoded(body)));
}

void Support::AskForHelp(const AccountInfo& account)
{
    using engine::Device;
    const std::string& newLine = engine::Terms::Get("NewLine");
    std::string body = newLine + newLine + "----------------------" + newLine;
    const auto line = [&](const char* label, const auto& value) {
        body += fmt::format("{} - {}{}", label, value, newLine);
    };
    line("ID", account.playerID);
    line("Title ID", account.titlePlayerID);
    line("Device Model", Device::Model());
    line("Operating System", Device::OperatingSystem());
    line("System Memory", Device::MemoryMB());
    line("Game Version", Device::GameVersion());
    if (const RUDUser* user = DataManager::Instance() ? DataManager::Instance()->CurrentUser : nullptr)
    {
        line("Coin Balance", user->_coins);
        line("Cash Bundles", user->_directorsPoints);
        line("Reputation", user->GetReputation(false));
        line("XP Level", user->GetXPLevel());
        line("Media Rating", user->mediaRating);
        constexpr int kBoughtForMoney = 0; // nothing in the game is
        line("Coins Bought", kBoughtForMoney);
        line("Coins Earned", user->coinsEarnedViaGamePlay);
        line("Coins Spent", user->coinsSpent);
        line("DP Bought", kBoughtForMoney);
        line("DP Earned", user->dpEarnedViaGamePlay);
        line("DP Spent", user->dpSpent);
    }
    WriteMail(engine::Terms::Get("SupportSubject"), body);
}

static constexpr const char* kCodeSeed = "SupportCodeSeed";

bool Support::HasCodes() { return engine::Settings::Has(kCodeSeed); }

/// Six digits. The step from day to day has no factor in common with their number, so no code comes again soon.
int Support::GetCurrentCode(CodeType type, engine::Date today)
{
    constexpr std::int64_t kLowest = 100'000, kCodes = 900'000, kStep = 556'231;
    if (type != CodeType::clearEmails || !HasCodes())
        return -1;
    const std::int64_t day = std::int64_t{today.DayNumber()} + engine::Settings::GetInt(kCodeSeed);
    return static_cast<int>(kLowest + std::abs(day) * kStep % kCodes);
}

Support::CodeType Support::AuthenticateCode(int code)
{
    return code > 0 && code == GetCurrentCode(CodeType::clearEmails) ? CodeType::clearEmails : CodeType::invalidCode;
}

Support::CodeType Support::ActivateCode(std::string_view typed)
{
    const CodeType type = AuthenticateCode(engine::ParseWhole<int>(typed).value_or(-1));
    if (type == CodeType::clearEmails)
        MailManager::ClearMail(false);
    return type;
}
