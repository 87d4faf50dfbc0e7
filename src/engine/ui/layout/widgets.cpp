/*
 * Expands widgets: elements whose kind is the name of a widget file are swapped for the filled-in
 * contents of that file. Load parses the files into one shared table and PutIn walks a layout
 * against it, so Load has to come first. For each use, the attributes are split into settings,
 * which fill the $names, and the rest, which go to the widget's root, while the children go into
 * the slots. The result is looked at again, as its root and parts may be widgets themselves.
 */
#include "engine/ui/layout/widgets.h"

#include "engine/ui/layout/layout_values.h"

#include <algorithm>
#include <fmt/format.h>
#include <map>

namespace engine
{
namespace
{
constexpr int kMostWidgetsInOneAnother = 16;

struct WidgetFiles
{
    Files::Path folder;
    std::map<Files::Path, std::string> texts;
    // A Use holds a plain reference into these descriptions, so the table must not be replaced
    // while a layout is being expanded.
    std::map<std::string, std::shared_ptr<const Description>, std::less<>> byName;
    // Counted up before it is handed out, so numbers start at 1 and a partOf of 0 can mean that no
    // widget made the element.
    int uses = 0;
};

WidgetFiles& TheWidgets()
{
    static WidgetFiles widgets;
    return widgets;
}

std::map<Files::Path, std::string> ReadWidgetTexts(const Files::Path& folder)
{
    std::map<Files::Path, std::string> texts;
    if (Files::FolderExists(folder))
        for (const Files::Path& file : Files::ListBelow(folder))
            if (file.extension() == ".xml")
                texts[file] = Files::ReadText(file);
    return texts;
}

// One use of a widget: fills the file's $names with the attributes of the use and its slots with the children.
class Use
{
public:
    Use(const Description& widget, Description use)
        : _widget(widget), _use(std::move(use)), _settings(widget.values), _number(++TheWidgets().uses)
    {
        // Later ones overwrite earlier ones: the widget's defaults, then the layers beneath from
        // first to last, then the use's own attributes.
        for (Attributes& layer : _use.beneath)
            TakeSettings(layer);
        TakeSettings(_use.values);
        NoteSlots(widget);
    }

    Description Result()
    {
        std::vector<Description> roots;
        // The first part that yields an element becomes the root, so parts with opposite
        // conditions can offer a choice of roots.
        for (const Description& part : _widget.parts)
            if (roots.empty())
                Fill(part, roots, true);
        if (roots.empty())
            _widget.Refuse("a widget holds one element with everything else inside it");
        Description root = std::move(roots.front());
        if (!_hasSlotForTheRest)
            Give(nullptr, root.parts);
        root.beneath = std::move(_use.beneath);
        // The attributes of the widget's root become the lowest layer and those left over from the
        // use take their place, so what the use says wins.
        root.beneath.insert(root.beneath.begin(), std::exchange(root.values, std::move(_use.values)));
        root.widgets = std::move(_use.widgets);
        root.widgets.push_back(_number);
        // When the root of a widget is a widget too, this runs again on the result; the name from
        // the first round is kept.
        root.widgetName = _use.widgetName.empty() ? _use.kind : _use.widgetName;
        root.partOf = _use.partOf;
        root.file = _use.file;
        root.line = _use.line;
        return root;
    }

private:
    // Without a dot, npos + 1 wraps to 0 and the whole name is returned; "wide.gap" gives "gap".
    static std::string_view PlainName(std::string_view name) { return name.substr(name.rfind('.') + 1); }

    void TakeSettings(Attributes& layer)
    {
        for (const std::string& name : layer.Keys())
            if (_widget.values.Contains(std::string(PlainName(name))))
            {
                _settings[name] = std::move(layer[name]);
                layer.Remove(name);
            }
    }

    // The taken kinds are gathered before anything is filled, since a slot for the rest may stand
    // ahead of the slot that takes them.
    void NoteSlots(const Description& element)
    {
        if (const std::string* takes = element.kind == "slot" ? element.values.Find("takes") : nullptr)
            std::ranges::copy(WordsOf(*takes), std::back_inserter(_takenKinds));
        else if (element.kind == "slot")
            _hasSlotForTheRest = true;
        for (const Description& part : element.parts)
            NoteSlots(part);
    }

    // One of the names is a setting that says something, or the kind of a child.
    bool IsGiven(const std::string& names) const
    {
        return std::ranges::any_of(WordsOf(names), [&](std::string_view name) {
            // A setting decides alone, even when it is empty or "no"; children are asked only
            // about names that aren't settings.
            if (const std::string* setting = _settings.Find(std::string(name)))
                return !setting->empty() && *setting != "no";
            return std::ranges::find(_use.parts, name, &Description::kind) != _use.parts.end();
        });
    }

    // A setting that was given for a kind of screen makes the attribute one for that kind of screen.
    void FillAttribute(const Description& element, const Attributes::Entry& attribute, Attributes& into) const
    {
        const auto& [name, value] = attribute;
        const std::size_t from = value.find('$');
        if (from == value.npos)
            return into.push_back(attribute);
        // A name that ends the value gives npos, which is cut to the size so that the substr(to)
        // below yields an empty rest instead of throwing.
        const std::size_t to = std::min(value.find_first_not_of("abcdefghijklmnopqrstuvwxyz-", from + 1), value.size());
        const std::string wanted = value.substr(from + 1, to - from - 1);
        if (!_settings.Contains(wanted))
            element.Refuse(fmt::format("<widget> doesn't name ${}", wanted));
        // The prefix of the setting moves to the attribute: with wide.gap="8", pad="$gap 4"
        // becomes wide.pad="8 4". An empty setting leaves the attribute out altogether.
        for (const auto& [setting, given] : _settings)
            if (PlainName(setting) == wanted && !given.empty())
                into[setting.substr(0, setting.size() - wanted.size()) + name] =
                    value.substr(0, from) + given + value.substr(to);
    }

    void Fill(const Description& element, std::vector<Description>& into, bool isPart)
    {
        const std::string *needs = element.values.Find("if"), *shuns = element.values.Find("unless");
        if ((needs && !IsGiven(*needs)) || (shuns && IsGiven(*shuns)))
            return;
        if (element.kind == "slot")
        {
            // What stands inside the slot is only a fallback for when no child of the use fits it.
            if (!Give(&element, into))
                for (const Description& part : element.parts)
                    Fill(part, into, isPart);
            return;
        }
        Description filled;
        filled.kind = element.kind;
        filled.file = element.file;
        filled.line = element.line;
        filled.partOf = isPart ? _number : 0;
        for (const auto& attribute : element.values)
            if (attribute.first != "if" && attribute.first != "unless")
                FillAttribute(element, attribute, filled.values);
        // Prefixed with the kind of the use, so "title" within a list-row becomes
        // "list-row.title".
        if (std::string* id = isPart ? filled.values.Find("id") : nullptr)
            *id = _use.kind + "." + *id;
        // What lies inside a template doesn't count as part of the widget: its ids stay as written
        // and its partOf is 0.
        for (const Description& part : element.parts)
            Fill(part, filled.parts, isPart && element.kind != "template");
        into.push_back(std::move(filled));
    }

    // A second element for a child, such as the heading of a column: it has only the attributes named, and is a part.
    void CutDown(Description& copy, const std::string& attributes) const
    {
        const std::vector<std::string_view> kept = WordsOf(attributes);
        // With as="heading", a child with the id "name" in a table gets "table.name-heading",
        // which keeps it apart from the child itself. This relies on Give having changed the kind
        // already.
        for (const std::string& name : copy.values.Keys())
            if (name == "id")
                copy.values[name] = _use.kind + "." + copy.values[name] + "-" + copy.kind;
            else if (std::ranges::count(kept, PlainName(name)) == 0)
                copy.values.Remove(name);
        copy.parts.clear();
        copy.partOf = _number;
    }
    bool Give(const Description* slot, std::vector<Description>& into) const
    {
        const std::string* takes = slot ? slot->values.Find("takes") : nullptr;
        const std::string* as = slot ? slot->values.Find("as") : nullptr;
        const std::string* with = slot ? slot->values.Find("with") : nullptr;
        const std::vector<std::string_view> kinds = takes ? WordsOf(*takes) : _takenKinds;
        const std::size_t before = into.size();
        for (const Description& child : _use.parts)
        {
            // A slot with takes wants the kinds in the list; one without, or no slot at all, wants
            // those that no other slot takes. Children are copied, as several slots may take the
            // same one.
            if ((std::ranges::find(kinds, child.kind) != kinds.end()) != (takes != nullptr))
                continue;
            into.push_back(child);
            if (as)
                into.back().kind = *as;
            if (with)
                CutDown(into.back(), *with);
        }
        return into.size() > before;
    }

    const Description& _widget;
    Description _use;
    Attributes _settings;
    int _number;
    std::vector<std::string_view> _takenKinds;
    bool _hasSlotForTheRest = false;
};

// A widget may bear the name of the element that is its root, as the button does.
void PutWidgetsInto(Description& element, int depth)
{
    const auto& known = TheWidgets().byName;
    // Stops when the root has the same kind as the widget just put in, so a button file may hold a
    // <button>. Files that lead to each other in a circle get past this and are caught by the
    // depth.
    for (std::string done; element.kind != done && known.contains(element.kind);)
    {
        if (++depth > kMostWidgetsInOneAnother)
            element.Refuse(fmt::format("the widget <{}> holds itself", element.kind));
        done = element.kind;
        element = Use(*known.at(done), std::move(element)).Result();
    }
    // Parts from a widget's file carry the depth on, while children written in the layout start at
    // 0, so deep but finite layouts aren't refused. The options of a dropdown are left as they
    // are.
    for (Description& part : element.parts)
        if (element.kind != "dropdown" || part.kind != "option")
            PutWidgetsInto(part, part.partOf ? depth : 0);
}
}

void Widgets::Load(const Files::Path& folder)
{
    WidgetFiles& widgets = TheWidgets();
    widgets.folder = folder;
    // Kept even if a file is refused below, so WereSaved stays false until the files change again.
    // The table itself is swapped only after all have parsed.
    widgets.texts = ReadWidgetTexts(folder);
    decltype(widgets.byName) byName;
    for (const auto& [file, text] : widgets.texts)
    {
        const auto widget = Description::Parse(text, file.string());
        if (widget->kind != "widget")
            widget->Refuse("the file of a widget begins with <widget>");
        // The name is the stem without its folder, so files of the same stem in different folders
        // clash.
        if (!byName.emplace(file.stem().string(), widget).second)
            widget->Refuse("there is a widget of this name already");
    }
    widgets.byName = std::move(byName);
}

// Reads all the files again and compares their contents, so added and removed files count too, but
// saving the same text doesn't.
bool Widgets::WereSaved() { return ReadWidgetTexts(TheWidgets().folder) != TheWidgets().texts; }

std::shared_ptr<const Description> Widgets::PutIn(Description layout)
{
    PutWidgetsInto(layout, 0);
    return std::make_shared<const Description>(std::move(layout));
}
}
