#pragma once

#include "ui/kit/view.h"

class Club;

/// How every screen shows a club's money.
namespace MoneyViews
{
/// Red when it is owed.
View::Fact MoneyFact(std::string_view term, std::int64_t amount);
/// Green for a profit, red for a loss.
View::Fact ProfitFact(std::string_view term, std::int64_t amount);
/// With its last day, if that comes before the season's.
View::Fact OverdraftFact();
/// For what goes beyond the budgets. Nobody has to save because of wages that end in June.
const char* StyleOfOverspending(const Club& club);
/// An average, with a dash while there is nothing to average.
View::Fact AverageFact(std::string_view term, float amount);
/// For a <fact> or a <stat>.
void ShowFact(View widget, const View::Fact& fact);
/// For a <tag>, or the text of a <fact>.
void ShowHealth(View tag, const Club& club);
/// "12,500"
std::string Grouped(int number);
}
