#include "screens/match_day/advice/opponent_scout_report.h"

#include "competitions/fixtures/fixture_manager.h"
#include "match/line_up/side_selection.h"
#include "match/match_squad.h"
#include "presentation/competitions/fixture_list.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/people/avatar.h"
#include "presentation/players/player_advice_display.h"
#include "screens/match_day/side/formation_pitch.h"
#include "show/goals.h"
#include "show/players.h"
#include "squad/tactics/opponent_report.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

namespace
{
using ReportLevel = OpponentReport::Level;
using ReportFacts = std::vector<View::Fact>;

View::Fact KnownFrom(ReportLevel level, std::string_view term, const std::string& text, std::string_view style = {})
{
    return OpponentReport::GetLevel() >= level ? View::Fact{term, text, style} : View::Fact{term, "?", "muted"};
}

/// Nobody can tell how a club without a manager will play.
ReportFacts WaysOf(const Club& opponent, bool inFull)
{
    const Staff* manager = opponent.GetStaffMember(StaffType::Manager);
    const auto way = [manager](ReportLevel level, const char* term, auto inWords, auto setting) {
        return manager ? KnownFrom(level, term, inWords(std::invoke(setting, manager)))
                       : View::Fact{term, "?", "muted"};
    };
    ReportFacts ways = {
        way(ReportLevel::Basic, "TacticMentality", Utils::GetMentalityString, &Staff::_mentality),
        way(ReportLevel::Basic, "TacticLine", Utils::GetTacticString, &Staff::_tactic),
        way(ReportLevel::Partial, "TacticShooting", Utils::GetShootingTacticString, &Staff::_shootingTactic),
        way(ReportLevel::Partial, "TacticFinalThird", Utils::GetFinal3rdTacticString, &Staff::_final3rdTactic),
        way(ReportLevel::Partial, "TacticExploit", Utils::GetExploitTacticString, &Staff::_exploitTactic),
    };
    if (inFull)
        ways.insert(
            ways.end(),
            {way(ReportLevel::Partial, "TacticBuildUp", Utils::GetBuildTacticString, &Staff::GetBuildTactic),
             way(ReportLevel::Partial, "TacticChances", Utils::GetCreateTacticString, &Staff::GetCreateTactic)});
    return ways;
}

ReportFacts DrillsOfOpponents()
{
    const auto nameOf = DiaryManager::GetDiarySessionDetails;
    return {
        KnownFrom(ReportLevel::Full, "ScoutReportStrength", nameOf(OpponentReport::Strength()), "warn"),
        KnownFrom(ReportLevel::Full, "ScoutReportWeakness", nameOf(OpponentReport::Weakness()), "good"),
        KnownFrom(ReportLevel::Partial, "AttSetPlays", OpponentReport::Rate(DiarySession::attackingSetPlays)),
        KnownFrom(ReportLevel::Partial, "DefSetPlays", OpponentReport::Rate(DiarySession::defendingSetPlays)),
    };
}

ReportFacts GoalsOf(const Club& opponent, bool inFull)
{
    const auto figure = [](float value) { return engine::FormatValue(value).ToText("0.00"); };
    const auto margin = [&](float value) { return (value > 0 ? "+" : "") + figure(value); };
    if (!inFull && opponent._seasonStats.played == 0)
        return {{"ScoutReportExpectedPerMatch", "?", "muted"}};
    if (!inFull)
        return {{"ScoutReportExpectedPerMatch", figure(opponent.GetAverageXG())}};
    int scored = 0, conceded = 0;
    opponent.GetGoalsScoredAndConcededThisSeason(scored, conceded);
    const float xG = opponent.GetTotalXG(), xGAgainst = opponent.GetTotalXGAgainst();
    return {{"ScoutReportScored", scored},
            {"ScoutReportExpected", figure(xG)},
            {"ScoutReportFinishing", margin(static_cast<float>(scored) - xG)},
            {"ScoutReportConceded", conceded},
            {"ScoutReportExpectedAgainst", figure(xGAgainst)},
            {"ScoutReportKeeping", margin(xGAgainst - static_cast<float>(conceded))}};
}
}

/// The same eleven as beside the user's own on match day.
void ShowLikelySide(View pitch, Club& club)
{
    SquadController& squad = *club._squadController;
    squad.AutoSelectSquad(SelectionPreference::Default);
    const FormationID formation = squad._matchSquad->GetFormation(false);
    const Fixture* next = FixtureManager::GetNextFixtureForClub(MyClub());
    pitch.As<FormationPitch>().ShowEleven(
        formation, squad.GetPredictedLineup(next ? next->_compID : CompetitionID::Friendly, formation));
    for (PlayerDropZone* zone : pitch.As<FormationPitch>().Zones())
        View(*zone).OnClick([player = zone->GetPlayer()] {
            if (player)
                Show::PlayerProfile(player);
        });
}

void ShowScoutsRemark(View remark, const MatchSquad& opponents)
{
    constexpr int kMatches = 6;
    const std::string form = opponents._club->GetForm(kMatches);
    const Staff* scout = MyClub()->GetStaffMember(StaffType::HeadScout);
    remark.Text(SideSelection::ScoutsRemark(opponents));
    remark["face"].Show(scout).As<Avatar>().SetFromStaff(scout);
    remark["who"].Text(scout ? scout->_name : "");
    remark["recent"].Show(!form.empty())["form"].Form(form);
}

void OpponentScoutReportComponent::SetUpDisplay(Club& opponent, bool inFull)
{
    if (!MyClub())
        return;
    const View report = *this;
    const ReportLevel level = OpponentReport::GetLevel();
    const Staff* scout = MyClub()->GetStaffMember(StaffType::HeadScout);
    ShowScoutsRemark(report["report"], *opponent._squadController->_matchSquad);

    // Before a friendly nobody has studied them, and all their drills are alike.
    report["practice"].Show(OpponentReport::Strength() != OpponentReport::Weakness());
    report["drills"].Facts(DrillsOfOpponents());
    report["ways"].Facts(WaysOf(opponent, inFull));
    report["goals"].Facts(GoalsOf(opponent, inFull));
    report["stars"].Rows(level == ReportLevel::Basic ? std::vector<Player*>() : OpponentReport::StarPlayers(opponent),
                         [](View row, Player* star) { row.As<PlayerAdvice_Display>().SetPlayer(star); });
    const FixtureManager::Fixtures last = FixtureManager::GetLastXFixturesForClub(opponent._clubID, 1, false);
    report["last"].Show(!last.empty()).As<FixtureEntry>().SetFixture(last.empty() ? nullptr : last.front());

    report["offer"].Show(level != ReportLevel::Full);
    report["missing"].Term(scout ? "ScoutReportIncomplete" : "ScoutReportNoScout");
    report["buyReport"].Coins(OpponentReport::GetFullScoutReportCost(level)).OnClick([=, this, club = &opponent] {
        if (!OpponentReport::OnPurchaseFullScoutReport())
            return Show::BuyCoins(CoinPopUpReason::NotEnoughCoins);
        SetUpDisplay(*club, inFull);
    });
}

void OpponentScoutReportPanel::ShowOpponentScoutReport()
{
    Club* opponent = OpponentReport::Pending();
    if (!opponent || !MyClub())
        return;
    const View screen = *this;
    ShowLikelySide(screen["eleven"], *opponent);
    screen["page"]["subtitle"].Text(opponent->_clubName);
    screen["page"]["body"].ScrollTo(0);
    screen["crest"].As<ClubBadge>().SetBadge(opponent);
    screen.As<OpponentScoutReportComponent>().SetUpDisplay(*opponent, true);
    BringIn();
}
