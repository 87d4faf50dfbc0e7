/*
 * Raises money for the user's club and guards what may be spent. The methods that get details only
 * quote a coin cost and a sum; separate methods carry out a deal and raise OnFinanceAgreed once
 * their changes are made. Where money or limits change, the club's finance targets are checked
 * again afterwards. The overdraft warnings and the administration status decide whether a
 * chairman's spending is locked, and a cash injection clears both.
 */
#include "engine/core/numbers.h"
#include "finance/accounts/available_funds.h"
#include "finance/club_post.h"
#include "finance/finance_controller.h"
#include "finance/raise_finances.h"
#include "goals/achievement_manager.h"
#include "goals/store_manager.h"
#include "messages/letter.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/morale_manager.h"
#include "squad/morale/user_morale_data.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>
#include <cmath>

namespace
{
constexpr int kWarningsBeforeLock = 2;

FinanceController& Accounts(Club& club) { return *club._financeController; }

/// Money from somebody's own pocket impresses manager and fans.
void RewardGenerosity(Club& club)
{
    MoraleManager::AdjustStaffMoraleByPercentage(&club, StaffType::Manager, 40);
    MoraleManager::UpdateFansConfidenceInYou(40);
}

// Null for a user who is not a chairman or has no club. The bank's checks below take null to mean
// that no limit applies.
Club* ChairmansClub() { return User().userRole == UserRole::Chairman ? MyClub() : nullptr; }
}

void RUDUser::ApplyOverDraft(int amount)
{
    overdraftExpiryDate = GetOverdraftExpiryDate();
    // Set before the targets are checked, so that the check runs with the new limit in place.
    _overdraftLimit = amount;
    if (MyClub())
        Accounts(*MyClub()).CheckFinanceTargets();
    OnFinanceAgreed.Raise();
}

/// The end of this month next year.
Date RUDUser::GetOverdraftExpiryDate() const
{
    const int year = DateManager::gameDate.Year() + 1;
    const int month = DateManager::gameDate.Month();
    // The days are counted for next year's month: an overdraft agreed in February 2024 ends on 28
    // February 2025.
    return Date(year, month, Date::DaysInMonth(year, month));
}

void RUDUser::CheckForAndHandleOverdraftExpiry()
{
    // The date must match exactly, so this has to run on the expiry day itself. A limit below 1
    // means there is no overdraft.
    if (_overdraftLimit < 1 || DateManager::gameDate != overdraftExpiryDate)
        return;
    // The letter quotes the limit, so it goes out before the overdraft is removed.
    Letter{.kind = MailType::OverdraftExpired,
           .sender = Utils::GetThirdPartyStaffName(RaiseFinances::kBankManager),
           .values = {_overdraftLimit}}
        .Send();
    RemoveOverdraft();
}

void RUDUser::SetupBankLoan(int loanExcludingInterest, [[maybe_unused]] int totalLoanIncludingInterest,
                            int monthlyRepayment, int interestRate)
{
    // Only the sum borrowed is stored as outstanding; the interest is kept as a rate, and the
    // total including it is not used.
    _bankLoanOutstanding = loanExcludingInterest;
    _bankLoanMonthlyPayment = monthlyRepayment;
    _bankLoanInterestRate = interestRate;
    if (MyClub())
    {
        Money::Add(Accounts(*MyClub())._twLoansReceived, loanExcludingInterest);
        Accounts(*MyClub()).CheckFinanceTargets();
    }
    AchievementManager::UnlockAchievement(AchievementManager::Achievement::TakeOutALoan);
    Letter{.kind = MailType::LoanReceived, .values = {loanExcludingInterest}, .urgency = Urgency::None}.Send();
    OnFinanceAgreed.Raise();
}

/// The chairman's own money comes in portions of the size of the club; a debt is covered whole.
void RUDUser::GetPersonalInvestmentDetails(int& coinCost, int& moneyRaised)
{
    coinCost = moneyRaised = 0;
    if (!MyClub())
        return;
    const FinanceController& accounts = Accounts(*MyClub());
    const float portion = accounts.GetThreshold();
    // The size of the balance counts, in debt or in credit, with one portion as the least. With a
    // threshold of 1,000,000 and a balance of -2,300,000 it takes 3 portions: 3,000,000 for 27,500
    // coins.
    const float portions = std::max(std::ceil(std::abs(static_cast<float>(accounts._balance)) / portion), 1.0f);
    const float money = portion * portions;
    constexpr float kRound = 500000;
    const float rounded =
        money > kRound ? engine::Rounded(money / kRound) * kRound : Utils::RoundToSignificantFigure(money);
    // Rounding down could leave part of a debt. With one portion of 1,200,000 against a debt of
    // the same size, the rounded 1,000,000 falls short, so the exact sum is used.
    moneyRaised = engine::Truncate(accounts._balance + rounded < 0 ? money : rounded);
    coinCost = engine::Truncate(2500 * portions + 20000);
}

void RUDUser::DoChairmanCashInjection(int amount, bool inGreenInvestment)
{
    Club* club = MyClub();
    if (!club)
        return;
    Accounts(*club).UpdateBalance(amount);
    Accounts(*club).CheckFinanceTargets();
    // An injection of whatever size ends administration, once the balance has been updated.
    if (userMessageData.IsInAdministration())
        userMessageData.EndAdministration();

    // This kind only adds to the season's count; the goodwill, the ticker panel and the headline
    // are for the chairman's own money.
    if (inGreenInvestment)
        ++userMessageData.BillionaireInvestmentsThisSeason;
    else
    {
        RewardGenerosity(*club);
        TellUser(club, TickerTapePanelType::PersonalFundsResults, -1, amount);
        Newspaper::SetPendingNewspaper(NewsPaperHeadline::PersonalInv, amount, "", -1, -1, 1);
    }
    OnFinanceAgreed.Raise();
}

void RUDUser::GetChairmanBillionaireInvestmentDetails(int& coinCost, int& moneyRaised)
{
    coinCost = moneyRaised = 0;
    if (!MyClub())
        return;
    moneyRaised = Accounts(*MyClub()).GetInvestmentForType(FinanceController::InvestmentType::Billionaire);
    coinCost = StoreManager::GetBasePrice(StoreManager::PurchaseID::BillionaireInvestment);
}

/// The more the fans believe in the user, the more they collect.
void RUDUser::GetSupportersFundraiserDetails(int& coinCost, int& moneyRaised)
{
    coinCost = moneyRaised = 0;
    if (!MyClub())
        return;
    // Confidence scales the sum from half to one and a half times: with a threshold of 1,000,000
    // it is 2,000,000 at 0, 4,000,000 at 50 and 6,000,000 at 100. The coin cost stays flat.
    moneyRaised =
        engine::Truncate(Accounts(*MyClub()).GetThreshold() * 4 * (userMoraleData.fansConfidenceInYou / 100 + 0.5f));
    coinCost = 20000;
}

/// The club gets the money when the user accepts it in the dialogue.
void RUDUser::DoSupportersFundraiser(int amount)
{
    Club* club = MyClub();
    if (!club)
        return;
    // The season's fundraiser is used up and the goodwill given at once, before the money has been
    // accepted.
    userMessageData.FanFundraiserUsedThisSeasonThisSeason = true;
    RewardGenerosity(*club);
    TellUser(club, TickerTapePanelType::FansFundsResults, 1, amount);
    OnFinanceAgreed.Raise();
}

void UserMessageData::EndAdministration()
{
    OverdraftDefaultStatus = kOutOfAdministration;
    // Without this, old warnings would keep spending locked after administration has ended.
    OverdraftWarningsTriggered = 0;
    TellUser(MyClub(), TickerTapePanelType::AdministrationEnded);
    // A pending ultimatum has lost its point and must not reach the user any more.
    if (TickerTapeList::IsTickerTapePending(TickerTapePanelType::AdministratorUltimatum))
        TickerTapeList::RemoveEntriesOfType(TickerTapePanelType::AdministratorUltimatum, -1, -1, -1);
}

bool UserMessageData::IsSpendingLocked() const
{
    return User().userRole == UserRole::Chairman &&
           (OverdraftWarningsTriggered >= kWarningsBeforeLock || IsInAdministration());
}

/// For players the bank lets a chairman go into debt, up to two and a half times the club's size.
bool UserMessageData::WillBankSanctionSpendingOnPlayers(int amount) const
{
    const Club* club = ChairmansClub();
    // Subtracted in 64 bits, so a large amount can't overflow an int. With a threshold of
    // 1,000,000 and funds of 500,000, a price of 3,000,000 is just allowed.
    return !club || std::int64_t{FundsAvailableAt(*club)} - amount >= -2.5 * club->_financeController->GetThreshold();
}

bool UserMessageData::WillBankSanctionSpendingOnFacilities(int amount) const
{
    const Club* club = ChairmansClub();
    // No debt is allowed here. Something free passes even when the funds are below zero.
    return amount == 0 || !club || FundsAvailableAt(*club) >= amount;
}
