/*
 * Lists the wallet's screens for the catalogue, with balances and a diary that put them into a
 * known state, and connects them to the requests that open them. FillWallet and ClearTheWeek serve
 * twice, as set-up for screens and as steps that can be called by name. A press on the wallet
 * opens the coin shop through OpenWallet, as does the shop's first set-up.
 */
#include "ui/panels/catalogue.h"
#include "calendar/diary/diary_manager.h"
#include "screens/goals/wallet/not_enough_funds_pop_up.h"
#include "screens/goals/wallet/purchase_coins_pop_up.h"
#include "screens/goals/wallet/purchase_popup.h"
#include "screens/goals/wallet/upgrades_panel.h"
#include "show/business.h"
#include "ui/kit/pages/wallet.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

#include <sstream>

/// "COINS POINTS TOKENS"
static void FillWallet(const std::string& balances)
{
    // "120 3 0" gives 120 coins, 3 points and no tokens. The fields are written directly, so the
    // event has to be raised by hand for its listeners.
    std::istringstream(balances) >> User()._coins >> User()._directorsPoints >> User()._tokens;
    RUDUser::BalanceChanged.Raise();
}

/// Nothing stands in the way of a camp today.
static void ClearTheWeek(const std::string&)
{
    // Eleven days, from four before today to six after; days without an entry are passed over.
    for (int day = -4; day < 7; ++day)
        if (DiaryEntry* entry = User().diary.GetDaysEvent(DateManager::gameDate.AddDays(day)))
            entry->Replan(DiaryEvent::none, -1);
}

static void OpenWallet()
{
    // There may be no such panel to get, and then the press does nothing.
    if (auto* popUp = PanelManager::Get<PurchaseCoinsPopUp>())
    {
        popUp->ShowPurchaseCoins(CoinPopUpReason::None);
        popUp->ShowPage(PurchaseCoinsPopUp::Coins);
    }
}

static void ListWallet(Catalogue& area)
{
    using enum CoinPopUpReason;
    using enum StoreManager::PurchaseID;
    const auto because = [](CoinPopUpReason reason) { return [=](auto& popUp) { popUp.ShowPurchaseCoins(reason); }; };
    const auto offering = [](StoreManager::PurchaseID kind) {
        return [=](auto& popUp) { popUp.SetPurchaseType(kind); };
    };
    // The coin shop is listed for four scenes, the other screens here for the hub alone.
    constexpr Scenes kWhereHeSpends = {SceneID::Hub, SceneID::MatchDay, SceneID::Stadium, SceneID::UserCreation};

    // clang-format off
    area.Screen<PurchaseCoinsPopUp>(Layer::Coins, kWhereHeSpends)
        .Before([] { FillWallet("30000 12 4"); User().currentBadge = 2; }).SetUp([](auto&) { OpenWallet(); })
        .Variant("coins").Before([] { FillWallet("120 3 0"); }).SetUp(because(NotEnoughCoins))
        .Variant("points").SetUp(because(NotEnoughDP))
        .Variant("tokens").SetUp(because(None))
        .Variant("full").Before([] { FillWallet("250000 120 51"); })
        .Variant("badge").SetUp(because(UpgradeBadge))
        .Variant("studying").SetUp(because(UpgradeBadge)).Then("tap #start");
    area.Screen<PurchasePopup>(Layer::PopUp, SceneID::Hub)
        .Before([] { FillWallet("30000 12 4"); }).SetUp(offering(LuxuryRetreat))
        .Variant("trip").SetUp(offering(ManagerAwayTrip))
        .Variant("investor").SetUp(offering(BillionaireInvestment));
    area.Screen<UpgradesPanel>(Layer::Main, SceneID::Hub)
        .Before([] { FillWallet("30000 12 4"); ClearTheWeek({}); })
        .Variant("running").Before([] {
            // Starts a spa day and both boosts, so that the panel has upgrades under way to show.
            User().diary.SetTodaysEvent(DiaryEvent::spaDay, -1);
            User().userMessageData.OnPurchaseClubRepBoost();
            User().userMessageData.OnPurchaseTicketSalesBoost();
        });
    // clang-format on
    area.Screen<NotEnoughFundsPopUp>(Layer::PopUp, SceneID::Hub);
    area.Widget<PurchasePopup_Button>();

    area.Answer(Show::BuyCoins, &PurchaseCoinsPopUp::ShowPurchaseCoins);
    area.Answer(Show::Purchase, &PurchasePopup::SetPurchaseType);
    area.Answer<UpgradesPanel>(Show::Upgrades);
    area.Answer<NotEnoughFundsPopUp>(Show::NotEnoughFunds);
    // Static, so that the subscription outlives this function and is made only once.
    static const engine::Subscription pressed = kit::Wallet::Pressed.Subscribe(OpenWallet);

    area.Step("wallet", FillWallet);
    area.Step("clear-the-week", ClearTheWeek);
}
static const Catalogue::Entry kWallet("goals/wallet", ListWallet);
