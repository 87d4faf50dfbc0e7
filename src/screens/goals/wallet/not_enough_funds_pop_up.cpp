/*
 * Lets the board tell the user that money is short, and offers a way to ask it for more, which
 * closes this screen and opens the board's.
 */
#include "screens/goals/wallet/not_enough_funds_pop_up.h"

#include "engine/text/terms.h"
#include "finance/finance_controller.h"
#include "presentation/people/avatar.h"
#include "show/business.h"
#include "ui/kit/view.h"
#include "ui/panels/panel_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"

void NotEnoughFundsPopUp::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("AskBoard", [this] {
        Dismiss();
        PanelManager::OpenInFront([] { Show::Board(); }); // a player's profile would hide it
    });
}

void NotEnoughFundsPopUp::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    const View screen = *this;
    screen["board"].As<Avatar>().SetFromBoard(MyClub());
    // MyClub() is tested first, so without a club the button is off and the finance controller
    // isn't touched.
    screen["ask"].OffUnless(MyClub() && MyClub()->_financeController->CanIncreaseBudgets(),
                            engine::Terms::Get("FundsNoneToSpare"));
}
