#pragma once

#include "engine/core/guard.h"

#include <algorithm>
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

/// Registrations that end together, when a screen is disabled for one:
///
///     _whileEnabled += DateManager::DateChanged.Subscribe([this](Date) { Refresh(); });
class Subscriptions
{
public:
    void operator+=(Subscription subscription) { _all.push_back(std::move(subscription)); }
    void Leave() { _all.clear(); }

private:
    std::vector<Subscription> _all;
};

/// Handlers in the order in which they were added. While they run, any of them may add or remove handlers, clear the
/// list, or destroy its owner. A copy of the owner starts without handlers.
template <class Signature>
class HandlerList
{
public:
    using Handler = std::function<Signature>;

    HandlerList() = default;
    HandlerList(const HandlerList&) {}
    HandlerList& operator=(const HandlerList&) { return *this; }
    ~HandlerList() { Clear(); }

    Subscription Subscribe(Handler handler, std::source_location place = std::source_location::current())
    {
        if (!_entries)
            _entries = std::make_shared<Entries>();
        _entries->Tidy();
        const auto entry = std::make_shared<Entry>(Entry{true, std::move(handler), place});
        _entries->all.push_back(entry);
        return Subscription(std::shared_ptr<bool>(entry, &entry->active));
    }
    bool HasListeners() const
    {
        return _entries &&
               std::any_of(_entries->all.begin(), _entries->all.end(), [](const auto& entry) { return entry->active; });
    }
    void Clear()
    {
        if (!_entries)
            return;
        for (const auto& entry : _entries->all)
            entry->active = false;
        _entries->Tidy();
    }

protected:
    template <class Call>
    void ForEach(const Call& call)
    {
        if (!_entries || _entries->all.empty())
            return;
        const std::shared_ptr<Entries> entries = _entries; // a handler may destroy this list
        ++entries->running;
        const std::size_t count = entries->all.size(); // handlers added meanwhile wait for the next time
        for (std::size_t i = 0; i < count; ++i)
        {
            const std::shared_ptr<Entry> entry = entries->all[i];
            if (entry->active)
                Guard(entry->place, [&] { call(entry->handler); });
        }
        --entries->running;
        entries->Tidy();
    }

private:
    struct Entry
    {
        bool active;
        Handler handler;
        std::source_location place;
    };
    struct Entries
    {
        std::vector<std::shared_ptr<Entry>> all;
        int running = 0;

        void Tidy()
        {
            if (running == 0)
                std::erase_if(all, [](const auto& entry) { return !entry->active; });
        }
    };

    std::shared_ptr<Entries> _entries; // none before the first handler comes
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
