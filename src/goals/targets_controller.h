#pragma once

#include "world/records/record.h"

/// The board's five targets of the season.
class TargetsController
{
public:
    static constexpr int maxSlots = 5;
    static constexpr int kNoTarget = -1;
    std::array<int, maxSlots> targets{kNoTarget, kNoTarget, kNoTarget, kNoTarget, kNoTarget};
    std::array<int, maxSlots> targetValues{};

    template <class Archive>
    void Fields(Archive& io);
    bool AreTargetsSet() const;
    void SetupSeasonTargets();
    void OnLeaveJob();
};
