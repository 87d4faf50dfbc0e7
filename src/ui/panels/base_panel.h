#pragma once

#include "engine/core/event.h"
#include "engine/ui/layout/binder.h"

class PanelGroup;
class TransitionManager;

/// Every screen and pop-up. docs/adding-a-screen.md shows the way from here to a new one.
///
/// `BringIn()` asks the group, which calls `BringIn(true)` inside the same call; the transition plays, and
/// `BringInCompleteEvent()` follows. `Dismiss()`, `Dismiss(true)` and `DismissCompleteEvent()` are the way out. A class
/// that overrides one of them calls the base's first, and says `using BasePanel::BringIn;` or `::Dismiss;`.
class BasePanel : public engine::Component, public engine::Bound
{
public:
    bool m_startActive = false; // shown from the start, without being brought in
    bool m_hideInactive = true;
    bool m_allowBackOnEsc = true;
    bool m_locksInput = true; // while its transitions play
    engine::Event<> BringInStarted, BringInComplete, DismissStarted, DismissComplete;

    /// Gives the layout the actions "Back" and "Dismiss".
    void Bind(engine::Binder& layout) override;

    /// Nothing happens to one that is shown already.
    void BringIn();
    /// Leaves its group empty.
    virtual void Dismiss();
    /// What the back key and the back button do: a pop-up leaves, any other gives way to the one before it.
    virtual void GoBack();
    /// Going back would throw away what the user has planned or drawn here. He is asked first.
    virtual bool HasUnkeptChanges() const { return false; }
    /// Goes somewhere else, unless the user would rather keep the changes on the page that he is leaving.
    static void LeavePageFor(std::function<void()> go);
    void GoToLastPanel();
    /// Shown, it leaves; else it comes in.
    void Toggle();
    void RemoveFromHistory();

    virtual void BringIn(bool calledByManager);
    virtual void BringInCompleteEvent();
    virtual void Dismiss(bool calledByManager);
    virtual void DismissCompleteEvent();

    /// From the start of its way in to the end of its way out.
    bool IsActive() const;
    /// From the start of its way in to the start of its way out.
    bool IsShown() const;
    bool IsTransitioning() const;
    /// For panels that give the back key another meaning. True once for each press, and only for the panel in front.
    bool TakeBackKey();

    PanelGroup* GetParentGroup() const;
    int GetGroupIndex() const { return m_panelIndex; }
    void SetParentGroup(PanelGroup* parent, int index);
    /// It fades in and out unless told otherwise.
    TransitionManager& Transitions();

    /// For a button whose place another one takes: a double tap must not press that as well.
    static void IgnoreDoubleTap();
    /// Its layout's <animation>, from the start. It plays whenever the panel comes in.
    void PlayPanelAnimator();
    /// The user's club gives the accent.
    static void ColourTitleBar();

protected:
    /// Once a frame while it is active.
    virtual void ActivePanelUpdate() {}
    void Step() override;
    /// Nothing covers it.
    bool IsInFront() const;

private:
    void LeaveFor(std::function<void()> go);
    void SetOpen(bool open);
    void LockInput(bool lock);
    const std::string& Name() const { return GetNode().Name(); }

    PanelGroup* m_parentGroup = nullptr;
    int m_panelIndex = -1;
    bool m_bActive = false;
    bool _holdsLock = false;
};

/// A piece of a panel that has work to do in each frame, but only while the panel is active.
class PanelElement : public engine::Component
{
protected:
    virtual void ActivePanelUpdate() {}
    void Step() override;

private:
    engine::Ref<BasePanel> _panel; // the nearest one above
};
