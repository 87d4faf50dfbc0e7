/*
 * Holds the service in use and falls back on a plain OnlineService that refuses requests, so Get
 * has an object to return before Use and after Use(nullptr). The device's ID is also made here and
 * saved.
 */
#include "online/online_service.h"

#include "engine/storage/settings.h"
#include "engine/text/terms.h"

#include <fmt/core.h>
#include <random>

static OnlineService* serviceInUse = nullptr;

OnlineService& OnlineService::Get()
{
    static OnlineService offline;
    return serviceInUse ? *serviceInUse : offline;
}

void OnlineService::Use(OnlineService* service) { serviceInUse = service; }

Refusal OnlineService::Offline() { return {Refusal::Offline, engine::Terms::Get("ServiceOffline")}; }

std::string OnlineService::DeviceID()
{
    constexpr std::size_t kDigits = 64;
    std::string id = engine::Settings::GetText("DeviceID");
    if (id.size() == kDigits)
        return id;
    id.clear();
    // Eight draws of 32 bits, each padded to 8 hex digits, make exactly 64. Without the padding
    // the length could miss kDigits, and the next call would make another ID.
    for (std::random_device source("/dev/urandom"); id.size() < kDigits;)
        id += fmt::format("{:08x}", source());
    engine::Settings::SetText("DeviceID", id);
    engine::Settings::Save(); // an account is about to depend on it
    return id;
}
