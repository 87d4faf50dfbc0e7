#include "goals/challenges/mystery_reward.h"

#include "calendar/diary/diary_manager.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "goals/store/exchange.h"
#include "squad/morale/user_morale_data.h"
#include "squad/youth/youth_manager.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
using engine::Random;
using Luck = MysteryRewardType;

constexpr DiaryEvent kTreats[] = {
    DiaryEvent::squadMoraleCamp,
    DiaryEvent::squadStaffLuxuryBreak,
    DiaryEvent::staffBreak,
    DiaryEvent::squadRecoveryResort,
    DiaryEvent::teamBuildingBreak,
    DiaryEvent::teamNightOut,
    DiaryEvent::spaDay,
};
constexpr StaffType kBackroomRoles[] = {
    StaffType::Physiotherapist, StaffType::HeadScout, StaffType::SportsScientist,
    StaffType::OverseasScout,   StaffType::GKCoach,   StaffType::YouthScout,
};
constexpr float kShakyConfidence = 60;

/// Each treat on the first day that has room for it, from tomorrow to the end of the month, or in a month's last week
/// to the end of the next. None around the season's end.
std::vector<MysteryReward> TreatsThatFit()
{
    const Date first = DateManager::gameDate.AddDays(1);
    const bool isLastWeek = first.Day() > Date::DaysInMonth(first.Year(), first.Month()) - 8;
    if (first.Month() == May || (first.Month() == June && !isLastWeek))
        return {};

    const Date end = Date(first.Year(), first.Month(), 1).AddMonths(isLastWeek ? 2 : 1).AddDays(-1);
    std::vector<MysteryReward> treats;
    for (Date day = first; day < end; day = day.AddDays(1))
        for (const DiaryEvent event : User().diary.GetPotentialBoostsForDay(day))
            if (const int value = static_cast<int>(event);
                std::ranges::count(kTreats, event) > 0 && std::ranges::count(treats, value, &MysteryReward::value) == 0)
                treats.push_back({Luck::DiaryEvent, value, day});
    return treats;
}

std::vector<Staff*> StaffWithMoreToLearn(const Club& club)
{
    std::vector<Staff*> learners;
    for (const StaffType role : kBackroomRoles)
        if (Staff* staff = club.GetStaffMember(role); staff && staff->GetRating() < 80)
            learners.push_back(staff);
    return learners;
}

bool IsInTheRed(const FinanceController& accounts) { return accounts._financialHealth >= 5 && accounts._balance < 0; }

bool IsBudgetTight(const FinanceController& accounts)
{
    return accounts.GetProjectedAnnualSpend() > 0.9 * accounts.GetAnnualBudget();
}

MysteryReward BookTreat()
{
    const MysteryReward treat = Random::AnyOf(TreatsThatFit());
    constexpr int kUsualPrice = -1; // comes back in coins when a match takes the day
    User().diary.SetEventOnDate(treat.day, static_cast<DiaryEvent>(treat.value), kUsualPrice);
    return treat;
}

MysteryReward DiscoverYouth()
{
    const Player* scholar = YouthManager::GenerateNewYouthForTargetReward();
    return scholar ? MysteryReward{Luck::YouthPlayerDiscovered, scholar->_pID} : MysteryReward();
}

MysteryReward UpgradeStaff()
{
    Staff* staff = Random::AnyOf(StaffWithMoreToLearn(*MyClub()));
    staff->AdjustRatingByAmount(MysteryReward::staffUpgradeIncrease);
    return {Luck::StaffUpgrade, staff->_staffID};
}

MysteryReward FindPoints()
{
    const int points = Random::Between(1, 2);
    User().AddDP(points);
    return {Luck::CashBundles, points};
}

MysteryReward FindCoins()
{
    const int coins = Exchange::CoinsThatFit(100 * Random::Between(1, 10));
    User().AddCoins(coins);
    return {Luck::Coins, coins};
}

MysteryReward WinFans()
{
    const int fans = Utils::RoundFigure(static_cast<float>(MyClub()->_fanbase / 300));
    if (fans < 1)
        return {};
    return {Luck::FanbaseBoost, MyClub()->AdjustFanbase(fans)};
}

MysteryReward InjectCash()
{
    FinanceController& accounts = *MyClub()->_financeController;
    const int money = Utils::RoundFigure(accounts.GetThreshold() * 0.1f);
    accounts.UpdateBalance(money);
    return {Luck::CashInjection, money};
}

MysteryReward RaiseBudget()
{
    FinanceController& accounts = *MyClub()->_financeController;
    const int money = Utils::RoundFigure(accounts._initialTransferBudget * 0.05f);
    accounts.NewBoardInvestment(money);
    return {Luck::BudgetBoost, money};
}

MysteryReward PleaseBoard()
{
    User().userMoraleData.AdjustBoardConfidenceInYou(MysteryReward::confidenceIncrease);
    return {Luck::BoardConfidenceBoost, MysteryReward::confidenceIncrease};
}

MysteryReward PleaseFans()
{
    User().userMoraleData.AdjustFansConfidenceInYou(MysteryReward::confidenceIncrease);
    return {Luck::FanConfidenceBoost, MysteryReward::confidenceIncrease};
}
}

MysteryReward MysteryReward::Give()
{
    const RUDUser& user = User();
    const Club* club = MyClub();
    int scholarYear = 0;
    const std::pair<bool, MysteryReward (*)()> gifts[] = {
        {!TreatsThatFit().empty(), BookTreat},
        {club && YouthManager::CanGenerateYouthPlayer(scholarYear), DiscoverYouth},
        {club && !StaffWithMoreToLearn(*club).empty(), UpgradeStaff},
        {user.GetDPBalance() < 10, FindPoints},
        {user.GetCoinBalance() < user.GetCoinLimit(), FindCoins},
        {club && club->CanIncreaseFanbase(), WinFans},
        {club && IsInTheRed(*club->_financeController), InjectCash},
        {club && IsBudgetTight(*club->_financeController), RaiseBudget},
        {user.userMoraleData.boardConfidenceInYou < kShakyConfidence, PleaseBoard},
        {user.userMoraleData.fansConfidenceInYou < kShakyConfidence, PleaseFans},
    };
    std::vector<MysteryReward (*)()> needed;
    for (const auto& [isNeeded, give] : gifts)
        if (isNeeded)
            needed.push_back(give);
    return needed.empty() ? MysteryReward() : Random::AnyOf(needed)();
}
