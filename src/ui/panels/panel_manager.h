#pragma once

#include "ui/panels/base_panel.h"
#include "ui/panels/layer.h"
#include "ui/panels/panel_group.h"

#include <array>
#include <deque>
#include <typeindex>

enum class SceneID;
struct ScreenRow;

/// The screens of the scene, each in its layer and its group. A screen is built when it is first asked for.
class PanelManager : public engine::Component
{
public:
    using SceneTransitionDelegate = std::function<BasePanel*()>;
    /// Asked once, when the next scene behind the loading screen starts: the answer of the last is brought in.
    static inline std::vector<SceneTransitionDelegate> OnSceneLoadTransition;

    static PanelManager* Instance();
    /// Makes the interface of a scene, with the catalogue's screens for it.
    static void Make(engine::Node& root, SceneID scene);

    /// None when the scene has no such screen. A class that serves several screens is asked for with a name.
    template <std::derived_from<BasePanel> T>
    static T* Get(std::string_view name = {})
    {
        return static_cast<T*>(Find(typeid(T), name, true));
    }
    /// None also while nobody has opened it: for questions, which shouldn't build it.
    template <std::derived_from<BasePanel> T>
    static T* GetBuilt(std::string_view name = {})
    {
        return static_cast<T*>(Find(typeid(T), name, false));
    }
    template <std::derived_from<BasePanel> T>
    static T* GetShown(std::string_view name = {})
    {
        T* panel = GetBuilt<T>(name);
        return panel && panel->IsShown() ? panel : nullptr;
    }
    /// Brings it in, where there is one.
    template <std::derived_from<BasePanel> T>
    static void Open(std::string_view name = {})
    {
        if (BasePanel* panel = Get<T>(name))
            panel->BringIn();
    }
    /// The screen of this name, or else the first whose name contains it.
    static BasePanel* GetPanelByName(std::string_view panelName);

    /// The one on the layer of pages; none while that is empty.
    static BasePanel* ShownPage();

    /// Goes from the hub to a scene from which EndVisit leads back to this very page.
    static void Visit(SceneID scene);
    static void EndVisit();

    /// For a page that is opened from an overlay, which would hide it.
    static void DismissOverlays();
    /// What an answer leads to, asked from who knows where: a page that it brings in isn't left behind the overlays.
    static void OpenInFront(const std::function<void()>& open);
    void MakeWayFor(const BasePanel& panel) const;

    static bool IsPopUpActive();
    static bool IsUserCreationWarningGroup(std::string_view groupID);

    PanelGroup* GetPanelGroup(std::string_view id);

    /// Back to front.
    std::vector<BasePanel*> ShownPanels() const;
    /// The one that the back key is meant for; none when nothing is shown.
    BasePanel* PanelInFront() const;
    /// Where the keys may lead: the panel in front, and the navigation beside a page.
    std::vector<engine::Node*> NodesForKeys() const;
    /// Shown, but wholly hidden by an overlay that came later.
    bool IsBuried(const BasePanel& panel) const;
    bool IsAnyTransitioning() const;
    /// Where the screens of a layer hang. Whatever else is hung there is as far in front as they are.
    engine::Node& Pile(Layer layer) const { return *_piles[static_cast<int>(LayerRules::Of(layer).pile)]; }

protected:
    void Created() override;
    void FirstRun() override;
    void LateStep() override;

private:
    static inline bool s_opensInFront = false;
    static inline std::string s_pageBeforeVisit; // empty leads home

    /// A screen of the scene, built or not.
    struct Place
    {
        const ScreenRow* row;
        PanelGroup* group;
        int index;
        engine::Node* holder = nullptr; // of its backdrop and itself
        engine::Ref<BasePanel> panel = {};
        engine::Subscription comesIn = {};
    };

    static BasePanel* Find(std::type_index type, std::string_view name, bool build);
    void AddPlace(const ScreenRow& row);
    BasePanel* Build(Place& place);
    void ComeToFront(Place& place);
    void FitMainIntoShell();
    void HideWhatOverlaysCover();

    SceneID _scene{};
    std::deque<PanelGroup> m_panelGroups;
    std::deque<Place> _places;
    std::vector<const Place*> _built; // back to front
    std::array<engine::Node*, static_cast<int>(Layer::Count)> _piles{};
    engine::Subscription _clubChanged;
};
