#include "presentation/money/money_views.h"

#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "finance/accounts/available_funds.h"
#include "finance/finance_controller.h"
#include "finance/season_projection.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

View::Fact MoneyViews::MoneyFact(std::string_view term, std::int64_t amount)
{
    return {term, Utils::GetFormattedCurrency(amount), amount < 0 ? "bad" : ""};
}

View::Fact MoneyViews::ProfitFact(std::string_view term, std::int64_t amount)
{
    return {term, Utils::GetFormattedCurrency(amount), amount < 0 ? "bad" : "good"};
}

View::Fact MoneyViews::OverdraftFact()
{
    View::Fact fact = MoneyFact("AccountsOverdraft", User().GetOverDraftLimit());
    if (SeasonProjection::WillOverdraftEndFirst())
        fact.text = Utils::StringFormat(engine::Terms::Get("AccountsOverdraftUntil"), fact.text,
                                        Utils::ToDateString(User().overdraftExpiryDate, "d MMMM"));
    return fact;
}

const char* MoneyViews::StyleOfOverspending(const Club& club)
{
    return WagesBeyondBudgetsAt(club) > 0 ? "bad" : "warn";
}

View::Fact MoneyViews::AverageFact(std::string_view term, float amount)
{
    return amount > 0 ? MoneyFact(term, engine::Truncate(amount)) : View::Fact{term, "–"};
}

void MoneyViews::ShowFact(View widget, const View::Fact& fact)
{
    widget["label"].Term(fact.term);
    widget["text"].Text(fact.text).Style(fact.style);
}

void MoneyViews::ShowHealth(View tag, const Club& club)
{
    const FinanceController& accounts = *club._financeController;
    constexpr const char* kTones[] = {"good", "good", "plain", "warn", "bad"};
    const int health = accounts.GetCurrentFinancialHealth();
    tag.Text(accounts.GetFinancialHealthString(health)).Style(Money::Step(kTones, health, "plain"));
}

std::string MoneyViews::Grouped(int number) { return Utils::StringFormat("{0, number, integer}", number); }
