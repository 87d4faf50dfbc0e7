#include "ui/panels/catalogue.h"

#include "screens/match_day/before/end_game_stats_panel.h"
#include "screens/match_day/before/squad_preview_panel.h"
#include "screens/match_day/match_moment.h"

static void ListPreviews(Catalogue& area)
{
    using enum MatchDayStep;
    area.Screen<EndGameStats_Panel>(Layer::Main, SceneID::MatchDay)
        .Before(MatchMoment{Preview})
        .Variant("final")
        .From("director")
        .Before(MatchMoment{Preview, MatchMoment::Kind::CupFinal});
    MatchDayPanel::Takes<EndGameStats_Panel>(area, Show::MatchPreview);

    area.Screen<SquadPreviewPanel>(Layer::Main, SceneID::MatchDay)
        .Before(MatchMoment{HomeLineUp})
        .Variant("waiting")
        .Then("wait 5")
        .Variant("final")
        .Before(MatchMoment{HomeLineUp, MatchMoment::Kind::CupFinal});
    area.Answer<SquadPreviewPanel>(Show::HomeLineUp, [](auto& preview) { return preview.SetTeam(0), true; });
    area.Answer<SquadPreviewPanel>(Show::AwayLineUp, [](auto& preview) { return preview.SetTeam(1), true; });
}

static const Catalogue::Entry kPreviews("match_day/before", ListPreviews);
