#include "service/backend/call.h"

#include <algorithm>

namespace service
{
namespace
{
constexpr std::int64_t kMostValues = 64, kMostStatistics = 64, kMostRows = 100, kMostEvents = 1000;
constexpr std::size_t kLongestValue = 2048;

/// The highest first; of equals, he who got there first.
void AnswerWithRanking(Call& call, std::int64_t from, std::int64_t count)
{
    Message::Fields& rows = call.answer.fields["rows"] = Message::Fields::array();
    for (const Database::Row& row :
         call.database.Run("SELECT player, players.name, value FROM statistics JOIN players ON players.id = player "
                           "WHERE statistics.name = ? ORDER BY value DESC, statistics.id LIMIT ? OFFSET ?",
                           {call.request.Text("name"), count, from}))
        rows.push_back({{"player", row[0].text}, {"name", row[1].text}, {"value", row[2].number}, {"place", from++}});
}
}

void ReadValues(Call& call)
{
    Message::Fields& values = call.answer.fields["values"] = Message::Fields::object();
    for (const auto& row : call.database.Run("SELECT name, value FROM player_values WHERE player = ?", {call.player}))
        values[row[0].text] = row[1].text;
}

void WriteValues(Call& call)
{
    for (const auto& [name, value] : call.request.NamedTexts("values"))
    {
        if (!value.empty())
            call.RequireRoomFor(std::ssize(value));
        call.database.Run("REPLACE INTO player_values VALUES (?, ?, ?)", {call.player, CheckedName(name), value});
        if (value.size() > kLongestValue ||
            call.database.Number("SELECT count(*) FROM player_values WHERE player = ?", {call.player}) > kMostValues)
            throw kTooLarge;
    }
}

/// How often something has happened, and not to whom.
void TrackEvent(Call& call)
{
    call.database.Run("INSERT INTO events VALUES (?, 1) ON CONFLICT (name) DO UPDATE SET count = count + 1",
                      {CheckedName(call.request.Text("name"))});
    if (call.database.Number("SELECT count(*) FROM events") > kMostEvents)
        throw kTooLarge;
}

/// The latest value stands, be it lower than an earlier one. The same again keeps its place among equals.
void UpdateStatistic(Call& call)
{
    const std::string& name = CheckedName(call.request.Text("name"));
    const std::int64_t value = call.request.Whole("value", INT32_MIN, INT32_MAX);
    if (call.database.First("SELECT 1 FROM statistics WHERE player = ? AND name = ? AND value = ?",
                            {call.player, name, value}))
        return;
    call.database.Run("REPLACE INTO statistics (player, name, value) VALUES (?, ?, ?)", {call.player, name, value});
    if (call.database.Number("SELECT count(*) FROM statistics WHERE player = ?", {call.player}) > kMostStatistics)
        throw kTooLarge;
}

void GetLeaderboard(Call& call) { AnswerWithRanking(call, 0, call.request.Whole("rows", 1, kMostRows)); }

/// No rows for a player who is not on the board.
void GetLeaderboardAroundPlayer(Call& call)
{
    const std::string& name = call.request.Text("name");
    const std::int64_t count = call.request.Whole("rows", 1, kMostRows);
    const auto own =
        call.database.First("SELECT value, id FROM statistics WHERE player = ? AND name = ?", {call.player, name});
    if (!own)
        return AnswerWithRanking(call, 0, 0);
    const std::int64_t place = call.database.Number(
        "SELECT count(*) FROM statistics WHERE name = ?1 AND value >= ?2 AND (value > ?2 OR id < ?3)",
        {name, (*own)[0].number, (*own)[1].number});
    AnswerWithRanking(call, std::max<std::int64_t>(place - count / 2, 0), count);
}
}
