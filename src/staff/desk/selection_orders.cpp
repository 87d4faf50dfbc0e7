#include "staff/desk/selection_orders.h"

#include "world/records/football.h"
#include "world/user/rud_user.h"

namespace
{
constexpr int kForOneMatch = 16; // stands beside the order

SelectionPreference& Order() { return User().userMessageData.OverrideSelectionPref; }
bool IsForOneMatch() { return static_cast<int>(Order()) >= kForOneMatch; }
}

SelectionPreference SelectionOrders::InForce()
{
    return static_cast<SelectionPreference>(static_cast<int>(Order()) % kForOneMatch);
}

void SelectionOrders::Give(SelectionPreference order) { Order() = order; }

void SelectionOrders::GiveForOneMatch(SelectionPreference order)
{
    Order() = static_cast<SelectionPreference>(kForOneMatch + static_cast<int>(order));
}

void SelectionOrders::EndWithMatch()
{
    if (IsForOneMatch())
        Order() = SelectionPreference::None;
}
