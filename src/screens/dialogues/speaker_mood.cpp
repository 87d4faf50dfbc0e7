#include "messages/ticker_tape_entry.h"
#include "screens/dialogues/speaker_card.h"

#include <algorithm>

Avatar3D::Mood SpeakerCard::MoodFor(const TickerTapeEntry& entry)
{
    using enum TickerTapePanelType;
    // clang-format off
    static constexpr TickerTapePanelType kGlad[] = {
        ImpressedWithManager, PlayerLikesManagerStyle, PlayerLikesCoach, PlayerLikesManager, SquadMoraleHigh,
        PlayerChangePlaystyle, ComManagerIntroduction, ManagerIntroduction, ScoutIntroduction, CoachIntro,
        U23ManagerHired, AdvisorIntroduction, BoardWelcome, BoardWelcome1, CustomClubIntro, BoardIntroShort,
        ManagerHappyPlayerSigned, ManagerLikesNewSigning, ManagerThanks, ManagerThanksSupport,
        ManagerImpressedWithRecruitment, ManagerLadsPerformedWell, PlayerLikeTrainingGround, PL_MoraleBoost,
        SquadRested, SelectionChangeOkay, TalkToManagerPraisePerformanceAbove, TalkToManagerPraisePerformanceBelow,
        TalkToManagerMatchPlaystyle, CoachAgreesWithPlaystyle, ManagerTacticsChangeWorked, SixGameTargetGood,
        SixGameTargetAchieved, ManagerTrainingVeryGood, ManagerTrainingGood, TrainingComment6, TrainingComment7,
        TrainingComment8, TrainingComment9, TrainingComment10, TrainingComment11, TrainingComment22, TrainingComment23,
        TrainingComment24, TrainingComment27, TrainingComment33, SquadRecovery, SquadRehab, SquadMoraleCamp,
        StaffSquadLuxuryBreak, ManagerAwayTrip, TrainingCampReturn, TeamBuildingBreakReturn, StaffBreakReturn,
        TeamNightOutReturn, PhysioPlayerReturn, PlayerTrainedNewPos, GrowthBoostConfirmed, YouthIntake,
        YouthPlayersForFirstTeam, StaffTrainingConfirm, StaffTrainingComplete, PostponeRetiring, StaffRoleWanted,
        RoleAccepted, AssistantManPromoteOfferYes, MajorCompKOQualification, BoardDelightedCupWin,
        BoardPleasedWithForm, BoardProgressPleasedDec, BoardProgressPleasedJan, FirstWin, ShareRequest,
        BoardTargetsAgreed, BoardPhilosopyResponse1, PrimaryTargetAchived, NewPrimaryTarget, EndSeasonReviewFinance1,
        EndSeasonReviewLgeWon, EndSeasonReviewPromotion, EndSeasonReviewCupWin1, EndSeasonReviewCupWin2,
        EndSeasonReviewUpgradedStad, EndSeasonReviewUpgrades1, EndSeasonReviewUpgrades2, EndSeasonContractNewDeal,
        ImprovedContractOffer, ContractExpireNewDealOffer, ContractOfferAcceptance, UpgradeCoachingBadge1,
        ExtendPlayerDealAsCoachAgree, ManagerIntInterested, OfferPlayerYes, AgentYes, CareerIntroJobs, ThanksPersuade,
        NewBoardInvestment, NewBillionaireInvestment, NewBillionaireInvestmentNonewDeal, GlobalLocalInvestment,
        SupportersAutoInvestment, FansFundsResults, PersonalFundsResults, KeyFinancialsExceeded, CoinRewardSup,
        DailyBonus, BoardAnnouncesStadiumBuild, UpgradeRequestApproved, OverLimited, AdministrationEnded,
        SponsorAcceptedMsg, FacilitiesUpgradeRestaurant, FacilitiesUpgradeGeneric, WinXGHigh, WinXGHigherthanopp,
        WinXGMuchHigherthanopp,
    };
    static constexpr TickerTapePanelType kCross[] = {
        PlayerINeedToPlayMore, PlayerDislikesCoach, PlayerDislikesManager, PlayerDoesntLikeTrainingGround,
        PlayerTransferRequest, PlayerUnhappy, PlayerVeryUnhappy, PlayerMoansAboutPlayer, PlayerComplainsTeam,
        PlayerCultureChange, PlayerCultureChange1, PlayersAskforChange, PlayersMoansAboutTrainingToRelaxed,
        PlayerMoansAboutTrainingToHard, PlayerFineReaction, PLIambetter, PLNotPicked, PLAResponseNeg,
        RedCardExplBadBeh, ManagerNotInPlacePlayer, KeyStaffNotInPlacePlayer, TrainingComment1, ManagerUnhappyWithSale,
        ManagerUnhappyWithSaleRes, ManagerUnhappyNoSigning, ManagerNotHappyWithPerformance,
        ManagerNotHappyWithAttitude, ManagerNotHappyNoBonus, ManagerRedCard, PlayerBehaviour7, ManagerTrainingPoor,
        ManagerCultureVeryPoor, ManagerUnhappyAtYou, ManagerUnhappyAtBudgetCut, ManagerQuestionsYourAbility,
        ManagerNotImpressedWithSquadInvestment, ManagerWantsImprovedDeal, KeyStaffInPlace,
        ManagerReactionPhilosophyChange, ManagerWontAdoptPlaystyle, SelectionChangeNotHappy, SelectionChangeNo,
        SixGameTargetFailed, TalkToManagerPraiseDemandImprovementsAbove,
        TalkToManagerPraiseDemandImprovementsBelowWageLower, ManagerDemandsStaffTermination,
        ManagerThreatensQuitStaffTermination, ManagerFuriousWithNoStaffTermination, ManagerResignsStaffTermination,
        ManagerQuitThreatInterference, ManagerQuitsInterference, ManagerQuitsNoInvestmentAndBehindTarget,
        ManagerQuitsNoStaff, ManagerResignsUnhappy, BoardConcernedWithForm, BoardConfidenceInYou,
        BoardDisappointedCupExit, BoardTargetNotHappyBudget2, BoardTargetNotHappyTargets1, OverBudgetAvailableFunds2,
        TicketAvailability, ManagerNotInPlace, EndSeasonReviewFinance4, EndSeasonReviewFinance5,
        EndSeasonReviewTarget3, EndSeasonContractDismiss, BoardSacksYou, JobApproachYouSacked,
        DirectorTerminateConfirmRefuse, AdministratorUltimatum, BoardCheating,
    };
    // clang-format on
    return Avatar3D::MoodAfter(
        static_cast<int>(std::ranges::count(kGlad, entry.panelType) - std::ranges::count(kCross, entry.panelType)));
}
