#include "calendar/diary/diary_manager.h"
#include "finance/construction_controller.h"
#include "finance/fanbase_campaign_controller.h"
#include "goals/row_of_kind.h"
#include "goals/store/price_list.h"
#include "goals/weekly_targets_controller.h"
#include "squad/morale/user_morale_data.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/user/user_reputation.h"

#include <algorithm>

namespace
{
using enum StoreManager::PurchaseID;

bool Always() { return true; }
bool HasClub() { return MyClub() != nullptr; }
/// By a point at least, so that there is something to see for the money.
bool CanBeBetterKnown()
{
    const float highest = MyClub() ? HighestReputationAt(*MyClub()) : RUDUser::maxReputation;
    return User().GetReputation(false) + 1 <= std::min<float>(highest, RUDUser::maxReputation);
}
bool CanWinFans() { return MyClub() && MyClub()->CanIncreaseFanbase(); }
bool CanBuildStadium(int levels)
{
    return MyClub() && levels > 0 && MyClub()->GetStadiumTier() + levels <= Club::GetMaxStadiumTier();
}

void BuildStadium(int levels)
{
    ConstructionController::BeginNewConstructionJob(MyClub(), ConstructionType::stadium,
                                                    MyClub()->GetStadiumTier() + levels, 0, false, 1);
}

/// The others are counted when they take place.
void CountFitnessCamp(StoreManager::PurchaseID) { ++User().userMessageData.FitnessCampsThisSeason; }

void Invest(StoreManager::PurchaseID kind)
{
    MyClub()->_financeController->ClubInvestment(*InvestmentOf(kind), true);
    StoreManager::PurchaseMade.Raise(); // the next billionaire is dearer
}

void RunPRCampaign(StoreManager::PurchaseID)
{
    User().userMoraleData.AdjustBoardConfidenceInYou(20);
    User().userMoraleData.AdjustFansConfidenceInYou(20);
}

void StayInLuxury(StoreManager::PurchaseID)
{
    constexpr float kLift = 4;
    MyClub()->_squadController->BoostSquadFitnessByAmount(kLift);
    MyClub()->_squadController->BoostSquadMoraleByAmount(kLift);
    MyClub()->_staffController->BoostStaffMoraleByAmount(kLift);
}

void CampaignAbroad(StoreManager::PurchaseID)
{
    User().campaignController.StartCampaign(FanbaseCampaignController::CampaignType::EmergingMarkets);
    User().weeklyTargets.OnBuyFanbaseCampaign();
    StoreManager::PurchaseMade.Raise();
}

void StartBoost(StoreManager::PurchaseID kind)
{
    if (kind == ClubRepBoost)
        User().userMessageData.OnPurchaseClubRepBoost();
    else
        User().userMessageData.OnPurchaseTicketSalesBoost();
    StoreManager::PurchaseMade.Raise();
}

void NothingMore(StoreManager::PurchaseID) {}

enum class Price { AsOffered, OfTheMoment };

struct Ware
{
    StoreManager::PurchaseID kind;
    bool (*isOnSale)();
    void (*deliver)(StoreManager::PurchaseID);
    Price price = Price::AsOffered;
};

constexpr Ware kWares[] = {
    {BoostReputation, CanBeBetterKnown, [](auto) { User().AdjustReputation(5, false); }},
    {FitnessCamp, HasClub, CountFitnessCamp},
    {MoraleCamp, HasClub, NothingMore},
    {LuxuryRetreat, HasClub, NothingMore},
    {ManagerAwayTrip, HasClub, NothingMore},
    {SquadRehabilitation, HasClub, [](auto) { User().diary.SetTodaysEvent(DiaryEvent::squadRehab, -1); },
     Price::OfTheMoment},
    {PRCampaign, HasClub, RunPRCampaign},
    {BillionaireInvestment, HasClub, Invest},
    {LocalInvestment, HasClub, Invest},
    {GlobalInvestment, HasClub, Invest},
    {SupportersInvestment, HasClub, Invest},
    {CelebrityInvestment, HasClub, Invest},
    {MultiMillionaireInvestment, HasClub, Invest},
    {FanbaseIncrease, CanWinFans, [](auto) { MyClub()->AdjustFanbase(MyClub()->_fanbase / 20); }},
    {StadiumUpgrade, [] { return CanBuildStadium(1); }, [](auto) { BuildStadium(1); }},
    {StadiumExpedite, HasClub,
     [](auto) { ConstructionController::ExpediteConstruction(MyClub()->_clubID, ConstructionType::stadium); }},
    {LuxuryStay, HasClub, StayInLuxury},
    {RetrainPlayerFirstPos, Always, NothingMore},
    {RetrainPlayerSecondPos, Always, NothingMore},
    {RetrainPlayerThirdPos, Always, NothingMore},
    {RetrainPlayerFourthPos, Always, NothingMore},
    {ChooseAnyClubMode, Always, [](auto) { User().AnyClubModePurchased = true; }},
    {EmergingMarketsCampaign, HasClub, CampaignAbroad},
    {ClubRepBoost, HasClub, StartBoost, Price::OfTheMoment},
    {TicketSalesBoost, HasClub, StartBoost, Price::OfTheMoment},
};
}

bool StoreManager::IsOnSale(PurchaseID pID)
{
    const Ware* ware = RowOfKind(kWares, pID);
    const std::optional<DiaryEvent> camp = CampOf(pID);
    return ware && ware->isOnSale() && (!camp || User().diary.HasRoomFor(*camp, DateManager::gameDate));
}

bool StoreManager::MakeCurrencyPurchase(const CurrencyPurchase& purchase)
{
    const PurchaseID kind = purchase._type;
    if (!IsOnSale(kind))
        return false;
    const Ware& ware = *RowOfKind(kWares, kind);
    const int price = ware.price == Price::OfTheMoment ? GetBasePrice(kind) : purchase._basePrice;
    if (!(IsPaidInDP(kind) ? User().SpendDP(price) : User().SpendCoins(price)))
        return false;
    if (const std::optional<DiaryEvent> camp = CampOf(kind))
        User().diary.SetTodaysEvent(*camp, price);
    ware.deliver(kind);
    return true;
}

bool StoreManager::PurchaseStadiumUpgrade(int levelIncrease)
{
    if (!CanBuildStadium(levelIncrease) || !User().SpendCoins(levelIncrease * GetBasePrice(StadiumUpgrade)))
        return false;
    BuildStadium(levelIncrease);
    return true;
}

bool StoreManager::PurchaseExpeditedConstruction(ConstructionJob& job, int cost)
{
    if (!User().SpendDP(cost))
        return false;
    job.Expedite();
    return true;
}

bool StoreManager::PurchaseAdvertisingPush() { return PayFor(StadiumAdvertisingPush); }
bool StoreManager::PurchaseDigitalPartner() { return PayFor(DigitalPartner); }
bool StoreManager::PurchaseScoreboardPartner() { return PayFor(ScoreboardPartner); }
bool StoreManager::PurchaseNamingRights() { return PayFor(NamingRights); }

bool StoreManager::ConvinceManagerToAllowWeakStaffSigning()
{
    return User().SpendDP(GetConvinceManagerToAllowWeakStaffSigningCost());
}
