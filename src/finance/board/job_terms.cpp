#include "finance/board/job_terms.h"
#include "career/interview_type.h"
#include "engine/core/numbers.h"
#include "engine/scene/stage.h"
#include "finance/money.h"
#include "goals/rewards_list.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>
#include <ranges>

namespace
{
/// What an agent gets for the user, in coins.
struct AgentTerms
{
    int wage, mostWage, winBonus, targetBonus, mostTargetBonus;
};
constexpr AgentTerms kAgentTerms[] = {
    {200, 1500, 50, 250, 4000},
    {400, 2000, 100, 500, 5000},
    {600, 2500, 150, 800, 6000},
    {1000, 3000, 200, 1000, 8000},
};

AgentTerms UsersTerms() { return Money::Step(kAgentTerms, User().GetAgent(), kAgentTerms[0]); }
int InSteps(float amount, float step) { return engine::Truncate(Utils::RoundToIncrement(amount, step)); }

int DaysInLastFinishedJob()
{
    for (const ClubRecord& job : User()._playerClubRecords | std::views::reverse)
        if (const auto start = Date::Parse(job._startDate), end = Date::Parse(job._endDate);
            start && end && job._clubID >= 0)
            return *end - *start;
    return 0;
}
}

/// The bigger the user's name beside the club's, the longer the contract. One year is no offer in mid-season.
int GetDefaultDirectorJobTerm(Club& club, InterviewType interviewType)
{
    const float lead = User().GetRating() - club.GetClubRating();
    const int years = lead > 2 ? 3 : lead > -2 ? 2 : 1;
    if (interviewType != InterviewType::AnyClub ||
        engine::Stage::ActiveScene().find("User Creation") != std::string::npos)
        return years + 1;
    const Date today = DateManager::gameDate;
    return today.Month() == June || today.Day() == DateManager::startDay ? years : std::max(years, 2);
}

int GetMonthlyWageCalc(Club& club)
{
    const float wage = UsersTerms().wage + (User().GetRating() - 30) * 10 + (club.GetClubAttractiveness() - 40) * 20;
    return std::clamp(InSteps(wage, 100), 100, UsersTerms().mostWage);
}

/// The fewer wins are expected, the more each is worth.
int GetWinBonusCalc(Club& club)
{
    return std::clamp(InSteps(UsersTerms().winBonus + (club.GetExpectedFinishLowerBound() + 1) * 5.0f, 100), 100, 250);
}

/// At a club of his own choice it is all that the user earns.
int GetHitTargetBonusCalc(Club& club, bool anyClubMode)
{
    const int bonus = InSteps(UsersTerms().targetBonus + (club.GetClubAttractiveness() - 40) * 100, 500);
    return std::clamp(bonus, 1000, UsersTerms().mostTargetBonus) * (anyClubMode ? 3 : 1);
}

/// Two months' wages, but nothing for somebody who left his last club within half a year. Who comes straight from
/// another job gets all of it only after twenty months there.
int GetSigningOnBonusCalc(Club& club, const Club* oldClub, int daysInLastJob)
{
    constexpr int kHalfAYear = 180;
    const int days = oldClub ? daysInLastJob : DaysInLastFinishedJob();
    if (oldClub ? oldClub == &club || days <= kHalfAYear : days > 0 && days <= kHalfAYear)
        return 0;
    const int bonus = std::clamp(InSteps(2.0f * GetMonthlyWageCalc(club), 500), 500, 5000);
    return InSteps(bonus * (oldClub ? std::min(days / 30.0f / 20, 1.0f) : 1), 100);
}

/// A rise for a good season and for promotion; never less than a newcomer would get.
int GetNewContractMonthlyWageCalc(Club& club, int contractRating, int tierChange)
{
    constexpr float kRises[] = {1.2f, 1.1f, 1.05f};
    const int wage = User().GetMonthlyWage();
    if (wage == 0)
        return GetMonthlyWageCalc(club);
    const float rise = Money::Step(kRises, contractRating + 1, 1.0f) + (tierChange > 0   ? 0.2f
                                                                        : tierChange < 0 ? -0.15f
                                                                                         : 0);
    const float risen = std::min<float>(rise * wage, Reward::GetMaxWage(User().GetAgent()));
    return InSteps(std::max<float>(risen, GetMonthlyWageCalc(club)), 200);
}

int GetNewContractWinBonusCalc(Club& club)
{
    return InSteps(std::max(GetWinBonusCalc(club), User().GetWinBonus()), 50);
}

int GetNewContractHitTargetBonusCalc(Club& club)
{
    const int present = User().playingAnyClubMode ? 0 : User().GetHitTargetBonus();
    return InSteps(std::max(GetHitTargetBonusCalc(club, false), present), 500);
}
