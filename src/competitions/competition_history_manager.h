#pragma once

#include "world/records/competition_id.h"
#include "world/records/country.h"
#include "world/records/record.h"

/// Who won what, season after season: one list of club ids for each league and cup, oldest winner first.
class CompetitionHistoryManager
{
public:
    std::vector<std::vector<int>> leagueWinners;
    std::vector<bool> leagueWonThisSeason;
    std::vector<std::vector<int>> cupWinners;
    std::vector<bool> cupWonThisSeason;

    // competitions/competition_history.cpp
    template <class Archive>
    void Fields(Archive& io);
    static int GetNumManageableLeagues();
    static int GetNumManageableCups();
    void InitialiseLeagueWinners(int manageableLeagues);
    void InitialiseCupWinners(int manageableCups);
    static int GetLeagueIdx(CompetitionID leagueID);
    static int GetCupIdx(CompetitionID cupID);
    void AddLeagueWinner(CompetitionID leagueID, int clubID, bool currentSeason);
    void AddCupWinner(CompetitionID cupID, int clubID, bool currentSeason);
    std::vector<int>* GetLeagueWinners(CompetitionID leagueID);
    std::vector<int>* GetCupWinners(CompetitionID cupID);
    bool LeagueWonThisSeason(CompetitionID leagueID) const;
    bool CupWonThisSeason(CompetitionID cupID) const;
    void StartNewSeason();

    // competitions/past_winners.cpp
    void SetupHistoryForNewGame();
};
