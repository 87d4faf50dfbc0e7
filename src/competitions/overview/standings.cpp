#include "competitions/overview/standings.h"

#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/numbers.h"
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

/// Nobody notes its earlier order, so it shows no movement.
Table OfLeaguePhase(const ContinentalCompetition& competition)
{
    Table table;
    for (int rank = 0; const CupEntry& entry : competition.GetLeagueData())
    {
        ++rank;
        const Zone zone = rank <= ContinentalCompetition::kStraightThrough    ? Zone::LastSixteen
                          : rank <= ContinentalCompetition::kLastPlayoffPlace ? Zone::KnockoutPlayoff
                                                                              : Zone::None;
        table.push_back({rank, entry._club, entry._info, zone});
    }
    return table;
}

/// No count of the crowds is kept: it lies half way between the best gate and the club's hard core.
int AverageAttendance(const Club& club)
{
    constexpr float kHardCore = 0.018f, kFullHouse = 0.98f;
    const int best = club._seasonStats.highestAttendance;
    if (best < 1)
        return 0;
    return std::min((best + engine::Truncate(static_cast<float>(club._fanbase) * kHardCore)) / 2,
                    engine::Truncate(static_cast<float>(club.GetCapacity(false)) * kFullHouse));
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
        form.insert(form.begin(), match->GetResultFor(&club));
    return form;
}
}
