#include "online/connection/carrier.h"

#include "engine/net/net.h"
#include "service/backend/backend.h"
#include "service/backend/message.h"

Carrier CarrierInsideGame(const std::filesystem::path& folder)
{
    return
        [folder, backend = std::shared_ptr<service::Backend>()](const std::string& request, std::stop_token) mutable {
            if (!backend)
                backend = std::make_shared<service::Backend>(service::Setup{folder});
            return backend->Answer(request);
        };
}

Carrier CarrierOverHttp(const std::string& address)
{
    return [target = address + service::kCallPath](const std::string& request, std::stop_token stop) {
        return engine::net::Send(engine::net::Post{target, service::kMessageType, request, service::kLargestMessage},
                                 stop);
    };
}
