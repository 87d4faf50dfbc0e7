#include "screens/match_day/todays_fixtures_panel.h"

#include "engine/scene/stage.h"
#include "presentation/competitions/league_table_display.h"
#include "presentation/highlights/highlight_viewer.h"
#include "presentation/sound/sound_manager.h"
#include "screens/match_day/match_day_ambient_sound_manager.h"
#include "screens/match_day/widgets/match_score.h"
#include "screens/match_day/widgets/todays_results.h"
#include "ui/kit/view.h"

void TodaysFixturesPanel::Bind(engine::Binder& layout)
{
    MatchDayPanel::Bind(layout);
    layout.On("BeginMatch", [this] { OnBeginMatch(); });
}

void TodaysFixturesPanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    HighlightViewer::Get().CreateCrowd(true);
    SoundManager::Get().PlaySoundEffect(SFX::com298, {.pausesWithGame = true});
    View(*this).As<MatchScore>().Refresh();
    View(*this).As<TodaysResults>().Refresh();
    const Fixture& match = TodaysMatch().GetFixture();
    const bool isLeague = match._fixtureType == FixtureType::League;
    View(*this).Mark("cup", !isLeague);
    if (isLeague)
        View(*this).As<LeagueTable_Display>().SetCompetition(match._compID);
}

void TodaysFixturesPanel::ActivePanelUpdate()
{
    MatchDayAmbientSoundManager::Instance().UpdateCrowdSounds(static_cast<float>(engine::Time::FrameSeconds()));
}
