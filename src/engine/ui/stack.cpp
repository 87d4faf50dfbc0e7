/*
 * Lays out the children of a rect in a column, or in a row of one or more lines. Each child
 * becomes a Part with the length it would like and the least it can do with; these are shrunk and
 * grown to suit the space and then given a place. A row is measured with the same PartsOfRow that
 * arranges it, so heights are asked for the widths the children get. Arrange also notes where the
 * dividers go, and Draw paints them from there.
 */
#include "engine/ui/stack.h"

#include "engine/ui/painting/painter.h"

#include <algorithm>

namespace engine
{
// One child along the stack's direction: lengths are widths in a row and heights in a column. A
// most of 0 sets no limit, and begins counts from the inner edge, without the insets.
struct Stack::Part
{
    Rect* rect;
    float length, least;
    float grow, most;
    float begins = 0;
    bool endsLine = false;
};

namespace
{
// When even the least widths don't fit, words are cut; but nothing is squeezed narrower than a thumb.
constexpr float kNarrowest = 48;
// Slack for rounding, so that a sum a trace over the space causes no break and no drop.
constexpr float kHair = 0.01f;

float SumOfLengths(const auto& parts)
{
    float sum = 0;
    for (const auto& part : parts)
        sum += part.length;
    return sum;
}

// The longest give first, down to the length of the next longest; none goes below its least.
void Shrink(auto& parts, float space, const auto& leastOf)
{
    if (SumOfLengths(parts) <= space + kHair)
        return;
    const auto capped = [&](const auto& part, float cap) {
        return std::min(part.length, std::max(cap, leastOf(part)));
    };
    float fits = 0, tooLong = std::max(space, 0.0f);
    // Halving closes in on the cap at which the sum meets the space: 100, 50 and 30 in a space of
    // 120 end at a cap of 45, as 45, 45 and 30. If even the leasts are too much, the cap sinks
    // towards 0 and the leasts remain.
    for (int halving = 0; halving < 24; ++halving)
    {
        const float cap = (fits + tooLong) / 2;
        float sum = 0;
        for (const auto& part : parts)
            sum += capped(part, cap);
        (sum > space ? tooLong : fits) = cap;
    }
    for (auto& part : parts)
        part.length = capped(part, std::round(tooLong * 64) / 64);
}

// Those that grow share what the others leave. Who needs more than his share, or may not have it, gets what he has to,
// and the rest share anew.
void Grow(auto& parts, float space)
{
    for (;;)
    {
        float shares = 0, left = space;
        for (const auto& part : parts)
            part.grow > 0 ? shares += part.grow : left -= part.length;
        if (shares <= 0)
            return;
        const float share = std::max(left, 0.0f) / shares;
        // One part is settled in a round, leasts before mosts. In a space of 300, three equal
        // growers would have 100 each; if one needs 150 it gets that, and the next round leaves 75
        // for each of the others.
        auto odd = std::ranges::find_if(
            parts, [&](const auto& part) { return part.grow > 0 && part.least > share * part.grow; });
        if (odd == parts.end())
            odd = std::ranges::find_if(
                parts, [&](const auto& part) { return part.most > 0 && part.most < share * part.grow; });
        for (auto& part : parts)
            if (part.grow > 0)
                part.length =
                    std::max(part.least, part.most > 0 ? std::min(part.most, share * part.grow) : share * part.grow);
        if (odd == parts.end())
            return;
        // From here on it counts as fixed at the length just given, so the lengths have to be set
        // before this. A grower fewer in each round is also what ends the loop.
        odd->grow = 0;
    }
}

// The last part must have endsLine set, or the search runs past the end. Without parts, work isn't
// called.
void ForEachLine(auto& parts, const auto& work)
{
    for (auto from = parts.begin(), to = from; from != parts.end(); from = to)
    {
        while (!(to++)->endsLine)
            continue;
        work(std::span(from, to));
    }
}
}

void Stack::SetRules(const Rules& rules)
{
    _rules = rules;
    GetRect().Changed();
}

// Without the test for 0, parts - 1 would wrap round to a huge number.
float Stack::Gaps(std::size_t parts) const { return parts == 0 ? 0 : _rules.spacing * static_cast<float>(parts - 1); }

// Arranging and measuring a column both ask here, so a height is measured for the width that is
// given later. A child that doesn't fill gets its preferred width, cut to the space.
float Stack::WidthInColumn(const Rect& rect, float space) const
{
    const Wish& wish = rect.GetWish();
    if (wish.width > 0 || wish.hugs || _rules.lineUp != LineUp::Fill)
        return std::min(rect.PreferredWidth(), space);
    return wish.maxWidth > 0 ? std::min(space, wish.maxWidth) : space;
}

// What doesn't fill its line stands in the middle, except that a tag in a column begins where the words do.
float Stack::Across(const Rect& rect, float spare) const
{
    if (_rules.lineUp == LineUp::Start || (_rules.lineUp == LineUp::Fill && rect.GetWish().hugs && !IsRow()))
        return 0;
    return _rules.lineUp == LineUp::End ? spare : spare / 2;
}

void Stack::DropWhatDoesNotFit(Parts& parts, float space) const
{
    for (;;)
    {
        // Going backwards, max_element finds the last of those that share the highest priority.
        // That one goes first; a priority of 0 or less keeps a child in the row.
        const auto first = std::max_element(parts.rbegin(), parts.rend(), [](const Part& a, const Part& b) {
            return a.rect->GetWish().priority < b.rect->GetWish().priority;
        });
        if (first == parts.rend() || first->rect->GetWish().priority <= 0)
            return;
        // Growers count with their least, since they can do with that before anything has to go.
        float needed = Gaps(parts.size());
        for (const Part& part : parts)
            needed += part.grow > 0 ? part.least : part.length;
        if (needed <= space + kHair)
            return;
        // The base of a reverse iterator is one past the element it stands for, hence the step on.
        parts.erase(std::next(first).base());
    }
}

void Stack::FitLine(std::span<Part> line, float space) const
{
    space -= Gaps(line.size());
    Shrink(line, space, [](const Part& part) { return part.least; });
    // Does something only if the leasts were still too long together; then they give way too, down
    // to a fixed width or a narrower limit.
    Shrink(line, space, [](const Part& part) {
        const Wish& wish = part.rect->GetWish();
        return wish.width > 0 ? wish.width : std::max(wish.minWidth, kNarrowest);
    });
    // Grow won't go below least, so it must not stay above a length just cut. With fair, the
    // present length becomes the floor: growers of 100 and 20 in a space of 160 end as 100 and 60,
    // where low leasts would give 80 each.
    for (Part& part : line)
        part.least = _rules.fair ? part.length : std::min(part.least, part.length);
    Grow(line, space);
}

void Stack::Gathered(std::span<Part> line, float space) const
{
    // Apart adds the spare to the gaps: three parts of 50 in 250 with a spacing of 10 leave 80, so
    // they begin at 0, 100 and 200. A lone part has no gap to widen and stays at the start. When
    // the parts are too long, spare is 0 and they run over the end.
    const float spare = std::max(0.0f, space - SumOfLengths(line) - Gaps(line.size()));
    const bool isApart = _rules.gather == Gather::Apart && line.size() > 1;
    float along = _rules.gather == Gather::Middle ? spare / 2 : _rules.gather == Gather::End ? spare : 0;
    for (Part& part : line)
    {
        part.begins = along;
        along += part.length + _rules.spacing + (isApart ? spare / static_cast<float>(line.size() - 1) : 0);
    }
}

Stack::Parts Stack::PartsOfRow(float space) const
{
    Parts parts;
    parts.reserve(GetRect().Children().size());
    for (Rect* rect : GetRect().Children())
        if (rect->StandsInLine())
            parts.push_back(
                {rect, rect->PreferredWidth(), rect->LeastWidth(), rect->GetWish().grow, rect->GetWish().maxWidth});
    if (_rules.reversed)
        std::ranges::reverse(parts);
    // Comes before the lines are broken, so a child with a priority is dropped even from a row
    // that could wrap.
    DropWhatDoesNotFit(parts, space);

    float used = 0;
    for (std::size_t i = 0; i < parts.size(); ++i)
    {
        // Yes breaks by the lengths wished for, Tight by the leasts. With a space of 200, a
        // spacing of 10 and three parts of 90, the second ends at 190 and the third would end at
        // 290, so it begins a new line. The test of i keeps the first part from closing a line
        // before it.
        const float needs = _rules.wrap == Wrap::Tight ? parts[i].least : parts[i].length;
        if (_rules.wrap != Wrap::No && i > 0 && used + needs > space + kHair)
            parts[i - 1].endsLine = true, used = 0;
        used += needs + _rules.spacing;
        parts[i].endsLine = i + 1 == parts.size();
    }
    ForEachLine(parts, [&](std::span<Part> line) { FitLine(line, space); });
    return parts;
}

std::vector<float> Stack::WidthsOfChildren(float width) const
{
    const std::vector<Rect*>& children = GetRect().Children();
    std::vector<float> widths(children.size());
    // Matched by pointer, because the parts may be reversed and some children may have none; those
    // keep their 0.
    for (const Part& part : PartsOfRow(width - _rules.insets.left - _rules.insets.right))
        widths[std::ranges::find(children, part.rect) - children.begin()] = part.length;
    return widths;
}

void Stack::ArrangeRow(glm::vec2 inner)
{
    // Whoever stands in line counts as dropped until a part for it turns up below.
    for (Rect* rect : GetRect().Children())
        rect->SetDropped(rect->StandsInLine());
    Parts parts = PartsOfRow(inner.x);
    float top = _rules.insets.top;
    ForEachLine(parts, [&](std::span<Part> line) {
        // A single line takes the whole height; with several, each is as high as its highest child
        // would like to be.
        float height = line.size() == parts.size() ? inner.y : 0;
        if (line.size() < parts.size())
            for (const Part& part : line)
                height = std::max(height, part.rect->PreferredHeight(part.length));
        Gathered(line, inner.x);
        for (const Part& part : line)
        {
            const Wish& wish = part.rect->GetWish();
            float own = wish.maxHeight > 0 ? std::min(height, wish.maxHeight) : height;
            if (wish.height > 0 && !wish.gives)
                own = wish.height;
            else if (wish.hugs || _rules.lineUp != LineUp::Fill)
                own = std::min(own, part.rect->PreferredHeight(part.length));
            part.rect->SetDropped(false);
            part.rect->PutAt({_rules.insets.left + part.begins, top + Across(*part.rect, height - own)},
                             {part.length, own});
        }
        top += height + _rules.lineSpacing;
    });
}

void Stack::ArrangeColumn(glm::vec2 inner)
{
    Parts parts;
    parts.reserve(GetRect().Children().size());
    for (Rect* rect : GetRect().Children())
        if (rect->StandsInLine())
        {
            const float width = WidthInColumn(*rect, inner.x), least = rect->LeastHeight(width);
            const Wish& wish = rect->GetWish();
            // Growers start from their least, so that the others needn't shrink for space that
            // growers merely would like.
            parts.push_back(
                {rect, wish.grow > 0 ? least : rect->PreferredHeight(width), least, wish.grow, wish.maxHeight});
        }
    if (_rules.reversed)
        std::ranges::reverse(parts);
    const float space = inner.y - Gaps(parts.size());
    // Those that give shrink first; the rest follow only if that wasn't enough.
    Shrink(parts, space, [](const Part& part) { return part.rect->GetWish().gives ? part.least : part.length; });
    Shrink(parts, space, [](const Part& part) { return part.least; });
    Grow(parts, space);
    // Gathered takes off the gaps itself, so it gets the full height and not space.
    Gathered(parts, inner.y);

    for (const Part& part : parts)
    {
        const float width = WidthInColumn(*part.rect, inner.x), top = _rules.insets.top + part.begins;
        part.rect->SetDropped(false);
        part.rect->PutAt({_rules.insets.left + Across(*part.rect, inner.x - width), top}, {width, part.length});
        if (&part != &parts.front() && _rules.divider != Paint())
            _dividers.push_back(top - _rules.spacing / 2);
    }
}

void Stack::Arrange(glm::vec2 size)
{
    const Insets& insets = _rules.insets;
    const glm::vec2 inner = size - glm::vec2(insets.left + insets.right, insets.top + insets.bottom);
    // Only a column adds dividers, so clearing here also rids a stack turned into a row of its old
    // ones.
    _dividers.clear();
    IsRow() ? ArrangeRow(inner) : ArrangeColumn(inner);
}

void Stack::Draw(Painter& painter) const
{
    for (const float fromTop : _dividers)
    {
        const Bounds own = GetRect().LocalBounds();
        // Layout counts downwards from the upper edge, drawing upwards. The hairline is 1 high
        // around its place: 50 from the top of a rect that ends at 100 is filled from 49.5 to
        // 50.5.
        const glm::vec2 left(own.low.x + _rules.insets.left + _rules.dividerInset, own.high.y - fromTop - 0.5f);
        painter.Fill({left, {own.high.x - _rules.insets.right, left.y + 1}}, _rules.divider.Get());
    }
}

float Stack::Width(float (Rect::*measure)() const) const
{
    const bool least = measure == &Rect::LeastWidth;
    // A row that may wrap can put each child in a line of its own, so its least width is that of
    // the widest: children of 40 and 60 need 60, not 100 and a gap.
    const bool addsUp = IsRow() && !(least && _rules.wrap != Wrap::No);
    float width = 0;
    std::size_t count = 0;
    for (const Rect* rect : GetRect().Children())
        if (rect->StandsInLine() && !(least && rect->GetWish().priority > 0))
        {
            width = addsUp ? width + (rect->*measure)() : std::max(width, (rect->*measure)());
            ++count;
        }
    return width + (addsUp ? Gaps(count) : 0) + _rules.insets.left + _rules.insets.right;
}

float Stack::Height(float forWidth, float (Rect::*measure)(float) const) const
{
    const float space = forWidth - _rules.insets.left - _rules.insets.right;
    const float gap = IsRow() ? _rules.lineSpacing : _rules.spacing;
    // Each line or child adds a gap after it, and starting at minus one gap evens that out:
    // heights of 20 and 30 with a gap of 5 make 55. With nothing in the stack the sum stays below
    // 0 and is raised to 0 at the end.
    float height = -gap;
    if (IsRow())
    {
        Parts parts = PartsOfRow(space);
        ForEachLine(parts, [&](std::span<Part> line) {
            float highest = 0;
            for (const Part& part : line)
                highest = std::max(highest, (part.rect->*measure)(part.length));
            height += highest + gap;
        });
    }
    else
        for (const Rect* rect : GetRect().Children())
            if (rect->StandsInLine())
                height += (rect->*measure)(WidthInColumn(*rect, space)) + gap;
    return std::max(height, 0.0f) + _rules.insets.top + _rules.insets.bottom;
}
}
