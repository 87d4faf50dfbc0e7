/*
 * Keeps the service's data in one SQLite file, over a single connection that threads share by
 * taking turns. The constructor opens it, sets its options and brings older tables up to the
 * current layout. From then on a Transaction holds the lock, Run and its short forms execute
 * statements within it, and what is not committed is rolled back. Check turns SQLite's failures
 * into exceptions and tells a damaged file from other trouble.
 */
#include "service/backend/database.h"

#include <fmt/format.h>
#include <sqlite3.h>

namespace service
{
namespace
{
constexpr int kLayoutVersion = 3;
constexpr int kMillisecondsToWaitForOperator = 5000;

// All that is a player's hangs on his row in `players`, and goes with it. Secrets are only kept as hashes.
constexpr const char* kTables = R"(
CREATE TABLE players (id TEXT PRIMARY KEY, name TEXT NOT NULL DEFAULT '', email TEXT UNIQUE, password TEXT);
CREATE TABLE devices (hash TEXT PRIMARY KEY, player TEXT NOT NULL REFERENCES players ON DELETE CASCADE);
CREATE TABLE tickets (hash TEXT PRIMARY KEY, player TEXT NOT NULL REFERENCES players ON DELETE CASCADE,
                      expires INTEGER NOT NULL);
CREATE TABLE recoveries (player TEXT PRIMARY KEY REFERENCES players ON DELETE CASCADE, hash TEXT NOT NULL UNIQUE,
                         sent INTEGER NOT NULL);
CREATE TABLE attempts (email_hash TEXT PRIMARY KEY, count INTEGER NOT NULL, last INTEGER NOT NULL);
CREATE TABLE player_values (player TEXT NOT NULL REFERENCES players ON DELETE CASCADE, name TEXT NOT NULL,
                            value TEXT NOT NULL, PRIMARY KEY (player, name));
CREATE TABLE statistics (id INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT NOT NULL, value INTEGER NOT NULL,
                         player TEXT NOT NULL REFERENCES players ON DELETE CASCADE, UNIQUE (player, name));
-- A file without a player is published. One with an uploader, the hash of a ticket, is still on its way.
CREATE TABLE files (id INTEGER PRIMARY KEY AUTOINCREMENT, player TEXT REFERENCES players ON DELETE CASCADE,
                    name TEXT NOT NULL, uploader TEXT, begun INTEGER NOT NULL);
CREATE TABLE contents (file INTEGER PRIMARY KEY REFERENCES files ON DELETE CASCADE, bytes BLOB NOT NULL);
CREATE INDEX devices_of_player ON devices (player);
CREATE INDEX tickets_of_player ON tickets (player);
CREATE INDEX attempts_by_age ON attempts (last);
CREATE INDEX ranking ON statistics (name, value DESC, id);
CREATE INDEX files_of_player ON files (player, name);
CREATE INDEX uploads_by_age ON files (begun) WHERE uploader IS NOT NULL;
)";

// When letters went out is remembered apart from the accounts, or a new account would be a new start.
constexpr const char* kLetters = "CREATE TABLE letters (email_hash TEXT NOT NULL, sent INTEGER NOT NULL);";
constexpr const char* kEvents = "CREATE TABLE events (name TEXT PRIMARY KEY, count INTEGER NOT NULL);";

// Visitor that binds one argument, whichever kind the variant holds. Places count from 1, as
// SQLite wants.
struct Binder
{
    sqlite3_stmt* statement;
    int place;

    // No pointer at all would be bound as NULL.
    static const char* Start(std::string_view text) { return text.empty() ? "" : text.data(); }

    int operator()(std::int64_t number) const { return sqlite3_bind_int64(statement, place, number); }
    int operator()(std::string_view text) const
    {
        // SQLITE_STATIC makes no copy, so the caller's text must stay alive until the statement is
        // finished. Run finishes it before it returns.
        return sqlite3_bind_text64(statement, place, Start(text), text.size(), SQLITE_STATIC, SQLITE_UTF8);
    }
    int operator()(Database::Blob blob) const
    {
        return sqlite3_bind_blob64(statement, place, Start(blob.bytes), blob.bytes.size(), SQLITE_STATIC);
    }
};

// Integers land in `number`, texts and blobs in `text`. A NULL gives no pointer and leaves the
// cell at its defaults, so it reads as an empty text or as 0.
Database::Row ReadRow(sqlite3_stmt* statement)
{
    Database::Row row(sqlite3_column_count(statement));
    for (int column = 0; column < std::ssize(row); ++column)
        if (sqlite3_column_type(statement, column) == SQLITE_INTEGER)
            row[column].number = sqlite3_column_int64(statement, column);
        else if (const void* bytes = sqlite3_column_blob(statement, column))
            row[column].text.assign(static_cast<const char*>(bytes), sqlite3_column_bytes(statement, column));
    return row;
}
}

Database::Database(const std::filesystem::path& folder, std::int64_t mostMegabytes)
    : _connection(nullptr, sqlite3_close)
{
    std::filesystem::create_directories(folder);
    std::error_code ignored; // some disks know no owners
    std::filesystem::permissions(folder, std::filesystem::perms::owner_all, ignored);
    sqlite3* connection = nullptr;
    const int opened = sqlite3_open((folder / kFileName).c_str(), &connection);
    // SQLite usually hands out a connection even when opening fails. Owning it before the check
    // gets it closed, and lets Check read its error message.
    _connection.reset(connection);
    Check(opened);
    sqlite3_busy_timeout(connection, kMillisecondsToWaitForOperator);
    // Must come before WAL, under which the page size can no longer change. A file that already
    // has tables keeps the size it was made with.
    RunScript("PRAGMA page_size = 16384"); // most of it is large files
    // Foreign keys are off by default and set per connection; without them, deleting a player
    // would leave his rows in the other tables. Secure delete overwrites deleted content with
    // zeros.
    RunScript("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA foreign_keys = ON; "
              "PRAGMA secure_delete = ON");
    // The limit counts pages, so the size is asked for and not assumed: 20,000 megabytes in pages
    // of 16,384 bytes are 1,280,000 pages.
    RunScript(fmt::format("PRAGMA max_page_count = {}", (mostMegabytes << 20) / Number("PRAGMA page_size")));

    // Tables and version number change together, so a failure halfway leaves the old layout to
    // start from again.
    Transaction transaction(*this);
    const std::int64_t version = Number("PRAGMA user_version");
    if (version > kLayoutVersion)
        throw std::runtime_error("The service's data was written by a newer version of it");
    // A new file has version 0 and passes through all the steps; one of version 2 only gets the
    // events. A new step needs its own condition and a higher kLayoutVersion.
    if (version == 0)
        RunScript(kTables);
    if (version < 2)
        RunScript(kLetters);
    if (version < 3)
        RunScript(kEvents);
    RunScript(fmt::format("PRAGMA user_version = {}", kLayoutVersion));
    transaction.Commit();
}

std::vector<Database::Row> Database::Run(const char* sql, Arguments arguments)
{
    sqlite3_stmt* statement = nullptr;
    // Prepares only the first statement in `sql`; several at once need RunScript.
    Check(sqlite3_prepare_v2(_connection.get(), sql, -1, &statement, nullptr));
    // Finalizes the statement even when binding or stepping throws.
    const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> owner(statement, sqlite3_finalize);
    int place = 0;
    for (const auto& argument : arguments)
        Check(std::visit(Binder{statement, ++place}, argument));

    std::vector<Row> rows;
    int result = SQLITE_OK;
    while ((result = sqlite3_step(statement)) == SQLITE_ROW)
        rows.push_back(ReadRow(statement));
    // The loop also ends on an error, and then the rows read so far are thrown away with it.
    Check(result);
    return rows;
}

std::optional<Database::Row> Database::First(const char* sql, Arguments arguments)
{
    std::vector<Row> rows = Run(sql, arguments);
    return rows.empty() ? std::nullopt : std::optional(std::move(rows.front()));
}

std::int64_t Database::Number(const char* sql, Arguments arguments)
{
    const std::optional<Row> row = First(sql, arguments);
    return row ? row->front().number : 0;
}

bool Database::HasRoomFor(std::int64_t bytes)
{
    constexpr std::int64_t kPercentForLogins = 3;
    // With 1,280,000 pages the line is drawn at 1,241,600. Free pages inside the file don't count
    // as used, as SQLite fills them again. The bytes asked for are rounded down to whole pages, so
    // 1 << 20 of them count as 64.
    const std::int64_t most = Number("PRAGMA max_page_count") * (100 - kPercentForLogins) / 100;
    const std::int64_t used = Number("PRAGMA page_count") - Number("PRAGMA freelist_count");
    return used + bytes / Number("PRAGMA page_size") < most;
}

void Database::ForgetHistory()
{
    // The mutex is not recursive, so a thread that still holds a Transaction must not come here.
    // The checkpoint copies the journal into the main file and then cuts it to nothing.
    const std::lock_guard turn(_turn);
    Run("PRAGMA wal_checkpoint(TRUNCATE)");
}

void Database::RunScript(const std::string& sql)
{
    Check(sqlite3_exec(_connection.get(), sql.c_str(), nullptr, nullptr, nullptr));
}

void Database::Check(int result) const
{
    if (result == SQLITE_OK || result == SQLITE_DONE)
        return;
    // The message belongs to the connection's latest call, so it is read before anything else can
    // use the connection.
    const std::string report = fmt::format("The service's database: {}", sqlite3_errmsg(_connection.get()));
    if (result == SQLITE_CORRUPT || result == SQLITE_NOTADB)
        throw Damaged(report);
    throw std::runtime_error(report);
}

Database::Transaction::Transaction(Database& database) : _database(database), _turn(database._turn)
{
    // IMMEDIATE takes the write lock at once, waiting for another process if need be, so a
    // transaction that starts by reading cannot fail later when it first writes. If this throws,
    // the lock member still gives the turn back.
    _database.Run("BEGIN IMMEDIATE");
}

Database::Transaction::~Transaction()
{
    // After a commit the connection is back in autocommit mode and nothing is left to undo. The
    // result is not checked, because a destructor must not throw. The turn ends only after this
    // body, so nobody sees the changes half undone.
    if (sqlite3* connection = _database._connection.get(); !sqlite3_get_autocommit(connection))
        sqlite3_exec(connection, "ROLLBACK", nullptr, nullptr, nullptr);
}

// When this throws with the transaction still open, the destructor rolls it back.
void Database::Transaction::Commit() { _database.Run("COMMIT"); }
}
