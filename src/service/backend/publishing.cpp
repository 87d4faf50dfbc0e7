#include "service/backend/backend.h"

#include "service/backend/message.h"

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
}
