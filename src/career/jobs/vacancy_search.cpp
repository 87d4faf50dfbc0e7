#include "career/jobs/vacancy_search.h"

#include "career/jobs/club_search.h"
#include "competitions/leagues/league.h"
#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <ranges>

namespace
{
constexpr int kEnoughClubs = 6, kMostSackings = 10, kMostSackingsInOneLeague = 5, kSackingsOfLastResort = 2;

/// How a board comes to doubt its manager.
struct Doubt
{
    float lowerRatingLimit, upperRatingLimit; // of the squads in question
    int leastDaysInJob;
    int maxExpectedRankDiff;          // places below what was expected; it shrinks until enough clubs are found
    int (*dangerZone)(const League&); // so many places above the last one are bad enough, whatever was expected
};

std::vector<Job> AsJobs(const ClubList& clubs)
{
    std::vector<Job> jobs;
    for (Club* club : clubs)
        jobs.emplace_back(club, 1);
    return jobs;
}

bool HasOpenSeat(const Club* club) { return club->_staffController->IsVacant(StaffType::Manager); }
std::pair<Country, int> DivisionOf(const Club* club) { return {club->_countryID, club->GetTier(false)}; }

ClubList GetOpenSeats()
{
    ClubList clubs = LeagueClubsThat([](Club* club) {
        return HasOpenSeat(club) && User().CanTakeJobAtThisStageOfSeason(club) &&
               !User().HasManagedClubInTheLastYear(club);
    });
    std::ranges::stable_sort(clubs, std::greater(), [rating = User().GetRating()](Club* club) {
        return std::abs(rating - static_cast<float>(club->GetClubRating()));
    });
    return clubs;
}

/// In the lower half of their table, in the user's part of the world, and within his reach.
ClubList GetStrugglers()
{
    return LeagueClubsThat([region = Utils::GetRegionFromCountry(User()._prefCountry)](Club* club) {
        return Utils::GetRegionFromCountry(club->_countryID) == region && !HasOpenSeat(club) &&
               club->_leagueRank >= club->_currentLeague->GetTeamCount() / 2 && User().CanApplyForJob(club) &&
               !User().HasManagedClubInTheLastYear(club);
    });
}

ClubList GetDoubters(const ClubList& strugglers, const Doubt& doubt)
{
    ClubList doubters;
    for (int margin = doubt.maxExpectedRankDiff; margin >= 0 && std::ssize(doubters) < kEnoughClubs; margin -= 2)
        doubters = ClubsThat(strugglers, [&](Club* club) {
            const League& league = *club->_currentLeague;
            const auto rating = static_cast<float>(club->GetClubRating());
            return rating >= doubt.lowerRatingLimit && rating <= doubt.upperRatingLimit &&
                   club->GetStaffMember(StaffType::Manager)->GetTimeInJob() >= doubt.leastDaysInJob &&
                   (club->_leagueRank > club->_expectedRank + margin ||
                    club->_leagueRank >= league.GetTeamCount() - doubt.dangerZone(league));
        });
    return doubters;
}

/// Of the clubs of one division only the first stays, for as long as enough others are left.
void SpreadOverDivisions(ClubList& clubs)
{
    for (std::size_t next = 1; next < clubs.size() && std::ssize(clubs) >= kEnoughClubs;)
        if (DivisionOf(clubs[next]) == DivisionOf(clubs[next - 1]))
            clubs.erase(clubs.begin() + static_cast<std::ptrdiff_t>(next));
        else
            ++next;
}

/// Those of the user's country first, the lowest division before the others; then its neighbours'. A name too big for
/// all of them counts no more than the best.
ClubList ChooseSackings(const ClubList& strugglers)
{
    int best = 0;
    for (Club* club : strugglers)
        best = std::max(best, club->GetClubRating());
    const float rating = std::min<float>(std::trunc(User().GetRating()), best);
    ClubList potentialJobListFromRegion =
        GetDoubters(strugglers, {.lowerRatingLimit = std::max(rating - 6, 45.0f),
                                 .upperRatingLimit = std::max(rating + 8, 60.0f),
                                 .leastDaysInJob = 130,
                                 .maxExpectedRankDiff = 10,
                                 .dangerZone = [](const League& league) { return league.GetRelegationCount(true); }});
    std::ranges::stable_sort(potentialJobListFromRegion, {}, DivisionOf);

    const auto isAtHome = [](const Club* club) { return club->_countryID == User()._prefCountry; };
    ClubList potentialJobList = ClubsThat(potentialJobListFromRegion, isAtHome);
    SpreadOverDivisions(potentialJobList);
    std::ranges::reverse(potentialJobList);
    for (Club* club : potentialJobListFromRegion | std::views::reverse)
        if (!isAtHome(club) && std::ssize(potentialJobList) < kMostSackings &&
            std::ranges::count(potentialJobList, DivisionOf(club), DivisionOf) < kMostSackingsInOneLeague)
            potentialJobList.push_back(club);
    return potentialJobList;
}

/// Better clubs than he would walk into, whose managers have had their time.
ClubList GetPersuadableClubs(const ClubList& strugglers)
{
    if (User().playingAnyClubMode)
        return {};
    const float rating = User().GetRating();
    return GetDoubters(ClubsThat(strugglers, std::not_fn(HasOpenSeat)),
                       {.lowerRatingLimit = std::max(rating, 45.0f),
                        .upperRatingLimit = std::max(std::trunc(rating) + 12, 65.0f),
                        .leastDaysInJob = 200,
                        .maxExpectedRankDiff = 12,
                        .dangerZone = [](const League&) { return 1; }});
}

void SackManager(Club* club, ClubList& vacancies)
{
    Staff* manager = club->GetStaffMember(StaffType::Manager);
    club->_staffController->Fire(manager,
                                 {.withSeverance = true, .retires = manager->RetirementRoll(), .byBoard = true});
    vacancies.push_back(club);
}
}

bool VacancySearch::IsFirstJob()
{
    const RUDUser& user = User();
    return !MyClub() && user._playerClubRecords.empty() &&
           (!user._currentClubRecords || user._currentClubRecords->_clubID == -1);
}

/// Who brings a better licence is offered the clubs that ask for it.
std::vector<Job> VacancySearch::GetVacanciesForManagerCareerModeAtGameStart()
{
    constexpr int kWeakFinances = 4;
    ClubList clubs = LeagueClubsThat([](Club* club) {
        return club->_financeController->_financialHealth < kWeakFinances && User().CanApplyForJob(club);
    });
    std::ranges::stable_sort(clubs, {}, [](Club* club) {
        const int badge = User().currentBadge >= 2 ? RUDUser::GetBadgeRequiredForJob(club, false) : 0;
        return std::pair(-badge, club->GetJobDifficulty());
    });
    clubs.resize(std::min<std::size_t>(clubs.size(), numVacanciesForGameStartInCareerManagerMode));
    return AsJobs(clubs);
}

std::vector<Job> VacancySearch::GetVacanciesForManagerMode()
{
    ClubList vacancies = GetOpenSeats();
    if (MyClub())
        return AsJobs(vacancies);

    const ClubList strugglers = GetStrugglers(), sackings = ChooseSackings(strugglers);
    for (Club* club : sackings)
        SackManager(club, vacancies);

    ClubList persuadable = GetPersuadableClubs(strugglers);
    const bool hasNothing = vacancies.empty();
    while (hasNothing && std::ssize(vacancies) < kSackingsOfLastResort && !persuadable.empty())
    {
        SackManager(engine::Random::AnyOf(persuadable), vacancies);
        std::erase(persuadable, vacancies.back());
    }
    vacancies.insert(vacancies.end(), persuadable.begin(), persuadable.end());
    engine::Log::Info("UpdateVacanciesForManagerMode - number of jobs found = {} ({} sacked, {} persuadable)",
                      vacancies.size(), sackings.size(), persuadable.size());
    return AsJobs(vacancies);
}
