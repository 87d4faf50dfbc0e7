// What this folder still owes: each of these answers neutrally until its rule is written, and then goes.

#include "engine/core/pending.h"
#include "competitions/competition.h"
#include "competitions/competition_history_manager.h"
#include "competitions/competition_manager.h"
#include "competitions/fixture_manager.h"
#include "competitions/league.h"

[[gnu::weak]] void Competition::ReportMatchResult(Fixture&, bool) { PENDING("Competition::ReportMatchResult"); }
[[gnu::weak]] void Competition::CheckForCompetitionMessages(int, Fixture&, int, Club*, int)
{
    PENDING("Competition::CheckForCompetitionMessages");
}
[[gnu::weak]] bool Competition::GoToExtraTime(const Fixture&)
{
    PENDING("Competition::GoToExtraTime");
    return {};
}
[[gnu::weak]] RevenueType Competition::GetRevenueType(const Fixture&)
{
    PENDING("Competition::GetRevenueType");
    return {};
}

[[gnu::weak]] int CompetitionHistoryManager::GetNumManageableLeagues()
{
    PENDING("CompetitionHistoryManager::GetNumManageableLeagues");
    return {};
}
[[gnu::weak]] int CompetitionHistoryManager::GetNumManageableCups()
{
    PENDING("CompetitionHistoryManager::GetNumManageableCups");
    return {};
}
[[gnu::weak]] void CompetitionHistoryManager::InitialiseLeagueWinners(int)
{
    PENDING("CompetitionHistoryManager::InitialiseLeagueWinners");
}
[[gnu::weak]] void CompetitionHistoryManager::InitialiseCupWinners(int)
{
    PENDING("CompetitionHistoryManager::InitialiseCupWinners");
}
[[gnu::weak]] int CompetitionHistoryManager::GetLeagueIdx(CompetitionID)
{
    PENDING("CompetitionHistoryManager::GetLeagueIdx");
    return {};
}
[[gnu::weak]] int CompetitionHistoryManager::GetCupIdx(CompetitionID)
{
    PENDING("CompetitionHistoryManager::GetCupIdx");
    return {};
}
[[gnu::weak]] void CompetitionHistoryManager::AddLeagueWinner(CompetitionID, int, bool)
{
    PENDING("CompetitionHistoryManager::AddLeagueWinner");
}
[[gnu::weak]] void CompetitionHistoryManager::AddCupWinner(CompetitionID, int, bool)
{
    PENDING("CompetitionHistoryManager::AddCupWinner");
}
[[gnu::weak]] std::vector<int>* CompetitionHistoryManager::GetLeagueWinners(CompetitionID)
{
    PENDING("CompetitionHistoryManager::GetLeagueWinners");
    return {};
}
[[gnu::weak]] std::vector<int>* CompetitionHistoryManager::GetCupWinners(CompetitionID)
{
    PENDING("CompetitionHistoryManager::GetCupWinners");
    return {};
}
[[gnu::weak]] bool CompetitionHistoryManager::LeagueWonThisSeason(CompetitionID) const
{
    PENDING("CompetitionHistoryManager::LeagueWonThisSeason");
    return {};
}
[[gnu::weak]] bool CompetitionHistoryManager::CupWonThisSeason(CompetitionID) const
{
    PENDING("CompetitionHistoryManager::CupWonThisSeason");
    return {};
}
[[gnu::weak]] void CompetitionHistoryManager::StartNewSeason() { PENDING("CompetitionHistoryManager::StartNewSeason"); }
[[gnu::weak]] void CompetitionHistoryManager::SetupHistoryForNewGame()
{
    PENDING("CompetitionHistoryManager::SetupHistoryForNewGame");
}

[[gnu::weak]] void CompetitionManager::HardReset() { PENDING("CompetitionManager::HardReset"); }
[[gnu::weak]] void CompetitionManager::InitialiseLoadedGame(bool)
{
    PENDING("CompetitionManager::InitialiseLoadedGame");
}
[[gnu::weak]] void CompetitionManager::InitialiseLeagues() { PENDING("CompetitionManager::InitialiseLeagues"); }
[[gnu::weak]] void CompetitionManager::InitialiseCups() { PENDING("CompetitionManager::InitialiseCups"); }
[[gnu::weak]] void CompetitionManager::UpdateClubRanks() { PENDING("CompetitionManager::UpdateClubRanks"); }
[[gnu::weak]] void CompetitionManager::ResetCups() { PENDING("CompetitionManager::ResetCups"); }
[[gnu::weak]] int CompetitionManager::GetLeagueCountForCountry(Country)
{
    PENDING("CompetitionManager::GetLeagueCountForCountry");
    return {};
}
[[gnu::weak]] int CompetitionManager::GetCupCountForCountry(Country)
{
    PENDING("CompetitionManager::GetCupCountForCountry");
    return {};
}
[[gnu::weak]] League* CompetitionManager::GetLeague(Country, int)
{
    PENDING("CompetitionManager::GetLeague");
    return {};
}
[[gnu::weak]] CompetitionID CompetitionManager::GetLeagueID(Country, int)
{
    PENDING("CompetitionManager::GetLeagueID");
    return {};
}
[[gnu::weak]] League* CompetitionManager::GetLeagueByID(CompetitionID)
{
    PENDING("CompetitionManager::GetLeagueByID");
    return {};
}
[[gnu::weak]] CompetitionID CompetitionManager::GetCupID(Country, int)
{
    PENDING("CompetitionManager::GetCupID");
    return {};
}
[[gnu::weak]] bool CompetitionManager::IsInBottomTier(Club*)
{
    PENDING("CompetitionManager::IsInBottomTier");
    return {};
}
[[gnu::weak]] bool CompetitionManager::IsLeagueOrPlayoffID(CompetitionID)
{
    PENDING("CompetitionManager::IsLeagueOrPlayoffID");
    return {};
}
[[gnu::weak]] bool CompetitionManager::IsWinnersCup(CompetitionID)
{
    PENDING("CompetitionManager::IsWinnersCup");
    return {};
}
[[gnu::weak]] CompetitionID CompetitionManager::GetCountryWinnersCupID(Country)
{
    PENDING("CompetitionManager::GetCountryWinnersCupID");
    return {};
}
[[gnu::weak]] Competition& CompetitionManager::GetCompetition(CompetitionID)
{
    PENDING("CompetitionManager::GetCompetition");
    static Competition none;
    return none;
}
[[gnu::weak]] FixtureType CompetitionManager::GetCompetitionType(CompetitionID)
{
    PENDING("CompetitionManager::GetCompetitionType");
    return {};
}
[[gnu::weak]] int CompetitionManager::GetRoundCount(CompetitionID)
{
    PENDING("CompetitionManager::GetRoundCount");
    return {};
}
[[gnu::weak]] Club* CompetitionManager::GetCompetitionWinner(CompetitionID)
{
    PENDING("CompetitionManager::GetCompetitionWinner");
    return {};
}
[[gnu::weak]] RevenueType CompetitionManager::GetRevenueType(const Fixture&)
{
    PENDING("CompetitionManager::GetRevenueType");
    return {};
}
[[gnu::weak]] std::vector<CompetitionID> CompetitionManager::GetAllParticipatingLeagues(CompetitionID)
{
    PENDING("CompetitionManager::GetAllParticipatingLeagues");
    return {};
}
[[gnu::weak]] std::string CompetitionManager::GetCompetitionName(CompetitionID)
{
    PENDING("CompetitionManager::GetCompetitionName");
    return {};
}
[[gnu::weak]] std::string CompetitionManager::GetShortCompetitionName(CompetitionID)
{
    PENDING("CompetitionManager::GetShortCompetitionName");
    return {};
}
[[gnu::weak]] std::string CompetitionManager::GetRoundName(CompetitionID, int)
{
    PENDING("CompetitionManager::GetRoundName");
    return {};
}
[[gnu::weak]] int CompetitionManager::GetCompetitionIndex(CompetitionID)
{
    PENDING("CompetitionManager::GetCompetitionIndex");
    return {};
}
[[gnu::weak]] void CompetitionManager::SetCompetitionName(CompetitionID, const std::string&)
{
    PENDING("CompetitionManager::SetCompetitionName");
}
[[gnu::weak]] Bytes CompetitionManager::SerialiseCompetitionNames()
{
    PENDING("CompetitionManager::SerialiseCompetitionNames");
    return {};
}
[[gnu::weak]] std::size_t CompetitionManager::DeserializeCompetitionName(const Bytes&, std::size_t)
{
    PENDING("CompetitionManager::DeserializeCompetitionName");
    return {};
}
[[gnu::weak]] std::string CompetitionManager::GetCountryName(Country)
{
    PENDING("CompetitionManager::GetCountryName");
    return {};
}
[[gnu::weak]] Country CompetitionManager::GetRandomCountry()
{
    PENDING("CompetitionManager::GetRandomCountry");
    return {};
}
[[gnu::weak]] Country CompetitionManager::GetRandomCountryForOtherCountriesClub(int)
{
    PENDING("CompetitionManager::GetRandomCountryForOtherCountriesClub");
    return {};
}
[[gnu::weak]] Club* CompetitionManager::GetTopRatedClubFromCountry(Country)
{
    PENDING("CompetitionManager::GetTopRatedClubFromCountry");
    return {};
}
[[gnu::weak]] std::vector<Club*> CompetitionManager::GetInternationalCupParticipantsFromCountry(Country)
{
    PENDING("CompetitionManager::GetInternationalCupParticipantsFromCountry");
    return {};
}
[[gnu::weak]] void CompetitionManager::ReportMatchResult(Fixture&, bool)
{
    PENDING("CompetitionManager::ReportMatchResult");
}
[[gnu::weak]] void CompetitionManager::CheckForCompetitionMessages(int, Fixture&, int, Club*, int)
{
    PENDING("CompetitionManager::CheckForCompetitionMessages");
}
[[gnu::weak]] bool CompetitionManager::GoToExtraTime(const Fixture&)
{
    PENDING("CompetitionManager::GoToExtraTime");
    return {};
}
[[gnu::weak]] int CompetitionManager::GetMatchCount(CompetitionID, int)
{
    PENDING("CompetitionManager::GetMatchCount");
    return {};
}
[[gnu::weak]] std::string CompetitionManager::GetFixtureVenue(const Fixture&)
{
    PENDING("CompetitionManager::GetFixtureVenue");
    return {};
}
[[gnu::weak]] bool CompetitionManager::GetCupFixtureDetails(const Fixture&, int&, int&)
{
    PENDING("CompetitionManager::GetCupFixtureDetails");
    return {};
}
[[gnu::weak]] bool CompetitionManager::WillFixtureBeTelevised(const Fixture&, Club*)
{
    PENDING("CompetitionManager::WillFixtureBeTelevised");
    return {};
}
[[gnu::weak]] int CompetitionManager::GetBroadcastMatchTVMoney(const Fixture&)
{
    PENDING("CompetitionManager::GetBroadcastMatchTVMoney");
    return {};
}
[[gnu::weak]] int CompetitionManager::GetDomesticCupAwardMoney(int, int, int, int)
{
    PENDING("CompetitionManager::GetDomesticCupAwardMoney");
    return {};
}
[[gnu::weak]] int CompetitionManager::GetInternationalCupAwardMoney(CompetitionID, int, int)
{
    PENDING("CompetitionManager::GetInternationalCupAwardMoney");
    return {};
}
[[gnu::weak]] void CompetitionManager::HandlePromotionRelegation()
{
    PENDING("CompetitionManager::HandlePromotionRelegation");
}
[[gnu::weak]] void CompetitionManager::StoreCupWinners() { PENDING("CompetitionManager::StoreCupWinners"); }
[[gnu::weak]] void CompetitionManager::ReorganiseSplitLeagues(League&, League&)
{
    PENDING("CompetitionManager::ReorganiseSplitLeagues");
}
[[gnu::weak]] int CompetitionManager::GetGuaranteedCLOrCopaQualifiers(Country)
{
    PENDING("CompetitionManager::GetGuaranteedCLOrCopaQualifiers");
    return {};
}
[[gnu::weak]] int CompetitionManager::GetGuaranteedCLR2Qualifiers(Country)
{
    PENDING("CompetitionManager::GetGuaranteedCLR2Qualifiers");
    return {};
}
[[gnu::weak]] int CompetitionManager::GetGuaranteedCLR1Qualifiers(Country)
{
    PENDING("CompetitionManager::GetGuaranteedCLR1Qualifiers");
    return {};
}
[[gnu::weak]] int CompetitionManager::GetGuaranteedEuropaQualifiers(Country)
{
    PENDING("CompetitionManager::GetGuaranteedEuropaQualifiers");
    return {};
}
[[gnu::weak]] int CompetitionManager::GetGuaranteedEuropaR1Qualifiers(Country)
{
    PENDING("CompetitionManager::GetGuaranteedEuropaR1Qualifiers");
    return {};
}
[[gnu::weak]] int CompetitionManager::GetGuaranteedConfLeagueQualifiers(Country)
{
    PENDING("CompetitionManager::GetGuaranteedConfLeagueQualifiers");
    return {};
}
[[gnu::weak]] bool CompetitionManager::DoesCountryAutoQualifyForCompetition(CompetitionID, Country)
{
    PENDING("CompetitionManager::DoesCountryAutoQualifyForCompetition");
    return {};
}
[[gnu::weak]] void CompetitionManager::CheckInternationalSchedule(Date)
{
    PENDING("CompetitionManager::CheckInternationalSchedule");
}
[[gnu::weak]] bool CompetitionManager::IsInternationalBreak(Date, bool)
{
    PENDING("CompetitionManager::IsInternationalBreak");
    return {};
}
[[gnu::weak]] bool CompetitionManager::IsInternationalBreak()
{
    PENDING("CompetitionManager::IsInternationalBreak");
    return {};
}
[[gnu::weak]] bool CompetitionManager::IsWeekInternationalBreak(int)
{
    PENDING("CompetitionManager::IsWeekInternationalBreak");
    return {};
}

[[gnu::weak]] void FixtureManager::HardReset() { PENDING("FixtureManager::HardReset"); }
[[gnu::weak]] int FixtureManager::AddFixture(std::unique_ptr<Fixture>, bool)
{
    PENDING("FixtureManager::AddFixture");
    return {};
}
[[gnu::weak]] void FixtureManager::RemoveFixture(Fixture*) { PENDING("FixtureManager::RemoveFixture"); }
[[gnu::weak]] const FixtureManager::Fixtures& FixtureManager::GetAllFixtures()
{
    PENDING("FixtureManager::GetAllFixtures");
    static FixtureManager::Fixtures none;
    return none;
}
[[gnu::weak]] int FixtureManager::GetFirstFreeFixtureID()
{
    PENDING("FixtureManager::GetFirstFreeFixtureID");
    return {};
}
[[gnu::weak]] void FixtureManager::LoadFixtures(std::span<const std::uint8_t>)
{
    PENDING("FixtureManager::LoadFixtures");
}
[[gnu::weak]] void FixtureManager::LoadFixtures(const std::string&) { PENDING("FixtureManager::LoadFixtures"); }
[[gnu::weak]] FixtureManager::Fixtures FixtureManager::GetAllFixturesForCompetition(CompetitionID)
{
    PENDING("FixtureManager::GetAllFixturesForCompetition");
    return {};
}
[[gnu::weak]] FixtureManager::Fixtures FixtureManager::GetAllFixturesForClub(int)
{
    PENDING("FixtureManager::GetAllFixturesForClub");
    return {};
}
[[gnu::weak]] FixtureManager::Fixtures FixtureManager::GetAllFixturesForClubInCompetition(int, CompetitionID)
{
    PENDING("FixtureManager::GetAllFixturesForClubInCompetition");
    return {};
}
[[gnu::weak]] FixtureManager::Fixtures FixtureManager::GetAllFixturesBetweenClubs(int, int)
{
    PENDING("FixtureManager::GetAllFixturesBetweenClubs");
    return {};
}
[[gnu::weak]] FixtureManager::Fixtures FixtureManager::GetFixturesForClubFromDate(int, Date, bool)
{
    PENDING("FixtureManager::GetFixturesForClubFromDate");
    return {};
}
[[gnu::weak]] FixtureManager::Fixtures FixtureManager::GetFixturesForClubForMonth(Club*, int)
{
    PENDING("FixtureManager::GetFixturesForClubForMonth");
    return {};
}
[[gnu::weak]] FixtureManager::Fixtures FixtureManager::GetLastXFixturesForClub(int, int, bool)
{
    PENDING("FixtureManager::GetLastXFixturesForClub");
    return {};
}
[[gnu::weak]] FixtureManager::Fixtures FixtureManager::GetLastXFixturesForClubAndCompetition(int, CompetitionID, int)
{
    PENDING("FixtureManager::GetLastXFixturesForClubAndCompetition");
    return {};
}
[[gnu::weak]] FixtureManager::Fixtures FixtureManager::GetFixturesFromDate(Date)
{
    PENDING("FixtureManager::GetFixturesFromDate");
    return {};
}
[[gnu::weak]] FixtureManager::Fixtures FixtureManager::GetFixturesForDate(Date)
{
    PENDING("FixtureManager::GetFixturesForDate");
    return {};
}
[[gnu::weak]] FixtureManager::Fixtures FixtureManager::GetFixturesForCompetitionForDate(CompetitionID, Date)
{
    PENDING("FixtureManager::GetFixturesForCompetitionForDate");
    return {};
}
[[gnu::weak]] FixtureManager::Fixtures FixtureManager::GetAllFixturesForMonth(int, int)
{
    PENDING("FixtureManager::GetAllFixturesForMonth");
    return {};
}
[[gnu::weak]] FixtureManager::Fixtures FixtureManager::GetAllFixturesBetweenDates(Date, Date)
{
    PENDING("FixtureManager::GetAllFixturesBetweenDates");
    return {};
}
[[gnu::weak]] FixtureManager::Fixtures FixtureManager::GetAllFixturesForCompetitionBetweenDates(CompetitionID, Date,
                                                                                                Date)
{
    PENDING("FixtureManager::GetAllFixturesForCompetitionBetweenDates");
    return {};
}
[[gnu::weak]] FixtureManager::Fixtures FixtureManager::GetAllFixturesForClubBetweenDates(int, Date, Date)
{
    PENDING("FixtureManager::GetAllFixturesForClubBetweenDates");
    return {};
}
[[gnu::weak]] FixtureManager::Fixtures FixtureManager::GetAllFixturesForClubInCompettionBetweenDates(int, CompetitionID,
                                                                                                     Date, Date)
{
    PENDING("FixtureManager::GetAllFixturesForClubInCompettionBetweenDates");
    return {};
}
[[gnu::weak]] Fixture* FixtureManager::GetFixture(int)
{
    PENDING("FixtureManager::GetFixture");
    return {};
}
[[gnu::weak]] Fixture* FixtureManager::GetNextFixtureForClub(Club*)
{
    PENDING("FixtureManager::GetNextFixtureForClub");
    return {};
}
[[gnu::weak]] Fixture* FixtureManager::GetNextFixtureForClub(int)
{
    PENDING("FixtureManager::GetNextFixtureForClub");
    return {};
}
[[gnu::weak]] Fixture* FixtureManager::GetNextFixtureForClubInCompetition(Club*, CompetitionID)
{
    PENDING("FixtureManager::GetNextFixtureForClubInCompetition");
    return {};
}
[[gnu::weak]] Fixture* FixtureManager::GetFixtureForClubOnDate(Club*, Date)
{
    PENDING("FixtureManager::GetFixtureForClubOnDate");
    return {};
}
[[gnu::weak]] FixtureManager::Fixtures FixtureManager::GetNextTwoFixturesForClub(Club*)
{
    PENDING("FixtureManager::GetNextTwoFixturesForClub");
    return {};
}
[[gnu::weak]] bool FixtureManager::AnyRemainingSeasonFixtures()
{
    PENDING("FixtureManager::AnyRemainingSeasonFixtures");
    return {};
}
[[gnu::weak]] bool FixtureManager::AnyRemainingSeasonFixturesInCompetition(CompetitionID)
{
    PENDING("FixtureManager::AnyRemainingSeasonFixturesInCompetition");
    return {};
}
[[gnu::weak]] bool FixtureManager::AnyRemainingSeasonFixturesForClub(int)
{
    PENDING("FixtureManager::AnyRemainingSeasonFixturesForClub");
    return {};
}
[[gnu::weak]] bool FixtureManager::IsFinalFixtureForClub(Fixture*, int)
{
    PENDING("FixtureManager::IsFinalFixtureForClub");
    return {};
}
[[gnu::weak]] bool FixtureManager::MatchPlayedInLastXDaysForClub(int, int)
{
    PENDING("FixtureManager::MatchPlayedInLastXDaysForClub");
    return {};
}
[[gnu::weak]] void FixtureManager::Reset(bool) { PENDING("FixtureManager::Reset"); }
[[gnu::weak]] Date FixtureManager::GetGameDateFromTargetDate(const TargetDate&)
{
    PENDING("FixtureManager::GetGameDateFromTargetDate");
    return {};
}
[[gnu::weak]] std::vector<TargetDate> FixtureManager::GetTargetDates(CompetitionID)
{
    PENDING("FixtureManager::GetTargetDates");
    return {};
}
[[gnu::weak]] void FixtureManager::AddOccupiedDate(Date, const std::vector<CompetitionID>&)
{
    PENDING("FixtureManager::AddOccupiedDate");
}
[[gnu::weak]] bool FixtureManager::IsDateOccupied(Date, CompetitionID, bool)
{
    PENDING("FixtureManager::IsDateOccupied");
    return {};
}
[[gnu::weak]] int FixtureManager::GetLeagueDuration(int)
{
    PENDING("FixtureManager::GetLeagueDuration");
    return {};
}
[[gnu::weak]] void FixtureManager::GenerateFixtures(bool) { PENDING("FixtureManager::GenerateFixtures"); }
[[gnu::weak]] FixtureManager::Fixtures FixtureManager::GenerateLeagueFixtures()
{
    PENDING("FixtureManager::GenerateLeagueFixtures");
    return {};
}
[[gnu::weak]] void FixtureManager::SendFixtureEmails() { PENDING("FixtureManager::SendFixtureEmails"); }
[[gnu::weak]] FixtureManager::Fixtures FixtureManager::GenerateCopaLiberatoresFixtures()
{
    PENDING("FixtureManager::GenerateCopaLiberatoresFixtures");
    return {};
}
[[gnu::weak]] FixtureManager::Fixtures FixtureManager::GenerateChampionsLeagueFixtures()
{
    PENDING("FixtureManager::GenerateChampionsLeagueFixtures");
    return {};
}
[[gnu::weak]] FixtureManager::Fixtures FixtureManager::GenerateEuropaFixtures()
{
    PENDING("FixtureManager::GenerateEuropaFixtures");
    return {};
}
[[gnu::weak]] FixtureManager::Fixtures FixtureManager::GenerateEuropaConferenceFixtures()
{
    PENDING("FixtureManager::GenerateEuropaConferenceFixtures");
    return {};
}
[[gnu::weak]] FixtureManager::Fixtures FixtureManager::GenerateCupFixtures()
{
    PENDING("FixtureManager::GenerateCupFixtures");
    return {};
}
[[gnu::weak]] FixtureManager::Fixtures FixtureManager::GenerateWinnersCups()
{
    PENDING("FixtureManager::GenerateWinnersCups");
    return {};
}
[[gnu::weak]] FixtureManager::Fixtures FixtureManager::GenerateSuperCups()
{
    PENDING("FixtureManager::GenerateSuperCups");
    return {};
}
[[gnu::weak]] void FixtureManager::GenerateFriendlies(Club*, bool, bool)
{
    PENDING("FixtureManager::GenerateFriendlies");
}
[[gnu::weak]] Fixture* FixtureManager::GeneratePreSeasonStarterFriendlyForMyClub()
{
    PENDING("FixtureManager::GeneratePreSeasonStarterFriendlyForMyClub");
    return {};
}
[[gnu::weak]] void FixtureManager::RescheduleGameIfCupClash(Fixture*, bool)
{
    PENDING("FixtureManager::RescheduleGameIfCupClash");
}
[[gnu::weak]] void FixtureManager::RescheduleMatch(Fixture*, int, int) { PENDING("FixtureManager::RescheduleMatch"); }
[[gnu::weak]] void FixtureManager::CheckNextMonthsFixturesForSundayClashes(Date)
{
    PENDING("FixtureManager::CheckNextMonthsFixturesForSundayClashes");
}

[[gnu::weak]] void League::PopulateLeague(bool) { PENDING("League::PopulateLeague"); }
[[gnu::weak]] void League::ReportMatchResult(Fixture&, bool) { PENDING("League::ReportMatchResult"); }
[[gnu::weak]] void League::Sort() { PENDING("League::Sort"); }
[[gnu::weak]] void League::SetClubRanks() { PENDING("League::SetClubRanks"); }
[[gnu::weak]] void League::AddClub(Club*) { PENDING("League::AddClub"); }
[[gnu::weak]] void League::RemoveClub(Club*) { PENDING("League::RemoveClub"); }
[[gnu::weak]] int League::GetAverageSquadRating() const
{
    PENDING("League::GetAverageSquadRating");
    return {};
}
[[gnu::weak]] std::vector<Player*> League::GetLeaguePlayers() const
{
    PENDING("League::GetLeaguePlayers");
    return {};
}
[[gnu::weak]] void League::CheckForLeagueTableHeadlines(Fixture&) { PENDING("League::CheckForLeagueTableHeadlines"); }
[[gnu::weak]] std::vector<TargetDate> League::GetPlayoffDates() const
{
    PENDING("League::GetPlayoffDates");
    return {};
}
[[gnu::weak]] int League::GetPromotionCount(bool) const
{
    PENDING("League::GetPromotionCount");
    return {};
}
[[gnu::weak]] int League::PromotionPlayoffCount() const
{
    PENDING("League::PromotionPlayoffCount");
    return {};
}
[[gnu::weak]] int League::GetRelegationCount(bool) const
{
    PENDING("League::GetRelegationCount");
    return {};
}
[[gnu::weak]] int League::RelegationPlayoffCount() const
{
    PENDING("League::RelegationPlayoffCount");
    return {};
}
[[gnu::weak]] bool League::HasRelegationPlayoff() const
{
    PENDING("League::HasRelegationPlayoff");
    return {};
}
[[gnu::weak]] Club* League::PromotionPlayoffWinner() const
{
    PENDING("League::PromotionPlayoffWinner");
    return {};
}
[[gnu::weak]] Club* League::RelegationPlayoffLoser() const
{
    PENDING("League::RelegationPlayoffLoser");
    return {};
}
[[gnu::weak]] bool League::GoToExtraTime(const Fixture&)
{
    PENDING("League::GoToExtraTime");
    return {};
}
[[gnu::weak]] RevenueType League::GetRevenueType(const Fixture&)
{
    PENDING("League::GetRevenueType");
    return {};
}
[[gnu::weak]] void League::HandlePromotionRelegation() { PENDING("League::HandlePromotionRelegation"); }
[[gnu::weak]] void League::CheckForCompetitionMessages(int, Fixture&, int, Club*, int)
{
    PENDING("League::CheckForCompetitionMessages");
}
[[gnu::weak]] Staff* League::GetManagerOfTheMonth() const
{
    PENDING("League::GetManagerOfTheMonth");
    return {};
}
[[gnu::weak]] Staff* League::GetManagerOfTheSeason() const
{
    PENDING("League::GetManagerOfTheSeason");
    return {};
}
