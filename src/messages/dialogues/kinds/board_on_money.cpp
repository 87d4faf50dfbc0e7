// Money: the board's, the bank's and the administrators'.

#include "messages/dialogues/table/row.h"

#include "finance/board/board_requests.h"
#include "finance/construction_controller.h"
#include "finance/facility_upgrade.h"
#include "finance/finance_controller.h"
#include "finance/ground/building_site.h"
#include "finance/raise_finances.h"
#include "show/business.h"
#include "transfers/deals/signing_forecast.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace dialogue
{
namespace
{
FinanceController& Accounts() { return *OurClub()._financeController; }
bool Never(const Talk&) { return false; }

Values OverdraftEnd(const Talk&) { return {Utils::ToLongDateString(User().overdraftExpiryDate)}; }

Values OverdraftOnOffer(const Talk&)
{
    return {MoneyText(Accounts().GetOverdraftLimit()), Utils::ToLongDateString(User().GetOverdraftExpiryDate())};
}

DialoguePrice PriceOfOverdraft(const Talk&) { return {StoreManager::GetOverdraftCost()}; }
void TakeOverdraft(Talk&) { User().ApplyOverDraft(Accounts().GetOverdraftLimit()); }

LoanTerms LoanAskedFor(const Talk& talk)
{
    return talk.param1 != 0 ? RaiseFinances::GetLongLoanDetails(&OurClub())
                            : RaiseFinances::GetShortLoanDetails(&OurClub());
}

Values LoanOnOffer(const Talk& talk)
{
    const LoanTerms loan = LoanAskedFor(talk);
    return {MoneyText(loan.amount), loan.term, MoneyText(loan.MonthlyPayment()), loan.fee};
}

DialoguePrice PriceOfLoan(const Talk& talk) { return {LoanAskedFor(talk).fee}; }
void TakeLoan(Talk& talk) { RaiseFinances::TakeLoan(LoanAskedFor(talk)); }

// The first parameter is the user's coins and the second the money that they raise; the third is 1 for a billionaire's.
DialoguePrice CoinsNamed(const Talk& talk) { return {talk.param1}; }
void InjectCash(Talk& talk) { User().DoChairmanCashInjection(talk.param2, talk.param3 == 1); }
void HoldFundraiser(Talk& talk) { User().DoSupportersFundraiser(talk.param2); }

void BankFansMoney(Talk& talk)
{
    Accounts().UpdateBalance(talk.param1);
    Print(NewsPaperHeadline::FansInv, talk.param1);
    Accounts().CheckFinanceTargets();
}

struct Rescue
{
    int coins = 0, money = 0;
};

Rescue RescueNeeded()
{
    Require(MyClub());
    Rescue rescue;
    User().GetPersonalInvestmentDetails(rescue.coins, rescue.money);
    return rescue;
}

Values MoneyToRescue(const Talk&) { return {MoneyText(RescueNeeded().money)}; }
DialoguePrice PriceOfRescue(const Talk&) { return {RescueNeeded().coins}; }
void RescueClub(Talk&) { User().DoChairmanCashInjection(RescueNeeded().money, false); }

void LetClubBeSold(Talk&)
{
    TellInDays(0, &OurClub(), AdministratorClubSale,
               Utils::RoundFigure(0.4f * static_cast<float>(OurClub().GetTakeoverCost())));
}

void LoseClub(Talk& talk)
{
    LeaveClub(talk, true);
    EarnCoins(talk);
}

Values AssetSold(const Talk& talk)
{
    constexpr const char* kAssets[] = {"Facilities",        "MedicalFacilities", "FitnessFacilities",
                                       "AcademyFacilities", "Training Ground",   "ScoutingFacilities"};
    const char* asset = Money::Step<const char*>(kAssets, talk.param2, nullptr);
    return {asset ? Within(engine::Terms::Get(asset)) : ""};
}

constexpr auto kSupporters = FinanceController::InvestmentType::Supporters;

Values SupportersMoney(const Talk&)
{
    int money = 0;
    float newFans = 0;
    Accounts().GetInvestmentIncrease(kSupporters, money, newFans);
    return {MoneyText(money)};
}

void TakeSupportersMoney(Talk&) { Accounts().ClubInvestment(kSupporters, false); }

FacilityUpgrade UpgradeAskedFor(const Talk& talk)
{
    const auto type = static_cast<ConstructionType>(talk.param1);
    Require(type >= ConstructionType::trainingGround && type <= ConstructionType::scouting);
    const int level = OurClub().GetFacilityLevel(type);
    return {type, level, level + 1, OurClub().GetUpgradeCost(type)};
}

bool CanStillBeBuilt(const Talk& talk)
{
    const FacilityUpgrade upgrade = UpgradeAskedFor(talk);
    return upgrade._coinCost > 0 && !ConstructionController::JobExists(OurClub()._clubID, upgrade.upgrade);
}

Values WeeksToBuild(const Talk& talk)
{
    constexpr int kWeek = 7;
    const FacilityUpgrade upgrade = UpgradeAskedFor(talk);
    return {BuildingSite{OurClub(), upgrade.upgrade}.DaysToBuild(upgrade.upgradeToLevel) / kWeek};
}

DialoguePrice PriceOfUpgrade(const Talk& talk) { return {UpgradeAskedFor(talk)._coinCost}; }

/// For a user who chose any club it never pays, and for a newcomer not yet.
const char* WhyBoardWontPay(const Talk&)
{
    const RUDUser& user = User();
    return user.playingAnyClubMode                                      ? "UpgradeRequestWithCoins"
           : user.GetTimeInCurrentJob() < BoardRequests::kDaysOfService ? "UpgradeRequestFirstYear"
                                                                        : "UpgradeRequestAtPresent";
}

/// The letters about the building name no sum: the board didn't pay for it.
void BuildWithCoins(Talk& talk)
{
    FacilityUpgrade upgrade = UpgradeAskedFor(talk);
    upgrade.cost = 0;
    upgrade.PayWithCoins();
}

const char* HowOverspendingIsMended(const Talk&)
{
    return MayBoardSellItself() ? "OverBudgetAvailableFunds" : "OverBudgetSellOrCut";
}

/// It sells somebody only while it fears for the club's money.
const char* WhatOverspendingLeadsTo(const Talk&)
{
    return OurClub()._financeController->ShouldForceSell() ? "OverBudgetAvailableFunds2" : "OverBudgetTrust";
}

void ShowExchange(Talk& talk) { talk.Open(Show::BuyCoins, CoinPopUpReason::None); }

void ConfiscateCoins(Talk& talk)
{
    if (const int coins = std::min(talk.param1, User().GetCoinBalance()); coins > 0)
        User().SpendCoins(coins);
}

void PunishCheat(Talk& talk)
{
    User().InitialiseReputationForNewGame();
    ConfiscateCoins(talk);
    if (const int points = std::min(talk.param2, User().GetDPBalance()); points > 0)
        User().SpendDP(points);
}
}

// clang-format off
constinit const Rows kBoardOnMoney = {
    Row(BoardFinancespoor, Who::Board).Text("Boardfinancespoor"),
    Row(BoardWageBudgetHigh, Who::Board).When(Never),
    Row(OverBudgetAvailableFunds, Who::Board).Text(HowOverspendingIsMended).Opens(Show::Budgets),
    Row(OverBudgetAvailableFunds2, Who::Board).Crossly().Text(WhatOverspendingLeadsTo).Opens(Show::Finances),
    Row(BudgetReviewNewChanges, Who::Board),
    Row(KeyFinancialsExceeded, Who::Board).Gladly().With(Given),

    Row(BoardInvestmentReq, Who::Board),
    Row(GlobalLocalInvestment, Who::Board).Gladly().With(Sum<1>),
    Row(NewBillionaireInvestment, Who::Board).Gladly().Text("NEWBillionaireInvestment").With(Sum<1>),
    Row(NewBillionaireInvestmentNonewDeal, Who::Board).Gladly().Text("NEWBillionaireInvestmentnonewdeal")
        .With(Sum<1>),
    Row(NewBoardInvestment, Who::Board).Gladly().TextForManager("NewBoardInvestmentManMode").With(Sum<1>),
    Row(NewBoardNoInvestment, Who::Board),
    Row(NewBoardReducedInvestment, Who::Board).With(Sum<1>),
    Row(SupportersAutoInvestment, Who::Board).Gladly().With(SupportersMoney).Accept(TakeSupportersMoney),
    Row(FundRaiserConfirm, Who::Board).Text("FundraiserConfirm").With(Number<1>).Costs(CoinsNamed)
        .Accept(HoldFundraiser),
    Row(FansFundsResults, Who::Board).Gladly().With(Sum<1>).Accept(BankFansMoney),
    Row(CashInjConfirm, Who::Board).With(Number<1>).Costs(CoinsNamed).Accept(InjectCash),
    Row(PersonalFundsResults, Who::Board).Gladly().With(Sum<1>),

    Row(TicketAvailability, Who::Board).Crossly(),
    Row(BoardUpgradeAdvice, Who::Board).Accept(GoToStadium),
    Row(Boardurgesimprovements, Who::Board).With(Sum<1>).Accept(GoToStadium),
    Row(BoardAnnouncesStadiumBuild, Who::Board).Gladly().With(Sum<1>),
    Row(UpgradeRequestApproved, Who::Board).Gladly().Text("E_UpgradeRequestApproved"),
    Row(UpgradeRequestWithCoins, Who::Board).Text(WhyBoardWontPay).With(WeeksToBuild).When(CanStillBeBuilt)
        .Buttons("AGREE").Quotes(PriceOfUpgrade).Accept(BuildWithCoins),

    Row(BankIntro, Who::Bank).With(Sum<1>, OverdraftEnd),
    Row(BankODApplied, Who::Bank).With(OverdraftOnOffer, CoinsAsked).Costs(PriceOfOverdraft).Accept(TakeOverdraft),
    Row(BankLoanApplied, Who::Bank).With(LoanOnOffer).Quotes(PriceOfLoan).Accept(TakeLoan),
    Row(OverLimited, Who::Bank).Gladly().Text("E_OverLimited"),
    Row(AdvisorOverdraft, Who::Board),
    Row(AdministrationWarning, Who::Board).Opens(Show::RaiseFinance),
    Row(AdministrationWarning2, Who::Board).With(Sum<2>, Number<1>).Costs(CoinsNamed).Accept(InjectCash),
    Row(ClubAdministration, Who::Board).With(Sum<1>).Opens(Show::RaiseFinance),
    Row(AdminPointsDeducted, Who::Board),
    Row(AdminPointsDeductedNext, Who::Board),
    Row(ClubsPointsDeducted, Who::Board),
    Row(AssetSellOff, Who::Board).With(AssetSold, Sum<1>),
    Row(StadiumSellOff, Who::Board).With(Sum<1>),
    Row(AdministratorUltimatum, Who::Bank).Crossly().With(MoneyToRescue, CoinsAsked).Costs(PriceOfRescue)
        .Accept(RescueClub).Decline(LetClubBeSold),
    Row(AdministratorClubSale, Who::Board).Says(CoinsPromised).Accept(LoseClub),
    Row(AdministrationEnded, Who::Board).Gladly(),

    Row(CoinRewardSup, Who::Board).Gladly().With(Number<1>).Accept(EarnCoins),
    Row(DailyBonus, Who::Board).Gladly().With(Number<1>),
    Row(BoardBuyCoins, Who::Board).Accept(ShowExchange),
    Row(CoinBalanceHigh, Who::Board),
    Row(CoinBalanceHighFine, Who::Board).Accept(ConfiscateCoins),
    Row(BoardCheating, Who::Board).Crossly().With(Number<1>).Accept(PunishCheat),
};
// clang-format on
}
