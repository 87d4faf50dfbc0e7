#include "messages/ticker_tape_list.h"
#include "squad/squad_controller.h"
#include "world/records/json_archive.h"
#include "world/user/user_message_data.h"

template <class Archive>
void UserMessageData::Fields(Archive& io)
{
    const auto id = [&io](int& person) { io.Int32(person); };

    io.SignedByte(ConfidenceInManagerQuestioned);
    io.SignedByte(LastBoardActionOnManager);
    io.Bool(ManagerHiredMidSeason);
    io.Bool(ManagerRequestedSupport);
    io.SignedByte(LastSquadMoraleMessage);
    io.SignedByte(BudgetChangedRequested);
    io.Int32(NumberWageBudgetRequests);
    io.SignedByte(LastManagerStaffCheck);
    io.Int32(PendingPreMatchQuestion);
    io.Int32(PendingPreMatchParam);
    for (std::int8_t& week : weekLastRestrictedPreMatchQuestionsShown)
        io.SignedByte(week);
    for (std::int8_t& week : weekLastRestrictedHeadlineShown)
        io.SignedByte(week);
    io.Int16List(newspaperData, [&](NewspaperData& headline) { headline.Fields(io); });
    io.Bool(RelegationFearsAdmitted);
    io.Int32(GamesTicketWhereDemandExceededAvailability);
    io.Bool(ManagerPerformancePraised);
    io.Bool(ManagerImprovementDemanded);
    io.Int32(BillionaireInvestmentsThisSeason);
    io.Int32(LuxuryRetreatsThisSeason);
    io.Int32(SquadMoraleCampsThisSeason);
    io.Int32(FitnessCampsThisSeason);
    io.Int32(SquadRehabilitationsThisSeason);
    io.Int32(ManagerAwayTripsThisSeason);
    io.Bool(ManagerQuitThreatInterferenceIssued);
    io.Int32(SquadRatingAtStartOfTransferWindow);
    io.Bool(BoardTakenOver);
    io.Byte(PendingPhoneCall);
    io.Bool(PromotedAssistantManagerToManager);
    io.Int32(DaysOverTransferBudget);
    io.Int32(GlobalInvestmentsThisSeason);
    io.Int32(MillionaireInvestmentsThisSeason);
    io.Bool(FirstTeamPlayersApprovedForNextU23Match);
    io.Int16List(PlayersApprovedForNextU23Match, [&](int& id) { io.Int16(id); });
    io.Int16List(staffTalkedOutOfRetirement, id);
    io.Int16List(playersTalkedOutOfRetirement, id);
    io.SignedByte(NumManagerBackings);
    io.SignedByte(ManagerMentalityBeforeForceChange);
    io.SignedByte(ManagerTacticBeforeForceChange);
    io.SignedByte(ManagerShootingTacticBeforeForceChange);
    io.SignedByte(ManagerFinal3rdTacticBeforeForceChange);
    io.SignedByte(ManagerExploitTacticBeforeForceChange);
    io.Byte(ManagerPreferredFormationBeforeForceChange);
    io.Byte(ManagerPreferredPlaystyleBeforeForceChange);
    io.SignedByte(MatchesRemainingForManagersForcedChange);
    io.SignedByte(MatchesRemainingForSetTarget);
    io.SignedByte(SetTargetDifficulty);
    io.Real(PtsPerGameSetTarget);
    io.Bool(VoteOfConfidenceInManagerThisSeason);
    io.Byte(OverrideSelectionPref);
    io.SignedByte(WeekSuggestTacticsUsed);
    io.Bool(TalkToBoardManagerBacked);
    io.Bool(TalkToBoardDirectorBacked);
    io.SignedByte(BoardWageCapIncreasesThisSeason);
    io.SignedByte(ManagerDemandImprovementWeek);
    if (io.Has(5))
    {
        io.SignedByte(ManagerPraisedPerformanceWeek);
        io.SignedByte(ManagerEncourageWeek);
    }
    io.SignedByte(ManagerQuestionDisciplineWeek);
    io.Int32(TransferOffersMadeToday);
    io.Int32(NamePacksDownloaded);
    io.Int32(UserSetClubCaptain);
    io.Int32(UserSetClubPenaltyTaker);
    io.Int32(UserSetClubFreeKickTaker);
    io.Int32(UserSetClubCornerLeftTaker);
    io.Int32(UserSetClubCornerRightTaker);
    io.Int16List(PlayerPsychologyBoostsThisSeason, id);
    io.SignedByte(PressStatementTargetsWillBeHitTriggered);
    io.SignedByte(PressStatementManagerDoingGoodTriggered);
    io.SignedByte(PressStatementPosNotAcceptableTriggered);
    io.Bool(PressStatementStaffStrongTriggeredThisSeason);
    io.Int32(PressStatementSquadBeliefTriggered);
    io.SignedByte(OverdraftWarningsTriggered);
    io.Bool(PointsDeductionPending);
    io.SignedByte(OverdraftDefaultStatus);
    io.Bool(FanFundraiserUsedThisSeasonThisSeason);
    io.Int32(DaysWithoutKeyStaff);
    io.SignedByte(MonthFinalODWarningTriggered);
    io.Int32(StadiumConstructionInstalmentsAmount);
    io.Int32(StadiumConstructionPaymentDaysRemaining);
    io.SignedByte(awayKitStyle);
    io.Text(awayKitColor1);
    io.Text(awayKitColor2);
    io.Text(awayKitColor3);
    io.Int32(clubRepBoostDaysRemaining);
    io.Int32(ticketDemandBoostDaysRemaining);
    io.Int16List(playersGivenGrowthBoost, id);
    io.Int32(FineClubMessagesTriggered);
    for (float& effectiveness : nextOppTacticalEffectiveness)
        io.Real(effectiveness);
    io.Byte(pendingConstructionRequest);
    io.Int16List(playersTrainedThisSeason, id);
    io.Int16List(playersComplainedAboutPlayTimeThisSeason, id);
    io.Bool(fullScoutReportPurchased);
    io.Int16List(playersUsedInPressConfPlInj1, id);
    io.Int16List(lastPreMatchQuestions, id);
    io.Int16List(lastMatchLineup, id);
    io.SignedByte(PostMatchFansBooTriggered);
    io.SignedByte(nextMatchReferee);
    io.Int16(pendingScoutReport);
    io.Bool(managerTookTodaysTraining);
    io.ByteList(playerSpecialistManagerTrainingCoolDowns, [&](auto& entry) {
        io.Int16(entry.first);
        io.Int16(entry.second);
    });
    for (std::int8_t& week : treatmentsRunToday)
        io.SignedByte(week);
    for (std::int8_t& week : TickerTapeList::lastRestrictedWeekShown)
        io.SignedByte(week);
    io.Int16(lastBudgetBoost);
    io.SignedByte(budgetBoostsUsed);
    io.Bool(usualTacticsAreNewer);
    io.Bool(lineUpWasOwnChoice);
    io.Int16(lastMatchStandIns);
    io.Int16List(sponsorshipOffers, [&](SponsorshipOffer& offer) { offer.Fields(io); });
    for (int& offers : sponsorshipOffersRemaining)
        io.Int32(offers);
    io.ByteList(monthlyPlayerGrowth, [&](auto& entry) {
        io.Int16(entry.first);
        io.Real(entry.second);
    });
    io.Bool(lastYearsGateReceiptsExceeded);
    io.Bool(lastYearsRevenuesExceeded);
    io.Bool(lastYearsCompetitionIncomeExceeded);
    io.Bool(lastYearsCommercialSalesExceeded);
    io.Int16(daysRemainingUntilBadgeUpgrade);
    io.Int16List(matchHistory, [&](std::int8_t& result) { io.SignedByte(result); });
    io.SignedByte(currentStreak);
    io.Int32(streakLength);
    io.Bool(managerHandledMatchTreatment);
    io.Bool(freeBadgeUpgradeOfferedForPromotion);
    if (io.Has(8))
        io.Int16List(ownStarters, id);
    if (io.Has(9))
        io.Int16List(clubsTurnedDown, [&](auto& refusal) {
            io.Int32(refusal.first);
            io.Int32(refusal.second);
        });
    if (io.Has(10))
        io.Bool(isSelectionPrefForOneMatch);
}
USER_FIELDS(UserMessageData);
