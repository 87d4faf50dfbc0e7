/*
 * Puts nodes into the content of the scroll view beside it and takes them out again. No list is
 * stored: an index is counted afresh from the children of that content, so their order is the
 * order of the items. Children without a Rect, and those marked as taken off, don't count.
 */
#include "ui/kit/lists/scroll_list.h"

#include "ui/kit/view.h"

using engine::Node;
using engine::Rect;

namespace
{
// Tells a node that ClearList kept from an item, since both stay children of the content.
struct OffTheList : engine::Component
{
};
}

Node& ScrollList::Contents() const
{
    const Rect* m_listContents = View(*this).As<engine::ScrollView>().Content();
    if (!m_listContents)
        throw std::logic_error("The list \"" + GetNode().Name() + "\" has no column or row for its items");
    return m_listContents->GetNode();
}

ScrollList::ScrollDirection ScrollList::Direction() const
{
    return Get<engine::ScrollView>()->ScrollsVertically() ? ScrollDirection::Vertical : ScrollDirection::Horizontal;
}

std::vector<Node*> ScrollList::Items() const
{
    std::vector<Node*> items;
    for (const auto& child : Contents().Children())
        if (child->Get<Rect>() && !child->Get<OffTheList>())
            items.push_back(child.get());
    return items;
}

Node* ScrollList::GetItem(int index) const
{
    const std::vector<Node*> items = Items();
    return index >= 0 && index < std::ssize(items) ? items[index] : nullptr;
}

int ScrollList::IndexOf(const Node& item) const
{
    const std::vector<Node*> items = Items();
    const auto found = std::ranges::find(items, &item);
    return found == items.end() ? -1 : static_cast<int>(found - items.begin());
}

void ScrollList::InsertItem(int index, Node& item)
{
    if (!item.Get<Rect>())
        return engine::Log::Error("Trying to add none UI item to scroll list");
    item.MoveTo(Contents());
    if (auto* off = item.Get<OffTheList>())
        off->DestroyNow();
    item.Get<Rect>()->SetLeftOut(false);
    const auto& all = Contents().Children();
    // Last for now, so that the index counts the other items without it: 1 among three others
    // finds the second, whose place it takes, and 3 finds the item itself, which stays last.
    item.SetPlace(all.size());
    if (const Node* next = GetItem(index))
        item.SetPlace(std::ranges::find(all, next, &std::unique_ptr<Node>::get) - all.begin());
}

void ScrollList::RemoveItem(int index)
{
    if (Node* item = GetItem(index))
        item->DestroyNow();
}

void ScrollList::RemoveItem(Node& item)
{
    if (!item.Get<Rect>())
        engine::Log::Error("Trying to remove none UI item to scroll list");
    else if (IndexOf(item) < 0)
        engine::Log::Error("Cannot find item in list for removal");
    else
        item.DestroyNow();
}

void ScrollList::ClearList(bool destroyItems)
{
    // Items gives a vector of its own, so destroying children doesn't upset the loop.
    for (Node* item : Items())
        if (destroyItems)
            item->DestroyNow();
        else
        {
            item->Add<OffTheList>();
            item->Get<Rect>()->SetLeftOut(true);
        }
    Get<engine::ScrollView>()->StopMoving();
    Contents().Get<Rect>()->SetPosition({0, 0});
}
