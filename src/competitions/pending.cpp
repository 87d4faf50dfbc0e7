// What this folder still owes: each of these answers neutrally until its rule is written, and then goes.

#include "engine/core/pending.h"
#include "competitions/champions_league.h"
#include "competitions/competition_history_manager.h"
#include "competitions/competition_manager.h"
#include "competitions/continental_competition.h"
#include "competitions/copa_libertadores.h"
#include "competitions/cup_data.h"
#include "competitions/europa_conf.h"
#include "competitions/europa_league.h"
#include "competitions/fixture_manager.h"
#include "competitions/league.h"
#include "competitions/one_match_competitions.h"
#include "world/user/rud_user.h"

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

[[gnu::weak]] void CompetitionManager::CheckInternationalSchedule(Date)
{
    PENDING("CompetitionManager::CheckInternationalSchedule");
}
[[gnu::weak]] void CompetitionManager::StartInternationalBreakForAllNations()
{
    PENDING("CompetitionManager::StartInternationalBreakForAllNations");
}
[[gnu::weak]] void CompetitionManager::EndInternationalBreakForAllNations(InternationalType)
{
    PENDING("CompetitionManager::EndInternationalBreakForAllNations");
}
[[gnu::weak]] void CompetitionManager::EndInternationalBreakForEuroChampionships()
{
    PENDING("CompetitionManager::EndInternationalBreakForEuroChampionships");
}
[[gnu::weak]] void CompetitionManager::EndInternationalBreakForAfricanCupNations()
{
    PENDING("CompetitionManager::EndInternationalBreakForAfricanCupNations");
}
[[gnu::weak]] void CompetitionManager::EndInternationalBreakForCopaAmerica()
{
    PENDING("CompetitionManager::EndInternationalBreakForCopaAmerica");
}
[[gnu::weak]] void CompetitionManager::EndInternationalBreakForNation(Country)
{
    PENDING("CompetitionManager::EndInternationalBreakForNation");
}
[[gnu::weak]] void CompetitionManager::ReturnInternationalPlayersAndCheckInjures(InternationalType)
{
    PENDING("CompetitionManager::ReturnInternationalPlayersAndCheckInjures");
}
[[gnu::weak]] void CompetitionManager::ForceEndAllInternationals()
{
    PENDING("CompetitionManager::ForceEndAllInternationals");
}
[[gnu::weak]] void CompetitionManager::SelectInternationalSquad(Country, InternationalType, bool)
{
    PENDING("CompetitionManager::SelectInternationalSquad");
}
[[gnu::weak]] void CompetitionManager::SelectInternationalPlayersForPosition(const std::vector<Player*>&, PlayerRole,
                                                                             InternationalType, bool)
{
    PENDING("CompetitionManager::SelectInternationalPlayersForPosition");
}
[[gnu::weak]] std::vector<Player*> CompetitionManager::GetOrderedEligiblePlayersForPosition(const std::vector<Player*>&,
                                                                                            PlayingPosition, int, bool,
                                                                                            PlayingPosition)
{
    PENDING("CompetitionManager::GetOrderedEligiblePlayersForPosition");
    return {};
}
[[gnu::weak]] void CompetitionManager::CheckInternationalSquadForOutliers(const std::vector<Player*>&,
                                                                          InternationalType, bool)
{
    PENDING("CompetitionManager::CheckInternationalSquadForOutliers");
}
[[gnu::weak]] std::string CompetitionManager::GetSquadStringForPositionFromPlayerList(const std::vector<Player*>&,
                                                                                      PlayerRole)
{
    PENDING("CompetitionManager::GetSquadStringForPositionFromPlayerList");
    return {};
}
[[gnu::weak]] std::string CompetitionManager::GetSquadStringFromPlayerList(const std::vector<Player*>&)
{
    PENDING("CompetitionManager::GetSquadStringFromPlayerList");
    return {};
}
[[gnu::weak]] void CompetitionManager::SendSquadEmail(Country, InternationalType)
{
    PENDING("CompetitionManager::SendSquadEmail");
}
[[gnu::weak]] void CompetitionManager::CheckForInternationalCallUpsForTournament(InternationalType)
{
    PENDING("CompetitionManager::CheckForInternationalCallUpsForTournament");
}
[[gnu::weak]] void CompetitionManager::SelectWorldCupQualifiers()
{
    PENDING("CompetitionManager::SelectWorldCupQualifiers");
}
[[gnu::weak]] void CompetitionManager::SelectEuropeanChampsQualifiers()
{
    PENDING("CompetitionManager::SelectEuropeanChampsQualifiers");
}
[[gnu::weak]] void CompetitionManager::SelectCopaAmericaQualifiers()
{
    PENDING("CompetitionManager::SelectCopaAmericaQualifiers");
}
[[gnu::weak]] void CompetitionManager::SelectAfricanCupOfNationsQualifiers()
{
    PENDING("CompetitionManager::SelectAfricanCupOfNationsQualifiers");
}
[[gnu::weak]] void CompetitionManager::StartWorldCup() { PENDING("CompetitionManager::StartWorldCup"); }
[[gnu::weak]] void CompetitionManager::StartEuropeanChamps() { PENDING("CompetitionManager::StartEuropeanChamps"); }
[[gnu::weak]] void CompetitionManager::StartCopaAmerica() { PENDING("CompetitionManager::StartCopaAmerica"); }
[[gnu::weak]] void CompetitionManager::StartAfricanCupOfNations()
{
    PENDING("CompetitionManager::StartAfricanCupOfNations");
}
[[gnu::weak]] void CompetitionManager::EndWorldCup() { PENDING("CompetitionManager::EndWorldCup"); }
[[gnu::weak]] void CompetitionManager::EndEuropeanChamps() { PENDING("CompetitionManager::EndEuropeanChamps"); }
[[gnu::weak]] void CompetitionManager::EndCopaAmerica() { PENDING("CompetitionManager::EndCopaAmerica"); }
[[gnu::weak]] void CompetitionManager::EndAfricanCupOfNations()
{
    PENDING("CompetitionManager::EndAfricanCupOfNations");
}
