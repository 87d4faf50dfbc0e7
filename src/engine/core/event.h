#pragma once

#include "engine/core/guard.h"

#include <functional>
#include <memory>
#include <optional>
#include <source_location>
#include <vector>

namespace engine
{
/// A registration with an event. It ends when this handle is destroyed, overwritten or told to Leave.
class [[nodiscard]] Subscription
{
public:
    Subscription() = default;
    Subscription(Subscription&&) noexcept = default;
    Subscription& operator=(Subscription&& other) noexcept
    {
        Leave();
        _active = std::move(other._active);
        return *this;
    }
    ~Subscription() { Leave(); }

    void Leave()
    {
        if (const auto active = _active.lock())
            *active = false;
        _active.reset();
    }
    bool IsActive() const
    {
        const auto active = _active.lock();
        return active && *active;
    }

private:
    template <class Signature>
    friend class HandlerList;
    explicit Subscription(std::weak_ptr<bool> active) : _active(std::move(active)) {}

    std::weak_ptr<bool> _active;
};

/// Handlers in the order in which they were added. While they run, any of them may add or remove handlers.
template <class Signature>
class HandlerList
{
public:
    using Handler = std::function<Signature>;

    Subscription Subscribe(Handler handler, std::source_location place = std::source_location::current())
    {
        Tidy();
        auto entry = std::make_shared<Entry>(Entry{ true, std::move(handler), place });
        _entries.push_back(entry);
        return Subscription(std::shared_ptr<bool>(entry, &entry->active));
    }
    bool HasListeners() const
    {
        for (const auto& entry : _entries)
            if (entry->active)
                return true;
        return false;
    }
    void Clear()
    {
        for (const auto& entry : _entries)
            entry->active = false;
        Tidy();
    }

protected:
    struct Entry
    {
        bool active;
        Handler handler;
        std::source_location place;
    };

    template <class Call>
    void ForEach(const Call& call)
    {
        if (_entries.empty())
            return;
        ++_running;
        const std::size_t count = _entries.size(); // handlers added meanwhile wait for the next time
        for (std::size_t i = 0; i < count; ++i)
        {
            const std::shared_ptr<Entry> entry = _entries[i];
            if (entry->active)
                Guard(entry->place, [&] { call(entry->handler); });
        }
        --_running;
        Tidy();
    }

private:
    void Tidy()
    {
        if (_running == 0)
            std::erase_if(_entries, [](const auto& entry) { return !entry->active; });
    }

    std::vector<std::shared_ptr<Entry>> _entries;
    int _running = 0;
};

/// Something that happened, told to whoever subscribed, inside the raising call.
///
///     Event<Date> DateChanged;
///     _dateChanged = DateManager::DateChanged.Subscribe([this](Date) { Refresh(); });
template <class... Args>
class Event : public HandlerList<void(Args...)>
{
public:
    void Raise(const Args&... args)
    {
        this->ForEach([&](const auto& handler) { handler(args...); });
    }
};

/// An event that asks: every provider runs and the answer of the last one counts.
template <class Answer, class... Args>
class Question : public HandlerList<Answer(Args...)>
{
public:
    std::optional<Answer> Ask(const Args&... args)
    {
        std::optional<Answer> answer;
        this->ForEach([&](const auto& provider) { answer = provider(args...); });
        return answer;
    }
};
}
