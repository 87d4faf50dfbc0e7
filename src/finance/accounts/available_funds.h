#pragma once

class Club;

/// What the user is told he can spend at a club: a chairman the bank balance, and at his own club also the overdraft
/// and what was booked since Friday; anybody else what the budgets leave, or would leave if he took a job there.
int FundsAvailableAt(const Club& club);
