// What this folder still owes: each of these answers neutrally until its rule is written, and then goes.

#include "engine/core/pending.h"
#include "presentation/avatar.h"

[[gnu::weak]] int Avatar::GetRandomSeed(Country, int, StaffType)
{
    PENDING("Avatar::GetRandomSeed");
    return {};
}
