#include "engine/core/log.h"
#include "engine/net/errands.h"
#include "engine/storage/files.h"
#include "service/backend/backend.h"
#include "service/program/http_server.h"
#include "service/program/operator_settings.h"

#include <CLI/CLI.hpp>
#include <fmt/chrono.h>

using namespace service;

namespace
{
struct Orders
{
    std::string folder, listen = "127.0.0.1:7350";
    std::string name, file, player;
    bool unused = false;
};

void ListAccounts(Backend& backend, Backend::Order order)
{
    constexpr int kMost = 30;
    for (const Backend::Account& account : backend.Accounts(order, kMost))
        fmt::print("{} {:>9} bytes  {}  {:?} {}\n", account.player, account.size,
                   account.lastLogin ? fmt::format("{:%Y-%m-%d}", fmt::gmtime(account.lastLogin)) : "never used",
                   account.displayName, account.email);
}

void SendMail(const engine::net::Mail& mail, std::stop_token stop)
{
    try
    {
        engine::net::Send(mail, stop);
    }
    catch (const std::exception& error)
    {
        engine::Log::Warning("A recovery mail was not sent: {}", error.what());
    }
}

void Obey(const CLI::App& app, const Orders& orders)
{
    const OperatorSettings settings = OperatorSettings::Read(orders.folder);
    engine::Errands postman;
    Setup setup{orders.folder};
    setup.mostMegabytes = settings.mostMegabytes.value_or(setup.mostMegabytes);
    if (settings.HasMailServer())
        setup.sendRecoveryMail = [&](const std::string& email, const std::string& token) {
            postman.Add(std::bind_front(SendMail, settings.RecoveryMail(email, token)));
        };
    Backend backend(setup);

    if (app.got_subcommand("uploads"))
        for (const Backend::Upload& upload : backend.Uploads(orders.name))
            fmt::print("{} {:>9} bytes  {:?}\n", upload.player, upload.size, upload.displayName);
    else if (app.got_subcommand("publish"))
        fmt::print("Published as {}\n",
                   backend.Publish(orders.name, orders.player.empty()
                                                    ? engine::Files::ReadText(orders.file)
                                                    : backend.ReadUpload(orders.player, orders.file)));
    else if (app.got_subcommand("withdraw"))
        backend.Withdraw(orders.name);
    else if (app.got_subcommand("accounts"))
        ListAccounts(backend, orders.unused ? Backend::Order::LongestUnused : Backend::Order::Largest);
    else if (app.got_subcommand("events"))
        for (const auto& [name, count] : backend.Events())
            fmt::print("{:>9} {}\n", count, name);
    else if (app.got_subcommand("remove"))
        backend.RemoveAccount(orders.player);
    else
        ServeOverHttp(backend, orders.listen);
}

void DescribeOrders(CLI::App& app, Orders& orders)
{
    app.add_option("--data", orders.folder, "The folder of the database and of settings.json")
        ->type_name("DIR")
        ->required();
    app.add_option("--listen", orders.listen, "Where to serve")->type_name("HOST:PORT")->capture_default_str();
    app.require_subcommand(0, 1)->fallthrough();

    app.add_subcommand("uploads", "List the players who have a file of this name")
        ->add_option("name", orders.name)
        ->required();
    CLI::App* publish = app.add_subcommand("publish", "Offer a file to every player");
    publish->add_option("file", orders.file, "On this machine, or among the files of --player")->required();
    publish->add_option("--as", orders.name, "Its public name; # stands for the first free number")->required();
    publish->add_option("--player", orders.player, "An id that `uploads` has listed");
    app.add_subcommand("withdraw", "Take a published file back")->add_option("name", orders.name)->required();
    app.add_subcommand("accounts", "List the largest accounts, with the day of their last login")
        ->add_flag("--unused", orders.unused, "Those that have gone unused for longest");
    app.add_subcommand("events", "Count what players have done for the first time, such as taking a job in a country");
    app.add_subcommand("remove", "Delete an account with all that is its player's")
        ->add_option("player", orders.player, "An id that `accounts` has listed")
        ->required();
}
}

int main(int count, char** arguments)
{
    CLI::App app("The service behind Corvallen's accounts, backups, leaderboards and packs.");
    Orders orders;
    DescribeOrders(app, orders);
    try
    {
        app.parse(count, arguments);
        Obey(app, orders);
        return 0;
    }
    catch (const CLI::ParseError& error)
    {
        return app.exit(error);
    }
    catch (const std::exception& error)
    {
        engine::Log::Error("{}", error.what());
        return 1;
    }
}
