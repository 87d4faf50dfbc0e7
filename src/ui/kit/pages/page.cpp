/*
 * Leads a back press either to an open detail or to the page's own back action, with the "open"
 * mark as the state: Close clears it, and Shape derives _hidesList and the key subscription from
 * it.
 */
#include "ui/kit/pages/page.h"

#include "engine/ui/input.h"
#include "ui/kit/view.h"
#include "ui/panels/base_panel.h"

namespace kit
{
void Page::Bind(engine::Binder& layout)
{
    _back = layout.Values().ActionOf("back");
    layout.On("PageBack", [this] { GoBack(); });
}

void Page::GoBack()
{
    ListDetail* detail = GetNode().GetBelow<ListDetail>();
    if (!detail || !detail->Close())
        _back.Run(GetNode());
}

void ListDetail::Shape(engine::LayoutValues& values)
{
    const bool hidesList = values.Bool("folds", false) && values.Look().HasMark("open");
    if (std::exchange(_hidesList, hidesList) == hidesList)
        return;
    // Keys are listened to only while the list is hidden.
    _keys = hidesList ? engine::Pointer::Delivered.Subscribe([this] { HearBackKey(); }) : engine::Subscription();
    if (Page* page = GetNode().GetAbove<Page>())
        View(*page).Mark("detail", hidesList);
}

bool ListDetail::Close()
{
    if (!_hidesList || !GetRect().IsSeen())
        return false;
    View(*this).Mark("open", false);
    return true;
}

void ListDetail::HearBackKey()
{
    // TakeBackKey is asked last, so that an unseen detail doesn't take the key.
    if (BasePanel* panel = GetNode().GetAbove<BasePanel>(); panel && GetRect().IsSeen() && panel->TakeBackKey())
        Close();
}
}
