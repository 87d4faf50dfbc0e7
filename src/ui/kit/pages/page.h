#pragma once

#include "engine/ui/controls/control.h"
#include "engine/ui/layout/binder.h"

namespace kit
{
/// Its back button closes a detail that hides its list, and else does what the layout says.
class Page : public engine::Component, public engine::Bound
{
public:
    void Bind(engine::Binder& layout) override;

private:
    void GoBack();

    engine::Action _back;
};

class ListDetail : public engine::Element, public engine::Shaped
{
public:
    /// Back to the list. False when the list isn't hidden.
    bool Close();

    void Shape(engine::LayoutValues& values) override;

private:
    void HearBackKey();

    bool _hidesList = false;
    engine::Subscription _keys;
};
}
