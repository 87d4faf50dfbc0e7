#include "match/day/after_the_match.h"

#include "competitions/competition_manager.h"
#include "engine/core/random.h"
#include "squad/eleven.h"
#include "squad/squad_controller.h"
#include "world/records/club.h"

FeaturedFigure FeaturedFigure::Of(const Club& club, const Fixture& match)
{
    constexpr int kHatTrick = 3;
    const std::vector<Player*>& eleven = club._squadController->GetLastStartingEleven();
    const auto goals = [](const Player& player) { return player._lastMatchStats._goals; };
    const Player* topScorer = HighestScoring(eleven, goals, goals);
    if (topScorer && goals(*topScorer) >= kHatTrick)
        return {topScorer};

    const int luck = engine::Random::Below(0, 100);
    if (const Staff* manager = club.GetStaffMember(StaffType::Manager); manager && luck < 25)
        return {nullptr, manager};
    if (topScorer && luck < 50)
        return {topScorer};
    if (luck < 75)
        return {HighestScoring(eleven, [](const Player& player) { return player.GetRoundedOverallRating(); })};
    Player* star = nullptr;
    club._squadController->GetLastMatchStarPlayer(match, nullptr, star);
    return {star};
}

void LeagueTour::GetNextLeague()
{
    const bool isAtHome = !seenAllOurLeaguesOnce && currentCountry == startCountry;
    const bool wasLast = currentTier >= CompetitionManager::GetLeagueCountForCountry(currentCountry);
    currentTier = wasLast ? 1 : currentTier + 1;
    if (isAtHome ? currentTier != startTier : !wasLast)
        return;
    seenAllOurLeaguesOnce = true;
    currentTier = 1;
    SetNextCountry();
}

void LeagueTour::SetNextCountry()
{
    constexpr int kCountries = static_cast<int>(Country::Count);
    for (int step = 1; step <= kCountries; ++step)
        if (const auto next = static_cast<Country>((static_cast<int>(currentCountry) + step) % kCountries);
            CompetitionManager::GetLeagueCountForCountry(next) > 0)
        {
            currentCountry = next;
            return;
        }
}
