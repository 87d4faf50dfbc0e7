#pragma once

#include "competitions/fixtures/fixture_manager.h"

/// What there is to look at in the world's competitions, and in which order.
namespace Browsing
{
/// A country, a competition that belongs to none, or, when it is neither, the user's club.
struct Place
{
    Country country = Country::Count;
    CompetitionID competition{};

    bool IsYourClub() const { return *this == Place(); }
    bool operator==(const Place&) const = default;
};

/// The user's country first. Europe's competitions are there once their qualifying rounds are over.
std::vector<Place> PlacesWithTables();
/// The user's club first, if he has one.
std::vector<Place> PlacesWithFixtures();
/// A country's leagues and then its cups. Of the user's club: `None` for all, its league, and the cups that it is in.
std::vector<CompetitionID> CompetitionsOf(const Place& place);
/// All that the user can rename, each with its country: his own country's first, the continents' last.
std::vector<Place> CompetitionsWithOwnNames();

/// Those of the competition (all for `None`; a league's with its play-off) in that month (all for 0), by their days.
FixtureManager::Fixtures Select(FixtureManager::Fixtures fixtures, CompetitionID competition, int month,
                                bool yourClubOnly);

struct PastWinner
{
    Club* club = nullptr; // none when it is no more
    int yearWon = 0;
};
/// The latest first.
std::vector<PastWinner> PastWinners(CompetitionID competition);
}
