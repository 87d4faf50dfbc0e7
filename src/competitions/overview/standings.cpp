#include "competitions/overview/standings.h"

#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/numbers.h"
#include "finance/finance_controller.h"
#include "squad/squad_controller.h"
#include "world/records/player.h"

#include <algorithm>

namespace Standings
{
namespace
{
Zone ZoneOf(const League& league, int rank)
{
    const int promoted = league.GetPromotionCount(true);
    const int lastSafePlace = league.GetTeamCount() - league.GetRelegationCount(true);
    if (league._tier > 1 && rank <= promoted + league.PromotionPlayoffCount())
        return rank <= promoted ? Zone::Promotion : Zone::Playoff;
    if (rank == lastSafePlace && league.HasRelegationPlayoff())
        return Zone::RelegationPlayoff;
    return rank > lastSafePlace ? Zone::Relegation : Zone::None;
}

/// A country's places go to its top division from the champion down, the best competition first.
Qualification QualificationOf(const League& league, int rank)
{
    using Manager = CompetitionManager;
    using enum CompetitionID;
    if (league._tier != 1)
        return {};

    const Country country = league._country;
    const bool isEuropean = Manager::DoesCountryAutoQualifyForCompetition(ChampionsLeague, country);
    const std::pair<int, Qualification> shares[] = {
        {Manager::GetGuaranteedCLOrCopaQualifiers(country), {isEuropean ? ChampionsLeague : Copa}},
        {Manager::GetGuaranteedCLR2Qualifiers(country), {ChampionsLeague, 2}},
        {Manager::GetGuaranteedCLR1Qualifiers(country), {ChampionsLeague, 1}},
        {Manager::GetGuaranteedEuropaQualifiers(country), {EuropaLeague}},
        {Manager::GetGuaranteedEuropaR1Qualifiers(country), {EuropaLeague, 1}},
        {Manager::GetGuaranteedConfLeagueQualifiers(country), {EuropaConference}},
    };
    for (const auto& [places, qualification] : shares)
        if ((rank -= places) <= 0)
            return qualification;
    return {};
}

Table OfLeague(const League& league)
{
    Table table;
    for (int rank = 0; Club * club : league.GetLeagueTable())
    {
        ++rank;
        const int movement = club->_leagueInfo.played < 2 ? 0 : club->_oldRank - club->_leagueRank;
        table.push_back({rank, club, club->_leagueInfo, ZoneOf(league, rank), QualificationOf(league, rank), movement});
    }
    return table;
}

/// Whoever has yet to play stands by strength. Nobody notes its earlier order, so it shows no movement.
Table OfLeaguePhase(const ContinentalCompetition& competition)
{
    std::vector<CupEntry> entries = competition.GetLeagueData();
    const auto isWaiting = [](const CupEntry& entry) { return entry._info.played == 0; };
    const auto first = std::ranges::find_if(entries, isWaiting);
    std::ranges::stable_sort(first, std::find_if_not(first, entries.end(), isWaiting), std::greater(),
                             [](const CupEntry& entry) { return entry._club->GetClubRating(); });

    Table table;
    for (int rank = 0; const CupEntry& entry : entries)
    {
        ++rank;
        const Zone zone = rank <= ContinentalCompetition::kStraightThrough    ? Zone::LastSixteen
                          : rank <= ContinentalCompetition::kLastPlayoffPlace ? Zone::KnockoutPlayoff
                                                                              : Zone::None;
        table.push_back({rank, entry._club, entry._info, zone});
    }
    return table;
}

/// The accounts count matches by who takes the gate, so cup ties that share it are added.
int AverageAttendance(const Club& club)
{
    const FinanceController& accounts = *club._financeController;
    const auto shared = std::ranges::count_if(FixtureManager::GetAllFixturesForClub(&club), [&](const Fixture* match) {
        return match->_played && match->_homeTeam == &club && match->IsCup() &&
               CompetitionManager::GetRevenueType(*match) == RevenueType::Shared;
    });
    const int hosted =
        accounts._homeGateReceiptsCollected + accounts._netHomeGateReceiptsCollected + static_cast<int>(shared);
    return hosted ? accounts._thisYearsHomeAttendance / hosted : 0;
}
}

Table Of(CompetitionID competition)
{
    if (const League* league = CompetitionManager::GetLeagueByID(competition))
        return OfLeague(*league);
    const ContinentalCompetition* continental = CompetitionManager::GetContinental(competition);
    return continental ? OfLeaguePhase(*continental) : Table();
}

std::vector<Stretch> KeyTo(const Table& table)
{
    std::vector<Stretch> key;
    for (const Row& row : table)
    {
        if (row.zone == Zone::None && row.qualification == Qualification())
            continue;
        if (!key.empty() && key.back().zone == row.zone && key.back().qualification == row.qualification)
            key.back().last = row.rank;
        else
            key.push_back({row.rank, row.rank, row.zone, row.qualification});
    }
    return key;
}

ClubFigures::ClubFigures(const Club& club) : averageAttendance(AverageAttendance(club))
{
    for (const Player* player : club._squadController->GetPlayers())
    {
        overseasPlayers += player->_countryID != club._countryID;
        squadValue += player->GetGenericPlayerValuation();
    }

    if (club._leagueInfo.played > 0)
        goals = static_cast<float>(club._leagueInfo.goalsFor) / club._leagueInfo.played;
    // The season's totals take in cup ties, so the matches that divide them do too.
    const Club::SeasonStats& season = club._seasonStats;
    const float matches = season.played;
    const auto allPasses = static_cast<float>(season.successfulPasses + season.failedPasses);
    if (allPasses > 0)
        passCompletion = season.successfulPasses / allPasses * 100;
    if (matches < 1)
        return;
    xG = season.xG / matches;
    xGAgainst = season.xGAgainst / matches;
    shots = static_cast<float>(season.shotsOnTarget + season.shotsOffTarget) / matches;
    shotsOnTarget = season.shotsOnTarget / matches;
    passes = allPasses / matches;
    crosses = season.attemptedCrosses / matches;
    possession = season.possession / matches / 10;
}

std::string LeagueForm(const Club& club, int matches)
{
    std::string form;
    if (!club._currentLeague)
        return form;
    for (const Fixture* match :
         FixtureManager::GetLastXFixturesForClubAndCompetition(club._clubID, club._currentLeague->_compID, matches))
        form += match->GetResultFor(&club);
    return form;
}
}
