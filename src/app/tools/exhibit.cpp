/*
 * Finds screens of the catalogue by name and brings one up in a scene where it can stand. Named
 * turns a list of names into exhibits, each a row with one of its set-ups. Open then enters the
 * scene, clears away pop-ups, prepares the panel, brings it in and checks that it is still there a
 * second later. An exhibit points into the catalogue's rows, so these have to stay in place.
 */
#include "app/tools/exhibit.h"

#include "app/tools/hand.h"
#include "ui/scenes/change_scene.h"

#include <sstream>

static std::string ListOfScreens()
{
    std::string list, area;
    // exchange gives the area of the exhibit before, so a heading is written where the area
    // changes. Rows of one area have to stand together, or it is repeated.
    for (const Exhibit& exhibit : Exhibit::Named("all"))
        list +=
            (std::exchange(area, exhibit.row->area) == exhibit.row->area ? " " : "\n  " + area + ": ") + exhibit.Name();
    return list;
}

/// "Screen:member" of a screen that has a set-up for each member of an enumeration.
static std::optional<Exhibit> ForMember(const std::string& name)
{
    for (const ScreenRow& row : Catalogue::Rows())
        if (row.prepareFor && name.starts_with(row.name + ":"))
        {
            // The row's first set-up serves as the pattern, so there must be one. A member that
            // prepareFor doesn't know gives an empty function, and the search goes on.
            ScreenSetUp setUp = row.setUps.front();
            setUp.name = name.substr(row.name.size() + 1);
            setUp.prepare = row.prepareFor(setUp.name);
            if (setUp.prepare)
                return Exhibit{&row, std::move(setUp)};
        }
    return std::nullopt;
}

std::vector<Exhibit> Exhibit::Named(const std::string& names)
{
    std::vector<Exhibit> chosen;
    // With the added comma an empty string still yields one name, which is then refused, instead
    // of an empty result. Callers may thus take the front of what a name gives.
    std::istringstream list(names + ",");
    for (std::string name; std::getline(list, name, ',');)
    {
        const std::size_t before = chosen.size();
        // An area can be named by its leading parts: "club" and "club/staff" both find
        // "club/staff", but "cl" doesn't, because of the slash.
        for (const ScreenRow& row : Catalogue::Rows())
            for (const ScreenSetUp& setUp : row.setUps)
                if (const Exhibit exhibit{&row, setUp}; name == "all" || name == row.name || name == exhibit.Name() ||
                                                        name == row.area + "/" ||
                                                        (row.area + "/").starts_with(name + "/"))
                    chosen.push_back(exhibit);
        // "all" may find nothing without an error. The error's text calls ListOfScreens, which
        // asks for "all", and would otherwise call itself without end.
        if (chosen.size() > before || name == "all")
            continue;
        if (const std::optional<Exhibit> exhibit = ForMember(name))
            chosen.push_back(*exhibit);
        else
            throw std::invalid_argument(
                fmt::format("There is no screen named \"{}\". There are:{}", name, ListOfScreens()));
    }
    return chosen;
}

std::string Exhibit::Name() const { return setUp.name.empty() ? row->name : row->name + ":" + setUp.name; }

SceneID Exhibit::Scene() const
{
    // The order is a preference: a screen that belongs to several scenes is shown in the first of
    // them here.
    for (const SceneID scene : {SceneID::Hub, SceneID::MatchDay, SceneID::Stadium, SceneID::EditorAndComps,
                                SceneID::UserCreation, SceneID::Startup, SceneID::Loading})
        if (row->scenes.Has(scene))
            return scene;
    return kWorkshop;
}

std::string Exhibit::CareerFor(const std::string& role) const
{
    if (!setUp.career.empty())
        return setUp.career;
    return Scene() == SceneID::Startup ? "none" : Scene() == SceneID::UserCreation ? "new" : role;
}

// A scene may greet the user with pop-ups of its own: they are sent away.
void Exhibit::EnterScene() const
{
    // Twenty rounds of half a second: after ten seconds it goes on even if pop-ups are left.
    constexpr int kMostRounds = 20;
    if (setUp.before)
        setUp.before();
    ChangeScene::GoToScene(Scene());
    // The exhibit may be a pop-up itself and mustn't be sent away.
    const auto isInTheWay = [this](const BasePanel* panel) {
        return panel->GetParentGroup()->isPopupGroup && panel->GetNode().Name() != row->name;
    };
    for (int round = 0; round < kMostRounds; ++round)
    {
        Hand::Wait(0.5);
        const std::vector<BasePanel*> shown = PanelManager::Instance()->ShownPanels();
        if (std::ranges::none_of(shown, isInTheWay))
            return;
        for (BasePanel* panel : shown | std::views::filter(isInTheWay))
            panel->Dismiss();
    }
}

BasePanel& Exhibit::BringIn() const
{
    BasePanel* panel = PanelManager::GetPanelByName(row->name);
    if (!panel)
        throw std::runtime_error("the scene of " + row->name + " has not stayed");
    // Has to come before BringIn, so that the panel appears with its content already set.
    if (setUp.prepare)
        setUp.prepare(*panel);
    panel->BringIn();
    return *panel;
}

void Exhibit::Open() const
{
    constexpr double kSecondsToArrive = 1;
    EnterScene();
    // The panel may go away during the wait, so it is held by a Ref and tested again before use.
    const engine::Ref<BasePanel> panel = BringIn();
    Hand::Wait(kSecondsToArrive);
    if (!panel || !panel->IsShown())
        throw std::runtime_error(row->name + " has left by itself");
}
