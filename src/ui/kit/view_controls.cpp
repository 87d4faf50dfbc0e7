#include "ui/kit/view.h"

#include "engine/core/numbers.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/layout/layout.h"
#include "ui/kit/input/choice.h"
#include "ui/kit/input/drag_and_drop.h"
#include "ui/kit/input/reason.h"
#include "ui/kit/input/stepper.h"

namespace
{
struct Listeners : engine::Component
{
    engine::Subscription click, change;
};

struct PriceTag : engine::Component
{
    engine::Ref<engine::Node> node;
};
}

View View::OnClick(std::function<void()> click) const
{
    if (!_node->Get<engine::Button>())
    {
        _node->Add<engine::Button>();
        As<engine::Styled>().MakePressable();
    }
    GetOrAdd<Listeners>().click = As<engine::Button>().Clicked.Subscribe(std::move(click));
    return *this;
}

View View::OnChange(std::function<void(int)> change) const
{
    engine::Subscription& listener = GetOrAdd<Listeners>().change;
    if (auto* choice = _node->Get<kit::Choice>())
        listener = choice->Changed.Subscribe(std::move(change));
    else if (auto* stepper = _node->Get<kit::Stepper>())
        listener = stepper->Changed.Subscribe(std::move(change));
    else if (auto* dropdown = _node->GetBelow<engine::Dropdown>())
        listener = dropdown->Changed.Subscribe(std::move(change));
    else if (auto* slider = _node->GetBelow<engine::Slider>())
        listener =
            slider->Changed.Subscribe([change](float value) { change(engine::Truncate(engine::Rounded(value))); });
    else
        listener = As<engine::Toggle>().Changed.Subscribe(std::move(change));
    return *this;
}

View View::OnTyped(std::function<void(const std::string&)> typed) const
{
    GetOrAdd<Listeners>().change = As<engine::InputField>().Changed.Subscribe(std::move(typed));
    return *this;
}

View View::Usable(bool usable) const
{
    if (auto* control = _node->Get<engine::Control>())
        control->SetUsable(usable);
    else if (auto* stepper = _node->Get<kit::Stepper>())
        stepper->SetUsable(usable);
    else
        for (engine::Control* each : _node->GetAllBelow<engine::Control>())
            each->SetUsable(usable);
    return *this;
}

View View::OffUnless(bool usable, std::string reason) const
{
    Usable(usable);
    GetOrAdd<kit::Reason>().Give(usable ? "" : std::move(reason));
    return *this;
}

View View::Price(std::string_view icon, int price) const
{
    engine::Ref<engine::Node>& tag = GetOrAdd<PriceTag>().node;
    if (_node->Get<engine::Control>())
    {
        if (!tag)
            tag = engine::Layout::BuildText("<price/>", *_node, "a price");
        As<engine::Styled>().Set("deliberate", price != 0 ? "yes" : "");
    }
    View(tag ? *tag : *_node).Icon(icon).Text(engine::FormatValue(price).ToText("#,##0")).Show(price != 0);
    return *this;
}

View View::Switch(bool on) const
{
    As<engine::Toggle>().SetOnQuietly(on);
    return *this;
}

bool View::IsOn() const { return As<engine::Toggle>().IsOn(); }

const std::string& View::Typed() const { return As<engine::InputField>().GetText(); }

View View::Options(std::vector<std::string> texts) const
{
    if (auto* choice = _node->GetBelow<kit::Choice>())
    {
        choice->SetOptions(texts);
        return *this;
    }
    auto& dropdown = As<engine::Dropdown>();
    const int chosen = dropdown.Index();
    dropdown.SetOptions(std::move(texts));
    dropdown.SetIndexQuietly(chosen);
    return *this;
}

View View::Choose(int index) const
{
    if (auto* choice = _node->GetBelow<kit::Choice>())
        choice->Choose(index);
    else if (auto* dropdown = _node->GetBelow<engine::Dropdown>())
        dropdown->SetIndexQuietly(index);
    else
        for (int i = 0; engine::Button * button : _node->GetAllBelow<engine::Button>())
            View(*button).Mark("chosen", i++ == index);
    return *this;
}

int View::Chosen() const
{
    const auto* choice = _node->GetBelow<kit::Choice>();
    return choice ? choice->Chosen() : As<engine::Dropdown>().Index();
}

View View::Option(int index) const { return *As<kit::Choice>().Toggles().at(index); }

View View::Drags(int what) const
{
    GetOrAdd<kit::Dragged>().Carry(what);
    return *this;
}

View View::OnDrop(std::function<void(int what)> drop) const
{
    GetOrAdd<kit::DropTarget>().dropped = std::move(drop);
    return *this;
}
