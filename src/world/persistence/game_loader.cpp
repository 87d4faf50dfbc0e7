#include "calendar/game_controller.h"
#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "competitions/leagues/points_adjustments.h"
#include "engine/core/settings.h"
#include "engine/text/terms.h"
#include "messages/mail_manager.h"
#include "messages/ticker_tape_list.h"
#include "online/cloud_data_manager.h"
#include "online/reminders/rud_notification_manager.h"
#include "show/account.h"
#include "show/start.h"
#include "squad/youth/youth_manager.h"
#include "staff/market/staff_transfer_market.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/persistence/restart.h"
#include "world/persistence/save_folder.h"
#include "world/persistence/save_slots.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

using engine::Files;
using engine::NextFrame;
using engine::Settings;

void DataManager::StartUp()
{
    if (std::exchange(::Restart::restartCycle, RestartCycle::Default) == RestartCycle::GameRestart)
        Show::DataSetSelection(currentSaveSlot);
}

void DataManager::Login()
{
    if (std::exchange(CloudDataManager::awaitingLogin, false) && OnlineService::Get().HasNetwork() &&
        Show::Login.IsAnswered())
        Show::Login();
    else if (!Show::SaveSlots())
        PostLogin(true, GetSaveVersion(1), 1, 1);
}

void DataManager::PostLogin(bool loadLocal, int saveVersion, int saveSlot, int dataSet)
{
    currentSaveSlot = saveSlot;
    const bool wasCopied = Settings::GetInt("Binaryfilescopied") == 1;
    if (wasCopied && DataLoaded)
        return;
    _dataSetNotCopied.reset();
    if (wasCopied && (!loadLocal || save_slot::HasSave(saveSlot) || IsDataSetInPlace()))
    {
        filesCopied = true;
        _copy = Copy::Whole;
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
    co_await engine::Until([this] { return filesCopied; });
    bool failed = false;
    try
    {
        co_await LoadWorld(loadLocal, saveVersion);
    }
    catch (const std::exception& error)
    {
        engine::Log::Error("The game could not be loaded: {}", error.what());
        failed = true;
    }
    if (!failed)
        EnterGame();
    else if (!loadLocal && save_slot::HasSave(saveSlot)) // the newest save on this device is not to blame
    {
        ResetDataForRestart();
        notice = engine::Terms::Get("CloudSaveNotLoaded");
        StartRoutine(LoadData1(true, GetSaveVersion(saveSlot), saveSlot));
    }
    else
        ResetData(true, true);
}

/// The order matters: clubs gather their people, and the competitions rebuild tables and ranks from clubs and matches.
engine::Routine DataManager::LoadWorld(bool loadLocal, int saveVersion)
{
    const bool fromSave = save_slot::HasSave(currentSaveSlot) || !loadLocal;
    GlobalFilePath = fromSave ? save_slot::Folder(currentSaveSlot, save_slot::LastSave(currentSaveSlot))
                              : Files::SaveFolder().string() + "/";
    if (loadLocal && fromSave)
        SaveFolder::Check(GlobalFilePath);
    DropWorld();

    Bytes file;
    LoadingStep.Raise("LoadingUser");
    _newGame = !fromSave;
    if (_newGame && _copy != Copy::Whole)
        throw std::runtime_error("The data set could not be copied");
    if (_newGame)
        SetUser(std::make_unique<RUDUser>());
    else
    {
        co_await ReadFile(userBinary, loadLocal, &file);
        ReadUser(file, saveVersion);
    }

    LoadingStep.Raise("LoadingStaff");
    co_await NextFrame();
    co_await ReadFile(staffBinary, loadLocal, &file);
    ReadStaff(file, saveVersion);

    LoadingStep.Raise("LoadingClubs");
    co_await NextFrame();
    co_await ReadFile(clubsBinary, loadLocal, &file);
    ReadClubs(file, saveVersion);

    LoadingStep.Raise("LoadingPlayers");
    co_await NextFrame();
    co_await ReadFile(playersBinary, loadLocal, &file);
    ReadPlayers(file, saveVersion);
    CheckWorld();
    FillPlayerPool();

    LoadingStep.Raise("LoadingFixtures");
    co_await NextFrame();
    if (_newGame)
        DateManager::SetDate(DateManager::GetGameStartDate());
    else if (!DateManager::SetDate(CurrentUser->_gameDate))
        throw std::runtime_error("The save holds no readable game date");
    co_await LoadSideFiles(loadLocal);
    co_await LoadCompetitions(loadLocal);
    if (_newGame)
        StartNewCareers();
    CompetitionManager::UpdateClubRanks();
    MailManager::ClearNullPlayerEmails();

    co_await NextFrame();
    YouthManager::Load();
    co_await NextFrame();
}

engine::Routine DataManager::ReadFile(std::string name, bool loadLocal, Bytes* file)
{
    if (loadLocal)
    {
        *file = Files::Read(GlobalFilePath + name);
        co_return;
    }
    CloudDataManager::DownLoadFromCloud(name);
    co_await engine::Until([] { return !CloudDataManager::cloudResultsPending; });
    *file = std::exchange(CloudDataManager::cloudBinary, {});
    if (file->empty())
        throw std::runtime_error(fmt::format("The cloud save brought no {}", name));
}

/// A save may lack a side file; one that the cloud has but doesn't deliver fails the load.
engine::Routine DataManager::ReadSideFile(std::string name, bool loadLocal, std::optional<std::string>* text)
{
    text->reset();
    if (loadLocal)
    {
        if (Files::Exists(GlobalFilePath + name))
            *text = Files::ReadText(GlobalFilePath + name);
        co_return;
    }
    CloudDataManager::cloudFileMissing = false;
    CloudDataManager::DownLoadFromCloud(name);
    co_await engine::Until([] { return !CloudDataManager::cloudResultsPending; });
    const Bytes file = std::exchange(CloudDataManager::cloudBinary, {});
    if (!file.empty())
        text->emplace(file.begin(), file.end());
    else if (!CloudDataManager::cloudFileMissing)
        throw std::runtime_error(fmt::format("The cloud save brought no {}", name));
}

/// Retired players wait for a new identity, the longest retired first.
void DataManager::FillPlayerPool()
{
    for (int clubID = 0; clubID >= Player::kRetired; --clubID)
        for (Player* player : Players)
            if (player->_clubID == clubID)
                EmptyPlayers.push_back(player);
}

engine::Routine DataManager::LoadSideFiles(bool loadLocal)
{
    std::optional<std::string> file;
    try
    {
        co_await ReadSideFile(StaffTransferMarket::kFileName, loadLocal, &file);
    }
    catch (const std::runtime_error& error) // the clubs find their vacancies again without it
    {
        engine::Log::Warning("{}", error.what());
    }
    if (!file)
        co_await ReadSideFile(StaffTransferMarket::kFileName, true, &file);
    StaffTransferMarket::Load(file);
    co_await ReadSideFile(TransferMarket::kFileName, loadLocal, &file);
    TransferMarket::Load(file);
    co_await ReadSideFile(MailManager::kFileName, loadLocal, &file);
    MailManager::Load(file);
    co_await ReadSideFile(TickerTapeList::kFileName, loadLocal, &file);
    TickerTapeList::Load(file);
    PointsAdjustments::Load();
}

engine::Routine DataManager::LoadCompetitions(bool loadLocal)
{
    Bytes fixtures;
    const bool hasFixtures = !loadLocal || Files::Exists(GlobalFilePath + fixturesBinary);
    if (hasFixtures)
        co_await ReadFile(fixturesBinary, loadLocal, &fixtures);

    GatherClubs();
    for (Club* club : Clubs)
        club->Initialise(_newGame);
    for (Club* club : Clubs)
        club->InitialiseLoanedOutWagesAfterAllClubsInit(_newGame);
    ForgetGatheredClubs();

    if (hasFixtures)
    {
        FixtureManager::LoadFixtures(fixtures);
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
        if (member->_currentClub)
            member->_careerStats._clubsManaged = 1;
    }
    EnsureSquadSizesOnSeasonStart(true);
    RandomisePlayerPotential();
}

void DataManager::EnterGame()
{
    GatherManagers();
    PostLoadStaffCheck();
    DataLoaded = true;
    if (_newGame)
    {
        Show::Scene(SceneID::UserCreation);
        return;
    }
    GameController::Create();
    if (CurrentUser->_club >= 0)
    {
        CheckCurrentLoanPlayers();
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
    if (!MyClub())
        return;
    for (Player* player : Players)
        if (player->LoanOwner() == MyClub())
            CurrentUser->LoanOutPlayer(player);
}

void DataManager::IncorporateHistoryDataIntoClubHistories()
{
    for (Club* club : Clubs)
        club->ResetHistoryStats();
}
