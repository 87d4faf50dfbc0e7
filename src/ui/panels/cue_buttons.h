#pragma once

#include "engine/ui/layout/binder.h"
#include "show/cue.h"

#include <source_location>

/// Switches off the controls that have this action, for good, and counts it among what isn't built yet.
void SwitchOffUnanswered(engine::Binder& layout, const std::string& action, const std::source_location& place);

/// Like `layout.On`, for a control that leads to another area's screen. While nobody answers the cue, it is off.
///
///     OnCue(layout, "Profile", Show::PlayerProfile, [this] { Show::PlayerProfile(_player); });
template <class Signature, class Action>
void OnCue(engine::Binder& layout, const std::string& name, const Cue<Signature>& cue, Action action,
           const std::source_location& place = std::source_location::current())
{
    if (cue.IsAnswered())
        layout.On(name, std::move(action));
    else
        SwitchOffUnanswered(layout, name, place);
}

///     OnCue(layout, "Fixtures", Show::Fixtures);
inline void OnCue(engine::Binder& layout, const std::string& name, const Cue<void()>& cue,
                  const std::source_location& place = std::source_location::current())
{
    OnCue(
        layout, name, cue, [&cue] { cue(); }, place);
}
