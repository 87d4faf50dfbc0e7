#pragma once

#include "world/records/football.h"
#include "world/records/record.h"

/// One stadium or facility being built.
struct ConstructionJob
{
    static constexpr int expediteMultiplier = 4;

    int _clubID = 0;
    ConstructionType _jobType{};
    std::int16_t _jobLength = 0;  // days of work it needs
    std::int16_t _daysPassed = 0; // days of work done; an expedited job gains four a day
    bool _expedited = false;
    std::int8_t _newLevel = 0; // of the stadium and its seating the tier

    template <class Archive>
    void Fields(Archive& io);
    /// A day's work. True when the job is done.
    bool Advance();
    void Expedite() { _expedited = true; }
    /// In days, to the one on which it opens.
    int GetRemainingJobDuration() const
    {
        return _expedited ? GetRemainingJobDurationIfWeExpedite() : _jobLength - _daysPassed;
    }
    int GetRemainingJobDurationIfWeExpedite() const
    {
        return (_jobLength - _daysPassed + expediteMultiplier - 1) / expediteMultiplier;
    }
};
