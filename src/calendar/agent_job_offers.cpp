#include "calendar/game_controller.h"
#include "career/job_manager.h"
#include "competitions/competition_manager.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "messages/letter.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using engine::Random;

namespace
{
constexpr int kOffers = 3;
constexpr int kRatingAboveBestJob = 6;
constexpr int kDirectOffers = 80; // of a hundred; the others come through his agent
constexpr int kYearsOffered = 2;

bool MayWorkAt(RUDUser& user, Club* club)
{
    return club->GetTier(true) <= CompetitionManager::GetLeagueCountForCountry(club->_countryID) &&
           user.CanApplyForJob(club) && !user.HasManagedClubInTheLastYear(club);
}

std::vector<Club*> GetClubsForUnemployed(RUDUser& user)
{
    const float highestRating = user.MaxRatedJobYouCanApplyFor() + kRatingAboveBestJob;
    JobManager::GetJobs(); // withdraws the vacancies that can no longer be taken
    std::vector<Club*> clubs;
    for (Club* club : DataManager::Instance()->Clubs)
        if (MayWorkAt(user, club) && static_cast<float>(club->GetClubRating()) < highestRating &&
            !JobManager::HasVacancyAt(club))
            clubs.push_back(club);
    std::ranges::stable_sort(clubs, std::greater(), &Club::GetClubRating);
    return clubs;
}

bool HasWonCup(RUDUser& user, const Club& club)
{
    for (int tier = 1; tier <= CompetitionManager::GetCupCountForCountry(club._countryID); ++tier)
        if (user.GetDomCupWinner(CompetitionManager::GetCupID(club._countryID, tier)) == club._clubID)
            return true;
    return user.champsWinner == club._clubID || user.uefaWinner == club._clubID || user.copaWinner == club._clubID ||
           user.europaConfWinner == club._clubID;
}

bool WasSeasonSuccessful(RUDUser& user, const Club& club)
{
    if (DateManager::gameDate.Year() == DateManager::startYear)
        return false;
    return club._tier < club._lastTier || club._lastSeasonRank == 1 ||
           (club.GetTier(false) == 1 && club._lastSeasonRank <= 3) || HasWonCup(user, club);
}

/// Nobody asks for a director who isn't clearly better than his club. Those who do went down, or did better than
/// expected.
std::vector<Club*> GetClubsForEmployed(RUDUser& user, Club& usersClub)
{
    const bool inTopTier = usersClub.GetTier(false) == 1;
    const int lead = inTopTier || WasSeasonSuccessful(user, usersClub) ? 2 : 5;
    if (user.GetRating() <= static_cast<float>(usersClub.GetClubRating() + lead))
        return {};
    const int rating = engine::Truncate(user.GetRating()), range = inTopTier ? 1 : 3;
    std::vector<Club*> clubs;
    for (Club* club : DataManager::Instance()->Clubs)
        if (club != &usersClub && MayWorkAt(user, club) && club->_lastSeasonRank < club->_expectedRank &&
            std::abs(club->GetClubRating() - rating) <= range)
            clubs.push_back(club);
    return clubs;
}

/// Of many clubs only the first ones come into question.
int GetPickRange(int clubs) { return clubs > 100 ? clubs / 10 : clubs > 50 ? clubs / 5 : clubs; }

void SendOffer(const RUDUser& user, Club* club)
{
    const bool isDirect = user.GetAgent() == -1 || Random::Below(0, 100) < kDirectOffers;
    Letter{.kind = isDirect ? MailType::Directorjoboffer : MailType::AgentJobOffer,
           .sender = isDirect ? club->_clubName : Utils::GetAgentName(user.GetAgent()),
           .club = club,
           .values = {0, kYearsOffered},
           .urgency = Urgency::MustBeAnswered,
           .expiry = 4,
           .delay = 1}
        .Send();
}
}

void GameController::CheckForAgentJobOffers()
{
    RUDUser& user = User();
    if (user.userRole != UserRole::Director || JobManager::IsUserNewInJob())
        return;
    std::vector<Club*> clubs = MyClub() ? GetClubsForEmployed(user, *MyClub()) : GetClubsForUnemployed(user);
    for (int offer = 0; offer < kOffers && !clubs.empty(); ++offer)
    {
        const auto chosen = clubs.begin() + Random::Below(0, GetPickRange(static_cast<int>(clubs.size())));
        SendOffer(user, *chosen);
        clubs.erase(chosen);
    }
}
