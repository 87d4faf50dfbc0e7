// What this folder still owes: each of these answers neutrally until its rule is written, and then goes.

#include "engine/core/pending.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/records/player.h"
#include "world/records/player_stats.h"
#include "world/records/staff.h"
#include "world/user/club_record.h"
#include "world/user/rud_user.h"
#include "world/user/user_message_data.h"
#include "world/util/utils.h"

#include <algorithm>

[[gnu::weak]] ::UserMoraleData* DataManager::UserMoraleData()
{
    PENDING("DataManager::UserMoraleData");
    return {};
}
