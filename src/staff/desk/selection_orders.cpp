/*
 * Writes the user's selection order together with its one-match mark, so that a lasting order
 * clears an older mark and EndWithMatch leaves it in force.
 */
#include "staff/desk/selection_orders.h"

#include "world/user/rud_user.h"

static void Set(SelectionPreference order, bool isForOneMatch)
{
    User().userMessageData.OverrideSelectionPref = order;
    User().userMessageData.isSelectionPrefForOneMatch = isForOneMatch;
}

void SelectionOrders::Give(SelectionPreference order) { Set(order, false); }
void SelectionOrders::GiveForOneMatch(SelectionPreference order) { Set(order, true); }

void SelectionOrders::EndWithMatch()
{
    if (User().userMessageData.isSelectionPrefForOneMatch)
        Give(SelectionPreference::None);
}
