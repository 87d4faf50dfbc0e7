#include "screens/goals/wallet/purchase_coins_pop_up.h"

#include "engine/text/terms.h"
#include "engine/ui/pointer.h"
#include "goals/store/coaching_badge.h"
#include "online/online_service.h"
#include "show/account.h"
#include "world/my_club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
struct Opening
{
    const char* title;
    const char* advice; // after a shortfall
    PurchaseCoinsPopUp::Page page;
};
// By CoinPopUpReason.
constexpr Opening kOpenings[] = {
    {"PURCHASECOINS", nullptr, PurchaseCoinsPopUp::Tokens},
    {"NOTENOUGHCOINS", "WalletShortOfCoins", PurchaseCoinsPopUp::Coins},
    {"NOTENOUGHDPS", "WalletShortOfPoints", PurchaseCoinsPopUp::DirectorPoints},
    {"NOTENOUGHTOKENS", "WalletShortOfTokens", PurchaseCoinsPopUp::DirectorPoints},
    {"PURCHASECOINS", nullptr, PurchaseCoinsPopUp::CoachingBadges},
};
}

void PurchaseCoinsPopUp::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("StartCourse", [this] { OnBuyBadgeWithCoins(); });
    layout.On("FinishCourse", [this] { OnExpediteBadgeWithCashBundles(); });
    layout.On("FreeCoins", [this] {
        Dismiss();
        Show::EarnCoins();
    });
}

void PurchaseCoinsPopUp::Created()
{
    for (engine::Event<>* change :
         {&RUDUser::BalanceChanged, &RUDUser::DPBalanceChanged, &RUDUser::TokensBalanceChanged, &RUDUser::BadgeChanged})
        _listening += change->Subscribe([this] {
            if (!IsShown())
                return;
            RefreshExchanges();
            RefreshBadge();
        });
}

void PurchaseCoinsPopUp::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    RefreshExchanges();
    RefreshBadge();
}

void PurchaseCoinsPopUp::DismissCompleteEvent()
{
    BasePanel::DismissCompleteEvent();
    Show::PurchaseCoinPopUpDismissed.Raise();
}

void PurchaseCoinsPopUp::ShowPurchaseCoins(CoinPopUpReason popUpReason)
{
    SetReason(popUpReason);
    ShowPage(kOpenings[static_cast<int>(popUpReason)].page);
    BringIn();
}

void PurchaseCoinsPopUp::SetReason(CoinPopUpReason reason)
{
    const Opening& opening = kOpenings[static_cast<int>(reason)];
    const View screen = *this;
    screen["popUp"]["title"].Term(opening.title);
    screen["shortfall"].Show(opening.advice != nullptr);
    if (opening.advice)
        screen["advice"].Term(opening.advice);
}

void PurchaseCoinsPopUp::AfterExchange(bool paid, CoinPopUpReason shortfall)
{
    IgnoreDoubleTap();
    if (paid)
        SetReason(CoinPopUpReason::None);
    else
        ShowPurchaseCoins(shortfall);
}

void PurchaseCoinsPopUp::OnBuyTokens(Exchange::Rate rate)
{
    AfterExchange(Exchange::BuyTokens(rate), CoinPopUpReason::NotEnoughCoins);
}

void PurchaseCoinsPopUp::OnBuyCoinsWithCashBundles(Exchange::Rate rate)
{
    AfterExchange(Exchange::BuyCoins(rate), CoinPopUpReason::NotEnoughDP);
}

void PurchaseCoinsPopUp::OnBuyBadgeWithCoins()
{
    AfterExchange(CoachingBadge::StartCourse(), CoinPopUpReason::NotEnoughCoins);
    engine::Pointer::IgnoreHastyClick(); // "Finish now" has come into its place
}

void PurchaseCoinsPopUp::OnExpediteBadgeWithCashBundles()
{
    if (CoachingBadge::FinishCourse())
        Dismiss();
    else
        ShowPurchaseCoins(CoinPopUpReason::NotEnoughDP);
}

/// An offer shows what the user would really get.
void PurchaseCoinsPopUp::RefreshExchanges()
{
    const View screen = *this;
    const int coins = User().GetCoinBalance(), limit = User().GetCoinLimit();
    screen["limit"].Term("WalletCoinsOfLimit", coins, limit).Value(coins, limit);
    screen["boosts"].Show(MyClub() && User().userRole != UserRole::Chairman);
    screen["achievements"].Show(!User().playingAnyClubMode); // there are none at a job that he could simply choose
    screen["offline"].Show(!OnlineService::Get().IsLoggedIn());
    screen["coinOffers"].Rows(Exchange::CoinsForPoints(), [this](View row, Exchange::Rate rate) {
        const int fitting = Exchange::CoinsThatFit(rate.amount);
        row.Term("PlusAmount", fitting > 0 ? fitting : rate.amount);
        row["caption"].Text(fitting == rate.amount ? "" : engine::Terms::Get("WalletAtLimit"));
        row["buy"].DirectorPoints(rate.cost).Usable(fitting > 0).OnClick([=, this] {
            OnBuyCoinsWithCashBundles(rate);
        });
    });
    screen["tokenOffers"].Rows(Exchange::TokensForCoins(), [this](View row, Exchange::Rate rate) {
        row.Term("PlusAmount", rate.amount);
        row["buy"].Coins(rate.cost).OnClick([=, this] { OnBuyTokens(rate); });
    });
}

void PurchaseCoinsPopUp::RefreshBadge()
{
    const View screen = *this;
    const int next = CoachingBadge::Next();
    const bool isStudying = CoachingBadge::IsStudying();
    screen["held"].Text(User().GetCurrentBadgeString());
    screen["course"].Show(next != 0);
    screen["qualified"].Show(next == 0);
    if (next == 0)
        return;

    const int days = CoachingBadge::GetBadgeTrainingTimeInDays(next);
    const int daysLeft = isStudying ? User().userMessageData.daysRemainingUntilBadgeUpgrade : days;
    screen["next"].Text(Staff::GetCoachingStringForLevel(next));
    screen["gain"].Term("PlusAmount", Utils::GetBadgeReputationBoost(next) - Utils::GetBadgeReputationBoost(next - 1));
    screen["study"].Term(daysLeft == 1 ? "BadgeOneDay" : "NumDays", daysLeft).Value(days - daysLeft, days);
    screen["study"]["label"].Term(isStudying ? "BadgeStudyLeft" : "BadgeStudyTime");
    screen["start"].Show(!isStudying).Coins(CoachingBadge::GetBadgeCost(next));
    screen["finish"].Show(isStudying).DirectorPoints(CoachingBadge::GetExpediteBadgeCost(next));
}
