#pragma once

#include "world/records/country.h"

#include <string>

/// A new career: the slot that is cleared for it, and the user who begins it with what earlier careers have earned.
class UserCreation
{
public:
    // clang-format off
    static constexpr Country kPreferredCountries[] = {
        Country::England, Country::France,   Country::Germany,     Country::Italy,  Country::Spain,
        Country::Portugal, Country::Netherlands, Country::Turkey,  Country::Russia, Country::Scotland,
        Country::Brazil,  Country::Argentina, Country::Mexico,     Country::US};
    // clang-format on
    static constexpr const char* kFirstName = "Robin";
    static constexpr const char* kLastName = "Ashgrove";

    /// Deletes the slot's career. What a restart has put by for the next one stays.
    static void RestartSlotKeepingBackups(int slot);
    /// Clears the slot and loads the world in which its new career begins.
    static void StartNewGame(int slot, int dataSet);

    /// Fills the blank user of a new world and starts its clock. Afterwards it only changes who he says he is.
    static void CreateUser(const std::string& firstName, const std::string& lastName, Country prefCountry,
                           const std::string& nationality);
    static bool IsUserCreated();
    /// His own choice, or else what his language takes for usual.
    static const std::string& GetNationality();
    /// One of three faces from which to begin.
    static int GetRandomDefaultSeed();
};
