#include "competitions/competition_manager.h"
#include "competitions/leagues/points_adjustments.h"
#include "engine/core/log.h"
#include "world/persistence/data_manager.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

void CompetitionManager::CreditChampions()
{
    for (const auto& league : Leagues)
    {
        if (league->_teams.empty())
            continue;
        Club& champion = *league->_teams.front();
        ++champion._clubHistoryStats._leaguesWon;
        if (Staff* manager = champion.GetStaffMember(StaffType::Manager))
            ++manager->_careerStats._leaguesWon;
    }
}

void CompetitionManager::HandlePromotionRelegation()
{
    CreditChampions();
    for (const auto& league : Leagues)
        league->HandlePromotionRelegation();
    StoreCupWinners();
    PointsAdjustments::Forget(); // they counted for the tables that are cleared now

    // Whoever stays in the leagues goes straight into his next one, and takes his players' bans along.
    for (Club* club : DataManager::Instance()->Clubs)
        if (club->IsDummy())
            club->SetCurrentLeague(nullptr);
    for (const auto& league : Leagues)
        league->PopulateLeague(true);
    for (std::size_t i = 0; i + 1 < Leagues.size(); ++i)
        if (Leagues[i]->_splitLeague)
        {
            League &upperHalf = *Leagues[i], &lowerHalf = *Leagues[++i];
            ReorganiseSplitLeagues(upperHalf, lowerHalf);
            upperHalf.PopulateLeague(true);
            lowerHalf.PopulateLeague(true);
        }
}

void CompetitionManager::StoreCupWinners()
{
    for (const auto& cup : Cups)
    {
        if (const Club* winner = cup->GetCupWinner())
            User().SetDomCupWinner(cup->_compID, winner->_clubID);
        else
            engine::Log::Info("No winner found for {}, {}", engine::NameOf(cup->_compID),
                              GetCompetitionName(cup->_compID));
    }
}

/// Two parallel leagues share out their clubs from north to south: each is then filled anew by its tier.
void CompetitionManager::ReorganiseSplitLeagues(League& league1, League& league2)
{
    std::vector<Club*> pool = league1.GetLeagueTable();
    std::ranges::copy(league2._teams, std::back_inserter(pool));
    std::ranges::stable_sort(pool, [](const Club* left, const Club* right) {
        return std::tie(left->_countryNS, left->_clubName) < std::tie(right->_countryNS, right->_clubName);
    });

    for (std::size_t i = 0; i < pool.size(); ++i)
        pool[i]->SetTier((i < pool.size() / 2 ? league1 : league2)._tier);
}

/// In summer two parallel leagues share out their clubs anew, but hardly anybody is separated from his neighbours.
League* CompetitionManager::GetLeagueAbove(const Club& club)
{
    League* above = GetLeague(club._countryID, club.GetTier(true) - 1);
    if (!above || !above->_splitLeague)
        return above;
    League* southern = GetLeague(club._countryID, above->_tier + 1);
    const auto isFurtherNorth = [&](const Club* other) { return other->_countryNS < club._countryNS; };
    const auto clubsToTheNorth =
        std::ranges::count_if(above->_teams, isFurtherNorth) + std::ranges::count_if(southern->_teams, isFurtherNorth);
    return clubsToTheNorth < above->GetTeamCount() ? above : southern;
}
