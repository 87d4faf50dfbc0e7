#include "ui/panels/catalogue.h"

#include "calendar/best_eleven.h"
#include "competitions/competition_manager.h"
#include "messages/ticker_tape_list.h"
#include "screens/goals/awards/monthly_awards_panel.h"
#include "screens/goals/awards/new_signing_panel.h"
#include "screens/goals/awards/season_awards_panel.h"
#include "screens/goals/awards/team_award_panel.h"
#include "show/dialogues.h"
#include "show/goals.h"
#include "squad/squad_controller.h"
#include "ui/panels/samples.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

/// A team of the season in which the user's club has its manager and as many players as it may.
static void AnnounceSampleTeam(std::optional<FormationID> formation = {})
{
    const Club& club = Sample::OwnClub();
    const auto score = [&](const Player& player) {
        return player.GetRoundedOverallRating() + (player._currentClub == &club ? 100 : 0);
    };
    std::vector<Player*> players = club._currentLeague->GetLeaguePlayers();
    std::ranges::stable_sort(players, std::greater(), [&](const Player* player) { return score(*player); });
    const BestEleven side = BestEleven::Choose(players, score);
    TeamAward::SetPendingTeamOfTheSeason(side.ToText(), formation.value_or(side.formation),
                                         club.GetStaffMember(StaffType::Manager)->_staffID);
}

static void ListTeamAwards(Catalogue& area)
{
    auto team = area.Screen<TeamAwardPanel>(Layer::Overlay, SceneID::Hub);
    team.SetUp([](TeamAwardPanel& panel) {
        AnnounceSampleTeam(FormationID::Preset_433);
        panel.ShowPendingAward();
    });
    for (const auto& [name, formation] : {std::pair{"352", FormationID::Preset_352},
                                          {"442", FormationID::Preset_442},
                                          {"4231", FormationID::Preset_4231}})
        team.Variant(name).SetUp([formation](TeamAwardPanel& panel) {
            AnnounceSampleTeam(formation);
            panel.ShowPendingAward();
            panel.SkipAnims();
        });
    area.Answer(Show::TurnOfTeamAward, &TeamAwardPanel::TakeTurn);
    area.Answer(Show::PendingTeamAward, &TeamAwardPanel::ShowPendingAward);
    area.Step("team-award", [](const std::string&) {
        AnnounceSampleTeam();
        TickerTapeList::ShowNextMessage();
    });

    area.Screen<MonthlyAwardsPanel>(Layer::Overlay, SceneID::Hub).Variant("empty").Before([] {
        User().ClearMonthlyAwards();
    });
    area.Answer<MonthlyAwardsPanel>(Show::MonthlyAwards);
}

/// In October nobody has played enough to be a player of the year.
static void LengthenSeason()
{
    for (Player* player : CompetitionManager::GetLeague(Country::England, 1)->GetLeaguePlayers())
        player->_seasonStats._matchesPlayed *= 4;
}

static void ListAwards(Catalogue& area)
{
    ListTeamAwards(area);

    area.Screen<NewSigningPanel>(Layer::Overlay, SceneID::Hub)
        .SetUp([](NewSigningPanel& panel) {
            User().userMessageData.ShowNewSigningPlayerID = MyClub()->_squadController->GetCaptain()->_pID;
            panel.TakeTurn();
        })
        .Variant("user")
        .SetUp([](NewSigningPanel& panel) {
            User().userMessageData.ShowNewRecruitStaffID = Staff::kUser;
            panel.TakeTurn();
        });
    area.Answer(Show::TurnOfNewSigning, &NewSigningPanel::TakeTurn);

    const auto showSlide = [](int number) {
        return [number](SeasonAwardsPanel& panel) {
            panel.BringIn();
            for (int slide = 0; slide < number; ++slide)
                panel.OnNext();
        };
    };
    area.Screen<SeasonAwardsPanel>(Layer::Overlay, SceneID::Hub)
        .Then("wait 2")
        .Variant("players")
        .Before(LengthenSeason)
        .SetUp(showSlide(1))
        .Variant("leagues")
        .SetUp(showSlide(2))
        .Variant("cups")
        .SetUp(showSlide(4))
        .Variant("elsewhere")
        .SetUp(showSlide(5));
    area.Answer(Show::TurnOfSeasonAwards, &SeasonAwardsPanel::TakeTurn);
    area.Step("season-awards", [](const std::string&) {
        AwardsCeremony::SetAwardsPending();
        TickerTapeList::ShowNextMessage();
    });
}

static const Catalogue::Entry kAwardScreens("goals/awards", ListAwards);
