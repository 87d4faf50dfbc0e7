#include "screens/hub/live_page.h"

#include "calendar/game_controller.h"
#include "screens/hub/ways.h"
#include "ui/panels/panel_manager.h"

void LivePage::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    BindWays(layout);
    RefreshSoon();
}

void LivePage::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager || !GameController::Instance())
        return;
    _isStale = false;
    RefreshPanel();
}

void LivePage::ActivePanelUpdate()
{
    const bool isCovered = PanelManager::IsPopUpActive();
    if (std::exchange(_wasCovered, isCovered) && !isCovered)
        RefreshSoon();
    if (IsShown() && GameController::Instance() && std::exchange(_isStale, false))
        RefreshPanel();
}
