#include "service/backend/call.h"
#include "service/backend/secrets.h"

#include <charconv>
#include <fmt/format.h>

namespace service
{
namespace
{
constexpr std::int64_t kAddressLife = kHour;
constexpr std::int64_t kMostFiles = 64;

enum class Direction { Up = 1, Down = 2 };

/// An address is signed for one player, one direction and one version of a file, until it expires.
std::string AddressOf(const Call& call, Direction direction, std::int64_t file, std::int64_t expires)
{
    const std::string open = fmt::format("{}.{}", file, expires);
    return open + "." +
           secrets::Signature(call.addressKey, fmt::format("{} {} {}", open, static_cast<int>(direction), call.player));
}

std::string NewAddress(const Call& call, Direction direction, std::int64_t file)
{
    return AddressOf(call, direction, file, call.now + kAddressLife);
}

std::int64_t AddressedFile(const Call& call, Direction direction)
{
    const std::string& address = call.request.Text("address");
    const char* end = address.data() + address.size();
    std::int64_t file = 0, expires = 0;
    if (const char* dot = std::from_chars(address.data(), end, file).ptr; dot != end)
        std::from_chars(dot + 1, end, expires);
    if (!secrets::AreSame(address, AddressOf(call, direction, file, expires)) || expires <= call.now)
        throw kNotFound;
    return file;
}

std::vector<std::string> NamedFiles(const Call& call)
{
    std::vector<std::string> names = call.request.Texts("files");
    if (std::ssize(names) > kMostFiles)
        throw kTooLarge;
    return names;
}

void DeleteFinishedFile(Call& call, const std::string& name)
{
    call.database.Run("DELETE FROM files WHERE player = ? AND name = ? AND uploader IS NULL", {call.player, name});
}
}

void BeginUpload(Call& call)
{
    call.database.Run("DELETE FROM files WHERE uploader IS NOT NULL AND begun <= ?", {call.now - kAddressLife});
    Message::Fields& addresses = call.answer.fields["addresses"] = Message::Fields::array();
    for (const std::string& name : NamedFiles(call))
    {
        if (call.database.First("SELECT 1 FROM files WHERE player = ? AND name = ? AND uploader IS NOT NULL",
                                {call.player, CheckedName(name)}))
            throw kFileOperationPending;
        const std::int64_t file =
            call.database.Number("INSERT INTO files (player, name, uploader, begun) VALUES (?, ?, ?, ?) RETURNING id",
                                 {call.player, name, call.ticketHash, call.now});
        addresses.push_back(NewAddress(call, Direction::Up, file));
    }
    if (call.database.Number("SELECT count(*) FROM files WHERE player = ?", {call.player}) > kMostFiles)
        throw kTooLarge;
}

void Send(Call& call)
{
    const std::int64_t file = AddressedFile(call, Direction::Up);
    if (!call.database.First("SELECT 1 FROM files WHERE id = ? AND uploader = ?", {file, call.ticketHash}))
        throw kNotFound;
    call.RequireRoomFor(std::ssize(call.request.file));
    const std::int64_t used = call.database.Number(
        "SELECT sum(length(bytes)) FROM files JOIN contents ON file = id WHERE player = ? AND id != ?",
        {call.player, file});
    if (used + std::ssize(call.request.file) > call.setup.mostMegabytesOfPlayer << 20)
        throw kTooLarge;
    call.database.Run("REPLACE INTO contents VALUES (?, ?)", {file, Database::Blob{call.request.file}});
}

/// Only the login that began an upload can finish it: two devices of one player never make one backup between them.
void FinishUpload(Call& call)
{
    for (const std::string& name : NamedFiles(call))
    {
        const std::int64_t file =
            call.database.Number("SELECT id FROM files WHERE player = ? AND name = ? AND uploader = ? AND begun > ?",
                                 {call.player, name, call.ticketHash, call.now - kAddressLife});
        if (file == 0)
            throw kNotFound;
        DeleteFinishedFile(call, name);
        const bool wasSent = call.database.First("SELECT 1 FROM contents WHERE file = ?", {file}).has_value();
        call.database.Run(wasSent ? "UPDATE files SET uploader = NULL WHERE id = ?" : "DELETE FROM files WHERE id = ?",
                          {file});
    }
    WriteValues(call);
}

void AbortUpload(Call& call)
{
    call.database.Run("DELETE FROM files WHERE player = ? AND name = ? AND uploader IS NOT NULL",
                      {call.player, call.request.Text("file")});
}

void ListFiles(Call& call)
{
    Message::Fields& addresses = call.answer.fields["addresses"] = Message::Fields::object();
    for (const Database::Row& file :
         call.database.Run("SELECT name, id FROM files WHERE player = ? AND uploader IS NULL", {call.player}))
        addresses[file[0].text] = NewAddress(call, Direction::Down, file[1].number);
}

void DeleteFiles(Call& call)
{
    for (const std::string& name : NamedFiles(call))
        DeleteFinishedFile(call, name);
}

void GetPublishedAddress(Call& call)
{
    const std::int64_t file =
        call.database.Number("SELECT id FROM files WHERE player IS NULL AND name = ?", {call.request.Text("file")});
    if (file == 0)
        throw kNotFound;
    call.answer.fields["address"] = NewAddress(call, Direction::Down, file);
}

void Fetch(Call& call)
{
    auto content =
        call.database.First("SELECT bytes FROM contents WHERE file = ?", {AddressedFile(call, Direction::Down)});
    if (!content)
        throw kNotFound;
    call.answer.file = std::move(content->front().text);
}
}
