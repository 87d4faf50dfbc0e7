#pragma once

#include "ui/kit/lists/managed_scroll_list.h"

/// `<list made-of="Picker">` of texts, one of which is chosen and marked so. What choosing does is for a class that
/// derives from it.
class Picker : public ManagedScrollList
{
public:
    void SetTexts(std::vector<std::string> texts, int selected = 0);
    void Select(int index);
    int SelectedIndex() const { return _selectedIndex; }

protected:
    virtual void OnSelect() {}

private:
    void Fill();

    std::vector<std::string> _texts;
    int _selectedIndex = 0;
};
