#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "finance/finance_controller.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
int FirstWage(const Player& player, Club* club)
{
    return engine::Truncate(Utils::RoundToSignificantFigure(player.GetWageEstimateForClub(club, true)));
}

/// No club starts with people for whom it has no facilities.
void DismissUnneededStaff(StaffController& staff)
{
    const std::pair<StaffType, bool> seats[] = {
        {StaffType::YouthScout, staff.AreFacilitiesGoodEnoughForYouthScout()},
        {StaffType::OverseasScout, staff.AreFacilitiesGoodEnoughForOverseasScout()},
        {StaffType::U23Manager, staff.CanHireU23Manager()},
    };
    for (const auto& [role, isNeeded] : seats)
        if (Staff* member = staff.GetStaffMember(role); member && !isNeeded)
            staff.Fire(member, {.withSeverance = member->RetirementRoll()});
}
}

/// After loading: the club finds its people. In a new game it also plans its first budgets and wages.
void Club::Initialise(bool newGame)
{
    if (_initialised)
    {
        engine::Log::Warning("Squad already initialised");
        return;
    }
    _staffController->Initialise(this);
    _financeController->Initialise(this);
    _squadController->Initialise(this);
    if (newGame)
    {
        _financeController->CalculateBudgets(BudgetsFor::NewSeason);
        _lastTier = _tier;
        for (Player* player : _squadController->_allPlayers)
            player->SetWage(FirstWage(*player, this));
        _staffController->InitialiseWages();
        _squadController->DetermineRetirees();
        DismissUnneededStaff(*_staffController);
    }
    _initialised = true;
    _stadiumLevel = std::min<std::int8_t>(_stadiumLevel, maxStadiumLevel);
}

/// Of a player on loan the listed value remembers the wage at his own club. That club must be initialised.
void Club::InitialiseLoanedOutWagesAfterAllClubsInit(bool newGame)
{
    if (!newGame)
        return;
    for (Player* player : _squadController->_allPlayers)
        if (Club* owner = player->LoanOwner())
            player->_listedValue = FirstWage(*player, owner);
}

void Club::PostInitialisation() { _squadController->ReregisterLoans(); }
