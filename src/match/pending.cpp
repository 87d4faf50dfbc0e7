// What this folder still owes: each of these answers neutrally until its rule is written, and then goes.

#include "engine/core/pending.h"
#include "match/custom_formation_manager.h"
#include "match/formation_manager.h"
#include "match/match_engine.h"

[[gnu::weak]] std::string CustomFormationManager::GetDisplayFormationName(int)
{
    PENDING("CustomFormationManager::GetDisplayFormationName");
    return {};
}
