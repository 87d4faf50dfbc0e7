#pragma once

#include "world/records/competition_id.h"
#include "world/records/football.h"
#include "world/records/record.h"

class Club;
class Fixture;
class MatchSquad;
class Player;
class Staff;
struct LoanAgreement;
struct PlayerSearchRequest;

/// The term of a loan that lasts as long as the season.
inline constexpr int kToEndOfSeason = 0;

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

    // The sides that were picked last. Both stay where they are for as long as the club does.
    const std::unique_ptr<MatchSquad> _matchSquad, _u23MatchSquad;
    int _sideRatingBefore = 0;           // of the one that was picked before the game was loaded; 0 for none
    std::vector<Player*> _backupPlayers; // available, but not even on the bench

    // Who played last, in the order of the positions. Saves only keep the first teams'.
    std::vector<Player*> _lastStartingEleven, _lastStartingSubs;
    std::vector<Player*> _lastStartingU23Eleven, _lastStartingU23Subs;

    SquadController();
    ~SquadController();

    // Who belongs to the club: squad/squad_roster.cpp
    /// Gathers the players whose records name the club.
    void Initialise(Club* club);
    const std::vector<Player*>& GetPlayers() const { return _allPlayers; }
    /// With the scholars of the academy, at the user's club.
    std::vector<Player*> PlayersAndScholars() const;
    void AddPlayer(Player* player);
    void RemovePlayer(Player* player);
    int GetPlayerCount() const { return static_cast<int>(_allPlayers.size()); }
    /// The best come first. With an under-23 manager the prospects play for him, unless the squad is short.
    std::vector<Player*> GetFirstTeamSquad();
    std::vector<Player*> GetProspectPlayers() const;
    std::vector<Player*> GetFirstStringPlayers() const;
    std::vector<Player*> GetSurplusAndReservePlayers() const;
    std::vector<Player*> GetInjuredPlayers() const;
    int GetNumU21Players() const;
    static int GetMinSquadSize() { return 19; }
    int GetMaxPlayers() const { return GetPlayerCount() + GetNumLoanedPlayers(); }
    int GetDefaultTargetSquadSize() const;
    int GetTargetSquadSize() const;
    int GetAvailablePlayerCount(CompetitionID compID) const;
    /// Opens everybody to offers again; loans go on.
    void ResetTransferStates();
    int GetNumInjuredPlayers() const;
    int GetNumFirstStringInjuredPlayers() const;
    float GetAverageDaysUntilInjuriesRecovered() const;

    // How good the squad is, and how it feels; the mean of nobody is 0: squad/squad_ratings.cpp
    int GetClubRating() const;
    /// Of the side that was picked last; picks one when there is none.
    int GetActiveSquadRating();
    float GetSquadDepthRating(float& top11Rating) const;
    float GetStyleRating() const;
    PlayStyle GetSquadsPreferredPlayStyle() const;
    int GetSquadAverageAge() const;
    int GetAverageSquadSharpness() const;
    int GetAverageSquadCondition() const;
    float GetAverageSquadMorale() const { return GetSquadMorale(); }
    float GetAverageSquadMoraleChange() const;
    float GetSquadFitness() const;
    float GetSquadMorale() const;
    float GetDressingRoomRating() const;
    std::string GetDressingRoomRatingString() const;
    std::string GetDressingRoomRatingExtraInfoString() const;
    int GetHighestWage() const;
    void GetTotalCards(int& yellowCards, int& redCards) const;
    bool RequestPlayerBoostPreMatch() const;

    // What is done for all of them at once: squad/squad_boosts.cpp
    void BoostSquadFitness();
    void BoostSquadFitnessByAmount(float amount);
    void BoostSquadSharpnessByAmount(float amount);
    void BoostSquadBehaviourByAmount(float amount);
    void BoostSquadMoraleByAmount(float amount);
    void AdjustSquadMoraleForAnyClubMode();
    void SendPlayersToFitnessCamp();
    void UpdateDressingRoom();

    // Picking the side: squad/selection/line_up.cpp
    static constexpr float minSubFitness = 70;
    MatchSquad* GetMatchDaySquad() const { return _matchSquad.get(); }
    /// For a match, signs or calls up players when too few are available. `resetPrefs` also sets the manager's
    /// formation and tactics.
    void AutoSelectSquad(SelectionPreference method, CompetitionID compID, bool resetPrefs, bool forMatch = true);
    /// Only for a look, in the club's league, if it has one.
    void AutoSelectSquad(SelectionPreference pref);
    std::array<Player*, 11> GetPredictedLineup(CompetitionID compID, FormationID formation);

    // Captain, takers and spokesmen; each may be nobody: squad/selection/player_duties.cpp
    Player* GetCaptain() const;
    /// The captain, or a deputy while he is away with his country.
    Player* GetSpokesman() const;
    Player* GetNextBestCaptain(const std::vector<Player*>& excludingPlayers) const;
    Player* GetPenaltyTaker() const;
    Player* GetFreeKickTaker(int ballYLoc) const;
    Player* GetCornerLeftTaker() const;
    Player* GetCornerRightTaker() const;
    Player* GetLastMatchSpokesman(bool useCaptainIfPlayed) const;
    Player* GetHighestRatedPlayer() const;
    Player* GetBiggestPersonality() const;

    // The under-23 side: squad/selection/under23_side.cpp
    static constexpr int maxSeniorPlayersInU23Match = 5;
    /// The two sides of one match share `freeAgentsUsed`, so that no trialist plays for both.
    MatchSquad* GetU23MatchDaySquad(bool selectSquad, std::vector<int>* freeAgentsUsed = nullptr);
    std::vector<Player*> GetAllPlayersInU23Match(bool generateNewListForMyClub) const;
    std::vector<Player*> GetFirstTeamPlayersInU23Match() const;
    MatchSquad* CreateU23SquadFromAvailablePlayers(std::vector<Player*> involvedPlayers,
                                                   std::vector<int>* freeAgentsUsed);
    Player* CreateDummyPlayerForU23Match(PlayingPosition targetPos, const std::vector<int>* freeAgentsUsed);
    /// Empty without an under-23 manager.
    std::vector<Player*> GetU23Squad();

    // Who played last, and how well: squad/selection/last_match.cpp
    void StoreMatchLineup();
    void StoreU23MatchLineup(const MatchSquad* u23matchSquad);
    const std::vector<Player*>& GetLastStartingEleven() const { return _lastStartingEleven; }
    const std::vector<Player*>& GetLastStartingSubs() const { return _lastStartingSubs; }
    const std::vector<Player*>& GetLastStartingU23Eleven() const { return _lastStartingU23Eleven; }
    const std::vector<Player*>& GetLastStartingU23Subs() const { return _lastStartingU23Subs; }
    bool WasPlayerInLastStartingEleven(const Player* player) const;
    bool WasPlayerOnLastSubsBench(const Player* player) const;
    static float GetPlayerMatchPoints(const Player* player);
    static int GetPlayerExtraMatchPoints(const Player* player);
    /// Both give his match rating, -1 when nobody played.
    float GetLastMatchStarPlayer(const Fixture& fixture, const Player* excludePlayer, Player*& bestPlayer) const;
    float GetLastMatchWorstPlayer(const Player* excludePlayer, Player*& worstPlayer) const;
    Player* GetLastMatchMostOutOfPositionPlayer() const;

    // What a match does to the players: squad/selection/after_match.cpp
    /// `matchDuration` is in match seconds.
    void PostMatchUpdate(CompetitionID compID, int matchDuration, Player* starPlayer, int goalsConceded);

    // What the club thinks of each player: squad/squad_statuses.cpp
    /// Sorts the squad into first team, cover, prospects and surplus; renumbers it on request or when somebody has
    /// none.
    void UpdateSquadStatuses(bool setSquadNumbers);
    std::vector<Player*> FindUnwantedPlayers(const std::vector<Player*>& squadPlayers) const;

    // What they wear: squad/shirt_numbers.cpp
    static bool IsShirtNumberAppropriateForPosition(int shirtNumber, PlayingPosition position);
    std::vector<int> GetUsedShirtNumbers() const;
    int GetNewShirtNumber(const Player* player, const std::vector<int>& excludeList = {}) const;

    // Players come and go: squad/contracts/player_signings.cpp, player_departures.cpp, random_roster.cpp
    /// `term` is in years, -1 for as long as he likes. `withAlternateSigningOnFee` is all that was agreed for signing;
    /// -1 stands for the usual fees of his and of his agent.
    void Hire(Player* hiree, int wage, int fee, int term, int withAlternateSigningOnFee);
    /// Without a new club he is free, or ends his career.
    void ReleasePlayer(Player* firee, bool severance, Club* movingToClub, int feePaid);
    int GetDefaultSeverance(const Player* player) const;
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
    /// With those it has lent out, without those it has borrowed.
    std::vector<Player*> GetPlayersUnderContract() const;
    /// Their ids with commas between them, as mails carry them.
    static std::string GetPlayersStringFromPlayerList(const std::vector<Player*>& playerList);
    void CheckForAndWarnAboutEndingContracts();
    bool CheckForAndWarnAboutEndingContractsDelayed(const Player* player) const;
    void FinalPlayerContractsExpiringReminder();
    void MidSeasonContractReminder();
    void CheckOnYouthContracts(int month);
    void CheckPlayerWages();
    void SeeIfAnyPlayersWantToSignForLife();

    // Young players: squad/youth/squad_youth.cpp; the positions that a squad lacks: squad/squad_needs.cpp
    /// `Count` stands for any position. None is refused: the player is made up when the academy has nobody.
    Player* PromoteYouthPlayer(PlayingPosition pos, bool emergencyCallUp, int age);
    void SignScholar(Player* scholar);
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
    /// When the user leaves, and the academy with him: those out on loan stay the club's, as ordinary players.
    void AdoptLentScholars();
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
    std::vector<Player*> GatherAvailablePlayers(CompetitionID compID, bool forMatch);
    Player* CallUpEmergencyPlayer();
    void StoreLineup(const MatchSquad& side, std::vector<Player*>& eleven, std::vector<Player*>& subs);
    void AfterUnder23Match(int matchDuration);
    void AfterFirstTeamMatch(Player& player, int matchDuration, bool wasStar, int goalsConceded);
    void BanForYellowCards(Player& player);

    std::vector<std::unique_ptr<Player>> _trialists; // made up for an under-23 match; reports may still name them

    void RenegotiateWithLoanedOut(int staying);
    void TakeBack(Player* loanee);
    void TellUserOfExpiredLoan(Player* player, bool endOfSeason);
    void AskForLongerLoan(Player* player, Club* borrower);
};
