// The board on the manager, on money and on building; and the clubs that would like the user for themselves.

#include "messages/mail/table/mail_row.h"

#include "career/interview_type.h"
#include "competitions/leagues/league.h"
#include "finance/accounts/available_funds.h"
#include "finance/accounts/budget_planner.h"
#include "finance/board/board_expectations.h"
#include "finance/finance_controller.h"
#include "finance/season_projection.h"
#include "finance/squad_bonus.h"
#include "messages/newspaper.h"
#include "show/business.h"
#include "show/career.h"
#include "squad/morale/user_morale_data.h"
#include "transfers/deals/signing_forecast.h"
#include "world/date_manager.h"

namespace letters
{
namespace
{
bool HasNotBeenBacked(const Mail&) { return Memory().NumManagerBackings == 0; }
void SpeakUpForManager(Mail&) { Ask(&OurClub(), Dialogue::BackManagerBoard, "Decline", "BackManager"); }

bool IsAnotherClub(const Mail& mail) { return !IsForOurClub(mail); }
Values OurClubName(const Mail&) { return {OurClub()._clubName}; }
Values JobOnOffer(const Mail& mail) { return {Within(Utils::GetRoleString(TheClub(mail).GetManagerRoleAtClub()))}; }
Way TheirOverview(const Mail& mail) { return To(Show::ClubOverview, &TheClub(mail)); }
Way TheirInterview(const Mail& mail)
{
    return To(Show::Interview, &TheClub(mail), InterviewType::EmailJob3PlusFive, mail._value2, false);
}

void TurnJobDownInPublic(Mail& mail)
{
    if (!Newspaper::IsNewspaperHeadlinePending(NewsPaperHeadline::YouJobReject))
        Print(NewsPaperHeadline::YouJobReject, mail._clubID);
}

/// The first value is how much his board disliked the talks. Loyalty pleases it, yet a hard one may not forgive them.
void StayLoyal(Mail& mail)
{
    User().userMoraleData.AdjustBoardConfidenceInYou(3);
    Club& club = OurClub();
    if (mail._value1 >= 25 && !club.IsCustomClub() &&
        engine::Random::Below(0, 4000) < std::int64_t{mail._value1} * club._boardStyle)
        Tell(&club, Dialogue::JobApproachYouSacked);
}

int BothBudgets(const FinanceController& accounts)
{
    return Money::Sum(accounts.GetTotalWageBudget(), accounts._transferBudget);
}

/// By today's budgets: the user may have raised money since the board wrote, and keeps it.
Values RiseAndBothBudgets(const Mail& mail)
{
    const FinanceController& accounts = *TheClub(mail)._financeController;
    int wages = 0, transfers = 0;
    accounts.GetNewBudgetsIfIncreaseAccepted(wages, transfers);
    const std::int64_t offered = std::int64_t{wages} + accounts._netWageChanges + transfers;
    return {MoneyText(offered - BothBudgets(accounts)), MoneyText(offered)};
}
/// A board can hope for a better place, and still call its target by the same name.
std::string HigherTarget(const Mail& mail)
{
    const Club& club = TheClub(mail);
    const auto target = static_cast<ExpectedFinish>(mail._value3);
    if (target == club.GetExpectedFinish())
        return "";
    const std::string name = Within(Utils::GetExpectedFinishAsString(target, club._countryID));
    return engine::Terms::Join(Phrase("MailHigherTarget", WithWorstPlace(name, target, club)),
                               User().hittingTargetBonus > 0 ? Phrase("MailBonusForNewTarget") : "");
}
void TakeHigherTarget(Mail&) { OurClub()._financeController->AcceptAllBudgetIncreaseRequest(); }

Values LeaguesPool(const Mail& mail)
{
    return {MoneyText(std::int64_t{mail._value1} * Still(OurClub()._currentLeague).GetTeamCount())};
}
Values FinalPlace(const Mail& mail) { return {Club::GetPositionString(mail._value2)}; }

/// As they are when he first opens the letter: whoever reads it again finds what it said.
void NameHealthAndBudget(Mail& mail)
{
    Require(mail._value1 == 0);
    const FinanceController& accounts = *OurClub()._financeController;
    mail._value1 = accounts.GetCurrentFinancialHealth();
    mail._value2 = BothBudgets(accounts);
}
Values HealthAndBudget(const Mail& mail)
{
    Require(mail._value1 > 0);
    return {Within(FinanceController::GetFinancialHealthString(mail._value1)), MoneyText(mail._value2)};
}

/// In spring nobody gets a boost, nor in the weeks after the last of a series.
std::string HintAtBoost(const Mail&) { return BudgetBoost::CanBoostBudgets() ? Phrase("BudgetBoostHint") : ""; }

/// The fourth value is what will be left of the budgets, the fifth whether they have been cut.
Values BudgetVerdict(const Mail& mail)
{
    return {Phrase(mail._value4 >= 0 ? "BudgetReviewSurplus"
                   : mail._value5    ? "BudgetReviewSerious"
                                     : "BudgetReviewDeficit")};
}

/// Whoever keeps within his budgets may still empty the bank.
std::string WarningOfBank(const Mail&)
{
    return SeasonProjection::Of(OurClub()).WillExceedOverdraft() ? Phrase("AccountsDebtWarning") : "";
}

/// A board reckons with what the user may still spend, not with what the bank will say to it. A coach doesn't spend.
std::string WarningOfSpendingAll(const Mail&)
{
    const PurchasesOfJuly promised = PurchasesAhead(); // which the forecast counts anyway
    const int funds = std::max(Money::Less(OurClub()._financeController->GetProjectedSurplusDeficit(),
                                           Money::Sum(promised.fees, promised.wages)),
                               0);
    const bool isSafe =
        User().userRole == UserRole::Coach || !SeasonProjection::Of(OurClub(), funds).WillExceedOverdraft();
    return isSafe ? "" : Phrase(funds > 0 ? "BudgetBeyondBank" : "AccountsDebtWarning");
}

/// Most users have spent everything by the day when the squad asks for its share.
std::string BonusAhead(const Mail& mail)
{
    if (mail._appearDate.Month() != June)
        return "";
    return Phrase("BudgetBonusAhead", Utils::ToDateString(DayOfSquadBonus(mail._appearDate.Year()), "d MMMM"),
                  engine::PerCent(kSquadBonuses[1].percentOfWages));
}

/// In summer the board expects sales even of those who buy nobody.
std::string ShortageAfter(const PurchasesOfJuly& promised)
{
    const int shortage = Money::Less(Money::Sum(promised.fees, promised.wages), LeftBesideWagesAt(OurClub()));
    const UserRole role = User().userRole;
    if (shortage <= 0 || (role != UserRole::Director && role != UserRole::Manager))
        return "";
    const std::optional<Date> lastDay = GetLastDayOverBudget();
    if (lastDay && promised.fees > 0) // which has just been said
        return Phrase("BudgetOverWithPromised", MoneyText(shortage), Utils::ToDateString(*lastDay, "d MMMM"));
    return lastDay ? Phrase("BudgetBelowWagesSummer", MoneyText(shortage), Utils::ToDateString(*lastDay, "d MMMM"))
                   : Phrase("BudgetBelowWages", MoneyText(shortage));
}

/// What is promised already comes first, as it's a part of the funds that the letter has just named.
std::string LimitsOfBudget(const Mail& mail)
{
    const PurchasesOfJuly promised = mail._appearDate.Month() == June ? PurchasesAhead() : PurchasesOfJuly();
    const std::string purchases = promised.fees > 0 ? Phrase("BudgetPurchasesAhead", MoneyText(promised.fees)) : "";
    return engine::Terms::Join(engine::Terms::Join(purchases, ShortageAfter(promised)),
                               engine::Terms::Join(WarningOfSpendingAll(mail), BonusAhead(mail)));
}

/// The third value is the balance that the season will end on, the fourth the overdraft.
Values OverdraftVerdict(const Mail& mail)
{
    if (mail._value3 >= 0)
        return {""};
    return {Phrase(mail._value4 < 1 ? "E_QBRCMNoOD" : mail._value3 < -mail._value4 ? "E_QBRCMOverOD" : "E_QBRCMInOD")};
}

Values PointsLost(const Mail&) { return {League::kPointsForAdministration}; }
Values Mishap(const Mail& mail) { return {Club::GetClubFineString(static_cast<Club::FineClubMessages>(mail._value1))}; }
Values MishapWithin(const Mail& mail)
{
    return {Within(Club::GetClubFineString(static_cast<Club::FineClubMessages>(mail._value1)))};
}

Values PresentSeats(const Mail&) { return {OurClub().GetCapacity(false)}; }
template <ConstructionType Type>
Values Building(const Mail&)
{
    return {Within(Utils::GetFacilityTypeString(Type))};
}
Values BuildingAskedFor(const Mail& mail)
{
    return {Utils::GetFacilityTypeString(static_cast<ConstructionType>(mail._value1))};
}

template <ConstructionType Type>
constexpr Row Begun(MailType kind, const char* subject)
{
    return Row(kind, From::Board, subject).Text("E_UpgradeCommenced").With(Building<Type>);
}
template <ConstructionType Type>
constexpr Row Finished(MailType kind, const char* subject)
{
    return Begun<Type>(kind, subject).Text("E_UpgradeCompleted");
}
constexpr Row BanksWarning(MailType kind)
{
    return Row(kind, From::Bank, "EH_Overdraft")
        .Gravely()
        .With(Sum<1>, Sum<2>)
        .Opens("Raise Finance", Page<Show::RaiseFinance>);
}

constexpr Subject kConfidence{"EH_BoardConfidencein{0}", StaffsFullName};
constexpr Subject kJobOffer{"EH_JobOffer-{0}", ClubName};
constexpr Subject kGround{"EH_StadiumDevelopment"};
}

// clang-format off
constexpr Rows kBoardroom = {
    Row(MediaReportsManagerInDemand, From::Press, "EH_MediaReports").With(StaffName, ClubName),
    Row(BoardConfInManager1, From::Board, kConfidence).Gravely().With(StaffName).When(StaffIsOurs).Accept("BackManager", SpeakUpForManager),
    Row(BoardConfInManager2, From::Board, kConfidence).Gravely().With(StaffName).When(StaffIsOurs)
        .Accept({.caption = "BackManager", .consequence = SpeakUpForManager, .removesMail = true, .condition = HasNotBeenBacked}),
    Row(BoardSacksManager, From::Board, {"EH_ContractTermination-{0}", StaffsFullName}).Gravely().With(StaffName),
    Row(NewBoardInstalledAtClub, From::Board, "EH_ClubTakeover"),

    Row(AgentJobOffer, From::UsersAgent, kJobOffer).Text("E_Agentjoboffer").With(ClubName).Shows(Card::Club)
        .When(IsAnotherClub).Decline("Decline", TurnJobDownInPublic).Opens("FindOutMore", TheirInterview),
    Row(Directorjoboffer, From::TheirBoard, kJobOffer).With(OurClubName).Shows(Card::Club)
        .When(IsAnotherClub).Decline("Decline").Opens("FindOutMore", TheirOverview),
    Row(JobApproachMANHC, From::TheirBoard, kJobOffer).With(JobOnOffer).Shows(Card::Club)
        .When(IsAnotherClub).Decline("Decline", StayLoyal).Opens("FindOutMore", TheirOverview),
    Row(JobAvailable, From::UsersAgent, "EH_AgentJobFind").With(ClubName, JobOnOffer).Shows(Card::Club)
        .When(IsAnotherClub).Leave("ButtonOkay").Opens("FindOutMore", TheirOverview),

    Row(BudgetIntro, From::Board, "Budgets").Text("E_Budgetintro").TextForCoach("E_BudgetintroCoach")
        .With(HealthAndBudget).Adds(LimitsOfBudget).OnOpening(NameHealthAndBudget)
        .Leave("ButtonOkay").Opens("MailSeeTargets", Page<Show::Board>),
    Row(AllBudgetsIncreaseRequest, From::Board, "Budgets").With(RiseAndBothBudgets).Adds(HigherTarget)
        .When(IsForOurClub).Decline("Decline").Accept("PROCEED", TakeHigherTarget),
    Row(BudgetIncreaseRequestRefused, From::Board, "Budgets").Gravely().Adds(HintAtBoost),
    Row(QtrBudgetReview, From::Board, "EH_QuarterlyReview").With(Sum<1>, Sum<2>, Sum<3>, Sum<4>, BudgetVerdict)
        .Adds(WarningOfBank),
    Row(QtrBudgetReviewCM, From::Board, "EH_QuarterlyReview").With(Sum<1>, Sum<2>, Sum<3>, Sum<4>, OverdraftVerdict),
    Row(EndOfYearFinance, From::Finance, "EH_Finances").Text("E_Endofyearfinance").Opens("Club Finances", Page<Show::FinancialBreakdown>),
    Row(AnnualTaxPaid, From::Finance, "EH_AnnualTax").With(Sum<1>, Sum<2>),
    Row(AnnualTaxRebate, From::Finance, "EH_AnnualTax").With(Sum<1>, Sum<2>),
    Row(Dividends, From::Finance, "EH_Finances").Text("E_Dividend").With(Sum<1>),
    Row(UnexpectedCosts, From::Board, "EH_Finances").Gravely().With(Sum<1>),
    Row(InjectedFunds, From::Board, "EH_Finances").With(Sum<1>),
    Row(PromotionWageRise, From::Board, "EH_Finances").Text("PromotionWageRise").With(Number<1>),
    Row(RelegationWageFall, From::Board, "EH_Finances").Gravely().Text("RelegationWageFall").With(Number<1>),
    Row(TVMoney, From::Board, "EH_TV").With(LeaguesPool, Sum<2>, Sum<3>, Sum<4>),
    Row(TVMoneyAwarded, From::Board, "EH_TV").Text("E_TVMoneyAward").With(Sum<1>, FinalPlace),
    Row(FineMsg, From::Board, {"EH_Re-{0}", Mishap}).Gravely().With(Sum<2>, MishapWithin),
    Row(IncidentMsg, From::Board, {"EH_Re-{0}", Mishap}).Gravely().With(Sum<2>, MishapWithin),

    Row(LoanReceived, From::Board, "EH_Finances").With(Sum<1>),
    BanksWarning(OverdraftExceeded),
    BanksWarning(OverdraftExceeded2),
    BanksWarning(OverdraftExceeded3),
    Row(OverdraftExpired, From::Bank, "EH_OverdraftExpired").Gravely().With(Sum<1>).Opens("Raise Finance", Page<Show::RaiseFinance>),
    Row(AdminPointsDeduction, From::Board, "PointsDeduction").Gravely().With(PointsLost),
    Row(AdminPointsDeductionDelay, From::Board, "PointsDeduction").Gravely().With(PointsLost),

    Row(FundsIncreaseCapacity, From::Board, kGround).Text("E_IncreaseCapacity").With(Sum<1>),
    Row(FundsIncreaseCapacityNo, From::Board, kGround).Gravely().Text("E_IncreaseCapacityNo"),
    Row(UpgradeRequestHCMan, From::Board, {"EH_Re-{0}", BuildingAskedFor}),
    Row(UpgradeRequestApproved, From::Board, {"EH_Re-{0}", BuildingAskedFor}),
    Row(UpgradeSeatingConfirmed, From::Board, kGround).Text("E_UpgradeSeatingConfirmedNEW").With(Number<1>, Number<3>),
    Row(UpgradeSeatingCompleted, From::Board, kGround).With(Number<1>),
    Row(UpgradeStadiumConfirmed, From::Board, kGround).With(PresentSeats),
    Row(UpgradeStadiumCompleted, From::Board, kGround).With(Number<1>),
    Row(StadiumUpgradeNewContract, From::Board, kGround),
    Begun<ConstructionType::facilities>(UpgradeFacilitiesConfirmed, "Clublevel"),
    Finished<ConstructionType::facilities>(UpgradeFacilitiesCompleted, "Clublevel"),
    Begun<ConstructionType::trainingGround>(UpgradeTrainingGConfirmed, "EH_TrainingGroundDevelopment"),
    Finished<ConstructionType::trainingGround>(UpgradeTrainingGCompleted, "EH_TrainingGroundDevelopment"),
    Begun<ConstructionType::academy>(UpgradeAcademyConfirmed, "EH_YouthAcademy"),
    Finished<ConstructionType::academy>(UpgradeAcademyCompleted, "EH_YouthAcademy"),
    Begun<ConstructionType::fitness>(UpgradeFitnessConfirmed, "FitnessFacilities"),
    Finished<ConstructionType::fitness>(UpgradeFitnessCompleted, "FitnessFacilities"),
    Begun<ConstructionType::medical>(UpgradeMedicalConfirmed, "MedicalFacilities"),
    Finished<ConstructionType::medical>(UpgradeMedicalCompleted, "MedicalFacilities"),
    Begun<ConstructionType::scouting>(UpgradeScoutingConfirmed, "ScoutingFacilities"),
    Finished<ConstructionType::scouting>(UpgradeScoutingCompleted, "ScoutingFacilities"),
};
// clang-format on
}
