// How the stand-in user gets a job, loses it and finds the next.

#include "calendar/unattended_play.h"

#include "career/job_manager.h"
#include "career/jobs/job_application.h"
#include "career/jobs/job_lists.h"
#include "career/talks/interview.h"
#include "competitions/competition_manager.h"
#include "competitions/leagues/league.h"
#include "engine/core/enum_names.h"
#include "engine/core/random.h"
#include "finance/board/job_terms.h"
#include "messages/phone/phone_call.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

namespace
{
/// He hears the board out, and says yes to everything.
void SitThroughInterview(Club& club, InterviewType type, int term)
{
    constexpr float kPatience = 10;
    Interview interview(&club, type, term, false);
    interview.Update(kPatience);
    while (!interview.IsDeciding())
        interview.OnAccept();
    interview.OnAccept();
}

Club* FindClubOfMidTable(UserRole role)
{
    std::vector<Club*> table = CompetitionManager::GetLeague(Country::England, 2)->GetLeagueTable();
    std::ranges::rotate(table, table.begin() + std::ssize(table) / 2);
    std::erase_if(table, [role](Club* club) { return IsFootballRole(role) && club->GetManagerRoleAtClub() != role; });
    if (table.empty())
        throw std::runtime_error(fmt::format("No club of the second division wants a {}", engine::NameOf(role)));
    return table.front();
}

std::vector<Club*> ReadAdvertisements()
{
    if (IsFootballRole(User().userRole))
        return JobLists::GetClubsForCareerMode(CareerModeSelection::Standard);
    std::vector<Club*> clubs;
    for (const std::optional<Job>& job : JobManager::GetJobs())
        if (job)
            clubs.push_back(job->_club);
    return clubs;
}
}

void UnattendedPlay::TakeJob(UserRole role, Club* club)
{
    constexpr int kYears = 3;
    if (!club)
        club = FindClubOfMidTable(role);
    RUDUser& user = User();
    user.currentBadge =
        static_cast<std::int8_t>(std::max<int>(user.currentBadge, RUDUser::GetBadgeRequiredForJob(club, false)));
    if (role != UserRole::Chairman)
    {
        user.userRole = role;
        return SitThroughInterview(*club, InterviewType::Standard, kYears);
    }
    user.OverrideCoinBalance(user.GetCoinBalance() + club->GetTakeoverCost());
    SitThroughInterview(*club, InterviewType::PurchaseClub, -1);
}

void UnattendedPlay::AnswerPhone()
{
    if (!MyClub() || !PhoneCall::IsPendingPhoneCall())
        return;
    SackingCall call;
    call.OnAnswer();
    if (User().CanAffordDP(call.GetCostOfDisagreeing()) && engine::Random::Below(0, 2) == 0)
        call.OnPersuade();
    call.OnAgree();
}

void UnattendedPlay::LookForJob()
{
    const InterviewType type = JobApplication::GetInterviewType();
    for (Club* club : ReadAdvertisements())
        if (JobProspects::At(*club, true).CanApply())
            return SitThroughInterview(*club, type, GetDefaultDirectorJobTerm(*club, type));
}
