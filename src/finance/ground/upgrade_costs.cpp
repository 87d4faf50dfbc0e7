#include "competitions/competition_manager.h"
#include "engine/core/numbers.h"
#include "finance/construction_controller.h"
#include "finance/finance_controller.h"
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

int GetFacilitiesUpgradeCost(const Club& club)
{
    return Utils::RoundFigure(std::pow(2.0f * club._facilitiesLevel, 2.0f) * 50'000 + 4.0f * club._fanbase);
}

int GetTrainingGroundUpgradeCost(const Club& club) { return CostOfLevel(club, club._trainingLevel, 3, 3000, 20); }
int GetAcademyUpgradeCost(const Club& club) { return CostOfLevel(club, club._youthLevel, 3, 2000, 25); }
int GetFitnessUpgradeCost(const Club& club) { return CostOfLevel(club, club._fitnessLevel, 3, 2500, 50); }
int GetMedicalUpgradeCost(const Club& club) { return CostOfLevel(club, club._medicalLevel, 2.6f, 5000, 40); }

int GetScoutingUpgradeCost(const Club& club)
{
    return Utils::RoundFigure(Bricks(club._scoutingLevel, 2.2f, 4000) + Means(club) / 100 * club._scoutingLevel + 1);
}
}

int Club::GetFacilityLevel(ConstructionType type) const
{
    if (const auto field = LevelField(type))
        return this->*field;
    return type == ConstructionType::seating ? GetSeatingTier() : GetStadiumTier();
}

/// Works under way build on what is left.
void Club::SetFacilityLevel(ConstructionType type, int level)
{
    if (const auto field = LevelField(type))
    {
        this->*field = static_cast<std::int8_t>(level);
        if (ConstructionJob* job = ConstructionController::FindJob(_clubID, type))
            job->_newLevel = std::min(job->_newLevel, static_cast<std::int8_t>(level + 1));
    }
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
        return GetFacilitiesUpgradeCost(*this);
    case ConstructionType::trainingGround:
        return GetTrainingGroundUpgradeCost(*this);
    case ConstructionType::academy:
        return GetAcademyUpgradeCost(*this);
    case ConstructionType::fitness:
        return GetFitnessUpgradeCost(*this);
    case ConstructionType::medical:
        return GetMedicalUpgradeCost(*this);
    case ConstructionType::scouting:
        return GetScoutingUpgradeCost(*this);
    case ConstructionType::max:
        break;
    }
    return 0;
}

int Club::GetNewStadiumCost(int stadiumTier)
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
