#pragma once

#include "engine/core/routine.h"
#include "engine/net/errands.h"
#include "online/connection/carrier.h"

#include <atomic>
#include <optional>

/// Has requests carried in the order in which they were made, and hands each answer to the game in a later frame.
class Courier
{
public:
    enum class Pace {
        Background, // no frame waits
        NextFrame,  // the next one does the carrying, so that a script plays the same every time
    };
    /// Hears of none when no answer came.
    using Recipient = std::function<void(const std::optional<std::string>& answer)>;

    Courier(Carrier carrier, Pace pace) : _carrier(std::move(carrier)), _pace(pace) {}

    void Send(std::string request, Recipient recipient);
    bool IsIdle() const { return _onTheirWay.empty(); }
    /// What a frame does.
    void HandOver();

private:
    struct Trip
    {
        std::string request;
        int failuresBefore = 0;
        std::optional<std::string> answer;
        std::string failure;
        std::atomic<bool> isOver = false;
    };
    struct Expected
    {
        std::shared_ptr<Trip> trip;
        Recipient recipient;
    };

    void Make(Trip& trip, std::stop_token stop);
    engine::Routine HandOverEveryFrame();

    Carrier _carrier;
    const Pace _pace;
    std::atomic<int> _failures = 0;
    std::deque<Expected> _onTheirWay;
    engine::RoutineOwner _routines;
    engine::RoutineHandle _handingOver;
    engine::Errands _errands; // last, so that its thread ends first
};
