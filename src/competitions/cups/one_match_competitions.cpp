/*
 * Plans and settles competitions that a single match decides: national super cups, the continental
 * Super Cup and the Club World Cup. The two generators pair recorded winners and return the new
 * matches to their caller; a pairing that lacks a club is left out. After the match,
 * WinnersCup::ReportMatchResult counts the win, and SuperCup adds an achievement and a history
 * entry to that.
 */
#include "competitions/cups/one_match_competitions.h"

#include "competitions/competition_history_manager.h"
#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "competitions/trophies.h"
#include "goals/achievement_manager.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
using ID = CompetitionID;
using NewFixtures = FixtureManager::NewFixtures;

// Days from the season's first week; the match is on the Saturday from then on.
constexpr int kNationalSuperCups = 21, kArgentineSuperCup = 14;
constexpr int kSuperCup = 45, kClubWorldCup = 168;

constexpr Country kSuperCupCountries[] = {
    Country::Argentina, Country::Brazil,      Country::England,     Country::France, Country::Germany,
    Country::Italy,     Country::Netherlands, Country::Portugal,    Country::Russia, Country::Spain,
    Country::Turkey,    Country::RestOfWorld, Country::RestOfEurope};

// With weekOne on a Tuesday, 21 days lead to another Tuesday and the match is on day 25; 45 days
// lead to a Friday and the match is on day 46.
Date SaturdayAfter(int days) { return OnOrAfter(FixtureManager::weekOne.AddDays(days), Saturday); }

/// Last season's champion, or the runner-up when the champion won the cup too.
Club* FindOpponent(Country country, const Club* cupWinner)
{
    // Rank 2 gets its turn only when the club of rank 1 is the cup winner or is not found.
    for (const int rank : {1, 2})
        for (Club* club : DataManager::Instance()->Clubs)
            if (club->_countryID == country && club->_tier == 1 && club->_lastSeasonRank == rank)
            {
                if (club != cupWinner)
                    return club;
                // Leaves only the loop over the clubs; the outer loop goes on to the next rank.
                break;
            }
    return nullptr;
}

void AddMatch(NewFixtures& fixtures, ID competition, Club* home, Club* away, Date day)
{
    // A missing winner or opponent means no match this season, not an error.
    if (!home || !away)
        return;
    fixtures.push_back(FixtureManager::NewMatch(competition, day, 1));
    fixtures.back()->SetClubs(home, away);
}

Club* FindClub(int clubID) { return DataManager::Instance()->FindClub(clubID); }
}

FixtureManager::NewFixtures FixtureManager::GenerateWinnersCups()
{
    NewFixtures fixtures;
    for (const Country country : kSuperCupCountries)
    {
        Club* cupWinner = FindClub(User().GetDomCupWinner(CompetitionManager::GetCupID(country, 1)));
        AddMatch(fixtures, CompetitionManager::GetCountryWinnersCupID(country), cupWinner,
                 FindOpponent(country, cupWinner),
                 SaturdayAfter(country == Country::Argentina ? kArgentineSuperCup : kNationalSuperCups));
    }
    return fixtures;
}

FixtureManager::NewFixtures FixtureManager::GenerateSuperCups()
{
    NewFixtures fixtures;
    // The same club plays at home in both matches, so without it neither takes place.
    Club* champion = FindClub(User().champsWinner);
    AddMatch(fixtures, ID::ClubWC, champion, FindClub(User().copaWinner), SaturdayAfter(kClubWorldCup));
    AddMatch(fixtures, ID::SuperCup, champion, FindClub(User().uefaWinner), SaturdayAfter(kSuperCup));
    return fixtures;
}

bool WinnersCup::GoToExtraTime(const Fixture& fixture) { return fixture._homeScore == fixture._awayScore; }

void WinnersCup::ReportMatchResult(Fixture& fixture, bool /*skipChecks*/)
{
    Club* winner = fixture.GetWinner();
    if (!winner)
        return;
    CountCup(*winner);
    // The winner is not null here, so a user without a club never matches.
    if (winner == MyClub())
        User().IncreaseWinnersCupWins(fixture._compID, DateManager::gameDate.Year());
}

void SuperCup::ReportMatchResult(Fixture& fixture, bool skipChecks)
{
    using Achievement = AchievementManager::Achievement;
    // The base method doesn't tell whether it found a winner, so the winner is read and tested
    // again here.
    WinnersCup::ReportMatchResult(fixture, skipChecks);
    const Club* winner = fixture.GetWinner();
    if (!winner)
        return;
    if (winner == MyClub())
        AchievementManager::UnlockAchievement(fixture._compID == ID::SuperCup ? Achievement::WinSuperCup
                                                                              : Achievement::WinClubWorldCup);
    User().competitionHistoryManager.AddCupWinner(fixture._compID, winner->_clubID, true);
}
