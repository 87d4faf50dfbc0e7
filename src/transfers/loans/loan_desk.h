#pragma once

#include "world/user/user_dealings.h"

class Club;
class Player;

/// How a player has fared at the club that borrowed him.
struct LoanRecord
{
    Player* player = nullptr;
    int games = 0; // of the club, whether he played or not
    int minutes = 0, goals = 0, assists = 0, starPlayerAwards = 0;
    float averageRating = 0; // of the games in which he played

    int PossibleMinutes() const { return games * 90; }
};

/// The user lends his players and takes them back. Offers go by value, since every answer changes their list.
namespace LoanDesk
{
inline constexpr int maxAllowedLoanedOutSeniorPlayers = 6;
inline constexpr int kFewestForMatch = 18; // with fewer to choose from, the best of those away are called back

/// Drops the offers for players who have gone, and gives a price to those that came without one.
std::vector<LoanOffer> OpenOffers();
Date DayOfOffer(const LoanOffer& offer);
Date LastDayToAnswer(const LoanOffer& offer);
bool IsAnyLapsingToday();
/// Those that have waited too long lapse, and the user is told.
void AdvanceDay();
/// As the wage will be booked.
int WageTheyPay(const LoanOffer& offer);
/// As good as the club, which is no promise that he plays.
bool IsUpToTheirLevel(const Player& player, Club& borrower);
/// So that he, or a better man, would be back on the eve of the next match.
bool WouldLeaveTooFew(const LoanOffer& offer);

void Reject(LoanOffer offer);
/// The other manager rings. False when somebody has said no, or the club has no manager; then the offer lapses.
bool Negotiate(LoanOffer offer);
bool Accept(LoanOffer offer);

std::vector<LoanRecord> PlayersOutOnLoan();
/// Not who is sold by his loan.
bool MayReturnEarly(const Player& loanee);
/// A short squad would call him back for this match.
bool CanHelpOut(const Player& loanee, CompetitionID compID);
bool CanRecall(const Player& player);
/// Once the user has confirmed what it costs.
void Recall(Player& player);
}
