#include "ui/panels/refreshing_panel.h"

#include "calendar/game_controller.h"
#include "ui/panels/panel_manager.h"

void RefreshingPanel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    RefreshSoon();
}

void RefreshingPanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (calledByManager)
        Refresh();
}

void RefreshingPanel::ActivePanelUpdate()
{
    const bool isCovered = PanelManager::Instance()->PanelInFront() != this;
    if (std::exchange(_wasCovered, isCovered) && !isCovered)
        RefreshSoon();
    if (_isStale && IsShown())
        Refresh();
}

void RefreshingPanel::Refresh()
{
    _isStale = false;
    if (GameController::Instance())
        RefreshPanel();
}
