#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "world/my_club.h"
#include "world/player/wage_estimate.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/util/utils.h"

#include <algorithm>
#include <cmath>
#include <numeric>

using engine::Truncate;

namespace
{
/// What a club pays above its average wage, by how the player compares with its squad.
struct WageBand
{
    float factorFrom, factorTo;
    float slopeFrom, slopeTo; // more for each point above the club's rating, less for each below
    float mostForRating;
};
constexpr WageBand kWorldClass = {1.5f, 1.6f, 0.12f, 0.15f, 3};
constexpr WageBand kAboveSquad = {1.4f, 1.5f, 0.1f, 0.12f, 3};
constexpr WageBand kSquadLevel = {1.3f, 1.4f, 0.01f, 0.02f, 3};
constexpr WageBand kJustBelow = {1.25f, 1.3f, 0.05f, 0.06f, 3};
constexpr WageBand kFarBelow = {1.15f, 1.2f, 0.05f, 0.08f, 2};

const WageBand& BandFor(float rating, int clubRating)
{
    if (rating > 84)
        return kWorldClass;
    if (rating > clubRating)
        return kAboveSquad;
    if (rating > clubRating - 3)
        return kSquadLevel;
    return rating > clubRating - 6 ? kJustBelow : kFarBelow;
}

/// The weekly wage that a club would pay him. `pick` settles on a number between two.
int EstimateWage(const Player& player, Club& club, bool forInit, float (*pick)(float low, float high))
{
    const bool poorClub = forInit && club._financeController->_financialHealth > 3;
    const float budget = poorClub ? Player::poorHealthBudgetMultiplier : Player::standardBudgetMultiplier;
    const bool scholar = player.IsAcademyPlayer();
    const float rating = scholar ? (6 * player._overall + 4 * player.GetPotential()) / 10 : player._overall;
    const int clubRating = club.GetClubRating();

    const WageBand& band = BandFor(rating, clubRating);
    const float factor = pick(band.factorFrom, band.factorTo);
    const float slope = pick(band.slopeFrom, band.slopeTo);
    const float forRating = std::clamp(slope * (rating - clubRating) + 1, 0.2f, band.mostForRating);
    const int wage = std::max(Truncate(budget * factor * club._financeController->GetAverageWage() * forRating),
                              Player::minPlayerWage);
    if (!scholar)
        return wage;

    constexpr int kLeastForScholar = 250;
    return std::max(Truncate(wage * std::clamp(1 - 0.05f * (clubRating - rating), 0.3f, 0.8f)), kLeastForScholar);
}
}

/// While he is out on loan his listed value remembers the wage that his own club agreed with him.
int Player::WageAtOwnClub() const { return IsOnLoan() ? _listedValue : _wages; }

/// His borrower goes on paying what was agreed, and his own club the rest.
void Player::SetWageAtOwnClub(int wage)
{
    if (!IsOnLoan())
        return SetWage(static_cast<float>(wage));
    const int share = OwnersShareOfWage();
    _listedValue = wage;
    if (const Club* owner = LoanOwner())
    {
        owner->_financeController->RemoveLoaneeWage(share);
        owner->_financeController->AddLoaneeWage(OwnersShareOfWage());
    }
}

/// What a player of his class never signs below: it doubles every three points, up to the very best.
int Player::GetMinimumWage() const
{
    constexpr float kLeast = 250, kMost = 270'000;
    float wage;
    if (IsAcademyPlayer())
        wage = MyClub() ? SteadyWageEstimate(*this, *MyClub()) : minPlayerWage;
    else
    {
        const float quality = (_overall - 40) / 30;
        const float doublings = quality < 0 ? -1.4f : std::min(quality, 1.6f) - 1.4f;
        const float factor = std::pow(2.0f, 10 * doublings);
        wage = std::max(doublings < 0 ? factor * 50'000 + 50 : (factor + 2) * 20'000, kLeast);
    }
    const float round = Utils::RoundToSignificantFigure(wage);
    return Truncate(round < wage ? wage : std::min(round, kMost));
}

int Player::GetWageEstimateForClub(Club* club, bool forInit) const
{
    return club ? EstimateWage(*this, *club, forInit, engine::Random::Real) : minPlayerWage;
}

int SteadyWageEstimate(const Player& player, Club& club)
{
    return EstimateWage(player, club, false, [](float low, float high) { return std::midpoint(low, high); });
}

int Player::GetPlayersDesiredWage() const
{
    const float rise = GetAge() < 30 ? engine::Random::Real(1.1f, 1.3f) : engine::Random::Real(0.75f, 1.05f);
    return Utils::RoundFigure(_wages * rise);
}

/// What it takes to keep him when a bigger club has turned his head.
int Player::GetDisgruntledWageDemand(Club* interestedClub) const
{
    if (!_currentClub || !interestedClub)
        return 0;
    const int step = interestedClub->GetClubRating() - _currentClub->GetClubRating();
    return RoundWage((step * 0.05f + 1.4f) * _wages, 0);
}

/// What he accepts and what his agent asks for, from his own club for a renewal or from another for a move. Nothing is
/// drawn: who opens the talks again hears the same.
void Player::GetNewMinimumAndAgentDemands(Club* biddingClub, int& agentDemands, int& minWage)
{
    agentDemands = minWage = 0;
    if (!biddingClub)
        return;
    const bool renewing = biddingClub == _currentClub || biddingClub == LoanOwner();
    const bool scholar = IsAcademyPlayer();
    int wage = WageAtOwnClub();
    if (renewing)
        baseRatingModifier = 1.1f;
    else if (_currentClub)
        baseRatingModifier = 1.2f;
    else if (scholar)
    {
        wage = MyClub() ? SteadyWageEstimate(*this, *MyClub()) : minPlayerWage;
        baseRatingModifier = 1;
    }
    else
        wage = std::max(Truncate(GetMinimumWage() * ((GetRoundedOverallRating() - 40) / -55.0f + 2)), minPlayerWage);

    const int aboveClub = GetRoundedOverallRating() - biddingClub->GetClubRating();
    const float forRating = std::clamp(aboveClub * 0.07f, -0.4f, 0.5f);
    const float minWageMod = std::clamp(forRating / 3, 0.05f, 0.28f);
    const float modifier = baseRatingModifier + forRating;
    const auto demand = [&](float lowest, float highest) {
        SetPlayerMinWageFromModifier(biddingClub, std::clamp(modifier, lowest, highest), minWageMod, renewing, wage,
                                     agentDemands, minWage);
    };
    if (scholar && !renewing)
        demand(0.6f, 1);
    else
        demand(1.2f, 2.5f);

    // The user's stars are talked down a little before they ruin the club.
    constexpr int kRuinous = 400'000;
    if (renewing && biddingClub == MyClub() && minWage > kRuinous)
        demand(1.1f, 1.2f);
}

/// His demand starts from his wage and moves towards what the club would pay; the agent adds his share, and an unhappy
/// player goes along with the agent.
void Player::SetPlayerMinWageFromModifier(Club* biddingClub, float ratingModifier, float minWageMod, bool renewing,
                                          float baseWage, int& agentDemands, int& minWage) const
{
    const float gap = SteadyWageEstimate(*this, *biddingClub) - baseWage;
    float rise = gap / (_currentClub ? 3 : 2.2f);
    if (renewing)
        rise = std::max(gap / 2.2f, 0.0f);

    const float youth = std::clamp((28 - GetAge()) / 20.0f + 1, 0.6f, 1.1f);
    float demand = ((ratingModifier - 1) / 5 + 1) * (rise + baseWage) * youth;
    const int leastForAgent = Truncate(GetMinimumWage() * 1.25f);
    const int agent = RoundWage(std::max(leastForAgent, Truncate(demand * ratingModifier)), 0);
    if (renewing)
        demand += (agent - demand) * (0.8f - _morale / 100);

    const int floor = Truncate(std::max<float>(GetMinimumWage(), (minWageMod + 0.65f) * agent));
    minWage = Utils::RoundFigure(std::max<float>(demand, floor));
    agentDemands = Utils::RoundFigure(agent);
}

/// To the nearest 50.
int Player::RoundWage(float wage, int) { return Truncate(engine::Rounded(wage / 50)) * 50; }
