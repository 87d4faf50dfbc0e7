#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace engine
{
/// The player's settings and the save bookkeeping: whole numbers, real numbers and texts under a key.
/// Changes reach the disk with Save; the game saves once more when it ends.
class Settings
{
public:
    static std::int32_t GetInt(const std::string& key, std::int32_t otherwise = 0);
    static float GetReal(const std::string& key, float otherwise = 0);
    static std::string GetText(const std::string& key, const std::string& otherwise = {});
    /// Kept as decimal text.
    static std::uint64_t GetUInt64(const std::string& key, std::uint64_t otherwise = 0);

    static void SetInt(const std::string& key, std::int32_t value);
    static void SetReal(const std::string& key, float value);
    static void SetText(const std::string& key, const std::string& value);
    static void SetUInt64(const std::string& key, std::uint64_t value);

    /// True also for a key that holds an empty text.
    static bool Has(const std::string& key);
    static void Delete(const std::string& key);
    static void DeleteAll();
    /// Where they can't be written that is logged, and the game goes on.
    static void Save();
    /// Makes changes that belong together. When they can't be saved, none of them is kept, and it throws.
    static void SaveTogether(const std::function<void()>& changes);
    /// Forgets what was not saved and reads the file again. Choosing another data folder does it too.
    static void Reload();
};
}
