#include "engine/ui/layout/binder.h"

#include "engine/core/class_name.h"
#include "engine/ui/layout/actions.h"

#include <fmt/format.h>

namespace engine
{
void Binder::On(const std::string& name, std::function<void()> action)
{
    On(name, [action = std::move(action)](int) { action(); });
}

void Binder::On(const std::string& name, std::function<void(int)> action)
{
    Actions* actions = _root.Get<Actions>();
    (actions ? *actions : _root.Add<Actions>()).Set(name, std::move(action));
}

void Binder::Refuse(std::string_view id, const std::type_info& wanted) const
{
    const Description& element = _values.Element();
    const std::string* className = element.values.Find("class");
    element.Refuse(fmt::format("{} needs an element with the id \"{}\"{}", className ? *className : element.kind, id,
                               Styled::Find(_root, id) ? ", and what has that id is no " + ClassName(wanted) : ""));
}
}
