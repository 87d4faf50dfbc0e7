// What this folder still owes: each of these answers neutrally until its rule is written, and then goes.

#include "engine/core/pending.h"
#include "calendar/date_manager.h"
#include "calendar/game_controller.h"

[[gnu::weak]] void DateManager::AdvanceDate() { PENDING("DateManager::AdvanceDate"); }

[[gnu::weak]] void GameController::Create() { PENDING("GameController::Create"); }
[[gnu::weak]] void GameController::Initialise() { PENDING("GameController::Initialise"); }
[[gnu::weak]] void GameController::Advance() { PENDING("GameController::Advance"); }
[[gnu::weak]] void GameController::HaltAdvance() { PENDING("GameController::HaltAdvance"); }
[[gnu::weak]] void GameController::StartAdvance() { PENDING("GameController::StartAdvance"); }
[[gnu::weak]] void GameController::StopAdvance() { PENDING("GameController::StopAdvance"); }
[[gnu::weak]] engine::Routine GameController::AdvanceDate()
{
    PENDING("GameController::AdvanceDate");
    co_return;
}
[[gnu::weak]] engine::Routine GameController::AdvancementProcess()
{
    PENDING("GameController::AdvancementProcess");
    co_return;
}
[[gnu::weak]] engine::Routine GameController::ProcessTeamFitness(Date)
{
    PENDING("GameController::ProcessTeamFitness");
    co_return;
}
[[gnu::weak]] engine::Routine GameController::ProcessMatches(Date)
{
    PENDING("GameController::ProcessMatches");
    co_return;
}
[[gnu::weak]] engine::Routine GameController::CheckAllLastWeeksFixturesArePlayed(Date)
{
    PENDING("GameController::CheckAllLastWeeksFixturesArePlayed");
    co_return;
}
[[gnu::weak]] engine::Routine GameController::EndOfSeason()
{
    PENDING("GameController::EndOfSeason");
    co_return;
}
[[gnu::weak]] engine::Routine GameController::PrepareNewSeason()
{
    PENDING("GameController::PrepareNewSeason");
    co_return;
}
[[gnu::weak]] void GameController::SeasonContractUpdates() { PENDING("GameController::SeasonContractUpdates"); }
[[gnu::weak]] void GameController::CheckAcademyForFirstTeamPlayers()
{
    PENDING("GameController::CheckAcademyForFirstTeamPlayers");
}
[[gnu::weak]] void GameController::PreventRelegationFromBottomLeague()
{
    PENDING("GameController::PreventRelegationFromBottomLeague");
}
[[gnu::weak]] void GameController::OpenTransferWindow(Date) { PENDING("GameController::OpenTransferWindow"); }
[[gnu::weak]] void GameController::WarnAboutClosingTransferWindow()
{
    PENDING("GameController::WarnAboutClosingTransferWindow");
}
[[gnu::weak]] void GameController::CloseTransferWindow() { PENDING("GameController::CloseTransferWindow"); }
[[gnu::weak]] void GameController::CheckManagersThoughtsOnSummerWindow()
{
    PENDING("GameController::CheckManagersThoughtsOnSummerWindow");
}
[[gnu::weak]] void GameController::CheckManagersThoughtsOnWinterWindow()
{
    PENDING("GameController::CheckManagersThoughtsOnWinterWindow");
}
[[gnu::weak]] void GameController::SendManagerOfTheMonthAndTopScorersEmails(Country, bool)
{
    PENDING("GameController::SendManagerOfTheMonthAndTopScorersEmails");
}
[[gnu::weak]] void GameController::CalculateTeamOfTheWeek(Club*) { PENDING("GameController::CalculateTeamOfTheWeek"); }
[[gnu::weak]] void GameController::CalculateTeamOfTheSeason(Club*)
{
    PENDING("GameController::CalculateTeamOfTheSeason");
}
[[gnu::weak]] void GameController::SetClub(Club*, int, bool, bool, UserRole) { PENDING("GameController::SetClub"); }
[[gnu::weak]] void GameController::CheckForAgentJobOffers() { PENDING("GameController::CheckForAgentJobOffers"); }
[[gnu::weak]] void GameController::CheckForStaffAndPlayerRumours(Date)
{
    PENDING("GameController::CheckForStaffAndPlayerRumours");
}
[[gnu::weak]] void GameController::CheckForTelevisedFixtureTomorrow(Date)
{
    PENDING("GameController::CheckForTelevisedFixtureTomorrow");
}
[[gnu::weak]] void GameController::CheckForLoanRecalls(Date) { PENDING("GameController::CheckForLoanRecalls"); }
[[gnu::weak]] void GameController::CheckOurLoanPlayersGameTime(Club*)
{
    PENDING("GameController::CheckOurLoanPlayersGameTime");
}
