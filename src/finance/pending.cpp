// What this folder still owes: each of these answers neutrally until its rule is written, and then goes.

#include "engine/core/pending.h"
#include "squad/morale/morale_manager.h"
#include "squad/squad_controller.h"
#include "world/records/club.h"

[[gnu::weak]] void Club::CheckManagersTacticsStartOfSeason() { PENDING("Club::CheckManagersTacticsStartOfSeason"); }
[[gnu::weak]] void Club::CheckManagersTacticsMidSeason() { PENDING("Club::CheckManagersTacticsMidSeason"); }
[[gnu::weak]] void Club::CarryOutNewManagersInterviewRequests()
{
    PENDING("Club::CarryOutNewManagersInterviewRequests");
}
[[gnu::weak]] void MoraleManager::IncreaseMoraleAfterInvestment(FinanceController::InvestmentType)
{
    PENDING("MoraleManager::IncreaseMoraleAfterInvestment");
}
[[gnu::weak]] bool Club::ForceSellMostValublePlayer(int)
{
    PENDING("Club::ForceSellMostValublePlayer");
    return {};
}
