#pragma once

#include "engine/scene/node.h"

#include <functional>
#include <map>

namespace engine
{
/// What the controls of a layout may ask of the class that the layout belongs to, by name.
class Actions : public Component
{
public:
    void Set(const std::string& name, std::function<void(int)> action) { _actions[name] = std::move(action); }
    const std::function<void(int)>* Find(const std::string& name) const;
    /// The nearest at or above a node; none when nobody there knows the name.
    static const std::function<void(int)>* FindAbove(const Node& node, const std::string& name);

private:
    std::map<std::string, std::function<void(int)>> _actions;
};
}
