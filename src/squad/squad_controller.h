#pragma once

#include "world/records/competition_id.h"
#include "world/records/football.h"
#include "world/records/record.h"

class Club;
class Fixture;
class Player;
class Staff;
struct LoanAgreement;
struct PlayerSearchRequest;

/// The term of a loan that lasts as long as the season.
inline constexpr int kToEndOfSeason = 0;

/// A manager's habit when he picks the side.
enum class SelectionPreference { None, Default, RestPlayers, RaiseSharpness, Tinkerer, Predictive };
enum class LoanRequestResult { CanLoan, BlockSquadStatus, BlockSquadSizeLow, BlockOther };
enum class LoanRecallReason { loanExpired, playerNeededToFillSquad, playerInjured, userRecalled };
enum class WindowState { Opening, During };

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
    std::vector<Player*> GetFirstStringPlayers() const;
    Player* GetHighestRatedPlayer() const;
    Player* GetCaptain() const;
    Player* GetNextBestCaptain(const std::vector<Player*>& excludingPlayers) const;
    static int GetMinSquadSize() { return 19; }
    int GetMaxPlayers() const { return GetPlayerCount() + GetNumLoanedPlayers(); }
    int GetDefaultTargetSquadSize() const;
    int GetTargetSquadSize() const;
    int GetAvailablePlayerCount(CompetitionID compID) const;
    /// Opens everybody to offers again; loans go on.
    void ResetTransferStates();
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

    // What the club thinks of each player: squad/squad_statuses.cpp
    /// Sorts the squad into first team, cover, prospects and surplus; renumbers it on request or when somebody has
    /// none.
    void UpdateSquadStatuses(bool setSquadNumbers);
    std::vector<Player*> FindUnwantedPlayers(const std::vector<Player*>& squadPlayers) const;

    // What they wear: squad/shirt_numbers.cpp
    static inline Event<> shirtNumberAssigned; // after a whole squad got new numbers
    static bool IsShirtNumberAppropriateForPosition(int shirtNumber, PlayingPosition position);
    std::vector<int> GetUsedShirtNumbers() const;
    int GetNewShirtNumber(const Player* player, const std::vector<int>& excludeList = {}) const;

    // Players come and go: squad/contracts/player_signings.cpp, player_departures.cpp, random_roster.cpp
    /// `term` is in years, -1 for as long as he likes. `withAlternateSigningOnFee` is his bonus; -1 pays his agent
    /// instead, 0 neither.
    void Hire(Player* hiree, int wage, int fee, int term, int withAlternateSigningOnFee);
    /// Without a new club he is free, or ends his career.
    void ReleasePlayer(Player* firee, bool severance, Club* movingToClub, int feePaid);
    int GetDefaultSeverence(const Player* player) const;
    void RandomizeRoster(int min, int max);

    // Retirement: squad/contracts/retirement.cpp
    static bool ShouldCullPlayer(const Player* player);
    void DetermineRetirees();
    void RetirePlayers();

    // Contracts: squad/contracts/squad_contracts.cpp
    void RenegotiateContracts();
    void ResolveContracts();
    void ResolveRemainingContracts();
    void ExtendTopPlayerDeals();
    std::vector<Player*> GetTopPlayers() const;
    bool IsClubGoodEnoughToRetainPlayer(const Player* player) const;
    void ForceReleaseSurplus();
    int GetAverageWage() const;

    // What the user hears about them: squad/contracts/contract_reminders.cpp
    void CheckForAndWarnAboutEndingContracts();
    void FinalPlayerContractsExpiringReminder();
    void MidSeasonCOntractReminder();
    void CheckOnYouthContracts(int month);
    void CheckPlayerWages();
    void SeeIfAnyPlayersWantToSignForLife();

    // Young players: squad/youth/squad_youth.cpp; the positions that a squad lacks: squad/squad_needs.cpp
    /// `Count` stands for any position. None is refused: the player is made up when the academy has nobody.
    Player* PromoteYouthPlayer(PlayingPosition pos, bool emergencyCallUp, int age);
    void SendYouthPlayerPromotedMail(Player* youthPlayer);
    void GeneratePlayersForFirstSeasonStart();
    int GenerateYouthForSeasonStart(bool fullQuota);
    int GenerateYouthToFillSearchRequests();
    static std::vector<PlayingPosition> GetRequirementsFromPlayers(FormationID formation,
                                                                   std::vector<Player*>& potentialPlayers,
                                                                   int exactRequirementsNeeded);
    std::vector<PlayingPosition> GetU23Requirements(StaffType useStaffFormation);
    std::vector<PlayingPosition> GetAcademyRequirements(FormationID formation);
    std::vector<PlayingPosition> GetBestPositionsToCreateNext() const;

    // Loans: squad/contracts/squad_loans.cpp, loan_returns.cpp
    /// On the borrower: `wagePortion` is what he pays a week, `monthExpires` 0 stands for the end of the season.
    void Loan(Player* loanee, int wagePortion, bool canRecall, LoanType loanType, int monthExpires,
              const LoanAgreement* optionToBuyAgreement);
    void LoanOutPlayer(Player* loanee, int reducedWage);
    void ReturnLoanee(Player* loanee);
    void RetrieveLoan(Player* loanedPlayer, LoanRecallReason reason);
    void RetrieveLoans(bool endOfSeason);
    /// After loading: tells the owners of the players on loan here.
    void ReregisterLoans();
    void ReregisterLoan(Player* loanee);
    void CheckLoanedPlayersForLongInjuries();
    void SendLoanToBuyMail(Player* forPlayer, Club* parentClub);
    static bool WouldClubBeInterestedInExtendingLoanDeal(Player* player, Club* atClub);
    int GetNumLoanedPlayers() const;
    const std::vector<Player*>& GetLoanedPlayers() const { return _loanedOut; }
    bool IsLoanedOutFromThisClub(const Player* player) const;
    int GetAvailableLoanCount() const;
    bool CanLoan() const { return GetAvailableLoanCount() > 0; }
    LoanRequestResult CanLoanOutPlayer(Player* player) const;
    void CheckSquadSizeAndRecallLoanPlayersIfLess18(CompetitionID compID);

    // Transfer windows: squad/planning/window_planning.cpp, window_sales.cpp, window_searches.cpp
    std::shared_ptr<PlayerSearchRequest> _activeSearch; // the one player it looks for; the market holds it too
    /// Sorts the squad, lists those who may go, and asks the market for what is missing most.
    void TransferWindowUpdate(WindowState state);
    int GetTargetTransferRating(bool premBooster) const;
    bool CanTransferListPlayer(const Player* player) const;
    bool CanPurchaseAnyMorePlayers() const { return GetMaxPlayers() < GetTargetSquadSize(); }
    /// Only while it looks for nobody else.
    void SetActiveSearch(std::shared_ptr<PlayerSearchRequest> request)
    {
        if (!_activeSearch)
            _activeSearch = std::move(request);
    }
    bool IsActiveRequest(const PlayerSearchRequest* request) const { return request && request == _activeSearch.get(); }
    void ClearActiveSearch() { _activeSearch.reset(); }
    /// Somebody for the position has come: the club goes on looking for its second choice, or stops.
    void PositionFilled(PlayingPosition position);

private:
    void RenegotiateWithLoanedOut(int staying);
    void TakeBack(Player* loanee);
    void TellUserOfExpiredLoan(Player* player, bool endOfSeason);
    void AskForLongerLoan(Player* player, Club* borrower);
};
