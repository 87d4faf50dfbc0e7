#pragma once

#include <cstdint>
#include <map>
#include <string>

namespace engine
{
/// A place in the game whose rule is not built yet: it says so once in the log and counts how often it was reached.
class PendingPlace
{
public:
    PendingPlace(const char* what, const char* file, int line);
    void Reached()
    {
        if (_count++ == 0)
            Announce();
    }

    /// What was reached since the start, and how often.
    static std::map<std::string, std::int64_t> Counts();

private:
    void Announce() const;

    const char* _what;
    const char* _file;
    int _line;
    std::int64_t _count = 0;
    PendingPlace* _next;
};
}

/// Marks an operation that answers neutrally until its rule is built. `what` names what is missing.
#define PENDING(what)                                                                                                  \
    do                                                                                                                 \
    {                                                                                                                  \
        static ::engine::PendingPlace pendingPlace(what, __FILE__, __LINE__);                                          \
        pendingPlace.Reached();                                                                                        \
    } while (false)
