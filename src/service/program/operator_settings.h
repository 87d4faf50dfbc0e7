#pragma once

#include "engine/net/net.h"

#include <filesystem>

namespace service
{
/// What settings.json in the service's folder says; it need not be there.
struct OperatorSettings
{
    /// Throws a sentence that says what is wrong with the file.
    static OperatorSettings Read(const std::filesystem::path& folder);

    bool HasMailServer() const { return !mail.server.empty(); }
    engine::net::Mail RecoveryMail(const std::string& email, const std::string& token) const;

    std::optional<std::int64_t> mostMegabytes;
    std::string publicAddress; // links begin with this, never with what a request claims
    engine::net::Mail mail;    // the server, the login to it and the sender
};
}
