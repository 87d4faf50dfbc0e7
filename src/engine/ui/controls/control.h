#pragma once

#include "engine/core/event.h"
#include "engine/ui/element.h"
#include "engine/ui/painting/painter.h"
#include "engine/ui/pointer.h"

#include <optional>

namespace engine
{
/// What a control does to its screen, named in the layout: "Advance", or "ShowTab(2)" with a whole number.
struct Action
{
    std::string name;
    std::optional<int> number;

    static Action Parse(std::string_view text);
    /// Runs it on the nearest screen above that knows it. `otherwise` is the number when the layout gives none.
    void Run(const Node& from, int otherwise = 0) const;
};

/// Something to press, set or type into. Shown and usable are two things.
class Control : public Element, public TakesPress, public TakesHover
{
public:
    /// The user has pressed a button, a toggle or a dropdown; raised before it acts.
    static inline Event<const Control*> AnyUsed;

    void SetUsable(bool usable);
    /// Its own setting, whatever the groups above it say.
    bool IsSetUsable() const { return _usable; }
    bool IsUsable() const { return _usable && _groupsLetUse; }
    void SetAction(Action action) { _action = std::move(action); }
    const Action& GetAction() const { return _action; }

    /// A group above has changed whether its controls can be used. Classes may react otherwise, or not at all.
    virtual void GroupChanged();
    /// For its look. It looks disabled only by its own setting, or every screen would turn grey while it comes and
    /// goes.
    virtual ControlState State() const;
    /// Chosen, or switched on.
    virtual bool IsLit() const { return false; }

    /// The one control that keys and typed text go to.
    void TakeFocus();
    void DropFocus();
    bool HasFocus() const;
    static Control* Focused();
    /// The same by a key. Then a frame shows where it is.
    void TakeFocusByKey();
    /// What Enter and space press when nothing has the focus.
    void SetStandsOut(bool standsOut) { _standsOut = standsOut; }
    bool StandsOut() const { return _standsOut; }
    /// It can't be taken back, so they never press it unless the user has led the focus there, and then once, as a
    /// double click does. The focus leaves what becomes so, as it was led to something else.
    void SetDeliberate(bool deliberate);
    bool IsDeliberate() const { return _deliberate; }

    void Prepare(Painter& painter) const override;
    void DrawOver(Painter& painter) const override;

    bool StopsPointer() const override { return true; }
    void PointerPressed(const PointerEvent&) override { _pressed = true; }
    void PointerReleased(const PointerEvent&) override { _pressed = false; }
    void PointerEntered() override { _hovered = true; }
    void PointerLeft() override { _hovered = false; }

    /// Called in every frame before the steps, while it has the focus.
    virtual void HearKeys() {}
    /// Whether keys can lead to it.
    virtual bool TakesKeys() const { return true; }

protected:
    void Enabled() override;
    void Disabled() override;
    void ParentChanged() override { GroupChanged(); }
    /// Gives attributes such as on.bold and disabled.shown their turn.
    void Restyle();
    virtual void FocusGained() {}
    virtual void FocusLost() {}

private:
    Action _action;
    bool _usable = true;
    bool _groupsLetUse = true;
    bool _pressed = false;
    bool _hovered = false;
    bool _standsOut = false;
    bool _deliberate = false;
};
}
