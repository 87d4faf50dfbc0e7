#pragma once

#include "engine/scene/node.h"
#include "ui/sound_effect.h"

class BasePanel;

/// What lies behind a pop-up: it dims the rest and keeps the pointer from it. Several groups may share one.
class PanelBackground : public engine::Component
{
public:
    static PanelBackground& Make(engine::Node& parent);

    void Show();
    void Hide();

private:
    int m_showCount = 0;
    bool m_active = false;
};

/// Panels of which one at most is shown, and those that were shown before. The shown one changes at once; the
/// transitions follow.
class PanelGroup
{
public:
    std::string m_groupID;
    std::vector<engine::Ref<BasePanel>> m_panels; // none in the place of one that isn't built yet
    bool isPopupGroup = false;
    int m_activePanelIndex = -1;
    engine::Ref<BasePanel> m_parentPanel; // of a group that lies inside a panel, and is active only with it
    engine::Ref<PanelBackground> m_background;
    bool m_playTransitionSound = false;
    SFX m_inSound = SFX::panelin, m_outSound = SFX::panelout;
    std::vector<engine::Ref<BasePanel>> m_panelHistory; // the oldest first

    /// For a group that a panel keeps of its own pages.
    void Add(BasePanel& panel);
    void ShowPanel(BasePanel* panel, bool storePrevious);
    void HidePanel(BasePanel* panel, bool storePrevious);
    void PreviousPanel();
    /// Round and round.
    void NextPanel();
    void TogglePanel(BasePanel* panel);
    void AddToPreviousPanels(BasePanel* panel);
    void RemoveFromHistory(BasePanel* panel);

    BasePanel* ShownPanel() const;
    bool IsGroupActive() const;
    bool IsPanelActive() const { return m_activePanelIndex >= 0; }

private:
    void Play(SFX sound) const;
};
