#include "online/cloud_data_manager.h"

#include "engine/text/text_util.h"

/// An upload writes one stamp before its files and the same again after them. A user without a job has no club.
void CloudDataManager::DoesCloudSaveExist(Callback<const CloudSave&> SaveExists, Callback<> SaveNotFound)
{
    OnlineService::Get().ReadValues([SaveExists, SaveNotFound](const Reply<OnlineService::Values>& reply) {
        OnlineService::Values values = reply.value_or(OnlineService::Values());
        for (const char* key : {"saveDate", "gameDate", "saveVersion", "saveSlot", "integrityCheck1"})
            if (values[key].empty())
                return SaveNotFound();
        if (values["integrityCheck1"] != values["integrityCheck2"])
            return SaveNotFound();
        SaveExists({values["saveDate"], values["club"], values["gameDate"],
                    engine::ParseWhole(values["saveVersion"]).value_or(0),
                    engine::ParseWhole(values["saveSlot"]).value_or(0)});
    });
}
