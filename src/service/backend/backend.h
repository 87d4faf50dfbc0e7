#pragma once

#include "service/backend/database.h"

#include <chrono>
#include <functional>

namespace service
{
/// What whoever runs the service decides.
struct Setup
{
    using Clock = std::chrono::system_clock;

    std::filesystem::path folder;
    std::int64_t mostMegabytes = 20'000;
    std::int64_t mostMegabytesOfPlayer = 128; // with the files that are on their way
    std::int64_t mostMailsAnHour = 60;        // to all addresses together
    /// Mails the link that holds this token, without keeping the caller. Without it no recovery is offered.
    std::function<void(const std::string& email, const std::string& token)> sendRecoveryMail = {};
    std::function<Clock::time_point()> now = Clock::now;
};

/// Accounts, values, files, statistics, published files and the time. Any number of threads may ask at once.
class Backend
{
public:
    explicit Backend(Setup setup);

    /// One encoded `Message` in, one out, whatever the request holds. A refused one has changed nothing, except that a
    /// wrong password is counted. Throws Database::Damaged when nothing can be answered any more.
    std::string Answer(std::string_view request);

    // For the operator alone, who has the folder: service/backend/publishing.cpp
    struct Upload
    {
        std::string player, displayName;
        std::int64_t size = 0;
    };
    /// Who has a file of this name.
    std::vector<Upload> Uploads(const std::string& name);
    std::string ReadUpload(const std::string& player, const std::string& name);
    /// A # in the name stands for the first number from 1 that is free. Gives the name that it got.
    std::string Publish(const std::string& name, std::string_view bytes);
    void Withdraw(const std::string& name);
    struct Account
    {
        std::string player, displayName, email;
        std::int64_t size = 0, lastLogin = 0; // bytes; seconds since 1970, 0 when unknown
    };
    enum class Order { Largest, LongestUnused };
    std::vector<Account> Accounts(Order order, int most);
    void RemoveAccount(const std::string& player);
    /// How often each has happened, the commonest first.
    std::vector<std::pair<std::string, std::int64_t>> Events();

private:
    friend class Call;

    const Setup _setup;
    Database _database;
    const std::string _addressKey; // new with every start
};
}
