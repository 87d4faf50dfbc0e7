#include "presentation/players/spending_power.h"

#include "transfers/deals/signing_forecast.h"
#include "transfers/deals/talks.h"
#include "world/my_club.h"

void ShowSpendingPower(View facts, SpendingOn whom)
{
    if (!facts.Show(MyClub()).IsShown())
        return;
    const auto aWeek = [](int wages) { return Sentence{"TalksPerWeek", {Cash(wages)}}.Text(); };
    const int funds = Talks::AvailableFunds(), wages = Talks::AvailableWages();
    std::vector<View::Fact> figures = {{"TalksAvailableFunds", Cash(funds), funds <= 0 ? "bad" : ""},
                                       {"TalksAvailableWages", aWeek(wages), wages <= 0 ? "bad" : ""}};
    const bool isForStaff = whom == SpendingOn::Staff;
    if (const int limit = Talks::BoardsWageLimit(isForStaff); wages <= 0 && limit > 0)
        figures.push_back({isForStaff ? "FinanceBoardsStaffLimit" : "FinanceBoardsWageLimit", aWeek(limit)});
    if (const std::optional<int> budget = TransferBudgetOfChairman(); budget && whom == SpendingOn::Player)
        figures.push_back({"RaiseTransferBudgetLeft", Cash(*budget), *budget <= 0 ? "bad" : ""});
    facts.Facts(figures);
}
