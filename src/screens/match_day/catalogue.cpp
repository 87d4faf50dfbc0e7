#include "ui/panels/catalogue.h"

#include "engine/text/terms.h"
#include "screens/match_day/match_day_panel.h"
#include "screens/match_day/match_display_panel.h"
#include "screens/match_day/match_moment.h"
#include "show/match_day.h"
#include "show/notices.h"
#include "world/persistence/data_manager.h"

static void TellOfFailedSaveAtTheClub()
{
    PanelManager::OnSceneLoadTrasition.push_back([why = DataManager::Instance()->notice]() -> BasePanel* {
        Show::Notification(engine::Terms::Get("GameNotSaved"), why, true);
        return nullptr;
    });
}

static void ListMatchDay(Catalogue& area)
{
    Show::MatchDay.Answer([](Fixture*) { Show::SceneAfterLoading(SceneID::MatchDay); });
    Show::MatchNotSaved.Answer(TellOfFailedSaveAtTheClub);
    MatchMoment::ListSteps(area);
}

static const Catalogue::Entry kMatchDay("match_day", ListMatchDay);
