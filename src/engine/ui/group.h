#pragma once

#include "engine/ui/element.h"

namespace engine
{
/// Fades everything at and below an element, and lets its controls be used or not.
class Group : public Element
{
public:
    /// Multiplies down the tree. At 0 nothing is drawn and nothing takes a pointer.
    void SetAlpha(float alpha) { _alpha = alpha; }
    float Alpha() const { return _alpha; }
    void SetUsable(bool usable);
    bool IsUsable() const { return _usable; }
    /// As if there were no groups above this one.
    void SetIgnoresAbove(bool ignores);

    /// Whether the groups at and above a node let its controls be used.
    static bool LetsUse(const Node& node);

    bool Shows() const override { return _alpha > 0; }
    void Prepare(Painter& painter) const override;

private:
    void TellControls();

    float _alpha = 1;
    bool _usable = true;
    bool _ignoresAbove = false;
};
}
