/*
 * Settles which language the game speaks: the one set for this run, else the stored choice, else
 * the device's. What it settles on is stored, except a language meant for this run only.
 */
#include "engine/device/device.h"
#include "engine/scene/screen.h"
#include "engine/storage/settings.h"
#include "engine/text/terms.h"
#include "world/persistence/data_manager.h"

namespace
{
constexpr const char* kLanguageKey = "prefLanguage";

/// The device's language if the game speaks it, else American English.
std::string_view DeviceLanguage()
{
    const std::string system = engine::Device::Language();
    // English with no region or GB becomes en-GB; with any other region, say "US" or "AU", the
    // loop below finds nothing and en-US is the answer.
    if (const std::string region = engine::Device::Region(); system == "en" && (region.empty() || region == "GB"))
        return "en-GB";
    for (const std::string_view language : engine::Terms::Languages())
        if (system != "en" && language.substr(0, 2) == system)
            return language;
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
    // Otherwise the next SetupLanguage would put the run's language back over the user's choice.
    languageOfThisRun.clear();
    engine::Terms::SetLanguage(code);
    engine::Settings::SetText(kLanguageKey, engine::Terms::Language());
    engine::Settings::Save();
}
