#include "engine/core/numbers.h"
#include "finance/construction_controller.h"
#include "world/records/club.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
/// Seats by stadium tier (row) and seating tier.
constexpr int kSeats[][5] = {
    {1000, 2000, 3000, 4000, 5000},           {6000, 7500, 9000, 10500, 12000},    {13000, 15500, 18000, 20500, 23000},
    {24000, 27500, 31000, 34500, 38000},      {39000, 43500, 48000, 52500, 57000}, {58000, 68000, 78000, 88000, 98000},
    {120000, 120000, 120000, 120000, 120000},
};
}

int Club::GetCapacity(int stadiumTier, int seatingTier)
{
    return kSeats[std::clamp(stadiumTier, 1, GetMaxStadiumTier()) - 1]
                 [std::clamp(seatingTier, 1, GetMaxSeatingTier()) - 1];
}

/// Each of the seven tiers of a stadium has five of seating.
int Club::GetStadiumTier() const { return (std::clamp<int>(_stadiumLevel, 1, maxStadiumLevel) - 1) / 5 + 1; }
int Club::GetSeatingTier() const { return (std::clamp<int>(_stadiumLevel, 1, maxStadiumLevel) - 1) % 5 + 1; }

/// While seats are being built a fifth of the ground is closed.
int Club::GetCapacity(bool excludeConstructionReductions) const
{
    const int seats = GetCapacity(GetStadiumTier(), GetSeatingTier());
    const bool isClosed =
        excludeConstructionReductions && ConstructionController::JobExists(_clubID, ConstructionType::seating);
    return isClosed ? seats / 5 * 4 : seats;
}

int Club::GetTicketDemand() const { return engine::Truncate(FanDesire() * _fanbase); }

bool Club::CanUpgradeStadium() const { return GetStadiumTier() < GetMaxStadiumTier(); }

bool Club::CanUpgradeSeating(int& extraSeats, int& cost) const
{
    extraSeats = cost = 0;
    const int tier = GetStadiumTier(), seating = GetSeatingTier();
    if (!CanUpgradeStadium() || seating == GetMaxSeatingTier())
        return false;
    extraSeats = GetCapacity(tier, seating + 1) - GetCapacity(tier, seating);
    const int planning = 1'000'000 / std::clamp(GetTier(true), 1, 5);
    cost = engine::Truncate(Utils::RoundToSignificantFigure(planning + 2.0f * _fanbase * tier + 1));
    return true;
}
