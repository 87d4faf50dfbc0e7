#include "screens/business/ground/facilities_upgrade_pop_up.h"

#include "engine/text/terms.h"
#include "finance/finance_controller.h"
#include "presentation/ground/ground_picture.h"
#include "presentation/money/money_views.h"
#include "presentation/sound/sound_manager.h"
#include "screens/business/ground/building_views.h"
#include "show/goals.h"
#include "transfers/deals/signing_forecast.h"
#include "transfers/deals/talks.h"
#include "ui/panels/panel_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

static std::string WhyNotInCoins(ConstructionType building)
{
    const bool isPayingOff =
        building == ConstructionType::stadium && User().userMessageData.StadiumConstructionPaymentDaysRemaining > 0;
    return engine::Terms::Get(isPayingOff ? "GroundStillPayingOff" : "GroundTooDeepInDebt");
}

std::string FacilitiesUpgradePopUp::GetUpgradeLine(const Club& club, ConstructionType building, int level)
{
    const int figure = building == ConstructionType::seating ? Club::GetCapacity(club.GetStadiumTier(), level) : level;
    return Utils::StringFormat(engine::Terms::Get(BuildingLook::Of(building).upgradeLine), MoneyViews::Grouped(figure));
}

void FacilitiesUpgradePopUp::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("PayCash", [this] { Conclude(Site().Order(upgradeToLevel, BuildingSite::Payment::Cash)); });
    layout.On("PayCoins", [this] { Conclude(Site().Order(upgradeToLevel, BuildingSite::Payment::Coins)); });
    layout.On("Expedite", [this] { Conclude(Site().Expedite()); });
}

BuildingSite FacilitiesUpgradePopUp::Site() const { return {*MyClub(), upgrade}; }

void FacilitiesUpgradePopUp::SetUpgradeDetails(ConstructionType upgradeType, int newLevel)
{
    upgrade = upgradeType;
    upgradeToLevel = newLevel;
    _isExpedite = false;
    BringIn();
}

void FacilitiesUpgradePopUp::SetExpediteDetails(ConstructionType upgradeType)
{
    upgrade = upgradeType;
    _isExpedite = true;
    BringIn();
}

void FacilitiesUpgradePopUp::RefreshPanel()
{
    if (!MyClub())
        return;
    const View screen = *this;
    screen.Mode(_isExpedite ? "expedite" : "upgrade");
    _isExpedite ? ShowExpedite(screen) : ShowPrices(screen);
}

void FacilitiesUpgradePopUp::ShowCoinTerms(View text, const FacilityUpgrade& plan)
{
    constexpr auto money = Utils::GetFormattedCurrency;
    if (plan.discountedMonths > 0 && plan.discountedCost > 0)
        text.Term("ReducedStadiumCosts", money(plan.discountedCost / plan.discountedMonths), plan.discountedMonths);
    else
        text.Term(plan.discountedCost > 0 ? "ReducedDevCosts" : "GroundNoCashPart", money(plan.discountedCost));
}

void FacilitiesUpgradePopUp::ShowPrices(View screen) const
{
    constexpr auto money = Utils::GetFormattedCurrency;
    const BuildingSite site = Site();
    const FacilityUpgrade plan = site.Plan(upgradeToLevel);
    const bool isFree = BuildingViews::ShowBlock(screen["block"], site.BlockOn(plan.discountedCost));
    screen["popUp"]["title"].Text(GetUpgradeLine(site.club, upgrade, upgradeToLevel));
    screen["popUp"]["subtitle"].Term("GroundReadyIn", site.DaysToBuild(upgradeToLevel) / 7);

    screen["consequences"].Facts(BuildingViews::Consequences(site, upgradeToLevel));

    screen["cash"].Show(plan.HasCashPrice());
    const bool isOwner = User().userRole == UserRole::Chairman;
    screen["cashTerms"].Term(isOwner ? "DevelopmentWBankBalance" : "DevelopmentWAvailableFunds", money(plan.cost),
                             money(isOwner ? site.club._financeController->_balance : site.FundsOnShow()));
    screen["payCash"].Term("DevelopmentConfirmation", money(plan.cost)).Usable(isFree && plan.CanAffordUpgrade());
    screen["noCash"].Show(isFree && (!plan.CanAffordUpgrade() || plan.cost > site.FundsOnShow()));
    screen["noCash"].Text(
        (plan.CanAffordUpgrade() ? CautionOfOverspending(plan.cost) : Sentence{"GroundCannotAfford"}).Text());

    ShowCoinTerms(screen["coinTerms"], plan);
    screen["payCoins"]
        .Coins(plan._coinCost)
        .Style(plan.HasCashPrice() && plan.CanAffordUpgrade() ? "" : "primary")
        .Usable(isFree && plan.CanFinanceUpgrade());
    screen["noCoins"].Show(isFree && !plan.CanFinanceUpgrade()).Text(WhyNotInCoins(upgrade));
}

void FacilitiesUpgradePopUp::ShowExpedite(View screen) const
{
    const ConstructionJob* job = Site().Job();
    screen["popUp"]["title"].Term("ExpediteRequest");
    screen["popUp"]["subtitle"].Text(job ? GetUpgradeLine(*MyClub(), job->_jobType, job->_newLevel) : "");
    BuildingViews::ShowJob(screen["job"], job);
    screen["expedite"].Usable(BuildingViews::ShowBlock(screen["block"], Site().BlockOn(0)));
    if (job)
        BuildingViews::ShowHaste(screen["expedite"], *job);
}

/// A user who can't pay keeps the pop-up, so that he can try again after the exchange.
void FacilitiesUpgradePopUp::Conclude(Sale sale)
{
    if (sale == Sale::CannotPay)
        return Show::BuyCoins(CoinPopUpReason::NotEnoughCoins);
    if (sale == Sale::Done)
        SoundManager::Get().PlaySoundEffect(SFX::construction);
    Dismiss();
}

void StadiumUpgrade_Popup::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("Tier", [this](int tier) {
        previewTier = tier;
        RefreshPanel();
    });
    layout.On("Purchase", [this] {
        Dismiss();
        PanelManager::Get<FacilitiesUpgradePopUp>()->SetUpgradeDetails(ConstructionType::stadium, previewTier);
    });
}

void StadiumUpgrade_Popup::BringIn(bool calledByManager)
{
    if (calledByManager)
        previewTier = 1;
    RefreshingPanel::BringIn(calledByManager);
}

void StadiumUpgrade_Popup::RefreshPanel()
{
    using MoneyViews::Grouped;
    if (!MyClub())
        return;
    const BuildingSite site{*MyClub(), ConstructionType::stadium};
    const int smallest = std::min(site.Level() + 1, site.HighestLevel());
    previewTier = std::max(previewTier, smallest);
    const View screen = *this;
    screen["picture"].As<GroundPicture>().SetBuilding(site.club, site.type, previewTier);
    screen["tier"].Range(smallest, FacilityUpgrade::GetHighestStadiumTierOnShow()).Value(previewTier);
    screen["facts"].Facts(
        {{"GroundFirstCapacity", Grouped(Club::GetCapacity(previewTier, 1))},
         {"GroundLargestCapacity", Grouped(Club::GetCapacity(previewTier, Club::GetMaxSeatingTier()))},
         {"GroundDemand", Grouped(site.club.GetTicketDemand())},
         {"JobsFanbase", "+" + engine::PerCent(FacilityUpgrade::GetStadiumFanbaseIncreasePercent(previewTier)), "good"},
         {"GroundBuildingTime", Utils::StringFormat(engine::Terms::Get("NumDays"), site.DaysToBuild(previewTier))}});
    screen["price"].Coins(FacilityUpgrade::GetStadiumCoinsOnShow(previewTier));
    screen["purchase"].OffUnless(site.Plan(previewTier).CanFinanceUpgrade(), WhyNotInCoins(site.type));
}
