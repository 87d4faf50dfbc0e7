#pragma once

/// What a newspaper front page reports. The numbers stand in save files.
enum class NewsPaperHeadline : int
{
    None, YouAppointed, NewSigningFans1, NewSigningFans4, NewSigningFans3, TicketPricesChange, Managersacked1,
    Managersacked3, ExceptionalResult, ManagerSackingRumour, FansUnrest, ManagerAdmitsWeInDogFight,
    ManagerAdmitsRelegationFears, PoorResult1, FansBooManager, NewManagerAppointment1, NewManagerAppointment3,
    TeamWinsCups, TeamLosesInSemiFinalOfAnyCup, TeamwinsLeague, TeamPromoted, TeamLosesCupGameToLowRankedTeam,
    PlayerSold, Managerleaves, ManagerBemonasInjuries, Squadnotgoodenough, ManagerofMonth, YouthPlayerPromoted,
    GoodCupResult, CupFinalLoss, ContractTwoYearDeal, ContractNoDealFinalYear, ContractExpired, ContactDismissed,
    LeaveClubToJoinClub, AvoidRelegation, NewAcademyFacilitiesOpen, NewTrainingGroundOpen,
    FansUnhappyWithTicketAvailability, BoringFootball, PoorStyleNotPassing, PoorStyleNotLongBallDirect,
    TopTierManagerSacked, ManagerResigns, BigSigning, MajorRenewalStaff, MajorRenewalPlayer, ContractNewDealYou,
    WinlessRun, UnbeatenRun, WinStreak, MajorSponorshipDeal, YouJobReject, YouAppointedNeg, FansWantYouSacked,
    NewBoard, InterimManager, NewsHeadlineScoreWin, NewsHeadlineScoreLose, LoanSigningPermanent, GoodCulture,
    PoorCulture, PlayersLackPassion, SimplyNotGoodEnough, ChangesNeededToImprove, PlayersNotPlayingForTheShirt,
    PlayersNotGoodEnough, FansBlastManagerSelection, ManagerClueless, ChangesNeededFromTopDown, PlayersToBlame,
    BlastTeammatesPerformance, BlameUs, PlayersLettingTheFansDown, FansDeserveMore, SuperPerformance,
    TeamLookingGood, SoFarSoGood, PlayersAndManagementDeserveCredit, AnotherSolidPerformance, FansHailGoodTeam,
    FansHopeTeamCanKeepPerforming, ManagerDoingFineJob, StillMoreToCome, WeWillKeepImproving, FansSupportAmazing,
    HailsTheManagerAndThePlayers, ManagementAndPlayersFocused, FansTurnOn, NewStadiumPlanned,
    HasManagerLostDressingRoom, CriticisesTeammates, PlayersPraiseManager, ManagerPraisesImpressive,
    FansUnhappyWithLazy, SlamsHisPlayersForLackOfEffort, TournamentWin, SackedManagerMoreTime, ManagertoLeave,
    PlayerRumour, StaffSign, PersonOneMoreYear, PlayerJoinsStaff, PersonRetires, VoteConfidence, TargetsWillBeHit,
    ManagerDoingGood, PosNotAcceptable, StaffStrong, SquadBelief, BuysClub, PersonalInv, FansInv,
    ClubAdministration, Bankruptlooms, NoManagerHired, Win, Draw, Loss, YouthPlayerPoached, ManNotHappyWithWin,
    ManDeludedLose, Prediction, WinvBigTeam, WinvSmallTeam, DrawvBigTeam, DrawvSmallTeam, LosevBigTeam,
    LosevSmallTeam, ClubSeeksBuyer, PlayerIntoManagement, UpgradeAnnounced, FanLikePlaystyle,
};
