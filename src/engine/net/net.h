#pragma once

#include <optional>
#include <stop_token>
#include <string>

/// Transfers keep their thread until they are over or asked to stop: they are `Errands`, never the game's own work.
/// One that fails throws a sentence which holds nothing of what was sent.
namespace engine::net
{
struct Address
{
    std::string scheme, host;

    /// None unless it is a scheme, a host, and at most a port and a path.
    static std::optional<Address> Parse(const std::string& text);
    bool IsLoopback() const;
    /// A web address at which nobody can listen in: it is encrypted, or on this machine.
    bool IsSafeForSecrets() const { return scheme == "https" || (scheme == "http" && IsLoopback()); }
};

struct Post
{
    std::string address, contentType;
    std::string_view body;
    std::size_t largestAnswer = 1 << 20;
};
/// The whole body of an answer that says "200". No redirection is followed.
std::string Send(const Post& post, std::stop_token stop = {});

struct Mail
{
    std::string server, user, password; // "smtps://mail.example.org"; always encrypted, unless it is this machine
    std::string from, to, subject, text;
};
void Send(const Mail& mail, std::stop_token stop = {});
}
