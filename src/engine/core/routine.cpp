#include "engine/core/routine.h"

#include "engine/core/guard.h"

namespace engine
{
struct RunningRoutine
{
    explicit RunningRoutine(Routine routine, std::source_location start) : whole(std::move(routine)), place(start)
    {
        innermost = whole._handle;
        innermost.promise().running = this;
    }

    bool IsDue(bool endOfFrame) const;
    void Resume();

    Routine whole;
    Routine::Handle innermost;
    Wait wait;
    std::int64_t dueFrame = 0;
    double dueTime = 0;
    bool resuming = false;
    bool ended = false;
    std::source_location place;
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

Clock& TheClock()
{
    static Clock clock;
    return clock;
}

void ResumeDue(bool endOfFrame)
{
    auto& routines = TheClock().routines;
    const std::size_t count = routines.size(); // routines started meanwhile have just run their first part
    for (std::size_t i = 0; i < count; ++i)
    {
        const auto routine = routines[i];
        if (!routine->ended && !routine->resuming && routine->IsDue(endOfFrame))
            routine->Resume();
    }
    std::erase_if(routines, [](const auto& routine) { return routine->ended && !routine->resuming; });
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
    resuming = true;
    innermost.resume();
    resuming = false;
    if (whole._handle.done())
    {
        ended = true;
        if (const auto error = whole._handle.promise().error)
            Guard(place, [&] { std::rethrow_exception(error); });
    }
}

std::coroutine_handle<> Routine::promise_type::GoOn() noexcept
{
    if (!caller)
        return std::noop_coroutine();
    running->innermost = caller;
    return caller;
}

void Routine::promise_type::WaitFor(Wait wait)
{
    const Clock& clock = TheClock();
    const bool laterThisFrame = wait.what == Wait::For::EndOfFrame && !clock.endingFrame;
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
        running->ended = true;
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
    _routines.push_back(running);
    running->Resume();
    return RoutineHandle(running);
}

void RoutineOwner::StopRoutines()
{
    for (const auto& known : _routines)
        if (const auto running = known.lock())
            running->ended = true;
    _routines.clear();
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
