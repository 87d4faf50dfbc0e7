#pragma once

#include "engine/core/log.h"

#include <concepts>
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <source_location>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine
{
class Routine;
struct RunningRoutine;

/// What a routine may wait for:
///
///     co_await NextFrame();                     co_await EndOfFrame();
///     co_await Frames(3);                       co_await Seconds(0.5f);
///     co_await Until([&] { return loaded; });   co_await LoadClubs();      // another routine, run as part of this one
///     co_await handle;                          // a routine started on its own
struct Wait
{
    enum class For { Frames, EndOfFrame, Seconds, Condition };
    For what = For::Frames;
    int frames = 1;
    double seconds = 0;
    std::function<bool()> condition = {};
};
inline Wait NextFrame() { return {}; }
inline Wait Frames(int count) { return {.frames = count}; }
inline Wait EndOfFrame() { return {.what = Wait::For::EndOfFrame}; }
inline Wait Seconds(double seconds) { return {.what = Wait::For::Seconds, .seconds = seconds}; }
/// GCC 12 destroys what a lambda beside `co_await` has captured twice, so it may hold only references and pointers.
template <class Condition>
Wait Until(Condition condition)
{
    static_assert(std::is_trivially_destructible_v<Condition>, "capture a reference or a pointer");
    return {.what = Wait::For::Condition, .condition = condition};
}

/// Follows a started routine. It may be dropped: the routine runs on with its owner.
class RoutineHandle
{
public:
    RoutineHandle() = default;
    bool IsRunning() const;
    void Stop();

private:
    friend class RoutineOwner;
    explicit RoutineHandle(std::weak_ptr<RunningRoutine> running) : _running(std::move(running)) {}
    std::weak_ptr<RunningRoutine> _running;
};

/// Long work written as if it ran through, stepped once a frame:
///
///     Routine DataManager::LoadWorld()
///     {
///         ReadClubs();
///         co_await NextFrame();
///         ReadPlayers();
///     }
///
/// Nothing runs until it is started or awaited. Take parameters by value: references would outlive the call that they
/// came from. A lambda is started as it is, not called, so that its captures live as long as the routine:
///
///     StartRoutine([this, club]() -> Routine { co_await Seconds(1); Show(club); });
class [[nodiscard]] Routine
{
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    Routine(Routine&& other) noexcept : _handle(std::exchange(other._handle, {})) {}
    Routine& operator=(Routine&&) = delete;
    ~Routine()
    {
        if (_handle)
            _handle.destroy();
    }

    struct promise_type
    {
        Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        auto final_suspend() noexcept
        {
            struct BackToCaller
            {
                bool await_ready() noexcept { return false; }
                std::coroutine_handle<> await_suspend(Handle ended) noexcept { return ended.promise().GoOn(); }
                void await_resume() noexcept {}
            };
            return BackToCaller{};
        }
        void return_void() {}
        void unhandled_exception() { error = std::current_exception(); }

        auto await_transform(Wait wait)
        {
            struct Pause
            {
                promise_type& promise;
                Wait wait;
                bool await_ready() { return false; }
                void await_suspend(Handle) { promise.WaitFor(std::move(wait)); }
                void await_resume() {}
            };
            return Pause{*this, std::move(wait)};
        }
        auto await_transform(RoutineHandle other)
        {
            return await_transform(
                Wait{.what = Wait::For::Condition, .condition = [other] { return !other.IsRunning(); }});
        }
        auto await_transform(Routine part);

        std::coroutine_handle<> GoOn() noexcept;
        void WaitFor(Wait wait);
        void BeginPart(promise_type& part);

        RunningRoutine* running = nullptr;
        Handle caller;
        std::exception_ptr error;
    };

private:
    friend class RoutineOwner;
    friend struct RunningRoutine;
    explicit Routine(Handle handle) : _handle(handle) {}
    Handle _handle;
};

/// Whoever starts routines. They end for good when their owner is destroyed or stops them.
class RoutineOwner
{
public:
    RoutineOwner() = default;
    RoutineOwner(const RoutineOwner&) {}
    RoutineOwner& operator=(const RoutineOwner&) { return *this; }
    virtual ~RoutineOwner() { StopRoutines(); }

    /// Runs the routine's first part at once, up to its first wait.
    RoutineHandle StartRoutine(Routine routine, std::source_location place = std::source_location::current());
    template <std::invocable Work>
    RoutineHandle StartRoutine(Work work, std::source_location place = std::source_location::current())
    {
        return StartRoutine(RunKept(std::move(work)), place);
    }
    /// Ends them at once, except that one which stops itself runs on to its next wait.
    void StopRoutines();

protected:
    /// A routine that isn't welcome is dropped with a warning, and none of it runs.
    virtual bool MayStartRoutines() const { return true; }

private:
    template <class Work>
    static Routine RunKept(Work work)
    {
        co_await work();
    }

    std::vector<std::weak_ptr<RunningRoutine>> _routines;
};

/// Steps all started routines. The frame loop calls the three in this order, once a frame.
class RoutineClock
{
public:
    static void BeginFrame(double seconds);
    static void ResumeWaiting();
    static void EndFrame();

    /// Without a screen nobody watches the clock: waits in seconds pass with the next frame.
    static void SkipSeconds(bool skip);
    static std::size_t RunningCount();
};

inline auto Routine::promise_type::await_transform(Routine part)
{
    struct RunPart
    {
        Routine part;
        promise_type& whole;
        bool await_ready() { return false; }
        std::coroutine_handle<> await_suspend(Handle)
        {
            whole.BeginPart(part._handle.promise());
            return part._handle;
        }
        void await_resume()
        {
            if (part._handle.promise().error)
                std::rethrow_exception(part._handle.promise().error);
        }
    };
    return RunPart{std::move(part), *this};
}
}
