#include "ui/panels/catalogue.h"

#include "screens/match_day/live/active_match_panel.h"
#include "screens/match_day/live/commentary_manager.h"
#include "screens/match_day/live/end_match_panel.h"
#include "screens/match_day/live/match_display_panel_pitch.h"
#include "screens/match_day/live/pitch_display_advice.h"
#include "screens/match_day/live/pitch_overlays.h"
#include "screens/match_day/live/rated_elevens.h"
#include "screens/match_day/match_moment.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

static void ListLiveMatch(Catalogue& area)
{
    area.Widget<MatchDisplayPanel_Pitch>();
    area.Widget<RatedElevens>();
    area.Widget<CommentaryManager>();
    area.Widget<PitchDisplay_Advice>();
    area.Widget<PitchPopIn>();
    area.Widget<InfoBoxGoalScoredObj>();
    area.Widget<PitchDisplay_Card>();
    area.Widget<PitchDisplay_Sub>();
    area.Widget<PenaltyDisplay>();

    using Kind = MatchMoment::Kind;
    constexpr MatchDayStep kLive = MatchDayStep::Live;
    constexpr MatchMoment kLate{.step = kLive, .minute = 75, .lead = 1}; // for a director: no injury calls him away
    const auto showTab = [](int tab) { return [tab](ActiveMatch_Panel& match) { View(match)["tabs"].Choose(tab); }; };
    // clang-format off
    area.Screen<ActiveMatch_Panel>(Layer::Main, SceneID::MatchDay).Before(MatchMoment{.step = kLive, .minute = 64, .lead = 1})
        .Variant("kick-off").From("director").Before(MatchMoment{kLive})
        .Variant("goal").Then("do match-watch").Then("do match-lead 9")
            .Then("push #dismissAdvice #proceed #advance until #scorerName").Then("wait 0.6")
        .Variant("card").Then("do match-red-card").Then("wait 0.3")
        .Variant("advice").Then("do match-advice").Then("wait 0.3")
        .Variant("heat").From("director").Before(kLate).SetUp(showTab(2)).Then("tap #heatMap")
        .Variant("shots").From("director").Before(kLate).SetUp(showTab(1)).Then("tap #heatMap").Then("tap #heatMap")
        .Variant("players").From("director").Before(kLate).Then("tap #heatMap").Then("tap #heatMap").Then("tap #heatMap")
        .Variant("ratings").From("director").Before(kLate).Then("tap #heatMap")
        .Variant("shoot-out").Before(MatchMoment{kLive, Kind::CupFinal, MatchMoment::kInShootOut, 0})
        .Variant("over").Before(MatchMoment{kLive, Kind::Under23}).Then("tap #advance").Then("tap #advance").Then("back");
    area.Screen<EndMatchPanel>(Layer::PopUp, SceneID::MatchDay).Before(MatchMoment{MatchDayStep::Summary, Kind::Friendly})
        .Variant("under-23").Before(MatchMoment{MatchDayStep::Summary, Kind::Under23});
    area.Screen<SkipToEndQuestion>(Layer::PopUp, SceneID::MatchDay).Before(MatchMoment{.step = kLive, .minute = 23});
    // clang-format on
    MatchDayPanel::Takes<ActiveMatch_Panel>(area, Show::LiveMatch);

    // So that `push #advance` goes on through the breaks, but doesn't skip the play between them, and finds it in
    // two dimensions.
    area.Step("match-watch", [](const std::string&) {
        User().matchSpeed = MatchSpeed::Ultra;
        User().highlightMode = RUDUser::HighlightMode::Off;
        if (MatchEngine* match = TodaysMatch().GetEngine())
            match->SetSpeed(MatchSpeed::Ultra);
        View(*PanelManager::Get<ActiveMatch_Panel>())["advance"].Usable(false);
    });
}

static const Catalogue::Entry kLiveMatch("match_day/live", ListLiveMatch);
