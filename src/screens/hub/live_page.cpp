#include "screens/hub/live_page.h"

#include "screens/hub/ways.h"

void LivePage::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    BindWays(layout);
}
