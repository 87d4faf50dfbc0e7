#pragma once

#include <optional>

class Club;
class Player;

/// What the user is told he can spend at a club: a chairman the bank balance, and at his own club also the overdraft
/// and what was booked since Friday; anybody else what the budgets leave, or would leave if he took a job there.
int FundsAvailableAt(const Club& club);
/// What the budgets leave, or would leave, whoever does a job there for its owner. So would a chairman who applied.
int FundsOfPostAt(const Club& club);
/// The weekly wage bill, as it is or as it would be if he took a job there.
int WeeklyWagesAt(const Club& club);
/// What the weekly wages would rise by on the day on which he takes a job there.
int WeeklyRiseForUser(const Club& club);
/// What the club would book a week for the user himself, in money, whatever coins he gets.
int UsersPayAt(const Club& club);
/// The weekly wages that the season's budget still allows. With wages up to this the season keeps within it.
int WeeklyWageBudgetAt(const Club& club);
/// The weekly wages that this sum pays for a year, with their share of the bonus that the user promised his squad.
/// Contracts run for years: what a budget has left over in a season's last weeks must not pass for wages.
int WeeklyWagesFrom(const Club& club, int sum);
/// The season's wages of those whose contracts end before it does: the budgets still set them aside.
int WagesOfLeaversAt(const Club& club, const Player* whoStays = nullptr);
/// What the season's wages leave of the budgets, without those whose contracts end before it does and with the staff on
/// their new division's pay.
int LeftBesideWagesAt(const Club& club);
int WagesBeyondBudgetsAt(const Club& club);
/// Whether the board has anything more to give. A small rise is lost in rounding.
bool CouldBudgetsRise(const Club& club);
/// What reaches the user's funds of a fee that is paid in the next season, before anybody else is sold.
int ReinvestedPartNextSeason(const Club& club, int fee);
/// The season's sales from which on the board keeps most of each fee; none unless two such fees would reach them, or
/// when it already does.
std::optional<int> SalesBeforeBoardKeepsMore(const Club& club, int fee);
