#include "finance/construction_controller.h"
#include "goals/row_of_kind.h"
#include "goals/store/price_list.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

namespace
{
using enum StoreManager::PurchaseID;

bool Always() { return true; }
bool HasClub() { return MyClub() != nullptr; }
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

void BookCamp(StoreManager::PurchaseID kind)
{
    User().diary.SetTodaysEvent(*CampOf(kind), -1);
    if (kind == FitnessCamp) // the others are counted when they take place
        ++User().userMessageData.FitnessCampsThisSeason;
}

void Invest(StoreManager::PurchaseID kind) { MyClub()->_financeController->ClubInvestment(*InvestmentOf(kind), true); }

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
    User().weeklyTargets.OnBuyFanbaseCamaign();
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

void LeaveToCaller(StoreManager::PurchaseID) {}

enum class Price { AsOffered, OfTheMoment };

struct Ware
{
    StoreManager::PurchaseID kind;
    bool (*isOnSale)();
    void (*deliver)(StoreManager::PurchaseID);
    Price price = Price::AsOffered;
};

constexpr Ware kWares[] = {
    {BoostReputation, Always, [](auto) { User().AdjustReputation(5, false); }},
    {FitnessCamp, HasClub, BookCamp},
    {MoraleCamp, HasClub, BookCamp},
    {LuxuryRetreat, HasClub, BookCamp},
    {ManagerAwayTrip, HasClub, BookCamp},
    {SquadRehabilitation, HasClub, [](auto) { User().diary.SetTodaysEvent(DiaryEvent::squadRehab, -1); },
     Price::OfTheMoment},
    {PRCampaign, Always, RunPRCampaign},
    {BillionaireInvestment, HasClub, Invest},
    {LocalInvestment, HasClub, Invest},
    {GlobalInvestment, HasClub, Invest},
    {SupportersInvestment, HasClub, Invest},
    {CelebrityInvestment, HasClub, Invest},
    {MultiMillionareInvestment, HasClub, Invest},
    {FanbaseIncrease, CanWinFans, [](auto) { MyClub()->AdjustFanbase(MyClub()->_fanbase / 20); }},
    {StadiumUpgrade, [] { return CanBuildStadium(1); }, [](auto) { BuildStadium(1); }},
    {StadiumExpedite, HasClub,
     [](auto) { ConstructionController::ExpediteConstruction(MyClub()->_clubID, ConstructionType::stadium); }},
    {LuxuryStay, HasClub, StayInLuxury},
    {RetrainPlayerFirstPos, Always, LeaveToCaller},
    {RetrainPlayerSecondPos, Always, LeaveToCaller},
    {RetrainPlayerThirdPos, Always, LeaveToCaller},
    {RetrainPlayerFourthPos, Always, LeaveToCaller},
    {ChooseAnyClubMode, Always, [](auto) { User().AnyClubModePurchased = true; }},
    {EmergingMarketsCampaign, HasClub, CampaignAbroad},
    {ClubRepBoost, Always, StartBoost, Price::OfTheMoment},
    {TicketSalesBoost, Always, StartBoost, Price::OfTheMoment},
};
}

bool StoreManager::IsOnSale(PurchaseID pID)
{
    const Ware* ware = RowOfKind(kWares, pID);
    return ware && ware->isOnSale();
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
    ware.deliver(kind);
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
