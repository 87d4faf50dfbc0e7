// The user goes to the board, and the board comes to him about his staff.

#include "messages/dialogues/table/row.h"

#include "finance/accounts/running_costs.h"
#include "finance/board/board_backing.h"
#include "finance/finance_controller.h"
#include "messages/mail_manager.h"
#include "show/staff.h"
#include "squad/morale/morale_manager.h"
#include "squad/spoken_name.h"
#include "staff/desk/staff_notes.h"
#include "staff/staff_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace dialogue
{
namespace
{
/// Nobody is sacked by the club that he founded. Anybody else may have lost so much trust at once that it's too late.
const char* LossOfFaith(const Talk&)
{
    return OurClub().IsCustomClub()                                                  ? "BoardConfidenceInFounder"
           : User().userMessageData.PendingPhoneCall == PhoneCallType::SackedByBoard ? "BoardConfidenceGone"
                                                                                     : "BoardConfidenceInYou";
}

Captions Requests(const Talk&)
{
    Captions requests = {"Budgets"};
    if (BoardBacking::BackManagerAvailable())
        requests.push_back("BackManager");
    if (BoardBacking::BackYourselfAvailable())
        requests.push_back("BackMe");
    requests.push_back("Dismiss");
    return requests;
}

DialoguePrice PriceOfRequest(const Talk& talk)
{
    if (talk.pressed == "BackManager")
        return DirectorsAction(talk);
    return {.directorPoints = talk.pressed == "BackMe" ? StoreManager::GetBoardBackMeDPCost() : 0};
}

void MakeRequest(Talk& talk)
{
    if (talk.pressed == "Budgets")
        Tell(&OurClub(), TalkToBoardIncreaseFunds);
    else if (talk.pressed == "BackManager")
        BoardBacking::BackManager();
    else if (talk.pressed == "BackMe")
        BoardBacking::BackUser();
}

void AskForFunds(Talk& talk)
{
    if (talk.pressed == "IncreaseBudgets")
        Tell(&OurClub(), TalkToBoardAvailableFundsQ1);
}

/// Nobody builds between two seasons, and the new one's budgets would take the money back.
Captions UsesOfFunds(const Talk&)
{
    if (UserRunsFootball() || DateManager::IsOutOfSeason())
        return {"SquadDevelopment", "Dismiss"};
    return {"SquadDevelopment", "IncreaseCapacity", "Dismiss"};
}

/// A letter can be thrown away; that more was offered or given this season is remembered.
bool HasBeenAnswered(bool isForSquad)
{
    const auto has = &MailManager::DoesMailExist;
    if (isForSquad)
        return Memory().BudgetChangedRequested > 0 || has(MailType::BudgetIncreaseRequestRefused);
    return ExtraCosts::OfUsersClub().seatsGranted > 0 || has(MailType::FundsIncreaseCapacityNo);
}

/// The board answers by letter, and not twice.
void NameUseOfFunds(Talk& talk)
{
    if (talk.pressed == "Dismiss")
        return;
    const bool isForSquad = talk.pressed == "SquadDevelopment";
    if (HasBeenAnswered(isForSquad))
        return Tell(&OurClub(), TalkToBoardIncreaseFundsAlreadyAsked);
    Tell(&OurClub(), TalkToBoardIncreaseFundsReply);
    FinanceController& accounts = *OurClub()._financeController;
    isForSquad ? accounts.RequestAllBudgetsIncrease() : accounts.RequestBudgetIncreaseForSeating();
}

DialoguePrice PriceOfBacking(const Talk&) { return {.directorPoints = StoreManager::GetBackManagerCost(&OurClub())}; }
Values PointsForBacking(const Talk& talk) { return {PriceOfBacking(talk).directorPoints}; }

void StandByManager(Talk&)
{
    ++Memory().NumManagerBackings;
    MoraleManager::UpdateBoardConfidenceInManager(25);
    MoraleManager::UpdateBoardConfidenceInYou(5);
}

bool HasNoManager(const Talk&) { return MyClub() && !InPost(StaffType::Manager); }
bool CouldAssistantStepUp(const Talk& talk)
{
    return HasNoManager(talk) && StaffController::IsReal(OurClub().GetAssistantManager());
}
bool HasInterimManager(const Talk&) { return Memory().PromotedAssistantManagerToManager; }
Values ManagersName(const Talk&) { return {SpokenName(Still(InPost(StaffType::Manager)))}; }

StaffType RoleNamed(const Talk& talk)
{
    Require(talk.param1 >= 0 && talk.param1 < static_cast<int>(StaffType::Max));
    return static_cast<StaffType>(talk.param1);
}

Values NameOfRole(const Talk& talk) { return {Within(StaffNotes::TitleOf(RoleNamed(talk), MyClub()))}; }
Values HolderOfRole(const Talk& talk) { return {SpokenName(Still(InPost(RoleNamed(talk))))}; }
Values WageAsStandIn(const Talk& talk)
{
    const int wage = Still(InPost(RoleNamed(talk))).Wage();
    return {MoneyText(Utils::RoundFigure(wage * StaffController::wageMultiplierWhenPromotingToManager)),
            MoneyText(wage)};
}
void ShowHolderOfRole(Talk& talk) { ShowCard(talk, InPost(RoleNamed(talk))); }

void LookForManager(Talk& talk)
{
    if (talk.pressed != "ButtonOkay")
        talk.Open(Show::StaffMarketForRole, StaffType::Manager);
}

void PromoteHolderOfRole(Talk& talk)
{
    StaffController& staff = *OurClub()._staffController;
    if (talk.pressed == "PermanentManager")
        return staff.AskToMakeAssistantManagerPromotionPermanent(false, RoleNamed(talk));
    staff.PromoteAssistantManagerToManager(RoleNamed(talk));
    Print(NewsPaperHeadline::InterimManager, OurManager()._staffID);
    talk.Open(Show::StaffOverview);
}

void OfferInterimTheJob(Talk&)
{
    OurClub()._staffController->AskToMakeAssistantManagerPromotionPermanent(false, StaffType::Manager);
}
void SendInterimBack(Talk&) { OurClub()._staffController->RestoreManagerToAssistantManager(); }

/// The first parameter is the manager whose contract it was.
bool IsStillManager(const Talk& talk) { return Still(InPost(StaffType::Manager))._staffID == talk.param1; }
void SeeManagerOff(Talk&) { Release(OurManager(), OurManager().RetirementRoll()); }
}

// clang-format off
constinit const Rows kBoardOnPeople = {
    Row(TalkToBoardIntro, Who::Board).Text("TB_Intro").Buttons(Requests).Costs(PriceOfRequest).Accept(MakeRequest),
    Row(TalkToBoardIncreaseFunds, Who::Board).Text("TB_Fundsintro").Buttons("IncreaseBudgets", "Dismiss")
        .Accept(AskForFunds),
    Row(TalkToBoardAvailableFundsQ1, Who::Board).Text("TB_FundsQ1").Buttons(UsesOfFunds).Accept(NameUseOfFunds),
    Row(TalkToBoardIncreaseFundsReply, Who::Board).Text("TB_FundsEnd"),
    Row(TalkToBoardIncreaseFundsAlreadyAsked, Who::Board).Text("TB_FundsEndAlreadyAsked"),
    Row(TalkToBoardNewContract, Who::Board).Text("TB_ContractResponse"),
    Row(BoardConfidenceInYou, Who::Board).Crossly().Text(LossOfFaith),
    Row(BoardBackMe, Who::Board),
    Row(MTB_BackManager, Who::Board),
    Row(BackManagerBoard, Who::Board).With(PointsForBacking).Costs(PriceOfBacking).Accept(StandByManager),

    Row(NoManagerIntroduction, Who::Board).When(HasNoManager).Accept(LookForManager),
    Row(ManagerNotInPlace, Who::Board).Crossly(),
    Row(BoardSacksManagerWithoutTelling, Who::Board).Text("Boardsacksmanagerwithouttelling").With(AnyStaffName),
    Row(ManagerContractExpireRenew, Who::Board).Until(Renews, Leaves).With(ManagersName),
    Row(ManagerContractExpireWontRenew, Who::Board).Until(Renews, Leaves).With(ManagersName).When(IsStillManager).Accept(SeeManagerOff),
    Row(PromoteAssistantManagerToManager, Who::Board).Text("PromoteAssistantInfo").When(CouldAssistantStepUp)
        .Accept(ShowHolderOfRole),
    Row(PromoteAssistantManagerToManagerAllSeason, Who::Board).Text("PromoteAssistantManagerToManager")
        .With(HolderOfRole, WageAsStandIn).When(HasNoManager).Buttons("PermanentManager", "InterimManager")
        .Accept(PromoteHolderOfRole),
    Row(MakeAssistantManagerPromotionPermanent, Who::Board).With(ManagersName).When(HasInterimManager)
        .Accept(OfferInterimTheJob).Decline(SendInterimBack),

    Row(SupportStaffApplicants, Who::Board).With(NameOfRole),
    Row(CommercialManNotGoodEnough, Who::Board).With(OurStaffName),
    Row(CantAffordU23Squad, Who::Board),
    Row(TooManyPlayersNoU23Manager, Who::Board).Text("Toomanyplayers23managerhired")
        .With(Number<1>, Number<2>, Number<2>),
    Row(TooManyPlayersU23ManagerHired, Who::Board).Text("Toomanyplayers23managerhired")
        .With(Number<1>, Number<2>, Number<2>),
};
// clang-format on
}
