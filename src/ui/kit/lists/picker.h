#pragma once

#include "ui/kit/lists/managed_scroll_list.h"

/// A recycling list of texts with a place for the one that is selected.
class Picker : public ManagedScrollList
{
public:
    int _selectedIndex = 0;
    engine::Ref<engine::Node> _selectionHighlight;

    /// What selecting does is for a class that derives from it.
    virtual void OnSelect() {}
};

/// A row for a list of std::string.
class PickerItem_Text : public ManagedScrollItem
{
public:
    void UpdateData(const IListData& data) override { View(*this).Text(data.As<std::string>()); }
};
