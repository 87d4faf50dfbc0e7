/*
 * Runs what the four continental competitions share: the table, the prize money and the step from
 * one round to the next. A reported league match pays its clubs and has the table rebuilt from the
 * fixtures. Once no match of the reported round is left to play, control passes to the method that
 * closes that round. Both the table and this check look at _played, so a match must be marked as
 * played before it is reported.
 */
#include "competitions/competition_manager.h"
#include "competitions/continental/champions_league.h"
#include "competitions/cups/knockout_round.h"
#include "competitions/cups/two_legged_tie.h"
#include "competitions/leagues/table_row.h"
#include "finance/finance_controller.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <tuple>

namespace
{
using Achievement = AchievementManager::Achievement;

// The third value places all rounds: with 3, rounds 1 and 2 are qualifiers, 3 is the league phase,
// 4 the play-off, 5 to 7 the two-legged rounds and 8 the final. The competitions hold a reference
// to their format, so these constants must outlive them.
constexpr ContinentalFormat kChampionsLeague{
    CompetitionID::ChampionsLeague, 36, 3, RevenueType::Home, &RUDUser::champsWinner, Achievement::WinChampionsLeague};
constexpr ContinentalFormat kEuropaLeague{
    CompetitionID::EuropaLeague, 36, 2, RevenueType::Neutral, &RUDUser::uefaWinner, Achievement::WinEuropaLeague};
constexpr ContinentalFormat kConferenceLeague{
    CompetitionID::EuropaConference,       32, 1, RevenueType::Neutral, &RUDUser::europaConfWinner,
    Achievement::WinEuropaConferenceLeague};
constexpr ContinentalFormat kCopa{
    CompetitionID::Copa, 32, 1, RevenueType::Neutral, &RUDUser::copaWinner, Achievement::WinROWChampionsLeague};

// Adds a fresh row for a club that has none. The reference holds only until another row is added,
// since the vector may then move its rows.
CupEntry& RowOf(std::vector<CupEntry>& table, Club* club)
{
    const auto found = std::ranges::find(table, club, &CupEntry::_club);
    return found == table.end() ? table.emplace_back(CupEntry{club, {}}) : *found;
}

bool AllPlayed(const FixtureManager::Fixtures& matches)
{
    return std::ranges::all_of(matches, [](const Fixture* match) { return match->_played; });
}
}

ChampionsLeague::ChampionsLeague() : ContinentalCompetition(kChampionsLeague) {}
EuropaLeague::EuropaLeague() : ContinentalCompetition(kEuropaLeague) {}
EuropaConf::EuropaConf() : ContinentalCompetition(kConferenceLeague) {}
CopaLibertadores::CopaLibertadores() : ContinentalCompetition(kCopa) {}

int ContinentalCompetition::GetCurrentRound() const
{
    // With nothing left to play the answer stays at the final's round; otherwise it is the lowest
    // round with an unplayed match.
    int round = _format.FinalRound();
    for (const Fixture* match : FixtureManager::GetAllFixturesForCompetition(_format.id))
        if (!match->_played)
            round = std::min<int>(round, match->_round);
    return round;
}

/// Level clubs stand in the order of their first matches, before and after a reload.
void ContinentalCompetition::Load()
{
    _leagueData.clear();
    for (const Fixture* match : GetRound(_format.id, _format.leaguePhase))
    {
        if (!match->HasClubs())
            continue;
        const int home = match->_homeScore, away = match->_awayScore;
        // The host is counted before the guest's row is looked up, because adding that row could
        // leave this reference dangling. Unplayed matches create rows too, so a club is listed
        // before its first result.
        LeagueInfo& host = RowOf(_leagueData, match->_homeTeam)._info;
        if (match->_played)
            CountInRow(host, home, away);
        LeagueInfo& guest = RowOf(_leagueData, match->_awayTeam)._info;
        if (match->_played)
            CountInRow(guest, away, home);
    }
    // Points come first, then goal difference, then goals scored: 10 points, +3 and 7 goals stand
    // above 10 points, +3 and 5 goals.
    std::ranges::stable_sort(_leagueData, std::greater(), [](const CupEntry& row) {
        return std::tuple(row._info.points, row._info.goalDiff, row._info.goalsFor);
    });
}

void ContinentalCompetition::ReportMatchResult(Fixture& fixture, bool /*skipChecks*/)
{
    const int round = fixture._round;
    if (round == _format.leaguePhase)
    {
        PayLeagueMatch(fixture);
        // The table must be up to date before the round is closed, because LeaguePhaseComplete
        // reads the places from it.
        Load();
    }
    if (!AllPlayed(GetRound(_format.id, round)))
        return;
    if (round < _format.leaguePhase)
        QualifyingRoundComplete(round);
    else if (round == _format.leaguePhase)
        LeaguePhaseComplete();
    else if (round == _format.leaguePhase + 1)
        PlayoffComplete(round);
    else if (round < _format.FinalRound())
        KnockoutRoundComplete(round);
    else
        FinalPlayed(fixture);
}

bool ContinentalCompetition::GoToExtraTime(const Fixture& fixture)
{
    if (fixture._round == _format.leaguePhase)
        return false;
    // The final is a single match, so its own score decides; the other knockout rounds and the
    // qualifiers look at both legs.
    return fixture._round == _format.FinalRound() ? fixture._homeScore == fixture._awayScore
                                                  : IsLevelAfterBothLegs(fixture);
}

RevenueType ContinentalCompetition::GetRevenueType(const Fixture& fixture)
{
    return fixture._round == _format.FinalRound() ? _format.finalGate : RevenueType::Home;
}

void ContinentalCompetition::Pay(const Club& club, int round, int result) const
{
    club._financeController->GrantAwardMoney(
        CompetitionManager::GetInternationalCupAwardMoney(_format.id, round, result));
}

void ContinentalCompetition::PayLeagueMatch(const Fixture& fixture) const
{
    constexpr int kWon = 1, kDrawn = 0;
    // No winner means a draw, which pays both clubs. The loser of a decided match gets nothing
    // here.
    if (const Club* winner = fixture.GetWinner())
    {
        Pay(*winner, fixture._round, kWon);
        return;
    }
    Pay(*fixture._homeTeam, fixture._round, kDrawn);
    Pay(*fixture._awayTeam, fixture._round, kDrawn);
}
