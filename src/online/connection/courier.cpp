/*
 * Keeps requests and their recipients in one queue. A worker thread or the frame itself calls the
 * carrier, and recipients run wherever HandOver is called. Both sides share a Trip, whose isOver
 * is set last, so that an answer is read only once it is complete. A routine calls HandOver every
 * frame until the queue is empty.
 */
#include "online/connection/courier.h"

#include "engine/core/guard.h"

void Courier::Send(std::string request, Recipient recipient)
{
    const auto trip = std::make_shared<Trip>();
    trip->request = std::move(request);
    trip->failuresBefore = _failures;
    _onTheirWay.push_back({trip, std::move(recipient)});
    if (_pace == Pace::Background)
        _errands.Add([this, trip](std::stop_token stop) { Make(*trip, stop); });
    if (!_handingOver.IsRunning())
        _handingOver = _routines.StartRoutine(HandOverEveryFrame());
}

/// Requests that queued behind one which got no answer fail with it, instead of each waiting its time out.
void Courier::Make(Trip& trip, std::stop_token stop)
{
    try
    {
        // If A, B and C are sent before any has failed, each notes 0; when A fails the count is 1,
        // so B and C are skipped, while a later D notes 1 and is carried.
        if (trip.failuresBefore == _failures)
            trip.answer = _carrier(trip.request, stop);
    }
    catch (const std::exception& error)
    {
        trip.failure = error.what();
        ++_failures;
    }
    trip.isOver = true;
}

void Courier::HandOver()
{
    // Counts only what was queued at the start, so a request made by a recipient waits for a later
    // call.
    for (std::size_t due = _onTheirWay.size(); due > 0 && !IsIdle(); --due)
    {
        Trip& trip = *_onTheirWay.front().trip;
        if (_pace == Pace::NextFrame)
            Make(trip, {});
        if (!trip.isOver)
            return;
        // Keeps alive the Trip that `trip` refers to after the pop.
        const Expected arrived = std::move(_onTheirWay.front());
        _onTheirWay.pop_front();
        if (!trip.failure.empty())
            engine::Log::Warning("The online service did not answer: {}", trip.failure);
        engine::Guard(std::source_location::current(), [&] { arrived.recipient(trip.answer); });
    }
}

engine::Routine Courier::HandOverEveryFrame()
{
    while (!IsIdle())
    {
        co_await engine::NextFrame();
        HandOver();
    }
}
