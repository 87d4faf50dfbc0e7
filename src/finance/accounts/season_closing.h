#pragma once

class FinanceController;

/// What closing the books adds to the balance of the user's club, and to what it has earned in the season.
struct ClosingSums
{
    int balance = 0, net = 0;
};
/// With average luck, and unless the board builds a stadium.
ClosingSums ForeseeClosing(const FinanceController& accounts);
/// A fifth of what the user leaves of his transfer budget goes into the club.
int GetBoardsPartOfBudget(const FinanceController& accounts);
