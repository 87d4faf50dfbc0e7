#include "ui/kit/input/stepper.h"

#include "engine/core/numbers.h"
#include "ui/kit/view.h"
#include "world/util/utils.h"

using engine::Truncate;

namespace kit
{
void Stepper::Bind(engine::Binder& layout)
{
    engine::LayoutValues& values = layout.Values();
    _action = values.ActionOf("on-change");
    _keepsRound = values.Bool("money", false);
    const int step = std::max(values.Int("step", 1), 1);
    _step = [step, isMoney = _keepsRound && !values.Has("step")](int amount, bool goingUp) {
        return isMoney ? Truncate(Utils::GetSignificantFigureInterval(static_cast<float>(amount), goingUp)) : step;
    };
    _words = [isMoney = _keepsRound, term = values.Text("words")](int amount) {
        if (!term.empty())
            return Utils::StringFormat(engine::Terms::Get(term), amount);
        return isMoney ? Utils::GetFormattedCurrency(amount) : std::to_string(amount);
    };
    layout.On("StepAmount", [this](int way) { Press(way > 0); });
    _amount = values.Int("value", 0);
    SetRange(values.Int("lowest", _lowest), values.Int("highest", _highest));
}

void Stepper::SetValue(std::optional<double> value)
{
    _amount = std::clamp(Truncate(value.value_or(0)), _lowest, _highest);
    ShowAmount();
}

void Stepper::SetRange(double lowest, double highest)
{
    _lowest = Truncate(lowest);
    _highest = std::max(_lowest, Truncate(highest));
    SetValue(_amount);
}

void Stepper::SetLimit(std::string_view term, std::int64_t limit)
{
    _limit = limit;
    View(*this)["limit"].Show();
    const View fact = View(*this)["fact"];
    fact["label"].Term(term);
    fact.Text(_keepsRound ? Utils::GetFormattedCurrency(limit) : std::to_string(limit));
    ShowAmount();
}

void Stepper::SetWords(std::function<std::string(int amount)> words)
{
    _words = std::move(words);
    ShowAmount();
}

void Stepper::SetUsable(bool usable)
{
    _usable = usable;
    ShowAmount();
}

// An odd sum goes to the next round one.
void Stepper::Press(bool goingUp)
{
    if (_stepper)
        return _stepper(goingUp);
    const double step = std::max(_step(_amount, goingUp), 1);
    const double steps = _amount / step;
    const double from = _keepsRound ? step * (goingUp ? std::floor(steps) : std::ceil(steps)) : _amount;
    const int before = _amount;
    SetValue(from + (goingUp ? step : -step));
    if (_amount == before)
        return;
    const engine::Ref<Stepper> self = this;
    Changed.Raise(int{_amount});
    if (self)
        _action.Run(GetNode(), _amount);
}

void Stepper::ShowAmount()
{
    const View stepper = *this;
    const char* tone = _limit && _amount > *_limit ? "bad" : "";
    stepper["text"].Text(_words(_amount)).Style(tone);
    stepper["less"].Usable(_usable && _amount > _lowest);
    stepper["more"].Usable(_usable && _amount < _highest);
    if (_limit)
        stepper["share"].Value(_amount, static_cast<double>(std::max<std::int64_t>(*_limit, 1))).Style(tone);
}
}
