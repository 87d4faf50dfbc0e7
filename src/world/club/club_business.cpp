#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "finance/accounts/available_funds.h"
#include "finance/finance_controller.h"
#include "finance/sponsorship_manager.h"
#include "squad/morale/user_morale_data.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

using engine::Truncate;

namespace
{
/// Above so many fans only a share of the newcomers stays, or of the deserters goes.
struct Damping
{
    int above;
    float share;
};
constexpr Damping kGains[] = {{4'500'000, 0.2f}, {4'000'000, 0.4f}, {3'500'000, 0.6f}, {3'000'000, 0.8f}, {0, 1}};
constexpr Damping kLosses[] = {{4'200'000, 0.6f}, {3'400'000, 0.8f}, {0, 1}};

template <std::size_t Count>
int Damp(int amount, int fanbase, const Damping (&steps)[Count])
{
    const auto step = std::ranges::find_if(steps, [fanbase](const Damping& each) { return fanbase > each.above; });
    return step == std::end(steps) || step->share == 1 ? amount : Truncate(amount * step->share);
}
}

int Club::AdjustFanbase(int amount)
{
    const int before = _fanbase, change = amount > 0 ? Damp(amount, before, kGains) : Damp(amount, before, kLosses);
    _fanbase = std::clamp(before + change, minFanbase, maxFanbase);
    return _fanbase - before;
}

void Club::AdjustFanbaseByPercentage(float amount, bool withDampening)
{
    const int target = Truncate(_fanbase * amount);
    if (withDampening)
        AdjustFanbase(target - _fanbase);
    else
        _fanbase = std::clamp(target, minFanbase, maxFanbase);
}

namespace
{
constexpr float kUsualDesire = 0.0225f;
}

/// The share of the fans that wants a ticket for a home match: good form fills the ground, bad form empties it.
float Club::FanDesire() const
{
    if (_clubID == User()._club)
        return GetFanDesireForPlayerClub(User().GatePrice());
    const float form = 1 + 0.004f * _seasonStats.won + 0.001f * _seasonStats.drawn - 0.005f * _seasonStats.lost;
    return std::clamp(form, 0.85f, 1.05f) * kUsualDesire;
}

/// The user's fans look at the price, in percent of the usual one, and at how much they trust him and his manager.
float Club::GetFanDesireForPlayerClub(int withGatePrice) const
{
    const bool isStep = withGatePrice >= RUDUser::DecreaseMin && withGatePrice <= RUDUser::IncreaseMax;
    const float price = isStep ? (200 - withGatePrice) / 100.0f : 1;
    const UserMoraleData& mood = User().userMoraleData;
    const float trust = 0.8f + 0.0025f * (mood.fansConfidenceInManager + mood.fansConfidenceInYou);
    return kUsualDesire * price * trust * User().userMessageData.GetTicketSalesBoostMultiplier();
}

/// How far the club may overspend, as a fraction: most in July, less in the last weeks of a transfer window.
float Club::GetBudgetMargin() const
{
    const Date today = DateManager::gameDate;
    if (today.Month() == July)
        return 0.2f;
    const float usual = (6 - _boardStyle) * 0.01f + 0.04f;
    const bool windowCloses = (today.Month() == August || today.Month() == January) && today.Day() >= tighterBudgetDay;
    return windowCloses ? usual / 2 : usual;
}

/// Counts the days on which the user's club is over its budget, without the wages that end in June. A check during the
/// day starts the count, only a new day continues it. Nobody counts a chairman's days.
void Club::CheckBudgets(bool newDay)
{
    int& days = User().userMessageData.DaysOverTransferBudget;
    const FinanceController& accounts = *_financeController;
    const float budget = static_cast<float>(accounts.GetTotalWageBudget()) + accounts._transferBudget;
    // A Friday's wages have been paid by its end, and would count as still to come, too.
    const int paidTwice = newDay && DateManager::IsWeeklyProcessDay() ? accounts.GetTotalWageBill(true) : 0;
    const int spend = accounts.GetProjectedAnnualSpend() - paidTwice - WagesOfLeaversAt(*this);
    const bool isOver = (GetBudgetMargin() + 1) * budget < spend;
    if (User().userRole == UserRole::Chairman || !isOver)
        days = 0;
    else if (newDay || days == 0)
        ++days;
}

int Club::GetTakeoverCost(int inTier)
{
    const FinanceController& accounts = *_financeController;
    const float riches = static_cast<float>(accounts._balance) / accounts.GetThreshold() * 5000 / _fanbase;
    return GetTakeoverCost(inTier, accounts._financialHealth, _fanbase, _boardType, riches);
}

int Club::GetTakeoverCost(int tier, int financialHealth, int fanbase, int boardType, float riches)
{
    const float standing = 200'000 / (0.5f * financialHealth + tier);
    const float fans = fanbase / (5.0f * boardType + 20);
    return Truncate(Utils::RoundToIncrement(standing + fans + riches, 5000));
}

/// What the user gets for the club: a fifth of its worth on his first day, all after 480 days, less the costs.
int Club::GetSellClubCost()
{
    const float earned = std::min(User().GetTimeInCurrentJob() / 30.0f * 0.05f + 0.2f, 1.0f);
    return Truncate(Utils::RoundToSignificantFigure(GetTakeoverCost() * 0.7f * earned));
}

/// The user may have sold the name.
std::string Club::GetGroundName() const
{
    const int sponsor = _financeController->GetSponsor(SponsorshipType::NamingRights);
    if (this != MyClub() || sponsor == -1)
        return _ground;
    return Utils::StringFormat(engine::Terms::Get("SponsorStadiumName"), SponsorshipManager::GetSponsorName(sponsor));
}
