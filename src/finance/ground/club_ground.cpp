#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "finance/construction_controller.h"
#include "finance/ground/building_site.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <algorithm>

using engine::Truncate;

namespace
{
/// Seats by stadium tier (row) and seating tier.
constexpr int kSeats[][5] = {
    {1000, 2000, 3000, 4000, 5000},           {6000, 7500, 9000, 10500, 12000},    {13000, 15500, 18000, 20500, 23000},
    {24000, 27500, 31000, 34500, 38000},      {39000, 43500, 48000, 52500, 57000}, {58000, 68000, 78000, 88000, 98000},
    {120000, 120000, 120000, 120000, 120000},
};

/// Each of the seven tiers of a stadium has five of seating; its level counts through them all.
int LevelOf(int stadiumTier, int seatingTier) { return Club::GetMaxSeatingTier() * (stadiumTier - 1) + seatingTier; }
int StadiumTierOf(int level)
{
    return (std::clamp(level, 1, Club::maxStadiumLevel) - 1) / Club::GetMaxSeatingTier() + 1;
}
int SeatingTierOf(int level)
{
    return (std::clamp(level, 1, Club::maxStadiumLevel) - 1) % Club::GetMaxSeatingTier() + 1;
}
}

int Club::GetStadiumTier() const { return StadiumTierOf(_stadiumLevel); }
int Club::GetSeatingTier() const { return SeatingTierOf(_stadiumLevel); }

int Club::GetCapacity(int stadiumLevel)
{
    if (stadiumLevel >= 1 && stadiumLevel <= maxStadiumLevel)
        return kSeats[StadiumTierOf(stadiumLevel) - 1][SeatingTierOf(stadiumLevel) - 1];
    engine::Log::Error("Invalid stadium level");
    return 0;
}

int Club::GetCapacity(int stadiumTier, int seatingTier) { return GetCapacity(LevelOf(stadiumTier, seatingTier)); }

/// While seats are being built a fifth of the ground is closed.
int BuildingSite::SeatsDuringWork(int seats) { return seats / 5 * 4; }

int Club::GetCapacity(bool excludeConstructionReductions) const
{
    const int seats = GetCapacity(GetStadiumTier(), GetSeatingTier());
    const bool isClosed =
        excludeConstructionReductions && ConstructionController::JobExists(_clubID, ConstructionType::seating);
    return isClosed ? BuildingSite::SeatsDuringWork(seats) : seats;
}

/// A new stadium wins a tenth more fans for each tier that it is bigger. The biggest comes with all its seats.
void Club::SetStadiumTier(int newTier, int seatingTier, bool allowDowngrade)
{
    if (const int tiersUp = newTier - GetStadiumTier(); tiersUp >= 0)
        AdjustFanbaseByPercentage(1 + kFansDrawnByTier * tiersUp, false);
    const int level = newTier >= GetMaxStadiumTier() ? maxStadiumLevel : LevelOf(newTier, seatingTier);
    if (allowDowngrade || level > _stadiumLevel)
        _stadiumLevel = static_cast<std::int8_t>(std::clamp(level, 1, maxStadiumLevel));
}

void Club::SetSeatingTier(int seatingTier)
{
    const int level = std::min(LevelOf(GetStadiumTier(), seatingTier), maxStadiumLevel);
    if (level > _stadiumLevel)
        _stadiumLevel = static_cast<std::int8_t>(level);
}

int Club::GetTicketDemand() const { return Truncate(FanDesire() * _fanbase); }

/// The highest gate price that still draws the biggest crowd for which there are seats.
int Club::GetOptimalTicketPrice() const
{
    constexpr int kPrices[] = {RUDUser::IncreaseMax, RUDUser::Increase2, RUDUser::Default, RUDUser::Decrease2,
                               RUDUser::DecreaseMin};
    return std::ranges::max(kPrices, {}, [this](int price) {
        return std::min(Truncate(GetFanDesireForPlayerClub(price) * _fanbase), GetCapacity(true));
    });
}
