#pragma once

#include "engine/core/date.h"
#include "engine/storage/files.h"
#include "show/start.h"
#include "world/user/user_role.h"

#include <filesystem>
#include <optional>
#include <string>

namespace engine
{
class ScratchFolder;
}

/// A game to begin with, as scripts and the catalogue name it: "director", "coach 2027-05-20", "jobless"; "new" for a
/// world that waits for its user, "none" for an empty device. Without a date it is mid-season.
///
/// Each is played once, at its first use, and kept as a save beside the program until the shipped world changes.
class Career
{
public:
    /// Throws when the words name none.
    explicit Career(const std::string& words);
    static std::optional<UserRole> RoleNamed(const std::string& name);
    /// "2027-05-20"
    static std::optional<engine::Date> DateWritten(const std::string& text);

    /// Ends what is being played, and makes this all that there is on the device. No scene stands afterwards.
    void Load(const engine::ScratchFolder& device) const;
    SceneID FirstScene() const;

    /// The game in play goes on without its screens.
    static void LeaveScene();
    /// All are played anew, by the rules as they are now.
    static void ForgetAll();
    /// In the build folder, or beside the logs of an installed game. It stays where it was at the first call.
    static const engine::Files::Path& Folder();

private:
    Career(std::string job, engine::Date date) : _job(std::move(job)), _date(date) {}
    void LoadInto(const std::filesystem::path& device) const;
    void CopyTo(const std::filesystem::path& device, bool playAnew) const;
    void PlayInto(const std::filesystem::path& device, int seed = 1) const;
    void TakeJob(bool isSecondJob) const;

    std::string _job;
    engine::Date _date;
};
