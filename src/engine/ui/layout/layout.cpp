/*
 * Builds layouts from files and builds them again when the files change. Layout::Build takes the
 * text that ReadAll kept or else reads the file, sends it through Description::Parse and
 * Widgets::PutIn to a LayoutBuilder, and marks the built root with an Origin. Layout::Refresh goes
 * through these marks and compares their text with the file. Classes, marks and kept texts share
 * one State, and a class must be added before a layout that names it is built.
 */
#include "engine/ui/layout/layout.h"

#include "engine/core/log.h"
#include "engine/ui/layout/layout_builder.h"
#include "engine/ui/layout/theme.h"
#include "engine/ui/layout/widgets.h"

#include <map>

namespace engine
{
namespace
{
// Remembers on the root of a layout which file it came from.
class Origin : public Component
{
public:
    Origin(Files::Path file, std::string text) : file(std::move(file)), text(std::move(text)) {}

    Files::Path file;
    std::string text;
};

struct State
{
    std::map<std::string, std::function<std::unique_ptr<Component>()>> classes;
    std::vector<Ref<Origin>> built;
    std::map<Files::Path, std::string> kept;
};

State& TheState()
{
    static State state;
    return state;
}

// Builds a description where nothing of it is ever switched on. Throws when something is wrong with it.
void Try(const std::shared_ptr<const Description>& whole, Node& parent)
{
    // The trial hangs below the real parent, so that actions which the layout expects above it are
    // found. The guard destroys it whether or not Build throws.
    Node& trial = parent.AddChild("trial");
    trial.SetOn(false);
    const auto end = [](Node* node) { node->DestroyNow(); };
    const std::unique_ptr<Node, decltype(end)> guard(&trial, end);
    LayoutBuilder(whole).Build(trial);
}

// The node itself stays, with the classes it carries: others know them.
void BuildAnew(Node& node, const std::shared_ptr<const Description>& whole)
{
    // Rebuild switches the node on or off as the file says, so the state it had on the screen is
    // put back afterwards.
    const bool wasOn = node.IsOn();
    while (!node.Children().empty())
        node.Children().back()->DestroyNow();
    LayoutBuilder(whole).Rebuild(node);
    node.SetOn(wasOn);
}

void RefreshOne(Origin& origin, bool themeChanged)
{
    std::string text = Files::ReadText(origin.file);
    if (text == origin.text && !themeChanged)
        return;
    // Stored before parsing, so a wrong file fails once and not at each Refresh, until its text or
    // the theme changes.
    origin.text = std::move(text);
    const auto whole = Widgets::PutIn(*Description::Parse(origin.text, origin.file.string()));
    Node& node = origin.GetNode();
    // Has to come before BuildAnew, which starts by destroying the children and couldn't go back
    // after a throw.
    Try(whole, *node.Parent());
    BuildAnew(node, whole);
    Log::Info("{} is shown as it is now", origin.file.string());
}
}

Node& Layout::Build(const std::string& name, Node& parent)
{
    const Files::Path file = Files::ShippedFolder() / "screens" / (name + ".xml");
    const auto kept = TheState().kept.find(file);
    // A kept text may be older than the file; the next Refresh sees the difference and builds the
    // layout anew.
    std::string text = kept != TheState().kept.end() ? kept->second : Files::ReadText(file);
    Node& built = BuildText(text, parent, file.string());
    TheState().built.push_back(built.Add<Origin>(file, std::move(text)));
    return built;
}

Node& Layout::BuildText(std::string_view xml, Node& parent, const std::string& file)
{
    return LayoutBuilder(Widgets::PutIn(*Description::Parse(xml, file))).Build(parent);
}

void Layout::ReadAll()
{
    for (const Files::Path& file : Files::ListBelow(Files::ShippedFolder() / "screens"))
        TheState().kept[file] = Files::ReadText(file);
}

void Layout::AddClass(const std::string& name, Maker maker) { TheState().classes[name] = std::move(maker); }

const Layout::Maker* Layout::FindClass(const std::string& name)
{
    const auto found = TheState().classes.find(name);
    return found == TheState().classes.end() ? nullptr : &found->second;
}

void Layout::Refresh()
{
    bool themeChanged = false;
    Guard(std::source_location::current(), [&] { themeChanged = Theme::Refresh(); });
    auto& built = TheState().built;
    std::erase_if(built, [](const Ref<Origin>& origin) { return !origin; });
    // Goes through a copy, since a rebuild runs code of the bound classes, which may build or
    // destroy layouts and so change the list. That is also why each Ref is tested again.
    for (const Ref<Origin>& origin : std::vector(built))
        if (origin)
            Guard(std::source_location::current(), [&] { RefreshOne(*origin, themeChanged); });
}
}
