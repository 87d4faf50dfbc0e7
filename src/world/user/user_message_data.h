#pragma once

#include "calendar/diary/diary_manager.h"
#include "finance/sponsorship_offer.h"
#include "messages/newspaper_data.h"
#include "messages/press_question.h"
#include "world/records/football.h"
#include "world/records/record.h"

class Player;
enum class SelectionPreference;

enum class PhoneCallType { None, NegotateLoan, SackedByBoard };

/// What the game has already said, asked and done, so that it neither repeats itself nor forgets a promise.
/// A week is the week of the season (the day of the season divided by 7), -1 for never; a month is 1 to 12, 0 for none.
class UserMessageData
{
public:
    static constexpr int numSpecialistTrainingCooldownDays = 30;
    static constexpr int maxMatchHistoryLength = 10;
    static constexpr int kInAdministration = 3, kOutOfAdministration = 2; // stages of OverdraftDefaultStatus

    // how often the board has questioned its confidence in the club's manager
    std::int8_t ConfidenceInManagerQuestioned = 0;
    std::int8_t LastBoardActionOnManager = 0; // week of the board's last action about the manager
    bool ManagerHiredMidSeason = false;       // the club's manager was hired during the season
    bool ManagerRequestedSupport = false;     // the manager has asked the board for support
    // week of the last squad-morale message (repeated at the earliest 12 weeks later)
    std::int8_t LastSquadMoraleMessage = 0;
    std::int8_t BudgetChangedRequested = 0; // month of the last request to change all budgets
    int NumberWageBudgetRequests = 0;       // wage-budget increase requests made
    std::int8_t LastManagerStaffCheck = 0; // week after the manager's last review of his staff (next review 6 weeks on)
    int PendingPreMatchQuestion = 0; // pre-match press question (PreConferenceType) queued for the next conference
    int PendingPreMatchParam = 0;    // its parameter
    std::array<std::int8_t, 24>
        weekLastRestrictedPreMatchQuestionsShown{}; // week each restricted pre-match question was last asked
    std::array<std::int8_t, 8> weekLastRestrictedHeadlineShown{}; // week each restricted headline was last printed
    std::vector<NewspaperData> newspaperData;                     // pending newspaper headlines, at most 3
    bool RelegationFearsAdmitted = false;                         // the user has admitted relegation fears this season
    // running count of home games in which ticket demand exceeded the seats (one less for a game where it did not)
    int GamesTicketWhereDamandExceededAvailability = 0;
    bool ManagerPerfomancePraised = false;                // the user praised the manager's performance
    bool ManagerImprovementDemanded = false;              // the user demanded improvement from the manager
    int BillionaireInvestmentsThisSeason = 0;             // billionaire investments this season
    int LuxuryRetreatsThisSeason = 0;                     // coin-paid luxury retreats this season
    int SquadMoraleCampsThisSeason = 0;                   // coin-paid squad morale camps this season
    int FitnessCampsThisSeason = 0;                       // fitness camps this season
    int SquadRehabilitationsThisSeason = 0;               // squad rehabilitations this season
    int ManagerAwayTripsThisSeason = 0;                   // manager away trips this season
    bool ManagerQuitThreatInterferenceIssued = false;     // the manager has threatened to quit over interference
    int SquadRatingAtStartOfTransferWindow = 0;           // the user's club rating when the transfer window opened
    bool BoardTakenOver = false;                          // the club's board has been taken over
    PhoneCallType PendingPhoneCall{};                     // PhoneCallPopUp.PhoneCallType of a call waiting to be made
    bool PromotedAssistantManagerToManager = false;       // the assistant manager stands in as manager
    int DaysOverTransferBudget = 0;                       // days the club has been over its transfer budget
    int GlobalInvestmentsThisSeason = 0;                  // global investments this season
    int MillionaireInvestmentsThisSeason = 0;             // multi-millionaire investments this season
    bool FirstTeamPlayersApprovedForNextU23Match = false; // first-team players may play the next under-23 match
    std::vector<int> PlayersApprovedForNextU23Match;      // IDs of the players approved for it
    std::vector<int> staffTalkedOutOfRetirement;          // staff IDs talked out of retiring
    std::vector<int> playersTalkedOutOfRetirement;        // player IDs talked out of retiring
    std::int8_t NumManagerBackings = 0;                   // times the board has backed the manager
    std::int8_t ManagerMentalityBeforeForceChange = 0; // the manager's mentality before the user forced tactics on him
    std::int8_t ManagerTacticBeforeForceChange = 0;    // his defensive tactic before that
    std::int8_t ManagerShootingTacticBeforeForceChange = 0;   // his shooting tactic before that
    std::int8_t ManagerFinal3rdTacticBeforeForceChange = 0;   // his final-third tactic before that
    std::int8_t ManagerExploitTacticBeforeForceChange = 0;    // his exploit tactic before that
    FormationID ManagerPreferredFormationBeforeForceChange{}; // his FormationID before that
    // his PlayStyle before that (Possession 1, Direct 2, LongBall 3, Counter 4)
    PlayStyle ManagerPreferredPlaystyleBeforeForceChange{};
    std::int8_t MatchesRemainingForManagersForcedChange = 0; // matches left under the forced tactics
    std::int8_t MatchesRemainingForSetTarget = 0;            // matches left for a target the user set the manager
    std::int8_t SetTargetDifficulty = 0;                     // difficulty of that target
    float PtsPerGameSetTarget = 0;                           // points per game that target asks for
    bool VoteOfConfidenceInManagerThisSeason = false; // the user gave the manager a vote of confidence this season
    SelectionPreference OverrideSelectionPref{};      // SquadController.SelectionPreference imposed on the manager
    std::int8_t WeekSuggestTacticsUsed = 0;           // week the user last suggested tactics
    bool TalkToBoardManagerBacked = false;            // the board was asked to back the manager
    bool TalkToBoardDirectorBacked = false;           // the board was asked to back the user as director
    std::int8_t BoardWageCapIncreasesThisSeason = 0;  // wage-cap increases granted this season
    std::int8_t ManagerDemandImprovementWeek = 0;     // week the user last demanded improvement from the squad
    // week the user last praised the squad (present from save version 5 on)
    std::int8_t ManagerPraisedPerformanceWeek = 0;
    std::int8_t ManagerEncourageWeek = 0; // week the user last encouraged the squad (present from save version 5 on)
    std::int8_t ManagerQuestionDisciplineWeek = 0; // week the user last questioned the squad's discipline
    int TransferOffersMadeToday = 0;     // transfer offers the user made today (the transfer market caps them per day)
    int NamePacksDownloaded = 0;         // name packs imported
    int UserSetClubCaptain = 0;          // player ID the user named captain
    int UserSetClubPenaltyTaker = 0;     // player ID of the user's penalty taker
    int UserSetClubFreeKickTaker = 0;    // free-kick taker
    int UserSetClubCornerLeftTaker = 0;  // left-corner taker
    int UserSetClubCornerRightTaker = 0; // right-corner taker
    std::vector<int> PlayerPsychologyBoostsThisSeason; // players given the psychology boost this season
    // week of the last press statement that the targets will be hit
    std::int8_t PressStatementTargetsWillBeHitTriggered = 0;
    // week of the last statement that the manager is doing well
    std::int8_t PressStatementManagerDoingGoodTriggered = 0;
    // week of the last statement that the league position is not acceptable
    std::int8_t PressStatementPosNotAcceptableTriggered = 0;
    // the statement that the staff is strong was made this season
    bool PressStatementStaffStrongTriggeredThisSeason = false;
    int PressStatementSquadBeliefTriggered = 0;         // week of the last statement of belief in the squad
    std::int8_t OverdraftWarningsTriggered = 0;         // overdraft warnings given
    bool PointsDeductionPending = false;                // a points deduction waits to be applied
    std::int8_t OverdraftDefaultStatus = 0;             // overdraft default stage, 0 none to 3 in administration
    bool FanFundraiserUsedThisSeasonThisSeason = false; // the supporters' fundraiser was used this season
    int DaysWithoutKeyStaff = 0;                        // days the club has lacked key staff
    std::int8_t MonthFinalODWarningTriggered = 0;       // month of the final overdraft warning
    int StadiumConstructionInstalmentsAmount = 0;       // instalment of a financed stadium construction
    int StadiumConstructionPaymentDaysRemaining = 0;    // days of instalments left (30 per financed month)
    std::int8_t awayKitStyle = 0;                       // away kit style of the user's club
    std::string awayKitColor1;                          // away kit colour 1
    std::string awayKitColor2;                          // away kit colour 2
    std::string awayKitColor3;                          // away kit colour 3
    int clubRepBoostDaysRemaining = 0;                  // days left of the club reputation boost
    int ticketDemandBoostDaysRemaining = 0;             // days left of the ticket-sales boost
    std::vector<int> playersGivenGrowthBoost;           // players given the growth boost
    int FineClubMessagesTriggered = 0;                  // bit set: bit k set when fine message k has been sent
    // preparation for the next opponent, by DiaryManager::TacticalArea; 1 is neutral
    std::array<float, DiaryManager::kTacticalAreas> nextOppTacticalEffectiveness{};
    ConstructionType
        pendingConstructionRequest{}; // ConstructionType the user asked the board to build (stadium 0 to scouting 7)
    // players who completed a retraining this season (one retraining per player and season)
    std::vector<int> playersTrainedThisSeason;
    std::vector<int> playersComplainedAboutPlayTimeThisSeason; // players who complained about playing time this season
    bool fullScoutReportPurchased = false;                     // the full scout report on the next opponent was bought
    std::vector<int> playersUsedInPressConfPlInj1;             // players already asked about, as injured or as scholars
    std::vector<int> lastPreMatchQuestions;    // before his last four matches, the newest first; 0 for none
    std::vector<int> lastMatchLineup;          // player IDs of the user's last line-up
    std::int8_t PostMatchFansBooTriggered = 0; // week the fans last booed after a match
    std::int8_t nextMatchReferee = 0;          // index of the next match's referee
    std::int16_t pendingScoutReport = -1;      // club ID of the opponent whose scout report is on order
    bool managerTookTodaysTraining = false;    // the user took today's training session
    // players in the 30-day cooldown after specialist training with the user
    OrderedMap<int, std::int16_t> playerSpecialistManagerTrainingCoolDowns;
    std::array<std::int8_t, 12>
        // treatments run today, indexed by TreatmentCenterPanel.TreatmentType (SportsMassage 0 to AlterGTreadmill 11)
        treatmentsRunToday{};
    std::int16_t lastBudgetBoost = -1;           // day index on which the last cycle of 4 budget boosts was completed
    std::int8_t budgetBoostsUsed = 0;            // budget boosts used in the current cycle (0 to 3)
    bool usualTacticsAreNewer = false;           // than those of his last match: the next one begins with them
    bool lineUpWasOwnChoice = false;             // the last line-up was picked by hand: the next match begins with it
    std::array<std::uint8_t, 2> reservedBytes{}; // without meaning, written back as they were read
    std::vector<SponorshipOffer> sponsorshipOffers; // open sponsorship offers
    std::array<int, 8>
        sponsorshipOffersRemaining{}; // offers still to come, one per SponsorshipType (Shirt 0 to NamingRights 7)
    OrderedMap<int, float> monthlyPlayerGrowth; // growth of each player in the current month
    bool lastYearsGateRecieptsExceeded = false; // this season's gate receipts have passed last season's (message given)
    bool lastYearsRevenuesExceeded = false;     // the same for revenues
    bool lastYearsCompetitionIncomeExceeded = false; // the same for competition income
    bool lastYearsCommercialSalesExceeded = false;   // the same for commercial sales
    std::int16_t daysRemainingUntilBadgeUpgrade = 0; // days left of the coaching-badge training
    std::vector<std::int8_t>
        matchHistory; // results of the user's last matches, oldest first, at most 10: 1 win, 0 draw, -1 loss
    std::int8_t currentStreak = 0;                    // result of the current run of equal results
    int streakLength = 0;                             // matches in that run after its first
    bool managerHandledMatchTreatment = false;        // the manager handled the post-match treatment
    bool freeBadgeUpgradeOfferedForPromotion = false; // the free badge upgrade for a promotion was offered

    // Only while the game runs.
    int ShowNewSigningPlayerID = 0;
    int ShowNewRecruitStaffID = 0;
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
    /// Before one of his last four matches.
    bool WasAskedLately(PreConferenceType preMatchQuestion) const;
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
