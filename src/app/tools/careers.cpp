#include "app/tools/careers.h"

#include "app/tools/own_process.h"
#include "calendar/game_controller.h"
#include "calendar/unattended_play.h"
#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/random.h"
#include "engine/scene/stage.h"
#include "engine/storage/scratch_folder.h"
#include "engine/storage/settings.h"
#include "engine/text/terms.h"
#include "online/reminders/rud_notification_manager.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/persistence/save_slots.h"
#include "world/records/club.h"
#include "world/util/utils.h"

#include <fcntl.h>
#include <sstream>
#include <sys/file.h>

using engine::Files;
using engine::Stage;

namespace
{
constexpr Date kMidSeason(2026, 10, 22);
// Up to here all careers share the manager's way, which is most of the work; then the user takes his other job.
constexpr Date kHandover(2026, 10, 1);

const std::string& StampOfShippedWorld()
{
    static const std::string stamp = [] {
        std::string all = fmt::format("{} {}", kSaveVersion, kHandover.DayNumber());
        for (const char* file : {"ClubsBinary.rud", "DataSet1/PlayerBinary.rud", "DataSet1/StaffBinary.rud"})
            all += fmt::format(" {:x}", std::hash<std::string>()(Files::ReadText(Files::Shipped(file))));
        return all;
    }();
    return stamp;
}

/// Tests that run side by side want the same careers: one plays it, the others wait.
class Turn
{
public:
    explicit Turn(const Files::Path& file) : _handle(open(file.c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0644))
    {
        flock(_handle, LOCK_EX);
    }
    Turn(const Turn&) = delete;
    ~Turn() { close(_handle); }

private:
    int _handle;
};

void EndGame()
{
    Career::LeaveScene();
    if (DataManager* data = DataManager::Instance())
        data->ResetDataForRestart();
    Stage::Clear();
}

void UseEmptyDevice(const Files::Path& device)
{
    Files::DeleteFolder(device);
    Files::UseDataFolder(device);
}

/// Scripts begin there on a quiet day. Whoever is still in the League Cup has a match.
bool IsBusyInMidSeason(const Club* club) { return FixtureManager::GetFixtureForClubOnDate(club, kMidSeason); }

/// Of England's second division, or of the first when nobody there is free, and as blue as can be: in pictures its
/// accent is told apart from plain words and from the colours of good and bad.
Club* ClubToShow(UserRole role)
{
    std::vector<Club*> clubs;
    for (const int tier : {2, 1, 3})
    {
        clubs = CompetitionManager::GetLeague(Country::England, tier)->GetLeagueTable();
        std::erase_if(clubs, [role](const Club* club) {
            return club == MyClub() || IsBusyInMidSeason(club) ||
                   (IsFootballRole(role) && club->GetManagerRoleAtClub() != role);
        });
        if (!clubs.empty())
            break;
    }
    if (clubs.empty())
        throw std::runtime_error("No club of the first three divisions has this job and a quiet day in mid-season");
    return std::ranges::max(clubs, {}, [](const Club* club) {
        const Color first = Utils::HexToColor(club->_color1);
        return first.b - first.r;
    });
}

void LoadFromDevice()
{
    Stage::Survivors().AddChild("DataManager").Add<DataManager>();
    UnattendedPlay::LoadGame();
}
}

const Files::Path& Career::Folder()
{
    static const Files::Path folder =
        (Files::FolderExists(Files::MadeFolder()) ? Files::MadeFolder() : Files::LogFolder()) / "careers";
    return folder;
}

Career::Career(const std::string& words) : _date(kMidSeason)
{
    std::string date, rest;
    std::istringstream(words) >> _job >> date >> rest;
    const bool isPlayed = _job == "jobless" || RoleNamed(_job);
    if (const auto day = DateWritten(date); day && isPlayed && rest.empty())
        _date = std::max(*day, DateManager::GetGameStartDate());
    else if (!date.empty() || (!isPlayed && _job != "new" && _job != "none"))
        throw std::invalid_argument(fmt::format("\"{}\" is no career: say director, chairman, manager, coach or "
                                                "jobless, with a date such as 2027-05-20 or without; or new, or none",
                                                words));
}

std::optional<UserRole> Career::RoleNamed(const std::string& name)
{
    constexpr std::string_view kNames[] = {"director", "chairman", "manager", "coach"};
    const auto* found = std::ranges::find(kNames, name);
    return found == std::end(kNames) ? std::nullopt : std::optional(static_cast<UserRole>(found - kNames));
}

std::optional<Date> Career::DateWritten(const std::string& text)
{
    if (text.size() != 10 || text[4] != '-' || text[7] != '-')
        return std::nullopt;
    return Date::Parse(fmt::format("{}/{}/{}", text.substr(5, 2), text.substr(8), text.substr(0, 4)));
}

SceneID Career::FirstScene() const
{
    return _job == "none" ? SceneID::Startup : _job == "new" ? SceneID::UserCreation : SceneID::Hub;
}

void Career::LeaveScene()
{
    constexpr const char* kNowhere = "Nowhere";
    Stage::Register(kNowhere, [](engine::Node&) {});
    Stage::Load(kNowhere);
    Stage::Frame(0);
}

void Career::ForgetAll() { Files::DeleteFolder(Folder()); }

void Career::Load(const engine::ScratchFolder& device) const
{
    EndGame();
    UseEmptyDevice(device.Path());
    if (_job == "new")
        LoadFromDevice();
    else if (_job != "none")
        LoadInto(device.Path());
}

void Career::LoadInto(const Files::Path& device) const
{
    CopyTo(device, false);
    try
    {
        LoadFromDevice();
    }
    catch (const std::exception&) // it was saved by a game that wrote other records
    {
        EndGame();
        CopyTo(device, true);
        LoadFromDevice();
    }
    // It may have been played on an earlier day, and a new one begins with a gift that covers the screen.
    engine::Settings::SetText(save_slot::LogOnKey(DataManager::Instance()->currentSaveSlot),
                              engine::DateTime::Now().ToText());
    engine::Settings::Save();
}

void Career::CopyTo(const Files::Path& device, bool playAnew) const
{
    const std::string name = fmt::format("{}-{}-{:02}-{:02}", _job, _date.Year(), _date.Month(), _date.Day());
    const Files::Path kept = Folder() / name, stamp = kept / "world";
    Files::CreateFolder(Folder());
    const Turn turn(Folder() / (name + ".lock"));
    if (playAnew || !Files::Exists(stamp) || Files::ReadText(stamp) != StampOfShippedWorld())
    {
        fmt::print(stderr, "Playing the career {}; it is kept for the next time\n", name);
        if (!InOwnProcess([&] { return PlayInto(kept), true; }))
        {
            Files::DeleteFolder(kept); // it may hold the one that it went on from, and pass for it
            throw std::runtime_error(fmt::format("The career {} could not be played", name));
        }
        Files::Replace(stamp, StampOfShippedWorld());
    }
    Files::DeleteFolder(device);
    Files::CreateFolder(device.parent_path());
    std::filesystem::copy(kept, device, std::filesystem::copy_options::recursive);
    Files::UseDataFolder(device);
}

void Career::PlayInto(const Files::Path& device, int seed) const
{
    EndGame();
    UseEmptyDevice(device);
    engine::Terms::SetLong(false);
    engine::Terms::SetLanguage(DataManager::languageOfThisRun = "en-GB");
    if (_date > kHandover)
        (_date > kMidSeason ? Career(_job, kMidSeason) : Career("manager", kHandover)).LoadInto(device);
    engine::Random::Seed(seed);
    if (_date <= kHandover)
    {
        UnattendedPlay::StartNewGame();
        TakeJob(false);
    }
    else if (_date <= kMidSeason && _job != "manager")
        TakeJob(true);

    const Club* const employer = MyClub();
    if (!UnattendedPlay::Until(_date))
        throw std::runtime_error("The career ends before that day");
    const bool hasLeft = MyClub() != employer; // the stand-in answers by chance, and may have resigned
    if (hasLeft || (_date == kHandover && MyClub() && IsBusyInMidSeason(MyClub())))
        return PlayInto(device, seed + 1);
    // Into both folders of the slot: a save that can't be read must not quietly give way to an earlier day.
    for (int folder = 0; folder < DataManager::SaveCount; ++folder)
        DataManager::Instance()->SaveGame();
    // Or a career that has been kept for a week would greet its scripts with a bonus.
    RUDNotificationManager::ClearNotificationKeys(DataManager::Instance()->currentSaveSlot);
    engine::Settings::Save();
}

void Career::TakeJob(bool isSecondJob) const
{
    const std::optional<UserRole> role = RoleNamed(_job);
    if (role)
        UnattendedPlay::TakeJob(*role, ClubToShow(*role));
    else if (isSecondJob)
        GameController::Instance()->LeaveClub();
}
