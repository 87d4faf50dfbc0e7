#include "online/connection/carrier.h"

#include "engine/core/log.h"
#include "engine/net/net.h"
#include "engine/storage/files.h"
#include "service/backend/backend.h"
#include "service/backend/message.h"

namespace
{
using service::Backend;
using service::Database;
using service::Message;

class OwnService
{
public:
    explicit OwnService(const std::filesystem::path& folder) : _folder(folder) {}

    /// A database that is damaged makes way for a new one, or no backup could ever be made again. What was written to
    /// one that somebody has removed was not kept, so it is asked of a new one too.
    std::string Answer(const std::string& request)
    {
        try
        {
            std::string answer = Open().Answer(request);
            if (engine::Files::Exists(_folder / Database::kFileName))
                return answer;
            engine::Log::Warning("The backups on this computer have been removed");
        }
        catch (const Database::Damaged& damage)
        {
            engine::Log::Warning("The backups on this computer can't be read and are kept as damaged.*. {}",
                                 damage.what());
            _backend.reset();
            SetAside();
        }
        _backend.reset();
        Message answer = Message::Decode(Open().Answer(request));
        answer.fields[kBeganAnew] = true;
        return answer.Encode();
    }

private:
    Backend& Open()
    {
        if (!_backend)
            _backend = std::make_unique<Backend>(service::Setup{_folder});
        return *_backend;
    }
    /// With its journal, for whoever wants to rescue something.
    void SetAside() const
    {
        for (const char* part : {"", "-wal", "-shm"})
        {
            std::error_code isMissing;
            std::filesystem::rename(_folder / (Database::kFileName + std::string(part)),
                                    _folder / ("damaged.db" + std::string(part)), isMissing);
        }
    }

    const std::filesystem::path _folder;
    std::unique_ptr<Backend> _backend;
};
}

Carrier CarrierInsideGame(const std::filesystem::path& folder)
{
    return [service = std::make_shared<OwnService>(folder)](const std::string& request, std::stop_token) {
        return service->Answer(request);
    };
}

Carrier CarrierOverHttp(const std::string& address)
{
    return [target = address + service::kCallPath](const std::string& request, std::stop_token stop) {
        return engine::net::Send(engine::net::Post{target, service::kMessageType, request, service::kLargestMessage},
                                 stop);
    };
}
