/*
 * Runs queued errands in the order they were added, on one thread that sleeps while the queue is
 * empty.
 */
#include "engine/net/errands.h"

namespace engine
{
void Errands::Add(Errand errand)
{
    const std::lock_guard lock(_lock);
    _waiting.push_back(std::move(errand));
    _added.notify_one();
    if (!_thread.joinable())
        _thread = std::jthread([this](std::stop_token stop) { Work(stop); });
}

void Errands::Work(std::stop_token stop)
{
    std::unique_lock lock(_lock);
    while (_added.wait(lock, stop, [this] { return !_waiting.empty(); }) && !stop.stop_requested())
    {
        const Errand errand = std::move(_waiting.front());
        _waiting.pop_front();
        // Released while the errand runs, so that Add can queue more without waiting for it.
        lock.unlock();
        errand(stop);
        lock.lock();
    }
}
}
