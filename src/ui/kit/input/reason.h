#pragma once

#include "engine/core/event.h"
#include "engine/scene/node.h"

namespace kit
{
/// Why a control is off. It stands beneath the control, or beneath the row that holds it; where neither has room for a
/// line, a press on the control brings it as a toast.
class Reason : public engine::Component
{
public:
    /// Empty for none.
    void Give(std::string reason);

protected:
    void Enabled() override { ShowLine(); }
    void LateStep() override { ShowLine(); }
    void Disabled() override { ShowLine(); }
    void Destroyed() override;

private:
    void MakeLine();
    void ShowLine();

    std::string _reason;
    engine::Ref<engine::Node> _line;
    engine::Subscription _refused;
};
}
