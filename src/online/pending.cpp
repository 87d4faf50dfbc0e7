// What this folder still owes: each of these answers neutrally until its rule is written, and then goes.

#include "engine/core/pending.h"
#include "online/cloud_data_manager.h"

[[gnu::weak]] void CloudDataManager::DownLoadFromCloud(const std::string&)
{
    PENDING("CloudDataManager::DownLoadFromCloud");
}
[[gnu::weak]] void CloudDataManager::UploadSaveFilesToCloud(int, Callback<>,
                                                            Callback<const std::string&> failedCallback)
{
    PENDING("CloudDataManager::UploadSaveFilesToCloud");
    failedCallback(OnlineService::Offline().report);
}
[[gnu::weak]] void CloudDataManager::AbortUploadsOnError()
{
    PENDING("CloudDataManager::AbortUploadsOnError");
    uploadAbortFinished.Raise();
}
[[gnu::weak]] void CloudDataManager::DeleteCloudSaveFiles(Callback<> OnDeleteComplete)
{
    PENDING("CloudDataManager::DeleteCloudSaveFiles");
    OnDeleteComplete();
}
