#include "engine/ui/layout/binder.h"

#include "engine/ui/layout/actions.h"

#include <cstdlib>
#include <cxxabi.h>
#include <fmt/format.h>

namespace engine
{
static std::string ClassName(const std::type_info& type)
{
    int status = 0;
    char* name = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
    std::string readable = name ? name : type.name();
    std::free(name);
    return readable.substr(readable.rfind(':') + 1);
}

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
                               _root.Find(id) ? ", and what has that id is no " + ClassName(wanted) : ""));
}
}
