#pragma once

#include <string_view>

/// What the user has won bursts from the middle of the screen and flies to its place in the wallet, which counts it
/// when it comes. Without a wallet in sight nothing happens.
class HUDRewardSpawner
{
public:
    static constexpr int numberOfRewards = 10;

    /// "coins", "points" or "tokens", as the wallet's parts are called.
    static void StartSpawning(std::string_view targetName);
};
