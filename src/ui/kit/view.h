#pragma once

#include "engine/scene/node.h"
#include "engine/text/format.h"
#include "engine/ui/painting/draw_list.h"

#include <optional>
#include <ranges>

class Sketch;

/// An element of a layout as code fills it. A view is as cheap as a pointer, and every call gives it back for the next:
///
///     const View screen = *this;
///     screen["name"].Text(player.Name());
///     screen["offer"].Coins(50).OffUnless(canPay, Terms::Get("NotEnoughCoins"));
///     screen["squad"].Rows(players, [](View row, Player* player) { row.Text(player->Name()); });
///
/// Nothing that code sets raises an event. An id that isn't there, or a call that doesn't suit the element, throws with
/// file and line. docs/layouts.md says which call suits which widget.
class View
{
public:
    View(engine::Node& node) : _node(&node) {}
    View(const engine::Component& component) : _node(&component.GetNode()) {}

    /// The element with this id below, or this part of a widget.
    View operator[](std::string_view id) const;
    bool Has(std::string_view id) const;
    engine::Node& GetNode() const { return *_node; }
    /// Its component of this class, or the first below it.
    template <class C>
    C& As() const
    {
        C* found = _node->GetBelow<C>();
        if (!found)
            Refuse(typeid(C));
        return *found;
    }

    // Words, pictures and looks: view.cpp
    /// Words or a number.
    View Text(const engine::FormatValue& text) const;
    template <class... Values>
    View Term(std::string_view key, const Values&... values) const
    {
        const engine::FormatValue list[] = {engine::FormatValue(values)..., engine::FormatValue(0)};
        return ShowTerm(key, std::span(list, sizeof...(values)));
    }
    View Money(std::int64_t amount) const;
    /// With colours in it, as Text::Colored makes them.
    View MarkedText(std::string_view marked) const;
    /// Letter by letter, in lines that don't jump.
    View Type(std::string text, float secondsPerLetter, std::function<void()> done = {}) const;
    View FinishTyping() const;
    /// "star" for icons/star. Empty for none.
    View Icon(std::string_view name) const;
    View Image(std::string name) const;
    View Show(bool shown = true) const;
    bool IsShown() const { return _node->IsOn(); }
    /// Styles of the theme over the layout's: "good", "primary". Empty takes them off.
    View Style(std::string_view styles) const;
    /// A colour that carries a meaning of the game's: a club's, a position's.
    View Tone(engine::Color color) const;
    /// Lets is-MARK.attribute and only="is-MARK" hold here and below. Rows, markers and tools know "chosen".
    View Mark(std::string_view mark, bool holds = true) const;
    /// A mark that takes the place of the one given before.
    View Mode(std::string_view mark) const;

    // Figures: view.cpp
    /// Of a bar, rating, grade, morale, trend, count, slider or stepper. None shows "?".
    View Value(std::optional<double> value) const;
    View Value(double value, double most) const { return Range(0, most).Value(value); }
    View Range(double lowest, double highest) const;
    double GetValue() const;
    /// The line beneath a stepper.
    View Limit(std::string_view term, std::int64_t limit) const;
    /// The numbers are written as they are, or as the pattern says: "{0}%", "{0, number, 0.00}".
    View Versus(double home, double away, std::string_view pattern = "{0}") const;
    /// W, D and L, whatever the language.
    View Form(std::string_view results) const;
    struct Point
    {
        float value;
        std::string label = {}, text = {}; // beneath it, and on its bar
        bool lit = false;
    };
    View Points(std::vector<Point> points) const;
    /// Draws anew in every frame. On a pitch it draws on the field.
    View Draw(std::function<void(const Sketch&)> draw) const;
    /// Its spot on a pitch: from the own goal line to the other, and from the left touch line to the right, 0 to 1.
    View At(float along, float across) const;

    // Rows: view_rows.cpp
    /// One copy of its template for each item, and its <empty> when there are none. Rows are used again, so `fill` sets
    /// all that differs between them. A <list> keeps `fill` and a copy of the items: capture nothing by reference.
    /// `fill` takes the row and the item, and may take the item's index too.
    template <std::ranges::range Items, class Fill>
    View Rows(Items&& items, Fill fill) const
    {
        auto kept = std::make_shared<std::vector<std::ranges::range_value_t<Items>>>();
        std::ranges::copy(items, std::back_inserter(*kept));
        return Repeat(static_cast<int>(kept->size()), [kept, fill](View row, int index) {
            if constexpr (std::is_invocable_v<Fill, View, decltype((*kept)[0]), int>)
                fill(row, (*kept)[index], index);
            else
                fill(row, (*kept)[index]);
        });
    }
    View Repeat(int count, std::function<void(View row, int index)> fill) const;
    /// A list keeps its place when it is filled anew; this brings a row into sight, 0 for the top.
    View ScrollTo(int row) const;
    struct Fact
    {
        std::string_view term;
        engine::FormatValue text;
        std::string_view style = {};
    };
    /// For <facts> and <stats>.
    View Facts(const std::vector<Fact>& facts) const;
    struct Bar
    {
        std::string_view term;
        std::optional<double> value;
        float fairAt = 62.5f; // amber there, in per cent
    };
    View Bars(const std::vector<Bar>& bars) const;
    /// The arrow at the heading of this cell of a table.
    View SortedBy(std::string_view cell, bool descending) const;

    // Controls: view_controls.cpp
    /// Makes any element a target. Like the other listeners it replaces the one given before.
    View OnClick(std::function<void()> click) const;
    /// With the index chosen, 0 or 1 for a switch, the number of a slider or stepper.
    View OnChange(std::function<void(int)> change) const;
    View OnTyped(std::function<void(const std::string&)> typed) const;
    View Usable(bool usable) const;
    /// The reason stands beneath it for as long as it is off.
    View OffUnless(bool usable, std::string reason) const;
    /// Its price; none at 0. Enter presses no button that has one, unless the user has led the focus there.
    View Coins(int price) const { return Price("coin", price); }
    View DirectorPoints(int price) const { return Price("director-points", price); }
    View Tokens(int price) const { return Price("token", price); }
    View Switch(bool on) const;
    bool IsOn() const;
    const std::string& Typed() const;
    /// Of chips, tabs, a segmented control, a picker or a dropdown; after those that the layout names.
    View Options(std::vector<std::string> texts) const;
    template <std::ranges::range Items, class TextOf>
    View Options(Items&& items, TextOf textOf) const
    {
        std::vector<std::string> texts;
        for (auto&& item : items)
            texts.emplace_back(std::invoke(textOf, item));
        return Options(std::move(texts));
    }
    /// -1 for none.
    View Choose(int index) const;
    int Chosen() const;
    /// One chip, tab or segment.
    View Option(int index) const;
    /// It can be carried to a target, which is told `what`. In a <list> it is pulled out sideways.
    View Drags(int what) const;
    /// It is marked "drop" while something is held over it.
    View OnDrop(std::function<void(int what)> drop) const;

private:
    View ShowTerm(std::string_view key, std::span<const engine::FormatValue> values) const;
    View Price(std::string_view icon, int price) const;
    /// Its own component of this class, or that of its part with this id.
    template <class C>
    C& OwnOrOfPart(std::string_view part) const;
    template <class C>
    C& GetOrAdd() const
    {
        C* there = _node->Get<C>();
        return there ? *there : _node->Add<C>();
    }
    [[noreturn]] void Refuse(const std::type_info& wanted) const;
    [[noreturn]] void Refuse(const std::string& reason) const;

    engine::Node* _node;
};
