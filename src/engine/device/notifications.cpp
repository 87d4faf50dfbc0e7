/*
 * Keeps the registered channel ids and the scheduled notes in memory: Schedule throws for a note
 * whose channel was not registered first, and CancelAll drops the notes but leaves the channels
 * registered.
 */
#include "engine/device/notifications.h"

#include <set>
#include <stdexcept>

namespace engine
{
namespace
{
std::set<std::string> s_channels;
std::vector<Notifications::Note> s_notes;
}

void Notifications::Register(const Channel& channel) { s_channels.insert(channel.id); }

void Notifications::Schedule(Note note)
{
    if (!s_channels.contains(note.channel))
        throw std::invalid_argument("There is no channel for notifications named \"" + note.channel + "\"");
    s_notes.push_back(std::move(note));
}

void Notifications::CancelAll() { s_notes.clear(); }
const std::vector<Notifications::Note>& Notifications::Scheduled() { return s_notes; }
}
