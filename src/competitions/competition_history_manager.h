#pragma once

#include "world/records/competition_id.h"
#include "world/records/country.h"
#include "world/records/record.h"

/// Who won what, season after season: one list of club ids for each league and cup, oldest winner first. -1 stands for
/// a season without a winner.
class CompetitionHistoryManager
{
public:
    /// The winners before the game's first season ship with its clubs.
    static constexpr const char* pastWinnersBinary = "PastWinners.rud";

    std::vector<std::vector<int>> leagueWinners;
    std::vector<bool> leagueWonThisSeason;
    std::vector<std::vector<int>> cupWinners;
    std::vector<bool> cupWonThisSeason;

    template <class Archive>
    void Fields(Archive& io); // competitions/competition_history_record.cpp

    // competitions/competition_history.cpp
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
    void SetupHistoryForNewGame();
};
