#pragma once

#include "world/of_career.h"

/// Asks the user, at a happy moment, to rate the game: once he has won a few matches, until he has answered, and only
/// where the game has a store page.
class RateAppManager
{
public:
    static inline bool& ratingPending = OfCareer(false);

    static bool CanRateOurApp();
    static void RateOurApp();
    /// The user's club has won a match.
    static void IncreaseCustomEvents();

    /// The question is being put. Left unanswered, it waits for as many wins again.
    static void DoRateOurApp();
    static void OnLikeApp();
    static void OnRefuseRateApp();
};
