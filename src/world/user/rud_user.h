#pragma once

#include "calendar/diary/diary_manager.h"
#include "competitions/competition_history_manager.h"
#include "finance/construction_job.h"
#include "finance/fanbase_campaign_controller.h"
#include "goals/achievement_manager.h"
#include "goals/targets_controller.h"
#include "goals/weekly_targets_controller.h"
#include "match/custom_formation_manager.h"
#include "squad/morale/user_morale_data.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/pre_contract_manager.h"
#include "world/my_club.h"
#include "world/records/country.h"
#include "world/user/club_record.h"
#include "world/user/user_dealings.h"
#include "world/user/user_message_data.h"
#include "world/user/user_role.h"

#include <optional>

class Club;
class Player;
class Staff;

/// The person who plays the game: who he is, his job and his name in football, his money, settings and memories.
class RUDUser
{
public:
    using UserRole = ::UserRole;
    using ClubRecord = ::ClubRecord;

    enum class ManagerControl { TeamSelection, Youth, Philosophy, HireMinorStaff, HireMajorStaff, ReleaseStaff, None };
    enum class CoinsEarnedMethod { InGame = 0 };
    enum class HighlightMode { On, Off };
    enum GatePriceEnum {
        DecreaseMin = 60,
        Decrease3 = 70,
        Decrease2 = 80,
        Decrease1 = 90,
        Default = 100,
        Increase1 = 110,
        Increase2 = 120,
        Increase3 = 130,
        IncreaseMax = 140
    };

    static constexpr int maxXP = 160000;
    static constexpr float maxMediaRating = 100;
    static constexpr float kPressSnubbed = -3; // of his media rating, when he leaves them standing
    static constexpr int maxRating = 95;
    static constexpr int minReputation = 30;
    static constexpr int maxReputation = 95;
    static constexpr int minLevel = 45;
    static constexpr int kNoClub = -100;
    static constexpr int kBestBadge = 6;

    static inline Event<> ReputationChanged, ClubModeChanged, OnFinanceAgreed, AgentChanged, BalanceChanged,
        DPBalanceChanged;
    static inline Event<> TokensBalanceChanged, BadgeChanged, retrainCompleted;

    // Who he is
    std::string _firstName;                  // first name typed at user creation
    std::string _lastName;                   // last name
    std::string _nationality;                // the nationality chosen at creation, shown on the profile
    Country _prefCountry = Country::England; // the user's country of interest
    int _avatar = 0;                         // the user's avatar seed
    std::string _gameDate;                   // the game date as 'M/d/yyyy'
    std::string lastSaveDate;                // the game date of the last save as a long date text

    // Role, club and job
    UserRole userRole = {};            // the user's role at the club
    int _club = 0;                     // club ID of the user's club
    int CustomClub = -1000;            // club ID of the club the user created
    int _clubBadge = 0;                // badge number chosen for the user-created club
    bool playingAnyClubMode = false;   // the current job was taken in the any-club mode (the opposite of career mode)
    bool AnyClubModePurchased = false; // the choose-any-club option has been bought with coins and not yet used
    std::int8_t sportingDirectorStyle = 0;       // for a Coach: the club's board style, copied when the job is taken
    ManagerControl _managerHireConditions{};     // what the user lets the hired manager control
    ManagerControl managerInterviewConditions{}; // the conditions promised to a manager at interview
    float jobStartReputation = 0;                // the user's reputation when the current job began
    int reviewScoreOneYearAgo = 0;
    int reviewScoreTwoYearsAgo = 0;
    bool HitTargets = false; // the season target was hit
    // the finances were judged good enough for job offers (set by the end-of-season review)
    bool FinanceSuitableForJobOffers = false;
    int LastSeasonTargetRankDiff = 0; // the club's expected rank minus its final league rank last season
    int U23OpponentClubID = 0;        // club ID of the next under-23 friendly opponent
    std::vector<Country>
        IntTournamentQualifiers;         // the national teams qualified for the international tournament in progress
    bool firedFromJob = false;           // the user was sacked from the last job
    int paidToApproachPlayerStaff = -1;  // the player or staff member whose approach fee the user has paid, -1 for none
    std::unique_ptr<Staff> youAsManager; // the user's own staff record (staff ID -2), made on demand

    // Contract and pay
    int contractExpiry = 0;   // year in which the user's contract ends
    int monthlyWage = 0;      // contract wage per month, money
    int winBonus = 0;         // contract bonus per win, money
    int hitTargetBonus = 0;   // contract bonus for hitting the season target, money
    int signingOnBonus = 0;   // contract signing-on bonus, money
    int managerModeWages = 0; // wage given to the user's own staff record when the user takes the manager's post, money
    int directorSalary = 0;   // the director's salary setting in percent of the standard (70 to 130 in steps of 10)
    int gatePrice = 0;        // the ticket price setting in percent, a RUDUser.GatePriceEnum value
    // squad bonus promised for hitting the season target, as a fraction of the yearly wage bill
    float hittingTargetBonus = 0;
    int lastDividend = 0;           // the dividend of the last tax-and-dividend run, money
    int _wage = 0;                  // kept and saved
    std::string contractExpiryDate; // not saved

    // Reputation, experience, badge and agent
    float dirChairReputation = 0;  // reputation as director of football or chairman
    float managerReputation = 0;   // reputation as manager or coach (30 to 95)
    float mediaRating = 0;         // media rating, 0 to 100
    int userXP = 0;                // experience points, 0 to 160,000
    int repBoosts = 0;             // number of reputation boosts taken
    std::int8_t currentBadge = -1; // coaching badge level, 1 to 6
    int currentAgent = -1;         // the user's agent level
    int experience = 0;            // kept and saved

    // Currencies
    int _coins = 0;
    int _directorsPoints = 0;
    int _tokens = 0;
    std::int64_t _additionalCoins = 0, _additionalDP = 0, _additionalTokens = 0; // since loading; not saved
    std::uint64_t coinsEarnedViaGamePlay = 0;                                    // ledgers of the whole game
    std::uint64_t coinsSpent = 0;
    std::uint64_t dpEarnedViaGamePlay = 0;
    std::uint64_t dpSpent = 0;
    std::array<std::uint64_t, 2> reservedLedgers{}; // without meaning, written back as they were read
    std::array<std::uint8_t, 9> reservedBytes{};

    // The user's dealings
    int playerSales = 0;                 // total transfer fees received for players sold, money
    int playerPurchases = 0;             // total transfer fees paid, money
    int PlayersSigned = 0;               // number of players signed
    int LastPromotionYear = 0;           // year of the last promotion won
    std::int16_t lastRelegationYear = 0; // year of the last relegation
    // accumulated cost of a director's or chairman's interference with the hired manager's team
    int TeamMeddlingCostToDate = 0;
    std::array<bool, 8> upgradesThisSeason{};      // one per ConstructionType
    std::vector<ConstructionJob> constructionJobs; // running stadium and facility construction jobs

    // Settings and delegation
    MatchSpeed matchSpeed{};                    // live-match speed
    HighlightMode highlightMode{};              // 3D highlights On (0, the default) or Off (1)
    bool showActionableAdvice = true;           // show the in-match actionable advice
    bool leaveAddBoardsToStaff = false;         // staff look after the stadium advertising boards
    bool leaveLoaningOutPlayersToStaff = false; // staff look after loaning players out
    bool recievePlayerRecommendations = false;  // the user receives player recommendations
    bool handleTransferListings = false;        // staff look after transfer listings
    bool watchU23Matches = false;               // the user is alerted to under-23 matches
    // fraction of a player's valuation below which offers for the user's players are turned down without asking
    float transferOfferCutOffVal = 0;
    bool hireSupportStaff = false;           // the manager may hire support staff
    bool hireMinorStaff = false;             // minor staff are hired without the user
    bool leaveFriendliesToAssistant = false; // the assistant plays the friendlies
    FormationID youthGenerationFormation{};  // formation for which the academy produces youth players
    int TrainingFocus = 0;                   // the current training focus
    int trainingIntensity = 0;               // the current training intensity
    std::int8_t PreferredPlaystyle = 0;      // the user's preferred PlayStyle
    int ForceManagerToMatchYourPlayStyle = 0;
    int ForceCoachToMatchYourPlayStyle = 0;
    bool DailyBonusStarted = false; // kept and saved
    int ConsecutiveDaysPlayed = 0;  // number of consecutive calendar days on which the game was opened

    // The tactics from which team selection starts, and those of the last match
    FormationID userFormation{};
    FormationID userDefensiveFormation = FormationID::Preset_451;
    ShootingTactic userShootingTactic{};
    Final3rdTactic userFinal3rdTactic{};
    ExploitTactic userExploitTactic{};
    Mentality userMentality{};
    DefensiveTactic userDefTactic{};
    AgressionTactic userAggTactic{};
    BuildTactic userBuildTactic = BuildTactic::Count;
    CreateTactic userCreateTactic = CreateTactic::Count;
    std::int8_t lastMatchPlaystyle = 0;
    FormationID lastMatchFormation{};
    FormationID lastMatchDefensiveFormation{};
    ShootingTactic lastMatchShootingTactic{};
    Final3rdTactic lastMatchFinal3rdTactic{};
    ExploitTactic lastMatchExploitTactic{};
    Mentality lastMatchMentality{};
    DefensiveTactic lastMatchDefTactic{};
    AgressionTactic lastMatchAggTactic{};
    BuildTactic lastMatchBuildTactic{};
    CreateTactic lastMatchCreateTactic{};

    // Chairman's finance
    int _overdraftLimit = 0;          // agreed overdraft limit, money
    Date overdraftExpiryDate;         // the day on which the overdraft ends
    std::string _overdraftExpiryDate; // the same date as 'M/d/yyyy'
    int _bankLoanOutstanding = 0;     // bank loan still to repay, money
    int _bankLoanMonthlyPayment = 0;  // monthly repayment, money
    int _bankLoanInterestRate = 0;    // interest rate of the loan
    int _adminFundsRecieved = 0;      // money received while the club is in administration

    // Competition memory
    std::int16_t champsWinner = 3;                // club ID of the last winner of the ChampionsLeague
    std::int16_t uefaWinner = 74;                 // club ID of the last winner of the EuropaLeague
    std::int16_t copaWinner = 182;                // club ID of the last winner of the CopaLibertadores
    std::int16_t europaConfWinner = 139;          // club ID of the last winner of the EuropaConf
    OrderedMap<CompetitionID, int> domCupWinners; // last winner of each national cup
    // names the user gave to competitions, indexed by the competition's index in the competition registry
    std::array<std::string, 100> competitionNames{};

    // Career records, trophies, awards
    // record of the current manager's spell at the user's club (the user's own spell when the user is the manager)
    std::optional<ClubRecord> _currentManagerRecords;
    std::optional<ClubRecord> _currentClubRecords; // record of the user's spell at the current club
    std::vector<ClubRecord> _playerClubRecords;    // the archived records of the user's past clubs, oldest first
    std::vector<TrophiesWon> trophiesWon;          // every trophy the user won, in the order won
    std::array<bool, AchievementManager::NumAchievements>
        // per achievement (AchievementManager.Achievement, NumAchievements = 117): its reward has been claimed
        achievementAwardGiven{};
    std::array<RUDAchievement, AchievementManager::NumAchievements>
        achievementProgress{};                            // per achievement: its progress
    std::vector<MonthlyLeagueAwards> monthlyLeagueAwards; // the monthly awards of the leagues, for the awards screen
    std::vector<LoanedPlayerData>
        loanedPlayerData; // players the user's club has loaned out, with their match statistics at the borrowing club
    std::vector<LoanOffer> loanOffers;                    // loan offers received for the user's players
    std::vector<PlayerRetrainingTimer> _retrainingTimers; // running retraining courses of players

    // Sub-records
    TargetsController targets;                           // the board's season targets
    FanbaseCampaignController campaignController;        // fan-base campaigns
    CompetitionHistoryManager competitionHistoryManager; // past winners of the leagues and cups
    UserMessageData userMessageData;                     // the narrative state
    UserMoraleData userMoraleData;                       // fans', board's, manager's and agents' confidence in the user
    DiaryManager diary;                                  // the club diary
    WeeklyTargetsController weeklyTargets;               // weekly challenges
    CustomFormationManager customFormationManager;       // the user's three custom formations
    PreContractManager preContractManager;               // pre-contract agreements
    LoanAgreementManager loanAgreementManager;           // loan agreements with options and obligations to buy

    // The record: world/user/user_record.cpp
    RUDUser();
    ~RUDUser();
    template <class Archive>
    void Fields(Archive& io);
    /// A setting of 0 stands for the standard, 100.
    int GatePrice();
    int DirectorSalary();
    std::string GetFormalName() const;
    std::string GetFullName() const { return _firstName + " " + _lastName; }
    void SetAvatarID(int seed);
    bool RunningCustomClub() const { return _club == CustomClub; }
    void ResetForNewJob();
    void SetDomCupWinner(CompetitionID comp, int clubID) { domCupWinners[comp] = clubID; }
    /// Those of the season before the first.
    void SetFirstDomCupWinners();
    int GetDomCupWinner(CompetitionID cupID);

    // Loans, loan offers, monthly awards and retraining: world/user/user_dealings.cpp
    void LoanOutPlayer(Player* player);
    void RecallLoanedPlayer(Player* player);
    void AddLoanedPlayerMatchData(Player* player, int minssPlayed, int goalsScored, int assistsMade,
                                  bool wasStartPlayer, float matchRating);
    void ClearLoanPlayerData() { loanedPlayerData.clear(); }
    void AddLoanOffer(Player* loanee, Club* offerClub, int expireMonth, int baseWage, int increments, int maxOffer,
                      LoanType loanType, int buyNowFee);
    void RemoveLoanOffer(Player* loanee, Club* offerClub);
    void ClearLoanOffersForPlayer(Player* player);
    int GetNumLoanOffersForPlayer(Player* player) const;
    bool DoesLoanOfferExistForPlayer(Club* fromClub, Player* forPlayer) const;
    void AdvanceLoanOffers(int numDays);
    void ClearLoanOffers() { loanOffers.clear(); }
    void AddMonthlyAward(CompetitionID compID, int managerID, std::vector<TopScorerInfo> topScorers);
    void ClearMonthlyAwards() { monthlyLeagueAwards.clear(); }
    bool IsPlayerRetraining(int pID) const;
    PlayerRetrainingTimer* GetPlayerRetrainingTimer(int pID);
    void AddRetrainingTimer(int playerID, int duration, PlayerRetrainingTimer::TrainingType trainingType,
                            PlayingPosition newPos);
    void CompleteTraining(const PlayerRetrainingTimer& timer);
    void ForceCompleteTraining(const PlayerRetrainingTimer& timer);
    void UpdateRetraining();

    // Experience, reputation and badge: world/user/user_reputation.cpp
    int GetXPLevel() const;
    static int GetNumXPLevels();
    static int GetXPRequiredForLevel(int level);
    float GetProgressTowardsNextXPLevel() const;
    void AddXP(int amount);
    int GetMofifiedXPReward(int amount, bool achievementReward) const;
    static int GetWinBonusXP() { return 100; }
    static int GetDrawBonusXP() { return 30; }
    float Reputation() const;
    void SetReputation(float reputation);
    float GetReputation(bool withBoosts) const;
    float GetRating(float withRep = -1) const;
    void AdjustReputation(float amount, bool useModifiers);
    void BoostReputation();
    void InitialiseReputationForNewGame();
    void UpgradeToLevel(int toLevel);
    void StartTraining(int forBadge);
    std::string GetCurrentBadgeString() const;
    static int GetBadgeRequiredForJob(Club* club, bool withAddedPromotionForNextSeason);
    static int GetBadgeDesiredForJob(Club* club);
    float GetMediaRating() const { return mediaRating; }
    void AddMediaRating(float amount);
    std::string GetMediaRatingString() const;

    // Jobs and contract: world/user/user_jobs.cpp
    float MaxRatedJobYouCanApplyFor() const;
    bool CanApplyForJob(Club* club);
    bool CanTakeJobAtThisStageOfSeason(Club* club) const;
    bool CanResignFromJob() const;
    bool HasManangedClubInTheLastYear(Club* club) const;
    bool HasManagedInAnotherCountry(Country country) const;
    int GetTimeInCurrentJob() const;
    bool GetCurrentJobStartDate(Date& jobStartDate) const;
    int GetTimeInMostRecentJob() const;
    bool IsPlayingCareerMode() const { return !playingAnyClubMode; }
    void ConfirmManagerHireConditionsOnHire() { _managerHireConditions = managerInterviewConditions; }
    void ResetManagerHireConditionsOnHire();
    void SignContract(int numYears);
    void ExtendContract(int numYears);
    void ExtendContract(int numYears, int newMonthlyWage, int newWinBonus, int newHitTargetBonus,
                        int newSigningOnBonus);
    void ExtendContractAfterInvestment(int type);
    int GetRemainingContractYears() const;
    Staff* GetYourselfAsManager(int term, int salary);
    int GetBoardResponseScoreToManagerApproach(Club* clubApproach);

    // Career records: world/user/user_career.cpp
    void AddResultToRecords(int result, bool leagueGame, int goalsFor, int goalsAgainst);
    /// His jobs, the newest first, and all of them added up.
    std::vector<const ClubRecord*> GetSpells() const;
    ClubRecord GetCareerTotals() const;
    int GetCareerGamesPlayed() const;
    int GetCareerWins() const;
    float GetCareerPointsPerGame() const;
    int GetCareerWinRatio() const;
    int GetCareerTrophies() const;
    int GetTotalLeagueTitles() const;
    int GetTotalPromotions() const;
    int GetTotalRelegations() const;
    void IncreaseLeagueTitles(CompetitionID leagueID, int year);
    void IncreaseCupWins(CompetitionID cupID, int year);
    void IncreaseWinnersCupWins(CompetitionID cupID, int year) { IncreaseCupWins(cupID, year); }
    void CheckManagersCareerForRecords(Staff* manager);
    void ClearCurrentManagerRecords();
    void ClearCurrentClubRecords();

    // Currencies, agent and pay: world/user/user_currencies.cpp
    int GetCoinBalance() const { return _coins; }
    int GetDPBalance() const { return _directorsPoints; }
    int GetTokensBalance() const { return _tokens; }
    bool CanAfford(int amount) const { return _coins >= amount; }
    bool CanAffordDP(int amount) const { return _directorsPoints >= amount; }
    /// With `storeBackup` the amount counts among the additional ones as well.
    void AddCoins(int amount, CoinsEarnedMethod earnedMthod = CoinsEarnedMethod::InGame, bool storeBackup = true);
    void AddDP(int amount, CoinsEarnedMethod earnedMthod = CoinsEarnedMethod::InGame, bool storeBackup = true);
    void AddTokens(int amount, CoinsEarnedMethod earnedMthod = CoinsEarnedMethod::InGame, bool storeBackup = true);
    bool SpendCoins(int amount);
    bool SpendDP(int amount);
    bool SpendTokens(int amount);
    void OverrideCoinBalance(int amount);
    void OverrideDPBalance(int amount);
    void OverrideTokensBalance(int amount);
    int GetCoinLimit() const;
    static int GetCoinLimit(int withAgent);
    static int GetStartingCoins(int withAgent);
    int GetStoreMultiplier() const;
    int GetAgent() const { return currentAgent; }
    void SetAgent(int agent);
    int GetMonthlyWage();
    int GetWinBonus() const { return winBonus; }
    int GetHitTargetBonus() const { return hitTargetBonus; }
    int GetSigningOnBonus() const { return signingOnBonus; }
    int GetDirectorSalaryAsCoins();
    static int GetDirectorSalaryAsCoins(int salary);
    int GetDirectorSalaryAsCash();
    void RegisterConstructionJob(const ConstructionJob& newJob) { constructionJobs.push_back(newJob); }

    // Chairman's finance: world/user/chairman_finance.cpp
    void ApplyOverDraft(int amount);
    Date GetOverdraftExpiryDate() const;
    /// What was agreed with the bank, not what it would allow.
    int GetOverDraftLimit() const { return _overdraftLimit; }
    void RemoveOverdraft() { _overdraftLimit = 0; }
    void CheckForAndHandleOverdraftExpiry();
    void SetupBankLoan(int loanExcludingInterest, int totalLoanIncludingInterest, int monthlyRepayment,
                       int interestRate);
    void GetPersonalInvestmentDetails(int& coinCost, int& moneyRaised);
    void DoChairmanCashInjection(int amount, bool inGreenInvestment);
    void GetChairmanBillionaireInvestmentDetails(int& coinCost, int& moneyRaised);
    void GetSupportersFundraiserDetails(int& coinCost, int& moneyRaised);
    void DoSupportersFundraiser(int amount);
};

/// The user is director or chairman, and somebody else picks the side.
inline bool HasHiredManager() { return !IsFootballRole(User().userRole); }
