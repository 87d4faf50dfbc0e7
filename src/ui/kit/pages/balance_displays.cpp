/*
 * Moves a shown number towards the real balance with each call of Follow, which returns the sound
 * to play, if any; JumpTo sets both at once.
 */
#include "ui/kit/pages/balance_displays.h"

#include "engine/core/numbers.h"

#include <algorithm>
#include <utility>

std::optional<SFX> CurrencyDisplay::Follow(int balance, float seconds)
{
    std::optional<SFX> sound;
    if (std::exchange(targetBalance, balance) != balance && IsAnimating())
    {
        // From 100 to 300 the jump is 200; after 0.25 seconds 300 - 0.75 * 200 = 150 is shown.
        lastBalanceJump = balance - displayBalance;
        lerpTime = 0;
        sound = lastBalanceJump > 0 ? SFX::rewardplusregister : SFX::rewardGiven;
    }
    if (IsAnimating())
    {
        lerpTime += seconds;
        const double toGo = std::max(1 - lerpTime / timeToLerpToNewBalanceInSeconds, 0.0f);
        displayBalance = engine::Truncate(balance - toGo * lastBalanceJump);
    }
    return sound;
}

std::optional<SFX> DirectorPointsDisplay::Follow(int balance, float seconds)
{
    // A gap under 6, and so every fall, is counted at 0.2 seconds a step.
    if (std::exchange(targetBalance, balance) != balance)
        useTimeToLerpToNewBalanceInSeconds = balance - displayBalance < 6 ? 0.2f : 0.1f;
    if (displayBalance == balance)
        return {};
    lerpTime += seconds / useTimeToLerpToNewBalanceInSeconds;
    if (lerpTime < 1)
        return {};
    lerpTime -= 1;
    const bool rises = balance > displayBalance;
    displayBalance += rises ? 1 : -1;
    return rises ? _onRise : SFX::uiType;
}
