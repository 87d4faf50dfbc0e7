#include "messages/ticker_tape_entry.h"
#include "screens/dialogues/speaker_card.h"

#include <algorithm>

Avatar3D::Mood SpeakerCard::MoodFor(const TickerTapeEntry& entry)
{
    using enum TickerTapePanelType;
    // clang-format off
    static constexpr TickerTapePanelType kGlad[] = {
        ImpressedWithManager, PlayerLikesManagerStyle, PlayerLikesCoach, PlayerLikesManager, SquadMoraleHigh,
        ComManagerIntroduction, ManagerIntroduction, ScoutIntroduction, BoardWelcome, BoardWelcome1, CustomClubIntro,
        AdvisorIntroduction, CoachIntro, ManagerHappyPlayerSigned, ManagerThanks, PlayerLikeTrainingGround,
        ManagerLadsPerformedWell, MajorCompKOQualification, BoardDelightedCupWin, BoardPleasedWithForm,
        BoardProgressPleasedDec, BoardProgressPleasedJan, ManagerLikesNewSigning, CoachAgreesWithPlaystyle,
        EndSeasonContractNewDeal, StaffTrainingComplete, ManagerThanksSupport, PhysioPlayerReturn, PlayerReturnsRehab,
        DailyBonus, BoardTargetsAgreed, ManagerImpressedWithRecruitment, NewBoardInvestment, NewBillionaireInvestment,
        FirstWin, PlayerTrainedNewPos, ManagerTrainingVeryGood, ManagerTrainingGood, EndSeasonReviewLgeWon,
        EndSeasonReviewPromotion, EndSeasonReviewCupWin1, EndSeasonReviewCupWin2, ImprovedContractOffer,
        ContractOfferAcceptance, YouthIntake, BoardAnnouncesStadiumBuild, PostponeRetiring, RoleAccepted,
        ManagerTacticsChangeWorked, SixGameTargetAchieved, TrainingCampReturn, TeamBuildingBreakReturn,
        StaffBreakReturn, AdministrationEnded, ThanksPersuade, PrimaryTargetAchived, WinXGHigh, WinXGHigherthanopp,
        WinXGMuchHigherthanopp, SponsorAcceptedMsg, FacilitiesUpgradeRestaurant, FacilitiesUpgradeGeneric,
    };
    static constexpr TickerTapePanelType kCross[] = {
        PlayerINeedToPlayMore, PlayerDislikesCoach, PlayerDislikesManager, PlayerDoesntLikeTrainingGround,
        ManagerUnhappyWithSale, ManagerUnhappyNoSigning, ManagerNotHappyWithPerformance, ManagerNotHappyWithAttitude,
        ManagerNotHappyNoBonus, PlayerTransferRequest, BoardDisappointedCupExit, PlayerMoansAboutPlayer, PlayerUnhappy,
        PlayerVeryUnhappy, BoardSacksYou, EndSeasonContractDismiss, ManagerUnhappyAtYou, ManagerQuitThreatInterference,
        ManagerQuitsInterference, ManagerNotImpressedWithSquadInvestment, ManagerQuitsNoInvestmentAndBehindTarget,
        ManagerQuestionsYourAbility, ManagerResignsUnhappy, PlayersMoansAboutTrainingToRelaxed,
        PlayerMoansAboutTrainingToHard, ManagerDemandsStaffTermination, ManagerThreatensQuitStaffTermination,
        ManagerResignsStaffTermination, ManagerFuriousWithNoStaffTermination, ManagerTrainingPoor,
        ManagerCultureVeryPoor, PlayerComplainsTeam, ManagerUnhappyAtBudgetCut, BoardCheating, SixGameTargetFailed,
        SelectionChangeNotHappy, ManagerQuitsNoStaff, AdministratorUltimatum, PLIambetter, PLNotPicked,
    };
    // clang-format on
    return Avatar3D::MoodAfter(
        static_cast<int>(std::ranges::count(kGlad, entry.panelType) - std::ranges::count(kCross, entry.panelType)));
}
