#include "career/job_manager.h"

#include "career/jobs/club_search.h"
#include "career/jobs/rest_of_leagues.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "world/my_club.h"
#include "world/persistence/career_file.h"
#include "world/persistence/data_manager.h"
#include "world/user/rud_user.h"

unsigned& JobManager::s_latestJob = OfCareer("latestJob", 0u);
JobManager::Places& JobManager::_currentJobs = OfCareer<Places>("vacancies");
std::vector<int>& JobManager::clubsWithFiredManagers = OfCareer<std::vector<int>>("clubsWithSackedManagers");

namespace
{
constexpr int kPlacesForHomeClubs = 10;
/// A place that no club of the user's country takes goes to one of the best so many.
constexpr int kBestClubsForPlace[JobManager::JobCount] = {10, 10, 20, 20, 20, 20, 20, 20, 20, 20, 12, 10};

bool IsTakeableNow(Club* club) { return User().CanTakeJobAtThisStageOfSeason(club); }

bool CouldAdvertise(Club* club) { return IsTakeableNow(club) && club != MyClub() && !JobManager::HasVacancyAt(club); }

/// The highest division and the best squad first. Only when too few would have him do others advertise.
ClubList GetClubsWithoutDirector(std::ptrdiff_t emptyPlaces)
{
    ClubList clubs = LeagueClubsThat([](Club* club) {
        return CouldAdvertise(club) && User().CanApplyForJob(club) && !User().HasManagedClubInTheLastYear(club);
    });
    std::ranges::stable_sort(clubs, {},
                             [](Club* club) { return std::pair(club->GetTier(true), -club->GetClubRating()); });
    if (std::ssize(clubs) >= emptyPlaces)
        return clubs;
    engine::Log::Info("Not enough clubs to generate vacancies, grabbing all available clubs as a starting point");
    return LeagueClubsThat(CouldAdvertise);
}

/// Where none of these is of the user's country, its weakest club gives him a chance.
ClubList GetHomeClubs(const ClubList& candidates)
{
    const auto isOpenAtHome = [](Club* club) {
        return club->_countryID == User()._prefCountry && IsTakeableNow(club) &&
               !User().HasManagedClubInTheLastYear(club);
    };
    if (ClubList home = ClubsThat(candidates, isOpenAtHome); !home.empty())
        return home;
    const ClubList anyAtHome = LeagueClubsThat(isOpenAtHome);
    return anyAtHome.empty() ? ClubList()
                             : ClubsThat({std::ranges::min(anyAtHome, {}, &Club::GetClubRating)}, CouldAdvertise);
}

Club* DrawFromBest(const ClubList& clubs, int best)
{
    return clubs.empty() ? nullptr : clubs[engine::Random::Below(0, std::min(best, static_cast<int>(clubs.size())))];
}
}

Job::Job(Club* club, int exp) : _clubID(club->_clubID), _club(club), _expiry(exp) {}

template <class Archive>
void Job::JsonFields(Archive& io)
{
    io("clubID", _clubID);
    io("expiry", _expiry);
    if constexpr (Archive::kReading)
        _club = DataManager::Instance()->FindClub(_clubID);
}

bool JobManager::HasVacancyAt(const Club* club)
{
    return std::ranges::any_of(_currentJobs, [club](const auto& job) { return job && job->_club == club; });
}

/// Clubs of the user's country come first. Each further vacancy of one refill is withdrawn a week sooner.
void JobManager::GenerateVacancies()
{
    if (IsFootballRole(User().userRole))
        return;
    for (std::optional<Job>& job : _currentJobs)
        if (job && job->_clubID == User()._club)
            job.reset();

    ClubList candidates =
        GetClubsWithoutDirector(std::ranges::count(_currentJobs, false, &std::optional<Job>::has_value));
    ClubList home = GetHomeClubs(candidates);
    int expiry = Job::kUsualExpiry;
    for (int place = 0; place < JobCount; ++place)
    {
        if (_currentJobs[place])
            continue;
        Club* club = place < kPlacesForHomeClubs && !home.empty() ? engine::Random::AnyOf(home)
                                                                  : DrawFromBest(candidates, kBestClubsForPlace[place]);
        if (!club)
            return;
        _currentJobs[place].emplace(club, expiry);
        s_latestJob = place;
        expiry -= EXPIRY_INTERVAL;
        std::erase(candidates, club);
        std::erase(home, club);
    }
}

void JobManager::WithdrawJobs(bool (*isOver)(Job&))
{
    for (std::optional<Job>& job : _currentJobs)
        if (job && (!job->_club || isOver(*job)))
            job.reset();
    if (!std::ranges::all_of(_currentJobs, &std::optional<Job>::has_value))
        GenerateVacancies();
}

const JobManager::Places& JobManager::GetJobs()
{
    WithdrawJobs([](Job& job) { return !IsTakeableNow(job._club); });
    return _currentJobs;
}

void JobManager::UpdateJobs(bool newDay)
{
    if (newDay && !clubsWithFiredManagers.empty())
    {
        CheckForAgentJobOffersForManager();
        clubsWithFiredManagers.clear();
    }
    if (IsFootballRole(User().userRole))
        return;
    WithdrawJobs([](Job& job) { return --job._expiry < 1 || job._club == MyClub() || !IsTakeableNow(job._club); });
    JobsUpdated.Raise();
}
