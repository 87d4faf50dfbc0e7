#pragma once

#include "world/my_club.h"
#include "world/records/competition_id.h"
#include "world/records/country.h"
#include "world/records/football.h"
#include "world/records/record.h"
#include "world/user/club_record.h"
#include "world/user/full_name.h"
#include "world/user/user_dealings.h"
#include "world/user/user_message_data.h"
#include "world/user/user_role.h"

#include <optional>

class Club;
class CompetitionHistoryManager;
class CustomFormationManager;
class DiaryManager;
class FanbaseCampaignController;
class LoanAgreementManager;
class Player;
class PreContractManager;
class Staff;
class TargetsController;
class UserMoraleData;
class WeeklyTargetsController;
struct AchievementAwards;
struct AchievementProgress;
struct ConstructionJob;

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

    static inline Event<> ReputationChanged, OnFinanceAgreed, AgentChanged, BalanceChanged, DPBalanceChanged;
    static inline Event<> TokensBalanceChanged, BadgeChanged, retrainCompleted;

    // Who he is
    std::string _firstName;
    std::string _lastName;
    std::string _nationality;
    Country _prefCountry = Country::England; // whose football he follows; his club may play elsewhere
    int _avatar = 0;
    std::string _gameDate;    // of the save, as Date::ToText writes it
    std::string lastSaveDate; // written out, for the menu

    // Role, club and job
    UserRole userRole = {};
    int _club = 0;
    int CustomClub = -1000;
    int _clubBadge = 0;                      // of the club that he founded last
    int clubWithHisBadge = -1000;            // which keeps it when he has sold it
    bool playingAnyClubMode = false;         // he picked his club freely instead of earning the job
    bool AnyClubModePurchased = false;       // the free pick is paid for and not yet made
    std::int8_t sportingDirectorStyle = 0;   // of a coach's superior, as Club::_boardStyle
    ManagerControl _managerHireConditions{}; // his manager decides this and whatever follows it in the list
    ManagerControl managerInterviewConditions = ManagerControl::None; // what he is promised if he signs
    float jobStartReputation = 0;
    int reviewScoreOneYearAgo = 0;
    int reviewScoreTwoYearsAgo = 0;
    bool HitTargets = false;
    bool FinanceSuitableForJobOffers = false;     // unused, but saved
    int LastSeasonTargetRankDiff = 0;             // places above the expected one, negative below
    int U23OpponentClubID = 0;                    // -1 in a week without a game
    std::vector<Country> IntTournamentQualifiers; // for all tournaments to come
    bool firedFromJob = false;
    // Whom he has paid to be heard by; -1 for nobody, and one of them always is
    int paidToApproachPlayer = -1, paidToApproachStaff = -1;
    std::unique_ptr<Staff> youAsManager; // made when he first takes the seat

    // Contract and pay, in coins unless noted
    int contractExpiry = 0; // year
    int monthlyWage = 0;
    int winBonus = 0;
    int hitTargetBonus = 0;
    int signingOnBonus = 0;
    int managerModeWages = 0;     // money a week, in the manager's seat
    int directorSalary = 0;       // percent of the usual one
    int gatePrice = 0;            // percent of the usual one
    float hittingTargetBonus = 0; // what the squad was promised, as a share of a year's wages
    int lastDividend = 0;
    int _wage = 0; // unused, but saved

    // Reputation, experience, badge and agent
    float dirChairReputation = 0;
    float managerReputation = 0;
    float mediaRating = 0;
    int userXP = 0;
    int repBoosts = 0;
    std::int8_t currentBadge = -1; // up to kBestBadge
    int currentAgent = -1;
    int experience = 0; // unused, but saved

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
    int playerSales = 0;
    int playerPurchases = 0;
    int PlayersSigned = 0;
    int LastPromotionYear = 0;
    std::int16_t lastRelegationYear = 0;
    int TeamMeddlingCostToDate = 0;           // what his hired manager resents; it fades when he is left alone
    std::array<bool, 8> upgradesThisSeason{}; // one per ConstructionType
    std::vector<ConstructionJob> constructionJobs;

    // Settings and delegation
    MatchSpeed matchSpeed{};
    HighlightMode highlightMode{};
    bool showActionableAdvice = true;
    bool leaveAddBoardsToStaff = false;
    bool leaveLoaningOutPlayersToStaff = false;
    bool receivePlayerRecommendations = false;
    bool handleTransferListings = false; // he is asked, not his manager
    bool watchU23Matches = false;
    float transferOfferCutOffVal = 0; // share of a player's value; lower bids never reach him
    bool hireSupportStaff = false;    // he does, not the board
    bool hireMinorStaff = false;      // likewise
    bool leaveFriendliesToAssistant = false;
    FormationID youthGenerationFormation{};
    int TrainingFocus = 0;
    int trainingIntensity = 0;
    std::int8_t PreferredPlaystyle = 0;
    int ForceManagerToMatchYourPlayStyle = 0;
    int ForceCoachToMatchYourPlayStyle = 0;
    bool DailyBonusStarted = false; // unused, but saved
    int ConsecutiveDaysPlayed = 0;

    // The tactics from which team selection starts, and those of the last match
    FormationID userFormation{};
    FormationID userDefensiveFormation = FormationID::Preset_451;
    ShootingTactic userShootingTactic{};
    Final3rdTactic userFinal3rdTactic{};
    ExploitTactic userExploitTactic{};
    Mentality userMentality{};
    DefensiveTactic userDefTactic{};
    AggressionTactic userAggTactic{};
    BuildTactic userBuildTactic = BuildTactic::Count; // of this and the next, Count leaves it to his manager
    CreateTactic userCreateTactic = CreateTactic::Count;
    std::int8_t lastMatchPlaystyle = 0; // 0 before his first match
    FormationID lastMatchFormation{};
    FormationID lastMatchDefensiveFormation{};
    ShootingTactic lastMatchShootingTactic{};
    Final3rdTactic lastMatchFinal3rdTactic{};
    ExploitTactic lastMatchExploitTactic{};
    Mentality lastMatchMentality{};
    DefensiveTactic lastMatchDefTactic{};
    AggressionTactic lastMatchAggTactic{};
    BuildTactic lastMatchBuildTactic{};
    CreateTactic lastMatchCreateTactic{};

    // Chairman's finance
    int _overdraftLimit = 0;
    Date overdraftExpiryDate;
    std::string _overdraftExpiryDate; // the same for the save
    int _bankLoanOutstanding = 0;
    int _bankLoanMonthlyPayment = 0;
    int _bankLoanInterestRate = 0; // percent on top of each payment
    int _adminFundsReceived = 0;   // raised in administration and not yet in the bank

    // Who holds the cups: club ids
    std::int16_t champsWinner = 3;
    std::int16_t uefaWinner = 74;
    std::int16_t copaWinner = 182;
    std::int16_t europaConfWinner = 139;
    OrderedMap<CompetitionID, int> domCupWinners;
    std::array<std::string, 100> competitionNames{}; // chosen by the user; by the competition's index

    // Career records, trophies, awards
    std::optional<ClubRecord> _currentManagerRecords; // of the manager in office, whoever he is
    std::optional<ClubRecord> _currentClubRecords;    // of the user's present job
    std::vector<ClubRecord> _playerClubRecords;       // of his earlier ones, the oldest first
    std::vector<TrophiesWon> trophiesWon;
    std::vector<MonthlyLeagueAwards> monthlyLeagueAwards;
    std::vector<LoanedPlayerData> loanedPlayerData;
    std::vector<LoanOffer> loanOffers;
    std::vector<PlayerRetrainingTimer> _retrainingTimers;

    UserMessageData userMessageData;

private:
    struct Parts;
    const std::unique_ptr<Parts> _parts;

public:
    // What he has of other areas. Whoever uses a part includes its header.
    AchievementAwards& achievementAwardGiven; // he has collected the reward
    AchievementProgress& achievementProgress;
    TargetsController& targets;
    FanbaseCampaignController& campaignController;
    CompetitionHistoryManager& competitionHistoryManager;
    UserMoraleData& userMoraleData;
    DiaryManager& diary;
    WeeklyTargetsController& weeklyTargets;
    CustomFormationManager& customFormationManager;
    PreContractManager& preContractManager;
    LoanAgreementManager& loanAgreementManager;

    // The record: world/user/user_record.cpp
    RUDUser();
    ~RUDUser();
    template <class Archive>
    void Fields(Archive& io);
    /// All of him as text that can be read and changed, in "User.txt" beside the save in use. False, with the reason in
    /// the log, when it could not be written: world/user/user_text.cpp
    bool SaveClassObject();
    /// None when there is no such text.
    static std::unique_ptr<RUDUser> LoadUser();
    /// A setting of 0 stands for the standard, 100.
    int GatePrice();
    int DirectorSalary();
    /// "J.Smith": how messages and the press call him.
    std::string GetFormalName() const { return FormalName(_firstName, _lastName); }
    std::string GetFullName() const { return FullName(_firstName, _lastName); }
    /// What people call him: "Robin" or "Ashgrove". Nobody calls a Chinese or a Korean by half of his name.
    std::string GetFirstName() const { return HasSurnameFirst(_firstName, _lastName) ? GetFullName() : _firstName; }
    std::string GetSurname() const { return HasSurnameFirst(_firstName, _lastName) ? GetFullName() : _lastName; }
    void SetAvatarID(int seed);
    bool RunningCustomClub() const { return _club == CustomClub; }
    /// Founded or bought: at his own club he has no contract, and nobody can dismiss him.
    bool OwnsHisClub() const { return userRole == UserRole::Chairman || RunningCustomClub(); }
    void ResetForNewJob();
    void SetDomCupWinner(CompetitionID comp, int clubID) { domCupWinners[comp] = clubID; }
    /// Those of the season before the first.
    void SetFirstDomCupWinners();
    int GetDomCupWinner(CompetitionID cupID);

    // Loans, loan offers, monthly awards and retraining: world/user/user_dealings.cpp
    void LoanOutPlayer(Player* player);
    void RecallLoanedPlayer(Player* player);
    void AddLoanedPlayerMatchData(Player* player, int minsPlayed, int goalsScored, int assistsMade, bool wasStartPlayer,
                                  float matchRating);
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
    static int GetWinBonusXP() { return 100; }
    static int GetDrawBonusXP() { return 30; }
    float Reputation() const;
    void SetReputation(float reputation);
    float GetReputation(bool withBoosts) const;
    float GetRating(float withRep = -1) const;
    void AdjustReputation(float amount, bool useModifiers);
    void InitialiseReputationForNewGame();
    void UpgradeToLevel(int toLevel);
    void StartTraining(int forBadge);
    std::string GetCurrentBadgeString() const;
    static int GetBadgeRequiredForJob(Club* club, bool withAddedPromotionForNextSeason);
    float GetMediaRating() const { return mediaRating; }
    void AddMediaRating(float amount);
    std::string GetMediaRatingString() const;

    // Jobs and contract: world/user/user_jobs.cpp
    float MaxRatedJobYouCanApplyFor() const;
    bool CanApplyForJob(Club* club);
    bool CanTakeJobAtThisStageOfSeason(Club* club) const;
    bool CanResignFromJob() const;
    bool HasManagedClubInTheLastYear(Club* club) const;
    bool HasManagedInAnotherCountry(Country country) const;
    int GetTimeInCurrentJob() const;
    /// In whatever role.
    int GetTimeAtClub() const;
    /// Nobody has who came after the club's last match, or in the season's last thirty days.
    bool HasPartInSeason() const;
    bool GetCurrentJobStartDate(Date& jobStartDate) const;
    /// Whether he has bought players for more than he has sold, in this job.
    bool HasSpentOnTransfers() const;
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
    void AddCoins(int amount, CoinsEarnedMethod earnedMethod = CoinsEarnedMethod::InGame, bool storeBackup = true);
    void AddDP(int amount, CoinsEarnedMethod earnedMethod = CoinsEarnedMethod::InGame, bool storeBackup = true);
    void AddTokens(int amount, CoinsEarnedMethod earnedMethod = CoinsEarnedMethod::InGame, bool storeBackup = true);
    bool SpendCoins(int amount);
    bool SpendDP(int amount);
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
    void RegisterConstructionJob(const ConstructionJob& newJob);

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
