#include "world/persistence/saves.h"

#include "career/job_manager.h"
#include "engine/storage/settings.h"
#include "engine/text/terms.h"
#include "goals/rewards/collect_rewards.h"
#include "goals/rewards/daily_rewards.h"
#include "goals/rewards/season_rewards.h"
#include "goals/rewards_list.h"
#include "messages/mail_manager.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "messages/social_media_news.h"
#include "test_folders.h"
#include "world/persistence/career_file.h"
#include "world/persistence/save_folder.h"
#include "world/persistence/save_slots.h"

#include <chrono>
#include <csignal>
#include <gmock/gmock.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

using engine::Files;
using engine::Settings;
using engine::Stage;

namespace
{
/// No file grows beyond so many bytes while this lives.
class FullDisk
{
public:
    explicit FullDisk(rlim_t room)
    {
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &_usual);
        const rlimit full{room, _usual.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &_usual); }

private:
    rlimit _usual{};
};

/// As another version of the game would have listed the files.
void ListAnew(const Files::Path& save, int version)
{
    std::vector<std::string> names;
    for (const Files::Path& file : Files::List(save))
        if (file.filename() != SaveFolder::kContents)
            names.push_back(file.filename());
    Files::Write(save / SaveFolder::kContents, SaveFolder::Describe(save, names, version));
}

/// Only its world, and this file beside it. The checksums are right.
void Forge(const std::string& save, const char* file, const std::string& text)
{
    SaveFolder forged(Files::Path(save).parent_path());
    for (const Files::Path& each : Files::List(save))
        if (each.extension() == ".rud")
            std::filesystem::copy(each, forged.Place() / each.filename());
    Files::Write(forged.Place() / file, text);
    forged.Complete();
}

/// All but the save's number and the list that names it.
void ExpectSameWorld(const std::map<std::string, Bytes>& save, const std::map<std::string, Bytes>& first)
{
    for (const auto& [name, bytes] : save)
        EXPECT_TRUE(name == SaveFolder::kContents || name == save_slot::kNumber || bytes == first.at(name)) << name;
}

Fixture& LastMatchOf(CompetitionID competition)
{
    return *FixtureManager::GetAllFixturesForCompetition(competition).back();
}
}

TEST_F(Saves, AreTheSameByteForByteAfterLoading)
{
    for (const int slot : {1, 2})
    {
        data->currentSaveSlot = slot;
        EXPECT_FALSE(save_slot::HasSave(slot));
        Save(1);
        EXPECT_EQ(save_slot::Newest(slot), 2);
        const auto first = Contents(save_slot::Folder(slot, 2));
        EXPECT_GE(first.size(), 5u);

        data->ResetDataForRestart();
        EXPECT_FALSE(data->DataLoaded);
        data->PostLogin(true, DataManager::GetSaveVersion(slot), slot, 1);
        for (int frame = 0; frame < 50 && !data->DataLoaded; ++frame)
            Stage::Frame(0.02);
        EXPECT_EQ(Mark(), 1);
        data->SaveGame();
        EXPECT_EQ(save_slot::Newest(slot), 1);
        ExpectSameWorld(Contents(save_slot::Folder(slot, 1)), first);
    }
}

TEST_F(Saves, RememberPointsThatNoMatchGave)
{
    Club& club = *data->Clubs.front();
    const int clubID = club._clubID;
    club.SetPoints(club._leagueInfo.points - 12);
    Save(1);
    ASSERT_TRUE(Load());
    EXPECT_EQ(data->FindClub(clubID)->_leagueInfo.points, -12);
}

TEST_F(Saves, KeepWhatHasNotBeenClaimed)
{
    RewardsList::NewReward(RewardType::WinLeague);
    RewardsList::NewReward(RewardType::PodcastGuest);
    RewardsList::Open(); // he sees it, and doesn't take it yet
    SeasonRewards::lines = {{.title = "Promotion", .complete = true, .amount = 750}, {.complete = true, .amount = 40}};
    SeasonRewards::paid = 1;
    Save(1);
    const int coins = User().GetCoinBalance();
    ASSERT_TRUE(Load());

    EXPECT_EQ(RewardsList::Open()->rewardtype, RewardType::PodcastGuest);
    const int fee = RewardsList::Open()->amount;
    CollectRewards();
    EXPECT_EQ(User().GetCoinBalance(), coins + fee + 1000 + 40);
    Save(2);
    ASSERT_TRUE(Load());
    EXPECT_FALSE(RewardsList::IsPendingReward() || SeasonRewards::IsPending());
}

TEST_F(Saves, KeepThePaperOpenUntilItHasBeenRead)
{
    User().userMessageData.newspaperData = {{.PendingNewsPaperHeadline = NewsPaperHeadline::BoringFootball}};
    for (const bool isRead : {false, false, true})
    {
        const std::optional<FrontPage> page = Newspaper::TakeFrontPage(true);
        ASSERT_TRUE(page);
        EXPECT_EQ(page->headline, "Bored stiff");
        if (isRead)
        {
            EXPECT_FALSE(Newspaper::TakeFrontPage(false));
        }
        Save(1);
        ASSERT_TRUE(Load());
        SetMyClub(data->Clubs.front());
    }
    EXPECT_FALSE(Newspaper::TakeFrontPage(true));
}

TEST_F(Saves, KeepAScholarWhoIsOutOnLoan)
{
    Player& scholar = *data->FindPlayer(502);
    scholar.SetAsUserYouth(2);
    data->Clubs.back()->_squadController->Loan(&scholar, 100, true, LoanType::standard, 0, nullptr);
    Save(1);
    ASSERT_TRUE(Load());

    Player& loaded = *data->FindPlayer(502);
    EXPECT_EQ(loaded.GetClub(), data->Clubs.back());
    EXPECT_TRUE(data->Clubs.front()->_squadController->IsLoanedOutFromThisClub(&loaded));
}

TEST_F(Saves, KeepWhoeverStandsInForAManagerAndTheUserInTheDugout)
{
    const auto boss = [](Club& club) {
        const Staff& man = *club.GetStaffMember(StaffType::Manager);
        return std::tuple(man._staffID, man._avatarID, man._dob, man.GetRatingForRole(StaffType::HeadCoach),
                          man._preferredFormation, man._name, man.ContractStartDate(), club.GetStaffRating());
    };
    for (const UserRole role : {UserRole::Director, UserRole::Manager})
    {
        SetMyClub(data->Clubs.front());
        StaffController& staff = *data->Clubs.front()->_staffController;
        User().userRole = role;
        role == UserRole::Manager ? staff.SetPlayerAsManager(2, 5000)
                                  : staff.Fire(staff.GetStaffMember(StaffType::Manager));
        DateManager::SetDate(DateManager::gameDate.AddDays(1));
        const auto ours = boss(*data->Clubs.front()), theirs = boss(*data->Clubs.back());
        EXPECT_EQ(std::get<0>(ours), role == UserRole::Manager ? Staff::kUser : Staff::kCaretaker);
        EXPECT_EQ(std::get<0>(theirs), Staff::kCaretaker);
        Save(1);
        ASSERT_TRUE(Load());
        EXPECT_EQ(boss(*data->Clubs.front()), ours);
        EXPECT_EQ(boss(*data->Clubs.back()), theirs);
    }
}

TEST_F(Saves, LeaveTablesSquadsAndTheTalkOfTheWeekAsTheyAre)
{
    const auto today = [this] {
        std::vector<std::string> facts;
        const Club& club = *data->Clubs.front();
        const SquadController& squad = *club._squadController;
        for (const Club* rival : club._currentLeague->_teams)
            facts.push_back(fmt::format("{} is {}., {}", rival->_clubName, rival->_leagueRank, rival->_staffRating));
        for (const auto* players : {&squad._allPlayers, &squad._lastStartingEleven, &squad._lastStartingSubs})
            for (const Player* player : *players)
                facts.push_back(fmt::format("{} {}{}", player->_playerName, player->_lastMatchStats._yellowCards,
                                            player->_lastMatchStats._redCards));
        for (const SocialMediaNewsEntry& post : SocialMediaNews::GetNewsFeed())
            facts.push_back(post.GetNews());
        return facts;
    };
    Club& club = *data->Clubs.front();
    std::ranges::reverse(club._currentLeague->_teams); // nobody has played yet
    club.SetCurrentRank(7);
    club._staffRating = 61;
    std::vector<Player*>& squad = club._squadController->_allPlayers;
    std::ranges::reverse(squad);
    club._squadController->_lastStartingEleven = {squad[4], squad[2]};
    club._squadController->_lastStartingSubs = {squad[9]};
    squad[2]->_lastMatchStats._yellowCards = squad[9]->_lastMatchStats._redCards = 1;
    SocialMediaNews::NewMessage(SocialMediaEntryType::NewsBarTransfer, &club, data->Clubs.back(), squad[1], nullptr, 5);

    const auto before = today();
    Save(1);
    ASSERT_TRUE(Load());
    EXPECT_EQ(today(), before);
}

TEST_F(Saves, DamagedInAnyFileGiveWayToTheSaveBefore)
{
    Save(1);
    Files::Write(Newest() + save_slot::kNumber, "9999999999"); // it comes from a machine whose clock is ahead
    ListAnew(Newest(), kSaveVersion);
    Save(2);
    const std::string newest = Newest();
    const auto whole = Contents(newest);
    const auto cutShort = [](Bytes bytes) { return bytes.resize(bytes.size() / 2), bytes; };
    const auto oneBitOff = [](Bytes bytes) { return bytes[bytes.size() / 3] ^= 4, bytes; };

    for (const auto& [name, bytes] : whole)
    {
        for (const Bytes& damaged : {cutShort(bytes), oneBitOff(bytes)})
        {
            Files::Write(newest + name, damaged);
            ASSERT_TRUE(Load()) << name;
            EXPECT_EQ(Mark(), 1) << name;
            EXPECT_EQ(data->notice, engine::Terms::Get("SaveDamagedOlderLoaded"));
            Files::Write(newest + name, bytes);
        }
    }
    Files::Write(newest + SaveFolder::kContents, "");
    ASSERT_TRUE(Load());
    EXPECT_EQ(Mark(), 1);
    Save(3);
    ASSERT_TRUE(Load());
    EXPECT_EQ(Mark(), 3) << "it took the place of the damaged one";
    Files::DeleteFolder(Newest());
    EXPECT_TRUE(Load());
    EXPECT_EQ(Mark(), 1);
}

TEST_F(Saves, ThatCannotBeReadAreReportedAndTriedAgain)
{
    Save(1);
    Save(2);
    std::map<std::string, Bytes> whole;
    for (const int folder : {1, 2})
    {
        const std::string file = save_slot::Folder(1, folder) + DataManager::playersBinary;
        whole[file] = Files::Read(file);
        Files::Write(file, "");
    }
    for (int attempt = 0; attempt < 3; ++attempt) // never in a circle, and never silent
    {
        EXPECT_FALSE(Load());
        EXPECT_EQ(data->notice, engine::Terms::Get("SaveDamaged"));
    }
    EXPECT_TRUE(save_slot::HasSave(1));

    for (const auto& [file, bytes] : whole)
        Files::Write(file, bytes);
    EXPECT_TRUE(Load());
    EXPECT_EQ(Mark(), 2);
    EXPECT_EQ(data->notice, "");
}

TEST_F(Saves, WithHostileContentsGiveWayToTheOlderOne)
{
    Save(1);
    Save(2);
    const std::pair<const char*, std::string> files[] = {
        {"PlayerTransfers.txt", R"({"_searchRequests":{"CF":{"$values":[null]}}})"},
        {"StaffTransfers.txt", R"({"_searchRequests":{"$values":[{"$values":[{"_searchDuration":2147483647}]}]}})"},
        {CareerFile::kFileName, "latestJob -2"},
        {CareerFile::kFileName, fmt::format(R"(clubsAndSquads {{"clubs":[{}]}})", data->Clubs.front()->_clubID)}};
    for (const auto& [file, text] : files)
    {
        Forge(Newest(), file, text);
        ASSERT_TRUE(Load());
        EXPECT_EQ(Mark(), 1) << text;
    }
}

TEST_F(Saves, RememberNothingOfClubsAndGiftsThatAreNotThere)
{
    Save(1);
    Forge(Newest(), CareerFile::kFileName,
          "vacancies [{\"clubID\":9999,\"expiry\":9}]\ndailyGifts true\ndailyGiftsGiven 3");
    ASSERT_TRUE(Load());
    EXPECT_EQ(Mark(), 1);
    for (const std::optional<Job>& job : JobManager::GetJobs())
        EXPECT_TRUE(!job || job->_club);
    EXPECT_EQ(DailyRewards::GiveNext()->type, DailyRewardType::Coins);
    EXPECT_FALSE(DailyRewards::GiveNext());
}

TEST_F(Saves, ThatCannotBeReadOrDeletedStandInNobodysWay)
{
    using std::filesystem::perms;
    const auto hasBadSector = [](const Files::Path& save) {
        Files::Delete(save / DataManager::userBinary);
        std::filesystem::create_symlink("/proc/self/mem", save / DataManager::userBinary);
    };
    const bool mayDoAll = geteuid() == 0;
    const struct
    {
        std::function<void(const Files::Path&)> spoil;
        bool isReadable;
    } kCases[] = {{hasBadSector, false},
                  {[&](auto& save) { hasBadSector(save), Files::Delete(save / save_slot::kNumber); }, false},
                  {[](auto& save) { permissions(save, perms::owner_read | perms::owner_exec); }, true}, // another's
                  {[](auto& save) { permissions(save, perms::none); }, mayDoAll}};
    int mark = 0;
    for (const auto& [spoil, isReadable] : kCases)
        for (const bool isNewest : {true, false})
        {
            SCOPED_TRACE(mark);
            Save(++mark);
            const std::string before = Newest();
            Save(++mark);
            spoil(Files::Path(isNewest ? Newest() : before).parent_path());
            EXPECT_TRUE(save_slot::Summarise(1));
            ASSERT_TRUE(Load());
            EXPECT_EQ(Mark(), isNewest && !isReadable ? mark - 1 : mark);
            Save(++mark);
            Save(++mark);
            ASSERT_TRUE(Load());
            EXPECT_EQ(std::pair(Mark(), data->notice), std::pair(mark, std::string()));
            for (const auto& folder : std::filesystem::directory_iterator(Files::SaveFolder()))
                if (folder.path().has_extension()) // it was moved away
                    permissions(folder, perms::owner_all), Files::DeleteFolder(folder);
        }
    data->Restart(true, 1);
    EXPECT_FALSE(save_slot::HasSave(1));
}

TEST_F(Saves, ReplaceAGameInPlay)
{
    Save(1);
    Save(2);
    ASSERT_TRUE(Load());
    data->CurrentUser->_coins = 3;
    data->LoadGame(true, kSaveVersion, 1);
    for (int frame = 0; frame < 50 && !data->DataLoaded; ++frame)
        Stage::Frame(0.02);
    EXPECT_EQ(Mark(), 2);
}

TEST_F(Saves, ThatFailKeepTheOldOnes)
{
    Save(1);
    Save(2);
    const auto expectFailure = [this] {
        const std::string lastSaved = user->_gameDate;
        DateManager::SetDate(DateManager::gameDate.AddDays(1));
        EXPECT_THROW(Save(3), std::runtime_error);
        EXPECT_EQ(data->notice, engine::Terms::Get("SaveFailedOldSaveKept"));
        EXPECT_EQ(user->_gameDate, lastSaved) << "the menu would call this day saved";
        EXPECT_FALSE(DataManager::savingInProgress);
    };

    // The storage is full after a few bytes, or a few more.
    for (const rlim_t room : {0, 100, 1000, 4000})
    {
        const FullDisk full(room);
        expectFailure();
    }

    // It has room for everything but the mailbox.
    {
        constexpr rlim_t kRoom = 2'000'000;
        const FullDisk full(kRoom);
        Save(2);
        MailManager::Load(R"({"$values":[{"_sender":")" + std::string(kRoom, 'x') + R"("}]})");
        expectFailure();
        MailManager::ClearMail(true);
    }

    // Something that is no folder stands where the save should go.
    const Files::Path slots = Files::SaveFolder();
    std::filesystem::rename(slots, slots.string() + ".away");
    Files::Write(slots, "");
    expectFailure();
    std::filesystem::remove(slots);
    std::filesystem::rename(slots.string() + ".away", slots);

    EXPECT_TRUE(Load());
    EXPECT_EQ(Mark(), 2);
    Save(4);
    EXPECT_TRUE(Load());
    EXPECT_EQ(Mark(), 4);
}

TEST_F(Saves, AreWholeHoweverTheGameIsKilled)
{
    using Clock = std::chrono::steady_clock;
    constexpr int kKills = 12; // --gtest_repeat finds more moments
    Save(1);
    const auto start = Clock::now();
    if (const pid_t child = fork(); child == 0)
    {
        Save(2);
        _exit(0);
    }
    else
        waitpid(child, nullptr, 0);
    const auto oneSave = Clock::now() - start;
    Settings::Reload();

    for (int round = 0; round < kKills; ++round)
    {
        const int before = std::max(Mark(), 1);
        const pid_t child = fork();
        for (int mark = before + 1; child == 0; ++mark)
            Save(mark);
        std::this_thread::sleep_for(oneSave * 2 * engine::Random::Between(0, 100) / 100);
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);

        Settings::Reload();
        ASSERT_TRUE(Load()) << round;
        EXPECT_EQ(data->notice, "") << round;
        EXPECT_GE(Mark(), before);
    }
    Save(1000); // what the killed ones left behind is no hindrance
    EXPECT_TRUE(Load());
    EXPECT_EQ(Mark(), 1000);
}

TEST_F(Saves, OfAFormerCareerAreNeverOffered)
{
    data->currentSaveSlot = 2;
    Save(7);
    data->currentSaveSlot = 1;
    Save(1);
    Save(2);
    data->CurrentUser->_coins = 3;
    data->Restart(true, 1);
    EXPECT_EQ(Settings::GetInt("BackedUpCoins"), 3);
    EXPECT_FALSE(save_slot::HasSave(1));

    // On a full disk no new career can begin. The one that does later still gets what was kept.
    {
        const FullDisk full(1000);
        EXPECT_FALSE(Load());
    }
    EXPECT_EQ(Settings::GetInt("BackedUpCoins"), 3);

    // Nor does the career in the other slot use it up. A second restart in the same run keeps what the second one
    // earned.
    data->SetUser(std::make_unique<RUDUser>());
    user = data->CurrentUser;
    GiveUser(AddClub(7), UserRole::Director);
    AddPlayer(500, nullptr);
    data->currentSaveSlot = 2;
    Save(8);
    EXPECT_EQ(Settings::GetInt("BackedUpCoins"), 3);
    data->currentSaveSlot = 1;
    Save(9);
    EXPECT_FALSE(Settings::Has("BackedUpCoins"));
    data->Restart(true, 1);
    EXPECT_EQ(Settings::GetInt("BackedUpCoins"), 9);
}

TEST_F(Saves, AreFoundWhateverTheSettingsSay)
{
    for (const int mark : {1, 2, 3}) // the newest lies in either folder
    {
        Settings::SetText("LocalSaveGameDate", "an older game would trust it");
        Save(mark);
        EXPECT_FALSE(Settings::Has("LocalSaveGameDate"));
        Files::Write(Files::SettingsFolder() / "settings.json", mark == 1 ? "{\"LastSa" : "{}");
        Settings::Reload();
        EXPECT_TRUE(save_slot::HasSave(1));
        EXPECT_FALSE(save_slot::HasSave(2));
        ASSERT_TRUE(Load());
        EXPECT_EQ(Mark(), mark);
        EXPECT_EQ(save_slot::Summarise(1)->clubName, data->FindClub(User()._club)->_clubName);
    }
    const Files::Path settings = Files::SettingsFolder() / "settings.json";
    Files::Delete(settings);
    Files::CreateFolder(settings); // now they can't be written
    Save(4);
    ASSERT_TRUE(Load());
    EXPECT_EQ(Mark(), 4);
    Files::DeleteFolder(settings);
}

TEST_F(Saves, OfOlderGamesCountByTheirDayAndMatchesUntilTheNextSave)
{
    const auto makeOld = [](const Files::Path& save) {
        std::filesystem::remove(save / save_slot::kNumber);
        ListAnew(save, kSaveVersion);
    };
    Save(1);
    const std::string before = Newest();
    user->AddResultToRecords(1, true, 1, 0);
    Save(2);
    makeOld(Newest());
    makeOld(before);
    std::filesystem::last_write_time(before + DataManager::userBinary, // it was copied last
                                     std::filesystem::file_time_type::clock::now() + std::chrono::hours(1));
    ASSERT_TRUE(Load());
    EXPECT_EQ(Mark(), 2);

    DateManager::SetDate(DateManager::gameDate.AddDays(-7)); // as after loading a backup
    Save(3);
    ASSERT_TRUE(Load());
    EXPECT_EQ(Mark(), 3);

    DateManager::SetDate(DateManager::gameDate.AddDays(1)); // on another machine, with the older game
    Save(4);
    makeOld(Newest());
    ASSERT_TRUE(Load());
    EXPECT_EQ(Mark(), 4);
}

/// Only the saves are copied, as the README advises; copies get a time of their own.
TEST_F(Saves, GoBackAndForthBetweenTwoMachinesAndLoseNoDay)
{
    const TemporaryFolder elsewhere;
    const Files::Path machines[] = {Files::SaveFolder().parent_path(), elsewhere.Path()};
    enum Copies { BothFolders, OnlyTheNewest };
    int mark = 0;
    for (const Copies copies : {BothFolders, OnlyTheNewest})
        for (int trip = 0; trip < 12; ++trip)
        {
            SCOPED_TRACE(fmt::format("{} {}", copies == BothFolders ? "both folders" : "the newest", trip));
            for (int saves = trip * 5 % 3; saves >= 0; --saves) // an older game on one machine numbers no saves
            {
                DateManager::SetDate(DateManager::gameDate.AddDays(1));
                Save(++mark);
                if (trip % 8 == 1)
                {
                    std::filesystem::remove(Newest() + save_slot::kNumber);
                    ListAnew(Newest(), kSaveVersion);
                }
            }
            const Files::Path newest = Files::Path(Newest()).parent_path(), saves = Files::SaveFolder();
            Files::UseDataFolder(machines[(trip + 1) % 2]);
            Settings::SetInt("Binaryfilescopied", 1);
            using enum std::filesystem::copy_options;
            copies == BothFolders ? std::filesystem::copy(saves, Files::SaveFolder(), recursive | overwrite_existing)
                                  : std::filesystem::copy(newest, Files::SaveFolder() / newest.filename(),
                                                          recursive | overwrite_existing);
            ASSERT_TRUE(Load());
            EXPECT_EQ(std::pair(Mark(), data->notice), std::pair(mark, std::string()));
        }
}

TEST_F(Saves, OfANewerGameAreRefusedAndKeepTheirSlot)
{
    Save(1);
    Save(2);
    const std::string newest = Newest(), other = save_slot::Folder(1, save_slot::OtherFolder(*save_slot::Newest(1)));
    ListAnew(newest, kSaveVersion + 1);
    Files::Write(other + save_slot::kNumber, "9999999999"); // played on here since that one was copied
    ListAnew(other, kSaveVersion);
    for (int request = 0; request < 2; ++request)
    {
        EXPECT_FALSE(Load()) << "the next save would take the place of the newer one";
        EXPECT_EQ(Newest(), newest);
        EXPECT_TRUE(save_slot::Summarise(1)->isOfNewerGame);
    }

    std::string list = Files::ReadText(newest + SaveFolder::kContents);
    list[list.find('\n') - 1] ^= 1;
    Files::Write(newest + SaveFolder::kContents, list);
    ASSERT_TRUE(Load()) << "it is damaged, and of no newer game";
    EXPECT_EQ(Mark(), 1);

    std::filesystem::remove(newest + SaveFolder::kContents);
    ASSERT_TRUE(Load());
    EXPECT_EQ(std::pair(Mark(), data->notice), std::pair(2, std::string())) << "all its data are there";
}

TEST_F(Saves, OfAWorldThatCannotBeAreNeitherMadeNorLoaded)
{
    using ID = CompetitionID;
    const std::pair<const char*, std::function<void()>> faults[] = {
        {"round 0", [] { LastMatchOf(ID::EnglandCup1)._round = 0; }},
        {"no final", [] { FixtureManager::RemoveFixture(&LastMatchOf(ID::EnglandLeague2_Playoff)); }},
        {"a match of nobody", [] { LastMatchOf(ID::ItalyLeague1)._homeTeamID = 4999; }},
        {"two matches of one id", [] { LastMatchOf(ID::Copa)._gameID = 0; }},
        {"no matches", [] { FixtureManager::HardReset(); }},
        {"a rating", [this] { data->Players[1]->_overall = 1e30f; }},
        {"two clubs", [this] { AddPlayer(501, data->Clubs[1]); }},
        {"a crowd in one squad",
         [this] {
             for (int id = 1000; id < 1300; ++id)
                 AddPlayer(id, data->Clubs[1]);
         }},
        {"a player of nobody", [this] { data->Players[1]->_clubID = 4999; }},
        {"a user of nobody", [this] { data->CurrentUser->_club = 4999; }},
        {"no staff", [this] { data->Staffs.clear(); }},
    };
    Save(1);
    ASSERT_TRUE(Load());
    for (const auto& [name, spoil] : faults)
    {
        SCOPED_TRACE(name);
        spoil();
        EXPECT_THROW(Save(2), std::runtime_error);
        EXPECT_EQ(data->notice, engine::Terms::Get("SaveRefusedBrokenWorld"));

        data->DataLoaded = false; // as a game elsewhere might have saved it
        Save(2);
        ASSERT_TRUE(Load());
        EXPECT_EQ(Mark(), 1);
        EXPECT_EQ(data->notice, engine::Terms::Get("SaveDamagedOlderLoaded"));
    }
}

TEST_F(Saves, BeginAgainWhenTheDiskHasRoomOrTheFolderIsGone)
{
    {
        const FullDisk full(1000);
        EXPECT_FALSE(Load());
        EXPECT_THAT(data->notice, testing::HasSubstr("free storage space"));
    }
    EXPECT_TRUE(Load());

    Files::Write(Files::SaveFolder() / DataManager::playersBinary, "cut short");
    EXPECT_TRUE(Load());

    data->SaveGame();
    Files::DeleteFolder(Files::SaveFolder());
    EXPECT_TRUE(Load());
    EXPECT_EQ(data->notice, "");
}

TEST_F(Saves, BeginWithTheWorldThatShipped)
{
    Settings::Delete("Binaryfilescopied");
    ASSERT_TRUE(Load());
    EXPECT_EQ(data->notice, "");
    EXPECT_EQ(Settings::GetInt("Binaryfilescopied"), 1);
    EXPECT_GT(data->Players.size(), 20000u);
    const std::size_t matches = FixtureManager::GetAllFixtures().size();
    EXPECT_GT(matches, 10000u);

    data->CurrentUser->PreferredPlaystyle = 1;
    data->SaveGame();
    const auto first = Contents(Newest());
    ASSERT_TRUE(Load());
    EXPECT_EQ(FixtureManager::GetAllFixtures().size(), matches);
    data->SaveGame();
    ExpectSameWorld(Contents(Newest()), first);
}
