#include "engine/device/device.h"
#include "engine/scene/screen.h"
#include "engine/storage/settings.h"
#include "engine/text/terms.h"
#include "world/persistence/data_manager.h"

namespace
{
constexpr const char* kLanguageKey = "prefLanguage";

struct SystemLanguage
{
    std::string_view system, game;
};

constexpr SystemLanguage kLanguages[] = {
    {"zh", "zh-CN"}, {"nl", "nl"}, {"fr", "fr-FR"}, {"de", "de-DE"}, {"it", "it-IT"},
    {"ko", "ko"},    {"pt", "pt"}, {"ru", "ru"},    {"es", "es"},    {"tr", "tr"},
};

/// The device's language if the game speaks it, else American English.
std::string_view DeviceLanguage()
{
    const std::string system = engine::Device::Language();
    if (const std::string region = engine::Device::Region(); system == "en" && (region.empty() || region == "GB"))
        return "en-GB";
    for (const SystemLanguage& language : kLanguages)
        if (language.system == system)
            return language.game;
    return "en-US";
}
}

void DataManager::SetupLanguage()
{
    if (engine::Terms::SetLanguage(languageOfThisRun))
        return;
    const std::string chosen = engine::Settings::GetText(kLanguageKey);
    if (chosen.empty() || !engine::Terms::SetLanguage(chosen))
        engine::Terms::SetLanguage(DeviceLanguage());
    engine::Settings::SetText(kLanguageKey, engine::Terms::Language());
}

void DataManager::ChooseLanguage(std::string code)
{
    languageOfThisRun.clear();
    engine::Terms::SetLanguage(code);
    engine::Settings::SetText(kLanguageKey, engine::Terms::Language());
    engine::Settings::Save();
}
