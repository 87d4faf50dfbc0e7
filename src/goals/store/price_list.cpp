#include "goals/store/price_list.h"

#include "calendar/diary/diary_manager.h"
#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "goals/row_of_kind.h"
#include "squad/morale/morale_manager.h"
#include "squad/morale/user_morale_data.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
using enum StoreManager::PurchaseID;

enum class PaidIn { Coins, DP };
constexpr int kVaries = -1;

struct ListPrice
{
    StoreManager::PurchaseID kind;
    int value;
    PaidIn currency = PaidIn::Coins;
};

constexpr ListPrice kListPrices[] = {
    {PlayerRehab, 25}, // for each day that he would be out
    {BoostReputation, 5000},
    {FitnessCamp, kVaries},
    {MoraleCamp, kVaries},
    {LuxuryRetreat, kVaries},
    {SquadRehabilitation, kVaries},
    {TrainStaff, 10000},
    {MoraleBoost, 250},
    {SpeedUpScout, 500},
    {ChangeRole, kVaries, PaidIn::DP},
    {PRCampaign, 3000},
    {BillionaireInvestment, kVaries},
    {LocalInvestment, 7500},
    {GlobalInvestment, 16000},
    {SupportersInvestment, 10000},
    {CelebrityInvestment, 14000},
    {FanbaseIncrease, 10000},
    {StadiumUpgrade, 10000}, // for each level
    {StadiumExpedite, 1, PaidIn::DP},
    {ConstructionExpedite, 1, PaidIn::DP},
    {PlayerTraining, 1500},
    {ManagerAwayTrip, kVaries},
    {StadiumAdvertisingPush, 2000},
    {NamingRights, 20000},
    {ScoreboardPartner, 5000},
    {DigitalPartner, 4000},
    {LuxuryStay, 1000},
    {PlayerFitnessProgram, 400},
    {RetrainPlayerFirstPos, 7500},
    {RetrainPlayerSecondPos, 8000},
    {MultiMillionaireInvestment, 18000},
    {ChooseAnyClubMode, 10000},
    {EmergingMarketsCampaign, 8000},
    {PlayerSharpnessProgram, 400},
    {PlayerMoraleBoost, 2, PaidIn::DP},
    {PlayerPsychologyBoost, 3000},
    {ClubRepBoost, 5000},
    {TicketSalesBoost, 5000},
    {PlayerGrowthBoost, 5000},
    {RetrainPlayerThirdPos, 10000},
    {RetrainPlayerFourthPos, 12000},
};
static_assert(std::size(kListPrices) == static_cast<std::size_t>(RetrainPlayerFourthPos) + 1);

struct OfferTerms
{
    StoreManager::PurchaseID kind;
    const char *name, *description, *info = nullptr;
};

// clang-format off
constexpr OfferTerms kOfferTerms[] = {
    {FitnessCamp, "PurchaseFitnessCampName", "PurchaseFitnessCampDescription", "PurchaseFitnessCampInfo"},
    {MoraleCamp, "PurchaseMoraleCampName", "PurchaseMoraleCampDescription", "PurchaseMoraleCampInfo"},
    {LuxuryRetreat, "PurchaseLuxuryRetreatName", "PurchaseLuxuryRetreatDescription", "PurchaseLuxuryRetreatInfo"},
    {SquadRehabilitation, "PurchaseSquadRehabilitationName", "PurchaseSquadRehabilitationDescription", "PurchaseSquadRehabilitationInfo"},
    {PRCampaign, "PurchasePRCampaignName", "PurchasePRCampaignDescription", "PurchasePRCampaignInfo"},
    {BillionaireInvestment, "PurchaseBillionaireInvestmentName", "PurchaseBillionaireInvestmentDescription", "PurchaseBillionaireInvestmentInfo"},
    {LocalInvestment, "PurchaseLocalInvestmentName", "PurchaseLocalInvestmentDescription", "PurchaseLocalInvestmentInfo"},
    {GlobalInvestment, "PurchaseGlobalInvestmentName", "PurchaseGlobalInvestmentDescription", "PurchaseGlobalInvestmentInfo"},
    {SupportersInvestment, "PurchaseSupportersInvestmentName", "PurchaseSupportersInvestmentDescription", "PurchaseSupportersInvestmentInfo"},
    {CelebrityInvestment, "PurchaseCelebrityInvestmentName", "PurchaseCelebrityInvestmentDescription", "PurchaseCelebrityInvestmentInfo"},
    {FanbaseIncrease, "PurchaseFanbaseIncreaseName", "PurchaseFanbaseIncreaseDescription", "PurchaseFanbaseIncreaseInfo"},
    {ManagerAwayTrip, "PurchaseManagerAwayTripName", "PurchaseManagerAwayTripDescription", "PurchaseManagerAwayTripInfo"},
    {MultiMillionaireInvestment, "MultiMillionaireInvestment", "PurchaseBillionaireInvestmentDescription", "PurchaseBillionaireInvestmentInfo"},
    {ClubRepBoost, "BoostClubRep", "BoostClubRepInfo"},
    {TicketSalesBoost, "TicketPromotion", "TicketPromotionInfo"},
    {BoostReputation, "PurchaseBoostReputationName", "PurchaseBoostReputationDescription", "PurchaseBoostReputationInfo"},
    {LuxuryStay, "PurchaseLuxuryStayName", "PurchaseLuxuryStayDescription", "PurchaseLuxuryStayInfo"},
};
// clang-format on

const RUDUser* Customer() { return DataManager::Instance() ? DataManager::Instance()->CurrentUser : nullptr; }

int SquadRehabilitationValue(const Club& club)
{
    int days = 0;
    for (const Player* player : club._squadController->_allPlayers)
        if (player->IsInjured())
            days += player->GetEstimatedDaysLeftUntilRecovery();
    return RehabPrice(days);
}

/// A strict board, a poor league place and a lack of trust each make another role harder to get.
int RoleChangeValue(const Club& club)
{
    const float confidence = User().userMoraleData.boardConfidenceInYou;
    const int distrust = confidence > 75 ? 0 : confidence >= 50 ? 1 : 3;
    return club._boardStyle + (club._leagueRank > club._expectedRank ? 2 : 0) + distrust;
}

int ListValue(StoreManager::PurchaseID kind)
{
    if (const auto camp = CampOf(kind))
        return DiaryManager::GetActivityIAPCost(*camp, -1, true);
    if (kind == SquadRehabilitation)
        return MyClub() ? SquadRehabilitationValue(*MyClub()) : 0;
    if (kind == ChangeRole)
        return MyClub() ? RoleChangeValue(*MyClub()) : 0;
    if (kind == BillionaireInvestment) // each of a season is dearer than the last
        return 30000 * (1 + (Customer() ? Customer()->userMessageData.BillionaireInvestmentsThisSeason : 0));
    const ListPrice* row = RowOfKind(kListPrices, kind);
    return row ? row->value : 0;
}
}

std::optional<DiaryEvent> CampOf(StoreManager::PurchaseID kind)
{
    switch (kind)
    {
    case FitnessCamp:
        return DiaryEvent::squadRecoveryResort;
    case MoraleCamp:
        return DiaryEvent::squadMoraleCamp;
    case LuxuryRetreat:
        return DiaryEvent::squadStaffLuxuryBreak;
    case ManagerAwayTrip:
        return DiaryEvent::managerAwayTrip;
    default:
        return {};
    }
}

std::optional<FinanceController::InvestmentType> InvestmentOf(StoreManager::PurchaseID kind)
{
    using Investor = FinanceController::InvestmentType;
    switch (kind)
    {
    case BillionaireInvestment:
        return Investor::Billionaire;
    case LocalInvestment:
        return Investor::Local;
    case GlobalInvestment:
        return Investor::Global;
    case SupportersInvestment:
        return Investor::Supporters;
    case CelebrityInvestment:
        return Investor::Celebrity;
    case MultiMillionaireInvestment:
        return Investor::MultiMillionaire;
    default:
        return {};
    }
}

int RehabPrice(int days) { return days * StoreManager::GetBasePrice(PlayerRehab) + 1000; }

/// Four fifths of the list's value, and a multiple of that for whoever has very many coins.
int StoreManager::GetBasePrice(PurchaseID pID)
{
    return engine::Truncate(ListValue(pID) * 0.8f) * (Customer() ? Customer()->GetStoreMultiplier() : 1);
}

bool StoreManager::IsPaidInDP(PurchaseID pID)
{
    const ListPrice* row = RowOfKind(kListPrices, pID);
    return row && row->currency == PaidIn::DP;
}

StoreManager::CurrencyPurchase StoreManager::GetPurchaseData(PurchaseID pID)
{
    CurrencyPurchase offer{._type = pID, ._basePrice = GetBasePrice(pID)};
    const OfferTerms* terms = RowOfKind(kOfferTerms, pID);
    if (!terms)
        return offer;
    offer._name = engine::Terms::Get(terms->name);
    offer._description = engine::Terms::Get(terms->description);
    if (terms->info)
        offer._info = engine::Terms::Get(terms->info);
    if (pID == ManagerAwayTrip)
        offer._info = Utils::StringFormat(offer._info, MoraleManager::GetManagerMoraleStringAfterSendManagerAway());
    return offer;
}

bool StoreManager::PayFor(PurchaseID pID)
{
    return IsPaidInDP(pID) ? User().SpendDP(GetBasePrice(pID)) : User().SpendCoins(GetBasePrice(pID));
}
