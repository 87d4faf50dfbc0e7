#pragma once

#include <cstdint>
#include <optional>

/// What a career that was dropped hands on to the next one on this device. The settings keep it in the meantime; what
/// they don't hold is none.
struct CarryOver
{
    std::optional<int> coins, directorPoints, tokens, xp, badge;
    std::optional<std::uint64_t> coinsEarned, coinsSpent, directorPointsEarned, directorPointsSpent;
    std::optional<float> managerReputation, dirChairReputation, mediaRating;

    static CarryOver Waiting();
    static bool IsWaiting();
    /// Only what it has: the rest of the settings stays as it is.
    void Keep() const;
    /// The badge stays: it is also written whenever the user rises.
    static void Delete();

    /// A setting that is only deleted with it: the slot whose save could not be read, where that was its origin.
    static constexpr const char* kSlotOfFailedLoad = "BackedUpSlot";
};
