// What this folder still owes: each of these answers neutrally until its rule is written, and then goes.

#include "engine/core/pending.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/records/player.h"
#include "world/records/player_stats.h"
#include "world/records/staff.h"
#include "world/user/club_record.h"
#include "world/user/rud_user.h"
#include "world/user/user_message_data.h"
#include "world/util/utils.h"

#include <algorithm>

[[gnu::weak]] ::UserMoraleData* DataManager::UserMoraleData()
{
    PENDING("DataManager::UserMoraleData");
    return {};
}
[[gnu::weak]] std::vector<Player*> DataManager::PlayersOfClub(int clubID) const
{
    std::vector<Player*> found;
    std::ranges::copy_if(Players, std::back_inserter(found),
                         [clubID](const Player* player) { return player->_clubID == clubID; });
    return found;
}
[[gnu::weak]] std::vector<Staff*> DataManager::StaffOfClub(int clubID) const
{
    std::vector<Staff*> found;
    std::ranges::copy_if(Staffs, std::back_inserter(found),
                         [clubID](const Staff* member) { return member->_clubID == clubID; });
    return found;
}
[[gnu::weak]] bool DataManager::IsLandscape()
{
    PENDING("DataManager::IsLandscape");
    return {};
}
[[gnu::weak]] void DataManager::SetupLanguage() { PENDING("DataManager::SetupLanguage"); }
[[gnu::weak]] void DataManager::PostLogin(bool, int, int, int) { PENDING("DataManager::PostLogin"); }
[[gnu::weak]] void DataManager::SetDataSet(int) { PENDING("DataManager::SetDataSet"); }
[[gnu::weak]] void DataManager::LoadGame(bool, int, int) { PENDING("DataManager::LoadGame"); }
[[gnu::weak]] engine::Routine DataManager::LoadData1(bool, int, int)
{
    PENDING("DataManager::LoadData1");
    co_return;
}
[[gnu::weak]] void DataManager::PostLoadStaffCheck() { PENDING("DataManager::PostLoadStaffCheck"); }
[[gnu::weak]] void DataManager::CheckCurrentLoanPlayers() { PENDING("DataManager::CheckCurrentLoanPlayers"); }
[[gnu::weak]] void DataManager::IncorporateHistoryDataIntoClubHistories()
{
    PENDING("DataManager::IncorporateHistoryDataIntoClubHistories");
}
[[gnu::weak]] bool DataManager::SaveGame()
{
    PENDING("DataManager::SaveGame");
    return {};
}
[[gnu::weak]] int DataManager::GetSaveVersion(int)
{
    PENDING("DataManager::GetSaveVersion");
    return {};
}
[[gnu::weak]] std::string DataManager::GetGlobalFilePath(int)
{
    PENDING("DataManager::GetGlobalFilePath");
    return {};
}
[[gnu::weak]] void DataManager::UpdateGlobalFilePath(int, int) { PENDING("DataManager::UpdateGlobalFilePath"); }
[[gnu::weak]] void DataManager::DoesLocalBinarySaveExist(int, Callback<int>, Callback<>)
{
    PENDING("DataManager::DoesLocalBinarySaveExist");
}
[[gnu::weak]] void DataManager::DoesLocalSaveExist(int, Callback<int, engine::DateTime>, Callback<int>)
{
    PENDING("DataManager::DoesLocalSaveExist");
}
[[gnu::weak]] void DataManager::FileExists(int, const std::string&, Callback<bool>)
{
    PENDING("DataManager::FileExists");
}
[[gnu::weak]] void DataManager::WriteDataFile(const std::string&, const std::string&, Callback<bool>)
{
    PENDING("DataManager::WriteDataFile");
}
[[gnu::weak]] std::string DataManager::ReadTextFile(const std::string&)
{
    PENDING("DataManager::ReadTextFile");
    return {};
}
[[gnu::weak]] void DataManager::Restart(bool, int) { PENDING("DataManager::Restart"); }
[[gnu::weak]] void DataManager::ResetData(bool, bool) { PENDING("DataManager::ResetData"); }
[[gnu::weak]] void DataManager::ResetDataForRestart() { PENDING("DataManager::ResetDataForRestart"); }
[[gnu::weak]] void DataManager::RestartLoadProcess() { PENDING("DataManager::RestartLoadProcess"); }
