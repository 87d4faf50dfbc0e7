#pragma once

#include "engine/ui/layout/binder.h"
#include "engine/ui/text.h"

/// `class="TextOverflow"` on a text: the words for which it has no room go on in another, which `overflow="ID"` names.
class TextOverflow : public engine::Component, public engine::Bound
{
public:
    void Bind(engine::Binder& layout) override { _overflowId = layout.Values().Text("overflow"); }

protected:
    void FirstRun() override;
    void Step() override;

private:
    std::string _overflowId;
    engine::Ref<engine::Text> _overflowBox;
    std::string _whole, _kept; // so that a larger box takes its words back
    glm::vec2 _lastSize{0, 0};
};
