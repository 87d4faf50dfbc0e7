#include "ui/panels/catalogue.h"

#include "screens/match_day/match_moment.h"
#include "screens/match_day/selection/match_changes_panel.h"
#include "screens/match_day/selection/team_selection_panel.h"

static void ListSelection(Catalogue& area)
{
    using enum MatchDayStep;
    area.Screen<TeamSelection_Panel>(Layer::Main, SceneID::MatchDay)
        .Before(MatchMoment{TeamSelection})
        .Variant("holding")
        .Then("tap #bench/place:2")
        .Variant("short")
        .Then("drag #eleven/place:1 #eleven/place:11")
        .Then("tap #eleven/place:5")
        .Then("tap #unpicked/wanted")
        .Variant("retuned")
        .Before([] {
            MatchMoment{}();
            TacticSettings{.formation = FormationID::Preset_352, .playStyle = PlayStyle::Possession}.StoreAsLastMatch();
        })
        .Then("tap #formation/next")
        .Variant("opponent")
        .Then("tap #toggleTeams")
        .Variant("director")
        .From("director")
        .Variant("under-23")
        .Before(MatchMoment{TeamSelection, MatchMoment::Kind::Under23});
    MatchDayPanel::Takes<TeamSelection_Panel>(area, Show::TeamSelection);
    area.Screen<TeamSelectPopUp>(Layer::PopUp, SceneID::MatchDay)
        .Before(MatchMoment{TeamSelection})
        .Variant("director")
        .From("director");

    area.Screen<MatchChangesPanel>(Layer::Main, SceneID::MatchDay)
        .Before(MatchMoment{.step = Changes, .minute = 67})
        .Then("drag #bench/place:2 #eleven/place:3")
        .Variant("trouble")
        .Before(MatchMoment{.step = Changes, .minute = 67, .trouble = true})
        .Variant("director")
        .From("director");
    // An under-23 side has its own coach.
    area.Answer<MatchChangesPanel>(
        Show::MatchChanges, [](BasePanel& screen) { return !TodaysMatch().IsUnder23() && (screen.BringIn(), true); });
}

static const Catalogue::Entry kSelectionScreens("match_day/selection", ListSelection);
