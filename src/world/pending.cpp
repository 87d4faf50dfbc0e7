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

[[gnu::weak]] void Club::SetCurrentLeague(League* league)
{
    PENDING("Club::SetCurrentLeague: league bans move along");
    _currentLeague = league;
}
[[gnu::weak]] void Club::AddLeagueResult(int goalsFor, int goalsAgainst)
{
    PENDING("Club::AddLeagueResult: the manager's complaint at half-time of the season");
    LeagueInfo& row = _leagueInfo;
    ++row.played;
    ++(goalsFor > goalsAgainst ? row.won : goalsFor == goalsAgainst ? row.drawn : row.lost);
    row.points += goalsFor > goalsAgainst ? 3 : goalsFor == goalsAgainst ? 1 : 0;
    row.goalsFor += goalsFor;
    row.goalsAgainst += goalsAgainst;
    row.goalDiff = row.goalsFor - row.goalsAgainst;
    LeagueInfoUpdated.Raise();
}
[[gnu::weak]] int Club::GetExpectedFinishLowerBound() const
{
    PENDING("Club::GetExpectedFinishLowerBound");
    return {};
}
[[gnu::weak]] int Club::GetRankDifference() const
{
    PENDING("Club::GetRankDifference");
    return {};
}
[[gnu::weak]] void Club::UpdateSeasonStats(int, int, bool, int, float, float, int, int, int, int, int, float,
                                           CompetitionID)
{
    PENDING("Club::UpdateSeasonStats");
}
[[gnu::weak]] void Club::ResetSeasonStats() { PENDING("Club::ResetSeasonStats"); }
[[gnu::weak]] float Club::GetAverageXG() const
{
    PENDING("Club::GetAverageXG");
    return {};
}
[[gnu::weak]] float Club::GetAverageXGAgainst() const
{
    PENDING("Club::GetAverageXGAgainst");
    return {};
}
[[gnu::weak]] void Club::ResetHistoryStats() { PENDING("Club::ResetHistoryStats"); }
[[gnu::weak]] void Club::CheckForCompetitionWinsAndIncreaseStats(const std::vector<int>&, bool)
{
    PENDING("Club::CheckForCompetitionWinsAndIncreaseStats");
}
[[gnu::weak]] std::string Club::GetMatchHistory(int, bool) const
{
    PENDING("Club::GetMatchHistory");
    return {};
}
[[gnu::weak]] std::string Club::GetMatchHistory(int, int&, int&) const
{
    PENDING("Club::GetMatchHistory");
    return {};
}
[[gnu::weak]] std::string Club::GetMatchHistoryForLeague(int) const
{
    PENDING("Club::GetMatchHistoryForLeague");
    return {};
}
[[gnu::weak]] int Club::GetPointsEarnedInLastXGames(int, bool) const
{
    PENDING("Club::GetPointsEarnedInLastXGames");
    return {};
}
[[gnu::weak]] void Club::AddSuspension(const Player&, CompetitionID, int) { PENDING("Club::AddSuspension"); }
[[gnu::weak]] void Club::AddSuspension(int, CompetitionID, int) { PENDING("Club::AddSuspension"); }
[[gnu::weak]] void Club::PasteSuspension(const MatchBan&) { PENDING("Club::PasteSuspension"); }
[[gnu::weak]] bool Club::CheckForSuspension(const Player&, CompetitionID) const
{
    PENDING("Club::CheckForSuspension");
    return {};
}
[[gnu::weak]] bool Club::CheckForSuspension(int, CompetitionID) const
{
    PENDING("Club::CheckForSuspension");
    return {};
}
[[gnu::weak]] int Club::GetSuspensionDuration(int, CompetitionID) const
{
    PENDING("Club::GetSuspensionDuration");
    return {};
}
[[gnu::weak]] void Club::DecrementSuspension(int, CompetitionID) { PENDING("Club::DecrementSuspension"); }
[[gnu::weak]] std::vector<MatchBan> Club::GetActiveSuspensions(int) const
{
    PENDING("Club::GetActiveSuspensions");
    return {};
}
[[gnu::weak]] void Club::RemoveAnySuspensionsForPlayer(int) { PENDING("Club::RemoveAnySuspensionsForPlayer"); }
[[gnu::weak]] void Club::MoveSuspensionsToNewClub(int, Club&) { PENDING("Club::MoveSuspensionsToNewClub"); }
[[gnu::weak]] void Club::UpdateAllLeagueSuspensionsToActiveLeague()
{
    PENDING("Club::UpdateAllLeagueSuspensionsToActiveLeague");
}
[[gnu::weak]] void Club::ClearAllNonLeagueSuspensions() { PENDING("Club::ClearAllNonLeagueSuspensions"); }
[[gnu::weak]] void Club::AdjustFanbase(int) { PENDING("Club::AdjustFanbase"); }
[[gnu::weak]] void Club::ClubFacilitiesUpgraded() { PENDING("Club::ClubFacilitiesUpgraded"); }
[[gnu::weak]] int Club::GetFacilitiesFanbaseIncrease(int)
{
    PENDING("Club::GetFacilitiesFanbaseIncrease");
    return {};
}
[[gnu::weak]] float Club::FanDesire() const
{
    PENDING("Club::FanDesire");
    return {};
}
[[gnu::weak]] float Club::GetFanDesireForPlayerClub(int) const
{
    PENDING("Club::GetFanDesireForPlayerClub");
    return {};
}
[[gnu::weak]] float Club::GetBudgetMargin() const
{
    PENDING("Club::GetBudgetMargin");
    return {};
}
[[gnu::weak]] void Club::CheckBudgets(bool) { PENDING("Club::CheckBudgets"); }
[[gnu::weak]] int Club::GetTakoverCost()
{
    PENDING("Club::GetTakoverCost");
    return {};
}
[[gnu::weak]] int Club::GetSellClubCost()
{
    PENDING("Club::GetSellClubCost");
    return {};
}
[[gnu::weak]] bool Club::CanBuyClubToday()
{
    PENDING("Club::CanBuyClubToday");
    return {};
}
[[gnu::weak]] bool Club::HasWonOrIsInLastFourOrLaterOfComp(CompetitionID) const
{
    PENDING("Club::HasWonOrIsInLastFourOrLaterOfComp");
    return {};
}
[[gnu::weak]] std::string Club::GetGroundName() const
{
    PENDING("Club::GetGroundName");
    return {};
}
[[gnu::weak]] void Club::CheckPlayerPlayStylesAgainstCoach() { PENDING("Club::CheckPlayerPlayStylesAgainstCoach"); }
[[gnu::weak]] bool Club::DoesPlayerMatchrecruitmentPhilosophy(const Player&) const
{
    PENDING("Club::DoesPlayerMatchrecruitmentPhilosophy");
    return {};
}

[[gnu::weak]] void MatchStats::Clear() { PENDING("MatchStats::Clear"); }
[[gnu::weak]] float MatchStats::GetPassAccuracy() const
{
    PENDING("MatchStats::GetPassAccuracy");
    return {};
}

[[gnu::weak]] Player* Fixture::GetStarPlayer() const
{
    PENDING("Fixture::GetStarPlayer");
    return {};
}
[[gnu::weak]] int Fixture::GetAttendance(bool)
{
    PENDING("Fixture::GetAttendance");
    return {};
}
[[gnu::weak]] float Fixture::GetFixtureImportanceRating(const Club&) const
{
    PENDING("Fixture::GetFixtureImportanceRating");
    return {};
}


[[gnu::weak]] int Utils::GetAgent(PlayStyle)
{
    PENDING("Utils::GetAgent");
    return {};
}
[[gnu::weak]] int Utils::GetAgent(Staff*)
{
    PENDING("Utils::GetAgent");
    return {};
}
[[gnu::weak]] int Utils::GetAgent(Player*)
{
    PENDING("Utils::GetAgent");
    return {};
}
[[gnu::weak]] std::string Utils::GetAgentName(PlayStyle, bool)
{
    PENDING("Utils::GetAgentName");
    return {};
}
[[gnu::weak]] std::string Utils::GetAgentName(Staff*, bool)
{
    PENDING("Utils::GetAgentName");
    return {};
}
[[gnu::weak]] std::string Utils::GetAgentName(Player*, bool)
{
    PENDING("Utils::GetAgentName");
    return {};
}
[[gnu::weak]] std::string Utils::GetAgentName(int)
{
    PENDING("Utils::GetAgentName");
    return {};
}
[[gnu::weak]] std::string Utils::GetThirdPartyStaffName(int)
{
    PENDING("Utils::GetThirdPartyStaffName");
    return {};
}
[[gnu::weak]] int Utils::GetAgentAvatar(PlayStyle, bool)
{
    PENDING("Utils::GetAgentAvatar");
    return {};
}
[[gnu::weak]] int Utils::GetAgentAvatar(Staff*, bool)
{
    PENDING("Utils::GetAgentAvatar");
    return {};
}
[[gnu::weak]] int Utils::GetAgentAvatar(Player*, bool)
{
    PENDING("Utils::GetAgentAvatar");
    return {};
}
[[gnu::weak]] int Utils::GetAgentAvatar(int)
{
    PENDING("Utils::GetAgentAvatar");
    return {};
}
[[gnu::weak]] int Utils::GetThirdPartyStaffAvatar(int)
{
    PENDING("Utils::GetThirdPartyStaffAvatar");
    return {};
}
[[gnu::weak]] int Utils::GetFansAvatar()
{
    PENDING("Utils::GetFansAvatar");
    return {};
}
[[gnu::weak]] int Utils::GetMediaRelationsAvatar()
{
    PENDING("Utils::GetMediaRelationsAvatar");
    return {};
}
[[gnu::weak]] float Utils::GetAgentFee(int)
{
    PENDING("Utils::GetAgentFee");
    return {};
}
[[gnu::weak]] int Utils::GetAgentRepBoost(int)
{
    PENDING("Utils::GetAgentRepBoost");
    return {};
}
[[gnu::weak]] int Utils::GetBadgeReputationBoost(int)
{
    PENDING("Utils::GetBadgeReputationBoost");
    return {};
}
[[gnu::weak]] int Utils::GetRandomAgent()
{
    PENDING("Utils::GetRandomAgent");
    return {};
}
[[gnu::weak]] int Utils::GetPressAvatar()
{
    PENDING("Utils::GetPressAvatar");
    return {};
}
[[gnu::weak]] int Utils::GetRandomPressAvatar()
{
    PENDING("Utils::GetRandomPressAvatar");
    return {};
}
[[gnu::weak]] void Utils::ClearPressAvatar() { PENDING("Utils::ClearPressAvatar"); }
[[gnu::weak]] int Utils::GetRandomReferee()
{
    PENDING("Utils::GetRandomReferee");
    return {};
}
[[gnu::weak]] int Utils::GetRefereeAvatar(int)
{
    PENDING("Utils::GetRefereeAvatar");
    return {};
}
[[gnu::weak]] std::string Utils::GetRefereeName(int)
{
    PENDING("Utils::GetRefereeName");
    return {};
}
[[gnu::weak]] int Utils::GetRefereeLevel(int)
{
    PENDING("Utils::GetRefereeLevel");
    return {};
}
[[gnu::weak]] float Utils::GetRefereePersonalityForMatch(int)
{
    PENDING("Utils::GetRefereePersonalityForMatch");
    return {};
}
[[gnu::weak]] void Utils::SetAgentConfidenceInYou(PlayStyle, int) { PENDING("Utils::SetAgentConfidenceInYou"); }
[[gnu::weak]] int Utils::GetAgentConfidenceInYou(PlayStyle)
{
    PENDING("Utils::GetAgentConfidenceInYou");
    return {};
}
[[gnu::weak]] void Utils::AdjustAgentConfidenceInYou(int, float) { PENDING("Utils::AdjustAgentConfidenceInYou"); }
[[gnu::weak]] bool Utils::HasAgentLostConfidenceInYou(PlayStyle)
{
    PENDING("Utils::HasAgentLostConfidenceInYou");
    return {};
}
[[gnu::weak]] bool Utils::HasAgentLostConfidenceInYou(Staff*)
{
    PENDING("Utils::HasAgentLostConfidenceInYou");
    return {};
}
[[gnu::weak]] bool Utils::HasAgentLostConfidenceInYou(Player*)
{
    PENDING("Utils::HasAgentLostConfidenceInYou");
    return {};
}
[[gnu::weak]] void Utils::DropAgentConfidenceOnFailedBid(Player*) { PENDING("Utils::DropAgentConfidenceOnFailedBid"); }
[[gnu::weak]] void Utils::DropAgentConfidenceOnFailedBid(Staff*) { PENDING("Utils::DropAgentConfidenceOnFailedBid"); }
[[gnu::weak]] void Utils::DropAgentConfidenceOnAwfulBid(Player*) { PENDING("Utils::DropAgentConfidenceOnAwfulBid"); }
[[gnu::weak]] void Utils::DropAgentConfidenceOnAwfulBid(Staff*) { PENDING("Utils::DropAgentConfidenceOnAwfulBid"); }
[[gnu::weak]] void Utils::BoostAgentConfiedenceOnSuccessfulDeal(Player*)
{
    PENDING("Utils::BoostAgentConfiedenceOnSuccessfulDeal");
}
[[gnu::weak]] void Utils::BoostAgentConfiedenceOnSuccessfulDeal(Staff*)
{
    PENDING("Utils::BoostAgentConfiedenceOnSuccessfulDeal");
}
[[gnu::weak]] void Utils::BoostAgentConfidenceOnBribe(int) { PENDING("Utils::BoostAgentConfidenceOnBribe"); }
[[gnu::weak]] void Utils::ResetAllAgentsConfidenceInYou() { PENDING("Utils::ResetAllAgentsConfidenceInYou"); }
[[gnu::weak]] void Utils::UpdateAllAgentsConfidenceInYou() { PENDING("Utils::UpdateAllAgentsConfidenceInYou"); }
[[gnu::weak]] Color Utils::HexToColor(const std::string&, bool)
{
    PENDING("Utils::HexToColor");
    return {};
}
[[gnu::weak]] std::string Utils::ColorToHex(Color)
{
    PENDING("Utils::ColorToHex");
    return {};
}
[[gnu::weak]] Color Utils::GetRoleColour(PlayerRole)
{
    PENDING("Utils::GetRoleColour");
    return {};
}
[[gnu::weak]] Color Utils::GetRoleColour(PlayingPosition)
{
    PENDING("Utils::GetRoleColour");
    return {};
}
[[gnu::weak]] Color Utils::GetContractStatusColour(ContractStatus)
{
    PENDING("Utils::GetContractStatusColour");
    return {};
}
[[gnu::weak]] std::string Utils::GetMentalityString(Mentality)
{
    PENDING("Utils::GetMentalityString");
    return {};
}
[[gnu::weak]] std::string Utils::GetTacticString(DefensiveTactic)
{
    PENDING("Utils::GetTacticString");
    return {};
}
[[gnu::weak]] std::string Utils::GetShootingTacticString(ShootingTactic)
{
    PENDING("Utils::GetShootingTacticString");
    return {};
}
[[gnu::weak]] std::string Utils::GetFinal3rdTacticString(Final3rdTactic)
{
    PENDING("Utils::GetFinal3rdTacticString");
    return {};
}
[[gnu::weak]] std::string Utils::GetExploitTacticString(ExploitTactic)
{
    PENDING("Utils::GetExploitTacticString");
    return {};
}
[[gnu::weak]] std::string Utils::GetBuildTacticString(BuildTactic)
{
    PENDING("Utils::GetBuildTacticString");
    return {};
}
[[gnu::weak]] std::string Utils::GetCreateTacticString(CreateTactic)
{
    PENDING("Utils::GetCreateTacticString");
    return {};
}
[[gnu::weak]] std::string Utils::GetPlayingStyleString(PlayStyle)
{
    PENDING("Utils::GetPlayingStyleString");
    return {};
}
[[gnu::weak]] std::string Utils::GetPlayingStyleString(int)
{
    PENDING("Utils::GetPlayingStyleString");
    return {};
}
[[gnu::weak]] std::string Utils::GetSelectionPolicyString(SelectionPreference)
{
    PENDING("Utils::GetSelectionPolicyString");
    return {};
}
[[gnu::weak]] std::string Utils::GetTacticalInfoString(int, int)
{
    PENDING("Utils::GetTacticalInfoString");
    return {};
}
[[gnu::weak]] std::string Utils::GetFormationString(FormationID)
{
    PENDING("Utils::GetFormationString");
    return {};
}
[[gnu::weak]] std::string Utils::GetRoleString(StaffType)
{
    PENDING("Utils::GetRoleString");
    return {};
}
[[gnu::weak]] std::string Utils::GetRoleString(Staff*, bool)
{
    PENDING("Utils::GetRoleString");
    return {};
}
[[gnu::weak]] std::string Utils::GetStaffTypeString(StaffType)
{
    PENDING("Utils::GetStaffTypeString");
    return {};
}
[[gnu::weak]] std::string Utils::GetContractStatusString(ContractStatus)
{
    PENDING("Utils::GetContractStatusString");
    return {};
}
[[gnu::weak]] Utils::MoraleState Utils::GetMoraleState(float)
{
    PENDING("Utils::GetMoraleState");
    return {};
}
[[gnu::weak]] std::string Utils::GetMoraleString(float)
{
    PENDING("Utils::GetMoraleString");
    return {};
}
[[gnu::weak]] std::string Utils::GetPersonalityString(int)
{
    PENDING("Utils::GetPersonalityString");
    return {};
}
[[gnu::weak]] std::string Utils::GetPlayerPersonalityString(int)
{
    PENDING("Utils::GetPlayerPersonalityString");
    return {};
}
[[gnu::weak]] std::string Utils::GetBehaviourString(int)
{
    PENDING("Utils::GetBehaviourString");
    return {};
}
[[gnu::weak]] std::string Utils::GetAgressionString(int)
{
    PENDING("Utils::GetAgressionString");
    return {};
}
[[gnu::weak]] std::string Utils::GetWorkRateString(float)
{
    PENDING("Utils::GetWorkRateString");
    return {};
}
[[gnu::weak]] std::string Utils::GetDressingRoomString(float)
{
    PENDING("Utils::GetDressingRoomString");
    return {};
}
[[gnu::weak]] std::string Utils::GetDressingRoomExtraInfoString(float)
{
    PENDING("Utils::GetDressingRoomExtraInfoString");
    return {};
}
[[gnu::weak]] std::string Utils::GetFacilityTypeString(ConstructionType)
{
    PENDING("Utils::GetFacilityTypeString");
    return {};
}
[[gnu::weak]] std::string Utils::GetFacilityString(int)
{
    PENDING("Utils::GetFacilityString");
    return {};
}
[[gnu::weak]] std::string Utils::GetExpectedFinishAsString(ExpectedFinish, Country)
{
    PENDING("Utils::GetExpectedFinishAsString");
    return {};
}
[[gnu::weak]] std::string Utils::GetRecordAsString(const ClubRecord*)
{
    PENDING("Utils::GetRecordAsString");
    return {};
}
[[gnu::weak]] std::string Utils::GetCountryString(Country)
{
    PENDING("Utils::GetCountryString");
    return {};
}
[[gnu::weak]] Country Utils::GetRegionFromCountry(Country)
{
    PENDING("Utils::GetRegionFromCountry");
    return {};
}
[[gnu::weak]] bool Utils::IsEUCountry(Country)
{
    PENDING("Utils::IsEUCountry");
    return {};
}
[[gnu::weak]] bool Utils::IsEUPlayer(const Player&)
{
    PENDING("Utils::IsEUPlayer");
    return {};
}
[[gnu::weak]] bool Utils::IsAfricanCountry(Country)
{
    PENDING("Utils::IsAfricanCountry");
    return {};
}
[[gnu::weak]] bool Utils::IsAfricanPlayer(const Player&)
{
    PENDING("Utils::IsAfricanPlayer");
    return {};
}
[[gnu::weak]] float Utils::GetRegionValue(Country)
{
    PENDING("Utils::GetRegionValue");
    return {};
}
[[gnu::weak]] Utils::ForeignPlayerPolicy Utils::GetLeagueForeignPolicy(Country, int)
{
    PENDING("Utils::GetLeagueForeignPolicy");
    return {};
}
[[gnu::weak]] std::string Utils::GetLeagueForeignPolicyString(Country, int)
{
    PENDING("Utils::GetLeagueForeignPolicyString");
    return {};
}
[[gnu::weak]] int Utils::GetRatingNeededForWorkPermit(Country)
{
    PENDING("Utils::GetRatingNeededForWorkPermit");
    return {};
}
[[gnu::weak]] bool Utils::WillPlayerBeGrantedWorkPermit(Player&)
{
    PENDING("Utils::WillPlayerBeGrantedWorkPermit");
    return {};
}
