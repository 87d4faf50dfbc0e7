#pragma once

#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/layout/binder.h"

namespace kit
{
/// One of several, behind chips, segments, tabs and the picker. The toggles in its part "options" hold the choice, and
/// whichever of the parts "text", "folded" and "pages" the widget has follow them.
class Choice : public engine::Component, public engine::Bound, public engine::Shaped
{
public:
    /// With the index of the one that the user has chosen or, where many may be on, has switched.
    engine::Event<int> Changed;

    void SetOptions(const std::vector<std::string>& texts);
    void Choose(int index);
    /// -1 for none.
    int Chosen() const;
    const std::vector<engine::Toggle*>& Toggles() const { return _toggles; }

    void Bind(engine::Binder& layout) override;
    void Shape(engine::LayoutValues& values) override;

protected:
    void LateStep() override;

private:
    void Listen();
    void ShowChoice();
    void Tell(int index);
    int NextOffered(int way) const;

    engine::Node *_options = nullptr, *_pages = nullptr;
    engine::Text* _text = nullptr;
    engine::Dropdown* _folded = nullptr;
    std::vector<engine::Toggle*> _toggles;
    std::size_t _written = 0; // by the layout; those from code follow
    engine::Subscriptions _listeners;
    engine::Action _action;
    bool _spread = false;
};
}
