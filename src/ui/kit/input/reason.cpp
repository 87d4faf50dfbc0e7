#include "ui/kit/input/reason.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/layout/layout.h"
#include "engine/ui/stack.h"
#include "ui/kit/pages/toast.h"
#include "ui/kit/view.h"

using engine::Node;
using engine::Stack;

namespace kit
{
void Reason::Give(std::string reason)
{
    _reason = std::move(reason);
    if (!_reason.empty() && !_line && !_refused.IsActive())
        MakeLine();
    if (_line)
        View(*_line).Text(_reason);
    ShowLine();
}

void Reason::MakeLine()
{
    Node* above = &GetNode();
    for (int level = 0; level < 2 && above->Parent(); ++level, above = above->Parent())
    {
        Node& parent = *above->Parent();
        if (const Stack* stack = parent.Get<Stack>(); stack && stack->GetRules().direction == Stack::Direction::Down)
        {
            const auto place =
                std::ranges::find(parent.Children(), above, &std::unique_ptr<Node>::get) - parent.Children().begin();
            _line = engine::Layout::BuildText("<reason/>", parent, "a reason");
            return _line->SetPlace(place + 1);
        }
    }
    if (auto* button = Get<engine::Button>())
        _refused = button->Refused.Subscribe([this] { Toast::Warn(_reason); });
}

void Reason::ShowLine()
{
    if (!_line)
        return;
    const auto* control = Get<engine::Control>();
    const bool holds = !_reason.empty() && !(control && control->IsSetUsable());
    _line->Get<engine::Rect>()->SetVacant(!holds || !IsActive() || !Get<engine::Rect>()->StandsInLine());
}

void Reason::Destroyed()
{
    if (_line)
        _line->Destroy();
}
}
