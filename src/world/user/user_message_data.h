#pragma once

#include "world/records/football.h"
#include "world/records/record.h"

class Player;
struct NewspaperData;
struct SponsorshipOffer;
enum class NewsPaperHeadline : int;
enum class PreConferenceType : int;

enum class PhoneCallType { None, NegotiateLoan, SackedByBoard };

/// What the game has already said, asked and done, so that it neither repeats itself nor forgets a promise.
/// Where a field remembers a week, it is the season's (DateManager::GetWeek), and 0 stands for not this season.
class UserMessageData
{
public:
    static constexpr int numSpecialistTrainingCooldownDays = 30;
    static constexpr int maxMatchHistoryLength = 10;
    static constexpr int kInAdministration = 3, kOutOfAdministration = 2; // stages of OverdraftDefaultStatus

    // The board, the manager and his budgets
    std::int8_t ConfidenceInManagerQuestioned = 0; // warnings that he has had; 3 when he is sacked
    std::int8_t LastBoardActionOnManager = 0;
    bool ManagerHiredMidSeason = false;
    bool ManagerRequestedSupport = false;
    std::int8_t LastSquadMoraleMessage = 0;
    std::int8_t BudgetChangedRequested = 0; // month, 0 for not this season
    int NumberWageBudgetRequests = 0;
    std::int8_t LastManagerStaffCheck = 0; // the week after it

    // Press and supporters
    int PendingPreMatchQuestion = 0; // a PreConferenceType
    int PendingPreMatchParam = 0;    // the player whom it is about
    // In the order of the tables in user_message_updates.cpp; -1 for never
    std::array<std::int8_t, 24> weekLastRestrictedPreMatchQuestionsShown{};
    std::array<std::int8_t, 8> weekLastRestrictedHeadlineShown{};
    std::vector<NewspaperData> newspaperData;
    bool RelegationFearsAdmitted = false;
    int GamesTicketWhereDemandExceededAvailability = 0; // one less for each match with seats to spare

    // What was said, bought and allowed
    bool ManagerPerformancePraised = false;
    bool ManagerImprovementDemanded = false;
    int BillionaireInvestmentsThisSeason = 0;
    int LuxuryRetreatsThisSeason = 0;
    int SquadMoraleCampsThisSeason = 0;
    int FitnessCampsThisSeason = 0;
    int SquadRehabilitationsThisSeason = 0;
    int ManagerAwayTripsThisSeason = 0;
    bool ManagerQuitThreatInterferenceIssued = false;
    int SquadRatingAtStartOfTransferWindow = 0;
    bool BoardTakenOver = false;
    PhoneCallType PendingPhoneCall{};
    bool PromotedAssistantManagerToManager = false; // and he is still in charge
    int DaysOverTransferBudget = 0;
    int GlobalInvestmentsThisSeason = 0;
    int MillionaireInvestmentsThisSeason = 0;
    bool FirstTeamPlayersApprovedForNextU23Match = false;
    std::vector<int> PlayersApprovedForNextU23Match;
    std::vector<int> staffTalkedOutOfRetirement;
    std::vector<int> playersTalkedOutOfRetirement;
    std::int8_t NumManagerBackings = 0;

    // The manager's own tactics, while he tries the user's
    std::int8_t ManagerMentalityBeforeForceChange = 0;
    std::int8_t ManagerTacticBeforeForceChange = 0;
    std::int8_t ManagerShootingTacticBeforeForceChange = 0;
    std::int8_t ManagerFinal3rdTacticBeforeForceChange = 0;
    std::int8_t ManagerExploitTacticBeforeForceChange = 0;
    FormationID ManagerPreferredFormationBeforeForceChange{};
    PlayStyle ManagerPreferredPlaystyleBeforeForceChange{}; // max for none
    std::int8_t MatchesRemainingForManagersForcedChange = 0;

    // The points that the user wants from the next matches
    std::int8_t MatchesRemainingForSetTarget = 0;
    std::int8_t SetTargetDifficulty = 0; // from 1 to 3
    float PtsPerGameSetTarget = 0;

    // Talks with the board, the manager and the squad
    bool VoteOfConfidenceInManagerThisSeason = false;
    SelectionPreference OverrideSelectionPref{};
    bool isSelectionPrefForOneMatch = false;
    std::int8_t WeekSuggestTacticsUsed = 0; // -1 for never
    bool TalkToBoardManagerBacked = false;
    bool TalkToBoardDirectorBacked = false;
    std::int8_t BoardWageCapIncreasesThisSeason = 0;
    std::int8_t ManagerDemandImprovementWeek = 0;
    std::int8_t ManagerPraisedPerformanceWeek = 0;
    std::int8_t ManagerEncourageWeek = 0;
    std::int8_t ManagerQuestionDisciplineWeek = 0;
    int TransferOffersMadeToday = 0;
    int NamePacksDownloaded = 0;

    // The user's choice by player id, -1 for nobody
    int UserSetClubCaptain = 0;
    int UserSetClubPenaltyTaker = 0;
    int UserSetClubFreeKickTaker = 0;
    int UserSetClubCornerLeftTaker = 0;
    int UserSetClubCornerRightTaker = 0;
    std::vector<int> PlayerPsychologyBoostsThisSeason;

    // Statements that the press officer has suggested
    std::int8_t PressStatementTargetsWillBeHitTriggered = 0;
    std::int8_t PressStatementManagerDoingGoodTriggered = 0;
    std::int8_t PressStatementPosNotAcceptableTriggered = 0;
    bool PressStatementStaffStrongTriggeredThisSeason = false;
    int PressStatementSquadBeliefTriggered = 0;

    // Money and building
    std::int8_t OverdraftWarningsTriggered = 0;
    bool PointsDeductionPending = false;
    std::int8_t OverdraftDefaultStatus = 0; // 0 or one of the stages above
    bool FanFundraiserUsedThisSeasonThisSeason = false;
    int DaysWithoutKeyStaff = 0;
    std::int8_t MonthFinalODWarningTriggered = 0;
    int StadiumConstructionInstalmentsAmount = 0; // money a month
    int StadiumConstructionPaymentDaysRemaining = 0;

    // Kit, boosts and mishaps
    std::int8_t awayKitStyle = 0; // 0 for the club's usual kit
    std::string awayKitColor1;
    std::string awayKitColor2;
    std::string awayKitColor3;
    int clubRepBoostDaysRemaining = 0;
    int ticketDemandBoostDaysRemaining = 0;
    std::vector<int> playersGivenGrowthBoost;
    int FineClubMessagesTriggered = 0; // a bit for each of Club::FineClubMessages
    // How well the next opponent has prepared, by DiaryManager::TacticalArea; 1 is neutral
    std::array<float, 15> nextOppTacticalEffectiveness{};
    ConstructionType pendingConstructionRequest{}; // max for none

    // Players, and the matches before and after today
    std::vector<int> playersTrainedThisSeason;
    std::vector<int> playersComplainedAboutPlayTimeThisSeason;
    bool fullScoutReportPurchased = false;
    std::vector<int> playersUsedInPressConfPlInj1; // the press asks about each once a season
    std::vector<int> lastMatchLineup;
    std::int8_t PostMatchFansBooTriggered = 0;
    std::int8_t nextMatchReferee = 0;     // as Utils::GetRandomReferee draws him
    std::int16_t pendingScoutReport = -1; // the opponent's club id, -1 for none
    bool managerTookTodaysTraining = false;
    OrderedMap<int, std::int16_t> playerSpecialistManagerTrainingCoolDowns; // days left, by player
    std::array<std::int8_t, 12> treatmentsRunToday{};                       // by TreatmentType
    std::int16_t lastBudgetBoost = -1; // day of the season on which the last of a series was bought, -1 for never
    std::int8_t budgetBoostsUsed = 0;

    // Sponsors, growth and results
    std::vector<SponsorshipOffer> sponsorshipOffers;
    std::array<int, 8> sponsorshipOffersRemaining{}; // still to come, by SponsorshipType
    OrderedMap<int, float> monthlyPlayerGrowth;      // what this month's training has given each player
    // The user has been told that this season's figures are higher
    bool lastYearsGateReceiptsExceeded = false;
    bool lastYearsRevenuesExceeded = false;
    bool lastYearsCompetitionIncomeExceeded = false;
    bool lastYearsCommercialSalesExceeded = false;
    std::int16_t daysRemainingUntilBadgeUpgrade = 0;
    std::vector<std::int8_t> matchHistory; // the oldest first: 1 won, 0 drawn, -1 lost
    std::int8_t currentStreak = 0;
    int streakLength = 0; // 0 after the first match of it
    bool managerHandledMatchTreatment = false;
    bool freeBadgeUpgradeOfferedForPromotion = false;
    std::vector<std::pair<int, int>> clubsTurnedDown; // players, and who has been told that they aren't for sale

    // Whom the club will present, 0 for nobody
    int ShowNewSigningPlayerID = 0;
    int ShowNewRecruitStaffID = 0;

    // Only on the day of the match
    int LastMatchMeddlingCost = 0;
    int LastMatchShirtSponsor = -1;
    int LastMatchKitSponsor = -1;
    int matchdayPressAvatar = -1; // which reporter is at today's match

    // The record: world/user/user_message_record.cpp
    template <class Archive>
    void Fields(Archive& io);

    // Its daily, seasonal and other updates: world/user/user_message_updates.cpp
    void PrepareNewSeason();
    void NewClub(bool changedRoleInSameClub);
    void ResetMatchHistory();
    void ClearRestrictedPreMatchQuestions();
    void ClearRestrictedHeadlines();
    void DailyUpdate();
    void PreMatchQuestionTriggered(PreConferenceType preMatchQuestion);
    void HeadlineTriggered(NewsPaperHeadline headline);
    bool CanAskPreMatchQuestion(PreConferenceType preMatchQuestion) const;
    bool CanTriggerHeadline(NewsPaperHeadline headline) const;
    void UpdateMatchHistory(int result);
    const std::vector<std::int8_t>& GetMatchHistory() const { return matchHistory; }
    int GetMatchHistoryLength() const { return static_cast<int>(matchHistory.size()); }
    void GetCurrentStreak(int& streakResult, int& length) const;
    int GetPointsFromLastFewFixtures(int matches) const;
    float GetPointsPerGameFromHistory(int fromMatches) const;
    void PlayerStartsSpecialistManagerTraining(Player* player);
    bool CanPlayerCompleteSpecialistManagerTraining(const Player* player) const;
    void AddToMonthlyPlayerGrowth(int playerID, float growthAmount);
    void ResetMonthlyPlayerGrowth(int playerID);
    bool HasPlayerHadPsychologyBoostsThisSeason(int playerID) const;
    void OnPlayerLeavesClub(Player* player);
    void OnPurchaseClubRepBoost() { clubRepBoostDaysRemaining = 56; }
    void OnPurchaseTicketSalesBoost() { ticketDemandBoostDaysRemaining = 70; }
    float GetClubRepBoostPoints() const;
    float GetTicketSalesBoostMultiplier() const;
    void UserTrainingFinished(bool expedited);
    bool WillClubLetPlayerManagerHandleTransaction() const;

    // What the bank allows a chairman: world/user/chairman_finance.cpp
    bool IsInAdministration() const { return OverdraftDefaultStatus == kInAdministration; }
    void EndAdministration();
    bool IsSpendingLocked() const;
    bool WillBankSanctionSpendingOnPlayers(int amount) const;
    bool WillBankSanctionSpendingOnFacilities(int amount) const;
};
