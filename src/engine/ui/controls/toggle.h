#pragma once

#include "engine/ui/controls/control.h"

namespace engine
{
class ToggleGroup;

/// On or off. The event also comes for switching off.
class Toggle : public Control
{
public:
    Event<bool> Changed;

    void SetOn(bool on);
    /// Without raising Changed.
    void SetOnQuietly(bool on);
    bool IsOn() const { return _on; }
    /// Of the toggles of one group at most one is on.
    void SetGroup(ToggleGroup* group);

    bool IsLit() const override { return _on; }
    void HearKeys() override;
    void PointerClicked(const PointerEvent& event) override;

private:
    friend class ToggleGroup;
    void Set(bool on, bool quietly);

    Ref<ToggleGroup> _group;
    bool _on = false;
};

class ToggleGroup : public Component
{
public:
    /// Whether the user may switch off the one that is on.
    void SetMayBeEmpty(bool mayBeEmpty) { _mayBeEmpty = mayBeEmpty; }
    bool MayBeEmpty() const { return _mayBeEmpty; }

private:
    friend class Toggle;
    void SwitchOthersOff(const Toggle& staysOn, bool quietly);

    std::vector<Ref<Toggle>> _toggles;
    bool _mayBeEmpty = false;
};
}
