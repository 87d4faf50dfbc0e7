#include "online/cloud_data_manager.h"

#include "calendar/shipped_game.h"
#include "goals/achievement_manager.h"
#include "messages/letter.h"
#include "messages/mail_manager.h"
#include "online/loopback_service.h"
#include "show/notices.h"
#include "world/persistence/career_file.h"
#include "world/persistence/restart.h"
#include "world/persistence/save_folder.h"
#include "world/persistence/saves.h"

#include <thread>

namespace
{
using engine::Files;
using testing::HasSubstr;

constexpr const char* kBackedUp = "backed up";

void ExpectDone(const Reply<>& reply) { EXPECT_TRUE(reply) << reply.refusal.report; }

/// All that the user is told about the upload of the first slot.
std::vector<std::string> BackUpFirstSlot(const std::function<void()>& meanwhile = [] {})
{
    std::vector<std::string> told;
    CloudDataManager::UploadSaveFilesToCloud(
        1, [&] { told.push_back(kBackedUp); }, [&](const std::string& report) { told.push_back(report); });
    meanwhile();
    while (CloudDataManager::IsUploading())
        engine::Stage::Frame(0);
    return told;
}

std::optional<CloudDataManager::CloudSave> BackupAt(ServiceConnection& service)
{
    std::optional<CloudDataManager::CloudSave> found;
    CloudDataManager::DoesCloudSaveExist([&](const auto& reply) { found = reply.value(); });
    service.WaitForAnswers();
    return found;
}
}

/// A small career that is backed up at the real service, over a line that the test has in its hand.
class Backups : public Saves
{
protected:
    enum class Loses { Request, Answer };

    Backups()
    {
        OnlineService::Use(&connection);
        Show::Notification.Answer([this](const std::string&, const std::string& text, bool) { told.push_back(text); });
        CloudDataManager::DoDeviceLogin(ExpectDone);
        connection.WaitForAnswers();
        Save(1);
        EXPECT_THAT(BackUpFirstSlot(), testing::ElementsAre(kBackedUp));
        Save(2);
    }
    ~Backups() override
    {
        Show::Notification = _notification;
        CloudDataManager::internetAvailable = false;
    }

    /// From the request of this number on, nothing gets through.
    void CutLine(int atRequest, Loses loses)
    {
        line = [=, this, request = 0](const std::string& message) mutable {
            const bool isCut = request >= atRequest, arrives = request++ < atRequest + (loses == Loses::Answer);
            const std::string answer = arrives ? Carry(message) : "";
            return isCut ? throw std::runtime_error("the line is cut") : answer;
        };
    }
    /// -1 when it can't be loaded.
    int MarkOf(bool loadLocal, int saveVersion = kSaveVersion)
    {
        told.clear();
        Load(loadLocal, saveVersion);
        return Mark();
    }
    /// All of the save but its number.
    static int FilesOfABackup() { return static_cast<int>(Contents(Newest()).size()) - 1; }
    int MarkOfBackup()
    {
        line = {};
        EXPECT_TRUE(BackupAt(connection));
        return MarkOf(false);
    }
    /// Every file of every slot, and whatever else lies beside them.
    static auto Device()
    {
        std::map<Files::Path, Bytes> files;
        for (const Files::Path& file : Files::ListBelow(Files::SaveFolder()))
            files[file] = Files::Read(file);
        return std::pair(files, save_slot::Newest(1));
    }
    std::string Carry(const std::string& message) { return CarrierOverHttp(service.Address())(message, {}); }

    LoopbackService service;
    std::function<std::string(const std::string&)> line;
    ServiceConnection connection{
        service.Address(), [this](const std::string& message, auto) { return line ? line(message) : Carry(message); },
        ServiceConnection::Pace::NextFrame};
    std::vector<std::string> told;

private:
    decltype(Show::Notification) _notification = Show::Notification;
};

TEST_F(Backups, AnUploadThatIsCutAnywhereFailsOnceAndLeavesAWholeBackup)
{
    const int finish = FilesOfABackup() + 1;
    const auto device = Device();
    for (int request = 0; request <= finish; ++request)
        for (const Loses loses : {Loses::Request, Loses::Answer})
        {
            SCOPED_TRACE(request);
            CutLine(request, loses);
            EXPECT_THAT(BackUpFirstSlot(), testing::ElementsAre(OnlineService::Offline().report));
            EXPECT_EQ(MarkOfBackup(), request == finish && loses == Loses::Answer ? 2 : 1);
            for (const std::string& name : CloudDataManager::fileList()) // so that the next has the same steps
                connection.AbortUpload(name, {});
            connection.WaitForAnswers();
        }
    EXPECT_TRUE(Device() == device);
    EXPECT_EQ(MarkOf(true), 2);
}

TEST_F(Backups, ADownloadThatIsCutAnywhereSaysSoAndTouchesNothing)
{
    const auto device = Device();
    for (int request = 0; request <= FilesOfABackup(); ++request)
    {
        SCOPED_TRACE(request);
        CutLine(request, Loses::Answer);
        EXPECT_EQ(MarkOf(false), -1);
        EXPECT_THAT(told, testing::ElementsAre(OnlineService::Offline().report));
        EXPECT_TRUE(Device() == device);
    }
    EXPECT_FALSE(engine::Settings::Has("BackedUpCoins")) << "nothing is carried over from it";
    EXPECT_EQ(MarkOfBackup(), 1);
    EXPECT_TRUE(Device() == device);
    EXPECT_EQ(MarkOf(true), 2);
}

TEST_F(Backups, OutliveAServiceThatIsKilledAndGoOnWhenItIsBack)
{
    const auto killAt = [this](int fatal) {
        line = [=, this, request = 0](const std::string& message) mutable {
            const std::jthread killer([this, isTime = request++ == fatal] { isTime&& service.Kill(); });
            return Carry(message);
        };
    };
    killAt(4);
    EXPECT_THAT(BackUpFirstSlot(), testing::ElementsAre(OnlineService::Offline().report));
    service.Start();
    killAt(4);
    EXPECT_EQ(MarkOf(false), -1);
    service.Start();
    EXPECT_EQ(MarkOfBackup(), 1);
    EXPECT_EQ(MarkOf(true), 2);

    const auto playOn = [this] { Save(3), Save(4); };
    EXPECT_THAT(BackUpFirstSlot(playOn), testing::ElementsAre(kBackedUp)) << "past what the broken one left behind";
    EXPECT_EQ(MarkOfBackup(), 2);
}

TEST_F(Backups, ThatAreIncompleteDamagedOrHostileAreRefused)
{
    using Folder = std::map<std::string, Bytes>;
    const auto text = [](std::string_view words) { return Bytes(words.begin(), words.end()); };
    const auto reseal = [&](Folder& files) {
        const TemporaryFolder place;
        OnlineService::Names names;
        for (const auto& [name, bytes] : files)
            if (name != SaveFolder::kContents)
                Files::Write(place.Path() / names.emplace_back(name), bytes);
        files[SaveFolder::kContents] = text(SaveFolder::Describe(place.Path(), names));
    };
    const std::function<void(Folder&)> harms[] = {
        [](Folder& files) { files.erase(DataManager::userBinary); },
        [](Folder& files) { files.erase(MailManager::kFileName); },
        [](Folder& files) { files.erase(MailManager::kFileName), files.erase(SaveFolder::kContents); },
        [](Folder& files) { files[DataManager::playersBinary].back() ^= 1; },
        [&](Folder& files) { files[SaveFolder::kContents] = text("/dev/zero 1 1\n"); },
        [&](Folder& files) { files[DataManager::clubsBinary].resize(100), reseal(files); },
        [&](Folder& files) { files[CareerFile::kFileName] = text("teamAwardShown {"), reseal(files); },
    };
    const auto device = Device();
    for (const auto& harm : harms)
    {
        SCOPED_TRACE(&harm - harms);
        Folder files = Contents(Newest());
        files.erase(save_slot::kNumber), reseal(files);
        harm(files);
        OnlineService::Names names = CloudDataManager::fileList();
        files[names.emplace_back("../1/UserBinary.rud")] = text("mine now");
        connection.BeginUpload(names, [&](const Reply<OnlineService::Names>& addresses) {
            for (std::size_t index = 0; index < names.size(); ++index)
                if (files.contains(names[index]))
                    connection.Send(addresses.value()[index], files[names[index]], ExpectDone);
            connection.FinishUpload(names, ExpectDone);
        });
        connection.WaitForAnswers();
        EXPECT_EQ(MarkOfBackup(), -1);
        EXPECT_THAT(told, testing::ElementsAre(HasSubstr("incomplete or damaged")));
        EXPECT_TRUE(Device() == device);
    }
    EXPECT_EQ(MarkOf(false, kSaveVersion + 1), -1);
    EXPECT_THAT(told, testing::ElementsAre(HasSubstr("newer version")));
}

TEST_F(Backups, TakeThePlaceOfADamagedSaveAndOfNoneByANewerGame)
{
    const std::string newest = Newest(), whole = Files::ReadText(newest + MailManager::kFileName);
    Files::Write(newest + MailManager::kFileName, "");
    EXPECT_EQ(MarkOf(false), 1);
    Save(3);
    EXPECT_EQ(Newest(), newest) << "the older save was good";

    Files::Write(newest + SaveFolder::kContents, SaveFolder::Describe(newest, {}, kSaveVersion + 1));
    const auto device = Device();
    EXPECT_EQ(MarkOf(false), -1);
    EXPECT_THAT(told, testing::ElementsAre(HasSubstr("newer version")));
    EXPECT_TRUE(Device() == device);
}

TEST_F(Backups, OfACareerFromAnOlderGameAreOfItsVersion)
{
    Unpack(OldOnes() / "10.tar.xz");
    EXPECT_THAT(BackUpFirstSlot(), testing::ElementsAre(kBackedUp));
    EXPECT_EQ(BackupAt(connection).value().saveVersion, 10);
    EXPECT_EQ(MarkOfBackup(), 7);
}

TEST_F(Backups, WhatStrangersHaveWrittenIsShownAsOneShortLine)
{
    const std::string turnsTheLineRound = "\xE2\x80\xAE", breaksIt = "\xE2\x80\xA8";
    connection.WriteValues({{"club", "Ash\nford" + std::string(2000, 'd')}}, ExpectDone);
    EXPECT_EQ(BackupAt(connection).value().club, "Ash ford" + std::string(56, 'd'));

    connection.SetDisplayName("-0000000007A." + turnsTheLineRound + "Ng" + breaksIt + "uyen", ExpectDone);
    connection.UpdateStatistic("Wins", 1);
    std::string name;
    connection.GetLeaderboard("Wins", 1, [&](const auto& rows) { name = rows.value().at(0).displayName; });
    connection.WaitForAnswers();
    EXPECT_EQ(name, "-0000000007A.Nguyen");
}

TEST_F(Backups, AreNeverReplacedByADamagedSaveAndGoWhenTheyAreDeleted)
{
    std::filesystem::resize_file(Newest() + DataManager::staffBinary, 10);
    EXPECT_THAT(BackUpFirstSlot(), testing::ElementsAre(HasSubstr("damaged")));
    EXPECT_EQ(MarkOfBackup(), 1);

    CloudDataManager::DeleteCloudSaveFiles(ExpectDone);
    connection.WaitForAnswers();
    EXPECT_FALSE(BackupAt(connection));
    connection.ListFiles([](const auto& files) { EXPECT_THAT(files.value(), testing::IsEmpty()); });
    connection.WaitForAnswers();
}

class TwoComputers : public ShippedGame
{
protected:
    ~TwoComputers() override { CloudDataManager::internetAvailable = CloudDataManager::hasLinkedEmailAddress = false; }

    static std::vector<std::string> DayMailsAndTable()
    {
        std::vector<std::string> seen = {DateManager::gameDate.ToText()};
        for (const Mail* mail : MailManager::GetMail(false))
            seen.push_back(mail->GetHeader());
        for (const Club* club : MyClub()->_currentLeague->GetLeagueTable())
            seen.push_back(fmt::format("{} {}", club->_clubName, club->_leagueInfo.points));
        return seen;
    }
    static std::vector<std::string> MostWins(ServiceConnection& connection)
    {
        std::vector<std::string> names;
        AchievementManager::GetLeaderboardTop("Wins", [&](const OnlineService::Ranking& rows) {
            int avatar = 0;
            for (const LeaderboardRow& row : rows.value())
                CloudDataManager::GetPlayerDetailsFromDisplayName(row.displayName, avatar, names.emplace_back());
        });
        connection.WaitForAnswers();
        return names;
    }
};

TEST_F(TwoComputers, CarryOnOneCareerMeetOnALeaderboardAndLeaveNothingBehind)
{
    constexpr const char *kEmail = "kim@example.org", *kPassword = "long enough";
    LoopbackService service;
    ServiceConnection home(service.Address()), away(service.Address());
    const Files::Path homeFolder = Files::SaveFolder().parent_path();
    const TemporaryFolder awayFolder;

    UnattendedPlay::TakeJob(UserRole::Director);
    ASSERT_TRUE(UnattendedPlay::Until(Date(2026, 8, 20)));
    MyClub()->SetPoints(MyClub()->_leagueInfo.points + 20);
    Letter{.kind = MailType::JobAvailable, .sender = "Agent", .club = DataManager::Instance()->Clubs[0]}.Send();
    User()._firstName = "Kim", User()._lastName = "Homestay";
    DataManager::Instance()->SaveGame();
    UnattendedPlay::LoadGame();
    const std::vector<std::string> career = DayMailsAndTable();
    ASSERT_FALSE(MailManager::GetMail(false).empty());
    OnlineService::Use(&home);
    CloudDataManager::CreateAccount(kEmail, kPassword, ExpectDone);
    home.WaitForAnswers();
    const std::string playerID = CloudDataManager::backendPlayerID;
    AchievementManager::PostWinsToLeaderboard(7);
    ASSERT_THAT(BackUpFirstSlot(), testing::ElementsAre(kBackedUp));
    std::vector<std::string> saved;
    for (const Files::Path& file : Files::List(DataManager::Instance()->GlobalFilePath))
        if (file.filename() != save_slot::kNumber) // it only counts in its slot
            saved.push_back(file.filename());
    EXPECT_THAT(CloudDataManager::fileList(), testing::IsSupersetOf(saved));

    DataManager::Instance()->ResetDataForRestart();
    engine::Stage::Clear();
    Files::UseDataFolder(awayFolder.Path());
    UnattendedPlay::StartNewGame();
    OnlineService::Use(&away);
    CloudDataManager::DoDeviceLogin(ExpectDone);
    away.WaitForAnswers();
    CloudDataManager::UpdateDisplayName("A.Friend", 5);
    AchievementManager::PostWinsToLeaderboard(3);
    EXPECT_THAT(MostWins(away), testing::ElementsAre("K.Homestay", "A.Friend"));
    EXPECT_FALSE(BackupAt(away));

    DataManager& data = *DataManager::Instance();
    Restart::GoBackToTitleScreen();
    CloudDataManager::LoginWithEmail(kEmail, kPassword, ExpectDone);
    away.WaitForAnswers();
    const CloudDataManager::CloudSave backup = BackupAt(away).value();
    data.PostLogin(false, backup.saveVersion, backup.saveSlot, 1);
    while (!data.DataLoaded && engine::RoutineClock::RunningCount() > 0)
        engine::Stage::Frame(0);
    ASSERT_TRUE(data.DataLoaded);
    EXPECT_EQ(DayMailsAndTable(), career);
    EXPECT_EQ(backup.club, MyClub()->_clubName);
    EXPECT_EQ(backup.gameDate, "20 Aug 2026") << "whose day nobody takes for the month";
    engine::Settings::SetInt("BackedUpCoins", 5);
    ASSERT_TRUE(UnattendedPlay::Until(Date(2026, 8, 23)));
    data.SaveGame();
    EXPECT_TRUE(engine::Settings::Has("BackedUpCoins")) << "what a restart kept is for a new career";

    CloudDataManager::DeleteUserData();
    away.WaitForAnswers();
    EXPECT_FALSE(CloudDataManager::IsSignedIn() || CloudDataManager::hasLinkedEmailAddress);
    CloudDataManager::LoginWithEmail(
        kEmail, kPassword, [](const Reply<>& login) { EXPECT_EQ(login.refusal.code, Refusal::WrongPassword); });
    Restart::GoBackToTitleScreen();
    Files::UseDataFolder(homeFolder);
    OnlineService::Use(&home);
    CloudDataManager::DoDeviceLogin(ExpectDone);
    home.WaitForAnswers();
    away.WaitForAnswers();
    EXPECT_FALSE(BackupAt(home));
    EXPECT_THAT(MostWins(home), testing::ElementsAre("A.Friend"));
    service.Kill();
    for (const Files::Path& file : Files::ListBelow(service.Folder()))
    {
        const std::string kept = Files::ReadText(file);
        for (const std::string& trace : {playerID, std::string(kEmail), std::string("Homestay"), backup.club})
            EXPECT_EQ(kept.find(trace), kept.npos) << trace << " in " << file;
    }

    Files::UseDataFolder(awayFolder.Path());
    UnattendedPlay::LoadGame();
    EXPECT_EQ(DateManager::gameDate, Date(2026, 8, 23));
}
