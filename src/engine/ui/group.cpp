#include "engine/ui/group.h"

#include "engine/ui/controls/control.h"
#include "engine/ui/painting/painter.h"

namespace engine
{
void Group::SetUsable(bool usable)
{
    if (usable == _usable)
        return;
    _usable = usable;
    TellControls();
}

void Group::SetIgnoresAbove(bool ignores)
{
    if (ignores == _ignoresAbove)
        return;
    _ignoresAbove = ignores;
    TellControls();
}

void Group::TellControls()
{
    for (Control* control : GetNode().GetAllBelow<Control>())
        control->GroupChanged();
}

bool Group::LetsUse(const Node& node)
{
    for (const Node* at = &node; at; at = at->Parent())
        if (const Group* group = at->Get<Group>(); group && group->IsEnabled())
        {
            if (!group->_usable)
                return false;
            if (group->_ignoresAbove)
                return true;
        }
    return true;
}

void Group::Prepare(Painter& painter) const { painter.Fade(_alpha, _ignoresAbove); }
}
