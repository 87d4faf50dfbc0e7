#include "screens/career/profile/rate_app_pop_up.h"

#include "career/rate_app_manager.h"
#include "messages/ticker_tape_list.h"
#include "online/support.h"
#include "show/hub.h"
#include "ui/kit/view.h"
#include "ui/panels/panel_manager.h"

bool RateAppPopUp::TakeTurn()
{
    if (RateAppManager::ratingPending)
        PanelManager::Open<RateAppPopUp>();
    return PanelManager::GetShown<RateAppPopUp>();
}

void RateAppPopUp::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Like", [this] {
        Dismiss();
        RateAppManager::OnLikeApp();
    });
    layout.On("Dislike", [this] {
        RateAppManager::OnRefuseRateApp();
        Support::Has(Support::Address::Contact) ? ShowQuestion(false) : Dismiss();
    });
    layout.On("Feedback", [this] {
        Dismiss();
        Support::Open(Support::Address::Contact);
    });
}

void RateAppPopUp::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    RateAppManager::DoRateOurApp();
    Show::NavButtons(false);
    ShowQuestion(true);
}

void RateAppPopUp::ShowQuestion(bool isFirst)
{
    View(*this)["popUp"].Mode(isFirst ? "asking" : "sorry")["title"].Term(isFirst ? "RateTitle" : "RateSorryTitle");
}

void RateAppPopUp::DismissCompleteEvent()
{
    Show::NavButtons(true);
    BasePanel::DismissCompleteEvent();
    TickerTapeList::ShowNextMessage();
}
