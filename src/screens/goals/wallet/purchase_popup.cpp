#include "screens/goals/wallet/purchase_popup.h"

#include "calendar/diary/diary_manager.h"
#include "engine/core/enum_names.h"
#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "goals/row_of_kind.h"
#include "goals/store/price_list.h"
#include "goals/store/upgrades.h"
#include "presentation/people/avatar.h"
#include "show/goals.h"
#include "transfers/deals/talks.h"
#include "ui/kit/pages/toast.h"
#include "ui/kit/view.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
using Purchase = StoreManager::PurchaseID;

struct PurchasePicture
{
    Purchase kind;
    const char* image;
};
constexpr PurchasePicture kPurchasePictures[] = {
    {Purchase::FitnessCamp, "diary/6"},
    {Purchase::MoraleCamp, "diary/5"},
    {Purchase::LuxuryRetreat, "diary/4"},
    {Purchase::ManagerAwayTrip, "diary/7"},
    {Purchase::SquadRehabilitation, "diary/9"},
    {Purchase::PRCampaign, "purchases/campaign"},
    {Purchase::TicketSalesBoost, "purchases/tickets"},
    {Purchase::FanbaseIncrease, "purchases/fans"},
    {Purchase::ClubRepBoost, "purchases/publicity"},
    {Purchase::BoostReputation, "purchases/interview"},
    {Purchase::LuxuryStay, "purchases/hotel"},
    {Purchase::BillionaireInvestment, "purchases/billionaire"},
    {Purchase::MultiMillionaireInvestment, "purchases/millionaire"},
    {Purchase::GlobalInvestment, "purchases/global"},
    {Purchase::LocalInvestment, "purchases/local"},
    {Purchase::SupportersInvestment, "purchases/supporters"},
    {Purchase::CelebrityInvestment, "purchases/celebrity"},
};

std::string PictureOfPurchase(Purchase kind)
{
    const PurchasePicture* picture = RowOfKind(kPurchasePictures, kind);
    return picture ? picture->image : "rewards/gift";
}

struct Backing
{
    std::string funds;
    int fansPercent;
};

std::optional<Backing> BackingOf(Purchase kind)
{
    const auto investor = InvestmentOf(kind);
    if (!investor || !MyClub())
        return {};
    int funds = 0;
    float fans = 0;
    MyClub()->_financeController->GetInvestmentIncrease(*investor, funds, fans);
    return Backing{Utils::GetFormattedCurrency(funds), engine::Truncate(fans)};
}

std::vector<View::Fact> ChangesOfCamp(DiaryEvent camp)
{
    std::vector<View::Fact> changes;
    const auto add = [&](const char* term, int change) {
        if (change != 0)
            changes.push_back({term, (change > 0 ? "+" : "") + std::to_string(change), change > 0 ? "good" : "bad"});
    };
    add("Fitness", DiaryManager::GetFitnessChange(camp));
    add("Sharpness", engine::Truncate(DiaryManager::GetSharpnessChange(camp)));
    if (const int most = DiaryManager::GetMoraleChange(camp); most > 0) // as far as they can be cheered up
        changes.push_back({"Morale", Sentence{"PurchaseUpTo", {"+" + std::to_string(most)}}.Text(), "good"});
    add("Behaviour", DiaryManager::GetBehaviourChange(camp));
    changes.push_back({"DiaryCostToClub", Utils::GetFormattedCurrency(DiaryManager::GetActivityCostToClub(camp, 0))});
    return changes;
}
}

void PurchasePopup::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Purchase", [this] { PurchasePressed(); });
}

/// Prices move with the balance, which the exchange in front of this may change.
void PurchasePopup::Created()
{
    _balanceChanged = RUDUser::BalanceChanged.Subscribe([this] {
        if (IsShown())
            Refresh(_purchase._type);
    });
}

void PurchasePopup::SetPurchaseType(StoreManager::PurchaseID type)
{
    Refresh(type);
    BringIn();
}

void PurchasePopup::Refresh(StoreManager::PurchaseID type)
{
    _purchase = StoreManager::GetPurchaseData(type);
    const View screen = *this;
    screen["popUp"]["title"].Text(_purchase._name);
    screen["description"].Text(_purchase._description);

    if (const auto backing = BackingOf(type))
        screen["info"].Term(backing->fansPercent > 0 ? "InvestmentBoostInfoNEW" : "InvestmentInfo", backing->funds,
                            backing->funds, backing->fansPercent);
    else
        screen["info"].Text(_purchase._info);
    const auto camp = CampOf(type);
    screen["changes"].Show(camp.has_value()).Facts(camp ? ChangesOfCamp(*camp) : std::vector<View::Fact>());

    const bool showsManager = type == Purchase::ManagerAwayTrip && MyClub();
    screen["picture"].Show(!showsManager).Image(PictureOfPurchase(type));
    screen["manager"].Show(showsManager);
    if (showsManager)
        screen["manager"].As<Avatar>().SetFromStaff(MyClub()->GetStaffMember(StaffType::Manager));

    screen["buy"]
        .Term(camp                 ? "PurchaseBook"
              : InvestmentOf(type) ? "PurchaseCloseDeal"
                                   : "PurchaseStart")
        .Coins(_purchase._basePrice)
        .OffUnless(StoreManager::IsOnSale(type), engine::Terms::Get(!MyClub() ? "PurchaseNoClub"
                                                                    : camp    ? "DiaryNoRoomToday"
                                                                              : "PurchaseNoMoreFans"));
}

void PurchasePopup::PurchasePressed()
{
    if (!IsShown())
        return;
    const StoreManager::CurrencyPurchase offer = _purchase;
    if (!Upgrades::Buy(offer))
        return Show::BuyCoins(CoinPopUpReason::NotEnoughCoins);
    Dismiss();
    Toast::Show(Utils::StringFormat(engine::Terms::Get("PurchaseDone"), offer._name));
}

void PurchasePopup_Button::Bind(engine::Binder& layout)
{
    if (const std::string kind = layout.Values().Text("kind"); !kind.empty())
        _purchaseType = engine::FromName<Purchase>(kind).value();
}

void PurchasePopup_Button::Enabled()
{
    for (engine::Event<>* change :
         {&RUDUser::BalanceChanged, &StoreManager::PurchaseMade, &engine::Terms::LanguageChanged})
        _whileEnabled += change->Subscribe([this] { Refresh(); });
    Refresh();
}

void PurchasePopup_Button::SetPurchaseType(StoreManager::PurchaseID type)
{
    _purchaseType = type;
    Refresh();
}

void PurchasePopup_Button::Refresh()
{
    if (!_purchaseType)
        return;
    const auto offer = StoreManager::GetPurchaseData(*_purchaseType);
    const View card = *this;
    card.Text(offer._name).OnClick([kind = offer._type] { Show::Purchase(kind); });
    card["picture"].Image(PictureOfPurchase(offer._type));
    card["price"].Coins(offer._basePrice);
    if (const auto backing = BackingOf(offer._type))
        card["description"].Term("BoostsAvailableFundsAmount", backing->funds);
    else
        card["description"].Text(offer._description);
}
