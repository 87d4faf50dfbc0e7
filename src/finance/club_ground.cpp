#include "world/records/club.h"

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
