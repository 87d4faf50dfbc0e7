/*
 * Keeps the indexes of options that are switched off and marks the rows of the dropdown's list to
 * match, each time it opens and after each accepted change.
 */
#include "ui/small/drop_down_controller.h"

#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/toggle.h"

engine::Dropdown& DropDownController::Dropdown() const { return *GetNode().GetBelow<engine::Dropdown>(); }
int DropDownController::OptionCount() const { return static_cast<int>(Dropdown().Options().size()); }

void DropDownController::Created()
{
    _opened = Dropdown().Opened.Subscribe([this] { ShowInOpenList(); });
}

// The list begins with a hidden row.
void DropDownController::ShowInOpenList()
{
    const std::vector<engine::Toggle*> rows = Dropdown().Rows();
    // Option 2 stands in row 3, hence the shift by one; with fewer than two rows nothing is
    // touched.
    for (int row = 1; row < std::ssize(rows); ++row)
        rows[row]->SetUsable(!indexesToDisable.contains(row - 1));
}

void DropDownController::EnableOption(int index, bool enable)
{
    if (index < 0 || index >= OptionCount())
        return;
    if (enable)
        indexesToDisable.erase(index);
    else
        indexesToDisable.insert(index);
    ShowInOpenList();
}

void DropDownController::EnableOption(const std::string& label, bool enable)
{
    const auto& options = Dropdown().Options();
    // A label that isn't found gives the option count as its index, which the other overload turns
    // away; of equal labels the first is taken.
    EnableOption(static_cast<int>(std::ranges::find(options, label, &engine::Dropdown::Option::text) - options.begin()),
                 enable);
}

void DropDownController::EnableAllOptions()
{
    for (int index = 0; index < OptionCount() - 1; ++index)
        EnableOption(index, true);
}

void DropDownController::DisableAllOptions()
{
    Dropdown().SetIndex(OptionCount() - 1);
    for (int index = 0; index < OptionCount() - 1; ++index)
        EnableOption(index, false);
}
