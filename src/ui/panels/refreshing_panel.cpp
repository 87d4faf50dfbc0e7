#include "ui/panels/refreshing_panel.h"

#include "engine/text/terms.h"
#include "ui/panels/panel_manager.h"

void RefreshingPanel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    _languageChanged = engine::Terms::LanguageChanged.Subscribe([this] { RefreshSoon(); });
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
    RefreshPanel();
}
