#include "career/career_world.h"

#include "career/interview_type.h"
#include "career/jobs/job_application.h"
#include "career/jobs/job_lists.h"
#include "career/jobs/job_offer.h"
#include "career/jobs/rest_of_leagues.h"
#include "career/jobs/vacancy_search.h"
#include "finance/finance_controller.h"
#include "squad/morale/user_morale_data.h"
#include "world/records/fixture.h"
#include "world/util/utils.h"

#include <set>

using testing::Each;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class JobMarket : public CareerWorld
{
protected:
    static std::vector<int> DaysLeft()
    {
        std::vector<int> days;
        for (const std::optional<Job>& job : JobManager::GetJobs())
            if (job)
                days.push_back(job->_expiry);
        return days;
    }
    static std::set<Club*> Advertised()
    {
        std::set<Club*> clubs;
        for (const std::optional<Job>& job : JobManager::GetJobs())
            if (job)
                clubs.insert(job->_club);
        return clubs;
    }
};

TEST_F(JobMarket, KeepsTwelveVacanciesThatADirectorCouldTake)
{
    user.userRole = UserRole::Director;
    JobManager::ClearJobs();
    EXPECT_THAT(DaysLeft(), ElementsAre(56, 49, 42, 35, 28, 21, 14, 7, 0, -7, -14, -21));
    JobManager::UpdateJobs(true);
    EXPECT_THAT(DaysLeft(), ElementsAre(55, 48, 41, 34, 27, 20, 13, 6, 56, 49, 42, 35));
    user.userMessageData.UserTrainingFinished(true); // better clubs want him now
    EXPECT_THAT(DaysLeft(), ElementsAre(56, 49, 42, 35, 28, 21, 14, 7, 0, -7, -14, -21));
    ASSERT_THAT(Advertised(), SizeIs(12));
    for (Club* club : Advertised())
        EXPECT_TRUE(JobProspects::At(*club, true).CanApply()) << club->_clubName;

    user._prefCountry = Country::Spain; // whose clubs want a better licence
    for (int day = 0; day < 60; ++day)
        JobManager::UpdateJobs(true);
    EXPECT_EQ(std::ranges::count_if(Advertised(), [&](Club* club) { return user.CanApplyForJob(club); }), 11);

    Club& taken = **Advertised().begin();
    Employ(UserRole::Director, taken);
    EXPECT_FALSE(Advertised().contains(&taken));

    DateManager::SetDate(Date(2026, 12, 1));
    for (Club* club : Advertised())
        EXPECT_TRUE(user.CanTakeJobAtThisStageOfSeason(club)) << club->_clubName;

    // With only one club in trouble there is no second to draw.
    for (Club* club : DataManager::Instance()->Clubs)
        club->_leagueRank = 1;
    English(5)._leagueRank = 24;
    JobManager::ClearJobs();
    JobManager::GenerateVacancies();
    EXPECT_THAT(Advertised(), ElementsAre(&English(5)));

    user.userRole = UserRole::Manager;
    JobManager::ClearJobs();
    EXPECT_THAT(DaysLeft(), IsEmpty());
}

TEST_F(JobMarket, HasFirstJobsForEveryNewcomer)
{
    user.userRole = UserRole::Manager;
    const auto isSoundAndOpen = [](Club* club) {
        return club->_financeController->_financialHealth < 4 && JobProspects::At(*club, true).CanApply();
    };
    EXPECT_GE(LeagueClubsThat(isSoundAndOpen).size(), 16u);
    const std::size_t open = OpenSeats();
    const ClubList first = JobLists::GetClubsForCareerMode(CareerModeSelection::Standard);
    EXPECT_THAT(first, testing::AllOf(SizeIs(8), Each(testing::Truly(isSoundAndOpen))));

    user.currentBadge = 2;
    user.SetReputation(70);
    for (const Job& job : VacancySearch::GetVacanciesForManagerCareerModeAtGameStart())
        EXPECT_EQ(job._club->GetTier(true), 4);

    for (int mode = 1; mode <= static_cast<int>(CareerModeSelection::GoodFacilities); ++mode)
        EXPECT_THAT(JobLists::GetClubsForCareerMode(static_cast<CareerModeSelection>(mode)),
                    SizeIs(testing::AllOf(testing::Ge(5u), testing::Le(25u))))
            << mode;
    EXPECT_THAT(JobLists::GetJobsFromLists(ClubList(30, &English(1)), {}, {}, {}), SizeIs(9));
    const ClubList byAgent = JobLists::GetClubsForCareerMode(CareerModeSelection::AgentSearch);
    EXPECT_THAT(byAgent, SizeIs(testing::Ge(12u)));
    EXPECT_THAT(byAgent, Each(testing::Truly([&](Club* club) { return user.CanApplyForJob(club); })));
    EXPECT_TRUE(std::ranges::is_partitioned(byAgent, [&](const Club* club) {
        return club->_countryID == user._prefCountry;
    })) << "his own country comes first";
    EXPECT_EQ(OpenSeats(), open);
}

TEST_F(JobMarket, MakesRoomOnlyForAManagerOutOfWork)
{
    DateManager::SetDate(Date(2026, 12, 10));
    Employ(UserRole::Manager, English(5));
    for (Club* club : LeagueClubsThat([](Club*) { return true; }))
        club->GetStaffMember(StaffType::Manager)->_contractStartDate = DateManager::gameDate.AddDays(-129);
    std::size_t open = OpenSeats();
    VacancySearch::GetVacanciesForManagerMode();
    EXPECT_EQ(OpenSeats(), open);

    LeaveClub();
    open = OpenSeats();
    VacancySearch::GetVacanciesForManagerMode();
    EXPECT_EQ(OpenSeats(), open) << "no board is so impatient";

    DateManager::SetDate(DateManager::gameDate.AddDays(1));
    ClubList within;
    for (const Job& job : VacancySearch::GetVacanciesForManagerMode())
        if (JobProspects::At(*job._club, true).CanApply())
            within.push_back(job._club);
    EXPECT_THAT(OpenSeats() - open, testing::AllOf(testing::Ge(3u), testing::Le(10u)));
    EXPECT_GE(within.size(), OpenSeats() - open);
    EXPECT_FALSE(IsAmong(&English(5), within));

    const auto look = [] { return JobLists::GetClubsForCareerMode(CareerModeSelection::Standard); };
    const ClubList listed = look();
    open = OpenSeats();
    EXPECT_EQ(look(), listed);
    EXPECT_EQ(OpenSeats(), open) << "looking twice sacks nobody";
}

TEST_F(JobMarket, HasWorkForTheBiggestName)
{
    DateManager::SetDate(Date(2026, 12, 10));
    Employ(UserRole::Manager, English(5));
    LeaveClub();
    user.SetReputation(RUDUser::maxReputation);
    for (const int badge : {3, 6})
    {
        user.currentBadge = static_cast<std::int8_t>(badge);
        const ClubList jobs = JobLists::GetClubsForCareerMode(CareerModeSelection::Standard);
        EXPECT_TRUE(std::ranges::any_of(jobs, [](Club* club) { return JobProspects::At(*club, true).CanApply(); }))
            << badge;
    }
}

TEST_F(JobMarket, BringsAtMostThreeApproachesToAManagerWhoIsDoingWell)
{
    Employ(UserRole::Manager, English(5), 89);
    user.currentBadge = 5;
    user.currentAgent = 1;
    user.SetReputation(66);
    user.userMoraleData.fansConfidenceInYou = user.userMoraleData.boardConfidenceInYou = 80;
    const ClubList suitors = LeagueClubsThat([&](Club* club) {
        const float step = club->GetClubAttractiveness() - user.GetRating();
        return club->_countryID == Country::England && step > 0 && step <= 3;
    });
    ASSERT_GT(suitors.size(), 3u);
    const auto approachesAfterSackings = [&] {
        for (Club* club : suitors)
            club->_staffController->IsVacant(StaffType::Manager) ? JobManager::ManagerFired(club->_clubID)
                                                                 : Sack(*club);
        JobManager::UpdateJobs(true);
        return std::ranges::count(Heard(), TickerTapePanelType::JobApproach);
    };
    EXPECT_EQ(approachesAfterSackings(), 0) << "he is too new";
    DateManager::SetDate(DateManager::gameDate.AddDays(1));
    EXPECT_EQ(approachesAfterSackings(), 3);
    JobManager::UpdateJobs(true);
    EXPECT_THAT(Heard(), IsEmpty());
    user.currentAgent = -1;
    EXPECT_EQ(approachesAfterSackings(), 0);
}

TEST_F(JobMarket, StartsAClubOfTheRestOfTheWorldInItsLowestDivision)
{
    const League& top = *CompetitionManager::GetLeague(Country::RestOfWorld, 1);
    const League& lowest = *CompetitionManager::GetLeague(Country::RestOfWorld, 3);
    Club &first = *top._teams[0], &second = *top._teams[1];
    const auto leagueMatches = [](const Club& club, const League& league) {
        return std::ssize(FixtureManager::GetAllFixturesForClubInCompetition(club._clubID, league._compID));
    };
    const auto ofTop = leagueMatches(first, top), ofLowest = leagueMatches(*lowest._teams[0], lowest);

    EXPECT_FALSE(RestOfLeagues::MoveClubToTopLeagueIfApplicable(English(1)));
    const int price = JobApplication::GetPriceOfClub(first);
    EXPECT_TRUE(RestOfLeagues::MoveClubToTopLeagueIfApplicable(first));
    EXPECT_EQ(first.GetTakeoverCost(), price) << "its page showed what its owners will ask";
    EXPECT_TRUE(RestOfLeagues::MoveClubToTopLeagueIfApplicable(second));
    EXPECT_EQ(first._currentLeague, &top);
    EXPECT_EQ(leagueMatches(first, top), ofTop);
    EXPECT_EQ(leagueMatches(second, top), 0);
    EXPECT_EQ(leagueMatches(second, lowest), ofLowest);

    UnattendedPlay::TakeJob(UserRole::Director, &second);
    DataManager::Instance()->SaveGame();
    UnattendedPlay::LoadGame();
    EXPECT_EQ(MyClub()->_currentLeague, CompetitionManager::GetLeague(Country::RestOfWorld, 3));
}

TEST_F(JobMarket, LetsAChosenClubOfTheRestKeepTheBudgetsThatItsPageShowed)
{
    user.userRole = UserRole::Manager;
    Club& top = *CompetitionManager::GetLeague(Country::RestOfWorld, 1)->_teams[0];
    Club& lowest = *CompetitionManager::GetLeague(Country::RestOfWorld, 3)->_teams[0];
    const auto budgetFor = [](Club& club, InterviewType type) {
        const JobBudgets budgets(club, type);
        return club._financeController->GetAnnualBudget();
    };
    for (Club* club : {&lowest, &top}) // the second goes down
    {
        const int real = budgetFor(*club, InterviewType::Standard), shown = budgetFor(*club, InterviewType::AnyClub);
        JobApplication::ApplyPressed(*club, InterviewType::AnyClub);
        EXPECT_EQ(budgetFor(*club, InterviewType::AnyClub), shown) << "in the interview";
        EXPECT_EQ(budgetFor(*club, InterviewType::Standard), real) << "for whoever thinks again and begins a career";
    }
    const int shown = budgetFor(top, InterviewType::AnyClub);
    GameController::Instance()->SetClub(&top, 3, top.GetManagerRoleAtClub(), true);
    EXPECT_EQ(top._financeController->GetAnnualBudget(), shown);
}
