#include "messages/samples/samples.h"

#include "calendar/diary/diary_manager.h"
#include "finance/construction_job.h"
#include "finance/finance_controller.h"
#include "goals/targets_controller.h"
#include "messages/dialogues/table/row.h"
#include "messages/ticker_tape_list.h"
#include "squad/squad_controller.h"
#include "staff/desk/selection_orders.h"
#include "staff/staff_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

namespace samples
{
namespace
{
using Kind = TickerTapePanelType;

struct Subject
{
    int param1 = -1, param2 = -1, param3 = -1;
    std::string text = {};
};

DialogueSpeaker UsualSpeaker(Kind kind)
{
    using enum StaffType;
    constexpr StaffType kPosts[] = {Manager,         AssistantManager1, HeadCoach,      Physiotherapist,
                                    SportsScientist, HeadScout,         AcademyManager, CommercialManager};
    if (kind == Kind::ManagerRequestsBonus && IsFootballRole(User().userRole))
        return MyClub();
    switch (const dialogue::Who who = dialogue::RowOf(kind).who)
    {
    case dialogue::Who::Player:
        return &OurPlayer();
    case dialogue::Who::Board:
    case dialogue::Who::Anybody:
        return MyClub();
    case dialogue::Who::OtherClub:
        return &Them();
    case dialogue::Who::Outsider:
        return &Jobless();
    default:
        return who < dialogue::Who::Player ? DialogueSpeaker(&Ours(kPosts[static_cast<int>(who)])) : 2;
    }
}

/// What it is about, in a world in which it applies.
Subject Arrange(Kind kind)
{
    using enum TickerTapePanelType;
    const auto is = [kind](auto... kinds) { return ((kind == kinds) || ...); };
    const auto within = [kind](Kind first, Kind last) { return kind >= first && kind <= last; };
    const int player = OurPlayer()._pID, coach = Ours(StaffType::HeadCoach)._staffID, club = Them()._clubID;
    const int stranger = TheirPlayer()._pID, rival = Them().GetStaffMember(StaffType::Manager)->_staffID;
    const bool hasHiredManager = !IsFootballRole(User().userRole);

    if (is(PlayerInjured1, PlayerInjuredTraining, InjuredOnDuty, ManagerRequestPlayerRehab, SpecialistRehab,
           PlayerReturnsRehab))
    {
        OurPlayer()._injuryIndex = 1;
        OurPlayer()._fitness = 5;
    }
    if (hasHiredManager &&
        is(NoManagerIntroduction, PromoteAssistantManagerToManager, PromoteAssistantManagerToManagerAllSeason,
           AssistantManPromoteOfferYes, MakeAssistantManagerPromotionPermanent))
        MyClub()->_staffController->Fire(&Ours(StaffType::Manager));
    if (hasHiredManager && is(MakeAssistantManagerPromotionPermanent))
        MyClub()->_staffController->PromoteAssistantManagerToManager(StaffType::AssistantManager1);
    if (is(KeyStaffInPlace))
        MyClub()->_staffController->Fire(&Ours(StaffType::AcademyManager));
    if (is(StaffNotGoodEnough))
    {
        Ours(StaffType::HeadScout).SetRating(49, StaffType::HeadScout);
        Ours(StaffType::HeadScout).SetContract(Date(2020, 7, 1), Date(2030, 6, 30));
    }
    if (is(ManagerMoraleLow, ManagerRequestFitnessCamp, ManagerRequestMoraleCamp))
        std::ranges::fill(User().diary.thisMonthsDiary, DiaryEntry());
    if (is(ManagerSelectionChoice, ManagerSelectionQ))
        SelectionOrders::Give(SelectionPreference::None);
    if (is(ManagerAdoptPlaystyle, ManagerWontAdoptPlaystyle))
    {
        User().ForceManagerToMatchYourPlayStyle = 0;
        Ours(StaffType::Manager).SetPreferredPlaystyle(PlayStyle::Counter);
        User().PreferredPlaystyle = static_cast<std::int8_t>(PlayStyle::Possession);
    }
    if (is(BoardTargetSet, BoardTargetForSlot))
        User().targets.SetupSeasonTargets();
    if (is(UpgradeRequestWithCoins))
        User().constructionJobs.clear();
    if (is(TerminateClientContractPlayer))
    {
        constexpr int kAllowed = 100'000;
        User().targets.targets[0] = TargetsController::TargetType::TransferFees;
        User().targets.targetValues[0] = MyClub()->_financeController->GetTransferOutgoings() + kAllowed;
    }
    if (is(ReturnPlayerFee))
        MyClub()->_squadController->Loan(&TheirPlayer(), 100, true, LoanType{}, 0, nullptr);
    if (is(ManagerRequestsLuxuryStay, ManagerRequestsdomFirstClass))
    {
        const Date day = DateManager::gameDate.AddDays(2);
        User().diary.GetDaysEvent(day)->SetEvent(DiaryEvent::training, is(ManagerRequestsLuxuryStay) ? 3 : 2);
        return {day.Day(), day.Month(), day.Year()};
    }

    if (is(PlayerDislikesCoach))
        return {player, coach};
    if (is(ManagerUnhappyWithSale, ManagerUnhappyWithSaleRes, RetrieveLoan))
        return {player, club};
    if (is(OfferPlayerYes, TerminateClientContractPlayer, ManagerPlayerTerminateRequest))
        return {player, 50'000, 900};
    if (within(PlayerBehaviour2, PlayerBehaviour5) || is(PlayerBehaviour7))
        return {player, -10};
    if (within(ManagerDontSellPlayer, ManagerHappyPlayerSigned) ||
        is(PlayerDislikesManager, ManagerRequestPlayerRehab, ManagerPlayerNotInPlans, PlayerInjured1,
           PlayerMoansAboutPlayer, ManagerLikesNewSigning, PlayerReturnsRehab, PhysioPlayerReturn,
           SportsScientistPlayerFitnessLow, U23Loanplayers, PhysioSendPlayerRehab, PlayerTrainedNewPos,
           SpecialistTrainingCommence, PlayerInjuredTraining, InjuredOnDuty, ManagerRedCard, SpecialistRehab,
           ExtendPlayerDealAsCoach, SpecialistAttTrainingCom, PLIambetter, LoantermQ, LoanAssistance, OfferPlayerNo,
           OfferPlayerLoan))
        return {player, 1};
    if (is(AgentBribe, LoanApproachDeclined, GenericWarningPlayer, DirectorPlayerNeedsPersuading, DirectorBidMade,
           DirectorBidMadeFree, BuyNowConfirm, SellPlayerPersuade, PlayerAuctionIntro, PrecontractOffer,
           ReturnPlayerFee))
        return {stranger, 2000, 3000, "As warned"};
    if (is(ImpressedWithManager, ManagersMoodNotHelping, PlayerLikesManagerStyle, ManagerStaffNotWanted,
           ManagerStaffNotWanted2, ScoutNotGoodEnough, CommercialManNotGoodEnough, ManagerDemandsStaffTermination,
           ManagerThreatensQuitStaffTermination, ManagerUnhappyAtBudgetCut, TerminateClientContractStaff, TrainingConf,
           ExtendStaffDealAsCoach))
        return {coach, 5000};
    if (is(BoardSacksManagerWithoutTelling, PlayerReactionToManagerLeaving, StaffUnderContractDiscussedCompensation,
           StaffApproachDeclined, StaffApproachBigComp, ThanksPersuade, GenericWarningStaff, DirectorBidMadeFreeStaff))
        return {rival, 0, 0, "As warned"};
    if (is(ManagerContractExpireWontRenew))
        return {Ours(StaffType::Manager)._staffID};
    if (is(PlayerWantsToJoinClub, PlayerUrgesClubToAcceptOffer, AssistantNewFriendly, JobApproach, Jobpersuadeconfirm))
        return {club, 3, 1};
    if (within(MajorCompKOQualification, MajorCompPlayoff))
        return {static_cast<int>(CompetitionID::ChampionsLeague)};
    if (is(EndSeasonReviewCupTargetMissed, BrandDealIntro))
        return {29};
    if (is(PlayerDemandsTreat))
        return {static_cast<int>(DiaryEvent::teamNightOut)};
    if (is(UpgradeRequestWithCoins))
        return {static_cast<int>(ConstructionType::medical)};
    if (is(CoachingBadgeFree))
        return {User().currentBadge + 1};
    if (is(LowerPricesRequest))
        return {90};
    if (is(BoardTargetSet, BoardTargetForSlot))
        return {is(BoardTargetSet) ? 0 : 1};
    return {2, 2, 2, "As given"};
}
}

void Raise(TickerTapePanelType kind)
{
    const auto [param1, param2, param3, text] = Arrange(kind);
    TickerTapeList::NewMessage(UsualSpeaker(kind), kind, "BtnNo", "BtnYes", TickerTapeList::kFirst, param1, param2,
                               param3, text);
}
}
