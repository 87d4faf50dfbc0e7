#include "screens/business/money/raise_finance_screen_util.h"

#include "engine/text/terms.h"
#include "finance/accounts/available_funds.h"
#include "finance/finance_controller.h"
#include "finance/raise_finances.h"
#include "finance/season_projection.h"
#include "presentation/money/money_views.h"
#include "presentation/people/avatar_3d.h"
#include "world/avatar_seed.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using MoneyViews::MoneyFact;

namespace
{
View::Fact MonthsFact(std::string_view term, int months)
{
    return {term, Utils::StringFormat(engine::Terms::Get("LoanMonths"), months)};
}

// Each of these fills a <finance-offer>.

void ShowOverdraft(View card, const FinanceController& accounts)
{
    const RUDUser& user = User();
    const bool isAgreed = user.GetOverDraftLimit() > 0, isOffered = RaiseFinances::CanApplyForOverdraft();
    card["amount"]
        .Show(isAgreed || isOffered)
        .Money(isAgreed ? user.GetOverDraftLimit() : accounts.GetOverdraftLimit());
    card["agreed"].Show(isAgreed);
    card["about"].Term("RaiseOverdraftAbout");
    card["terms"]
        .Show(isAgreed || isOffered)
        .Facts({{"RaiseWeeklyRate", engine::PerCent(100 * kWeeklyOverdraftInterest, "0.##")},
                {"RaiseUntil",
                 Utils::ToLongDateString(isAgreed ? user.overdraftExpiryDate : user.GetOverdraftExpiryDate())}});
    card["apply"]
        .Show(!isAgreed)
        .Coins(StoreManager::GetOverdraftCost())
        .OnClick(RaiseFinances::AskForOverdraft)
        .OffUnless(isOffered || isAgreed,
                   engine::Terms::Get(accounts._financialHealth == 1 ? "RaiseNoOverdraftNeeded" : "RaiseBankRefuses"));
}

void ShowLoanOffer(View card, const LoanTerms& loan, bool isLong)
{
    const bool isRefused = User().userMessageData.IsInAdministration();
    card["amount"].Money(loan.amount);
    card["terms"].Facts({{"RaiseRate", engine::PerCent(loan.interestPercentage, "0.##")},
                         MoneyFact("AccountsInterest", loan.interest),
                         MoneyFact("RaiseRepayable", loan.TotalRepayable()),
                         MonthsFact("RaiseTerm", loan.term),
                         MoneyFact("RaiseMonthly", loan.MonthlyPayment())});
    card["apply"]
        .Coins(loan.fee)
        .OnClick([isLong] { RaiseFinances::AskForLoan(isLong); })
        .OffUnless(RaiseFinances::CanApplyForLoan(),
                   engine::Terms::Get(isRefused ? "RaiseBankRefuses" : "RaiseNoLoanNeeded"));
}

void ShowRunningLoan(View card)
{
    const RaiseFinances::RunningLoan loan = RaiseFinances::GetRunningLoan();
    card["amount"].Money(loan.balance);
    card["agreed"].Show();
    card["about"].Term("RaiseRunningAbout");
    card["terms"].Facts({MonthsFact("RaiseTermLeft", loan.months), MoneyFact("RaiseMonthly", loan.monthlyPayment)});
    card["apply"].Show(false);
}

void ShowGift(View card, void (RUDUser::*details)(int& coins, int& money), void (*ask)())
{
    int coins = 0, money = 0;
    std::invoke(details, User(), coins, money);
    card["amount"].Money(money);
    card["about"].Term("CashInjInfo", Utils::GetFormattedCurrency(money));
    card["apply"].Coins(coins).OnClick(ask);
}

void ShowChairmansWays(View screen, const Club& club)
{
    const FinanceController& accounts = *club._financeController;
    const bool hasLoan = User()._bankLoanOutstanding > 0;
    ShowOverdraft(screen["overdraft"], accounts);
    ShowLoanOffer(screen["shortLoan"].Show(!hasLoan), RaiseFinances::GetShortLoanDetails(&club), false);
    ShowLoanOffer(screen["longLoan"].Show(!hasLoan), RaiseFinances::GetLongLoanDetails(&club), true);
    ShowRunningLoan(screen["runningLoan"].Show(hasLoan));
    ShowGift(screen["billionaire"].Show(RaiseFinances::IsBillionaireOffered()),
             &RUDUser::GetChairmanBillionaireInvestmentDetails, RaiseFinances::AskForBillionaire);
    ShowGift(screen["injection"].Show(RaiseFinances::IsCashInjectionOffered()), &RUDUser::GetPersonalInvestmentDetails,
             RaiseFinances::AskForCashInjection);

    const View fans = screen["fundraiser"].Show(RaiseFinances::IsFundraiserOffered());
    const auto thresholds = [&](float count) {
        return Utils::GetFormattedCurrency(Utils::RoundFigure(count * accounts.GetThreshold()));
    };
    ShowGift(fans, &RUDUser::GetSupportersFundraiserDetails, RaiseFinances::AskForFundraiser);
    fans["amount"].Show(false);
    fans["about"].Term("FansFundsInfo", thresholds(2), thresholds(4));
}

void ShowInvestors(View screen, const Club& club)
{
    const bool areOpen = RaiseFinances::AreInvestmentsOpen();
    screen["locked"]
        .Show(!areOpen || RaiseFinances::IsTooLateToBuyWithIt())
        .Term(areOpen                                    ? "RaiseTooLateToBuy"
              : RaiseFinances::IsTooLateForInvestments() ? "RaiseSeasonOver"
                                                         : "RaiseBudgetFull");
    for (const char* investor : {"local", "supporters", "celebrity", "global", "millionaire", "tycoon"})
        screen[investor].Usable(areOpen);
    if (areOpen)
        screen["tycoon"].OffUnless(RaiseFinances::WouldBillionaireInvest(club), engine::Terms::Get("RaiseTooRich"));
}
}

void RaiseFinanceScreenUtil::Fill(View screen, Club& club)
{
    const bool isChairman = User().userRole == UserRole::Chairman;
    screen["chairmanMode"].Show(isChairman);
    screen["banker"].As<Avatar3D>().SetFromSeed(isChairman
                                                    ? Utils::GetThirdPartyStaffAvatar(RaiseFinances::kBankManager)
                                                    : AvatarSeed::GetSeedForFinance(&club));
    screen["careerMode"].Show(!isChairman);
    std::vector standing = {MoneyFact("FinancesAvailable", FundsAvailableAt(club))};
    if (isChairman)
        standing.push_back(MoneyFact("AccountsProjectedBalance", SeasonProjection::Of(club).closingBalance));
    screen["standing"].Facts(standing);
    screen["locked"].Show(false);
    isChairman ? ShowChairmansWays(screen, club) : ShowInvestors(screen, club);
}
