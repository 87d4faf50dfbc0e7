// The user's own job: the review of his season, his contract, other clubs, and the ways out.

#include "messages/dialogues/table/row.h"

#include "career/job_manager.h"
#include "career/jobs/job_application.h"
#include "career/jobs/job_offer.h"
#include "competitions/competition_manager.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "engine/text/terms.h"
#include "finance/board/job_terms.h"
#include "goals/store/coaching_badge.h"
#include "goals/targets_controller.h"
#include "messages/letter.h"
#include "online/cloud_data_manager.h"
#include "show/account.h"
#include "show/career.h"
#include "show/inbox.h"
#include "squad/morale/user_morale_data.h"
#include "world/my_club.h"
#include "world/persistence/restart.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace dialogue
{
namespace
{
constexpr std::array kContinentalCups = {CompetitionID::ChampionsLeague, CompetitionID::EuropaLeague,
                                         CompetitionID::Copa};

/// The continental cups come first, then those of the club's country.
Values CupWon(const Talk& talk)
{
    Require(talk.param1 >= 0);
    const CompetitionID cup = talk.param1 < std::ssize(kContinentalCups)
                                  ? kContinentalCups[static_cast<std::size_t>(talk.param1)]
                                  : CompetitionManager::GetCupID(OurClub()._countryID, talk.param1 - 2);
    return {CompetitionManager::GetCompetitionName(cup)};
}

Values CupOfTarget(const Talk& talk)
{
    const int cup = talk.param1 - static_cast<int>(TargetsController::TargetType::ChampsLeagueTarget);
    Require(cup >= 0 && cup < std::ssize(kContinentalCups));
    return {CompetitionManager::GetCompetitionName(kContinentalCups[static_cast<std::size_t>(cup)])};
}

Values Licence(const Talk& talk) { return {Staff::GetCoachingStringForLevel(talk.param1)}; }
Values UsersLicence(const Talk&) { return {User().GetCurrentBadgeString()}; }

/// Who is paying for that course himself has no use for a free one.
bool CouldStudy(const Talk&) { return !CoachingBadge::IsStudying(); }
/// He may have passed since the board made up its mind.
bool CouldUseFreeCourse(const Talk& talk) { return CouldStudy(talk) && talk.param1 > User().currentBadge; }
bool HasCourseToBook(const Talk& talk) { return CouldStudy(talk) && CoachingBadge::Next() != 0; }

void StartFreeCourse(Talk& talk)
{
    if (CouldUseFreeCourse(talk))
        Memory().daysRemainingUntilBadgeUpgrade =
            static_cast<std::int16_t>(CoachingBadge::GetBadgeTrainingTimeInDays(talk.param1));
}

void ShowCourses(Talk& talk)
{
    talk.Open(Show::BuyCoins, CoinPopUpReason::UpgradeBadge);
    if (talk.outcome.show)
        talk.outcome.next = DialogueOutcome::Next::Stay;
}

// Who chose his club is asked every summer, however long his contract lasts.
const char* WhyAnotherYear(const Talk&)
{
    return User().GetRemainingContractYears() > 0 ? "EndSeasonContractOneMoreYear" : nullptr;
}
const char* WhyBetterTerms(const Talk&)
{
    return User().GetRemainingContractYears() > 0 ? "ContractLongerDealOffer" : nullptr;
}

void SignForAnotherYear(Talk&)
{
    User().ExtendContract(1);
    Print(NewsPaperHeadline::ContractNewDealYou, 1);
}

void TurnDownNewDeal(Talk& talk)
{
    const bool isFree = User().GetRemainingContractYears() < 1;
    Ask(talk.Speaker(), isFree ? ContractOfferDeclineNoContract : ContractOfferDeclineUnderContract, "", "ButtonOkay");
}

void TurnDownLastChance(Talk& talk) { Ask(talk.Speaker(), ContractOfferDeclineNoContract, "", "ButtonOkay"); }

/// The first parameter is 1 when the club drops out of the lowest league.
const char* WhyHeMustGo(const Talk& talk)
{
    return talk.param1 == 1 ? "EndSeasonDismissOutOfLeague" : "EndSeasonExpireDismiss";
}

/// The first parameter is the years that are left.
void CarryOn(Talk& talk)
{
    if (talk.param1 == 1)
        Print(NewsPaperHeadline::ContractNoDealFinalYear);
}

/// The parameters are the review's score, its rating and the years.
void ShowContractOffer(Talk& talk)
{
    TickerTapeList::inTalks = talk;
    talk.Open(Show::ContractOffer, talk.param1, talk.param2, talk.param3);
}

struct Pay
{
    int monthly, forWin, forTarget;
};

Pay ReducedPay(const Talk&)
{
    const auto cut = [](int coins) { return engine::Truncate(0.75f * static_cast<float>(coins)); };
    return {cut(User().GetMonthlyWage()), cut(User().GetWinBonus()), cut(User().GetHitTargetBonus())};
}

Pay ReviewedPay(const Talk& talk)
{
    Club& club = OurClub();
    const int tierChange = club.CheckForPromotion() ? 1 : club.CheckForRelegation() ? -1 : 0;
    return {GetNewContractMonthlyWageCalc(club, talk.param2, tierChange), GetNewContractWinBonusCalc(club),
            GetNewContractHitTargetBonusCalc(club)};
}

template <Pay (*PayOf)(const Talk&)>
Values Figures(const Talk& talk)
{
    const Pay pay = PayOf(talk);
    return {pay.monthly, pay.forWin, pay.forTarget};
}

void TakeReducedPay(Talk& talk)
{
    Club& club = OurClub();
    const Pay pay = ReducedPay(talk);
    User().ExtendContract(1, pay.monthly, pay.forWin, pay.forTarget,
                          GetSigningOnBonusCalc(club, &club, User().GetTimeInCurrentJob()));
    Print(NewsPaperHeadline::ContractNewDealYou, 1);
}

void TakeReviewedPay(Talk& talk)
{
    const Pay pay = ReviewedPay(talk);
    User().ExtendContract(0, pay.monthly, pay.forWin, pay.forTarget, 0);
}

/// A director's going is news. It is printed once he has left, since leaving drops all that the paper had in hand.
void LeaveInPublic(Talk& talk, bool fired, NewsPaperHeadline headline)
{
    const int clubID = OurClub()._clubID;
    LeaveClub(talk, fired);
    if (!UserRunsFootball())
        Print(headline, clubID);
}

/// The first parameter is his compensation.
void BeDismissed(Talk& talk)
{
    if (talk.panelType == EndSeasonContractDismiss && talk.param1 > 0)
        return Tell(talk.Speaker(), ContractDismissCompensation, talk.param1);
    Require(MyClub());
    EarnCoins(talk);
    JobManager::UpdateJobs(false);
    LeaveInPublic(talk, true, NewsPaperHeadline::ContactDismissed);
}

void LetContractEnd(Talk& talk)
{
    LeaveInPublic(talk, talk.panelType != ContractOfferDeclineNoContract, NewsPaperHeadline::ContractExpired);
}

void BeSacked(Talk& talk) { LeaveClub(talk, true); }

constexpr int kCompensationOfNewOwners = 15'000; // as their words say

std::string WhyNewOwnersSackHim(const Talk&)
{
    const char* reason = UserRunsFootball() ? "NewBoardWantsNewDirectorManager" : "NewBoardWantsNewDirector";
    return WithCoinLimit(engine::Terms::Get(reason), kCompensationOfNewOwners);
}

void MakeWayForOwnersMan(Talk& talk)
{
    LeaveClub(talk, true);
    User().AddCoins(kCompensationOfNewOwners);
}

void SellUp(Talk& talk)
{
    User().userRole = UserRole::Director;
    LeaveClub(talk, false);
    AchievementManager::UnlockAchievement(AchievementManager::Achievement::SellAClub);
    EarnCoins(talk);
}

std::string WhatAskingCosts(const Talk&)
{
    const std::string& costs = engine::Terms::Get("DeclareInterestinJob");
    return User().GetTimeInCurrentJob() < kShortJob
               ? engine::Terms::Join(engine::Terms::Get("ChangingJobTooSoon"), costs)
               : costs;
}

// With a club as its first parameter, he only asks for leave to go to an interview there.
const char* HowBoardTakesIt(const Talk& talk)
{
    if (TickerTapeEntry::GetClub(talk.param1))
        return "BoardResignToApply";
    if (!IsFootballRole(User().userRole))
        return "BoardResignAccept";
    return User().GetTimeInCurrentJob() < kShortJob ? "BoardResignEarly" : "BoardResignFromDugout";
}

void HandInNotice(Talk& talk)
{
    Club* other = TickerTapeEntry::GetClub(talk.param1);
    if (!other)
        return LeaveClub(talk, false);
    talk.Open(Show::Interview, other, JobApplication::GetInterviewType(), talk.param2, false);
}

// A job elsewhere: the parameters are the club, how little the user's board likes it, and 1 if he asked himself.
using JobApplication::kBoardForbids;
constexpr int kBoardMinds = 25;

Values JobAndBoardsView(const Talk& talk)
{
    const char* view = talk.param2 >= kBoardForbids ? "JobApproachDenied"
                       : talk.param2 >= kBoardMinds ? "JobApproachAllowedNotHappy"
                                                    : "JobApproachApproved";
    return {Within(Utils::GetRoleString(AnyClub(talk.param1).GetManagerRoleAtClub())), engine::Terms::Get(view)};
}

void AskBoardsPermission(Talk& talk)
{
    Club& other = talk.SpeakingClub();
    const int dislike = User().GetBoardResponseScoreToManagerApproach(&other);
    const bool isForbidden = dislike >= kBoardForbids;
    Ask(&OurClub(), JobApproach, isForbidden ? "" : "BtnNo", isForbidden ? "ButtonOkay" : "BtnYes", other._clubID,
        dislike, 1);
}

/// Where the board has forbidden it, the user had no choice to make.
void SpeakToOtherClub(Talk& talk)
{
    if (talk.backBtnText.empty())
        return;
    Club& other = AnyClub(talk.param1);
    if (talk.param3 == 0)
    {
        Letter{.kind = MailType::JobApproachMANHC,
               .sender = other._clubName,
               .club = &other,
               .values = {talk.param2},
               .urgency = Urgency::MustBeAnswered}
            .Send();
        talk.Open(Show::Mailbox);
    }
    else if (JobApplication::WouldSeeUser(other))
        talk.Open(Show::ClubOverviewForInterview, &other);
    else
        Tell(&other, JobApproachRejected);
}

/// Turning a club down is loyal. Asking first and then thinking better of it is not.
void StayPut(Talk& talk)
{
    User().userMoraleData.AdjustBoardConfidenceInYou(talk.param3 == 0 ? 10 : -25);
    if (talk.param3 == 0)
        Print(NewsPaperHeadline::YouJobReject, talk.param1);
}

void BoardHearsOfIt(Talk&)
{
    if (Club& club = OurClub(); !club.IsCustomClub() && engine::Random::Below(0, 100) < 8 * club._boardStyle + 50)
        Tell(&club, JobApproachYouSacked);
}

bool IsCoach(const Talk&) { return MyClub() && User().userRole == UserRole::Coach; }
DialoguePrice PriceOfPromotion(const Talk&)
{
    return {.directorPoints = StoreManager::GetBasePrice(Product::ChangeRole)};
}

void BecomeManager(Talk&)
{
    User().userRole = UserRole::Manager;
    Dialogues::OnUserDataChange.Raise();
}

Values CoinsToBeginWith(const Talk&) { return {RUDUser::GetStartingCoins(User().GetAgent())}; }

DialoguePrice PriceOfRestart(const Talk& talk)
{
    return {.directorPoints = talk.pressed == "SoftRestartTitle" ? StoreManager::GetSoftRestartDpCost() : 0};
}

void StartAgain(Talk& talk)
{
    talk.outcome = {.next = DialogueOutcome::Next::Close,
                    .show = [soft = talk.pressed == "SoftRestartTitle"] { ::Restart::Career(soft); }};
}

void DeleteAccount(Talk&) { CloudDataManager::DeleteUserData(); }

/// The parameter is 1 when it costs the user his job.
const char* HowWeFellShort(const Talk& talk)
{
    return OurClub().CheckForRelegation() ? "EndSeasonReviewRelegated"
           : talk.param1 == 1             ? "EndSeasonReviewShort"
                                          : "EndSeasonReviewTarget2";
}

/// The parameter is 1 when only the board's own spending has broken the budgets.
const char* WhoOverspent(const Talk& talk)
{
    return talk.param1 == 1 ? "EndSeasonReviewOurSpending" : "EndSeasonReviewFinance5";
}

/// Its overview has the button that sells it.
void ShowOwnClub(Talk& talk) { talk.Open(Show::ClubOverview, &OurClub()); }
}

// clang-format off
constinit const Rows kBoardOnTheUser = {
    Row(EndSeasonReviewIntro, Who::Board),
    Row(EndSeasonReviewFinance1, Who::Board).Gladly(),
    Row(EndSeasonReviewFinance2, Who::Board),
    Row(EndSeasonReviewFinance3, Who::Board),
    Row(EndSeasonReviewFinance4, Who::Board).Crossly(),
    Row(EndSeasonReviewFinance5, Who::Board).Text(WhoOverspent),
    Row(EndSeasonReviewTarget1, Who::Board),
    Row(EndSeasonReviewTarget2, Who::Board).Text(HowWeFellShort),
    Row(EndSeasonReviewTarget3, Who::Board).Crossly(),
    Row(EndSeasonReviewLgeWon, Who::Board).Gladly(),
    Row(EndSeasonReviewPromotion, Who::Board).Gladly(),
    Row(EndSeasonReviewUpgradedStad, Who::Board).Gladly(),
    Row(EndSeasonReviewUpgrades1, Who::Board).Gladly(),
    Row(EndSeasonReviewUpgrades2, Who::Board).Gladly(),
    Row(EndSeasonReviewCupWin1, Who::Board).Gladly().With(CupWon),
    Row(EndSeasonReviewCupWin2, Who::Board).Gladly(),
    Row(EndSeasonReviewCupTargetMissed, Who::Board).With(CupOfTarget),
    Row(EndSeasonReviewMidSeasonStart, Who::Board),
    Row(EndSeasonReviewBadge, Who::Board).With(Licence),
    Row(EndSeasonReviewSummary, Who::Board),

    Row(EndSeasonContractNewDeal, Who::Board).Gladly().Text(WhyAnotherYear).Accept(SignForAnotherYear)
        .Decline(TurnDownNewDeal),
    Row(EndSeasonContractNoDeal, Who::Board).Accept(CarryOn),
    Row(EndOfSeasonBoardBenefit, Who::Board).Accept(CarryOn),
    Row(EndOfSeasonBoardBenefit1YearDeal, Who::Board).With(Figures<ReducedPay>).Accept(TakeReducedPay)
        .Decline(TurnDownLastChance),
    Row(ChooseAnyClubSalary, Who::Board).With(Figures<ReviewedPay>).Accept(TakeReviewedPay),
    Row(ImprovedContractOffer, Who::Board).Gladly().Accept(ShowContractOffer),
    Row(ContractExpireNewDealOffer, Who::Board).Gladly().Text(WhyBetterTerms).With(Number<3>)
        .Accept(ShowContractOffer),
    Row(ContractOfferAcceptance, Who::Board).Gladly(),
    Row(ContractOfferDeclineUnderContract, Who::Board),
    Row(ContractOfferDeclineNoContract, Who::Board).Accept(LetContractEnd),

    Row(EndSeasonContractDismiss, Who::Board).Crossly().Accept(BeDismissed),
    Row(ContractDismissCompensation, Who::Board).Says(CoinsPromised).Accept(BeDismissed),
    Row(EndSeasonExpireDismiss, Who::Board).Text(WhyHeMustGo).Accept(LetContractEnd),
    Row(EndSeasonExpireDismissRep, Who::Board).Accept(LetContractEnd),
    Row(BoardSacksYou, Who::Board).Crossly().Text("E_BoardSacksYou").Accept(BeSacked),
    Row(NewBoardWantsNewDirector, Who::Board).Says(WhyNewOwnersSackHim).Accept(MakeWayForOwnersMan),
    Row(ResignationRequestAccept, Who::Board).Text(HowBoardTakesIt).Accept(HandInNotice),
    Row(ResignationRequestReject, Who::Board).Text("ResignationRequestRejected"),
    Row(SellClub, Who::Board).Says(CoinsPromised).Accept(SellUp),
    Row(SellClubBeforeApplying, Who::OtherClub).Accept(ShowOwnClub),

    Row(DeclareInterestinJob, Who::OtherClub).Says(WhatAskingCosts).Accept(AskBoardsPermission),
    Row(JobApproach, Who::Board).With(ClubName<1>, JobAndBoardsView).Accept(SpeakToOtherClub).Decline(StayPut),
    Row(JobApproachRejected, Who::OtherClub).Accept(BoardHearsOfIt),
    Row(JobApproachYouSacked, Who::Board).Crossly().Accept(BeSacked),
    Row(ChangeRole, Who::Board).Text("ChangeRoleText").When(IsCoach).Buttons("BtnYes").Costs(PriceOfPromotion)
        .GoesIfUnpaid().Accept(BecomeManager),

    Row(UpgradeCoachingBadge, Who::Board).When(HasCourseToBook).Accept(ShowCourses),
    Row(UpgradeCoachingBadge1, Who::Board).Gladly().With(UsersLicence),
    Row(CoachingBadgeFree, Who::Board).With(Licence).When(CouldUseFreeCourse).Accept(StartFreeCourse),
    Row(CareerRetireIntro, Who::Board),

    Row(Restart, Who::Board).Text("RestartTextNew").With(CoinsToBeginWith)
        .Buttons("FullRestartTitle", "SoftRestartTitle").Costs(PriceOfRestart).Accept(StartAgain),
    Row(DeleteDataMsg, Who::Board).Accept(DeleteAccount),
    Row(DatapackMessage, Who::Board).Opens(Show::Editor),
};
// clang-format on
}
