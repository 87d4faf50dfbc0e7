#include "competitions/leagues/league.h"
#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "finance/accounts/running_costs.h"
#include "finance/club_post.h"
#include "finance/finance_controller.h"
#include "finance/raise_finances.h"
#include "goals/achievement_manager.h"
#include "messages/letter.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "messages/press/pre_match_conference.h"
#include "messages/press_question.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/morale_manager.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

using engine::Truncate;

namespace
{
constexpr int kFinalWarning = 3;
constexpr int kAtOnce = -1; // a dialogue's delay

bool IsChairmansClub(const Club* club) { return club && club == MyClub() && User().userRole == UserRole::Chairman; }

/// The supporters hand over what they have collected on the next day, but it counts from the first.
int WithCollection(int balance)
{
    for (const TickerTapeEntry& entry : TickerTapeList::tickerMessages)
        if (entry.panelType == TickerTapePanelType::FansFundsResults)
            Money::Add(balance, entry.param1);
    return balance;
}

/// What the administrator must raise before he leaves.
int Shortfall(const FinanceController& accounts)
{
    return Money::Less(accounts.GetThreshold(), WithCollection(accounts._balance));
}

/// The club is well off again, counting most of what is on its way to the bank.
bool IsRescued(const FinanceController& accounts)
{
    return Truncate(0.8f * User()._adminFundsReceived) >= Shortfall(accounts);
}

/// The bank looks at the first of each month; after its final warning, on the first Saturday of a later one.
bool IsBankLooking(Date today, const UserMessageData& state)
{
    if (state.OverdraftWarningsTriggered < kFinalWarning)
        return today.Day() == 1;
    return state.OverdraftWarningsTriggered == kFinalWarning && today.Weekday() == Saturday && today.Day() <= 7 &&
           today.Month() != state.MonthFinalODWarningTriggered;
}

void WithdrawWarnings(UserMessageData& state)
{
    if (state.OverdraftWarningsTriggered == kFinalWarning)
        AchievementManager::UnlockAchievement(AchievementManager::Achievement::AvoidAdministration);
    state.OverdraftWarningsTriggered = 0;
}

void Dismay(Club& club, float staff, float players, float fans)
{
    MoraleManager::AdjustAllStaffMoraleByPercentage(&club, -staff);
    MoraleManager::AdjustAllPlayersMoraleByPercentage(&club, -players);
    MoraleManager::UpdateFansConfidenceInYou(-fans);
}

void LetPressAsk(PreConferenceType question)
{
    if (User().userMessageData.CanAskPreMatchQuestion(question))
        MatchDayPrePressConference::SetPendingPreMatchQuestion(question, -1);
}

/// The first warning stays between bank and chairman; the second and third get around.
void WarnChairman(Club& club, int warning)
{
    constexpr MailType kWarnings[] = {MailType::OverdraftExceeded, MailType::OverdraftExceeded2,
                                      MailType::OverdraftExceeded3};
    Letter{.kind = Money::Step(kWarnings, warning, kWarnings[0]),
           .sender = Utils::GetThirdPartyStaffName(RaiseFinances::kBankManager),
           .values = {club._financeController->_balance, User()._overdraftLimit}}
        .Send();
    if (warning == 2)
    {
        MoraleManager::AdjustStaffMoraleByPercentage(&club, StaffType::Manager, -15);
        MoraleManager::UpdateFansConfidenceInYou(-15);
        LetPressAsk(PreConferenceType::PressConfOwnerQ1);
    }
    else if (warning == kFinalWarning)
    {
        Dismay(club, 20, 25, 15);
        User().userMessageData.MonthFinalODWarningTriggered = static_cast<std::int8_t>(DateManager::gameDate.Month());
        LetPressAsk(PreConferenceType::PressConfOwnerAdminQ);
    }
}

/// From the fourth Thursday of March the points wait until it is known in which season they hurt.
bool IsPastPointsDeadline(Date today)
{
    const Date march(DateManager::GetEndOfSeasonDate().Year(), March, 1);
    return today >= OnOrAfter(march, Thursday).AddDays(21);
}

void EnterAdministration(Club& club)
{
    UserMessageData& state = User().userMessageData;
    TickerTapeList::NewMessage(&club, TickerTapePanelType::ClubAdministration, "ButtonOkay", "Raise_Finance", kAtOnce,
                               Utils::RoundFigure(Shortfall(*club._financeController)));
    Newspaper::SetPendingNewspaper(NewsPaperHeadline::ClubAdministration);

    const bool isDelayed = IsPastPointsDeadline(DateManager::gameDate);
    if (isDelayed)
        state.PointsDeductionPending = true;
    else if (club._currentLeague)
        club._currentLeague->DeductPoints(club, League::kPointsForAdministration);
    Letter{.kind = isDelayed ? MailType::AdminPointsDeductionDelay : MailType::AdminPointsDeduction}.Send();

    Dismay(club, 30, 30, 40);
    state.OverdraftDefaultStatus = UserMessageData::kInAdministration;
    User().RemoveOverdraft();
}

void BookProceeds(FinanceController& accounts, int proceeds)
{
    accounts.ReceiveFunds(proceeds);
    Money::Add(User()._adminFundsReceived, proceeds);
}

/// In the order in which they go, with what each level fetches in percent of the price of the next.
struct Asset
{
    ConstructionType type;
    int percent;
};
constexpr Asset kAssets[] = {
    {ConstructionType::facilities, 100}, {ConstructionType::medical, 100}, {ConstructionType::scouting, 100},
    {ConstructionType::fitness, 100},    {ConstructionType::academy, 70},  {ConstructionType::trainingGround, 50},
};

/// The number under which the dialogue knows a building.
int AssetNumber(ConstructionType type)
{
    constexpr ConstructionType kOrder[] = {ConstructionType::facilities,     ConstructionType::medical,
                                           ConstructionType::fitness,        ConstructionType::academy,
                                           ConstructionType::trainingGround, ConstructionType::scouting};
    return static_cast<int>(std::ranges::find(kOrder, type) - kOrder) + 1;
}

/// As many of its levels as it takes.
bool SellBuilding(Club& club)
{
    const auto asset =
        std::ranges::find_if(kAssets, [&](const Asset& each) { return club.GetFacilityLevel(each.type) > 1; });
    if (asset == std::end(kAssets))
        return false;
    const int eachLevel = Money::Percent(club.GetUpgradeCost(asset->type), asset->percent);
    int level = club.GetFacilityLevel(asset->type), total = 0;
    do
    {
        BookProceeds(*club._financeController, eachLevel);
        Money::Add(total, eachLevel);
        --level;
    } while (level > 1 && !IsRescued(*club._financeController));
    club.SetFacilityLevel(asset->type, level);
    TellUser(&club, TickerTapePanelType::AssetSellOff, 0, total, AssetNumber(asset->type));
    return true;
}

/// The club moves to a ground that is as much smaller as it takes.
bool SellStadium(Club& club)
{
    if (club.GetStadiumTier() == 1)
        return false;
    int total = 0;
    do
    {
        const int tier = club.GetStadiumTier();
        const int proceeds =
            (tier - 1) * ((Club::GetNewStadiumCost(tier) - Club::GetNewStadiumCost(tier - 1)) / 8) + 1'000'000;
        BookProceeds(*club._financeController, proceeds);
        total += proceeds;
        club.SetStadiumTier(tier - 1, club.GetSeatingTier(), true);
        club._financeController->CheckFinanceTargets();
    } while (User().userMessageData.IsInAdministration() && club.GetStadiumTier() > 1);

    TellUser(&club, TickerTapePanelType::StadiumSellOff, kAtOnce, total);
    club._ground = Utils::StringFormat(engine::Terms::Get("TheNewStadiumName"), club._clubName);
    return true;
}

/// One sale a day: a player, a building or the stadium. When nothing is left, the chairman is asked for his own money.
void RunAdministratorsDay(Club& club)
{
    FinanceController& accounts = *club._financeController;
    const bool hasSoldPlayer = TransferMarket::IsOpen() && club.ForceSellMostValuablePlayer(Shortfall(accounts));
    if (hasSoldPlayer || SellBuilding(club) || SellStadium(club))
    {
        accounts.CheckFinanceTargets();
        return;
    }
    int coins = 0, money = 0;
    User().GetPersonalInvestmentDetails(coins, money);
    TickerTapeList::NewMessage(RaiseFinances::kBankManager, TickerTapePanelType::AdministratorUltimatum, "Reject",
                               "AGREE", 7, coins, money);
}

/// Who never asked for an overdraft is spared the final warning while his debt is small.
void AnswerDebt(Club& club)
{
    const FinanceController& accounts = *club._financeController;
    UserMessageData& state = User().userMessageData;
    const bool hasOverdraft = User()._overdraftLimit != 0;
    if (!hasOverdraft && state.OverdraftDefaultStatus == 0 && state.OverdraftWarningsTriggered < kFinalWarning)
        TellUser(&club, TickerTapePanelType::AdvisorOverdraft, kAtOnce);
    const bool isSmallDebt = WithCollection(BalanceToday(accounts)) >= -Truncate(0.2f * accounts.GetOverdraftLimit());
    if (state.OverdraftWarningsTriggered == kFinalWarning - 1 && !hasOverdraft && isSmallDebt)
        return;
    if (++state.OverdraftWarningsTriggered <= kFinalWarning)
        WarnChairman(club, state.OverdraftWarningsTriggered);
    else
    {
        EnterAdministration(club);
        RunAdministratorsDay(club);
    }
}
}

/// The weaker the club, the more it needs.
int FinanceController::GetOverdraftLimit() const
{
    return Utils::RoundFigure(Money::Times(GetThreshold(), _financialHealth - 1));
}

bool FinanceController::IsOverdrawn() const
{
    return IsChairmansClub(_parentClub) && Money::Sum(WithCollection(BalanceToday(*this)), User()._overdraftLimit) < 0;
}

/// The month's instalment of a bank loan, and the interest on it.
void FinanceController::UpdateMonthlyFinances()
{
    RUDUser& user = User();
    if (!IsChairmansClub(_parentClub) || user._bankLoanOutstanding <= 0)
        return;
    const int payment = std::min(user._bankLoanMonthlyPayment, user._bankLoanOutstanding);
    Money::Take(user._bankLoanOutstanding, payment);
    Money::Add(_twInterestCharged, InterestOnLoan(payment, user._bankLoanInterestRate));
    Money::Add(_twLoanRepayments, payment);
}

void FinanceController::CheckFinanceTargets()
{
    if (!IsChairmansClub(_parentClub))
        return;
    UserMessageData& state = User().userMessageData;
    const bool wasLocked = state.IsSpendingLocked();
    if (state.IsInAdministration())
    {
        if (IsRescued(*this))
            state.EndAdministration();
    }
    else if (!IsOverdrawn())
        WithdrawWarnings(state);
    if (wasLocked && !state.IsSpendingLocked())
        TickerTapeList::NewMessage(RaiseFinances::kBankManager, TickerTapePanelType::OverLimited, "", "ButtonOkay");
}

/// Daily. Three warnings for going beyond the overdraft, then administration.
void FinanceController::CheckForAndHandleAdministration()
{
    if (!IsChairmansClub(_parentClub))
        return;
    if (TickerTapeList::IsTickerTapePending(TickerTapePanelType::AdministratorUltimatum))
    {
        CheckFinanceTargets();
        return;
    }
    UserMessageData& state = User().userMessageData;
    if (state.IsInAdministration() && !IsRescued(*this))
        RunAdministratorsDay(*_parentClub);
    if (state.IsInAdministration() || !IsBankLooking(DateManager::gameDate, state))
        return;
    if (IsOverdrawn())
        AnswerDebt(*_parentClub);
    else
        WithdrawWarnings(state);
}
