#pragma once

#include <cstdint>
#include <filesystem>
#include <initializer_list>
#include <memory>
#include <mutex>
#include <optional>
#include <stdexcept>
#include <string>
#include <variant>
#include <vector>

struct sqlite3;

namespace service
{
/// One SQLite file. Values only ever reach it as bound arguments; what goes wrong is thrown, without them.
class Database
{
public:
    /// Thrown when the file is no longer a whole database.
    struct Damaged : std::runtime_error
    {
        using std::runtime_error::runtime_error;
    };
    static constexpr const char* kFileName = "service.db";

    struct Blob
    {
        std::string_view bytes;
    };
    using Arguments = std::initializer_list<std::variant<std::int64_t, std::string_view, Blob>>;
    struct Cell
    {
        std::string text;
        std::int64_t number = 0;
    };
    using Row = std::vector<Cell>;

    /// One thread's turn. What it has changed is taken back unless it commits.
    class Transaction
    {
    public:
        explicit Transaction(Database& database);
        ~Transaction();
        /// Returns when the changes would survive a power cut.
        void Commit();

    private:
        Database& _database;
        std::lock_guard<std::mutex> _turn;
    };

    /// Makes the folder, which only its owner may enter, and the tables.
    Database(const std::filesystem::path& folder, std::int64_t mostMegabytes);

    // Within a transaction
    std::vector<Row> Run(const char* sql, Arguments arguments = {});
    std::optional<Row> First(const char* sql, Arguments arguments = {});
    /// The first cell of the first row; 0 without one.
    std::int64_t Number(const char* sql, Arguments arguments = {});

    /// The last of its room is for those who log in, to fetch or to delete what is theirs.
    bool HasRoomFor(std::int64_t bytes);

    /// Outside of one: empties the journal, in which deleted rows linger.
    void ForgetHistory();

private:
    void RunScript(const std::string& sql);
    void Check(int result) const;

    std::mutex _turn;
    std::unique_ptr<sqlite3, int (*)(sqlite3*)> _connection;
};
}
