#pragma once

/// Asks the user, at a happy moment, to rate the game.
class RateAppManager
{
public:
    static void RateOurApp();
};
