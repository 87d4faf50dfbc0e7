#pragma once

#include "finance/sale.h"
#include "world/records/football.h"

/// What the user may ask of his board. All of it needs a club.
class BoardRequests
{
public:
    /// Before the board pays for a building that he wants.
    static constexpr int kDaysOfService = 366;

    static void MeetTheBoard();
    /// A coach would like to be manager.
    static void AskToChangeRole();

    // A manager or coach asks for a building behind the scenes, and is answered on the spot.
    static bool CanAskFor(ConstructionType building);
    static void AskFor(ConstructionType building);

    // For seats and club facilities he writes, one wish at a time, and is answered when the season ends.
    static bool CanApplyFor(ConstructionType building);
    static void ApplyFor(ConstructionType building);
    /// `max` when there is none.
    static ConstructionType Application();
    static void WithdrawApplication();

    // For director points.
    static Sale BuyBackingForManager();
    static Sale BuyBackingForUser();
};
