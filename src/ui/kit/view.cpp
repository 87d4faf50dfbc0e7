#include "ui/kit/view.h"

#include "engine/core/class_name.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/layout/styled.h"
#include "engine/ui/picture.h"
#include "engine/ui/text.h"
#include "ui/kit/figures/chart.h"
#include "ui/kit/figures/figures.h"
#include "ui/kit/figures/pitch_view.h"
#include "ui/kit/input/stepper.h"
#include "ui/kit/motion/typing.h"
#include "world/util/utils.h"

using engine::Styled;

namespace
{
struct CurrentMode : engine::Component
{
    std::string mark;
};
}

void View::Refuse(const std::string& reason) const
{
    const std::string whole = fmt::format("\"{}\" {}", _node->Name(), reason);
    if (const Styled* styled = _node->GetAbove<Styled>())
        styled->Source().Refuse(whole);
    throw std::logic_error(whole);
}

void View::Refuse(const std::type_info& wanted) const { Refuse("is no " + engine::ClassName(wanted)); }

View View::operator[](std::string_view id) const
{
    engine::Node* found = Styled::Find(*_node, id);
    if (!found)
        Refuse(fmt::format("holds no element with the id \"{}\"", id));
    return *found;
}

bool View::Has(std::string_view id) const { return Styled::Find(*_node, id); }

template <class C>
C& View::OwnOrOfPart(std::string_view part) const
{
    if (C* own = _node->Get<C>())
        return *own;
    engine::Node* found = Styled::FindPart(*_node, part);
    return found ? View(*found).OwnOrOfPart<C>(part) : As<C>();
}

View View::Text(const engine::FormatValue& text) const
{
    if (auto* input = _node->Get<engine::InputField>())
        input->SetTextQuietly(text.ToText());
    else
        OwnOrOfPart<engine::Text>("text").SetText(text.ToText());
    return *this;
}

View View::ShowTerm(std::string_view key, std::span<const engine::FormatValue> values) const
{
    OwnOrOfPart<engine::Text>("text").SetTerm(std::string(key), {values.begin(), values.end()});
    return *this;
}

View View::Money(std::int64_t amount) const { return Text(Utils::GetFormattedCurrency(amount)); }

View View::MarkedText(std::string_view marked) const
{
    OwnOrOfPart<engine::Text>("text").SetMarkedText(marked);
    return *this;
}

View View::Type(std::string text, float secondsPerLetter, std::function<void()> done) const
{
    Text(std::move(text));
    GetOrAdd<kit::Typing>().Begin(OwnOrOfPart<engine::Text>("text"), secondsPerLetter, std::move(done));
    return *this;
}

View View::FinishTyping() const
{
    GetOrAdd<kit::Typing>().Finish();
    return *this;
}

View View::Icon(std::string_view name) const { return Image(name.empty() ? "" : "icons/" + std::string(name)); }

View View::Image(std::string name) const
{
    OwnOrOfPart<engine::Picture>("icon").SetImage(std::move(name));
    return *this;
}

View View::Show(bool shown) const
{
    _node->SetOn(shown);
    // shown="no" on its own is how many would write "hidden at first".
    if (Styled* styled = shown ? _node->Get<Styled>() : nullptr; styled && styled->Source().values.Contains("shown"))
        if (std::ranges::none_of(styled->Source().values,
                                 [](const auto& each) { return each.first.ends_with(".shown"); }))
            styled->Set("shown", "yes");
    return *this;
}

View View::Style(std::string_view styles) const
{
    As<Styled>().Set("style", styles);
    return *this;
}

View View::Tone(engine::Color color) const
{
    As<Styled>().Set("color", color.ToHex());
    return *this;
}

View View::Mark(std::string_view mark, bool holds) const
{
    As<Styled>().Mark(mark, holds);
    return *this;
}

View View::Mode(std::string_view mark) const
{
    const std::string before = std::exchange(GetOrAdd<CurrentMode>().mark, mark);
    if (!before.empty() && before != mark)
        Mark(before, false);
    return mark.empty() ? *this : Mark(mark);
}

View View::Value(std::optional<double> value) const
{
    if (auto* slider = _node->GetBelow<engine::Slider>())
        slider->SetValueQuietly(static_cast<float>(value.value_or(0)));
    else
        As<kit::Figure>().SetValue(value);
    return *this;
}

View View::Range(double lowest, double highest) const
{
    if (auto* slider = _node->GetBelow<engine::Slider>())
        slider->SetRange(static_cast<float>(lowest), static_cast<float>(highest));
    else
        As<kit::Figure>().SetRange(lowest, highest);
    return *this;
}

double View::GetValue() const
{
    const auto* slider = _node->GetBelow<engine::Slider>();
    return slider ? slider->Value() : static_cast<double>(As<kit::Stepper>().Amount());
}

View View::Limit(std::string_view term, std::int64_t limit) const
{
    As<kit::Stepper>().SetLimit(term, limit);
    return *this;
}

View View::Versus(double home, double away, std::string_view pattern) const
{
    (*this)["home"].Text(engine::FormatText(pattern, home));
    (*this)["away"].Text(engine::FormatText(pattern, away));
    return Value(home + away > 0 ? home / (home + away) : 0.5);
}

View View::Form(std::string_view results) const
{
    return Rows(results, [](View letter, char result) {
        letter.Term(result == 'W' ? "WonShort" : result == 'L' ? "LostShort" : "DrawnShort");
        letter.Style(result == 'W' ? "won" : result == 'L' ? "lost" : "drawn");
    });
}

View View::Points(std::vector<Point> points) const
{
    As<kit::Chart>().SetPoints(std::move(points));
    return *this;
}

View View::Draw(std::function<void(const Sketch&)> draw) const
{
    GetOrAdd<kit::Drawing>().SetDrawing(std::move(draw));
    return *this;
}

View View::At(float along, float across) const
{
    GetOrAdd<kit::Spot>().Set({along, across});
    return *this;
}
