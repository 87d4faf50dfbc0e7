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
    std::vector<Player*> _allPlayers;
    Club* _club = nullptr;

    // Who belongs to the club: squad/squad_roster.cpp
    void Initialise(Club* club);
    void AddPlayer(Player* player);
    void RemovePlayer(Player* player);
    int GetPlayerCount() const { return static_cast<int>(_allPlayers.size()); }
    std::vector<Player*> GetFirstTeamSquad() const;
    std::vector<Player*> GetProspectPlayers() const;
    Player* GetCaptain();
    int GetTargetSquadSize() const;
    int GetAvailablePlayerCount(CompetitionID compID) const;
    int GetNumInjuredPlayers() const;
    float GetAverageDaysUntilInjuriesRecovered() const;

    // Ratings and mood: squad/squad_ratings.cpp
    int GetClubRating() const;
    int GetActiveSquadRating();
    float GetSquadFitness() const;
    float GetSquadMorale() const;
    float GetDressingRoomRating();
    void UpdateDressingRoom();
    void SendPlayersToFitnessCamp();
    void AdjustSquadMoraleForAnyClubMode();
    Player* GetLastMatchStarPlayer(Fixture* fixture, Player* excludePlayer, float& bestPlayer);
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
