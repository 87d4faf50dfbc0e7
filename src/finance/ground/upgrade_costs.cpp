#include "competitions/competition_manager.h"
#include "engine/core/numbers.h"
#include "finance/construction_controller.h"
#include "finance/finance_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>
#include <cmath>

namespace
{
/// None for the stadium and its seating, which share one level.
std::int8_t Club::*LevelField(ConstructionType type)
{
    constexpr std::int8_t Club::*kFields[] = {nullptr,
                                              nullptr,
                                              &Club::_facilitiesLevel,
                                              &Club::_trainingLevel,
                                              &Club::_youthLevel,
                                              &Club::_fitnessLevel,
                                              &Club::_medicalLevel,
                                              &Club::_scoutingLevel};
    return Money::Step<std::int8_t Club::*>(kFields, static_cast<int>(type) + 1, nullptr);
}

/// The bricks cost more with every level, by a power; the rest follows what the club can afford.
float Bricks(int level, float power, float price) { return std::pow(4.0f * (level + 1), power) * price; }

int Means(const Club& club)
{
    const FinanceController& accounts = *club._financeController;
    return std::clamp(Money::Sum(accounts.GetTotalWageBudget(), accounts._transferBudget), 500'000, 500'000'000);
}

int CostOfLevel(const Club& club, int level, float power, float price, int partOfMeans)
{
    return Utils::RoundFigure(Bricks(level, power, price) + Money::Times(Means(club) / partOfMeans, level + 1));
}

float CostOfSeatingTier(const Club& club)
{
    const int planning = 1'000'000 / std::clamp(club.GetTier(true), 1, 5);
    return planning + 2.0f * club._fanbase * club.GetStadiumTier() + 1;
}

bool IsTrusted(float atLeast)
{
    const UserMoraleData& mood = User().userMoraleData;
    return std::min(mood.boardConfidenceInYou, mood.boardConfidenceInFinances) >= atLeast;
}
}

int Club::GetFacilityLevel(ConstructionType type) const
{
    if (const auto field = LevelField(type))
        return this->*field;
    return type == ConstructionType::seating ? GetSeatingTier() : GetStadiumTier();
}

void Club::SetFacilityLevel(ConstructionType type, int level)
{
    if (const auto field = LevelField(type))
        this->*field = static_cast<std::int8_t>(level);
    else if (type == ConstructionType::seating)
        SetSeatingTier(level);
    else if (type == ConstructionType::stadium)
        SetStadiumTier(level, 1, false);
}

int Club::GetUpgradeCost(ConstructionType type) const
{
    int seats = 0, cost = 0;
    switch (type)
    {
    case ConstructionType::stadium:
        return GetNewStadiumCost(GetStadiumTier() + 1);
    case ConstructionType::seating:
        return CanUpgradeSeating(seats, cost) ? cost : 0;
    case ConstructionType::facilities:
        return GetFacilitiesUpgradeCost();
    case ConstructionType::trainingGround:
        return GetTrainingGroundUpgradeCost();
    case ConstructionType::academy:
        return GetAcademyUpgradeCost();
    case ConstructionType::fitness:
        return GetFitnessUpgradeCost();
    case ConstructionType::medical:
        return GetMedicalUpgradeCost();
    case ConstructionType::scouting:
        return GetScoutingUpgradeCost();
    case ConstructionType::max:
        break;
    }
    return 0;
}

int Club::GetFacilitiesUpgradeCost() const
{
    return Utils::RoundFigure(std::pow(2.0f * _facilitiesLevel, 2.0f) * 50'000 + 4.0f * _fanbase);
}

int Club::GetTrainingGroundUpgradeCost() const { return CostOfLevel(*this, _trainingLevel, 3, 3000, 20); }
int Club::GetAcademyUpgradeCost() const { return CostOfLevel(*this, _youthLevel, 3, 2000, 25); }
int Club::GetFitnessUpgradeCost() const { return CostOfLevel(*this, _fitnessLevel, 3, 2500, 50); }
int Club::GetMedicalUpgradeCost() const { return CostOfLevel(*this, _medicalLevel, 2.6f, 5000, 40); }

int Club::GetScoutingUpgradeCost() const
{
    return Utils::RoundFigure(Bricks(_scoutingLevel, 2.2f, 4000) + Means(*this) / 100 * _scoutingLevel + 1);
}

int Club::GetBaseStadiumCost(int stadiumTier)
{
    return engine::Truncate(Utils::RoundToIncrement(std::pow(1.8f * stadiumTier, 4.0f) * 50'000, 1'000'000));
}

int Club::GetMaxClubFacilitiesLevelFromStadiumLevel(int stadiumTier)
{
    constexpr int kMostFacilities[] = {6, 12, 18, 23, 27};
    return Money::Step(kMostFacilities, stadiumTier, GetMaxClubFacilitiesLevel());
}

bool Club::CanUpgradeStadium() const { return GetStadiumTier() < GetMaxStadiumTier(); }

bool Club::CanUpgradeSeating(int& extraSeats, int& cost) const
{
    const bool hasRoom = CanUpgradeStadium() && GetSeatingTier() < GetMaxSeatingTier();
    GetSeatingUpgradeDetails(GetSeatingTier() + hasRoom, extraSeats, cost);
    return hasRoom;
}

void Club::GetSeatingUpgradeDetails(int targetSeatingTier, int& extraSeats, int& cost) const
{
    extraSeats = GetCapacity(GetStadiumTier(), targetSeatingTier) - GetCapacity(false);
    cost = Utils::RoundFigure(CostOfSeatingTier(*this) * std::abs(targetSeatingTier - GetSeatingTier()));
}

/// No building outgrows the stadium, and the academy not the training ground.
bool Club::CanUpgradeFacility(ConstructionType type) const
{
    int seats = 0, cost = 0;
    switch (type)
    {
    case ConstructionType::stadium:
        return CanUpgradeStadium();
    case ConstructionType::seating:
        return CanUpgradeSeating(seats, cost);
    case ConstructionType::facilities:
        return _facilitiesLevel < GetMaxClubFacilitiesLevel();
    case ConstructionType::academy:
        return _youthLevel < std::min<int>(GetStadiumTier(), _trainingLevel);
    case ConstructionType::max:
        return true;
    default:
        return GetFacilityLevel(type) < std::min(GetStadiumTier(), GetMaxFacilityTier());
    }
}

/// Whether the season's surplus would pay for anything that helps the team or seats more fans.
bool Club::CanAffordUpgrade() const
{
    constexpr ConstructionType kWishes[] = {ConstructionType::trainingGround, ConstructionType::academy,
                                            ConstructionType::seating,        ConstructionType::medical,
                                            ConstructionType::fitness,        ConstructionType::scouting};
    const int surplus = _financeController->GetProjectedSurplusDeficit();
    return std::ranges::any_of(kWishes, [&](ConstructionType type) {
        const bool isPossible =
            type == ConstructionType::academy ? _youthLevel < _trainingLevel : CanUpgradeFacility(type);
        return isPossible && GetUpgradeCost(type) < surplus;
    });
}

/// A healthy club that did better than expected and turns fans away gets a new stadium. A director must first have
/// filled the old one with seats and saved half the price; for a manager whom it trusts the board finds most of it.
bool Club::WillBoardDevelopNewStadiumAfterReview() const
{
    const UserRole role = User().userRole;
    const bool isBuilding = ConstructionController::JobExists(_clubID, ConstructionType::seating) ||
                            ConstructionController::JobExists(_clubID, ConstructionType::stadium);
    if (role == UserRole::Chairman || isBuilding || IsLeavingTheLeagues() || !CanUpgradeStadium())
        return false;

    const bool isDirector = role == UserRole::Director;
    const UserMoraleData& mood = User().userMoraleData;
    const bool isReady = isDirector ? GetSeatingTier() == GetMaxSeatingTier()
                                    : GetStadiumTier() < GetMaxStadiumTier() - GetTier(true) &&
                                          mood.boardConfidenceInYou > 70 && mood.boardConfidenceInFinances > 70;
    const int savings = GetUpgradeCost(ConstructionType::stadium) / (isDirector ? 2 : 10);
    return isReady && GetTicketDemand() > GetCapacity(false) * (isDirector ? 1.3f : 1.4f) &&
           _financeController->_balance >= savings && _financeController->_financialHealth <= 2 &&
           _leagueRank < _expectedRank;
}

/// The board builds what the user asked for if he kept to his budgets and the club could pay for it four times over.
bool Club::WillBoardApproveUpgradeRequestFromManagerAfterReview(bool newStadium, int& nextLevel, int& cost) const
{
    const ConstructionType request = User().userMessageData.pendingConstructionRequest;
    cost = 0;
    nextLevel = -1;
    if (request == ConstructionType::max || request == ConstructionType::stadium || !CanUpgradeFacility(request))
        return false;
    cost = GetUpgradeCost(request);
    nextLevel = GetFacilityLevel(request) + 1;

    const FinanceController& accounts = *_financeController;
    return !newStadium && accounts.GetProjectedSurplusDeficit() >= 0 && accounts.GetRemainingWageBudget(true) >= 0 &&
           accounts._financialHealth <= 2 && IsTrusted(50) && accounts._balance >= Money::Times(cost, 4);
}
