#include "career/desk/job_board.h"

#include "career/job_manager.h"
#include "career/jobs/job_application.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

std::vector<Club*> JobBoard::Vacancies()
{
    const JobManager::Places& places = JobManager::GetJobs();
    std::vector<Club*> clubs;
    for (int i = 0; i < JobManager::JobCount; ++i)
        if (const std::optional<Job>& job = places[(i + JobManager::s_latestJob) % JobManager::JobCount])
            clubs.push_back(job->_club);
    return clubs;
}

static constexpr int kClubsShown = 8;

std::vector<Club*> JobBoard::DrawClubsForCareer()
{
    std::vector<Club*> clubs;
    std::ranges::copy_if(DataManager::Instance()->Clubs, std::back_inserter(clubs), [](Club* club) {
        if (club->GetCountry() != User()._prefCountry)
            return false;
        const JobProspects prospects = JobProspects::At(*club, true);
        return prospects.CanApply() && prospects.IsGoodEnough();
    });
    return Utils::GetRandomElements(std::move(clubs), kClubsShown);
}

std::vector<Club*> JobBoard::DrawClubsOutOfReach()
{
    std::vector<Club*> clubs;
    std::ranges::copy_if(DataManager::Instance()->Clubs, std::back_inserter(clubs), [](Club* club) {
        return club->_currentLeague && club->GetCountry() == User()._prefCountry && !User().CanApplyForJob(club);
    });
    return Utils::GetRandomElements(std::move(clubs), kClubsShown);
}

InterviewType JobBoard::InterviewAt(Club& club) { return JobProspects::At(club, true).GetInterviewType(); }
