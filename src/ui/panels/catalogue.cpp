#include "ui/panels/catalogue.h"

#include "engine/ui/layout/actions.h"

#include <fmt/ranges.h>

namespace
{
struct Lists
{
    std::multimap<std::string, void (*)(Catalogue&)> areas;
    std::deque<ScreenRow> rows;
    std::map<std::string, Catalogue::SetUpStep> steps;
};

Lists& TheLists()
{
    static Lists lists;
    return lists;
}
}

BasePanel& ScreenRow::BuildBelow(engine::Node& parent) const
{
    using engine::Layout;
    if (type == typeid(BasePanel)) // its layout need not name it, and then isn't bound to it
    {
        auto& actions = parent.Add<engine::Actions>();
        actions.Set("Back", [&parent](int) { parent.GetBelow<BasePanel>()->GoBack(); });
        actions.Set("Dismiss", [&parent](int) { parent.GetBelow<BasePanel>()->Dismiss(); });
    }
    engine::Node& node =
        layout.empty() ? Layout::Build(area + "/" + name, parent) : Layout::BuildText(layout, parent, name);
    node.SetName(name);
    BasePanel* panel = node.Get<BasePanel>();
    if (!panel && type == typeid(BasePanel))
        panel = &node.Add<BasePanel>();
    if (!panel || type != typeid(*panel))
        throw engine::LayoutError(
            fmt::format("The outermost element of {}/{}.xml has to name the screen's class", area, name));
    return *panel;
}

Catalogue::Entry::Entry(const char* area, void (*list)(Catalogue&)) { TheLists().areas.emplace(area, list); }

void Catalogue::Gather()
{
    TheLists().rows.clear();
    TheLists().steps.clear();
    for (const auto& [name, list] : TheLists().areas)
    {
        Catalogue area(name);
        list(area);
    }
}

const std::deque<ScreenRow>& Catalogue::Rows() { return TheLists().rows; }

ScreenRow& Catalogue::Add(std::string name, std::type_index type, Layer layer, Scenes scenes)
{
    if (std::ranges::count(Rows(), name, &ScreenRow::name) > 0)
        throw std::logic_error("Two screens are named " + name);
    return TheLists().rows.emplace_back(ScreenRow{_area, std::move(name), type, layer, scenes});
}

void Catalogue::Step(const std::string& name, SetUpStep step)
{
    if (!TheLists().steps.emplace(name, std::move(step)).second)
        throw std::logic_error("Two steps are named " + name);
}

void Catalogue::Do(const std::string& step, const std::string& argument)
{
    const auto& steps = TheLists().steps;
    const auto found = steps.find(step);
    if (found == steps.end())
        throw std::invalid_argument(fmt::format("there is no step named \"{}\"; there are: {}", step,
                                                fmt::join(steps | std::views::keys, ", ")));
    found->second(argument);
}
