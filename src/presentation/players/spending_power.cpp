#include "presentation/players/spending_power.h"

#include "transfers/deals/talks.h"
#include "world/my_club.h"

void ShowSpendingPower(View facts, bool onStaff)
{
    if (!facts.Show(MyClub()).IsShown())
        return;
    const int funds = Talks::AvailableFunds(), wages = Talks::AvailableWages(onStaff);
    facts.Facts({{"TalksAvailableFunds", Cash(funds), funds <= 0 ? "bad" : ""},
                 {"TalksAvailableWages", Sentence{"TalksPerWeek", {Cash(wages)}}.Text(), wages <= 0 ? "bad" : ""}});
}
