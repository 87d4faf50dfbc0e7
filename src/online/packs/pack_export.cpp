#include "online/cloud_data_manager.h"

#include "engine/storage/files.h"
#include "online/packs/pack_shelf.h"

namespace
{
const std::string kExportFile = "EditorExport.txt";

/// One pack on its way to the user's account. Whichever step fails is the last.
struct PackUpload : std::enable_shared_from_this<PackUpload>
{
    std::string title;
    Bytes file;
    Callback<> succeeded;
    Callback<const std::string&> failed;

    void Begin()
    {
        OnlineService::Get().BeginUpload({kExportFile}, [self = shared_from_this()](const auto& addresses) {
            if (addresses && !addresses->empty())
                self->Send(addresses->front());
            else if (addresses || addresses.refusal.code == Refusal::FileOperationPending)
                self->Abort(addresses ? OnlineService::Offline() : addresses.refusal);
            else
                self->failed(addresses.refusal.report);
        });
    }

    void Send(const std::string& address)
    {
        OnlineService::Get().Send(address, file, [self = shared_from_this()](const Reply<>& sent) {
            sent ? self->Finish() : self->Abort(sent.refusal);
        });
    }

    void Finish()
    {
        const auto finished = [self = shared_from_this()](const Reply<>& stored) {
            stored ? self->KeepCopy() : self->Abort(stored.refusal);
        };
        OnlineService::Get().FinishUpload({kExportFile}, {{"EditorExport", title}}, finished);
    }

    void KeepCopy()
    {
        try
        {
            engine::Files::CreateFolder(PackShelf::Folder());
            engine::Files::Replace(PackShelf::FileFor(title), file);
        }
        catch (const std::exception& error)
        {
            return failed(error.what());
        }
        succeeded();
    }

    /// So that nothing stands in the way of the next try.
    void Abort(const Refusal& why)
    {
        OnlineService::Get().AbortUpload(kExportFile, [](const Reply<>&) {});
        failed(why.report);
    }
};
}

void CloudDataManager::ExportNames(const std::string& metaFileName, Callback<> successCallback,
                                   Callback<const std::string&> failedCallback)
{
    const auto upload = std::make_shared<PackUpload>();
    upload->title = metaFileName;
    upload->file = NamePack::OfWorld(metaFileName);
    upload->succeeded = std::move(successCallback);
    upload->failed = std::move(failedCallback);
    upload->Begin();
}
