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


[[gnu::weak]] void RUDUser::LoanOutPlayer(Player*) { PENDING("RUDUser::LoanOutPlayer"); }
[[gnu::weak]] void RUDUser::RecallLoanedPlayer(Player*) { PENDING("RUDUser::RecallLoanedPlayer"); }
[[gnu::weak]] void RUDUser::AddLoanedPlayerMatchData(Player*, int, int, int, bool, float)
{
    PENDING("RUDUser::AddLoanedPlayerMatchData");
}
[[gnu::weak]] void RUDUser::AddLoanOffer(Player*, Club*, int, int, int, int, LoanType, int)
{
    PENDING("RUDUser::AddLoanOffer");
}
[[gnu::weak]] void RUDUser::RemoveLoanOffer(Player*, Club*) { PENDING("RUDUser::RemoveLoanOffer"); }
[[gnu::weak]] void RUDUser::ClearLoanOffersForPlayer(Player*) { PENDING("RUDUser::ClearLoanOffersForPlayer"); }
[[gnu::weak]] int RUDUser::GetNumLoanOffersForPlayer(Player*) const
{
    PENDING("RUDUser::GetNumLoanOffersForPlayer");
    return {};
}
[[gnu::weak]] bool RUDUser::DoesLoanOfferExistForPlayer(Club*, Player*) const
{
    PENDING("RUDUser::DoesLoanOfferExistForPlayer");
    return {};
}
[[gnu::weak]] void RUDUser::AdvanceLoanOffers(int) { PENDING("RUDUser::AdvanceLoanOffers"); }
[[gnu::weak]] void RUDUser::AddMonthlyAward(CompetitionID, int, std::vector<TopScorerInfo>)
{
    PENDING("RUDUser::AddMonthlyAward");
}
[[gnu::weak]] bool RUDUser::IsPlayerRetraining(int) const
{
    PENDING("RUDUser::IsPlayerRetraining");
    return {};
}
[[gnu::weak]] PlayerRetrainingTimer* RUDUser::GetPlayerRetrainingTimer(int)
{
    PENDING("RUDUser::GetPlayerRetrainingTimer");
    return {};
}
[[gnu::weak]] void RUDUser::AddRetrainingTimer(int, int, PlayerRetrainingTimer::TrainingType, PlayingPosition)
{
    PENDING("RUDUser::AddRetrainingTimer");
}
[[gnu::weak]] void RUDUser::CompleteTraining(const PlayerRetrainingTimer&) { PENDING("RUDUser::CompleteTraining"); }
[[gnu::weak]] void RUDUser::ForceCompleteTraining(const PlayerRetrainingTimer&)
{
    PENDING("RUDUser::ForceCompleteTraining");
}
[[gnu::weak]] void RUDUser::UpdateRetraining() { PENDING("RUDUser::UpdateRetraining"); }
[[gnu::weak]] int RUDUser::GetXPLevel() const
{
    PENDING("RUDUser::GetXPLevel");
    return {};
}
[[gnu::weak]] int RUDUser::GetNumXPLevels()
{
    PENDING("RUDUser::GetNumXPLevels");
    return {};
}
[[gnu::weak]] int RUDUser::GetXPRequiredForLevel(int)
{
    PENDING("RUDUser::GetXPRequiredForLevel");
    return {};
}
[[gnu::weak]] float RUDUser::GetProgressTowardsNextXPLevel() const
{
    PENDING("RUDUser::GetProgressTowardsNextXPLevel");
    return {};
}
[[gnu::weak]] void RUDUser::AddXP(int, bool) { PENDING("RUDUser::AddXP"); }
[[gnu::weak]] int RUDUser::GetMofifiedXPReward(int, bool) const
{
    PENDING("RUDUser::GetMofifiedXPReward");
    return {};
}
[[gnu::weak]] float RUDUser::Reputation() const
{
    PENDING("RUDUser::Reputation");
    return {};
}
[[gnu::weak]] void RUDUser::SetReputation(float) { PENDING("RUDUser::SetReputation"); }
[[gnu::weak]] float RUDUser::GetReputation(bool) const
{
    PENDING("RUDUser::GetReputation");
    return {};
}
[[gnu::weak]] float RUDUser::GetRating(float) const
{
    PENDING("RUDUser::GetRating");
    return {};
}
[[gnu::weak]] void RUDUser::AdjustReputation(float, bool) { PENDING("RUDUser::AdjustReputation"); }
[[gnu::weak]] void RUDUser::BoostReputation() { PENDING("RUDUser::BoostReputation"); }
[[gnu::weak]] void RUDUser::InitialiseReputationForNewGame() { PENDING("RUDUser::InitialiseReputationForNewGame"); }
[[gnu::weak]] int RUDUser::GetRatingAfterHardRestart()
{
    PENDING("RUDUser::GetRatingAfterHardRestart");
    return {};
}
[[gnu::weak]] void RUDUser::UpgradeToLevel(int) { PENDING("RUDUser::UpgradeToLevel"); }
[[gnu::weak]] void RUDUser::StartTraining(int) { PENDING("RUDUser::StartTraining"); }
[[gnu::weak]] std::string RUDUser::GetCurrentBadgeString() const
{
    PENDING("RUDUser::GetCurrentBadgeString");
    return {};
}
[[gnu::weak]] int RUDUser::GetBadgeRequiredForJob(Club*, bool)
{
    PENDING("RUDUser::GetBadgeRequiredForJob");
    return {};
}
[[gnu::weak]] int RUDUser::GetBadgeDesiredForJob(Club*)
{
    PENDING("RUDUser::GetBadgeDesiredForJob");
    return {};
}
[[gnu::weak]] void RUDUser::AddMediaRating(float) { PENDING("RUDUser::AddMediaRating"); }
[[gnu::weak]] std::string RUDUser::GetMediaRatingString() const
{
    PENDING("RUDUser::GetMediaRatingString");
    return {};
}
[[gnu::weak]] float RUDUser::MaxRatedJobYouCanApplyFor() const
{
    PENDING("RUDUser::MaxRatedJobYouCanApplyFor");
    return {};
}
[[gnu::weak]] bool RUDUser::CanApplyForJob(Club*)
{
    PENDING("RUDUser::CanApplyForJob");
    return {};
}
[[gnu::weak]] bool RUDUser::CanTakeJobAtThisStageOfSeason(Club*) const
{
    PENDING("RUDUser::CanTakeJobAtThisStageOfSeason");
    return {};
}
[[gnu::weak]] bool RUDUser::CanResignFromJob() const
{
    PENDING("RUDUser::CanResignFromJob");
    return {};
}
[[gnu::weak]] bool RUDUser::HasManangedClubInTheLastYear(Club*) const
{
    PENDING("RUDUser::HasManangedClubInTheLastYear");
    return {};
}
[[gnu::weak]] bool RUDUser::HasManagedInAnotherCountry(Country) const
{
    PENDING("RUDUser::HasManagedInAnotherCountry");
    return {};
}
[[gnu::weak]] int RUDUser::GetTimeInCurrentJob() const
{
    PENDING("RUDUser::GetTimeInCurrentJob");
    return {};
}
[[gnu::weak]] bool RUDUser::GetCurrentJobStartDate(Date&) const
{
    PENDING("RUDUser::GetCurrentJobStartDate");
    return {};
}
[[gnu::weak]] int RUDUser::GetTimeInMostRecentJob() const
{
    PENDING("RUDUser::GetTimeInMostRecentJob");
    return {};
}
[[gnu::weak]] void RUDUser::ResetManagerHireConditionsOnHire() { PENDING("RUDUser::ResetManagerHireConditionsOnHire"); }
[[gnu::weak]] void RUDUser::SignContract(int) { PENDING("RUDUser::SignContract"); }
[[gnu::weak]] void RUDUser::ExtendContract(int, bool) { PENDING("RUDUser::ExtendContract"); }
[[gnu::weak]] void RUDUser::ExtendContract(int, int, int, int, int) { PENDING("RUDUser::ExtendContract"); }
[[gnu::weak]] void RUDUser::ExtendContractAfterInvestment(int) { PENDING("RUDUser::ExtendContractAfterInvestment"); }
[[gnu::weak]] int RUDUser::GetRemainingContractYears() const
{
    PENDING("RUDUser::GetRemainingContractYears");
    return {};
}
[[gnu::weak]] Staff* RUDUser::GetYourselfAsManager(int, int)
{
    PENDING("RUDUser::GetYourselfAsManager");
    return {};
}
[[gnu::weak]] int RUDUser::GetBoardResponseScoreToManagerApproach(Club*)
{
    PENDING("RUDUser::GetBoardResponseScoreToManagerApproach");
    return {};
}
[[gnu::weak]] void RUDUser::AddResultToRecords(int, bool, int, int) { PENDING("RUDUser::AddResultToRecords"); }
[[gnu::weak]] int RUDUser::GetCareerGamesPlayed() const
{
    PENDING("RUDUser::GetCareerGamesPlayed");
    return {};
}
[[gnu::weak]] int RUDUser::GetCareerWins() const
{
    PENDING("RUDUser::GetCareerWins");
    return {};
}
[[gnu::weak]] float RUDUser::GetCareerPointsPerGame() const
{
    PENDING("RUDUser::GetCareerPointsPerGame");
    return {};
}
[[gnu::weak]] int RUDUser::GetCareerWinRatio() const
{
    PENDING("RUDUser::GetCareerWinRatio");
    return {};
}
[[gnu::weak]] int RUDUser::GetCareerTrophies() const
{
    PENDING("RUDUser::GetCareerTrophies");
    return {};
}
[[gnu::weak]] int RUDUser::GetTotalLeagueTitles() const
{
    PENDING("RUDUser::GetTotalLeagueTitles");
    return {};
}
[[gnu::weak]] int RUDUser::GetTotalPromotions() const
{
    PENDING("RUDUser::GetTotalPromotions");
    return {};
}
[[gnu::weak]] int RUDUser::GetTotalRelegations() const
{
    PENDING("RUDUser::GetTotalRelegations");
    return {};
}
[[gnu::weak]] void RUDUser::IncreaseLeagueTitles(CompetitionID, int) { PENDING("RUDUser::IncreaseLeagueTitles"); }
[[gnu::weak]] void RUDUser::IncreaseCupWins(CompetitionID, int) { PENDING("RUDUser::IncreaseCupWins"); }
[[gnu::weak]] void RUDUser::IncreaseWinnersCupWins(CompetitionID, int) { PENDING("RUDUser::IncreaseWinnersCupWins"); }
[[gnu::weak]] void RUDUser::CheckManagersCareerForRecords(Staff*) { PENDING("RUDUser::CheckManagersCareerForRecords"); }
[[gnu::weak]] void RUDUser::ClearCurrentManagerRecords() { PENDING("RUDUser::ClearCurrentManagerRecords"); }
[[gnu::weak]] void RUDUser::ClearCurrentClubRecords() { PENDING("RUDUser::ClearCurrentClubRecords"); }
[[gnu::weak]] void RUDUser::AddCoins(int, EarnedMethod, bool) { PENDING("RUDUser::AddCoins"); }
[[gnu::weak]] void RUDUser::AddDP(int, EarnedMethod, bool) { PENDING("RUDUser::AddDP"); }
[[gnu::weak]] void RUDUser::AddTokens(int, EarnedMethod, bool) { PENDING("RUDUser::AddTokens"); }
[[gnu::weak]] bool RUDUser::SpendCoins(int)
{
    PENDING("RUDUser::SpendCoins");
    return {};
}
[[gnu::weak]] bool RUDUser::SpendDP(int)
{
    PENDING("RUDUser::SpendDP");
    return {};
}
[[gnu::weak]] bool RUDUser::SpendTokens(int)
{
    PENDING("RUDUser::SpendTokens");
    return {};
}
[[gnu::weak]] void RUDUser::OverrideCoinBalance(int) { PENDING("RUDUser::OverrideCoinBalance"); }
[[gnu::weak]] void RUDUser::OverrideDPBalance(int) { PENDING("RUDUser::OverrideDPBalance"); }
[[gnu::weak]] void RUDUser::OverrideTokensBalance(int) { PENDING("RUDUser::OverrideTokensBalance"); }
[[gnu::weak]] int RUDUser::GetCoinLimit() const
{
    PENDING("RUDUser::GetCoinLimit");
    return {};
}
[[gnu::weak]] int RUDUser::GetCoinLimit(int)
{
    PENDING("RUDUser::GetCoinLimit");
    return {};
}
[[gnu::weak]] int RUDUser::GetStartingCoins(int)
{
    PENDING("RUDUser::GetStartingCoins");
    return {};
}
[[gnu::weak]] int RUDUser::GetStoreMultiplier() const
{
    PENDING("RUDUser::GetStoreMultiplier");
    return {};
}
[[gnu::weak]] void RUDUser::SetAgent(int) { PENDING("RUDUser::SetAgent"); }
[[gnu::weak]] int RUDUser::GetMonthlyWage()
{
    PENDING("RUDUser::GetMonthlyWage");
    return {};
}
[[gnu::weak]] int RUDUser::GetDirectorSalaryAsCoins()
{
    PENDING("RUDUser::GetDirectorSalaryAsCoins");
    return {};
}
[[gnu::weak]] int RUDUser::GetDirectorSalaryAsCoins(int)
{
    PENDING("RUDUser::GetDirectorSalaryAsCoins");
    return {};
}
[[gnu::weak]] int RUDUser::GetDirectorSalaryAsCash()
{
    PENDING("RUDUser::GetDirectorSalaryAsCash");
    return {};
}
[[gnu::weak]] void RUDUser::ApplyOverDraft(int) { PENDING("RUDUser::ApplyOverDraft"); }
[[gnu::weak]] Date RUDUser::GetOverdraftExpiryDate() const
{
    PENDING("RUDUser::GetOverdraftExpiryDate");
    return {};
}
[[gnu::weak]] void RUDUser::CheckForAndHandleOverdraftExpiry() { PENDING("RUDUser::CheckForAndHandleOverdraftExpiry"); }
[[gnu::weak]] void RUDUser::SetupBankLoan(int, int, int, int) { PENDING("RUDUser::SetupBankLoan"); }
[[gnu::weak]] void RUDUser::GetPersonalInvestmentDetails(int&, int&)
{
    PENDING("RUDUser::GetPersonalInvestmentDetails");
}
[[gnu::weak]] void RUDUser::DoChairmanCashInjection(int, bool) { PENDING("RUDUser::DoChairmanCashInjection"); }
[[gnu::weak]] void RUDUser::GetChairmanBillionaireInvestmentDetails(int&, int&)
{
    PENDING("RUDUser::GetChairmanBillionaireInvestmentDetails");
}
[[gnu::weak]] void RUDUser::GetSupportersFundraiserDetails(int&, int&)
{
    PENDING("RUDUser::GetSupportersFundraiserDetails");
}
[[gnu::weak]] void RUDUser::DoSupportersFundraiser(int) { PENDING("RUDUser::DoSupportersFundraiser"); }

[[gnu::weak]] void UserMessageData::PrepareNewSeason() { PENDING("UserMessageData::PrepareNewSeason"); }
[[gnu::weak]] void UserMessageData::NewClub(bool) { PENDING("UserMessageData::NewClub"); }
[[gnu::weak]] void UserMessageData::ResetMatchHistory() { PENDING("UserMessageData::ResetMatchHistory"); }
[[gnu::weak]] void UserMessageData::ClearRestrictedPreMatchQuestions()
{
    PENDING("UserMessageData::ClearRestrictedPreMatchQuestions");
}
[[gnu::weak]] void UserMessageData::ClearRestrictedHeadlines() { PENDING("UserMessageData::ClearRestrictedHeadlines"); }
[[gnu::weak]] void UserMessageData::DailyUpdate() { PENDING("UserMessageData::DailyUpdate"); }
[[gnu::weak]] int UserMessageData::GetDelayBetweenRepeatedPreMatchQuestions(PreConferenceType)
{
    PENDING("UserMessageData::GetDelayBetweenRepeatedPreMatchQuestions");
    return {};
}
[[gnu::weak]] int UserMessageData::GetDelayBetweenRepeatedHeadlines(NewsPaperHeadline)
{
    PENDING("UserMessageData::GetDelayBetweenRepeatedHeadlines");
    return {};
}
[[gnu::weak]] void UserMessageData::PreMatchQuestionTriggered(PreConferenceType)
{
    PENDING("UserMessageData::PreMatchQuestionTriggered");
}
[[gnu::weak]] void UserMessageData::HeadlineTriggered(NewsPaperHeadline)
{
    PENDING("UserMessageData::HeadlineTriggered");
}
[[gnu::weak]] bool UserMessageData::CanAskPreMatchQuestion(PreConferenceType) const
{
    PENDING("UserMessageData::CanAskPreMatchQuestion");
    return {};
}
[[gnu::weak]] bool UserMessageData::CanTriggerHeadline(NewsPaperHeadline) const
{
    PENDING("UserMessageData::CanTriggerHeadline");
    return {};
}
[[gnu::weak]] void UserMessageData::UpdateMatchHistory(int) { PENDING("UserMessageData::UpdateMatchHistory"); }
[[gnu::weak]] void UserMessageData::GetCurrentStreak(int&, int&) const { PENDING("UserMessageData::GetCurrentStreak"); }
[[gnu::weak]] int UserMessageData::GetPointsFromLastFewFixtures(int) const
{
    PENDING("UserMessageData::GetPointsFromLastFewFixtures");
    return {};
}
[[gnu::weak]] float UserMessageData::GetPointsPerGameFromHistory(int) const
{
    PENDING("UserMessageData::GetPointsPerGameFromHistory");
    return {};
}
[[gnu::weak]] void UserMessageData::PlayerStartsSpecialistManagerTraining(Player*)
{
    PENDING("UserMessageData::PlayerStartsSpecialistManagerTraining");
}
[[gnu::weak]] bool UserMessageData::CanPlayerCompleteSpecialistManagerTraining(Player*) const
{
    PENDING("UserMessageData::CanPlayerCompleteSpecialistManagerTraining");
    return {};
}
[[gnu::weak]] void UserMessageData::TreatmentCompleted(int) { PENDING("UserMessageData::TreatmentCompleted"); }
[[gnu::weak]] void UserMessageData::AddToMonthlyPlayerGrowth(int, float)
{
    PENDING("UserMessageData::AddToMonthlyPlayerGrowth");
}
[[gnu::weak]] void UserMessageData::ResetMonthlyPlayerGrowth(int)
{
    PENDING("UserMessageData::ResetMonthlyPlayerGrowth");
}
[[gnu::weak]] bool UserMessageData::HasPlayerHadPsychologyBoostsThisSeason(int) const
{
    PENDING("UserMessageData::HasPlayerHadPsychologyBoostsThisSeason");
    return {};
}
[[gnu::weak]] void UserMessageData::OnPlayerLeavesClub(Player*) { PENDING("UserMessageData::OnPlayerLeavesClub"); }
[[gnu::weak]] float UserMessageData::GetClubRepBoostPoints() const
{
    PENDING("UserMessageData::GetClubRepBoostPoints");
    return {};
}
[[gnu::weak]] float UserMessageData::GetTicketSalesBoostMultiplier() const
{
    PENDING("UserMessageData::GetTicketSalesBoostMultiplier");
    return {};
}
[[gnu::weak]] void UserMessageData::UserTrainingFinished(bool) { PENDING("UserMessageData::UserTrainingFinished"); }
[[gnu::weak]] bool UserMessageData::WillClubLetPlayerManagerHandleTransaction() const
{
    PENDING("UserMessageData::WillClubLetPlayerManagerHandleTransaction");
    return {};
}
[[gnu::weak]] bool UserMessageData::IsSpendingLocked() const
{
    PENDING("UserMessageData::IsSpendingLocked");
    return {};
}
[[gnu::weak]] bool UserMessageData::WillBankSanctionSpendingOnPlayers(int) const
{
    PENDING("UserMessageData::WillBankSanctionSpendingOnPlayers");
    return {};
}
[[gnu::weak]] bool UserMessageData::WillBankSanctionSpendingOnFacilities(int) const
{
    PENDING("UserMessageData::WillBankSanctionSpendingOnFacilities");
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
