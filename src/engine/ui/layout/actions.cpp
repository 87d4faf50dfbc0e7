#include "engine/ui/layout/actions.h"

namespace engine
{
const std::function<void(int)>* Actions::Find(const std::string& name) const
{
    const auto found = _actions.find(name);
    return found == _actions.end() ? nullptr : &found->second;
}

const std::function<void(int)>* Actions::FindAbove(const Node& node, const std::string& name)
{
    for (const Node* at = &node; at; at = at->Parent())
        if (const Actions* actions = at->Get<Actions>())
            if (const auto* action = actions->Find(name))
                return action;
    return nullptr;
}
}
