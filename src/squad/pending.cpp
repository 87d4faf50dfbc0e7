// What this folder still owes: each of these answers neutrally until its rule is written, and then goes.

#include "engine/core/pending.h"
#include "squad/injury_data.h"
#include "squad/morale/morale_manager.h"
#include "squad/morale/user_morale_data.h"
#include "squad/squad_controller.h"
#include "squad/youth/youth_manager.h"
#include "world/records/club.h"

[[gnu::weak]] void MoraleManager::AdvanceDay() { PENDING("MoraleManager::AdvanceDay"); }
[[gnu::weak]] void MoraleManager::UpdateMoraleBoardReview() { PENDING("MoraleManager::UpdateMoraleBoardReview"); }
[[gnu::weak]] void MoraleManager::UpdateMoraleBiWeekly() { PENDING("MoraleManager::UpdateMoraleBiWeekly"); }
[[gnu::weak]] void MoraleManager::UpdateMoraleAfterSeasonFinish()
{
    PENDING("MoraleManager::UpdateMoraleAfterSeasonFinish");
}
[[gnu::weak]] void MoraleManager::ResetAllPlayersMorale(Club*) { PENDING("MoraleManager::ResetAllPlayersMorale"); }
[[gnu::weak]] void MoraleManager::UpdateFansConfidenceInYou(float)
{
    PENDING("MoraleManager::UpdateFansConfidenceInYou");
}
[[gnu::weak]] void MoraleManager::UpdateBoardConfidenceInYou(float)
{
    PENDING("MoraleManager::UpdateBoardConfidenceInYou");
}
[[gnu::weak]] void MoraleManager::UpdateFansConfidenceInManager(float)
{
    PENDING("MoraleManager::UpdateFansConfidenceInManager");
}
[[gnu::weak]] void MoraleManager::UpdateBoardConfidenceInManager(float)
{
    PENDING("MoraleManager::UpdateBoardConfidenceInManager");
}
[[gnu::weak]] void MoraleManager::UpdateConfidenceImmediatlyAfterWinningCompetition()
{
    PENDING("MoraleManager::UpdateConfidenceImmediatlyAfterWinningCompetition");
}
[[gnu::weak]] void MoraleManager::UpdateConfidenceImmediatlyAfterPromotion()
{
    PENDING("MoraleManager::UpdateConfidenceImmediatlyAfterPromotion");
}
[[gnu::weak]] void MoraleManager::AdjustAllPlayersMoraleByPrecentage(Club*, float)
{
    PENDING("MoraleManager::AdjustAllPlayersMoraleByPrecentage");
}
[[gnu::weak]] void MoraleManager::AdjustAllStaffMoraleByPercentage(Club*, float)
{
    PENDING("MoraleManager::AdjustAllStaffMoraleByPercentage");
}
[[gnu::weak]] void MoraleManager::AdjustStaffMoraleByPercentage(Club*, StaffType, float)
{
    PENDING("MoraleManager::AdjustStaffMoraleByPercentage");
}
[[gnu::weak]] void MoraleManager::UpdateMoraleAfterHiringPlayer(Player*)
{
    PENDING("MoraleManager::UpdateMoraleAfterHiringPlayer");
}
[[gnu::weak]] void MoraleManager::UpdateMoraleAfterLosingPlayer(Player*)
{
    PENDING("MoraleManager::UpdateMoraleAfterLosingPlayer");
}
[[gnu::weak]] void MoraleManager::UpdatePlayerMoraleAfterRefusedTransferOrContract(Player*)
{
    PENDING("MoraleManager::UpdatePlayerMoraleAfterRefusedTransferOrContract");
}
[[gnu::weak]] void MoraleManager::UpdateStaffMoraleAfterTrainingComplete(Staff*)
{
    PENDING("MoraleManager::UpdateStaffMoraleAfterTrainingComplete");
}
[[gnu::weak]] void MoraleManager::UpdateStaffMoraleAfterRefusedTransferOrContract(Staff*)
{
    PENDING("MoraleManager::UpdateStaffMoraleAfterRefusedTransferOrContract");
}
[[gnu::weak]] void MoraleManager::UpdateMoraleAfterHiringStaff(Staff*)
{
    PENDING("MoraleManager::UpdateMoraleAfterHiringStaff");
}
[[gnu::weak]] void MoraleManager::UpdateMoraleAfterHiringManager()
{
    PENDING("MoraleManager::UpdateMoraleAfterHiringManager");
}
[[gnu::weak]] void MoraleManager::UpdateMoraleAfterLosingStaff(Staff*, bool)
{
    PENDING("MoraleManager::UpdateMoraleAfterLosingStaff");
}
[[gnu::weak]] void MoraleManager::UpdateMoraleAfterSackingManager(bool, int, bool)
{
    PENDING("MoraleManager::UpdateMoraleAfterSackingManager");
}

[[gnu::weak]] int SquadController::GenerateYouthToFillSearchRequests()
{
    PENDING("SquadController::GenerateYouthToFillSearchRequests");
    return {};
}
[[gnu::weak]] void SquadController::TransferWindowUpdate(WindowState)
{
    PENDING("SquadController::TransferWindowUpdate");
}
[[gnu::weak]] void SquadController::PositionFilled(PlayingPosition) { PENDING("SquadController::PositionFilled"); }

[[gnu::weak]] void UserMoraleData::ResetConfidenceForNewJob() { PENDING("UserMoraleData::ResetConfidenceForNewJob"); }

[[gnu::weak]] void Club::CheckAgentRecommendations(Date) { PENDING("Club::CheckAgentRecommendations"); }
[[gnu::weak]] void Club::FindLoanTargetsForProspects() { PENDING("Club::FindLoanTargetsForProspects"); }
[[gnu::weak]] void Club::TransferWindowOpenCheckSquad() { PENDING("Club::TransferWindowOpenCheckSquad"); }
[[gnu::weak]] void Club::TransferWindowOpenCheckManagersThoughts()
{
    PENDING("Club::TransferWindowOpenCheckManagersThoughts");
}
[[gnu::weak]] FormationID Club::GetDefensiveFormation() const
{
    PENDING("Club::GetDefensiveFormation");
    return FormationID::Preset_442;
}
