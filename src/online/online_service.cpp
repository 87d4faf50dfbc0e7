#include "online/online_service.h"

#include "engine/text/terms.h"

static OnlineService* serviceInUse = nullptr;

OnlineService& OnlineService::Get()
{
    static OnlineService offline;
    return serviceInUse ? *serviceInUse : offline;
}

void OnlineService::Use(OnlineService* service) { serviceInUse = service; }

Refusal OnlineService::Offline() { return {Refusal::Offline, engine::Terms::Get("ServiceOffline")}; }
