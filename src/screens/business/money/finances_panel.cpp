#include "screens/business/money/finances_panel.h"

#include "engine/core/numbers.h"
#include "finance/accounts/running_costs.h"
#include "finance/fans/ticket_office.h"
#include "finance/season_projection.h"
#include "presentation/money/money_views.h"
#include "presentation/players/spending_power.h"
#include "screens/business/business_views.h"
#include "screens/business/money/account_lines.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

using MoneyViews::MoneyFact;
using MoneyViews::ProfitFact;

namespace
{
/// The accounts of a club that the user founded this season hold the figures of the one whose place it took.
bool HasLastSeason()
{
    const RUDUser& user = User();
    const auto isOfThisClub = [&](const ClubRecord& spell) { return spell._clubID == user.CustomClub; };
    return !MyClub()->IsCustomClub() || user.GetTimeInCurrentJob() >= DateManager::dayIndex ||
           std::ranges::any_of(user._playerClubRecords, isOfThisClub);
}

/// <season-figure>. Only more than last season counts as up.
void ShowAgainstLastSeason(View figure, const View::Fact& fact, int now, std::optional<int> before,
                           std::string (*write)(std::int64_t) = Utils::GetFormattedCurrency)
{
    if (!HasLastSeason())
        before.reset();
    MoneyViews::ShowFact(figure, fact);
    figure["before"].Show(before.has_value()).Term("PreviousYearAmount", write(before.value_or(0)));
    figure["trend"].Show(before.has_value()).Value(now > before ? 1 : -1);
}

/// Television is compared by the season's contract, not by what has been paid of it; live matches may bring in more.
int SeasonsFigure(const FinanceController& accounts, const AccountLine& line)
{
    return line.season == Of<&FinanceController::_netTVIncome>
               ? std::max(engine::Truncate(accounts._tvMoney), accounts._netTVIncome)
               : line.season(accounts);
}

/// <money-bars>: the largest first, and none for what has never been more than nothing.
void ShowBars(View bars, const FinanceController& accounts, std::span<const AccountLine> lines)
{
    struct Amount
    {
        const char* term;
        int now;
        std::optional<int> before;
    };
    std::vector<Amount> amounts;
    int largest = 1;
    for (const AccountLine& line : lines)
    {
        const Amount amount{line.season == Of<&FinanceController::_netTVIncome> ? "AccountsTVContract" : line.term,
                            SeasonsFigure(accounts, line),
                            line.lastSeason && HasLastSeason() ? std::optional(line.lastSeason(accounts))
                                                               : std::nullopt};
        largest = std::max({largest, amount.now, amount.before.value_or(0)});
        if (amount.now != 0 || amount.before > 0)
            amounts.push_back(amount);
    }
    std::ranges::stable_sort(amounts, std::greater(), &Amount::now);
    bars.Rows(amounts, [largest](View row, const Amount& amount) {
        ShowAgainstLastSeason(row["figure"], MoneyFact(amount.term, amount.now), amount.now, amount.before);
        row["now"].Value(amount.now, largest);
        row["then"].Show(amount.before.has_value()).Value(amount.before.value_or(0), largest);
    });
}

/// The board lets wages run beyond their budget, so the bill stands beside what may be added to it. A chairman's limits
/// lie at his bank.
void ShowMeans(View screen, const FinanceController& accounts)
{
    ShowSpendingPower(screen["available"]);
    const View::Fact fairPlay{"FinancesFairPlay", engine::PerCent(accounts.GetFinancialFairPlay())};
    if (User().userRole == UserRole::Chairman)
        screen["means"].Facts(
            {MoneyFact("AccountsPending", PendingAfterRunningCosts(accounts)), MoneyViews::OverdraftFact(), fairPlay});
    else
        screen["means"].Facts({MoneyFact("JobsWageBill", accounts.GetTotalWageBill(true)), fairPlay});
}

/// Without what has never been more than nothing.
void ShowLedger(View card, const FinanceController& accounts, std::span<const AccountLine> all)
{
    int week = 0, season = 0;
    std::vector<AccountLine> lines;
    for (const AccountLine& line : all)
    {
        Money::Add(week, line.lastWeek(accounts));
        Money::Add(season, line.season(accounts));
        if (line.lastWeek(accounts) != 0 || line.season(accounts) != 0)
            lines.push_back(line);
    }
    const int count = static_cast<int>(lines.size());
    card.Repeat(count + 1, [&](View row, int index) {
        const bool isTotal = index == count;
        const char* style = isTotal ? "strong plain" : "";
        row["line"].Term(isTotal ? "AccountsTotal" : lines[index].term).Style(style);
        row["week"].Money(isTotal ? week : lines[index].lastWeek(accounts)).Style(style);
        row["season"].Money(isTotal ? season : lines[index].season(accounts)).Style(style);
    });
}
}

void FinancesPanel::Fill(View screen, Club& club)
{
    using enum BusinessViews::Judge;
    const FinanceController& accounts = *club._financeController;
    const bool isChairman = User().userRole == UserRole::Chairman;
    MoneyViews::ShowFact(screen["balance"], MoneyFact("JobsBankBalance", accounts._balance));
    MoneyViews::ShowHealth(screen["health"], club);
    ShowMeans(screen, accounts);

    const int net = accounts.GetAnnualNet(), revenue = accounts.GetAnnualRevenue();
    const int dealings = accounts.GetTransferProfitLoss(), crowds = accounts._thisYearsHomeAttendance;
    ShowAgainstLastSeason(screen["net"], ProfitFact("AccountsProfit", net), net, accounts._lastYearsNet);
    ShowAgainstLastSeason(screen["revenue"], MoneyFact("FinancesRevenue", revenue), revenue,
                          accounts._lastYearsRevenue);
    ShowAgainstLastSeason(screen["dealings"], MoneyFact("FinancesDealings", dealings), dealings,
                          accounts._lastYearsTransferProfit);
    screen["dealings"]["before"].Term("PreviousYearBeforeAgents",
                                      Utils::GetFormattedCurrency(accounts._lastYearsTransferProfit));
    ShowAgainstLastSeason(screen["crowds"], {"FinancesAttendance", MoneyViews::Grouped(crowds)}, crowds,
                          accounts._lastYearsHomeAttendance,
                          [](std::int64_t fans) { return MoneyViews::Grouped(Money::Held(fans)); });
    ShowBars(screen["income"], accounts, kIncomeLines);
    ShowBars(screen["costs"], accounts, kCostLines);

    BusinessViews::ShowTickets(screen["tickets"], TicketOffice::Of(club));
    screen["gate"].Facts({MoneyFact("Average Ticket Price", BusinessViews::TicketPrice()),
                          MoneyViews::AverageFact("MatchDayGate", accounts.GetGateReceiptsPerGame()),
                          {"JobsFanbase", MoneyViews::Grouped(club._fanbase)}});
    BusinessViews::ShowConfidence(screen["confidence"], club,
                                  {isChairman ? BoardOfFinances : BoardOfUser, FansOfManager});
    screen["ticketPrice"].Show(TicketOffice::IsPriceUnderReview());
}

void FinancialBreakdown_Panel::Bind(engine::Binder& layout)
{
    BusinessPanel::Bind(layout);
    layout.On("Period", [this] { RefreshPanel(); });
}

void FinancialBreakdown_Panel::Fill(View screen, Club& club)
{
    const FinanceController& accounts = *club._financeController;
    screen.Mode(screen["period"].Chosen() == 1 ? "week" : "season");
    ShowLedger(screen["income"], accounts, kIncomeLines);
    ShowLedger(screen["costs"], accounts, kCostLines);
    screen["runningHint"].Term("AccountsRunningHint",
                               engine::PerCent(100.0 / accounts.GetOperatingCostsScalar(), "0.#"));

    const int change = accounts.GetLastWeekNet();
    const int trading = Money::Less(Money::Sum(change, accounts._lwLoanRepayments), accounts._lwLoansReceived);
    screen["lastWeek"].Facts({MoneyFact("AccountsOpening", Money::Less(accounts._balance, change)),
                              ProfitFact("AccountsProfit", trading),
                              MoneyFact("AccountsLoansReceived", accounts._lwLoansReceived),
                              MoneyFact("AccountsLoansRepaid", accounts._lwLoanRepayments),
                              MoneyFact("AccountsClosing", accounts._balance)});

    const SeasonProjection projection = SeasonProjection::Of(club);
    std::vector facts = {MoneyFact("AccountsBalanceToday", accounts._balance),
                         MoneyFact("AccountsPending", PendingAfterRunningCosts(accounts)),
                         ProfitFact("AccountsProfitSoFar", accounts.GetAnnualNet()),
                         ProfitFact("AccountsProjectedProfit", projection.Profit()),
                         MoneyFact("AccountsRepaymentsDue", projection.loanRepayments)};
    const bool answersToBank = User().userRole == UserRole::Chairman;
    if (answersToBank)
        facts.push_back(MoneyViews::OverdraftFact());
    screen["projection"].Facts(facts);
    MoneyViews::ShowFact(screen["closing"], MoneyFact("AccountsProjectedBalance", projection.closingBalance));
    screen["warning"].Show(answersToBank && projection.WillExceedOverdraft());
}
