#include "shipped_world.h"
#include "staff/desk/staff_listing.h"

#include <benchmark/benchmark.h>

/// Everybody in the world is asked whether he would come, and those who might are sorted.
static void StaffMarketSearch(benchmark::State& state)
{
    const ShippedWorld world;
    StaffListing listing;
    for (auto _ : state)
        listing.SearchForRole(StaffType::Max);
    state.counters["found"] = static_cast<double>(listing._validTargets.size());
}
BENCHMARK(StaffMarketSearch)->Unit(benchmark::kMillisecond);
