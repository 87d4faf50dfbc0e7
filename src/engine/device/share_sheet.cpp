/*
 * Passes a picture to the sheet set by OpenWith or, without one, copies it into PicturesFolder
 * under a name made of the date and a number. In that second case `done` is called before Open
 * returns, with the new path or the error's message. UsePlayersPicturesFolder switches the folder
 * from one under the save folder to one found through HOME.
 */
#include "engine/device/share_sheet.h"

#include "engine/storage/files.h"

#include <cstdlib>
#include <fmt/format.h>
#include <fstream>

namespace engine
{
namespace
{
std::function<void(const ShareSheet::Path&, const std::string&, ShareSheet::Done)> s_sheet;
ShareSheet::Path s_playersPictures;

/// Desktops name it in the user's language, and note that in a line like XDG_PICTURES_DIR="$HOME/Bilder".
ShareSheet::Path PicturesUnder(const ShareSheet::Path& home)
{
    constexpr std::string_view kKey = "XDG_PICTURES_DIR=\"", kHome = "$HOME/";
    const char* settings = std::getenv("XDG_CONFIG_HOME");
    std::ifstream folders((settings && *settings == '/' ? settings : home / ".config") / "user-dirs.dirs");
    for (std::string line; std::getline(folders, line);)
        if (line.starts_with(kKey) && line.ends_with('"'))
        {
            const std::string folder = line.substr(kKey.size(), line.size() - kKey.size() - 1);
            // "$HOME/Bilder" becomes "Bilder" under `home`; an absolute folder replaces `home`
            // altogether, as operator/ does for absolute paths.
            return home / (folder.starts_with(kHome) ? folder.substr(kHome.size()) : folder);
        }
    return home / "Pictures";
}

ShareSheet::Path KeepAmongPictures(const ShareSheet::Path& picture, const std::string& text)
{
    const Date today = Date::Today();
    ShareSheet::Path kept;
    // The empty path forces the first round; after that the number rises until the name is free,
    // so earlier pictures are kept.
    for (int number = 1; kept.empty() || Files::Exists(kept); ++number)
        kept = ShareSheet::PicturesFolder() /
               fmt::format("{}-{:02}-{:02}_{}.png", today.Year(), today.Month(), today.Day(), number);
    Files::CreateFolder(kept.parent_path());
    Files::Replace(kept, Files::Read(picture));
    if (!text.empty())
        Files::Replace(ShareSheet::Path(kept).replace_extension("txt"), text + "\n");
    return kept;
}
}

void ShareSheet::Open(const Path& picture, const std::string& text, const Done& done)
{
    if (s_sheet)
        return s_sheet(picture, text, done);
    Outcome outcome;
    try
    {
        outcome = {Result::Shared, KeepAmongPictures(picture, text).string()};
    }
    catch (const std::exception& error)
    {
        outcome = {Result::NotShared, error.what()};
    }
    // Called outside the try, so that an exception from `done` isn't taken for a failed share and
    // answered a second time.
    done(outcome);
}

void ShareSheet::OpenWith(std::function<void(const Path&, const std::string&, Done)> sheet)
{
    s_sheet = std::move(sheet);
}

void ShareSheet::UsePlayersPicturesFolder()
{
    if (const char* home = std::getenv("HOME"); home && *home)
        s_playersPictures = PicturesUnder(home) / "Corvallen";
}

ShareSheet::Path ShareSheet::PicturesFolder()
{
    return s_playersPictures.empty() ? Files::SaveFolder() / "pictures" : s_playersPictures;
}
}
