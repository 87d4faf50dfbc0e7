/*
 * Packs the avatar's number and the player's name into the one display name that the service is
 * given, and takes them apart again. The number comes first, padded with zeros to
 * avatarIdStringLength digits, a minus sign being extra: with a length of 3, 7 gives "007Name" and
 * -7 gives "-007Name".
 */
#include "online/cloud_data_manager.h"

#include "engine/core/log.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

#include <charconv>

void CloudDataManager::UpdateDisplayName() { UpdateDisplayName(User().GetFormalName(), User()._avatar); }

void CloudDataManager::UpdateDisplayName(const std::string& name, int avatarID)
{
    if (!IsSignedIn())
        return engine::Log::Info("UpdateDisplayName, player not logged in!");
    const std::string displayName = fmt::format("{:0{}}{}", avatarID, avatarIdStringLength + (avatarID < 0), name);
    OnlineService::Get().SetDisplayName(displayName, [](const Reply<>& reply) {
        engine::Log::Info("{}", reply ? "Display name updated" : reply.refusal.report);
    });
}

// On failure avatarID tells why: -1 if the text is shorter than the prefix, 0 if the prefix isn't
// wholly a number, as in "12xName" with 3 digits. playerName is the whole text in the first case,
// the part after the prefix in the second.
bool CloudDataManager::GetPlayerDetailsFromDisplayName(const std::string& displayName, int& avatarID,
                                                       std::string& playerName)
{
    const std::size_t prefix = avatarIdStringLength + displayName.starts_with('-');
    avatarID = -1;
    playerName = displayName;
    if (displayName.size() < prefix)
        return false;

    playerName = displayName.substr(prefix);
    const char* end = displayName.data() + prefix;
    const auto [stop, error] = std::from_chars(displayName.data(), end, avatarID);
    const bool hasSeed = error == std::errc() && stop == end;
    if (!hasSeed)
        avatarID = 0;
    return hasSeed;
}
