/*
 * Takes the player from start-up through login and slot choice into a loaded world. PostLogin
 * makes sure the data set is there, LoadGame starts the LoadData1 routine, and that reads either a
 * local folder or a downloaded backup through LoadWorld. Errors in reading travel up as exceptions
 * to those two branches, which recover or report; a success ends in EnterGame. _newGame, settled
 * before LoadWorld runs, decides at many steps whether data is read or made afresh.
 */
#include "calendar/game_controller.h"
#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/storage/settings.h"
#include "engine/text/terms.h"
#include "finance/accounts/running_costs.h"
#include "goals/rewards/unclaimed_rewards.h"
#include "goals/rewards_list.h"
#include "messages/mail_manager.h"
#include "messages/ticker_tape_list.h"
#include "online/cloud_data_manager.h"
#include "online/reminders/rud_notification_manager.h"
#include "show/account.h"
#include "show/notices.h"
#include "show/start.h"
#include "squad/youth/youth_manager.h"
#include "staff/market/staff_transfer_market.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/persistence/career_file.h"
#include "world/persistence/data_manager.h"
#include "world/persistence/restart.h"
#include "world/persistence/save_folder.h"
#include "world/persistence/save_slots.h"
#include "world/persistence/unrecorded.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using engine::Files;
using engine::NextFrame;
using engine::Settings;

void DataManager::StartUp()
{
    // The flag is cleared as it is read, even without a network, so one request leads to one
    // attempt at most.
    if (std::exchange(CloudDataManager::awaitingLogin, false) && OnlineService::Get().HasNetwork())
        CloudDataManager::DoDeviceLogin([](const Reply<>&) {});
    if (std::exchange(::Restart::restartCycle, RestartCycle::Default) == RestartCycle::GameRestart)
        Show::DataSetSelection(currentSaveSlot);
}

void DataManager::Login()
{
    CloudDataManager::PerformInternetCheck();
    const bool isServiceElsewhere = !OnlineService::Get().Address().empty();
    // With no slot screen to show, slot 1 is loaded from this device with data set 1.
    if (isServiceElsewhere && !CloudDataManager::IsSignedIn() && Show::Login.IsAnswered())
        Show::Login();
    else if (!Show::SaveSlots())
        PostLogin(true, GetSaveVersion(1), 1, 1);
}

void DataManager::PostLogin(bool loadLocal, int saveVersion, int saveSlot, int dataSet)
{
    currentSaveSlot = saveSlot;
    const bool wasCopied = Settings::GetInt("Binaryfilescopied") == 1;
    // A world that is already loaded stays as it is, and no file is read again.
    if (wasCopied && DataLoaded)
        return;
    _dataSetNotCopied.reset();
    // An earlier copy will do for a backup or a slot with a save, as both bring their own files.
    // An empty slot needs all three files in place; if one is gone, the set is copied again.
    if (wasCopied && (!loadLocal || save_slot::HasSave(saveSlot) || IsDataSetInPlace()))
    {
        _copy = Copy::Whole;
        // _dataSet is not changed on this path, so the set asked for is noted here.
        _dataSetNotCopied = dataSet;
    }
    else
        SetDataSet(dataSet);
    LoadGame(loadLocal, saveVersion, saveSlot);
}

void DataManager::LoadGame(bool loadLocal, int saveVersion, int saveSlot)
{
    if (DataLoaded)
        ResetDataForRestart();
    // LoadData1 only reads this flag: once set, it makes the routine take the slot's other folder
    // instead of the newest.
    _triedOtherSave = false;
    notice.clear();
    GlobalFilePath = GetGlobalFilePath(saveSlot);
    StartRoutine(LoadData1(loadLocal, saveVersion, saveSlot));
}

engine::Routine DataManager::LoadData1(bool loadLocal, int saveVersion, int saveSlot)
{
    engine::Log::Info("Load Started version {}", saveVersion);
    currentSaveSlot = saveSlot;
    DataLoaded = false;
    co_await engine::NextFrame(); // the screen that shows how far it is comes first
    // The higher of the version handed in and the slot's own counts. The check comes before the
    // branch for backups, so a slot saved by a newer game also stops a download.
    if (std::max(saveVersion, GetSaveVersion(saveSlot)) > kSaveVersion) // what is loaded instead would replace it
    {
        LoadFailed.Raise();
        Show::Notification(engine::Terms::Get("CorruptDataTitle"), engine::Terms::Get("SaveTooNew"), true);
        co_return;
    }
    if (!loadLocal)
    {
        co_await LoadCloudSave(saveVersion);
        co_return;
    }
    bool failed = false;
    try
    {
        // A slot without a save means a new game. Its path stays on the save folder itself, where
        // the data set was copied, while a save gets a folder of its slot below.
        const std::optional<int> newest = save_slot::Newest(saveSlot);
        _newGame = !newest;
        GlobalFilePath = Files::SaveFolder().string() + "/";
        if (newest)
        {
            UpdateGlobalFilePath(saveSlot, _triedOtherSave ? save_slot::OtherFolder(*newest) : *newest);
            SaveFolder::Check(GlobalFilePath);
        }
        co_await LoadWorld(saveVersion);
    }
    catch (const std::exception& error)
    {
        engine::Log::Error("The game could not be loaded: {}", error.what());
        failed = true;
    }
    // This stands outside the try block, so an exception from EnterGame is not taken for an
    // unreadable save.
    failed ? RecoverFromFailedLoad() : EnterGame();
}

/// The backup is fetched whole into a folder of its own, and read there. The slot is untouched until the game is saved.
engine::Routine DataManager::LoadCloudSave(int saveVersion)
{
    std::optional<std::string> trouble;
    bool hasArrived = false;
    _newGame = false;
    try
    {
        // Without a valid version nothing is downloaded. hasArrived is still false then, so the
        // user sees this text as it stands.
        if (saveVersion < 1)
            throw std::runtime_error(engine::Terms::Get("BackupDamaged"));
        LoadingStep.Raise("LoadingBackup");
        const SaveFolder download(Files::SaveFolder() / "Backup");
        co_await CloudDataManager::DownLoadFromCloud(download.Place());
        hasArrived = true;
        GlobalFilePath = download.Place().string() + "/";
        // The version comes from the files that arrived, not from the argument.
        co_await LoadWorld(save_slot::VersionOf(GlobalFilePath));
    }
    catch (const std::exception& error)
    {
        engine::Log::Warning("The backup could not be loaded: {}", error.what());
        // Before the files arrive, the error's own words explain the trouble; after that, the user
        // is told that the backup is damaged, and the details go to the log.
        trouble = hasArrived ? engine::Terms::Get("BackupDamaged") : error.what();
    }
    // Needed after success and failure alike: the path still points at the download, and later
    // saves belong in the slot.
    UpdateGlobalFilePath(currentSaveSlot, save_slot::ToKeep(currentSaveSlot));
    if (!trouble)
        co_return EnterGame();
    ResetDataForRestart();
    LoadFailed.Raise();
    Show::Notification(engine::Terms::Get("CloudSaveNotLoaded"), *trouble, true);
}

/// The order matters: clubs gather their people, and the competitions rebuild tables and ranks from clubs and matches.
engine::Routine DataManager::LoadWorld(int saveVersion)
{
    const auto file = [this](const char* name) { return Files::Read(GlobalFilePath + name); };
    // The readers append to the lists, so a second attempt on top of a first would meet the same
    // ids twice.
    DropWorld();
    // LoadData1 has checked the slot, but the version of a downloaded backup is known only now.
    if (saveVersion > kSaveVersion)
        throw std::runtime_error("A newer version of the game saved it");
    LoadingStep.Raise("LoadingUser");
    // Only a new game reads the copied set. A save has its own files and loads even after a failed
    // copy.
    if (_newGame && _copy != Copy::Whole)
        throw std::runtime_error("The data set could not be copied");
    if (_newGame)
        SetUser(std::make_unique<RUDUser>());
    else
        ReadUser(file(userBinary), saveVersion);

    LoadingStep.Raise("LoadingStaff");
    // The frame in between lets the screen show the new step before the reading holds everything
    // up. The same goes for the steps below.
    co_await NextFrame();
    ReadStaff(file(staffBinary), saveVersion);

    LoadingStep.Raise("LoadingClubs");
    co_await NextFrame();
    ReadClubs(file(clubsBinary), saveVersion);

    LoadingStep.Raise("LoadingPlayers");
    co_await NextFrame();
    ReadPlayers(file(playersBinary), saveVersion);
    // This has to wait for all the lists, since records refer to one another by id, and it comes
    // before anything builds on them.
    CheckWorld();
    FillPlayerPool();

    LoadingStep.Raise("LoadingFixtures");
    co_await NextFrame();
    // SetDate changes nothing when the text is unreadable. Without the exception, the load would
    // go on with whatever date was set before.
    if (_newGame)
        DateManager::SetDate(DateManager::GetGameStartDate());
    else if (!DateManager::SetDate(CurrentUser->_gameDate))
        throw std::runtime_error("The save holds no readable game date");
    LoadSideFiles(saveVersion);
    co_await LoadCompetitions(saveVersion);
    if (saveVersion < 13)
        ExtraCosts::CompleteOlderSave(); // asks for the club's league
    _newGame ? StartNewCareers() : RestoreUnrecorded();
    MailManager::ClearNullPlayerEmails();

    co_await NextFrame();
    YouthManager::Load();
    co_await NextFrame();
}

/// Retired players wait for a new identity, the longest retired first. Among them chance decides in a new game, or
/// every career would begin with the same academy.
void DataManager::FillPlayerPool()
{
    // A copy, so the shuffle leaves the order of Players alone.
    std::vector<Player*> players = Players;
    if (_newGame)
        Utils::Shuffle(players);
    // One pass for each id, from 0 down to kRetired, keeps the groups in order. Where kRetired is
    // below 0, players with the ids -1, 0, 5, 0 enter as 0, 0, -1, and the one at club 5 is left
    // out.
    for (int clubID = 0; clubID >= Player::kRetired; --clubID)
        for (Player* player : players)
            if (player->_clubID == clubID)
                EmptyPlayers.push_back(player);
}

/// A save may lack any of them.
void DataManager::LoadSideFiles(int saveVersion)
{
    const auto file = [this](const char* name) {
        // A missing file gives nullopt, which the receiver can tell from a file that is there but
        // empty.
        return Files::Exists(GlobalFilePath + name) ? std::optional(ReadTextFile(name)) : std::nullopt;
    };
    StaffTransferMarket::Load(file(StaffTransferMarket::kFileName), saveVersion);
    TransferMarket::Load(file(TransferMarket::kFileName));
    MailManager::Load(file(MailManager::kFileName));
    TickerTapeList::Load(file(TickerTapeList::kFileName));
    UnclaimedRewards::Load();
    CareerFile::Load();
}

engine::Routine DataManager::LoadCompetitions(int saveVersion)
{
    GatherClubs();
    for (Club* club : Clubs)
        club->Initialise(_newGame);
    // A loan ties two clubs together, so this second pass starts only when every club has been
    // through Initialise.
    for (Club* club : Clubs)
        club->InitialiseLoanedOutWagesAfterAllClubsInit(_newGame);
    ForgetGatheredClubs();

    // The file decides here, not _newGame: a save without fixtures gets new ones as well.
    if (Files::Exists(GlobalFilePath + fixturesBinary))
    {
        FixtureManager::LoadFixtures(Files::Read(GlobalFilePath + fixturesBinary), saveVersion);
        co_await NextFrame();
        CompetitionManager::InitialiseLoadedGame(false);
    }
    else
    {
        CompetitionManager::InitialiseLoadedGame(true);
        FixtureManager::GenerateFixtures(true);
        CompetitionManager::Copa->Initialise();
        CompetitionManager::ChampsLeague->InitialiseQualifiers();
        CompetitionManager::EuroLeague->InitialiseQualifiers();
    }
    // This comes after both branches, so the clubs find the competitions set up, whether loaded or
    // generated.
    for (Club* club : Clubs)
        club->PostInitialisation();
}

void DataManager::StartNewCareers()
{
    for (Player* player : Players)
        player->ResetCareerStats();
    for (Staff* member : Staffs)
    {
        member->ResetCareerStats();
        // The club a member starts with counts as his first. It must follow the reset, which would
        // otherwise come after the count.
        if (member->_currentClub)
            member->_careerStats._clubsManaged = 1;
    }
    EnsureSquadSizesOnSeasonStart(true);
    RandomisePlayerPotential();
    CompetitionManager::UpdateClubRanks();
}

void DataManager::EnterGame()
{
    GatherManagers();
    PostLoadStaffCheck();
    // From here on PostLogin can return early, and LoadGame resets the old world before it loads
    // another.
    DataLoaded = true;
    if (_newGame)
    {
        // A new game goes no further; the steps below serve a user whose career is already under
        // way.
        Show::Scene(SceneID::UserCreation);
        return;
    }
    GameController::Create();
    if (CloudDataManager::IsSignedIn()) // the account may be younger than the career
        CloudDataManager::UpdateDisplayName();
    if (CurrentUser->_club >= 0)
    {
        CheckCurrentLoanPlayers();
        if (CurrentUser->GetTimeInCurrentJob() == 0 && CurrentUser->signingOnBonus > 0)
        {
            // Removing the old entry first leaves one signing-on reward, however often the save is
            // loaded before he claims it.
            RewardsList::RemoveEntriesOfType(RewardType::SigningOnFee);
            RewardsList::NewReward(RewardType::SigningOnFee); // his career was saved before he could claim it
        }
        RUDNotificationManager::CheckNotificationPrompts(currentSaveSlot);
        RUDNotificationManager::SetUpReturnNotifications(currentSaveSlot);
    }
    Show::Scene(SceneID::Hub);
}

/// Nobody retires before he is 45.
void DataManager::PostLoadStaffCheck()
{
    for (Staff* member : Staffs)
        if (member->IsRetiring() && member->GetAge() <= 44)
            member->SetRetiring(false);
}

/// The user hears how his players fare at the clubs that borrowed them.
void DataManager::CheckCurrentLoanPlayers()
{
    // Without a club, the comparison below would match every player whose LoanOwner is null.
    if (!MyClub())
        return;
    for (Player* player : Players)
        if (player->LoanOwner() == MyClub())
            CurrentUser->LoanOutPlayer(player);
}

void DataManager::IncorporateHistoryDataIntoClubHistories()
{
    // No history is read here; each club only has ResetHistoryStats called.
    for (Club* club : Clubs)
        club->ResetHistoryStats();
}
