#include "ui/panels/catalogue.h"

#include "calendar/game_controller.h"
#include "career/desk/job_board.h"
#include "career/job_manager.h"
#include "finance/sponsorship_offer.h"
#include "presentation/news/league_snapshot_panel.h"
#include "presentation/news/news_bar.h"
#include "screens/hub/calendar_display.h"
#include "screens/hub/home_screen_panel.h"
#include "screens/hub/main_hub_manager.h"
#include "screens/hub/main_nav_panel.h"
#include "screens/hub/menus/hints_and_tips_panel.h"
#include "screens/hub/menus/options.h"
#include "screens/hub/menus/quit_warning.h"
#include "screens/hub/menus/squad_talks_panel.h"
#include "screens/hub/unemployment_hub.h"
#include "show/dialogues.h"
#include "show/hub.h"
#include "transfers/transfer_market.h"
#include "ui/panels/samples.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

static constexpr const char* kFirstDay = "manager 2026-06-23";

static void ListHubPages(Catalogue& area)
{
    area.Widget<NewsBar>();
    area.Widget<LeagueSnapshotPanel>();

    area.Screen<MainNavPanel>(Layer::Shell, SceneID::Hub).First();
    area.Answer(Show::NavButtons, &MainNavPanel::EnableNavButtons);

    area.Screen<HomeScreen_Panel>(Layer::Main, SceneID::Hub)
        .First()
        .Before([] { // some weeks have no news
            Player& player = Sample::OtherPlayer();
            TransferMarket::AddToGlobalTransferHistory(&player, DateManager::gameDate, player._currentClub, MyClub(),
                                                       12'500'000);
        })
        .Variant("director")
        .From("director")
        .Variant("sought-after")
        .From("director")
        .Before([] {
            User().userMessageData.sponsorshipOffers.emplace_back();
            User().loanOffers.emplace_back().daysRemaining = 1;
        })
        .Variant("chairman")
        .From("chairman")
        .Variant("first-day")
        .From(kFirstDay);
    Show::HomeScreen.Answer(HomeScreen_Panel::GoToHomeScreenPanel);

    area.Screen<UnemploymentHub>(Layer::Main, SceneID::Hub).From("jobless").Variant("director").Before([] {
        User().userRole = UserRole::Director;
        User().InitialiseReputationForNewGame();
        JobManager::GenerateVacancies();
    });
    area.Screen<JobPreview>(Layer::PopUp, SceneID::Hub).From("jobless").SetUp([](auto& preview) {
        preview.ShowClub(JobBoard::DrawClubsOutOfReach().at(0));
    });

    area.Screen<CalendarDisplay>(Layer::PopUp, SceneID::Hub).WithoutBackdrop().SetUp([](auto& strip) {
        strip._dayLength = 100; // long enough to be looked at
    });
    area.Answer<CalendarDisplay>(Show::CalendarDisplay);
    Show::IsCalendarActive.Answer([] { return CalendarDisplay::_isActive; });
}

static void ListHubMenus(Catalogue& area)
{
    area.Screen<MainHubManager>(Layer::Main, SceneID::Hub)
        .Variant("chairman")
        .From("chairman")
        .Variant("jobless")
        .From("jobless");
    area.Screen<SquadTalksPanel>(Layer::PopUp, SceneID::Hub).Variant("first-day").From(kFirstDay);

    area.Screen<HintsAndTipsPanel>(Layer::Main, SceneID::Hub).Variant("director").From("director");
    area.Answer<HintsAndTipsPanel>(Show::HintsAndTips);
    Show::RandomTip.Answer(HintsAndTipsPanel::GetRandomTip);

    area.Screen<OptionsPanel>(Layer::PopUp, SceneID::Hub).Variant("over").Before([] {
        DataManager::Instance()->seasonChangeUnfinished = true;
    });
    area.Answer<OptionsPanel>(Show::Options);
    area.Screen<HelpPanel>(Layer::Main, SceneID::Hub);
    area.Answer<HelpPanel>(Show::Help);
    area.Screen<GraphicsSettingsPanel>(Layer::PopUp, {SceneID::Hub, SceneID::Startup});
    area.Answer<GraphicsSettingsPanel>(Show::GraphicsSettings);
    area.Screen<DebugPanel>(Layer::PopUp, SceneID::Hub).Variant("refused").Then("tap #activate");
    area.Answer<DebugPanel>(Show::DebugMenu);

    area.Screen<QuitWarning>(Layer::Coins,
                             {SceneID::Hub, SceneID::MatchDay, SceneID::Stadium, SceneID::EditorAndComps});
    Show::QuitWarning.Answer(QuitWarning::Request);
    area.Step("close-window", [](const std::string&) { Show::QuitWarning(); });
}

static void ListHub(Catalogue& area)
{
    ListHubPages(area);
    ListHubMenus(area);
}

static const Catalogue::Entry kHub("hub", ListHub);
