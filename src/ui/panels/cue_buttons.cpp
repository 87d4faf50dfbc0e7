#include "ui/panels/cue_buttons.h"

#include "engine/core/pending.h"
#include "engine/ui/controls/control.h"
#include "engine/ui/group.h"

#include <map>

void SwitchOffUnanswered(engine::Binder& layout, const std::string& action, const std::source_location& place)
{
    static std::map<std::string, std::optional<engine::PendingPlace>> s_unanswered;
    auto& [what, pending] = *s_unanswered.try_emplace(fmt::format("the screen behind \"{}\"", action)).first;
    if (!pending)
        pending.emplace(what.c_str(), place.file_name(), static_cast<int>(place.line()));
    pending->Reached();

    layout.On(action, [] {});
    for (engine::Control* control : layout.Root().GetAllBelow<engine::Control>())
        if (control->GetAction().name == action)
        {
            control->SetUsable(false);
            control->GetNode().Add<engine::Group>().SetUsable(false); // the screen may set the control usable again
        }
}
