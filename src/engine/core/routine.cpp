/*
 * Runs coroutines step by step on one global clock. StartRoutine wraps a Routine in a
 * RunningRoutine, which the clock owns while owners and handles hold weak references, and runs it
 * to its first wait. A co_await stores its wait through WaitFor; ResumeWaiting and EndFrame later
 * ask IsDue and resume the innermost coroutine. Settle frees what has ended, and ResumeDue sweeps
 * it from the list. BeginFrame comes first in a frame, because waits are measured against its
 * frame number and time.
 */
#include "engine/core/routine.h"

#include "engine/core/guard.h"

#include <algorithm>
#include <cstdint>
#include <optional>

namespace engine
{
struct RunningRoutine
{
    explicit RunningRoutine(Routine routine, std::source_location start) : whole(std::move(routine)), place(start)
    {
        innermost = whole->_handle;
        innermost.promise().running = this;
    }

    void Resume();
    void ResumeIfDue(bool endOfFrame);
    void Stop();

    std::optional<Routine> whole; // none once it has ended
    // While one routine awaits another, this is the awaited one, however deep: the next resume has
    // to go there and not to `whole`.
    Routine::Handle innermost;
    Wait wait;
    std::int64_t dueFrame = 0;
    double dueTime = 0;
    bool busy = false; // its own code is running
    bool ended = false;
    std::source_location place;

private:
    bool IsDue(bool endOfFrame) const;
    void Settle();
};

namespace
{
struct Clock
{
    std::vector<std::shared_ptr<RunningRoutine>> routines;
    std::int64_t frame = 0;
    double time = 0;
    bool endingFrame = false;
    bool skipSeconds = false;
};

// Never destroyed: what still runs when the program ends is dropped.
Clock& TheClock()
{
    static Clock& clock = *new Clock;
    return clock;
}

void ResumeDue(bool endOfFrame)
{
    auto& routines = TheClock().routines;
    const std::size_t count = routines.size(); // routines started meanwhile have just run their first part
    for (std::size_t i = 0; i < count; ++i)
    {
        // The copy keeps the routine alive and reachable when resumed code starts another one and
        // the vector grows.
        const auto routine = routines[i];
        routine->ResumeIfDue(endOfFrame);
    }
    std::erase_if(routines, [](const auto& routine) { return !routine->whole; });
}
}

bool RunningRoutine::IsDue(bool endOfFrame) const
{
    const Clock& clock = TheClock();
    if (endOfFrame != (wait.what == Wait::For::EndOfFrame) || clock.frame < dueFrame)
        return false;
    if (wait.what == Wait::For::Seconds)
        return clock.skipSeconds || clock.time >= dueTime;
    if (wait.what == Wait::For::Condition)
    {
        bool holds = false;
        const bool answered = Guard(place, [&] { holds = wait.condition(); });
        return holds || !answered; // a broken condition would hold the routine for ever
    }
    return true;
}

void RunningRoutine::Resume()
{
    busy = true;
    innermost.resume();
    Settle();
}

void RunningRoutine::ResumeIfDue(bool endOfFrame)
{
    if (busy || ended)
        return;
    busy = true;
    if (IsDue(endOfFrame) && !ended) // its condition may have stopped it
        innermost.resume();
    Settle();
}

void RunningRoutine::Settle()
{
    busy = false;
    if (whole->_handle.done())
    {
        ended = true;
        // An error in an awaited part is rethrown in its caller, so only one that left the
        // outermost routine arrives here.
        if (const auto error = whole->_handle.promise().error)
            Guard(place, [&] { std::rethrow_exception(error); });
    }
    if (ended)
        whole.reset();
}

void RunningRoutine::Stop()
{
    // A coroutine must not be destroyed while it is running, so a busy one is only marked, and
    // Settle frees it once it has paused. The same holds for a Stop from inside its condition.
    ended = true;
    if (!busy)
        whole.reset();
}

std::coroutine_handle<> Routine::promise_type::GoOn() noexcept
{
    // The outermost routine has no caller, and the no-op handle returns control to whoever called
    // resume(). Otherwise the caller goes on at once, in the same frame.
    if (!caller)
        return std::noop_coroutine();
    running->innermost = caller;
    return caller;
}

void Routine::promise_type::WaitFor(Wait wait)
{
    const Clock& clock = TheClock();
    const bool laterThisFrame = wait.what == Wait::For::EndOfFrame && !clock.endingFrame;
    // Frames(3) awaited in frame 10 is due in 13, and Frames(0) counts as 1. EndOfFrame is due in
    // the same frame, unless it is awaited during EndFrame, which puts it off to the next.
    running->dueFrame = clock.frame + (laterThisFrame ? 0 : std::max(wait.frames, 1));
    running->dueTime = clock.time + wait.seconds;
    running->wait = std::move(wait);
}

void Routine::promise_type::BeginPart(promise_type& part)
{
    part.running = running;
    part.caller = Handle::from_promise(*this);
    running->innermost = Handle::from_promise(part);
}

bool RoutineHandle::IsRunning() const
{
    const auto running = _running.lock();
    return running && !running->ended;
}

void RoutineHandle::Stop()
{
    if (const auto running = _running.lock())
        running->Stop();
}

RoutineHandle RoutineOwner::StartRoutine(Routine routine, std::source_location place)
{
    if (!MayStartRoutines())
    {
        Log::Warning("A routine of an object that is switched off was dropped at {}", Describe(place));
        return {};
    }
    const auto running = std::make_shared<RunningRoutine>(std::move(routine), place);
    TheClock().routines.push_back(running);
    std::erase_if(_routines, [](const auto& known) { return known.expired(); });
    // Listed before its first part runs, so that StopRoutines called from there finds it.
    _routines.push_back(running);
    running->Resume();
    return RoutineHandle(running);
}

void RoutineOwner::StopRoutines()
{
    // The list is emptied first, since destroying a coroutine runs destructors, which may start
    // routines and change the list.
    for (const auto& known : std::exchange(_routines, {}))
        if (const auto running = known.lock())
            running->Stop();
}

void RoutineClock::BeginFrame(double seconds)
{
    ++TheClock().frame;
    TheClock().time += seconds;
}

void RoutineClock::ResumeWaiting() { ResumeDue(false); }

void RoutineClock::EndFrame()
{
    TheClock().endingFrame = true;
    ResumeDue(true);
    TheClock().endingFrame = false;
}

void RoutineClock::SkipSeconds(bool skip) { TheClock().skipSeconds = skip; }

std::size_t RoutineClock::RunningCount()
{
    std::size_t count = 0;
    for (const auto& routine : TheClock().routines)
        count += !routine->ended;
    return count;
}
}
