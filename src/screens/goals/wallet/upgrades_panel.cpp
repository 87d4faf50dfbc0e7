#include "screens/goals/wallet/upgrades_panel.h"

#include "calendar/diary/diary_manager.h"
#include "engine/text/terms.h"
#include "goals/store/upgrades.h"
#include "screens/goals/wallet/purchase_popup.h"
#include "show/account.h"
#include "show/business.h"
#include "ui/kit/view.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

void UpgradesPanel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Invest", std::cref(Show::RaiseFinance));
    layout.On("FreeCoins", std::cref(Show::EarnCoins));
}

void UpgradesPanel::Created()
{
    for (engine::Event<>* change :
         {&DiaryManager::DiaryChanged, &StoreManager::PurchaseMade, &RUDUser::ReputationChanged})
        _listening += change->Subscribe([this] {
            if (IsShown())
                RefreshButtons();
        });
}

void UpgradesPanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (calledByManager)
        RefreshButtons();
}

void UpgradesPanel::RefreshButtons()
{
    const View screen = *this;
    const std::vector<StoreManager::PurchaseID> offers = Upgrades::OnOfferToday();
    screen["offers"].Rows(offers, [](View card, StoreManager::PurchaseID kind) {
        card.As<PurchasePopup_Button>().SetPurchaseType(kind);
    });
    if (screen["noCamps"].Show(!Upgrades::HasCampForSquad(offers)).IsShown())
    {
        const std::optional<Date> next = Upgrades::NextDayForCamp();
        screen["noCampsHint"].Term(next ? "BoostsNextCamp" : "BoostsNoCampsHint",
                                   next ? Utils::ToDateString(*next, "d MMMM") : "");
    }

    const UserMessageData& boosts = User().userMessageData;
    for (const auto& [id, days] : {std::pair("reputation", boosts.clubRepBoostDaysRemaining),
                                   std::pair("tickets", boosts.ticketDemandBoostDaysRemaining)})
        screen[id].Show(days > 0).Term("BoostDaysLeft", days);
    screen["running"].Show(screen["reputation"].IsShown() || screen["tickets"].IsShown());

    screen["invest"].OffUnless(Upgrades::CanInvestToday(), engine::Terms::Get("BoostsNoInvestors"));
}
