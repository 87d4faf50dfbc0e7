#pragma once

#include "engine/ui/controls/scroll_view.h"

/// Beside a scroll view whose content is a column or a row: a list whose items all exist for as long as they are on it.
/// What the layout puts there are its first items.
class ScrollList : public engine::Component
{
public:
    enum class ScrollDirection { Horizontal = 0, Vertical = 1 };

    void AddItem(engine::Node& item) { InsertItem(Count(), item); }
    void AddItem(engine::Rect& item) { AddItem(item.GetNode()); }
    /// An index past the end appends.
    void InsertItem(int index, engine::Node& item);
    /// The item is destroyed.
    void RemoveItem(int index);
    void RemoveItem(engine::Node& item);
    /// Items that aren't destroyed stay out of sight until they are added again.
    void ClearList(bool destroyItems);

    int Count() const { return static_cast<int>(Items().size()); }
    /// None for an index that there isn't.
    engine::Node* GetItem(int index) const;
    /// -1 for one that isn't on the list.
    int IndexOf(const engine::Node& item) const;
    ScrollDirection Direction() const;
    /// Where copies of a template are made before they are added.
    engine::Node& Contents() const;

private:
    std::vector<engine::Node*> Items() const;
};
