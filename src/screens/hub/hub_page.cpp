#include "screens/hub/hub_page.h"

#include "calendar/game_controller.h"
#include "career/desk/daily_login.h"
#include "messages/mail_manager.h"
#include "messages/ticker_tape_list.h"
#include "presentation/news/news_bar.h"
#include "show/hub.h"
#include "show/inbox.h"
#include "transfers/transfer_market.h"
#include "ui/kit/view.h"
#include "ui/panels/panel_manager.h"
#include "world/date_manager.h"
#include "world/util/utils.h"

using NextStep = GameController::NextStep;

void HubPage::Bind(engine::Binder& layout)
{
    LivePage::Bind(layout);
    layout.On("Advance", [this] { AdvancePressed(); });
}

void HubPage::Created()
{
    for (Event<>* change : {&DateManager::DateChanged, &GameController::AdvanceFinished, &MailManager::MailBoxUpdated})
        _events += change->Subscribe([this] { RefreshSoon(); });
}

void HubPage::BringIn(bool calledByManager)
{
    if (calledByManager)
        Show::OnReturnHome.Raise();
    LivePage::BringIn(calledByManager);
    if (!calledByManager)
        return;
    Show::NavButtons(true);
    View(*this)["page"]["body"].ScrollTo(0);
}

void HubPage::GoBack() { Show::QuitWarning(); }

void HubPage::RefreshPanel()
{
    if (!GameController::Instance()) // pages on accounts are tried in a hub without a career
        return;
    View(*this)["page"]["subtitle"].Text(Utils::ToLongDateString(DateManager::gameDate));
    ShowWorld();
    UpdateAdvanceBtn();
    for (NewsBar* bar : GetNode().GetAllBelow<NewsBar>())
        bar->Startup();
    Utils::ClearPressAvatar();
    queueTickerTape = true;
}

void HubPage::UpdateAdvanceBtn()
{
    const NextStep step = GameController::Instance()->GetNextStep();
    const auto [term, icon] = step == NextStep::Mail          ? std::pair("HubOpenMail", "mail")
                              : step == NextStep::Match       ? std::pair("PlayMatch", "whistle")
                              : step == NextStep::EndOfCareer ? std::pair("HubLookBack", "medal")
                                                              : std::pair("Advance", "next");
    View(*this)["advance"].Term(term)["advanceIcon"].Icon(icon);
}

void HubPage::AdvancePressed()
{
    GameController& game = *GameController::Instance();
    if (game.IsAdvancing())
        return;
    switch (game.PassAdvanceGates())
    {
    case NextStep::Mail:
        return Show::MailboxToGoOn();
    case NextStep::Days:
        return Show::CalendarDisplay();
    case NextStep::Match:
    case NextStep::EndOfCareer:
        return game.Advance();
    case NextStep::LeftClub:
        return;
    }
}

void HubPage::ActivePanelUpdate()
{
    LivePage::ActivePanelUpdate();
    if (!queueTickerTape || !IsShown() || IsTransitioning() || PanelManager::IsPopUpActive() ||
        DailyLogin::waitingForServerDateCheck)
        return;
    queueTickerTape = false;
    if (!TransferMarket::NeedToAdvanceNow())
        TickerTapeList::ShowNextMessage();
}
