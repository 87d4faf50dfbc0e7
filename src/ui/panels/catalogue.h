#pragma once

#include "engine/core/class_name.h"
#include "engine/core/enum_names.h"
#include "engine/ui/layout/layout.h"
#include "show/cue.h"
#include "show/start.h"
#include "ui/panels/panel_manager.h"

#include <deque>
#include <map>

/// The scenes in which a screen stands.
class Scenes
{
public:
    constexpr Scenes(SceneID scene) : _bits(Bit(scene)) {}
    constexpr Scenes(std::initializer_list<SceneID> scenes)
    {
        for (const SceneID scene : scenes)
            _bits |= Bit(scene);
    }
    constexpr Scenes And(SceneID scene) const
    {
        Scenes more = scene;
        more._bits |= _bits;
        return more;
    }
    constexpr bool Has(SceneID scene) const { return _bits & Bit(scene); }

private:
    static constexpr unsigned Bit(SceneID scene) { return 1u << static_cast<int>(scene); }
    unsigned _bits = 0;
};

/// No player comes here: the empty scene in which the tools show the kit and the like.
inline constexpr SceneID kWorkshop = SceneID::None;
inline constexpr Scenes kEveryScene = {SceneID::Startup, SceneID::UserCreation,   SceneID::Hub, SceneID::MatchDay,
                                       SceneID::Stadium, SceneID::EditorAndComps, kWorkshop};

/// One way in which `--screen` shows a screen.
struct ScreenSetUp
{
    std::string name;   // empty for the usual one
    std::string career; // as a script names it; empty for the one that suits the scene
    std::function<void()> before;
    std::function<void(BasePanel&)> prepare;
    std::vector<std::string> then;
};

struct ScreenRow
{
    std::string area, name; // its layout is data/screens/AREA/NAME.xml
    std::type_index type;
    Layer layer;
    Scenes scenes;
    bool builtAtStart = false, first = false, backdrop = true;
    std::vector<ScreenSetUp> setUps = std::vector<ScreenSetUp>(1);
    std::string layout = {}; // instead of the file
    /// What prepares it for a member of its enumeration, by name; nothing for another name.
    std::function<std::function<void(BasePanel&)>(const std::string& member)> prepareFor = {};

    BasePanel& BuildBelow(engine::Node& parent) const;
};

/// What else can be said of a screen in its line of the catalogue.
template <class T>
class ScreenLine
{
public:
    explicit ScreenLine(ScreenRow& row) : _row(row) {}

    /// Its scenes open with it.
    ScreenLine& First() { return Set(_row.first, true).BuiltAtStart(); }
    /// It has to hear events before anybody has opened it.
    ScreenLine& BuiltAtStart() { return Set(_row.builtAtStart, true); }
    ScreenLine& WithoutBackdrop() { return Set(_row.backdrop, false); }
    ScreenLine& LaidOutAs(std::string xml) { return Set(_row.layout, std::move(xml)); }

    /// Gives it a subject. It is brought in afterwards, if that hasn't done it.
    ScreenLine& SetUp(std::function<void(T&)> prepare)
    {
        return Set(Last().prepare, [prepare](BasePanel& panel) { prepare(static_cast<T&>(panel)); });
    }
    /// Begins another set-up, NAME:VARIANT, which is like the usual one in all that isn't said after this.
    ScreenLine& Variant(std::string name)
    {
        _row.setUps.push_back(ScreenSetUp(_row.setUps.front()));
        return Set(Last().name, std::move(name));
    }
    /// A set-up for each member of an enumeration, NAME:MEMBER. They are shown when asked for, and not among `all`.
    template <engine::Enumeration Enum>
    ScreenLine& ForEach(std::function<void(T&, Enum)> prepare)
    {
        return Set(_row.prepareFor, [prepare](const std::string& name) -> std::function<void(BasePanel&)> {
            const std::optional<Enum> member = engine::FromName<Enum>(name);
            if (!member)
                return nullptr;
            return [prepare, member](BasePanel& panel) { prepare(static_cast<T&>(panel), *member); };
        });
    }
    /// "director", "jobless", "manager 2027-05-20" ...
    ScreenLine& From(std::string career) { return Set(Last().career, std::move(career)); }
    /// Arranges the world before the scene is loaded.
    ScreenLine& Before(std::function<void()> arrange) { return Set(Last().before, std::move(arrange)); }
    /// A line of a script, played once it is open: "tap #contract", "wait 3".
    ScreenLine& Then(std::string command)
    {
        Last().then.push_back(std::move(command));
        return *this;
    }

private:
    ScreenSetUp& Last() { return _row.setUps.back(); }
    template <class Field, class Value>
    ScreenLine& Set(Field& field, Value&& value)
    {
        field = std::forward<Value>(value);
        return *this;
    }

    ScreenRow& _row;
};

/// All screens of the game. Each area enters its own, in its catalogue.cpp:
///
///     static void ListPlayers(Catalogue& area) { area.Screen<PlayerInfo_Panel>(Layer::Overlay, SceneID::Hub); }
///     static const Catalogue::Entry kPlayers("players", ListPlayers);
class Catalogue
{
public:
    struct Entry
    {
        Entry(const char* area, void (*list)(Catalogue&));
    };
    using SetUpStep = std::function<void(const std::string& argument)>;

    /// Asks every area for its list. No scene may stand meanwhile.
    static void Gather();
    static const std::deque<ScreenRow>& Rows();
    /// Runs a step that some area has entered. An unknown name is refused with a list of those that there are.
    static void Do(const std::string& step, const std::string& argument = {});

    explicit Catalogue(std::string area) : _area(std::move(area)) {}

    /// It is named after its class, unless the class serves several screens.
    template <std::derived_from<BasePanel> T>
    ScreenLine<T> Screen(Layer layer, Scenes scenes)
    {
        return Screen<T>(engine::ClassName(typeid(T)), layer, scenes);
    }
    template <std::derived_from<BasePanel> T>
    ScreenLine<T> Screen(std::string name, Layer layer, Scenes scenes)
    {
        Widget<T>();
        return ScreenLine<T>(Add(std::move(name), typeid(T), layer, scenes));
    }
    /// A class that layouts name: class="PlayerRow", or <player-row/> when it is given that name.
    template <std::derived_from<engine::Component> C>
    void Widget(const std::string& name = engine::ClassName(typeid(C)))
    {
        engine::Layout::AddClass<C>(name);
    }

    /// The cue calls this member of the screen. In a scene without the screen it does nothing.
    template <class Result, class... Arguments, class Member, std::derived_from<BasePanel> T>
    void Answer(Cue<Result(Arguments...)>& cue, Member T::*member)
    {
        Answer<T>(cue, std::mem_fn(member));
    }
    /// The same with a function that takes the screen before the cue's arguments.
    template <std::derived_from<BasePanel> T, class Result, class... Arguments, class Function>
    void Answer(Cue<Result(Arguments...)>& cue, Function answer, const std::string& screenName = {})
    {
        cue.Answer([answer, screenName](Arguments... arguments) {
            if (T* screen = PanelManager::Get<T>(screenName))
                return static_cast<Result>(answer(*screen, std::forward<Arguments>(arguments)...));
            engine::Log::Info("{} does not exist in this scene", engine::ClassName(typeid(T)));
            return Result();
        });
    }
    /// The cue only brings the screen in.
    template <std::derived_from<BasePanel> T>
    void Answer(Cue<void()>& cue, const std::string& screenName = {})
    {
        cue.Answer([screenName] { PanelManager::Open<T>(screenName); });
    }

    /// For scripts: `do NAME ARGUMENT` brings about what would take long to reach by playing.
    void Step(const std::string& name, SetUpStep step);

private:
    ScreenRow& Add(std::string name, std::type_index type, Layer layer, Scenes scenes);
    std::string _area;
};
