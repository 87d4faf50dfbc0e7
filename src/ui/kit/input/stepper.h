#pragma once

#include "engine/ui/controls/button.h"
#include "engine/ui/layout/binder.h"
#include "ui/kit/figures/figures.h"

namespace kit
{
/// A whole number between two buttons that repeat while they are held. Money goes in steps that suit its size.
class Stepper : public Figure, public engine::Bound
{
public:
    engine::Event<int> Changed;

    /// Held inside the range.
    void SetValue(std::optional<double> value) override;
    void SetRange(double lowest, double highest) override;
    int Amount() const { return _amount; }
    /// What the amount is measured against. It may go beyond, and then says so in red.
    void SetLimit(std::string_view term, std::int64_t limit);
    /// How far a press goes from an amount.
    void SetSteps(std::function<int(int amount, bool goingUp)> step) { _step = std::move(step); }
    /// A press then only tells its direction, and the listener sets the value.
    void LeaveStepsTo(std::function<void(bool goingUp)> stepper) { _stepper = std::move(stepper); }
    /// "3 years" for 3.
    void SetWords(std::function<std::string(int amount)> words);
    void SetUsable(bool usable);

    void Bind(engine::Binder& layout) override;

private:
    void Press(bool goingUp);
    void ShowAmount();

    int _amount = 0, _lowest = 0, _highest = std::numeric_limits<int>::max();
    std::optional<std::int64_t> _limit;
    std::function<int(int, bool)> _step;
    std::function<void(bool)> _stepper;
    std::function<std::string(int)> _words;
    engine::Action _action;
    bool _usable = true, _keepsRound = false;
};
}
