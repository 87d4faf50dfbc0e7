#include "service/backend/backend.h"

#include "service/backend/call.h"

#include <fmt/format.h>

namespace service
{
std::vector<Backend::Upload> Backend::Uploads(const std::string& name)
{
    const Database::Transaction transaction(_database);
    std::vector<Upload> uploads;
    for (const Database::Row& row :
         _database.Run("SELECT player, players.name, length(bytes) FROM files JOIN players ON players.id = player "
                       "JOIN contents ON file = files.id WHERE files.name = ? AND uploader IS NULL ORDER BY files.id",
                       {name}))
        uploads.push_back({row[0].text, row[1].text, row[2].number});
    return uploads;
}

std::string Backend::ReadUpload(const std::string& player, const std::string& name)
{
    const Database::Transaction transaction(_database);
    const auto content = _database.First(
        "SELECT bytes FROM files JOIN contents ON file = id WHERE player = ? AND name = ? AND uploader IS NULL",
        {player, name});
    if (!content)
        throw std::invalid_argument(fmt::format("The player {} has no file {}", player, name));
    return content->front().text;
}

std::string Backend::Publish(const std::string& name, std::string_view bytes)
{
    if (bytes.size() > kLargestFile)
        throw std::invalid_argument(fmt::format("A file may have {} MB at most", kLargestFile >> 20));
    Database::Transaction transaction(_database);
    std::string given = name;
    if (const std::size_t mark = name.find('#'); mark != name.npos)
    {
        int number = 0;
        do
            given = name.substr(0, mark) + std::to_string(++number) + name.substr(mark + 1);
        while (_database.First("SELECT 1 FROM files WHERE player IS NULL AND name = ?", {given}));
    }
    _database.Run("DELETE FROM files WHERE player IS NULL AND name = ?", {given});
    const std::int64_t file = _database.Number("INSERT INTO files (name, begun) VALUES (?, ?) RETURNING id",
                                               {given, Setup::Clock::to_time_t(_setup.now())});
    _database.Run("INSERT INTO contents VALUES (?, ?)", {file, Database::Blob{bytes}});
    transaction.Commit();
    return given;
}

void Backend::Withdraw(const std::string& name)
{
    Database::Transaction transaction(_database);
    if (!_database.First("DELETE FROM files WHERE player IS NULL AND name = ? RETURNING id", {name}))
        throw std::invalid_argument("Nothing is published as " + name);
    transaction.Commit();
}

std::vector<Backend::Account> Backend::Accounts(Order order, int most)
{
    const Database::Transaction transaction(_database);
    std::vector<Account> accounts;
    const std::string sql =
        fmt::format("SELECT id, name, email, "
                    "(SELECT coalesce(sum(length(bytes)), 0) FROM files JOIN contents ON file = files.id "
                    "WHERE player = players.id) AS size, "
                    "(SELECT coalesce(max(expires) - {}, 0) FROM tickets WHERE player = players.id) AS login "
                    "FROM players ORDER BY {} LIMIT ?",
                    kTicketLife, order == Order::Largest ? "size DESC" : "login");
    for (const Database::Row& row : _database.Run(sql.c_str(), {std::int64_t(most)}))
        accounts.push_back({row[0].text, row[1].text, row[2].text, row[3].number, row[4].number});
    return accounts;
}

void Backend::RemoveAccount(const std::string& player)
{
    {
        Database::Transaction transaction(_database);
        if (!_database.First("DELETE FROM players WHERE id = ? RETURNING id", {player}))
            throw std::invalid_argument("There is no player " + player);
        transaction.Commit();
    }
    _database.ForgetHistory();
}

std::vector<std::pair<std::string, std::int64_t>> Backend::Events()
{
    const Database::Transaction transaction(_database);
    std::vector<std::pair<std::string, std::int64_t>> events;
    for (const Database::Row& row : _database.Run("SELECT name, count FROM events ORDER BY count DESC, name", {}))
        events.emplace_back(row[0].text, row[1].number);
    return events;
}
}
