#include "ui/panels/catalogue.h"

#include "screens/match_day/after/match_summary_panel.h"
#include "screens/match_day/after/pm_results_panel.h"
#include "screens/match_day/match_moment.h"

static void ListAfterTheMatch(Catalogue& area)
{
    using enum MatchDayStep;
    constexpr MatchMoment::Kind kCupFinal = MatchMoment::Kind::CupFinal;
    // clang-format off
    area.Screen<MatchSummaryPanel>(Layer::Main, SceneID::MatchDay).Before(MatchMoment{.step = Summary, .lead = 2}).Then("wait 8")
        .Variant("lost").From("chairman").Before(MatchMoment{.step = Summary, .lead = -1, .trouble = true})
        .Variant("penalties").Before(MatchMoment{.step = Summary, .kind = kCupFinal, .lead = 0}).SetUp([](auto& summary) { View(summary)["tabs"].Choose(3); });
    area.Screen<PMResults_Panel>(Layer::Main, SceneID::MatchDay).Before(MatchMoment{Results})
        .Variant("tables").SetUp([](auto& results) { View(results).Mode("tables")["view"].Choose(1); })
        .Variant("cup").Before(MatchMoment{.step = Results, .kind = kCupFinal, .lead = 0});
    // clang-format on
    MatchDayPanel::Takes<MatchSummaryPanel>(area, Show::MatchSummary);
    MatchDayPanel::Takes<PMResults_Panel>(area, Show::MatchResults);
    area.Widget<PMLeagueTable_Panel>();
}

static const Catalogue::Entry kAfterTheMatch("match_day/after", ListAfterTheMatch);
