/*
 * Marks sponsor slots and boards empty with -1; Initialise then attaches the club.
 */
#include "finance/finance_controller.h"

FinanceController::FinanceController()
{
    _sponsorshipIds.fill(-1);
    _sponsorshipExpiryYears.fill(-1);
    _stadiumAdvertisingIds.fill(-1);
}

void FinanceController::Initialise(Club* club) { _club = club; }
