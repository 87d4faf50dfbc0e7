#include "career/job_manager.h"
#include "finance/sponsorship_offer.h"
#include "messages/newspaper.h"
#include "messages/newspaper_data.h"
#include "messages/newspaper_headline.h"
#include "messages/press_question.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/morale_manager.h"
#include "squad/morale/user_morale_data.h"
#include "squad/squad_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <numeric>

namespace
{
constexpr int kNever = -1;

template <class Topic>
struct Restricted
{
    Topic topic;
    int weeks; // until it may come up again
};

// In the order of the weeks that the record keeps for them.
constexpr Restricted<PreConferenceType> kRestrictedQuestions[] = {
    {PreConferenceType::LowPlayerMorale1, 4},
    {PreConferenceType::LowPlayerMorale2, 4},
    {PreConferenceType::BoardConfInManager2, 4},
    {PreConferenceType::BoardConfInManager1, 4},
    {PreConferenceType::FansConfInYou, 4},
    {PreConferenceType::BoardConf, 4},
    {PreConferenceType::FansConfInManager1, 4},
    {PreConferenceType::FansConfInManager2, 4},
    {PreConferenceType::ManagerMorale, 6},
    {PreConferenceType::PressConfTeamLostLast, 4},
    {PreConferenceType::PressConfTeamPoorLastFew, 9},
    {PreConferenceType::PressConfTeamGoodLastFew, 4},
    {PreConferenceType::PressConfOwnerQ1, 9},
    {PreConferenceType::PressConfOwnerAdminQ, 9},
    {PreConferenceType::PressConfAcadPlinTeam, 4},
    {PreConferenceType::PressConfAcadPlinSquad, 9},
    {PreConferenceType::PressConfAcadPlinTeamTopPot, 4},
    {PreConferenceType::PressConfPlayerInTeamFormPoor, 9},
    {PreConferenceType::PressConfPlayerInTeamPoorLastGame, 4},
    {PreConferenceType::PressConfInjGen, 9},
    {PreConferenceType::PressConfPlayerNotInTeam, 4},
    {PreConferenceType::PressConfPlayerNotInSquad, 4},
    {PreConferenceType::PressConfPlInj1, 9},
    {PreConferenceType::PressConfCongestion, 4},
};
constexpr Restricted<NewsPaperHeadline> kRestrictedHeadlines[] = {
    {NewsPaperHeadline::ManagerBemoansInjuries, 4},
    {NewsPaperHeadline::FansBooManager, 4},
    {NewsPaperHeadline::FansUnhappyWithTicketAvailability, 17},
    {NewsPaperHeadline::BoringFootball, 9},
    {NewsPaperHeadline::PoorStyleNotPassing, 9},
    {NewsPaperHeadline::PoorStyleNotLongBallDirect, 9},
    {NewsPaperHeadline::FansWantYouSacked, 5},
    {NewsPaperHeadline::CriticisesTeammates, 8},
};

// Saves hold a week for each. A longer table needs a longer array, and a way for old saves.
static_assert(std::size(kRestrictedQuestions) ==
              std::tuple_size<decltype(UserMessageData::weekLastRestrictedPreMatchQuestionsShown)>());
static_assert(std::size(kRestrictedHeadlines) ==
              std::tuple_size<decltype(UserMessageData::weekLastRestrictedHeadlineShown)>());

/// The place of a restricted topic in its table; none for what may come up at any time.
template <class Topic, std::size_t count>
std::optional<std::size_t> PlaceOf(const Restricted<Topic> (&table)[count], Topic topic)
{
    const auto* found = std::ranges::find(table, topic, &Restricted<Topic>::topic);
    return found == std::end(table) ? std::nullopt : std::optional(static_cast<std::size_t>(found - table));
}

bool IsDue(int lastWeek, int delay) { return lastWeek == kNever || DateManager::GetWeek() >= lastWeek + delay; }

template <class... Fields>
void Clear(Fields&... fields)
{
    ((fields = {}), ...);
}

/// What was said, promised and given counts neither in a new season nor at a new club.
void ForgetSeason(UserMessageData& state)
{
    Clear(state.NumberWageBudgetRequests, state.RelegationFearsAdmitted, state.ManagerPerformancePraised,
          state.ManagerImprovementDemanded, state.NumManagerBackings, state.VoteOfConfidenceInManagerThisSeason,
          state.TalkToBoardManagerBacked, state.TalkToBoardDirectorBacked, state.BoardWageCapIncreasesThisSeason,
          state.ManagerDemandImprovementWeek, state.ManagerPraisedPerformanceWeek, state.ManagerEncourageWeek,
          state.ManagerQuestionDisciplineWeek, state.FanFundraiserUsedThisSeasonThisSeason);
    Clear(state.PressStatementTargetsWillBeHitTriggered, state.PressStatementManagerDoingGoodTriggered,
          state.PressStatementPosNotAcceptableTriggered, state.PressStatementStaffStrongTriggeredThisSeason,
          state.PressStatementSquadBeliefTriggered);
    Clear(state.PlayerPsychologyBoostsThisSeason, state.playersTrainedThisSeason,
          state.playersComplainedAboutPlayTimeThisSeason, state.playersUsedInPressConfPlInj1, state.lastMatchLineup);
    Clear(state.ConfidenceInManagerQuestioned, state.LastBoardActionOnManager, state.ManagerHiredMidSeason,
          state.ManagerRequestedSupport, state.LastSquadMoraleMessage);
    Clear(state.BudgetChangedRequested, state.LastManagerStaffCheck, state.ManagerQuitThreatInterferenceIssued,
          state.GlobalInvestmentsThisSeason, state.MillionaireInvestmentsThisSeason,
          state.BillionaireInvestmentsThisSeason, state.LuxuryRetreatsThisSeason, state.SquadMoraleCampsThisSeason,
          state.FitnessCampsThisSeason, state.SquadRehabilitationsThisSeason, state.ManagerAwayTripsThisSeason);
    Clear(state.GamesTicketWhereDemandExceededAvailability, state.lastYearsGateReceiptsExceeded,
          state.lastYearsRevenuesExceeded, state.lastYearsCompetitionIncomeExceeded,
          state.lastYearsCommercialSalesExceeded);
    state.WeekSuggestTacticsUsed = kNever;
    state.OverrideSelectionPref = SelectionPreference::None;
    User().hittingTargetBonus = 0;
}

/// What is under way ends with the season, and also when only the user's role changes.
void DropPendingMatters(UserMessageData& state)
{
    Clear(state.PendingPreMatchQuestion, state.PostMatchFansBooTriggered, state.budgetBoostsUsed);
    state.pendingScoutReport = state.lastBudgetBoost = -1;
    state.nextOppTacticalEffectiveness.fill(1);
    state.ClearRestrictedPreMatchQuestions();
    state.ClearRestrictedHeadlines();
}

int WeeksLeft(int days) { return (std::max(days, 0) + 6) / 7; }
}

void UserMessageData::PrepareNewSeason()
{
    ForgetSeason(*this);
    DropPendingMatters(*this);
    TickerTapeList::ClearRestrictedMessages();
}

void UserMessageData::NewClub(bool changedRoleInSameClub)
{
    DropPendingMatters(*this);
    Clear(OverdraftWarningsTriggered, PointsDeductionPending, OverdraftDefaultStatus, MonthFinalODWarningTriggered,
          fullScoutReportPurchased, playerSpecialistManagerTrainingCoolDowns, monthlyPlayerGrowth);
    pendingConstructionRequest = ConstructionType::max;
    ResetMatchHistory();
    if (changedRoleInSameClub)
        return;

    ForgetSeason(*this);
    Clear(BoardTakenOver, MatchesRemainingForManagersForcedChange, MatchesRemainingForSetTarget,
          PromotedAssistantManagerToManager, ShowNewSigningPlayerID, TransferOffersMadeToday,
          StadiumConstructionInstalmentsAmount, StadiumConstructionPaymentDaysRemaining, DaysWithoutKeyStaff,
          clubRepBoostDaysRemaining, ticketDemandBoostDaysRemaining, FineClubMessagesTriggered,
          freeBadgeUpgradeOfferedForPromotion, staffTalkedOutOfRetirement, playersTalkedOutOfRetirement,
          playersGivenGrowthBoost, sponsorshipOffers, sponsorshipOffersRemaining, DaysOverTransferBudget,
          PlayersApprovedForNextU23Match, clubsTurnedDown);
    ShowNewRecruitStaffID = std::min(ShowNewRecruitStaffID, 0);
    UserSetClubCaptain = UserSetClubPenaltyTaker = UserSetClubFreeKickTaker = -1;
    UserSetClubCornerLeftTaker = UserSetClubCornerRightTaker = -1;

    if (const Club* club = MyClub())
    {
        Clear(awayKitStyle, awayKitColor1, awayKitColor2, awayKitColor3); // the club then gives its usual one
        int style = 0;
        club->GetAwayKit(style, awayKitColor1, awayKitColor2, awayKitColor3);
        awayKitStyle = static_cast<std::int8_t>(style);
    }
}

void UserMessageData::ResetMatchHistory() { Clear(matchHistory, currentStreak, streakLength); }
void UserMessageData::ClearRestrictedPreMatchQuestions() { weekLastRestrictedPreMatchQuestionsShown.fill(kNever); }
void UserMessageData::ClearRestrictedHeadlines() { weekLastRestrictedHeadlineShown.fill(kNever); }

void UserMessageData::DailyUpdate()
{
    clubRepBoostDaysRemaining = std::max(clubRepBoostDaysRemaining - 1, 0);
    ticketDemandBoostDaysRemaining = std::max(ticketDemandBoostDaysRemaining - 1, 0);
    for (const int player : playerSpecialistManagerTrainingCoolDowns.Keys())
        if (--playerSpecialistManagerTrainingCoolDowns[player] == 0)
            playerSpecialistManagerTrainingCoolDowns.Remove(player);
    treatmentsRunToday.fill(0);
    if (daysRemainingUntilBadgeUpgrade > 0 && --daysRemainingUntilBadgeUpgrade == 0)
        UserTrainingFinished(false);
}

void UserMessageData::PreMatchQuestionTriggered(PreConferenceType preMatchQuestion)
{
    if (const auto place = PlaceOf(kRestrictedQuestions, preMatchQuestion))
        weekLastRestrictedPreMatchQuestionsShown[*place] = static_cast<std::int8_t>(DateManager::GetWeek());
}

void UserMessageData::HeadlineTriggered(NewsPaperHeadline headline)
{
    if (const auto place = PlaceOf(kRestrictedHeadlines, headline))
        weekLastRestrictedHeadlineShown[*place] = static_cast<std::int8_t>(DateManager::GetWeek());
}

bool UserMessageData::CanAskPreMatchQuestion(PreConferenceType preMatchQuestion) const
{
    const auto place = PlaceOf(kRestrictedQuestions, preMatchQuestion);
    return !place || IsDue(weekLastRestrictedPreMatchQuestionsShown[*place], kRestrictedQuestions[*place].weeks);
}

bool UserMessageData::CanTriggerHeadline(NewsPaperHeadline headline) const
{
    const auto place = PlaceOf(kRestrictedHeadlines, headline);
    return !place || (!Newspaper::IsNewspaperHeadlinePending(headline) &&
                      IsDue(weekLastRestrictedHeadlineShown[*place], kRestrictedHeadlines[*place].weeks));
}

void UserMessageData::UpdateMatchHistory(int result)
{
    matchHistory.push_back(static_cast<std::int8_t>(result));
    if (GetMatchHistoryLength() > maxMatchHistoryLength)
        matchHistory.erase(matchHistory.begin());
    streakLength = result == currentStreak ? streakLength + 1 : 0;
    currentStreak = static_cast<std::int8_t>(result);
}

void UserMessageData::GetCurrentStreak(int& streakResult, int& length) const
{
    streakResult = currentStreak;
    length = streakLength;
}

/// -1 when fewer matches are remembered.
int UserMessageData::GetPointsFromLastFewFixtures(int matches) const
{
    if (matches < 1)
        return 0;
    if (matches > GetMatchHistoryLength())
        return -1;
    return std::accumulate(matchHistory.end() - matches, matchHistory.end(), 0,
                           [](int points, int result) { return points + PointsFor(result); });
}

float UserMessageData::GetPointsPerGameFromHistory(int fromMatches) const
{
    const int matches = std::min(fromMatches, GetMatchHistoryLength());
    return matches < 1 ? 0 : static_cast<float>(GetPointsFromLastFewFixtures(matches)) / matches;
}

void UserMessageData::PlayerStartsSpecialistManagerTraining(Player* player)
{
    playerSpecialistManagerTrainingCoolDowns[player->_pID] = numSpecialistTrainingCooldownDays;
}

bool UserMessageData::CanPlayerCompleteSpecialistManagerTraining(const Player* player) const
{
    return !playerSpecialistManagerTrainingCoolDowns.Contains(player->_pID);
}

void UserMessageData::AddToMonthlyPlayerGrowth(int playerID, float growthAmount)
{
    monthlyPlayerGrowth[playerID] += growthAmount;
}

void UserMessageData::ResetMonthlyPlayerGrowth(int playerID) { monthlyPlayerGrowth.Remove(playerID); }

bool UserMessageData::HasPlayerHadPsychologyBoostsThisSeason(int playerID) const
{
    return std::ranges::find(PlayerPsychologyBoostsThisSeason, playerID) != PlayerPsychologyBoostsThisSeason.end();
}

void UserMessageData::OnPlayerLeavesClub(Player* player)
{
    const int playerID = player->_pID;
    for (int* job : {&UserSetClubCaptain, &UserSetClubPenaltyTaker, &UserSetClubFreeKickTaker,
                     &UserSetClubCornerLeftTaker, &UserSetClubCornerRightTaker})
        if (*job == playerID)
            *job = -1;
    std::erase(playersGivenGrowthBoost, playerID);
    playerSpecialistManagerTrainingCoolDowns.Remove(playerID);
    monthlyPlayerGrowth.Remove(playerID);
}

/// Both boosts fade week by week.
float UserMessageData::GetClubRepBoostPoints() const { return WeeksLeft(clubRepBoostDaysRemaining) * 0.5f; }
float UserMessageData::GetTicketSalesBoostMultiplier() const
{
    return 1 + WeeksLeft(ticketDemandBoostDaysRemaining) * 0.01f;
}

void UserMessageData::UserTrainingFinished(bool expedited)
{
    daysRemainingUntilBadgeUpgrade = 0;
    User().UpgradeToLevel(User().currentBadge + 1);
    JobManager::ClearJobs(); // better clubs may want him now
    JobManager::GenerateVacancies();

    constexpr float kBoardsPride = 20;
    const int delay = expedited ? -1 : 0;
    constexpr auto kMessage = TickerTapePanelType::UpgradeCoachingBadge1;
    Club* club = MyClub();
    if (!club)
        return TickerTapeList::NewMessage(User().currentAgent, kMessage, "", "ButtonOkay", delay);
    TickerTapeList::NewMessage(club, kMessage, "", "ButtonOkay", delay);
    MoraleManager::UpdateBoardConfidenceInYou(kBoardsPride);
}

/// On the football side, the stricter the board (for a coach, the sporting director), the more it must trust the user.
bool UserMessageData::WillClubLetPlayerManagerHandleTransaction() const
{
    const RUDUser& user = User();
    if (!IsFootballRole(user.userRole))
        return true;
    if (!MyClub())
        return false;
    const float confidence = user.userMoraleData.boardConfidenceInYou;
    return user.userRole == UserRole::Manager ? 1.25f * confidence >= 6 * MyClub()->_boardStyle + 15
                                              : confidence >= 6 * user.sportingDirectorStyle + 15;
}
