#include "finance/ground/building_upkeep.h"

#include "engine/core/numbers.h"
#include "finance/facility_upgrade.h"
#include "finance/money.h"
#include "world/records/club.h"

#include <algorithm>

int BuildingUpkeep::OfSeats(const Club& club, int stadiumTier, int seats, int fans)
{
    const auto all = static_cast<float>(seats);
    const float filled = std::min(1.0f, club.FanDesire() * fans / all);
    return engine::Truncate(all * stadiumTier * 20 / Money::kWeeks * filled);
}

int BuildingUpkeep::AtLevel(const Club& club, ConstructionType building, int level, int fans)
{
    using enum ConstructionType;
    switch (building)
    {
    case stadium:
        return OfSeats(club, level, Club::GetCapacity(level, 1), fans);
    case seating:
        return OfSeats(club, club.GetStadiumTier(), Club::GetCapacity(club.GetStadiumTier(), level), fans);
    case facilities: // its shops and lounges
        return Money::Shared(Money::Shared(fans, 40 - level), club.GetTier(true));
    case trainingGround:
        return (level + 2) * (fans / 500);
    case academy:
        return (level + 2) * (fans / 250);
    default:
        return 0;
    }
}

/// Of the whole ground, with one building at that level.
static int UpkeepWith(const Club& club, ConstructionType building, int level, int fans)
{
    using enum ConstructionType;
    int total = 0;
    for (const auto each : {building == stadium ? stadium : seating, facilities, trainingGround, academy})
        Money::Add(total,
                   BuildingUpkeep::AtLevel(club, each, each == building ? level : club.GetFacilityLevel(each), fans));
    return total;
}

int BuildingUpkeep::Growth(const Club& club, ConstructionType building, int toLevel)
{
    using enum ConstructionType;
    const float newFans = building == stadium      ? Club::kFansDrawnByTier * (toLevel - club.GetStadiumTier())
                          : building == facilities ? FacilityUpgrade::GetFacilitiesFanbaseIncrease(toLevel) / 100.0f
                                                   : 0;
    const int fans = std::min(engine::Truncate(club._fanbase * (1 + newFans)), Club::maxFanbase);
    return Money::Less(UpkeepWith(club, building, toLevel, fans),
                       UpkeepWith(club, seating, club.GetSeatingTier(), club._fanbase));
}
