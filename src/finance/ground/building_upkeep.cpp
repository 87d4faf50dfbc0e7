#include "finance/ground/building_upkeep.h"

#include "engine/core/numbers.h"
#include "finance/money.h"
#include "world/records/club.h"

#include <algorithm>

int BuildingUpkeep::OfSeats(const Club& club, int stadiumTier, int seats)
{
    const auto all = static_cast<float>(seats);
    const float filled = std::min(1.0f, club.FanDesire() * club._fanbase / all);
    return engine::Truncate(all * stadiumTier * 20 / Money::kWeeks * filled);
}

int BuildingUpkeep::AtLevel(const Club& club, ConstructionType building, int level)
{
    using enum ConstructionType;
    switch (building)
    {
    case stadium:
        return OfSeats(club, level, Club::GetCapacity(level, 1));
    case seating:
        return OfSeats(club, club.GetStadiumTier(), Club::GetCapacity(club.GetStadiumTier(), level));
    case facilities: // its shops and lounges
        return Money::Shared(Money::Shared(club._fanbase, 40 - level), club.GetTier(true));
    case trainingGround:
        return (level + 2) * (club._fanbase / 500);
    case academy:
        return (level + 2) * (club._fanbase / 250);
    default:
        return 0;
    }
}

int BuildingUpkeep::Growth(const Club& club, ConstructionType building, int toLevel)
{
    const int now = building == ConstructionType::stadium
                        ? OfSeats(club, club.GetStadiumTier(), club.GetCapacity(false))
                        : AtLevel(club, building, club.GetFacilityLevel(building));
    return Money::Less(AtLevel(club, building, toLevel), now);
}
