/*
 * Keeps texts and the index of the chosen one; both ways of changing them fill the rows anew, so
 * that the mark follows the choice.
 */
#include "ui/kit/lists/picker.h"

void Picker::SetTexts(std::vector<std::string> texts, int selected)
{
    _texts = std::move(texts);
    _selectedIndex = selected;
    Fill();
}

void Picker::Select(int index)
{
    _selectedIndex = index;
    Fill();
    ScrollToRow(index);
    OnSelect();
}

void Picker::Fill()
{
    SetRows(static_cast<int>(_texts.size()), [this](View row, int index) {
        row.Mark("chosen", index == _selectedIndex).Text(_texts[index]).OnClick([this, index] { Select(index); });
    });
}
