// The right-hand side of the jobs screen: the club that is chosen, and the ways into it.

#include "screens/career/jobs_screen_panel.h"

#include "career/jobs/job_offer.h"
#include "finance/accounts/available_funds.h"
#include "finance/finance_controller.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/kit_colorer.h"
#include "presentation/money/money_views.h"
#include "screens/career/interview_panel.h"
#include "screens/career/job_views.h"
#include "show/career.h"
#include "ui/panels/panel_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

static void ShowMoneyOfJob(View screen, Club& club, InterviewType type)
{
    const JobBudgets preview(club, type);
    const FinanceController& accounts = *club._financeController;
    MoneyViews::ShowHealth(screen["health"], club);
    screen["money"].Facts(
        {MoneyViews::MoneyFact("JobsFundsAvailable", FundsOfPostAt(club)),
         MoneyViews::MoneyFact("JobsAnnualBudget", Money::Sum(accounts.GetTotalWageBudget(), accounts._transferBudget)),
         MoneyViews::MoneyFact("JobsWageBill", WeeklyWagesAt(club)),
         MoneyViews::MoneyFact("JobsBankBalance", accounts._balance)});
}

void JobsScreen_Panel::BindDetails(engine::Binder& layout)
{
    layout.On("SeeMore", [this] { SeeMore_Pressed(); });
    layout.On("Apply", [this] { JobApplication::ApplyPressed(*_selectedClub, GetInterviewType()); });
    layout.On("Buy", [this] { JobApplication::OnPurchaseClub(*_selectedClub); });
    layout.On("Persuade", [this] { JobApplication::AskAgentToPersuade(*_selectedClub); });
    layout.On("Licence", [this] { PanelManager::Get<InterviewPanel>()->StartBadgeDialog(_selectedClub); });
}

InterviewType JobsScreen_Panel::GetInterviewType() const
{
    return JobProspects::At(*_selectedClub, true).GetInterviewType();
}

void JobsScreen_Panel::SelectClub(Club* club)
{
    const View details = View(*this)["details"];
    if (std::exchange(_selectedClub, club) != club)
        details["body"].ScrollTo(0);
    CreateJobEntries();
    View(*this)["browser"].Mark("alone", !club);
    if (details.Show(club).IsShown())
        ShowDetails();
}

void JobsScreen_Panel::ShowDetails()
{
    constexpr float kDifficultyOfStar = 20;
    Club& club = *_selectedClub;
    const View screen = View(*this)["details"];
    const JobProspects prospects = JobProspects::At(club, true);
    screen["clubName"].Text(club._clubName);
    screen["standing"].Text(JobViews::GetStanding(club));
    screen["clubBadge"].As<ClubBadge>().SetBadge(&club);
    screen["homeKit"].As<KitColorer>().SetHomeKit(&club);
    screen["difficulty"].Value(std::ceil(static_cast<float>(club.GetJobDifficulty()) / kDifficultyOfStar));
    JobViews::ShowVerdict(screen["verdict"], club, prospects);
    JobViews::ShowStrength(screen["strength"], club);
    JobViews::ShowBoard(screen["board"], club);

    screen["job"]
        .Show(!User().HasManagedClubInTheLastYear(&club))
        .Term("Club Seeks Experienced Director", JobApplication::GetJobTitle(club));
    JobViews::ShowCriteria(screen["criteria"], club, prospects);
    JobViews::ShowPay(screen["pay"], JobOffer::At(club, prospects.GetInterviewType() == InterviewType::AnyClub));

    ShowMoneyOfJob(screen, club, prospects.GetInterviewType());
    screen["ground"].Text(club.GetGroundName());
    screen["crowd"].Facts({{"JobsCapacity", MoneyViews::Grouped(club.GetCapacity(true))},
                           {"JobsFanbase", MoneyViews::Grouped(club._fanbase)}});
    JobViews::ShowStaff(screen["people"], club, prospects,
                        {StaffType::Manager, StaffType::AssistantManager1, StaffType::HeadCoach});
    JobViews::ShowWaysIn(screen, club, prospects);
}

void JobsScreen_Panel::SeeMore_Pressed()
{
    if (_selectedClub)
        Show::ClubOverviewForJob(_selectedClub, GetInterviewType());
}

void JobsScreen_Panel::ApplyAt(Club* club)
{
    BringIn();
    SelectClub(club);
    if (club && JobProspects::At(*club, true).CanApply())
        JobApplication::ApplyPressed(*club, GetInterviewType());
}
