#include "divisions.h"

using enum Country;

namespace
{
// country, tier, clubs, best, worst, fullest, emptiest, giants, natives
constexpr Division kDivisions[] = {
    {England, 1, 20, 87, 77, 76000, 15000, true, 0.36f},
    {England, 2, 24, 76.5f, 69.5f, 33000, 11000, false, 0.52f},
    {England, 3, 24, 70, 64.5f, 19000, 4500, false, 0.68f},
    {England, 4, 24, 65, 60.5f, 9500, 2800, false, 0.78f},
    {England, 5, 24, 61, 56.5f, 6000, 1700, false, 0.86f},
    {England, 6, 24, 57, 52, 2600, 1150, false, 0.9f},
    {England, 7, 24, 57, 52, 2600, 1150, false, 0.9f},
    {England, 8, 16, 52.5f, 49, 1700, 1130, false, 0.93f},
    {England, 9, 2, 49.5f, 48.5f, 1200, 1130, false, 0.95f},

    {Spain, 1, 20, 89, 74, 79000, 10500, true, 0.6f},
    {Spain, 2, 22, 74, 67, 23000, 3600, false, 0.74f},
    {Spain, 3, 4, 66, 64, 4200, 2500, false, 0.85f},
    {Germany, 1, 18, 88, 74.5f, 74000, 14000, true, 0.52f},
    {Germany, 2, 18, 74.5f, 68, 42000, 9500, false, 0.68f},
    {Germany, 3, 20, 68, 63, 17500, 2600, false, 0.82f},
    {Germany, 4, 8, 63, 60, 3200, 1500, false, 0.88f},
    {Italy, 1, 20, 87, 74, 70000, 11500, true, 0.44f},
    {Italy, 2, 20, 73.5f, 67, 20000, 3800, false, 0.68f},
    {Italy, 3, 4, 66, 63, 4800, 2300, false, 0.88f},
    {France, 1, 18, 88, 73, 61000, 8500, true, 0.52f},
    {France, 2, 18, 72.5f, 66, 17000, 3000, false, 0.68f},
    {France, 3, 18, 65.5f, 61, 5200, 1400, false, 0.82f},
    {France, 4, 10, 61, 57, 1900, 1130, false, 0.86f},

    {Portugal, 1, 18, 81.5f, 66.5f, 56000, 2600, true, 0.42f},
    {Portugal, 2, 18, 66, 61, 4600, 1200, false, 0.6f},
    {Portugal, 3, 2, 60.5f, 59.5f, 1500, 1200, false, 0.75f},
    {Netherlands, 1, 18, 80.5f, 66, 52000, 5000, true, 0.56f},
    {Netherlands, 2, 20, 66, 58.5f, 11000, 1500, false, 0.76f},
    {Belgium, 1, 18, 77.5f, 66, 24000, 3600, true, 0.42f},
    {Belgium, 2, 16, 66, 60, 7500, 1400, false, 0.6f},
    {Turkey, 1, 18, 79.5f, 67, 45000, 4200, true, 0.52f},
    {Turkey, 2, 20, 67, 61, 9800, 1500, false, 0.76f},
    {Turkey, 3, 4, 61, 59.5f, 2200, 1200, false, 0.95f},
    {Russia, 1, 16, 77, 66, 32000, 4600, true, 0.68f},
    {Russia, 2, 8, 66, 62, 5800, 1900, false, 0.9f},
    {Scotland, 1, 12, 76.5f, 62.5f, 56000, 3600, true, 0.5f},
    {Scotland, 2, 10, 62.5f, 57, 6200, 1500, false, 0.72f},
    {Scotland, 3, 10, 57, 52.5f, 1900, 1130, false, 0.85f},
    {Serbia, 1, 16, 73.5f, 59, 19000, 1200, true, 0.78f},
    {Serbia, 2, 2, 58.5f, 57.5f, 1400, 1200, false, 0.92f},

    {Brazil, 1, 20, 79.5f, 71, 46000, 10500, false, 0.84f},
    {Brazil, 2, 20, 71, 65.5f, 18500, 3500, false, 0.94f},
    {Brazil, 3, 20, 65.5f, 60.5f, 9500, 1800, false, 0.97f},
    {Brazil, 4, 4, 60, 58, 2600, 1400, false, 0.98f},
    {Argentina, 1, 30, 79, 66.5f, 54000, 5000, true, 0.88f},
    {Argentina, 2, 3, 66, 64.5f, 6000, 3800, false, 0.95f},
    {Mexico, 1, 18, 77, 69, 41000, 10500, false, 0.66f},
    {Mexico, 2, 6, 66.5f, 63, 7000, 2500, false, 0.92f},
    {US, 1, 16, 74, 67.5f, 43000, 14000, false, 0.6f},
    {US, 2, 16, 67, 61.5f, 11000, 2800, false, 0.68f},
    {RestOfEurope, 1, 24, 77.5f, 68, 33000, 4200, false, 0.66f},
    {RestOfEurope, 2, 20, 68, 62, 8600, 1800, false, 0.8f},
    {RestOfWorld, 1, 20, 77, 69, 46000, 8500, false, 0.72f},
    {RestOfWorld, 2, 22, 69.5f, 64, 17500, 3500, false, 0.8f},
    {RestOfWorld, 3, 22, 64.5f, 59, 8600, 1700, false, 0.84f},
};

constexpr Delegation kDelegations[] = {
    {RestOfEurope, Greece, 5},   {RestOfEurope, Switzerland, 5},    {RestOfEurope, Austria, 5},
    {RestOfEurope, Denmark, 4},  {RestOfEurope, Sweden, 4},         {RestOfEurope, Poland, 4},
    {RestOfEurope, Ukraine, 4},  {RestOfEurope, Czech_Republic, 4}, {RestOfEurope, Norway, 3},
    {RestOfEurope, Croatia, 3},  {RestOfEurope, Romania, 2},        {RestOfEurope, Hungary, 1},
    {RestOfWorld, Japan, 8},     {RestOfWorld, Colombia, 7},        {RestOfWorld, SouthKorea, 6},
    {RestOfWorld, Australia, 6}, {RestOfWorld, SaudiArabia, 6},     {RestOfWorld, China, 5},
    {RestOfWorld, Chile, 5},     {RestOfWorld, Uruguay, 4},         {RestOfWorld, Egypt, 4},
    {RestOfWorld, Morocco, 4},   {RestOfWorld, SouthAfrica, 4},     {RestOfWorld, Nigeria, 3},
    {RestOfWorld, Iran, 2},
};
}

std::span<const Division> Divisions() { return kDivisions; }

std::span<const Delegation> Delegations() { return kDelegations; }
