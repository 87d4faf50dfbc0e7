#pragma once

class FinanceController;

/// What of this income goes into running the club.
int RunningCostsOf(const FinanceController& accounts, int income);
/// Once the season's dealings have made a fortune, with this fee, running the club takes a share of each.
bool IsSaleLevied(const FinanceController& accounts, int fee = 0);
/// Between these, of a fee.
inline constexpr float kLeastLevy = 0.05f, kHighestLevy = 0.1f;
/// What Friday will really add to the balance, or take from it, of what was booked since the last one.
int PendingAfterRunningCosts(const FinanceController& accounts);
/// What was gained since Friday counts at once, and a bank's loan in any case: a sale pays a debt on the same day. What
/// was lost counts on Friday.
int BalanceToday(const FinanceController& accounts);

/// What the operating costs of the user's club hold beyond the running of it: the accounts know only their sum. Named
/// as there: tw is this week, lw last week, net the season.
struct ExtraCosts
{
    static constexpr const char* kJsonType = "ExtraCosts";

    int twBuilding = 0;
    int lwBuilding = 0;
    int netBuilding = 0;
    int lwOther = 0; // trips, fines and the like
    int netOther = 0;
    int seasonTickets = 0; // what they were sold for
    int seatsGranted = 0;  // what the board has added to the transfer budget for more seats

    static ExtraCosts& OfUsersClub();
    /// Beside the budgets.
    static void PayBuilders(int amount);
    /// Of the week that is being settled.
    static void Settle(int all);
    static void StartNewSeason();
    /// Of those sold before the user came only the number is known.
    static void EstimateSeasonTickets(const FinanceController& accounts);
    /// Where a save kept nothing of it, one only knows what the season's income doesn't explain, but for the pence of
    /// each week. Some that kept the rest lack the season tickets.
    static void CompleteOlderSave();

    template <class Archive>
    void JsonFields(Archive& io);
};
