#include "finance/finance_controller.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "world/records/club.h"

Club::Club()
    : _financeController(std::make_unique<FinanceController>()), _staffController(std::make_unique<StaffController>()),
      _squadController(std::make_unique<SquadController>())
{
}

Club::~Club() = default;

void Club::HardReset() { LeagueInfoUpdated.Clear(); }
