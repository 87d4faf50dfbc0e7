#include "ui/kit/view.h"

#include "engine/ui/layout/styled.h"
#include "engine/ui/layout/template.h"
#include "ui/kit/figures/figures.h"
#include "ui/kit/lists/managed_scroll_list.h"
#include "ui/kit/lists/table.h"

#include <deque>

using engine::Node;
using engine::Template;

namespace
{
// The copies of a template, which stand right before it.
struct MadeRows : engine::Component
{
    std::vector<engine::Ref<Node>> rows;
};

// The nearest, so that a card's own comes before that of a widget on it.
Template* NearestTemplate(Node& node)
{
    for (std::deque<Node*> open{&node}; !open.empty(); open.pop_front())
    {
        if (Template* found = open.front()->Get<Template>())
            return found;
        for (const auto& child : open.front()->Children())
            open.push_back(child.get());
    }
    return nullptr;
}

std::size_t PlaceOf(const Node& node)
{
    const auto& siblings = node.Parent()->Children();
    return std::ranges::find(siblings, &node, &std::unique_ptr<Node>::get) - siblings.begin();
}
}

View View::Repeat(int count, std::function<void(View row, int index)> fill) const
{
    const Template* pattern = NearestTemplate(*_node);
    if (!pattern)
        Refuse("has no template for rows");
    Node& holder = *pattern->GetNode().Parent();
    if (holder.Get<kit::ListContents>())
    {
        holder.GetAbove<ManagedScrollList>()->SetRows(count, std::move(fill));
        return *this;
    }

    auto& rows = View(*pattern).GetOrAdd<MadeRows>().rows;
    std::erase_if(rows, [](const engine::Ref<Node>& row) { return !row; });
    while (std::ssize(rows) < count)
    {
        rows.emplace_back(pattern->Copy(holder));
        rows.back()->SetPlace(PlaceOf(pattern->GetNode()));
    }
    for (int i = 0; i < std::ssize(rows); ++i)
    {
        rows[i]->SetOn(i < count);
        if (i < count)
            fill(*rows[i], i);
    }
    kit::EmptyState::ShowIn(holder, count <= 0);
    return *this;
}

View View::ScrollTo(int row) const
{
    if (auto* list = _node->GetBelow<ManagedScrollList>())
    {
        list->ScrollToRow(row);
        return *this;
    }
    auto* window = _node->GetAbove<engine::ScrollView>();
    const Template* pattern = NearestTemplate(*_node);
    const MadeRows* made = pattern ? pattern->Get<MadeRows>() : nullptr;
    if (window && made && row > 0 && row < std::ssize(made->rows) && made->rows[row])
        window->ScrollTo(*made->rows[row]->Get<engine::Rect>());
    else
        (window ? *window : As<engine::ScrollView>()).SetVerticalPosition(1);
    return *this;
}

View View::Facts(const std::vector<Fact>& facts) const
{
    return Rows(facts, [](View row, const Fact& fact) {
        row["label"].Term(fact.term);
        row["text"].Text(fact.text).Style(fact.style);
    });
}

View View::Bars(const std::vector<Bar>& bars) const
{
    return Rows(bars, [](View row, const Bar& bar) {
        row.Value(bar.value)["label"].Term(bar.term);
        row["bar"].As<kit::Bar>().SetFair(bar.fairAt / 100);
    });
}

View View::SortedBy(std::string_view cell, bool descending) const
{
    As<kit::Table>().ShowSorting(cell, descending);
    return *this;
}
