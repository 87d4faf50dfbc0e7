#include "screens/career/club_overview_panel.h"

#include "calendar/game_controller.h"
#include "career/desk/user_requests.h"
#include "career/jobs/job_offer.h"
#include "engine/core/log.h"
#include "finance/finance_controller.h"
#include "screens/career/interview_panel.h"
#include "screens/career/job_views.h"
#include "show/business.h"
#include "show/competitions.h"
#include "show/players.h"
#include "show/staff.h"
#include "squad/morale/user_morale_data.h"
#include "staff/staff_controller.h"
#include "ui/panels/panel_manager.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

/// A chairman is the board, and hears from his manager instead.
static std::vector<View::Bar> ConfidenceAt(const Club& club)
{
    const RUDUser& user = User();
    const UserMoraleData& trust = user.userMoraleData;
    const bool hasManager = !club._staffController->IsVacant(StaffType::Manager);
    std::vector<View::Bar> bars;
    if (user.userRole == UserRole::Chairman)
    {
        if (hasManager)
            bars.push_back({"ClubManagerInYou", std::trunc(club.GetStaffMember(StaffType::Manager)->_morale)});
    }
    else
        bars.push_back({"ClubBoardInYou", std::trunc(trust.boardConfidenceInYou)});
    bars.push_back({"ClubFansInYou", std::trunc(trust.fansConfidenceInYou)});
    if (user.userRole == UserRole::Director && hasManager)
        bars.push_back({"ClubBoardInManager", std::trunc(trust.boardConfidenceInManager)});
    if (user.userRole != UserRole::Chairman)
        bars.push_back({"ClubBoardInFinances", club._financeController->GetFinancialConfidence()});
    return bars;
}

void ClubOverviewPanel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("Apply", [this] { ApplyPressed(); });
    layout.On("Buy", [this] { JobApplication::OnPurchaseClub(*club); });
    layout.On("Sell", JobApplication::OnSellClub);
    layout.On("Resign", UserRequests::Resign);
    layout.On("Licence", [this] { PanelManager::Get<InterviewPanel>()->StartBadgeDialog(club); });
    layout.On("Persuade", [this] { JobApplication::AskAgentToPersuade(*club); });
    BindWaysOut(layout);
}

void ClubOverviewPanel::BindWaysOut(engine::Binder& layout)
{
    const auto bind = [&]<class... Subject>(const char* action, const Cue<void(Subject...)>& cue) {
        layout.On(action, [this, &cue] {
            PanelManager::DismissOverlays();
            cue(static_cast<Subject>(club)...);
        });
    };
    bind("ViewLeagueTable", Show::LeagueOfClub);
    bind("ViewSquad", Show::SquadOfClub);
    bind("ViewStaff", Show::StaffOfClub);
    bind("Academy", Show::YouthAcademy);
    bind("Facilities", Show::Facilities);
    bind("Finances", Show::Finances);
    bind("Sponsors", Show::CommercialOverview);
    bind("Fans", Show::FanbaseHomepage);
}

void ClubOverviewPanel::Created()
{
    _events += GameController::ClubChanged.Subscribe([this] { Dismiss(); });
}

void ClubOverviewPanel::ShowClub(Club* shown, bool goToInterview)
{
    Open(shown, JobApplication::GetInterviewType(), {.goesToInterview = goToInterview});
}

void ClubOverviewPanel::ShowClubJobID(Club* shown, InterviewType fromInterviewType)
{
    Open(shown, fromInterviewType, {.asJob = true});
}

void ClubOverviewPanel::Open(Club* shown, InterviewType type, Visit visit)
{
    if (!shown && !MyClub())
        return engine::Log::Error("No valid club to display on overview panel");
    club = shown ? shown : MyClub();
    interviewType = type;
    _isShownAsJob = visit.asJob;
    goStraightToManagerApproachedClubInterview = visit.goesToInterview;
    const View screen = *this;
    screen["tabs"].Choose(0);
    screen["page"]["body"].ScrollTo(0);
    screen["facts"].ScrollTo(0);
    if (IsShown())
        RefreshPanel();
    BringIn();
    if (visit.goesToInterview)
        ApplyPressed();
}

void ClubOverviewPanel::ApplyPressed()
{
    JobApplication::ApplyPressed(*club, interviewType, goStraightToManagerApproachedClubInterview);
}

void ClubOverviewPanel::RefreshPanel()
{
    if (!club)
        return;
    if (interviewType == InterviewType::AnyClub && User().CanApplyForJob(club)) // he has earned the licence meanwhile
        interviewType = JobProspects::At(*club, _isShownAsJob).GetInterviewType();
    const JobBudgets preview(*club, _isShownAsJob ? interviewType : InterviewType::Standard);
    UpdateClubInfo();
    UpdateJobAndClubObjs();
}

/// On a match day, and wherever else no interview can be had, the page is only to be read.
void ClubOverviewPanel::UpdateJobAndClubObjs()
{
    const View screen = *this;
    const RUDUser& user = User();
    const bool canAct = PanelManager::Get<InterviewPanel>(), isOwn = club == MyClub();
    const bool runsBusiness = isOwn && !IsFootballRole(user.userRole);
    const JobProspects prospects = JobProspects::At(*club, _isShownAsJob);

    screen["confidence"].Show(isOwn);
    if (isOwn)
        screen["trust"].Bars(ConfidenceAt(*club));

    const bool hasJob = !isOwn && club->_currentLeague && !(MyClub() && user.userRole == UserRole::Chairman) &&
                        !GameController::HasCareerEnded();
    if (screen["job"].Show(hasJob).IsShown())
    {
        screen["job"].Term("Club Seeks Experienced Director", JobApplication::GetJobTitle(*club));
        JobViews::ShowVerdict(screen["verdict"], *club, prospects);
        JobViews::ShowCriteria(screen["criteria"], *club, prospects);
        JobViews::ShowPay(screen["pay"], JobOffer::At(*club, interviewType == InterviewType::AnyClub));
    }

    JobViews::ShowWaysIn(screen, *club, prospects);
    screen["sell"].Show(prospects.canSell).Term("ClubSell", prospects.canSell ? club->GetSellClubCost() : 0);
    screen["resign"].Show(isOwn && UserRequests::MayResign() && !DateManager::IsFinalSeasonOfCareerMode());
    screen["waysIn"].Show(canAct);
    for (const char* way : {"viewTable", "viewSquad", "viewStaff"})
        screen[way].Show(canAct && MyClub() && club->_currentLeague);
    for (const char* way : {"viewAcademy", "viewFacilities"})
        screen[way].Show(canAct && isOwn);
    for (const char* way : {"viewFinances", "viewSponsors"})
        screen[way].Show(canAct && runsBusiness);
    screen["viewFans"].Show(canAct && runsBusiness && club->CanIncreaseFanbase());
}
