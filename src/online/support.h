#pragma once

#include "engine/core/date.h"
#include "online/online_service.h"

#include <string>
#include <string_view>

/// The ways to the game's makers. Each address is a setting without a default: where it is missing, so is its button.
class Support
{
public:
    enum class Address { Mail, SocialPage, SocialFeed, Forum, Privacy, Contact, StorePage, SiblingStorePage };
    enum class CodeType { clearEmails = 0, invalidCode = 1 };

    static bool Has(Address address);
    /// A page in the browser, or an empty letter with feedback as its subject.
    static void Open(Address address);
    static void WriteMail(std::string_view subject, std::string_view body);
    /// With what support needs to know about the account, the device and the career.
    static void AskForHelp(const AccountInfo& account);

    /// Without a seed in the settings no code is ever right.
    static bool HasCodes();
    /// What support tells a player whose inbox is stuck. -1 while no seed is set.
    static int GetCurrentCode(CodeType type, engine::Date today = engine::Date::Today());
    static CodeType AuthenticateCode(int code);
    /// Does what the typed code stands for.
    static CodeType ActivateCode(std::string_view typed);
};
