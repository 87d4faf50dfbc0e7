#include "ui/panels/base_panel.h"

#include "engine/text/terms.h"
#include "engine/ui/animator.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/group.h"
#include "engine/ui/input.h"
#include "engine/ui/keyboard.h"
#include "engine/ui/layout/theme.h"
#include "engine/ui/pointer.h"
#include "ui/kit/pages/confirmation.h"
#include "ui/panels/panel_manager.h"
#include "ui/panels/transition.h"
#include "ui/panels/ui_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"

#include <algorithm>

template <class C>
static C& OwnComponent(engine::Node& node)
{
    C* there = node.Get<C>();
    return there ? *there : node.Add<C>();
}

void BasePanel::Bind(engine::Binder& layout)
{
    layout.On("Back", [this] { LeaveFor([this] { GoBack(); }); });
    layout.On("Dismiss", [this] { Dismiss(); });
}

PanelGroup* BasePanel::GetParentGroup() const
{
    if (!m_parentGroup)
        engine::Log::Error("{} has not been assigned to a panel group", Name());
    return m_parentGroup;
}

void BasePanel::SetParentGroup(PanelGroup* parent, int index)
{
    m_parentGroup = parent;
    m_panelIndex = index;
    if (m_startActive && parent->IsPanelActive())
        engine::Log::Warning("Multiple panels in same group set to start active, Group ID: {}", parent->m_groupID);
    else if (m_startActive)
        parent->m_activePanelIndex = index;
    Transitions();
    if (IsShown() || m_hideInactive)
        SetOpen(IsShown());
}

TransitionManager& BasePanel::Transitions()
{
    if (auto* there = Get<TransitionManager>())
        return *there;
    auto& added = GetNode().Add<TransitionManager>();
    added.m_transitions = {{{{Transition::Fade(0, 1, 0.15f)}}, {{Transition::Fade(1, 0, 0.15f)}}}};
    return added;
}

bool BasePanel::IsActive() const { return m_bActive && m_parentGroup && m_parentGroup->IsGroupActive(); }
bool BasePanel::IsShown() const { return m_parentGroup && m_parentGroup->ShownPanel() == this; }

bool BasePanel::IsTransitioning() const
{
    const auto* transitions = Get<TransitionManager>();
    return transitions && transitions->IsTransitioning();
}

void BasePanel::BringIn()
{
    ColourTitleBar();
    if (!m_parentGroup)
        throw std::logic_error("Panel has no parent group on " + Name());
    if (const PanelManager* panels = PanelManager::Instance())
    {
        panels->MakeWayFor(*this);
        if (panels->IsBuried(*this))
            m_parentGroup->HidePanel(this, false); // it comes anew, in front
    }
    m_parentGroup->ShowPanel(this, true);
}

void BasePanel::Dismiss() { Dismiss(false); }

void BasePanel::GoToLastPanel()
{
    if (m_parentGroup)
        m_parentGroup->PreviousPanel();
}

void BasePanel::Toggle()
{
    if (PanelGroup* group = GetParentGroup())
        group->TogglePanel(this);
}

void BasePanel::RemoveFromHistory()
{
    if (m_parentGroup)
        m_parentGroup->RemoveFromHistory(this);
}

void BasePanel::GoBack()
{
    const PanelGroup* group = GetParentGroup();
    if (group && (group->isPopupGroup || PanelManager::IsUserCreationWarningGroup(group->m_groupID)))
        Dismiss();
    else
        GoToLastPanel();
}

void BasePanel::LeaveFor(std::function<void()> go)
{
    if (HasUnkeptChanges())
        Confirmation::Ask("LeaveChangesTitle", engine::Terms::Get("LeaveChangesText"), "LeaveChanges", std::move(go));
    else
        go();
}

void BasePanel::LeavePageFor(std::function<void()> go)
{
    BasePanel* page = PanelManager::ShownPage();
    page ? page->LeaveFor(std::move(go)) : go();
}

void BasePanel::BringIn(bool calledByManager)
{
    if (!calledByManager)
    {
        if (PanelGroup* group = GetParentGroup())
            group->ShowPanel(this, true);
        return;
    }
    Transitions().ForceEndTransitions();
    SetOpen(true);
    LockInput(true);
    BringInStarted.Raise();
    PlayPanelAnimator();
    Transitions().PlayTransition(TransitionPlacement::BringIn, [this] { BringInCompleteEvent(); });
}

void BasePanel::BringInCompleteEvent()
{
    LockInput(false);
    BringInComplete.Raise();
    if (engine::Input::HasMouse() && IsInFront()) // where there is a desktop's keyboard, and not a phone's
        engine::Keyboard::ListenToOnlyField();
}

void BasePanel::Dismiss(bool calledByManager)
{
    if (!calledByManager)
    {
        if (PanelGroup* group = GetParentGroup())
            group->HidePanel(this, true);
        return;
    }
    if (IsTransitioning())
    {
        engine::Log::Info("Panel already transitioning");
        Transitions().ForceEndTransitions();
    }
    for (engine::Control* control : GetNode().GetAllBelow<engine::Control>())
    {
        control->DropFocus();
        if (auto* dropdown = dynamic_cast<engine::Dropdown*>(control))
            dropdown->Close();
    }
    LockInput(true);
    DismissStarted.Raise();
    Transitions().PlayTransition(TransitionPlacement::Dismiss, [this] { DismissCompleteEvent(); });
}

void BasePanel::DismissCompleteEvent()
{
    LockInput(false);
    DismissComplete.Raise();
    if (!IsShown()) // whoever heard that may have brought it back
        SetOpen(false);
}

void BasePanel::SetOpen(bool open)
{
    m_bActive = open;
    auto& group = OwnComponent<engine::Group>(GetNode());
    group.SetIgnoresAbove(!open);
    group.SetUsable(open);
    if (m_hideInactive)
        OwnComponent<engine::Canvas>(GetNode()).SetDrawn(open);
}

// A panel holds one lock at most, so none is left over when one transition cuts another short.
void BasePanel::LockInput(bool lock)
{
    UIManager* input = UIManager::Instance();
    if (!input || (lock && !m_locksInput) || std::exchange(_holdsLock, lock) == lock)
        return;
    lock ? input->LockInput() : input->UnlockInput();
    engine::Pointer::IgnoreClickFromBefore();
}

void BasePanel::IgnoreDoubleTap() { engine::Pointer::IgnoreSecondClick(); }

bool BasePanel::IsInFront() const
{
    if (m_parentGroup && m_parentGroup->m_parentPanel)
        return IsShown() && m_parentGroup->m_parentPanel->IsInFront();
    const PanelManager* panels = PanelManager::Instance();
    return panels ? panels->PanelInFront() == this : IsShown();
}

bool BasePanel::TakeBackKey()
{
    using engine::Input;
    const UIManager* input = UIManager::Instance();
    if (!Input::WasPressed(engine::Key::Escape) || IsTransitioning() || (input && input->InputLocked()) || !IsInFront())
        return false;
    Input::Consume(engine::Key::Escape);
    return true;
}

void BasePanel::Step()
{
    if (!IsActive())
        return;
    if (m_allowBackOnEsc && TakeBackKey())
        try
        {
            LeaveFor([this] { GoBack(); });
        }
        catch (const std::exception& error)
        {
            throw std::runtime_error(fmt::format("BasePanel - OnBack {}, Exception - {}", Name(), error.what()));
        }
    ActivePanelUpdate();
}

void BasePanel::PlayPanelAnimator()
{
    if (auto* animator = Get<engine::Animator>())
        animator->SetTrigger("Play");
}

/// Black and grey are passed over: lightened, they would make the primary button look switched off.
void BasePanel::ColourTitleBar()
{
    const auto isGrey = [](engine::Color colour) {
        constexpr float kLeastHue = 0.1f, kWhiteFrom = 0.85f;
        const auto [least, most] = std::minmax({colour.r, colour.g, colour.b});
        return most - least < kLeastHue && most < kWhiteFrom;
    };
    if (const Club* club = MyClub())
        for (const std::string& hex : {club->_color1, club->_color2})
            if (const engine::Color colour = engine::Color::FromHex(hex); !isGrey(colour))
                return engine::Theme::SetAccent(colour);
    engine::Theme::ResetAccent();
}

void PanelElement::Step()
{
    if (!_panel)
        _panel = GetNode().GetAbove<BasePanel>();
    if (_panel && _panel->IsActive())
        ActivePanelUpdate();
}
