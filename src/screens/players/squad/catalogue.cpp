/*
 * Registers the squad pages and player tables in the catalogue, with their variants and the Show
 * calls that they answer. The static entry at the end supplies one function, which lists the squad
 * pages first and the tables after them. Some variants need a certain state of the game, and the
 * helpers at the top bring it about by changing the clubs and players themselves. Absences and
 * call-ups are also registered as steps, to be run by name.
 */
#include "ui/panels/catalogue.h"

#include "competitions/competition_manager.h"
#include "competitions/leagues/league.h"
#include "screens/players/squad/international_squad_panel.h"
#include "screens/players/squad/player_search_panel.h"
#include "screens/players/squad/player_stats_panel.h"
#include "screens/players/squad/squad_pages.h"
#include "show/account.h"
#include "show/players.h"
#include "squad/squad_controller.h"
#include "squad/youth/youth_manager.h"
#include "ui/panels/panel_manager.h"
#include "ui/panels/samples.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"

// Takes the first club in the list with a non-empty under-23 squad, and throws rather than return
// a club that has none.
static Club& ClubWithUnder23s()
{
    for (Club* club : DataManager::Instance()->Clubs)
        if (!club->_squadController->GetU23Squad().empty())
            return *club;
    throw std::runtime_error("No club has an under-23 side");
}

/// The best players, who head the list: injured, banned, lent out, worn out, and called up.
static void CauseAbsences()
{
    Club& club = Sample::OwnClub();
    // A copy, so that sorting leaves the club's own order alone.
    std::vector<Player*> best = club._squadController->_allPlayers;
    // Best first. Being stable, the sort keeps players of equal rating in squad order, so the same
    // squad gives the same picks.
    std::ranges::stable_sort(best, std::greater(), &Player::GetRoundedOverallRating);
    // Places 0 to 5 are used from here on, so the club needs at least six players.
    best[0]->InjurePlayer(0);
    best[1]->SuspendPlayer(2, club._currentLeague->_compID, false, 0);
    Sample::OtherClub()._squadController->Loan(best[2], best[2]->Wage() / 2, true, LoanType::standard, 0, nullptr);
    // Two different players, so that low fitness and low sharpness can each be seen alone.
    best[3]->_fitness = best[4]->_matchSharpness = 45;
    best[5]->_onInternationalDuty = true;
}

static void BringUpScholars()
{
    // Sets the count instead of adding to it, so a second run changes nothing.
    for (Player* scholar : YouthManager::GetAllScholars())
        scholar->_seasonStats._matchesPlayed = 1;
}

static void ListSquadPages(Catalogue& area)
{
    using enum PlayerInfoEntry::ToggleState;
    // Makes a set-up step that switches the list to the given columns. They are captured by value,
    // since `with` has returned before the step runs.
    const auto with = [](PlayerInfoEntry::ToggleState columns) {
        return [=](SquadList_Panel& list) { list.SetColumns(columns); };
    };
    // Ignores the panel passed in and goes through Show::SquadOfClub, which
    // SquadList_Panel::SetClub answers further down.
    const auto ofOtherClub = [](auto&) { Show::SquadOfClub(&Sample::OtherClub()); };
    // clang-format off
    area.Screen<SquadList_Panel>(Layer::Main, SceneID::Hub)
        .Variant("absences").Before(CauseAbsences)
        .Variant("condition").From("director").SetUp(with(condition))
        .Variant("contract").SetUp(with(contract))
        .Variant("scholars").Before(BringUpScholars).SetUp(with(contract)).Then("scroll #players 60")
        .Variant("attributes").SetUp(with(attributes))
        .Variant("personality").SetUp(with(personality))
        .Variant("actions").From("manager 2026-07-03").SetUp(with(actions))
        .Variant("under23").SetUp([](auto&) { Show::SquadOfClub(&ClubWithUnder23s()); }).Then("tap #part/segment:3")
        .Variant("other").SetUp([](auto& list) { list.SetColumns(condition); list.SetClub(&Sample::OtherClub()); })
        .Variant("jobless").From("jobless");
    area.Screen<SquadOverviewPanel>(Layer::Main, SceneID::Hub)
        .Variant("other").SetUp(ofOtherClub);
    area.Screen<SquadInfoPanel>(Layer::Main, SceneID::Hub)
        .Variant("players").SetUp([](auto& panel) { View(panel)["pages"].Choose(1); });
    // clang-format on
    area.Screen<SquadDisplay_Panel>(Layer::Main, SceneID::Hub);
    area.Screen<TeamStatsPanel>(Layer::Main, SceneID::Hub).Variant("early").From("manager 2026-07-03");
    area.Answer(Show::SquadOfClub, &SquadList_Panel::SetClub);
    // Show::Squad names no club, so the list gets null here, where Show::SquadOfClub hands one
    // over. Overlays are dismissed before the list changes.
    area.Answer<SquadList_Panel>(Show::Squad, [](auto& list) {
        PanelManager::DismissOverlays();
        list.SetClub(nullptr);
    });

    area.Screen<SquadListEditor_Panel>(Layer::Main, SceneID::EditorAndComps).SetUp([](auto& editor) {
        editor.SetClub(&Sample::OwnClub());
    });
    area.Answer(Show::SquadEditor, &SquadListEditor_Panel::SetClub);
}

static void ListPlayerTables(Catalogue& area)
{
    area.Screen<PlayerStatsPanel>(Layer::Main, SceneID::Hub).Variant("jobless").From("jobless");
    area.Answer<PlayerStatsPanel>(Show::LeaguePlayerStats);

    area.Screen<PlayerSearchPanel>(Layer::Main, SceneID::Hub).Variant("found").Then("tap #search").Then("type son");
    area.Answer<PlayerSearchPanel>(Show::NameSearch);

    area.Step("absences", [](const std::string&) { CauseAbsences(); });
    // The "break" variant below runs this step through Catalogue::Do, so the two names must match.
    area.Step("call-up", [](const std::string&) {
        CompetitionManager::SelectInternationalSquad(Country::England, CompetitionManager::InternationalType::WorldCup,
                                                     true);
    });
    area.Screen<InternationalSquadPanel>(Layer::Main, SceneID::Hub).Variant("break").Before([] {
        Catalogue::Do("call-up");
    });
    area.Answer<InternationalSquadPanel>(Show::NationalSquads);
    area.Answer(Show::NationalSquad, &InternationalSquadPanel::SetCountry);
}

// Constructing this static object is what hands the lists to the catalogue; nothing here calls
// them otherwise.
static const Catalogue::Entry kSquadScreens("players/squad", [](Catalogue& area) {
    ListSquadPages(area);
    ListPlayerTables(area);
});
