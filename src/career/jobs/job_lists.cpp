#include "career/jobs/job_lists.h"

#include "career/jobs/club_search.h"
#include "career/jobs/rest_of_leagues.h"
#include "career/jobs/vacancy_search.h"
#include "competitions/competition_manager.h"
#include "competitions/leagues/league.h"
#include "engine/text/text_util.h"
#include "finance/board/job_terms.h"
#include "finance/finance_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/career_file.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
using Standing = std::pair<float, int>; // the lowest comes first

struct CareerMode
{
    CareerModeSelection selection;
    bool (*suits)(Club*);
    Standing (*standing)(Club*); // none for an order drawn by lot
};

bool AnyClub(Club*) { return true; }
bool IsEasy(Club* club) { return club->GetJobDifficulty() < 70; }
bool IsHard(Club* club) { return club->GetJobDifficulty() > 40; }
bool IsCashStrapped(Club* club) { return club->_financeController->GetCurrentFinancialHealth() > 3; }
bool HasErraticBoard(Club* club) { return club->_boardStyle == 5; }
bool HasSupportiveBoard(Club* club) { return club->_boardStyle == 2; }

Standing Easiest(Club* club) { return {club->GetJobDifficulty(), 0}; }
Standing Hardest(Club* club) { return {-club->GetJobDifficulty(), 0}; }
Standing MostAttractive(Club* club) { return {-club->GetClubAttractiveness(), 0}; }
Standing BestPaid(Club* club) { return {-GetMonthlyWageCalc(*club), 0}; }

Standing Poorest(Club* club)
{
    const FinanceController& accounts = *club->_financeController;
    return {-accounts.GetCurrentFinancialHealth(), accounts.GetRemainingTransferBudget(false)};
}

Standing BestEquipped(Club* club)
{
    return {-(club->GetStadiumTier() + club->GetSeatingTier() + club->_facilitiesLevel + club->_trainingLevel +
              club->_youthLevel + club->_fitnessLevel + club->_medicalLevel),
            0};
}

// clang-format off
constexpr CareerMode kCareerModes[] = {
    {CareerModeSelection::Easy,             IsEasy,             Easiest},
    {CareerModeSelection::Hard,             IsHard,             Hardest},
    {CareerModeSelection::CashStrapped,     IsCashStrapped,     Poorest},
    {CareerModeSelection::StrongSquad,      AnyClub,            MostAttractive},
    {CareerModeSelection::ErraticBoards,    HasErraticBoard,    nullptr},
    {CareerModeSelection::SupportiveBoards, HasSupportiveBoard, nullptr},
    {CareerModeSelection::HighestPaid,      AnyClub,            BestPaid},
    {CareerModeSelection::GoodFacilities,   AnyClub,            BestEquipped},
};
// clang-format on

bool IsAtHome(const Club* club) { return club->_countryID == User()._prefCountry; }

ClubList GetClubsOfMode(const CareerMode& mode)
{
    ClubList clubs = LeagueClubsThat(mode.suits);
    if (mode.standing)
        std::ranges::stable_sort(clubs, {}, mode.standing);
    else
        Utils::Shuffle(clubs);
    const auto isOpen = [](Club* club) { return User().CanApplyForJob(club); };
    const ClubList open = ClubsThat(clubs, isOpen), closed = ClubsThat(clubs, std::not_fn(isOpen));
    return JobLists::GetJobsFromLists(ClubsThat(open, IsAtHome), ClubsThat(open, std::not_fn(IsAtHome)),
                                      ClubsThat(closed, IsAtHome), ClubsThat(closed, std::not_fn(IsAtHome)));
}

struct LastSearch
{
    static constexpr const char* kJsonType = "LastSearch";
    std::array<int, 3> occasion{}; // the day, his licence and his club
    std::vector<int> clubs{};

    template <class Archive>
    void JsonFields(Archive& io)
    {
        io("occasion", occasion);
        io("clubs", clubs);
    }
};
LastSearch& lastSearch = OfCareer<LastSearch>("lastJobSearch");

/// The search sacks managers, so looking again on the same day shows what it found.
ClubList GetClubsWithVacancies()
{
    const std::array occasion = {DateManager::gameDate.DayNumber(), int{User().currentBadge}, User()._club};
    if (lastSearch.occasion != occasion || VacancySearch::IsFirstJob())
    {
        lastSearch = {.occasion = occasion};
        for (const Job& job : VacancySearch::IsFirstJob() ? VacancySearch::GetVacanciesForManagerCareerModeAtGameStart()
                                                          : VacancySearch::GetVacanciesForManagerMode())
            lastSearch.clubs.push_back(job._clubID);
    }
    return LeagueClubsThat([](Club* club) { return std::ranges::count(lastSearch.clubs, club->_clubID) > 0; });
}
}

std::vector<Country> JobLists::GetCountries()
{
    std::vector<Country> countries;
    for (const auto& league : CompetitionManager::Leagues)
        if (league->_tier == 1)
            countries.push_back(league->_country);
    std::ranges::sort(countries, {},
                      [](Country country) { return std::pair(country != User()._prefCountry, country); });
    return countries;
}

ClubList JobLists::GetClubsOfLeague(Country country, int tier)
{
    const League* league = CompetitionManager::GetLeague(country, tier);
    ClubList clubs = LeagueClubsThat([=](const Club* club) {
        return RestOfLeagues::Has(country) ? club->_currentLeague->_country == country : club->_currentLeague == league;
    });
    std::ranges::stable_sort(clubs, engine::NameComesBefore, &Club::_clubName);
    return clubs;
}

ClubList JobLists::GetClubsForCareerMode(CareerModeSelection selection)
{
    if (selection == CareerModeSelection::AgentSearch)
        return GetClubsFromAgentSearch();
    const CareerMode* mode = std::ranges::find(kCareerModes, selection, &CareerMode::selection);
    ClubList clubs = mode == std::end(kCareerModes) ? GetClubsWithVacancies() : GetClubsOfMode(*mode);
    std::ranges::stable_sort(clubs, {}, MostAttractive);
    return clubs;
}

bool JobLists::IsLicenceEnoughIn(Country country)
{
    return !LeagueClubsThat([country](Club* club) {
                return club->_countryID == country &&
                       User().currentBadge >= RUDUser::GetBadgeRequiredForJob(club, false);
            }).empty();
}

const League* JobLists::GetLeagueOpenToUser()
{
    const ClubList open = LeagueClubsThat([](Club* club) { return User().CanApplyForJob(club); });
    const auto best = std::ranges::min_element(
        open, {}, [](const Club* club) { return std::pair(!IsAtHome(club), club->GetTier(true)); });
    return best == open.end() ? nullptr : (*best)->_currentLeague;
}

ClubList JobLists::GetClubsFromAgentSearch()
{
    constexpr float kRatingOutOfReach = 6;
    constexpr std::size_t kLeastFound = 12;
    RUDUser& user = User();
    JobManager::GetJobs();
    ClubList clubs = LeagueClubsThat([&](Club* club) {
        return user.CanApplyForJob(club) && user.CanTakeJobAtThisStageOfSeason(club) &&
               static_cast<float>(club->GetClubRating()) - user.MaxRatedJobYouCanApplyFor() < kRatingOutOfReach &&
               !user.HasManagedClubInTheLastYear(club) && !JobManager::HasVacancyAt(club);
    });
    SortBestFirst(clubs);
    const auto abroad = std::ranges::stable_partition(clubs, IsAtHome);
    clubs.resize(std::min(clubs.size(), std::max(clubs.size() - abroad.size(), kLeastFound)));
    return clubs;
}

ClubList JobLists::GetJobsFromLists(ClubList clubsCanApplyPrefCountry, ClubList clubsCanApplyNotPrefCountry,
                                    ClubList clubsCannotApplyPrefCountry, ClubList clubsCannotApplyNotPrefCountry)
{
    constexpr std::size_t kFromHome = 8, kFromAbroad = 4, kFullList = 24;
    ClubList jobs;
    const auto take = [&jobs](ClubList& from, std::size_t most) {
        const auto count = static_cast<std::ptrdiff_t>(std::min(most, from.size()));
        jobs.insert(jobs.end(), from.begin(), from.begin() + count);
        from.erase(from.begin(), from.begin() + count);
        return count > 0;
    };
    take(clubsCanApplyPrefCountry, kFromHome);
    take(clubsCanApplyNotPrefCountry, kFromAbroad);
    take(clubsCannotApplyPrefCountry, kFromHome);
    take(clubsCannotApplyNotPrefCountry, kFromAbroad);
    for (bool hasOthers = true; hasOthers && jobs.size() < kFullList;)
    {
        take(clubsCanApplyPrefCountry, 1);
        hasOthers = take(clubsCanApplyNotPrefCountry, 1) || take(clubsCannotApplyPrefCountry, 1) ||
                    take(clubsCannotApplyNotPrefCountry, 1);
    }
    return jobs;
}
