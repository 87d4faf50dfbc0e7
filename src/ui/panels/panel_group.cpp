#include "ui/panels/panel_group.h"

#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/group.h"
#include "engine/ui/layout/layout.h"
#include "presentation/sound/sound_manager.h"
#include "ui/panels/base_panel.h"
#include "ui/panels/transition.h"

static constexpr std::size_t kPanelsRemembered = 10;

PanelBackground& PanelBackground::Make(engine::Node& parent)
{
    engine::Node& node = engine::Layout::BuildText(R"(<box id="backdrop" style="backdrop"/>)", parent, "a backdrop");
    node.Add<engine::Group>().SetAlpha(0);
    node.Add<TransitionManager>().m_transitions = {
        {{{Transition::Fade(0, 1, 0.2f)}}, {{Transition::Fade(1, 0, 0.15f)}}}};
    return node.Add<PanelBackground>();
}

void PanelBackground::Show()
{
    ++m_showCount;
    if (!std::exchange(m_active, true))
        Get<TransitionManager>()->PlayTransition(TransitionPlacement::BringIn, {});
}

void PanelBackground::Hide()
{
    if (--m_showCount <= 0 && std::exchange(m_active, false))
        Get<TransitionManager>()->PlayTransition(TransitionPlacement::Dismiss, {});
}

void PanelGroup::Add(BasePanel& panel)
{
    m_panels.push_back(panel);
    panel.SetParentGroup(this, static_cast<int>(m_panels.size()) - 1);
}

bool PanelGroup::IsGroupActive() const { return !m_parentPanel || m_parentPanel->IsActive(); }

BasePanel* PanelGroup::ShownPanel() const { return IsPanelActive() ? m_panels.at(m_activePanelIndex).Get() : nullptr; }

void PanelGroup::Play(SFX sound) const
{
    if (m_playTransitionSound && !SoundManager::Get().IsSoundEffectPlaying(sound))
        SoundManager::Get().PlaySoundEffect(sound);
}

/// Who opens a page begins at its top; who comes back to one finds it as he left it.
static void ScrollToTop(BasePanel& panel)
{
    for (engine::ScrollView* window : panel.GetNode().GetAllBelow<engine::ScrollView>())
        window->SetVerticalPosition(1);
}

// The panel's own step comes last, here and in HidePanel: it may fail, leave again, or bring in another one.
void PanelGroup::ShowPanel(BasePanel* panel, bool storePrevious)
{
    if (!panel)
        return;
    while (BasePanel* shown = ShownPanel())
    {
        if (shown == panel)
            return;
        HidePanel(shown, storePrevious);
    }
    Play(m_inSound);
    if (m_background)
        m_background->Show();
    m_activePanelIndex = panel->GetGroupIndex();
    if (storePrevious)
        ScrollToTop(*panel);
    panel->BringIn(true);
}

void PanelGroup::HidePanel(BasePanel* panel, bool storePrevious)
{
    if (!panel || panel != ShownPanel())
        return;
    Play(m_outSound);
    if (storePrevious)
        AddToPreviousPanels(panel);
    if (m_background)
        m_background->Hide();
    m_activePanelIndex = -1;
    panel->Dismiss(true);
}

void PanelGroup::PreviousPanel()
{
    if (m_panelHistory.empty())
        return;
    BasePanel* last = m_panelHistory.back();
    m_panelHistory.pop_back();
    ShowPanel(last, false);
}

void PanelGroup::NextPanel()
{
    if (!m_panels.empty())
        ShowPanel(m_panels[(m_activePanelIndex + 1) % m_panels.size()], true);
}

void PanelGroup::TogglePanel(BasePanel* panel)
{
    if (panel && panel->GetParentGroup() == this)
        panel == ShownPanel() ? HidePanel(panel, true) : ShowPanel(panel, true);
}

/// However long the way was, it leads back to where it began.
void PanelGroup::AddToPreviousPanels(BasePanel* panel)
{
    m_panelHistory.push_back(panel);
    if (m_panelHistory.size() > 1 + kPanelsRemembered)
        m_panelHistory.erase(m_panelHistory.begin() + 1);
}

void PanelGroup::RemoveFromHistory(BasePanel* panel)
{
    const auto first = std::ranges::find(m_panelHistory, panel, &engine::Ref<BasePanel>::Get);
    if (first != m_panelHistory.end())
        m_panelHistory.erase(first);
}
