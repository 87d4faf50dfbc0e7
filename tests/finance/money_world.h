#pragma once

#include "competitions/league_world.h"

/// The leagues, and in England's top one a club in mid-table with half a million fans: its threshold is ten million.
class MoneyWorld : public LeagueWorld
{
protected:
    MoneyWorld()
    {
        CompetitionManager::InitialiseLoadedGame(true);
        club = CompetitionManager::GetLeague(Country::England, 1)->_teams[9];
        rival = CompetitionManager::GetLeague(Country::England, 1)->_teams[10];
        for (Club* each : {club, rival})
        {
            each->_financeController->_financialHealth = 3;
            each->_clubRating = 70;
            each->_expectedRank = each->_leagueRank = 10;
            AddStaff(each->_clubID, each, StaffType::CommercialManager);
        }
        accounts = club->_financeController.get();
        user->userMessageData.pendingConstructionRequest = ConstructionType::max;
    }

    /// `nightly` runs at the start of every day up to and with the last.
    template <class Rule>
    void PassDays(Date last, const Rule& nightly)
    {
        while (DateManager::gameDate < last)
        {
            DateManager::SetDate(DateManager::gameDate.AddDays(1));
            nightly();
        }
    }

    Club *club, *rival;
    FinanceController* accounts;
};
