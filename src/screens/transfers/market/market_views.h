#pragma once

#include "engine/ui/controls/dropdown.h"
#include "ui/kit/view.h"
#include "world/records/football.h"

class Club;
class Player;

/// What the pages of the market have in common.
namespace MarketViews
{
void ShowPosition(View tag, PlayingPosition position);
/// `<own-player>`: who he is and how he is. Pressing it opens his profile.
void ShowOwnPlayer(View view, Player* player);
/// `<other-club>`. Pressing it shows its squad.
void ShowOtherClub(View row, Club* club);

template <class Value>
struct Option
{
    Value value;
    std::string text, image = {};
};
template <class Value>
using Options = std::vector<Option<Value>>;

/// Lets a dropdown or a row of segments edit `value`, which has to outlive it.
template <class Value>
void Edit(View choice, Value& value, Options<Value> options, std::function<void()> changed)
{
    if (std::ranges::all_of(options, &std::string::empty, &Option<Value>::image))
        choice.Options(options, &Option<Value>::text);
    else
    {
        auto& dropdown = choice.As<engine::Dropdown>();
        dropdown.Clear();
        for (const Option<Value>& option : options)
            dropdown.AddOption({option.text, option.image});
    }
    const auto chosen = std::ranges::find(options, value, &Option<Value>::value);
    choice.Choose(chosen == options.end() ? 0 : static_cast<int>(chosen - options.begin()));
    choice.OnChange([&value, options, changed](int index) {
        value = options.at(static_cast<std::size_t>(index)).value;
        changed();
    });
}
}
