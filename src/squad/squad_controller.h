#pragma once

#include "world/records/competition_id.h"
#include "world/records/football.h"
#include "world/records/record.h"

class Club;
class Fixture;
class Player;

/// A manager's habit when he picks the side.
enum class SelectionPreference { None, Default, RestPlayers, RaiseSharpness, Tinkerer, Predictive };
enum class LoanRequestResult { CanLoan, BlockSquadStatus, BlockSquadSizeLow, BlockOther };
enum class WindowState { Opening, Open, Closing, Closed };

/// One club's squad.
class SquadController
{
public:
    std::vector<Player*> _allPlayers; // with those on loan from other clubs
    std::vector<Player*> _loanedOut;  // the club's players at other clubs
    Club* _club = nullptr;

    // Who played last, in the order of the positions; empty after loading.
    std::vector<Player*> _lastStartingEleven, _lastStartingSubs;
    std::vector<Player*> _lastStartingU23Eleven, _lastStartingU23Subs;

    // Who belongs to the club: squad/squad_roster.cpp
    /// Gathers the players whose records name the club.
    void Initialise(Club* club);
    void AddPlayer(Player* player);
    void RemovePlayer(Player* player);
    int GetPlayerCount() const { return static_cast<int>(_allPlayers.size()); }
    /// The best come first. With an under-23 manager the prospects play for him, unless the squad is short.
    std::vector<Player*> GetFirstTeamSquad();
    std::vector<Player*> GetProspectPlayers() const;
    Player* GetCaptain() const;
    Player* GetNextBestCaptain(const std::vector<Player*>& excludingPlayers) const;
    int GetDefaultTargetSquadSize() const;
    int GetTargetSquadSize() const;
    int GetAvailablePlayerCount(CompetitionID compID) const;
    int GetNumInjuredPlayers() const;
    float GetAverageDaysUntilInjuriesRecovered() const;

    // Ratings and mood: squad/squad_ratings.cpp
    int GetClubRating() const;
    int GetActiveSquadRating();
    float GetSquadFitness() const;
    float GetSquadMorale() const;
    float GetDressingRoomRating() const;
    void UpdateDressingRoom();
    void SendPlayersToFitnessCamp();
    void AdjustSquadMoraleForAnyClubMode();
    /// His match rating, -1 when nobody played.
    float GetLastMatchStarPlayer(const Fixture& fixture, const Player* excludePlayer, Player*& bestPlayer) const;
    void UpdateSquadStatuses(bool setSquadNumbers);

    // Contracts, retirement, youth: squad/squad_contracts.cpp
    void DetermineRetirees();
    void RetirePlayers();
    void CheckForAndWarnAboutEndingContracts();
    void FinalPlayerContractsExpiringReminder();
    void MidSeasonCOntractReminder();
    void ResolveRemainingContracts();
    void CheckOnYouthContracts(int month);
    void CheckPlayerWages();
    void ExtendTopPlayerDeals();
    void SeeIfAnyPlayersWantToSignForLife();
    void GeneratePlayersForFirstSeasonStart();
    int GenerateYouthForSeasonStart(bool fullQuota);
    void GenerateYouthToFillSearchRequests();

    // Loans and windows: squad/squad_loans.cpp
    /// After loading: tells the owners of the players on loan here.
    void ReregisterLoans();
    void RetrieveLoans(bool endOfSeason);
    int GetNumLoanedPlayers() const;
    bool IsLoanedOutFromThisClub(const Player* player) const;
    LoanRequestResult CanLoanOutPlayer(Player* player) const;
    void CheckSquadSizeAndRecallLoanPlayersIfLess18(CompetitionID compID);
    void ResetTransferStates();
    void TransferWindowUpdate(WindowState state);
    void ClearActiveSearch();
};
