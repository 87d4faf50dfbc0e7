#include "calendar/diary/friendly_opponents.h"

#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/numbers.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/util/utils.h"

#include <algorithm>
#include <set>

namespace FriendlyOpponents
{
namespace
{
constexpr int kDaysOfRest = 2; // before and after a match

std::set<const Club*> PlayingAround(Date date, bool friendliesToo)
{
    std::set<const Club*> clubs;
    for (const Fixture* match :
         FixtureManager::GetAllFixturesBetweenDates(date.AddDays(-kDaysOfRest), date.AddDays(kDaysOfRest)))
        if (friendliesToo || match->_fixtureType != FixtureType::Friendly)
            clubs.insert({match->_homeTeam, match->_awayTeam});
    return clubs;
}

/// League clubs of this part of the world, but not of the club's own division, and nobody twice in a summer.
std::vector<Club*> WhoCouldPlay(const Club& club, Date date, const std::vector<Club*>& alreadyInvited)
{
    std::set<const Club*> excluded = PlayingAround(date, false);
    excluded.insert(alreadyInvited.begin(), alreadyInvited.end());
    for (const Fixture* match :
         FixtureManager::GetAllFixturesForClubInCompetition(club._clubID, CompetitionID::Friendly))
        excluded.insert({match->_homeTeam, match->_awayTeam});

    std::vector<Club*> pool;
    std::ranges::copy_if(DataManager::Instance()->Clubs, std::back_inserter(pool), [&](const Club* other) {
        return other->_currentLeague && !excluded.contains(other) &&
               (other->_countryID != club._countryID || other->GetTier(false) != club.GetTier(false)) &&
               CanPlayClubsFromRegion(Utils::GetRegionFromCountry(club._countryID),
                                      Utils::GetRegionFromCountry(other->_countryID));
    });
    return pool;
}
}

/// The bigger and the higher the opponent, the more; a fifth of it at his ground, and a surcharge for a foreign club.
int GetFriendlyOpponentFee(const Club* myClub, const Club* opponent, bool atHome, bool isFixedFriendly)
{
    constexpr float kFansPerCoin = 1500, kAwayShare = 0.2f, kAbroad = 0.25f, kMostForAbroad = 2000, kStep = 1000;
    if (!myClub || !opponent || myClub == opponent || isFixedFriendly)
        return 0;
    const int standing = std::max(myClub->GetTier(true) - opponent->GetTier(true) + 2, 0);
    float fee = static_cast<float>(opponent->_fanbase) / kFansPerCoin * static_cast<float>(standing);
    if (!atHome)
        fee *= kAwayShare;
    if (myClub->_countryID != opponent->_countryID)
        fee += std::min(fee * kAbroad, kMostForAbroad);
    return engine::Truncate(Utils::RoundToIncrement(fee, kStep));
}

/// The two Americas count as one, and so does all Europe.
bool CanPlayClubsFromRegion(Country ourRegion, Country theirRegion)
{
    const auto continentOf = [](Country region) {
        return region == Country::NorthAmerica  ? Country::SouthAmerica
               : region == Country::EuropeNonEU ? Country::EuropeEU
                                                : region;
    };
    return continentOf(ourRegion) == continentOf(theirRegion);
}

/// Clubs from above, clubs from a little below, and big names, which for a big club are foreign ones.
std::vector<Club*> GetPotentialFriendlyOpponentsForDate(const Club* forClub, Date date,
                                                        const std::vector<Club*>& alreadyInvited)
{
    if (!forClub)
        return {};
    std::vector<Club*> pool = WhoCouldPlay(*forClub, date, alreadyInvited), chosen;
    const auto draw = [&](int most, bool abroad, int highestTier, int lowestTier) {
        std::vector<Club*> group;
        std::ranges::copy_if(pool, std::back_inserter(group), [&](const Club* other) {
            return (other->_countryID != forClub->_countryID) == abroad && other->GetTier(true) >= highestTier &&
                   other->GetTier(true) <= lowestTier;
        });
        for (Club* club : Utils::GetRandomElements(group, std::min<int>(most, maxClubs - std::ssize(chosen))))
        {
            chosen.push_back(club);
            std::erase(pool, club);
        }
    };

    const int tier = forClub->GetTier(true);
    const bool isBig = tier <= 2;
    for (int before = -1; std::ssize(chosen) > before && chosen.size() < maxClubs;)
    {
        before = static_cast<int>(chosen.size());
        draw(6, false, 1, tier - 1);
        draw(4, false, tier + 1, tier + 2);
        draw(isBig ? 8 : 4, isBig, 1, 2);
    }
    std::ranges::stable_sort(chosen, std::greater(), &Club::_fanbase);
    return chosen;
}

/// Where nobody is free, that friendly is called off.
void CheckForAndSwapOutOpponentFromFixture(const Club& opponent, Date date)
{
    for (Fixture* match : FixtureManager::GetAllFixturesForClubBetweenDates(
             opponent._clubID, date.AddDays(-kDaysOfRest), date.AddDays(kDaysOfRest)))
    {
        if (match->_fixtureType != FixtureType::Friendly)
            continue;
        const std::set<const Club*> busy = PlayingAround(date, true);
        std::vector<Club*> free = DataManager::Instance()->Clubs;
        std::erase_if(free, [&](const Club* club) { return club == MyClub() || busy.contains(club); });
        if (free.empty())
            FixtureManager::RemoveFixture(match);
        else if (match->_homeTeam == &opponent)
            match->SetClubs(engine::Random::AnyOf(free), match->_awayTeam);
        else
            match->SetClubs(match->_homeTeam, engine::Random::AnyOf(free));
    }
}
}
