/*
 * Lists the screens and widgets of the match day and answers the requests that other code makes
 * through Show. The entry at the end hands ListMatchDay to the catalogue under a name; that
 * function registers the steps of a match, then the widgets, then the fixtures screen, and leaves
 * the television bumper to ListBumper.
 */
#include "ui/panels/catalogue.h"

#include "engine/text/terms.h"
#include "screens/match_day/match_day_panel.h"
#include "screens/match_day/match_moment.h"
#include "screens/match_day/qwb_tv_transition.h"
#include "screens/match_day/todays_fixtures_panel.h"
#include "screens/match_day/widgets/match_display_panel_stats.h"
#include "screens/match_day/widgets/match_events.h"
#include "screens/match_day/widgets/match_players.h"
#include "screens/match_day/widgets/match_score.h"
#include "screens/match_day/widgets/todays_results.h"
#include "show/dialogues.h"
#include "show/match_day.h"
#include "show/notices.h"
#include "world/persistence/data_manager.h"

static void TellOfFailedSaveAtTheClub()
{
    // The notice is read here, when the failure is reported, and not later when the scene has
    // loaded and the message appears.
    PanelManager::OnSceneLoadTransition.push_back([why = DataManager::Instance()->notice]() -> BasePanel* {
        Show::Notification(engine::Terms::Get("GameNotSaved"), why, true);
        return nullptr;
    });
}

static void ListBumper(Catalogue& area)
{
    area.Screen<QWBTVTransition>(Layer::Coins, {SceneID::Hub, SceneID::MatchDay})
        .WithoutBackdrop()
        .SetUp([](auto& bumper) {
            bumper.DisplayTransition({}, engine::Terms::Get("SummaryManOfTheMatch"));
            bumper.timeOnScreen = -100; // long enough to be looked at
        });
    area.Answer(Show::TvTransition, &QWBTVTransition::DisplayTransition);
    Show::TurnOfTvTransition.Answer([] { return PanelManager::GetShown<QWBTVTransition>() != nullptr; });
    // The Bumper step is marked as done inside the function handed to TvTransition, so completing
    // it is left to whoever calls that function.
    Show::KickOffBumper.Answer([] { return Show::TvTransition([] { TodaysMatch().Done(MatchDayStep::Bumper); }, ""); });
}

static void ListMatchDay(Catalogue& area)
{
    // The fixture is ignored: the request does no more than load the match-day scene.
    Show::MatchDay.Answer([](Fixture*) { Show::SceneAfterLoading(SceneID::MatchDay); });
    Show::MatchNotSaved.Answer(TellOfFailedSaveAtTheClub);
    MatchMoment::ListSteps(area);

    area.Widget<MatchScore>();
    area.Widget<MatchEvents>();
    area.Widget<MatchDisplayPanel_Stats>();
    area.Widget<MatchDisplayPanel_Player>();
    area.Widget<MatchPlayerDisplay>();
    area.Widget<MatchLineUps>();
    area.Widget<TodaysResults>();

    area.Screen<TodaysFixturesPanel>(Layer::Main, SceneID::MatchDay).Before(MatchMoment{MatchDayStep::TodaysFixtures});
    MatchDayPanel::Takes<TodaysFixturesPanel>(area, Show::TodaysFixtures);
    ListBumper(area);
}

// As a static object the entry is constructed without a call, so ListMatchDay needs no mention
// elsewhere.
static const Catalogue::Entry kMatchDay("match_day", ListMatchDay);
