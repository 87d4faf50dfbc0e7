#include "ui/panels/catalogue.h"

#include "presentation/competitions/league_table_display.h"
#include "screens/competitions/browser/competition_display_panel.h"
#include "screens/competitions/browser/fixtures_results_display_panel.h"
#include "screens/competitions/browser/knockout_display.h"
#include "screens/competitions/browser/transfer_rules.h"
#include "show/competitions.h"
#include "world/my_club.h"

static void ListBrowsers(Catalogue& area)
{
    using enum CompetitionID;
    const auto at = [](CompetitionID id) {
        return [id](CompetitionDisplay_Panel& browser) { browser.ShowCompetition(id); };
    };
    area.Widget<KnockoutEntry>();
    area.Widget<KnockoutDisplay>();
    // clang-format off
    area.Screen<CompetitionDisplay_Panel>(Layer::Main, SceneID::Hub)
        .Variant("top").SetUp(at(FranceLeague1))
        .Variant("cup").SetUp(at(EnglandCup2))
        .Variant("early").SetUp(at(EnglandCup1))
        .Variant("continental").SetUp(at(ChampionsLeague))
        .Variant("decided").From("chairman 2027-05-27").SetUp(at(ChampionsLeague))
        .Variant("figures").SetUp([](auto& browser) {
            browser.ShowCompetition(SpainLeague1);
            auto& table = View(browser).As<LeagueTable_Display>();
            table.UpdateTableDisplay();
            table.SetDisplayType(LeagueEntryDisplayType::LeagueStats);
            View(browser)["columns"].Choose(static_cast<int>(table.GetToggleState()));
        });
    // clang-format on
    area.Answer(Show::LeagueOfClub, &CompetitionDisplay_Panel::SetStartLeague);
    area.Answer<CompetitionDisplay_Panel>(Show::Competitions, [](auto& browser) { browser.SetStartLeague(MyClub()); });

    area.Screen<TransferRules>(Layer::PopUp, SceneID::Hub)
        .SetUp([](auto& popUp) { popUp.SetCompetition(EnglandLeague1, CompetitionInfoType::TransferRules); })
        .Variant("winners")
        .SetUp([](auto& popUp) { popUp.SetCompetition(EnglandCup1, CompetitionInfoType::CompetitionHistory); });

    area.Screen<FixturesResultsDisplay_Panel>(Layer::Main, SceneID::Hub)
        .SetUp(&FixturesResultsDisplay_Panel::Open)
        .Variant("jobless")
        .From("jobless")
        .Variant("continental")
        .Then("tap #place")
        .Then("tap #rows/toggle:20");
    area.Answer(Show::Fixtures, &FixturesResultsDisplay_Panel::Open);
}

static const Catalogue::Entry kBrowsers("competitions/browser", ListBrowsers);
