#include "engine/core/numbers.h"
#include "finance/finance_controller.h"
#include "staff/staff_controller.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

#include <algorithm>
#include <cmath>

using engine::Truncate;

/// What a role earns beside the others.
float Staff::GetWageModifier(StaffType role)
{
    switch (role)
    {
    case StaffType::Manager:
        return 1.25f;
    case StaffType::CommercialManager:
        return 0.45f;
    case StaffType::AssistantManager1:
    case StaffType::AssistantManager2:
        return 0.35f;
    case StaffType::HeadCoach:
        return 0.3f;
    case StaffType::AcademyManager:
    case StaffType::U23Manager:
        return 0.25f;
    case StaffType::HeadScout:
        return 0.15f;
    case StaffType::SportsScientist:
        return 0.08f;
    case StaffType::Physiotherapist:
        return 0.06f;
    default:
        return 0.1f;
    }
}

/// Doubles every three points up to 81. The best start lower, and rise slowly towards 40,000.
float Staff::GetMinimumWage() const
{
    const float quality = (_rating - 40) / 30.0f - 1.4f;
    const float wage =
        quality < 0 ? 37'500 * std::pow(2.0f, 10 * quality) + 200 : (2 - std::pow(2.0f, -10 * quality)) * 20'000 + 50;
    return std::clamp(wage, 300.0f, 275'000.0f) * GetWageModifier(_position);
}

/// What he accepts and what his agent asks for: from his own club, from one that wants him away, or as a free agent.
void Staff::GetNewMinimumAndAgentDemands(Club* biddingClub, StaffType forRole, int& agentDemands, int& minWage)
{
    const bool isEmployed = _currentClub && _clubID != Club::FREE_AGENT;
    const bool renewing = isEmployed && _currentClub == biddingClub;
    float base = Wage();
    if (isEmployed)
        baseRatingModifier = renewing ? 1.15f : 1.2f;
    else
        base = std::max(GetMinimumWage() * (2.1f - (_rating - 40) / 50.0f), 300.0f);

    const float forRating = std::clamp((_rating - biddingClub->GetClubRating()) * 0.05f, -0.4f, 0.35f);
    const float minWageMod = std::clamp(forRating / 3, 0.08f, 0.28f);
    const auto demand = [&](float lowest, float highest) {
        SetPlayerMinWageFromModifier(biddingClub, std::clamp(baseRatingModifier + forRating, lowest, highest),
                                     minWageMod, renewing, base, forRole, agentDemands, minWage);
    };
    demand(renewing ? 1.2f : 1.3f, 2.5f);
    if (!renewing || biddingClub != MyClub())
        return;

    constexpr int kRuinous = 400'000;
    if (minWage > kRuinous)
        demand(1.2f, 1.25f);
    if (forRole != _position)
        agentDemands = std::max(agentDemands, Wage());
}

/// His demand starts from `basePlayerOrStaffMinMin` and moves towards what the board thinks right; the agent adds his
/// share, and an unhappy man goes along with the agent.
void Staff::SetPlayerMinWageFromModifier(Club* biddingClub, float ratingModifier, float minWageMod, bool renewing,
                                         float basePlayerOrStaffMinMin, StaffType forRole, int& agentDemands,
                                         int& minWage)
{
    const int recommended = FinanceController::GetBoardRecommendWageForStaffFromClub(this, biddingClub, forRole);
    float rise = (recommended - basePlayerOrStaffMinMin) / 1.6f;
    if (renewing)
        rise = std::max(rise, 0.0f);
    float demand = ((ratingModifier - 1) / 2.8f + 1) * (rise + basePlayerOrStaffMinMin);

    const float leastForAgent = Truncate(GetMinimumWage()) * 1.3f;
    const int agent = RoundWage(std::max<float>(Truncate(demand * ratingModifier), leastForAgent), 0);
    if (renewing)
        demand += (agent - demand) * (0.8f - _morale / 100);

    const int floor = Truncate(std::max((minWageMod + 0.65f) * agent, GetMinimumWage()));
    minWage = Utils::RoundFigure(std::max<float>(demand, floor));
    agentDemands = Utils::RoundFigure(agent);
}

/// To the nearest 50.
int Staff::RoundWage(float wage, int) { return Truncate(engine::Rounded(wage / 50)) * 50; }

/// What his club asks for him. Only from the user it may ask more than the contract is worth: a rich board does, above
/// all for a good man with years to go.
Staff::StaffCompensationResponse Staff::GetCompensationValue(Club* biddingClub, int& compensation) const
{
    using enum StaffCompensationResponse;
    compensation = 0;
    if (!_currentClub)
        return AcceptOffer;
    float amount = GetRemainingContract() * Wage() * 0.75f * (1 + (_rating - biddingClub->GetClubRating()) * 0.02f);
    StaffCompensationResponse response = AcceptOffer;
    if (biddingClub == MyClub())
    {
        const float poverty = std::max((_currentClub->_financeController->_financialHealth - 1) * 2, 0);
        const float shortContract = 4 - GetRemainingContractMonths() / 12.0f * 2;
        const float replaceable = std::clamp(_currentClub->GetClubRating() - GetRating() + 0.0f, -1.0f, 4.5f);
        const int month = DateManager::gameDate.Month();
        const bool seasonTells = month >= November || month <= May;
        const float behindTarget =
            seasonTells ? (_currentClub->_leagueRank + 4 - _currentClub->_expectedRank) * 0.25f : 0;

        const float readiness = poverty + shortContract + replaceable + behindTarget;
        const float limit = 7.5f - _currentClub->_boardType;
        if (readiness <= limit)
        {
            response = readiness > limit / 2 ? AcceptLargeOffer : RejectOffer;
            amount *= 1.5f;
        }
    }
    compensation = Utils::RoundFigure(amount);
    return response;
}

/// What he gets when he is sacked; nothing when he would soon go anyway.
int Staff::GetDefaultSeverance() const
{
    constexpr int kSoon = 31;
    if (GetRemainingContractDays() < kSoon || (_retiring && DateManager::GetDaysUntilEndOfSeason() < kSoon))
        return 0;
    float amount = GetRemainingContract() * Wage();
    if (_position != StaffType::Manager)
        amount *= std::max(_morale / 100, 0.25f);
    if (StaffController::IsSupportRole(GetStaffRole(true)))
        amount *= 0.75f;
    return Truncate(Utils::RoundSeverance(amount));
}
