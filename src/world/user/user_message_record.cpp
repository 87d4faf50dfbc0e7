#include "finance/sponsorship_offer.h"
#include "messages/newspaper_data.h"
#include "messages/ticker_tape_list.h"
#include "squad/squad_controller.h"
#include "world/records/json_archive.h"
#include "world/user/user_message_data.h"

template <class Archive>
void UserMessageData::Fields(Archive& io)
{
    const auto id = [&io](int& person) { FIELD(Int32, person); };

    FIELD(SignedByte, ConfidenceInManagerQuestioned);
    FIELD(SignedByte, LastBoardActionOnManager);
    FIELD(Bool, ManagerHiredMidSeason);
    FIELD(Bool, ManagerRequestedSupport);
    FIELD(SignedByte, LastSquadMoraleMessage);
    FIELD(SignedByte, BudgetChangedRequested);
    FIELD(Int32, NumberWageBudgetRequests);
    FIELD(SignedByte, LastManagerStaffCheck);
    FIELD(Int32, PendingPreMatchQuestion);
    FIELD(Int32, PendingPreMatchParam);
    FIELD_EACH(SignedByte, weekLastRestrictedPreMatchQuestionsShown);
    FIELD_EACH(SignedByte, weekLastRestrictedHeadlineShown);
    FIELD(Int16List, newspaperData, [&](NewspaperData& headline) { headline.Fields(io); });
    FIELD(Bool, RelegationFearsAdmitted);
    FIELD(Int32, GamesTicketWhereDemandExceededAvailability);
    FIELD(Bool, ManagerPerformancePraised);
    FIELD(Bool, ManagerImprovementDemanded);
    FIELD(Int32, BillionaireInvestmentsThisSeason);
    FIELD(Int32, LuxuryRetreatsThisSeason);
    FIELD(Int32, SquadMoraleCampsThisSeason);
    FIELD(Int32, FitnessCampsThisSeason);
    FIELD(Int32, SquadRehabilitationsThisSeason);
    FIELD(Int32, ManagerAwayTripsThisSeason);
    FIELD(Bool, ManagerQuitThreatInterferenceIssued);
    FIELD(Int32, SquadRatingAtStartOfTransferWindow);
    FIELD(Bool, BoardTakenOver);
    FIELD(Byte, PendingPhoneCall);
    FIELD(Bool, PromotedAssistantManagerToManager);
    FIELD(Int32, DaysOverTransferBudget);
    FIELD(Int32, GlobalInvestmentsThisSeason);
    FIELD(Int32, MillionaireInvestmentsThisSeason);
    FIELD(Bool, FirstTeamPlayersApprovedForNextU23Match);
    FIELD(Int16List, PlayersApprovedForNextU23Match, [&](int& id) { FIELD(Int16, id); });
    FIELD(Int16List, staffTalkedOutOfRetirement, id);
    FIELD(Int16List, playersTalkedOutOfRetirement, id);
    FIELD(SignedByte, NumManagerBackings);
    FIELD(SignedByte, ManagerMentalityBeforeForceChange);
    FIELD(SignedByte, ManagerTacticBeforeForceChange);
    FIELD(SignedByte, ManagerShootingTacticBeforeForceChange);
    FIELD(SignedByte, ManagerFinal3rdTacticBeforeForceChange);
    FIELD(SignedByte, ManagerExploitTacticBeforeForceChange);
    FIELD(Byte, ManagerPreferredFormationBeforeForceChange);
    FIELD(Byte, ManagerPreferredPlaystyleBeforeForceChange);
    FIELD(SignedByte, MatchesRemainingForManagersForcedChange);
    FIELD(SignedByte, MatchesRemainingForSetTarget);
    FIELD(SignedByte, SetTargetDifficulty);
    FIELD(Real, PtsPerGameSetTarget);
    FIELD(Bool, VoteOfConfidenceInManagerThisSeason);
    FIELD(Byte, OverrideSelectionPref);
    FIELD(SignedByte, WeekSuggestTacticsUsed);
    FIELD(Bool, TalkToBoardManagerBacked);
    FIELD(Bool, TalkToBoardDirectorBacked);
    FIELD(SignedByte, BoardWageCapIncreasesThisSeason);
    FIELD(SignedByte, ManagerDemandImprovementWeek);
    if (io.Has(5))
    {
        FIELD(SignedByte, ManagerPraisedPerformanceWeek);
        FIELD(SignedByte, ManagerEncourageWeek);
    }
    FIELD(SignedByte, ManagerQuestionDisciplineWeek);
    FIELD(Int32, TransferOffersMadeToday);
    FIELD(Int32, NamePacksDownloaded);
    FIELD(Int32, UserSetClubCaptain);
    FIELD(Int32, UserSetClubPenaltyTaker);
    FIELD(Int32, UserSetClubFreeKickTaker);
    FIELD(Int32, UserSetClubCornerLeftTaker);
    FIELD(Int32, UserSetClubCornerRightTaker);
    FIELD(Int16List, PlayerPsychologyBoostsThisSeason, id);
    FIELD(SignedByte, PressStatementTargetsWillBeHitTriggered);
    FIELD(SignedByte, PressStatementManagerDoingGoodTriggered);
    FIELD(SignedByte, PressStatementPosNotAcceptableTriggered);
    FIELD(Bool, PressStatementStaffStrongTriggeredThisSeason);
    FIELD(Int32, PressStatementSquadBeliefTriggered);
    FIELD(SignedByte, OverdraftWarningsTriggered);
    FIELD(Bool, PointsDeductionPending);
    FIELD(SignedByte, OverdraftDefaultStatus);
    FIELD(Bool, FanFundraiserUsedThisSeasonThisSeason);
    FIELD(Int32, DaysWithoutKeyStaff);
    FIELD(SignedByte, MonthFinalODWarningTriggered);
    FIELD(Int32, StadiumConstructionInstalmentsAmount);
    FIELD(Int32, StadiumConstructionPaymentDaysRemaining);
    FIELD(SignedByte, awayKitStyle);
    FIELD(Text, awayKitColor1);
    FIELD(Text, awayKitColor2);
    FIELD(Text, awayKitColor3);
    FIELD(Int32, clubRepBoostDaysRemaining);
    FIELD(Int32, ticketDemandBoostDaysRemaining);
    FIELD(Int16List, playersGivenGrowthBoost, id);
    FIELD(Int32, FineClubMessagesTriggered);
    FIELD_EACH(Real, nextOppTacticalEffectiveness);
    FIELD(Byte, pendingConstructionRequest);
    FIELD(Int16List, playersTrainedThisSeason, id);
    FIELD(Int16List, playersComplainedAboutPlayTimeThisSeason, id);
    FIELD(Bool, fullScoutReportPurchased);
    FIELD(Int16List, playersUsedInPressConfPlInj1, id);
    if (std::vector<int> lastPreMatchQuestions; !io.Has(12))
        FIELD(Int16List, lastPreMatchQuestions, id);
    FIELD(Int16List, lastMatchLineup, id);
    FIELD(SignedByte, PostMatchFansBooTriggered);
    FIELD(SignedByte, nextMatchReferee);
    FIELD(Int16, pendingScoutReport);
    FIELD(Bool, managerTookTodaysTraining);
    FIELD(ByteList, playerSpecialistManagerTrainingCoolDowns, [&](auto& entry) {
        FIELD(Int16, entry.first);
        FIELD(Int16, entry.second);
    });
    FIELD_EACH(SignedByte, treatmentsRunToday);
    FIELD_EACH(SignedByte, TickerTapeList::lastRestrictedWeekShown);
    FIELD(Int16, lastBudgetBoost);
    FIELD(SignedByte, budgetBoostsUsed);
    if (!io.Has(11)) // once the next side and its tactics hung on the last ones
    {
        bool usualTacticsAreNewer = false, lineUpWasOwnChoice = false;
        int lastMatchStandIns = 0;
        FIELD(Bool, usualTacticsAreNewer);
        FIELD(Bool, lineUpWasOwnChoice);
        FIELD(Int16, lastMatchStandIns);
    }
    FIELD(Int16List, sponsorshipOffers, [&](SponsorshipOffer& offer) { offer.Fields(io); });
    FIELD_EACH(Int32, sponsorshipOffersRemaining);
    FIELD(ByteList, monthlyPlayerGrowth, [&](auto& entry) {
        FIELD(Int16, entry.first);
        FIELD(Real, entry.second);
    });
    FIELD(Bool, lastYearsGateReceiptsExceeded);
    FIELD(Bool, lastYearsRevenuesExceeded);
    FIELD(Bool, lastYearsCompetitionIncomeExceeded);
    FIELD(Bool, lastYearsCommercialSalesExceeded);
    FIELD(Int16, daysRemainingUntilBadgeUpgrade);
    FIELD(Int16List, matchHistory, [&](std::int8_t& result) { FIELD(SignedByte, result); });
    FIELD(SignedByte, currentStreak);
    FIELD(Int32, streakLength);
    FIELD(Bool, managerHandledMatchTreatment);
    FIELD(Bool, freeBadgeUpgradeOfferedForPromotion);
    if (std::vector<int> ownStarters; io.Has(8) && !io.Has(11))
        FIELD(Int16List, ownStarters, id);
    if (io.Has(9))
        FIELD(Int16List, clubsTurnedDown, [&](auto& refusal) {
            FIELD(Int32, refusal.first);
            FIELD(Int32, refusal.second);
        });
    if (io.Has(10))
        FIELD(Bool, isSelectionPrefForOneMatch);
    if (io.Has(14))
    {
        FIELD(Int32, ShowNewSigningPlayerID);
        FIELD(Int32, ShowNewRecruitStaffID);
    }
}
USER_FIELDS(UserMessageData);
