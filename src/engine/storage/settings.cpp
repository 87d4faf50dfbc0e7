/*
 * Keeps the settings as one JSON object in memory, read from settings.json when a value is first
 * asked for or set. Getters and setters work on that object alone; Save and SaveTogether write the
 * whole of it through Files::Replace. Reload drops it, so that the next use reads the file of the
 * data folder chosen by then.
 */
#include "engine/storage/settings.h"

#include "engine/core/guard.h"
#include "engine/storage/files.h"

#include <charconv>
#include <nlohmann/json.hpp>
#include <optional>

namespace engine
{
namespace
{
using Json = nlohmann::json;

Files::Path SettingsFile() { return Files::SettingsFolder() / "settings.json"; }

// A damaged file is kept beside the new one, for whoever wants to rescue something from it.
void SetAside(const Files::Path& file, const char* reason)
{
    const Files::Path kept = Files::SettingsFolder() / "settings.damaged.json";
    std::error_code error;
    // Takes the place of an older damaged file. If the move fails, the file stays where it is, the
    // log names that place, and the next save overwrites it.
    std::filesystem::rename(file, kept, error);
    Log::Warning("The settings could not be read and start afresh; the old file is {}. {}",
                 (error ? file : kept).string(), reason);
}

Json ReadSettings()
{
    const Files::Path file = SettingsFile();
    if (!Files::Exists(file))
        return Json::object();
    try
    {
        Json values = Json::parse(Files::ReadText(file));
        // Valid JSON can also be a list or a single number, in which values can't be stored under
        // a key, so it is treated like a damaged file.
        if (values.is_object())
            return values;
        SetAside(file, "It holds no list of settings.");
    }
    catch (const std::exception& error)
    {
        SetAside(file, error.what());
    }
    return Json::object();
}

// Empty means not read yet, which is different from an object without settings.
std::optional<Json>& Loaded()
{
    static std::optional<Json> values;
    return values;
}

Json& Values()
{
    if (!Loaded())
        Loaded() = ReadSettings();
    return *Loaded();
}

const Json* Find(const std::string& key)
{
    const auto found = Values().find(key);
    return found != Values().end() ? &*found : nullptr;
}
}

std::int32_t Settings::GetInt(const std::string& key, std::int32_t otherwise)
{
    const Json* value = Find(key);
    // A number with a fraction part in the file, even 2.0, isn't an integer to the library and
    // gives `otherwise`. GetReal accepts both kinds.
    return value && value->is_number_integer() ? value->get<std::int32_t>() : otherwise;
}

float Settings::GetReal(const std::string& key, float otherwise)
{
    const Json* value = Find(key);
    return value && value->is_number() ? value->get<float>() : otherwise;
}

std::string Settings::GetText(const std::string& key, const std::string& otherwise)
{
    const Json* value = Find(key);
    return value && value->is_string() ? value->get<std::string>() : otherwise;
}

std::uint64_t Settings::GetUInt64(const std::string& key, std::uint64_t otherwise)
{
    const std::string text = GetText(key);
    std::uint64_t number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text must be a number that fits: "42" gives 42, while "42x", "-1", an empty text
    // and a missing key give `otherwise`.
    return error == std::errc() && end == text.data() + text.size() ? number : otherwise;
}

void Settings::SetInt(const std::string& key, std::int32_t value) { Values()[key] = value; }
void Settings::SetReal(const std::string& key, float value) { Values()[key] = value; }
void Settings::SetText(const std::string& key, const std::string& value) { Values()[key] = value; }
void Settings::SetUInt64(const std::string& key, std::uint64_t value) { SetText(key, std::to_string(value)); }

bool Settings::Has(const std::string& key) { return Find(key) != nullptr; }
void Settings::Delete(const std::string& key) { Values().erase(key); }
void Settings::DeleteAll() { Values().clear(); }

static void WriteSettings()
{
    // Text that isn't valid UTF-8 gets replacement characters; by default dump would throw, and
    // one bad value would keep all the settings from being saved.
    const std::string text = Values().dump(2, ' ', false, Json::error_handler_t::replace);
    Files::CreateFolder(Files::SettingsFolder());
    std::error_code ignored; // some disks know no owners
    // They may hold a secret that opens an account, which is nothing for the machine's other users.
    std::filesystem::permissions(Files::SettingsFolder(),
                                 std::filesystem::perms::group_all | std::filesystem::perms::others_all,
                                 std::filesystem::perm_options::remove, ignored);
    Files::Replace(SettingsFile(), text);
}

void Settings::Save() { Guard(std::source_location::current(), WriteSettings); }

void Settings::SaveTogether(const std::function<void()>& changes)
{
    // Earlier changes that were never saved are part of this copy: they survive a failure here,
    // and go to the disk with the others on success.
    Json before = Values();
    try
    {
        changes();
        // Not Save, which logs a failure instead of passing it on, so the old values would not
        // come back.
        WriteSettings();
    }
    catch (...)
    {
        Loaded() = std::move(before);
        throw;
    }
}

void Settings::Reload() { Loaded().reset(); }
}
