#include "screens/hub/unemployment_hub.h"

#include "calendar/game_controller.h"
#include "career/desk/job_board.h"
#include "career/job_manager.h"
#include "career/jobs/job_application.h"
#include "competitions/competition_manager.h"
#include "competitions/snapshots.h"
#include "engine/text/terms.h"
#include "finance/accounts/available_funds.h"
#include "finance/finance_controller.h"
#include "presentation/competitions/fixture_list.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/money/money_views.h"
#include "presentation/news/league_snapshot_panel.h"
#include "screens/hub/home_tiles.h"
#include "screens/hub/user_summary.h"
#include "show/career.h"
#include "ui/panels/panel_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/date_label.h"
#include "world/util/utils.h"

/// Until its first league match a club's place is last season's, perhaps in another league, and is left out.
static std::string LeagueAndPlace(const Club& club)
{
    if (!club._currentLeague)
        return "";
    const std::string league = CompetitionManager::GetCompetitionName(club._currentLeague->_compID);
    return club._leagueInfo.played > 0 ? league + " · " + club.GetCurrentPositionString() : league;
}

/// Who looks for work wants to see who is losing.
static void ShowMatchDay(View card)
{
    const League* league = Snapshots::OfLeague(Country::Count, 0, 1).league;
    const std::vector<Fixture*> matches = league ? Snapshots::OfMatchDay(*league) : std::vector<Fixture*>();
    if (!card.Show(!matches.empty()).IsShown())
        return;
    card.Text(DateLabel(matches.front()->GetMatchDate(), "dddd d MMMM"));
    card["matches"].Rows(matches, [](View row, const Fixture* match) { row.As<FixtureEntry>().SetFixture(match); });
}

void UnemploymentHub::Created()
{
    HubPage::Created();
    _events += JobManager::JobsUpdated.Subscribe([this] { RefreshSoon(); });
}

void UnemploymentHub::BringIn(bool calledByManager)
{
    if (calledByManager)
        _others = User().playingAnyClubMode ? JobBoard::DrawClubsForCareer() : JobBoard::DrawClubsOutOfReach();
    HubPage::BringIn(calledByManager);
}

void UnemploymentHub::ShowWorld()
{
    const View screen = *this;
    UserSummary::Show(screen["user"]);
    const bool mayChoose = JobApplication::MayChooseAnyClub(), isFree = User().playingAnyClubMode;
    const bool areDoorsOpen = JobApplication::AreBoardsSeeingAnybody() && !mayChoose;
    screen["openDays"].Show(areDoorsOpen);
    HomeTiles::RefreshInbox(screen["inboxTile"]);
    const int daysSinceLastJob = JobApplication::GetTimeInMostRecentJob();
    if (screen["lastJob"].Show(daysSinceLastJob >= 0).IsShown())
        screen["lastJob"].Term("HubLastJob", daysSinceLastJob);
    screen["table"].As<LeagueSnapshotPanel>().RefreshPanel();
    ShowMatchDay(screen["matchDay"]);

    const auto showClub = [this](View row, Club* club) {
        row.Text(club->_clubName).OnClick([this, club] { SelectClub(club); });
        row["caption"].Text(LeagueAndPlace(*club));
        row["badge"].As<ClubBadge>().SetBadge(club);
        row["rating"].Value(club->GetClubRating());
    };
    const bool areAdvertsRead = !IsFootballRole(User().userRole); // clubs look for their managers without one
    screen["adverts"].Show(areAdvertsRead);
    screen["search"]
        .Show(isFree || !(areAdvertsRead || mayChoose))
        .Term(isFree ? "HubWouldHaveYouHint" : "HubOutOfReachHint");
    screen["vacancies"].Rows(JobBoard::Vacancies(), showClub);
    const bool isOver = GameController::HasCareerEnded();
    screen["findJob"].Show(!isOver);
    screen["advance"].Style(isOver ? "primary" : "");
    screen["others"]
        .Show(!isOver && !_others.empty() && !areDoorsOpen)
        .Term(isFree      ? "HubWouldHaveYou"
              : mayChoose ? "JobsAnyClub"
                          : "HubOutOfReach");
    for (const char* list : {"outOfReach", "withinReach"})
        screen[list].Rows(_others, showClub);
}

void UnemploymentHub::SelectClub(Club* club) { PanelManager::Get<JobPreview>()->ShowClub(club); }

void JobPreview::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("SeeMore", [this] { SeeMore_Pressed(); });
}

void JobPreview::ShowClub(Club* club)
{
    _selectedClub = club;
    const FinanceController& books = *club->_financeController;
    const Staff* manager = club->GetStaffMember(StaffType::Manager);
    const View screen = *this;
    screen["preview"]["title"].Text(club->_clubName);
    screen["preview"]["subtitle"].Text(LeagueAndPlace(*club));
    screen["badge"].As<ClubBadge>().SetBadge(club);
    screen["tooBig"].Show(!User().CanApplyForJob(club) && !JobApplication::MayChooseAnyClub() &&
                          !JobApplication::AreBoardsSeeingAnybody());
    screen["squadRating"].Value(club->GetClubRating());
    screen["staffRating"].Value(club->GetStaffRating());
    screen["football"].Facts({{"HubExpectation", club->GetExpectedFinishAsString()},
                              {"1st Team Manager", manager ? manager->_name : engine::Terms::Get("HubNoManager")},
                              {"Playing Style", Utils::GetPlayingStyleString(club->_playingStyle)},
                              {"The Board", club->GetBoardStyleString()}});
    MoneyViews::ShowHealth(screen["health"]["text"], *club);
    screen["money"].Facts(
        {{"RaiseTransferBudgetLeft", Utils::GetFormattedCurrency(books.GetRemainingTransferBudget(false))},
         {"HubWageBudget", Utils::GetFormattedCurrency(WeeklyWageBudgetAt(*club))},
         {"HubWeeklyWages", Utils::GetFormattedCurrency(WeeklyWagesAt(*club))}});
    BringIn();
}

void JobPreview::SeeMore_Pressed()
{
    Dismiss();
    Show::ClubOverviewForJob(_selectedClub, JobBoard::InterviewAt(*_selectedClub));
}
