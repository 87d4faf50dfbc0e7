// What this folder still owes: each of these answers neutrally until its rule is written, and then goes.

#include "engine/core/pending.h"
#include "career/rate_app_manager.h"

[[gnu::weak]] void RateAppManager::RateOurApp() { PENDING("RateAppManager::RateOurApp"); }
