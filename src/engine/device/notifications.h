#pragma once

#include "engine/core/date.h"

#include <string>
#include <vector>

namespace engine
{
/// Lines that the device shows at a set time while the game isn't running. No desktop does that: there they are only
/// listed, until the game ends.
class Notifications
{
public:
    struct Channel
    {
        std::string id, name, description;
        int importance = 0;
    };
    struct Note
    {
        std::string channel, title, text;
        DateTime fireTime; // on the device's clock
    };

    /// A device that wants the user's permission asks him here. His refusal stops nothing.
    static void Register(const Channel& channel);
    /// Its channel must have been registered.
    static void Schedule(Note note);
    static void CancelAll();
    static const std::vector<Note>& Scheduled();
};
}
