// The board welcomes the user, says what it wants, and how it thinks he is doing.

#include "messages/dialogues/table/row.h"

#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/random.h"
#include "finance/accounts/available_funds.h"
#include "finance/board/board_expectations.h"
#include "finance/finance_controller.h"
#include "goals/targets_controller.h"
#include "goals/weekly_targets_controller.h"
#include "match/tactics/suggested_tactics.h"
#include "messages/dialogues/manager_talks.h"
#include "messages/wordings.h"
#include "show/business.h"
#include "show/hub.h"
#include "squad/morale/morale_manager.h"
#include "transfers/deals/signing_forecast.h"
#include "transfers/profile/player_reports.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace dialogue
{
namespace
{
const char* Welcome(const Talk&)
{
    const UserRole role = User().userRole;
    Require(role != UserRole::Chairman);
    return role == UserRole::Director  ? "BoardWelcome"
           : role == UserRole::Manager ? "BoardWelcomeRoleManager"
                                       : "BoardWelcomeRoleHeadCoach";
}

/// Nobody starts afresh in his first week.
const char* HowSeasonBegins(const Talk&)
{
    constexpr int kFirstWeek = 7;
    return User().GetTimeInCurrentJob() <= kFirstWeek ? "BoardIntroNewcomer" : "BoardIntroShort";
}

const char* HowToPointToHints(const Talk&) { return User().GetTimeInCurrentJob() < 365 ? nullptr : "HintsLaterYears"; }

/// Nobody was brought up on a club that the user founded, or expects anything of it yet.
const char* HowToAskForStyle(const Talk&)
{
    return OurClub().IsCustomClub() ? "BoardSetPhilosophyForCustom" : "BoardSetPhilosophy";
}
const char* HowToNameStyle(const Talk&)
{
    return OurClub().IsCustomClub() ? "BoardIntroHeadCoachNewClub" : "BoardIntroHeadCoachPhilosophy";
}

Values OurName(const Talk&) { return {OurClub()._clubName}; }
Values OurStyle(const Talk&) { return {StyleText(static_cast<PlayStyle>(OurClub()._playingStyle))}; }
Values OurTarget(const Talk&) { return {Within(OurClub().GetExpectedFinishAsString())}; }
Values OurHealth(const Talk&)
{
    const FinanceController& accounts = *OurClub()._financeController;
    return {Within(accounts.GetFinancialHealthString(accounts.GetCurrentFinancialHealth()))};
}
Values UsersWage(const Talk&) { return {User().GetMonthlyWage()}; }

/// The slot may hold another target than when the board prepared its speech, a week before the new season.
std::string TargetOfSlot(const Talk& talk)
{
    if (talk.param1 < 0 || User().targets.GetTarget(talk.param1) == TargetsController::TargetType::LeagueTarget)
        return Utils::FormatSafely(engine::Terms::Get(Wordings::Of("BoardTargetSet", talk.wording)), OurTarget(talk));
    std::string target = User().targets.GetBoardTargetString(talk.param1);
    Require(!target.empty());
    return target;
}

/// The whole season's, as in letters and on the pages, whatever has been spent of it.
Values OurBudget(const Talk&)
{
    const FinanceController& accounts = *OurClub()._financeController;
    return {MoneyText(Money::Sum(accounts.GetTotalWageBudget(), accounts._transferBudget))};
}

/// An owner gets no letter on his budgets, so it's here that he hears what July will take of them.
std::string BudgetOfOwner(const Talk& talk)
{
    const std::string budget = Utils::FormatSafely(engine::Terms::Get("AdvisorBudgets"), OurBudget(talk));
    const int promised = PurchasesAhead().fees;
    const std::string ofThat = engine::Terms::Get("BudgetPurchasesAhead");
    return promised > 0 ? engine::Terms::Join(budget, Utils::StringFormat(ofThat, MoneyText(promised))) : budget;
}

Values OurShortage(const Talk&) { return {MoneyText(WagesBeyondBudgetsAt(OurClub()))}; }
const char* HowBudgetIsSet(const Talk&)
{
    return WagesBeyondBudgetsAt(OurClub()) > 0 ? "BoardBudgetsSetBelowWages" : "BoardBudgetsSet";
}

Values WhatIsLeft(const Talk& talk)
{
    return {engine::Terms::Get(User().userRole == UserRole::Coach ? "TargetsMidSeasonCoach"
                               : talk.param1 < 0                  ? "TargetsMidSeasonNoSurplus"
                                                                  : "TargetsMidSeasonSurplus")};
}

std::string TargetText(int expectedRank)
{
    const Club& club = OurClub();
    return Utils::GetExpectedFinishAsString(Club::GetExpectedFinish(expectedRank, club.GetTier(false), club._countryID),
                                            club._countryID);
}

std::vector<int> OwnersChoice()
{
    const Club& club = OurClub();
    return GetExpectedFinishOptions(club._expectedRank, club._countryID, club.GetTier(false));
}

Captions TargetsToChoose(const Talk&)
{
    Captions targets;
    for (const int rank : OwnersChoice())
        targets.push_back(TargetText(rank));
    return targets;
}

/// What has been raised since the budgets were drawn up, as by the supporters, comes on top of the new ones.
void ChooseTarget(Talk& talk)
{
    Club& club = OurClub();
    FinanceController& accounts = *club._financeController;
    club._expectedRank = static_cast<std::int8_t>(OwnersChoice().at(static_cast<std::size_t>(talk.button)));
    const int raised = Money::Less(accounts._transferBudget, accounts._initialTransferBudget);
    accounts.CalculateBudgets(BudgetsFor::RestOfSeason);
    Money::Add(accounts._transferBudget, raised);
}

Values LowerTargetAndBudget(const Talk&)
{
    const Club& club = OurClub();
    const FinanceController& accounts = *club._financeController;
    int wages = 0, transfers = 0;
    accounts.GetNewBudgetsIfTargetsLowered(wages, transfers); // at times more than now, as wages are worked out afresh
    return {Within(TargetText(GetRankOfHumblerTarget(club))), MoneyText(Money::Sum(wages, transfers)),
            MoneyText(Money::Sum(accounts._wageBudget, accounts._transferBudget))};
}

void AgreeTargets(Talk& talk) { Ask(talk.Speaker(), BoardTargetsAgreed, "", "ButtonOkay"); }
void Resign(Talk& talk) { LeaveClub(talk, false); }

// The first parameter is how often he has been at the door and come back.
void ObjectToTargets(Talk& talk)
{
    Ask(talk.Speaker(), BoardTargetNotHappy, "", "TargetsUnrealistic", std::max(talk.param1, 0));
}
void ThreatenToResign(Talk& talk)
{
    Ask(talk.Speaker(), BoardTargetsResign, "Back", "Resign", static_cast<int>(talk.panelType), talk.param1);
}
void ThinkAgain(Talk& talk) { Ask(talk.Speaker(), BoardBudgetsSet, "BtnNo", "BtnYes", talk.param2 + 1); }

Kind AnswerOnBudget(const Club& club, int returns)
{
    constexpr int kWearsThemDown = 2;

    if (club._financeController->GetCurrentFinancialHealth() > 3)
        return BoardTargetNotHappyBudget1;
    const int place = ManagerTalks::PlaceByWages(
        club, [](const FinanceController& accounts) { return accounts.GetTotalWageBudget(); });
    const bool isFirm = place > club._expectedRank + 4 || club._boardStyle == 5 || club._boardStyle == 3;
    if (!isFirm)
        return CouldBudgetsRise(club) ? BoardTargetNotHappyBudget4 : BoardTargetNotHappyBudget3;
    return returns < kWearsThemDown ? BoardTargetNotHappyBudget2 : BoardTargetNotHappyBudget3;
}

/// Only a patient board lowers its sights.
void Haggle(Talk& talk)
{
    const Club& club = OurClub();
    if (talk.pressed == "NotEnoughBudget")
        Ask(talk.Speaker(), AnswerOnBudget(club, talk.param1), "Resign", "AgreeToTargets", talk.param1);
    else if (club._boardStyle < 3 && !HasHumblestTarget(club))
        Ask(talk.Speaker(), BoardTargetNotHappyTargets2, "", "AgreeToTargets", talk.param1);
    else
        Ask(talk.Speaker(), BoardTargetNotHappyTargets1, "Resign", "AgreeToTargets", talk.param1);
}

void TakeBiggerBudget(Talk& talk)
{
    OurClub()._financeController->GiveAllBudgetBoost();
    AgreeTargets(talk);
}

void WeighLowerTarget(Talk& talk)
{
    if (talk.pressed == "Resign")
        return ThreatenToResign(talk);
    if (talk.pressed == "AgreeToNewTarget")
        OurClub()._financeController->AcceptAllBudgetDecreaseRequest();
    AgreeTargets(talk);
}

/// What the team plays now is marked when the user asks for a change himself: in a new job he has chosen nothing yet.
Captions Styles(const Talk& talk)
{
    const int played = talk.backBtnText == "KeepPlayingStyle" ? static_cast<int>(PlayerReports::UsersPlayStyle()) : 0;
    Captions styles;
    for (int style = 1; style < static_cast<int>(PlayStyle::max); ++style)
    {
        const std::string name = Utils::GetPlayingStyleString(style);
        styles.push_back(style == played ? Utils::StringFormat(engine::Terms::Get("StyleAsNow"), name) : name);
    }
    return styles;
}

void AdoptPhilosophy(PlayStyle style)
{
    User().PreferredPlaystyle = static_cast<std::int8_t>(style);
    User().ForceManagerToMatchYourPlayStyle = User().ForceCoachToMatchYourPlayStyle = 0;
    if (OurClub().IsCustomClub())
        OurClub()._playingStyle = static_cast<std::int8_t>(style);
}

/// The hired manager, if he would rather play otherwise.
Staff* Dissenter(PlayStyle style)
{
    Staff* manager = InPost(StaffType::Manager);
    return manager && !UserRunsFootball() && manager->GetPreferredPlaystyle(true) != style ? manager : nullptr;
}

/// A manager who was promised the say in it protests before anything changes.
void ChoosePhilosophy(Talk& talk)
{
    const auto style = static_cast<PlayStyle>(talk.button + 1);
    Staff* dissenter = Dissenter(style);
    if (dissenter && User()._managerHireConditions <= RUDUser::ManagerControl::Philosophy)
        return Ask(dissenter, ManagerReactionPhilosophyChange, "Back", "Change_Philosophy", static_cast<int>(style));

    AdoptPhilosophy(style);
    if (Staff* you = UserRunsFootball() ? User().GetYourselfAsManager(-1, -1) : nullptr)
        ChangeUsersStyle(*you, style);
    if (Club& club = OurClub(); !club.IsCustomClub())
        Tell(&club,
             club._playingStyle == static_cast<int>(style) ? BoardPhilosophyResponse1 : BoardPhilosophyResponse2);
    if (dissenter)
        ManagerTalks::AnswerOnStyle(*dissenter, 3);
}

/// A manager who is doing well knows that he will find another job.
void OverruleManager(Talk& talk)
{
    const auto style = static_cast<PlayStyle>(talk.param1);
    AdoptPhilosophy(style);
    Staff& manager = Still(Dissenter(style));
    Club& club = OurClub();
    MoraleManager::AdjustStaffMoraleByPercentage(&club, StaffType::Manager, -30);
    const int month = DateManager::gameDate.Month();
    const int standing = month > September || month < June ? 3 * (club._expectedRank - club._leagueRank) : 0;
    const float chance =
        (static_cast<float>(standing) + manager._morale) / std::max(0.5f * static_cast<float>(talk.param1), 1.0f);
    if (engine::Random::Real(0, 100) < chance)
        Release(manager);
}

Values CompetitionName(const Talk& talk)
{
    return {CompetitionManager::GetCompetitionName(static_cast<CompetitionID>(talk.param1))};
}

/// The worst run may just have ended, or have done no harm to the season.
const char* HowRunStands(const Talk&)
{
    if (OurClub().GetRankDifference() < 1)
        return "BoardConcernedOnTarget";
    const auto latest = FixtureManager::GetLastXFixturesForClub(OurClub()._clubID, 1, false);
    return !latest.empty() && latest.front()->GetWinner() == &OurClub() ? "BoardConcernedDespiteWin" : nullptr;
}

/// Tomorrow the next challenge takes its place, and an unclaimed reward goes with it.
const char* HowLongRewardWaits(const Talk&)
{
    return User().weeklyTargets.GetPrimaryTargetMatchesRemaining() == 0 ? "PrimaryTargetAchievedLast" : nullptr;
}

Values LatestCompetition(const Talk&)
{
    const auto latest = FixtureManager::GetLastXFixturesForClub(OurClub()._clubID, 1, false);
    Require(!latest.empty());
    return {CompetitionManager::GetCompetitionName(latest.front()->_compID)};
}
}

// clang-format off
constinit const Rows kBoardOnTargets = {
    Row(BoardWelcome, Who::Board).Gladly().Text(Welcome),
    Row(BoardWelcome1, Who::Board).Gladly().TextForManager("BoardWelcome1Manager"),
    Row(CustomClubIntro, Who::Board).Gladly(),
    Row(BoardIntroShort, Who::Board).Gladly().Text(HowSeasonBegins).With(UsersFirstName),
    Row(Hints, Who::Board).Text(HowToPointToHints).Opens(Show::HintsAndTips),
    Row(BoardIntroHeadCoachPhilosophy, Who::Board).Text(HowToNameStyle).With(OurStyle),
    Row(BoardSetPhilosophy, Who::Board).Text(HowToAskForStyle).With(OurStyle).Buttons(Styles).Accept(ChoosePhilosophy),
    Row(BoardSetPhilosophyForCustom, Who::Board).Text(HowToAskForStyle).With(OurStyle).Buttons(Styles).Accept(ChoosePhilosophy),
    Row(BoardPhilosophyResponse1, Who::Board).Gladly(),
    Row(BoardPhilosophyResponse2, Who::Board),
    Row(ManagerReactionPhilosophyChange, Who::Manager).Crossly().Accept(OverruleManager),

    Row(BoardTargetsIntro, Who::Board).With(UsersFirstName, OurHealth),
    Row(BoardTargetSet, Who::Board).Says(TargetOfSlot),
    Row(BoardTargetForSlot, Who::Board).Says(TargetOfSlot),
    Row(BoardTargetsLateInSeason, Who::Board),
    Row(TargetsSetMidSeason, Who::Board).With(WhatIsLeft),
    Row(BoardBudgetsSetHC, Who::Board).With(OurBudget),
    Row(BoardBudgetsSet, Who::Board).Text(HowBudgetIsSet).With(OurBudget, OurShortage).Accept(AgreeTargets).Decline(ObjectToTargets),
    Row(BoardTargetNotHappy, Who::Board).Buttons("NotEnoughBudget", "TargetsUnrealistic").Accept(Haggle),
    Row(BoardTargetNotHappyBudget1, Who::Board).Accept(AgreeTargets).Decline(ThreatenToResign),
    Row(BoardTargetNotHappyBudget2, Who::Board).Crossly().Accept(AgreeTargets).Decline(ThreatenToResign),
    Row(BoardTargetNotHappyBudget3, Who::Board).Accept(AgreeTargets).Decline(ThreatenToResign),
    Row(BoardTargetNotHappyBudget4, Who::Board).Accept(TakeBiggerBudget).Decline(ThreatenToResign),
    Row(BoardTargetNotHappyTargets1, Who::Board).Crossly().Accept(AgreeTargets).Decline(ThreatenToResign),
    Row(BoardTargetNotHappyTargets2, Who::Board).With(LowerTargetAndBudget)
        .Buttons("AgreeToNewTarget", "AgreeToOldTarget", "Resign").Accept(WeighLowerTarget),
    Row(BoardTargetsAgreed, Who::Board).Gladly(),
    Row(BoardTargetsResign, Who::Board).Accept(Resign).Decline(ThinkAgain),
    Row(NewPrimaryTarget, Who::Board).Gladly().Opens(Show::Challenges),
    Row(PrimaryTargetAchieved, Who::Board).Gladly().Text(HowLongRewardWaits).With(Given).Opens(Show::Challenges),

    Row(AdvisorIntroduction, Who::Board).Gladly().With(OurName),
    Row(AdvisorTargets, Who::Board).With(OurTarget).Buttons(TargetsToChoose).Accept(ChooseTarget),
    Row(AdvisorBudgets, Who::Board).Says(BudgetOfOwner),
    Row(AdvisorSetBudgets, Who::Board).With(UsersWage).Opens(Show::Budgets),
    Row(AdvisorBoardTargets, Who::Board),
    Row(AdvisorBudgetDeadline, Who::Board),

    Row(FirstWin, Who::Board).Gladly().With(UsersFirstName),
    Row(BoardConcernedWithForm, Who::Board).Crossly().Text(HowRunStands)
        .TextForManager("BoardConcernedWithFormManager"),
    Row(BoardPleasedWithForm, Who::Board).Gladly(),
    Row(BoardProgressConcernsDec, Who::Board).Text("BoardProgressConcernsDecManager"),
    Row(BoardProgressConcernsJan, Who::Board).Text("BoardProgressConcernsJanManager"),
    Row(BoardProgressSatisfiedDec, Who::Board),
    Row(BoardProgressSatisfiedJan, Who::Board),
    Row(BoardProgressPleasedDec, Who::Board).Gladly(),
    Row(BoardProgressPleasedJan, Who::Board).Gladly(),
    Row(BoardDisappointedCupExit, Who::Board).Crossly().Text("BoardDisappointedCupExit").With(LatestCompetition),
    Row(BoardDelightedCupWin, Who::Board).Gladly().With(LatestCompetition),
    Row(MajorCompKOQualification, Who::Board).Gladly().With(CompetitionName),
    Row(MajorCompPlayoff, Who::Board).Text("MajorCompPlayOff").With(CompetitionName),
    Row(MajorCompExit, Who::Board).With(CompetitionName),
    Row(ShareRequest, Who::Board).Gladly(),
};
// clang-format on
}
