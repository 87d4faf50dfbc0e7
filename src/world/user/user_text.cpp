#include "engine/core/log.h"
#include "world/persistence/data_manager.h"
#include "world/records/json_archive.h"
#include "world/user/rud_user.h"

#include <nlohmann/json.hpp>

using Json = JsonFields::Json;

static constexpr const char* kUserText = "User.txt";
static constexpr const char* kVersion = "saveVersion";

bool RUDUser::SaveClassObject()
{
    try
    {
        Json text;
        text[kVersion] = kSaveVersion;
        JsonArchive<false> writer(text);
        Fields(writer);
        const std::string lines = text.dump(1, ' ', false, Json::error_handler_t::replace);
        if (!DataManager::Instance()->WriteDataFile(kUserText, lines + "\n"))
            return false;
        _additionalCoins = _additionalDP = _additionalTokens = 0;
        return true;
    }
    catch (const std::exception& error)
    {
        engine::Log::Error("An error occurred saving the user : {}", error.what());
        return false;
    }
}

std::unique_ptr<RUDUser> RUDUser::LoadUser()
{
    DataManager& data = *DataManager::Instance();
    if (!engine::Files::Exists(data.GlobalFilePath + kUserText))
        return nullptr;
    Json text = Json::parse(data.ReadTextFile(kUserText));
    if (text.value(kVersion, 0) != kSaveVersion)
        throw std::runtime_error(
            fmt::format("{} is not of save version {}, as this game is: load the career, write its "
                        "user out again and repeat your changes there",
                        kUserText, kSaveVersion));
    JsonArchive<true> reader(text);
    auto user = std::make_unique<RUDUser>();
    user->Fields(reader);
    return user;
}
