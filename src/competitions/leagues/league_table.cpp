/*
 * Keeps a division's list of clubs, its table and the count of matches still to play.
 * PopulateLeague collects the clubs by country and tier, ReportMatchResult books each result and
 * ranks the table anew, and the match that brings matchesRemaining to zero starts the closing
 * steps in LastMatchPlayed. Code that reads places relies on _teams being in table order, which
 * SetClubRanks restores after a change of points.
 */
#include "competitions/competition_history_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "competitions/leagues/league.h"
#include "engine/core/log.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "messages/ticker_tape_list.h"
#include "squad/squad_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <stdexcept>
#include <tuple>

League::League(CompetitionID ID, std::string displayName, std::string displayNameShort, Country country, int tier,
               int teamCount, int autoRelegation, int autoPromotion, CompetitionID playoffID, PlayoffType playoffs,
               bool bottomLeague, bool splitLeague)
    : Competition(ID, std::move(displayName), std::move(displayNameShort), country, tier), _teamCount(teamCount),
      _automaticRelegation(autoRelegation), _automaticPromotion(autoPromotion), _playoffID(playoffID),
      _playoffs(playoffs), _bottomLeague(bottomLeague), _splitLeague(splitLeague)
{
    // The clubs must be loaded before a league is built, because a wrong number of them throws.
    PopulateLeague(false);
}

/// Everybody meets everybody home and away; in Scotland twice.
int League::SeasonMatches() const
{
    const int cycles = _country == Country::Scotland ? 2 : 1;
    // 20 clubs play 20 * 19 = 380 matches; 12 Scottish clubs play 12 * 11 * 2 = 264.
    return _teamCount * (_teamCount - 1) * cycles;
}

void League::PopulateLeague(bool newSeason)
{
    for (Club* club : _teams)
        club->ClearLeagueInfo();
    _teams.clear();
    for (Club* club : DataManager::Instance()->Clubs)
        if (club->_countryID == _country && club->_tier == _tier)
            AddClub(club);

    if (GetTeamCount() != _teamCount)
    {
        const std::string which = "Incorrect Number of teams detected in league " + engine::NameOf(_country) +
                                  " tier " + std::to_string(_tier);
        engine::Log::Error("{} found {} but expected {}", which, GetTeamCount(), _teamCount);
        for (const Club* club : _teams)
            engine::Log::Error("{}", club->_clubName);
        throw std::runtime_error(which + " date " + DateManager::gameDate.ToText());
    }

    const FixtureManager::Fixtures fixtures = FixtureManager::GetAllFixturesForCompetition(_compID);
    // A new season starts from the full number even if fixtures are already there. Otherwise the
    // unplayed ones are counted, so that a season under way goes on where it stood. Play-off
    // matches have another competition ID and are not included.
    matchesRemaining = newSeason || fixtures.empty()
                           ? SeasonMatches()
                           : static_cast<int>(std::ranges::count(fixtures, false,
                                                                 [](const Fixture* match) { return match->_played; }));
}

void League::AddClub(Club* club)
{
    if (std::ranges::find(_teams, club) == _teams.end())
        _teams.push_back(club);
    club->SetCurrentLeague(this);
}

void League::RemoveClub(Club* club)
{
    // A club that is not in this list keeps its league, so a late call cannot detach it from
    // another one.
    if (std::erase(_teams, club) > 0)
        club->SetCurrentLeague(nullptr);
}

void League::Sort()
{
    std::ranges::stable_sort(_teams, [](const Club* left, const Club* right) {
        const LeagueInfo &a = left->_leagueInfo, &b = right->_leagueInfo;
        // Points, goal difference and goals are compared with the sides swapped, which puts the
        // higher value first, while names run from A to Z. On 70 points each, +20 stands above
        // +15.
        return std::tie(b.points, b.goalDiff, b.goalsFor, left->_clubName) <
               std::tie(a.points, a.goalDiff, a.goalsFor, right->_clubName);
    });
}

void League::SetClubRanks()
{
    Sort();
    int rank = 0;
    for (Club* club : _teams)
        club->SetCurrentRank(++rank);
}

void League::ReportMatchResult(Fixture& fixture, bool /*skipChecks*/)
{
    // Play-off matches are reported to the league too, but must not touch the table or the count
    // of matches left.
    if (fixture._compID != _compID)
    {
        PlayoffMatchPlayed(fixture);
        return;
    }
    fixture._homeTeam->AddLeagueResult(fixture._homeScore, fixture._awayScore);
    fixture._awayTeam->AddLeagueResult(fixture._awayScore, fixture._homeScore);
    SetClubRanks();
    if (--matchesRemaining == 0)
        LastMatchPlayed(fixture);
}

void League::LastMatchPlayed(const Fixture& fixture)
{
    // The deduction comes first because it can reorder the table, and both the champion and the
    // play-off places are read from that order.
    TakePendingPoints();
    CheckForLeagueTableHeadlines(fixture);
    FillPlayoffs();
    if (MyClub() && MyClub()->_currentLeague == this && !fixture.Involves(MyClub()))
        TellAboutSeason(); // after a match of his own, that is part of what his club tells him
}

/// A club that went into administration loses points at the end of the season, unless it goes down anyway: then the
/// loss waits for the next season.
void League::TakePendingPoints()
{
    UserMessageData* memory = DataManager::UserMsgData();
    Club* club = MyClub();
    if (!memory || !memory->PointsDeductionPending || !club || club->_currentLeague != this)
        return;

    auto dialogue = TickerTapePanelType::AdminPointsDeductedNext;
    // If the club goes down anyway, the flag stays set and only the message differs.
    if (!club->CheckForRelegation())
    {
        memory->PointsDeductionPending = false;
        DeductPoints(*club, kPointsForAdministration);
        dialogue = TickerTapePanelType::AdminPointsDeducted;
    }
    TickerTapeList::NewMessage(club, dialogue, "", "ButtonOkay");
}

void League::DeductPoints(Club& club, int points)
{
    // Going through SetPoints records the change, so it can be added again after the tables are
    // rebuilt. `points` is the amount to take away: 40 less 10 leaves 30.
    club.SetPoints(club._leagueInfo.points - points);
    SetClubRanks();
}

void League::CheckForLeagueTableHeadlines(const Fixture& fixture)
{
    if (_teams.empty())
        return;
    const Club* champion = _teams.front();
    RUDUser& user = User();
    // The headline is limited to the user's preferred country and to champions other than his own
    // club; the history below gets the winner in either case.
    if (_country == user._prefCountry && champion != MyClub())
        Newspaper::SetPendingNewspaper(NewsPaperHeadline::TeamwinsLeague, fixture._compID, champion->_clubID, 0);
    user.competitionHistoryManager.AddLeagueWinner(_compID, champion->_clubID, true);
}

int League::GetAverageSquadRating() const
{
    if (_teams.empty())
        return 0;
    int total = 0;
    for (Club* club : _teams)
        total += club->GetClubRating();
    // Whole-number division drops the fraction: 211 over 3 clubs gives 70.
    return total / GetTeamCount();
}

std::vector<Player*> League::GetLeaguePlayers() const
{
    std::vector<Player*> players;
    for (const Club* club : _teams)
        std::ranges::copy(club->_squadController->_allPlayers, std::back_inserter(players));
    return players;
}
