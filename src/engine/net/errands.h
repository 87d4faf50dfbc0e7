#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

namespace engine
{
/// Slow work, done one piece after the other on a thread of its own.
class Errands
{
public:
    /// It must not throw, and should end soon when it is asked to stop.
    using Errand = std::function<void(std::stop_token)>;

    /// What has not begun when this object ends is dropped.
    void Add(Errand errand);

private:
    void Work(std::stop_token stop);

    std::mutex _lock;
    std::condition_variable_any _added;
    std::deque<Errand> _waiting;
    std::jthread _thread; // begins with the first errand
};
}
