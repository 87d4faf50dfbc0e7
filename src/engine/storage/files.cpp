/*
 * Wraps the system's file calls so that a failed one can throw the path together with the system's
 * reason. Reading and writing go through OpenFile, which looks up its path in Held first, so after
 * HoldShipped the shipped files are read through handles that were kept open. Replace,
 * CreateFolder, MoveFolder and FolderReachesDisk also wait for the disk, by way of
 * NameReachesDisk. The places of settings, saves and logs are worked out anew at each call from
 * one shared Folders value, so UseDataFolder has to come before the code that uses them.
 */
#include "engine/storage/files.h"

#include "engine/storage/settings.h"

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <fcntl.h>
#include <fmt/core.h>
#include <map>
#include <pwd.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <unistd.h>
#include <utility>

namespace engine
{
namespace
{
using Path = Files::Path;

[[noreturn]] void Fail(const char* what, const Path& path, int error)
{
    throw std::runtime_error(fmt::format("{} {}: {}", what, path.string(), std::generic_category().message(error)));
}

/// Where to open a shipped file that is held, by its own path.
std::map<Path, Path>& Held()
{
    static std::map<Path, Path> held;
    return held;
}

// May return its own argument by reference, so the path passed in must outlive the result. The
// lookup is by exact path: another spelling of a held file finds nothing and opens the file on
// disk.
const Path& Source(const Path& path)
{
    const auto held = Held().find(path);
    return held != Held().end() ? held->second : path;
}

class OpenFile
{
public:
    OpenFile(const char* purpose, Path path, int flags)
        : _purpose(purpose), _path(std::move(path)), _file(open(Source(_path).c_str(), flags | O_CLOEXEC, 0666))
    {
        Check(_file >= 0);
    }
    OpenFile(const OpenFile&) = delete;
    ~OpenFile()
    {
        if (_file >= 0)
            close(_file);
    }

    std::size_t Size() const
    {
        struct stat status
        {
        };
        Check(fstat(_file, &status) == 0);
        return static_cast<std::size_t>(status.st_size);
    }
    /// Less than it has room for only at the end of the file.
    std::size_t Read(std::uint8_t* into, std::size_t room) const
    {
        std::size_t length = 0;
        // A read may bring less than was asked for, so this goes on until the room is full or a
        // read returns 0. An interrupted read gives -1, which counts as 0 bytes and is tried
        // again.
        while (length < room)
        {
            const ssize_t count = read(_file, into + length, room - length);
            Check(count >= 0 || errno == EINTR);
            if (count == 0)
                break;
            length += static_cast<std::size_t>(std::max<ssize_t>(count, 0));
        }
        return length;
    }
    void Write(std::span<const std::uint8_t> data) const
    {
        while (!data.empty())
        {
            const ssize_t count = write(_file, data.data(), data.size());
            Check(count >= 0 || errno == EINTR);
            data = data.subspan(static_cast<std::size_t>(std::max<ssize_t>(count, 0)));
        }
    }
    void ReachDisk() const { Check(fsync(_file) == 0); }
    void Close()
    {
        // The handle is given up before the check, so that the destructor doesn't close the same
        // number again when Check throws. Closing is checked because some file systems report a
        // failed write only here.
        const int file = std::exchange(_file, -1);
        Check(close(file) == 0);
    }

private:
    // Reads errno, so it must follow the system call directly, with nothing between that could
    // change it.
    void Check(bool went) const
    {
        if (!went)
            Fail(_purpose, _path, errno);
    }

    const char* _purpose;
    // Must stay declared before _file: members are initialised in this order, and opening uses
    // _path.
    Path _path;
    int _file;
};

template <class Content>
Content ReadWhole(const Path& path)
{
    const OpenFile file("Cannot read", path, O_RDONLY);
    Content content;
    content.resize(file.Size());
    // The file may have shrunk since its size was taken, so the content is cut to what really
    // came. What was added after that moment is left out.
    content.resize(file.Read(reinterpret_cast<std::uint8_t*>(content.data()), content.size()));
    return content;
}

std::span<const std::uint8_t> AsBytes(std::string_view text)
{
    return {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()};
}

// A new name is safe only once what it names has reached the disk under it, and then the folder that it stands in: on a
// memory stick it leads nowhere before. Some file systems can't do that for folders, and then there is nothing to wait
// for.
void NameReachesDisk(const Path& named)
{
    // A bare name such as "a.txt" has an empty parent, which stands for the current folder and is
    // opened as ".".
    for (const Path& path : {named, named.parent_path()})
        if (const int file = open(path.empty() ? "." : path.c_str(), O_RDONLY | O_CLOEXEC); file >= 0)
        {
            fsync(file);
            close(file);
        }
}

struct Folders
{
    Path data;
    Path shipped;
};

Folders& TheFolders()
{
    static Folders folders;
    return folders;
}

Path Home()
{
    if (const char* home = std::getenv("HOME"); home && *home)
        return home;
    const passwd* user = getpwuid(getuid());
    return user && user->pw_dir ? user->pw_dir : "/";
}

// The system's own variable counts only when it holds a whole path.
Path OwnFolder(const char* underData, const char* variable, const char* underHome)
{
    // With data folder /d, the settings are in /d/settings. Without one, XDG_CONFIG_HOME=/cfg
    // gives /cfg/corvallen, and a relative or unset value gives .config/corvallen under the home
    // folder.
    if (!TheFolders().data.empty())
        return TheFolders().data / underData;
    const char* chosen = std::getenv(variable);
    return (chosen && *chosen == '/' ? Path(chosen) : Home() / underHome) / "corvallen";
}

template <class Iterator>
std::vector<Path> ListFiles(const Path& folder)
{
    std::vector<Path> files;
    std::error_code error;
    // On an error the iterator becomes the end and the loop stops, so the error has to be looked
    // at afterwards; otherwise half a list would pass for a whole one.
    for (Iterator entry(folder, error), end; !error && entry != end; entry.increment(error))
        if (Files::Exists(entry->path()))
            files.push_back(entry->path());
    if (error)
        Fail("Cannot list the folder", folder, error.value());
    // The system lists folders in no particular order; sorting makes the result the same on every
    // machine.
    std::sort(files.begin(), files.end());
    return files;
}

Path ProgramFolder()
{
    std::error_code ignored;
    return std::filesystem::read_symlink("/proc/self/exe", ignored).parent_path();
}

// Beside the source tree's build folder, beside the program, or where packages put it.
Path FindShippedFolder()
{
    const Path program = ProgramFolder();
    // For a program in /usr/bin these are /usr/data, /usr/bin/data and /usr/share/corvallen. The
    // first one with a "terms" folder wins; if none has it, the first path is returned all the
    // same.
    const Path candidates[] = {program.parent_path() / "data", program / "data",
                               program.parent_path() / "share/corvallen"};
    const auto found = std::find_if(std::begin(candidates), std::end(candidates),
                                    [](const Path& folder) { return Files::FolderExists(folder / "terms"); });
    return found != std::end(candidates) ? *found : candidates[0];
}
}

bool Files::Exists(const Path& file)
{
    std::error_code ignored;
    return std::filesystem::is_regular_file(Source(file), ignored);
}

Bytes Files::Read(const Path& file) { return ReadWhole<Bytes>(file); }
std::string Files::ReadText(const Path& file) { return ReadWhole<std::string>(file); }

void Files::ReadInPieces(const Path& path, const std::function<void(std::span<const std::uint8_t>)>& use)
{
    constexpr std::size_t kPiece = 1 << 16;
    const OpenFile file("Cannot read", path, O_RDONLY);
    Bytes piece(kPiece);
    // A piece that isn't full ends the loop: 150000 bytes arrive as 65536, 65536 and 18928. An
    // empty file, or one that is an exact multiple of the piece, ends with a call for 0 bytes. The
    // buffer is used again, so `use` must not keep the span.
    for (std::size_t length = kPiece; length == kPiece;)
    {
        length = file.Read(piece.data(), kPiece);
        use({piece.data(), length});
    }
}

void Files::Replace(const Path& file, std::span<const std::uint8_t> data)
{
    // The new file stands in the same folder because rename can't cross file systems.
    Path fresh = file;
    fresh += ".new";
    try
    {
        OpenFile writing("Cannot write", fresh, O_WRONLY | O_CREAT | O_TRUNC);
        writing.Write(data);
        // The bytes must be on the disk before the rename, or a power cut could leave the file's
        // name on an empty or partial file.
        writing.ReachDisk();
        writing.Close();
        if (rename(fresh.c_str(), file.c_str()) != 0)
            Fail("Cannot replace", file, errno);
    }
    catch (...)
    {
        unlink(fresh.c_str());
        throw;
    }
    // Outside the try block, since after the rename there is no ".new" file left to remove.
    NameReachesDisk(file);
}

void Files::Replace(const Path& file, std::string_view text) { Replace(file, AsBytes(text)); }

void Files::CheckWritable(const Path& file)
{
    std::error_code ignored;
    if (!Exists(file) && exists(file, ignored))
        throw std::runtime_error(fmt::format("Cannot write {}: it is not a file", file.string()));
    // Tries the neighbour that Replace would write, which shows whether the folder accepts new
    // files and leaves the file itself alone.
    Path probe = file;
    probe += ".new";
    const int handle = open(probe.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC, 0666);
    if (handle < 0)
        Fail("Cannot write", file, errno);
    close(handle);
    Delete(probe);
}

void Files::Write(const Path& file, std::span<const std::uint8_t> data)
{
    OpenFile writing("Cannot write", file, O_WRONLY | O_CREAT | O_TRUNC);
    writing.Write(data);
    writing.Close();
}

void Files::Append(const Path& file, std::span<const std::uint8_t> data)
{
    OpenFile writing("Cannot write", file, O_WRONLY | O_CREAT | O_APPEND);
    writing.Write(data);
    writing.Close();
}

void Files::Write(const Path& file, std::string_view text) { Write(file, AsBytes(text)); }

void Files::Delete(const Path& file)
{
    if (unlink(file.c_str()) != 0 && errno != ENOENT)
        Fail("Cannot delete", file, errno);
}

DateTime Files::LastWrite(const Path& file)
{
    struct stat status
    {
    };
    if (stat(file.c_str(), &status) != 0)
        Fail("Cannot read", file, errno);
    return DateTime::FromClock(std::chrono::system_clock::from_time_t(status.st_mtime));
}

bool Files::FolderExists(const Path& folder)
{
    std::error_code ignored;
    return std::filesystem::is_directory(folder, ignored);
}

void Files::CreateFolder(const Path& folder)
{
    if (folder.empty() || FolderExists(folder))
        return;
    CreateFolder(folder.parent_path());
    // Another program may make the folder in the meantime, so an error counts only if the folder
    // still isn't there. This also covers "a/b/": its parent is "a/b", which the call above has
    // just made. The error is kept first because FolderExists may change errno.
    if (const int error = mkdir(folder.c_str(), 0777) == 0 ? 0 : errno; error != 0 && !FolderExists(folder))
        Fail("Cannot make the folder", folder, error);
    NameReachesDisk(folder);
}

void Files::DeleteFolder(const Path& folder)
{
    std::error_code error;
    std::filesystem::remove_all(folder, error);
    if (error)
        Fail("Cannot delete the folder", folder, error.value());
}

void Files::MoveFolder(const Path& from, const Path& to)
{
    // Fails when the two places are on different file systems, as nothing is copied.
    if (rename(from.c_str(), to.c_str()) != 0)
        Fail("Cannot move the folder", from, errno);
    NameReachesDisk(to);
}

void Files::FolderReachesDisk(const Path& folder)
{
    // Syncing works through a handle opened for reading, whoever wrote the bytes. List leaves out
    // subfolders, so each of those needs its own call.
    for (const Path& file : List(folder))
        OpenFile("Cannot write", file, O_RDONLY).ReachDisk();
    NameReachesDisk(folder);
}

std::vector<Files::Path> Files::List(const Path& folder)
{
    return ListFiles<std::filesystem::directory_iterator>(folder);
}

std::vector<Files::Path> Files::ListBelow(const Path& folder)
{
    return ListFiles<std::filesystem::recursive_directory_iterator>(folder);
}

void Files::UseDataFolder(const Path& folder)
{
    // Made absolute so that a later change of the current folder doesn't move the data. An empty
    // path goes back to the system's places.
    TheFolders().data = folder.empty() ? Path() : std::filesystem::absolute(folder).lexically_normal();
    // Settings already in memory belong to the old folder and would otherwise be saved into the
    // new one.
    Settings::Reload();
}

Files::Path Files::SettingsFolder() { return OwnFolder("settings", "XDG_CONFIG_HOME", ".config"); }
Files::Path Files::SaveFolder() { return OwnFolder("saves", "XDG_DATA_HOME", ".local/share"); }
Files::Path Files::LogFolder() { return OwnFolder("logs", "XDG_STATE_HOME", ".local/state"); }

void Files::UseShippedFolder(const Path& folder) { TheFolders().shipped = folder; }

Files::Path Files::ShippedFolder()
{
    if (TheFolders().shipped.empty())
        TheFolders().shipped = FindShippedFolder();
    return TheFolders().shipped;
}

// What the build makes, the world above all, stays beside the program until it is packaged.
Files::Path Files::MadeFolder()
{
    static const Path folder = ProgramFolder() / "made";
    return folder;
}

/// Each stays open, under a number so high that no library runs out of those that it can wait for.
void Files::HoldShipped()
{
    constexpr int kLowestNumber = 1024;
    rlimit numbers{};
    getrlimit(RLIMIT_NOFILE, &numbers);
    // The usual soft limit can be 1024, and then no handle could be numbered 1024 or higher. A
    // program may raise it as far as the hard limit by itself.
    numbers.rlim_cur = numbers.rlim_max;
    setrlimit(RLIMIT_NOFILE, &numbers);
    for (const Path& folder : {ShippedFolder(), MadeFolder()})
        for (const Path& file : FolderExists(folder) ? ListBelow(folder) : std::vector<Path>())
        {
            const int opened = open(file.c_str(), O_RDONLY | O_CLOEXEC);
            // A file that can't be opened or numbered this high is simply not held, and Source
            // goes on using its path. Opening the /proc entry reaches the same file even after its
            // name is gone, and each opening has a read position of its own.
            if (const int number = fcntl(opened, F_DUPFD_CLOEXEC, kLowestNumber); number >= 0)
                Held()[file] = fmt::format("/proc/self/fd/{}", number);
            close(opened);
        }
}

Files::Path Files::Shipped(const Path& name)
{
    const Path written = ShippedFolder() / name, made = MadeFolder() / name;
    // A written file wins over a made one of the same name. If neither exists, the path in the
    // shipped folder is returned, so a failed read names that one.
    return !Exists(written) && Exists(made) ? made : written;
}
}
