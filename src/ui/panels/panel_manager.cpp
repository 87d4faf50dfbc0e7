#include "ui/panels/panel_manager.h"

#include "calendar/game_controller.h"
#include "engine/text/text_util.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/control.h"
#include "engine/ui/group.h"
#include "engine/ui/keyboard.h"
#include "ui/panels/catalogue.h"
#include "ui/panels/transition.h"
#include "ui/panels/ui_manager.h"

#include <glm/geometric.hpp>

#include <utility>

using engine::Node;

static engine::Ref<PanelManager> s_panelManager;

/// As large as its parent, and drawn or not as a whole.
static Node& AddSheet(Node& parent, std::string name)
{
    return parent.AddChild(std::move(name), [](Node& sheet) {
        sheet.Add<engine::Rect>().Fill();
        sheet.Add<engine::Canvas>();
    });
}

PanelManager* PanelManager::Instance() { return s_panelManager; }

void PanelManager::Make(Node& root, SceneID scene)
{
    root.AddChild("Interface", [&](Node& node) {
        node.Add<engine::Rect>();
        node.Add<engine::Canvas>();
        node.Add<engine::Group>();
        node.Add<UIManager>();
        auto& panels = node.Add<PanelManager>();
        panels._scene = scene;

        for (int layer = 0; layer < static_cast<int>(Layer::Count); ++layer)
        {
            const LayerRules& rules = LayerRules::Of(static_cast<Layer>(layer));
            if (rules.pile == static_cast<Layer>(layer))
                panels._piles[layer] = &AddSheet(node, std::string(rules.groupID));
        }
        for (const ScreenRow& row : Catalogue::Rows())
            if (row.scenes.Has(scene))
                panels.AddPlace(row);
    });
}

void PanelManager::AddPlace(const ScreenRow& row)
{
    const LayerRules& rules = LayerRules::Of(row.layer);
    const std::string id = std::string(rules.groupID) + (rules.pilesUp ? std::to_string(_places.size()) : "");
    PanelGroup* group = GetPanelGroup(id);
    if (!group)
    {
        group = &m_panelGroups.emplace_back();
        group->m_groupID = id;
        group->isPopupGroup = rules.isPopUp;
        group->m_playTransitionSound = rules.sounds;
    }
    _places.push_back({&row, group, static_cast<int>(group->m_panels.size())});
    group->m_panels.emplace_back();
}

void PanelManager::Created()
{
    s_panelManager = this;
    engine::Keyboard::SetScope([] { return Instance() ? Instance()->NodesForKeys() : std::vector<engine::Node*>(); });
    BasePanel::ColourTitleBar();
    _clubChanged = GameController::ClubChanged.Subscribe(BasePanel::ColourTitleBar);
}

void PanelManager::FirstRun()
{
    const auto each = [this](auto work) {
        for (Place& place : _places)
            engine::Guard(std::source_location::current(), [&] { work(place); });
    };
    each([this](Place& place) {
        if (place.row->builtAtStart)
            Build(place);
    });
    each([](Place& place) {
        if (place.row->first && place.panel)
            place.panel->BringIn();
    });
    if (_scene == SceneID::Loading || _scene == SceneID::Restart)
        return;
    BasePanel* nextTransition = nullptr;
    for (const SceneTransitionDelegate& provider : std::exchange(OnSceneLoadTransition, {}))
        nextTransition = provider();
    if (nextTransition)
        nextTransition->BringIn();
}

// Its hooks wait until it has its group, and all up to the first runs are through before anybody uses it.
BasePanel* PanelManager::Build(Place& place)
{
    if (place.holder)
        return place.panel;
    const ScreenRow& row = *place.row;
    const LayerRules& rules = LayerRules::Of(row.layer);
    place.holder = &AddSheet(Pile(row.layer), "holder");
    place.holder->SetOn(false);
    try
    {
        if (rules.dims && row.backdrop)
            place.group->m_background = PanelBackground::Make(*place.holder);
        place.panel = place.group->m_panels[place.index] = row.BuildBelow(*place.holder);
    }
    catch (...)
    {
        std::exchange(place.holder, nullptr)->DestroyNow();
        throw;
    }

    BasePanel& panel = *place.panel;
    place.comesIn = panel.BringInStarted.Subscribe([this, &place] { ComeToFront(place); });
    panel.m_locksInput = panel.m_locksInput && rules.locksInput;
    LayerRules::GiveTransitions(row.layer, panel.Transitions());
    panel.SetParentGroup(place.group, place.index);
    if (panel.IsShown() && place.group->m_background)
        place.group->m_background->Show();
    _built.push_back(&place);
    ComeToFront(place);
    place.holder->SetOn(true);
    place.holder->RunFirstRuns();
    return place.panel;
}

void PanelManager::ComeToFront(Place& place)
{
    place.holder->SetPlace(place.holder->Parent()->Children().size());
    std::erase(_built, &place);
    _built.push_back(&place);
    std::ranges::stable_sort(_built, {}, [](const Place* each) { return LayerRules::Of(each->row->layer).pile; });

    engine::Control* typedInto = engine::Control::Focused();
    if (typedInto && place.panel->IsShown() && place.panel->m_locksInput)
        typedInto->DropFocus();
}

BasePanel* PanelManager::Find(std::type_index type, std::string_view name, bool build)
{
    if (PanelManager* panels = Instance())
        for (Place& place : panels->_places)
            if (place.row->type == type && (name.empty() || place.row->name == name))
                return build ? panels->Build(place) : place.panel.Get();
    return nullptr;
}

BasePanel* PanelManager::GetPanelByName(std::string_view panelName)
{
    PanelManager* panels = Instance();
    if (!panels)
        return nullptr;
    auto& places = panels->_places;
    auto found = std::ranges::find_if(places, [&](const Place& place) { return place.row->name == panelName; });
    if (found == places.end())
        found = std::ranges::find_if(
            places, [&](const Place& place) { return place.row->name.find(panelName) != std::string::npos; });
    return found == places.end() ? nullptr : panels->Build(*found);
}

BasePanel* PanelManager::ShownPage()
{
    const PanelGroup* pages = Instance() ? Instance()->GetPanelGroup(LayerRules::Of(Layer::Main).groupID) : nullptr;
    return pages ? pages->ShownPanel() : nullptr;
}

void PanelManager::Visit(SceneID scene)
{
    const BasePanel* page = ShownPage();
    s_pageBeforeVisit = page ? page->GetNode().Name() : "";
    Show::SceneAfterLoading(scene);
}

/// The hub is built anew, and would begin at home.
void PanelManager::EndVisit()
{
    if (const std::string page = std::exchange(s_pageBeforeVisit, {}); !page.empty())
        OnSceneLoadTransition.push_back([page] { return GetPanelByName(page); });
    Show::SceneAfterLoading(SceneID::Hub);
}

bool PanelManager::IsPopUpActive()
{
    const auto showsPopUp = [](const PanelGroup& group) { return group.isPopupGroup && group.IsPanelActive(); };
    return Instance() && std::ranges::any_of(Instance()->m_panelGroups, showsPopUp);
}

bool PanelManager::IsUserCreationWarningGroup(std::string_view groupID)
{
    return engine::UpperCase(groupID, "en-GB").find("IAP") != std::string::npos;
}

PanelGroup* PanelManager::GetPanelGroup(std::string_view id)
{
    const auto found = std::ranges::find(m_panelGroups, id, &PanelGroup::m_groupID);
    return found == m_panelGroups.end() ? nullptr : &*found;
}

std::vector<BasePanel*> PanelManager::ShownPanels() const
{
    std::vector<BasePanel*> shown;
    for (const Place* place : _built)
        if (place->panel && place->panel->IsShown())
            shown.push_back(place->panel);
    return shown;
}

void PanelManager::DismissOverlays()
{
    if (!Instance())
        return;
    for (const Place* place : std::vector(Instance()->_built))
        if (place->row->layer == Layer::Overlay && place->panel && place->panel->IsShown())
            place->panel->Dismiss();
}

void PanelManager::OpenInFront(const std::function<void()>& open)
{
    struct While // also when it fails
    {
        bool before = std::exchange(s_opensInFront, true);
        ~While() { s_opensInFront = before; }
    } isOpening;
    open();
}

void PanelManager::MakeWayFor(const BasePanel& panel) const
{
    const PanelGroup* group = panel.GetParentGroup();
    if (s_opensInFront && group && group->m_groupID == LayerRules::Of(Layer::Main).groupID)
        DismissOverlays();
}

BasePanel* PanelManager::PanelInFront() const
{
    for (const Place* place : _built | std::views::reverse)
        if (place->row->layer != Layer::Shell && place->row->layer != Layer::Toast && place->panel &&
            place->panel->IsShown())
            return place->panel;
    return nullptr;
}

std::vector<Node*> PanelManager::NodesForKeys() const
{
    const auto offersSomething = [](const Node& panel) {
        return std::ranges::any_of(panel.GetAllBelow<engine::Control>(),
                                   [](const engine::Control* each) { return each->GetRect().IsSeen(); });
    };
    const auto takesKeys = [&](const Place* place) {
        const Layer layer = place->row->layer;
        return place->panel && place->panel->IsShown() && layer != Layer::Shell && layer != Layer::Toast &&
               (layer != Layer::Notice || offersSomething(place->panel->GetNode())); // a notice may only be passing
    };
    const auto front = std::ranges::find_if(_built | std::views::reverse, takesKeys);
    if (front == _built.rend())
        return {};
    std::vector<Node*> nodes{&(*front)->panel->GetNode()};
    for (const Place* place : _built)
        if ((*front)->row->layer == Layer::Main && place->row->layer == Layer::Shell && place->panel->IsShown())
            nodes.push_back(&place->panel->GetNode());
    return nodes;
}

bool PanelManager::IsBuried(const BasePanel& panel) const
{
    bool isCovered = false;
    for (const Place* place : _built | std::views::reverse)
    {
        if (place->panel == &panel)
            return isCovered && panel.IsShown() && LayerRules::Of(place->row->layer).pile == Layer::Overlay;
        isCovered |= place->row->layer == Layer::Overlay && place->group->IsPanelActive();
    }
    return false;
}

bool PanelManager::IsAnyTransitioning() const
{
    return std::ranges::any_of(_built, [](const Place* each) { return each->panel && each->panel->IsTransitioning(); });
}

void PanelManager::LateStep()
{
    FitMainIntoShell();
    HideWhatOverlaysCover();
}

void PanelManager::FitMainIntoShell()
{
    const PanelGroup* shells = GetPanelGroup(LayerRules::Of(Layer::Shell).groupID);
    const BasePanel* shell = shells ? shells->ShownPanel() : nullptr;
    glm::vec2 low(0), high(0);
    if (const Node* gap = shell ? shell->GetNode().Find("main") : nullptr)
    {
        const engine::Rect& inner = *gap->Get<engine::Rect>();
        const engine::Rect& screen = *Component::Get<engine::Rect>();
        const auto onScreen = [&](glm::vec2 corner) { return screen.ToLocal(inner.ToWorld() * glm::vec3(corner, 1)); };
        low = onScreen(inner.LocalBounds().low) - screen.LocalBounds().low;
        high = onScreen(inner.LocalBounds().high) - screen.LocalBounds().high;
    }
    engine::Rect& main = *Pile(Layer::Main).Get<engine::Rect>();
    constexpr float kUnnoticed = 0.01f;
    if (glm::distance(low, main.OffsetLow()) + glm::distance(high, main.OffsetHigh()) > kUnnoticed)
        main.SetOffsets(low, high);
}

void PanelManager::HideWhatOverlaysCover()
{
    bool isCovered = false;
    for (const Place* place : _built | std::views::reverse)
    {
        place->holder->Get<engine::Canvas>()->SetDrawn(!isCovered);
        isCovered |= place->row->layer == Layer::Overlay && place->panel && place->panel->IsShown() &&
                     !place->panel->IsTransitioning();
    }
}
