#pragma once

#include "ui/sound_effect.h"

#include <optional>

/// The number of coins on the screen, which runs up or down to the balance in a second.
class CurrencyDisplay
{
public:
    static constexpr float timeToLerpToNewBalanceInSeconds = 1;

    int displayBalance = 0;

    void JumpTo(int balance) { displayBalance = targetBalance = balance; }
    /// One frame. Gives the sound that is due in it.
    std::optional<SFX> Follow(int balance, float seconds);
    bool IsAnimating() const { return displayBalance != targetBalance; }

private:
    int targetBalance = 0, lastBalanceJump = 0;
    float lerpTime = 0;
};

/// Director points and tokens are few, so they are counted out one by one.
class DirectorPointsDisplay
{
public:
    explicit DirectorPointsDisplay(SFX onRise = SFX::uiAdd) : _onRise(onRise) {}

    int displayBalance = 0;

    void JumpTo(int balance) { displayBalance = targetBalance = balance; }
    std::optional<SFX> Follow(int balance, float seconds);

private:
    SFX _onRise;
    int targetBalance = 0;
    float lerpTime = 0, useTimeToLerpToNewBalanceInSeconds = 0;
};

class TokensDisplay : public DirectorPointsDisplay
{
public:
    TokensDisplay() : DirectorPointsDisplay(SFX::buttonclick) {}
};
