/*
 * Moves what a dropped career leaves behind into the device's settings and out again. ForEach is
 * the one table of keys and fields; reading, keeping and deleting each walk it with an action of
 * their own, and the type of a field picks the Read or Write overload.
 */
#include "world/persistence/carry_over.h"

#include "engine/storage/settings.h"

using engine::Settings;

namespace
{
constexpr const char *kCoins = "BackedUpCoins", *kBadge = "Badge";

/// Every field with its key. What is added here is kept, read and deleted.
template <class Record, class Each>
void ForEach(Record& record, const Each& each)
{
    each(kCoins, record.coins);
    each("BackedUpCoinsEarnedViaGamePlay", record.coinsEarned);
    each("BackedUpCoinsSpent", record.coinsSpent);
    each("BackedUpDPs", record.directorPoints);
    each("BackedUpDpEarnedViaGamePlay", record.directorPointsEarned);
    each("BackedUpDpSpent", record.directorPointsSpent);
    each("BackedUpTokens", record.tokens);
    each("BackedUpRepManager", record.managerReputation);
    each("BackedUpRepDirChair", record.dirChairReputation);
    each("BackedUpXP", record.xp);
    each("BackedUpMediaRating", record.mediaRating);
    each(kBadge, record.badge);
}

void Read(const char* key, int& value) { value = Settings::GetInt(key); }
void Read(const char* key, float& value) { value = Settings::GetReal(key); }
void Read(const char* key, std::uint64_t& value) { value = Settings::GetUInt64(key); }
void Write(const char* key, int value) { Settings::SetInt(key, value); }
void Write(const char* key, float value) { Settings::SetReal(key, value); }
void Write(const char* key, std::uint64_t value) { Settings::SetUInt64(key, value); }
}

CarryOver CarryOver::Waiting()
{
    CarryOver kept;
    ForEach(kept, [](const char* key, auto& value) {
        // A missing key leaves the field empty, while a stored 0 becomes a field holding 0.
        // emplace() makes the value and returns a reference for Read to fill.
        if (Settings::Has(key))
            Read(key, value.emplace());
    });
    return kept;
}

// The coins alone decide, so a record kept without coins does not count as waiting.
bool CarryOver::IsWaiting() { return Settings::Has(kCoins); }

void CarryOver::Keep() const
{
    ForEach(*this, [](const char* key, const auto& value) {
        if (value)
            Write(key, *value);
    });
}

void CarryOver::Delete()
{
    // Its fields stay empty; it is here only because ForEach needs a record to walk the keys.
    CarryOver kept;
    ForEach(kept, [](const char* key, const auto&) {
        // This compares addresses, not text. It works because ForEach passes kBadge itself; a
        // literal "Badge" there could have another address.
        if (key != kBadge)
            Settings::Delete(key);
    });
    Settings::Delete(kSlotOfFailedLoad);
}
