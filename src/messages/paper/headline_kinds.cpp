#include "messages/paper/story.h"

#include "competitions/competition_manager.h"
#include "competitions/cups/two_legged_tie.h"
#include "competitions/leagues/league.h"
#include "messages/row_index.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

namespace paper
{
namespace
{
using enum NewsPaperHeadline;
using enum NewsScene;

constexpr Line kScore = {"NewsHeadlineScore", Home, HomeGoals, Away, AwayGoals};

Line ByRole(Line director, Line manager, Line others)
{
    return User().userRole == UserRole::Director ? director : User().userRole == UserRole::Manager ? manager : others;
}
Line ByVoice(Line ofManager, Line ofAnother) { return IsManagerHeard() ? ofManager : ofAnother; }
bool IsAboutUs(const Story& story) { return story.First() == -1; }

// The user's job

Line YourAppointment(const Story&)
{
    return ByRole("NewsHeadlineYouAppointed", "NewsHeadlineNewManagerAppointment3", "NewsHeadlineNewHeadCoach");
}

Line YourSurpriseAppointment(const Story&)
{
    const Line gamble = {"NewsHeadlineYouAppointedNeg", You};
    return ByRole(gamble, gamble, "NewsHeadlineNewHeadCoach");
}

constexpr Line kYouAsManager = {"NewsSubTextNewManagerAppointment3", Us, You};

Line YourContract(const Story&)
{
    return ByRole({"NewsSubTextYouAppointednew", You, Us, Years1}, kYouAsManager,
                  {"NewsSubTextNewHCAppointment", Us, You, Years1});
}

Line YourWelcome(const Story&)
{
    if (!dialogue::OurClub().IsCustomClub())
        return YourContract;
    return HasHiredManager() ? Line{"NewsSubTextYouAppointedCreatedClub", You, Us} : kYouAsManager;
}

Line YourPurchase(const Story&)
{
    return dialogue::OurClub().IsCustomClub() ? Line{"NewsHeadlineFoundsClub", You, Us}
                                              : Line{"NewsHeadlineBuysClub", You, Us};
}

Line YourPlans(const Story&)
{
    return dialogue::OurClub().IsCustomClub() ? Line{"NewsSubTextYouAppointedCreatedClub", You, Us}
                                              : Line{"NewsSubBuysClub", You};
}

/// Better terms don't always come with more years.
Line HeadlineOfYourDeal(const Story& story)
{
    return {story.First() > 0 ? "NewsHeadlineNewDealYou" : "NewsHeadlineNewTermsYou", You, Us};
}

Line YourNewDeal(const Story& story)
{
    return story.First() > 0 ? Line("NewsSubNewDealYou", Us, Years1, You) : Line("NewsSubNewTermsYou", Us, You);
}

Line FansWantYouOut(const Story&)
{
    return {User().userRole == UserRole::Chairman ? "NewsSubFansWantYouSackedChair" : "NewsSubFansWantYouSacked", Us,
            You};
}

// Comings and goings

/// Who signed in the morning may have played by the time that the paper is out. Then nobody waits for his debut.
bool HasPlayed(const Story& story) { return OfPlayer1(story).player->_totalMatchesPlayedForClub > 0; }

Line FansOnSigning(const Story& story)
{
    return {HasPlayed(story) ? "NewsSubTextNewSigningFans1/4" : "NewsSubTextNewSigningFans1", PlayersClub1, Surname1};
}

Line FansOnDoubtfulSigning(const Story& story)
{
    return {HasPlayed(story) ? "NewsSubTextNewSigningFans3/2" : "NewsSubTextNewSigningFans3", Us, Player1};
}

/// By the time that the paper is out, his record may serve for a newcomer: so the story brings his name.
std::string Veteran(const Story& story)
{
    if (const std::string name = Given(story); !name.empty())
        return name;
    return story.First() != -1 ? Staff1(story) : Player2(story);
}

NewsPhoto OfVeteran(const Story& story)
{
    const NewsPhoto photo = OfStaff1OrPlayer2(story);
    dialogue::Require((photo.staff ? photo.staff->_name : photo.player->_playerName) == Veteran(story));
    return photo;
}

Line WhoStaysOn(const Story& story)
{
    return {"NewsHeadlinePersonOneMoreYear", story.First() != -1 ? StaffSurname1 : Player2};
}

Line OneMoreYear(const Story& story)
{
    return story.First() != -1 ? Line("NewsSubTextPersonOneMoreYear", Post1, Staff1, StaffsClub1)
                               : Line("NewsSubTextPersonOneMoreYear", Position2, Player2, PlayersClub2);
}

// The mood of a club

Line DogFight(const Story&)
{
    return ByVoice({"NewsSubTextManagerAdmitsWeInDogFight", Manager}, {"NewsSubTextCaptAdmitsWeInDogFight", Captain});
}

/// A club that the user founded may still be waiting for its very first win.
Line LengthOfWinlessRun(const Story&)
{
    const Club& us = dialogue::OurClub();
    const bool hasWon = !us.IsCustomClub() || us._seasonStats.won > 0;
    return {hasWon ? "NewsSubWinlessRun" : "NewsSubWinlessRun/2", Us, Number1};
}

/// A club that the user founded has no years to compare with.
Line FansHail(const Story&)
{
    return dialogue::OurClub().IsCustomClub() ? "NewsHeadlineFansHopeTeamCanKeepPerforming"
                                              : "NewsHeadlineFansHailProgress";
}

Line WhoFearsTheDrop(const Story& story)
{
    return {"NewsHeadlineManagerAdmitsRelegationFears", !IsAboutUs(story)  ? Staff1
                                                        : IsManagerHeard() ? Manager
                                                                           : Captain};
}

Line FearsOfTheDrop(const Story& story)
{
    if (!IsAboutUs(story))
        return {"NewsSubTextManagerAdmitsRelegationFears", StaffsClub1, Staff1};
    return ByVoice({"NewsSubTextManagerAdmitsRelegationFears", Us, Manager},
                   {"NewsSubTextCaptAdmitsRelegationFears", Us, Captain});
}

Line InjuryCrisis(const Story&)
{
    return {"NewsSubTextManagerBemoansInjuries", HasHiredManager() ? Manager : Assistant, Us};
}
Line HappyDressingRoom(const Story&)
{
    return ByVoice({"NewsSubTextGoodCulture", Manager}, {"NewsSubTextGoodCultureHCMAN", Captain});
}
Line SourDressingRoom(const Story&)
{
    return ByVoice({"NewsSubTextPoorCulture", Manager}, {"NewsSubTextPoorCultureHCMAN", Captain});
}
Line WhoLostTheDressingRoom(const Story& story)
{
    return {"NewsHeadlineManagerLostDressingRoom", IsAboutUs(story) ? Manager : Staff1};
}
Line WhoseDressingRoom(const Story& story)
{
    return {"NewsSubTextManagerLostDressingRoom", IsAboutUs(story) ? Us : StaffsClub1};
}
Line WhoSlamsEffort(const Story&)
{
    return ByVoice({"NewsHeadlineManagerSlamsLackOfEffort", Manager}, "NewsHeadlineFansSlamsLackOfEffort");
}

Line LackOfEffort(const Story&)
{
    return ByVoice({"NewsSubTextManagerSlamsLackOfEffort", Manager, Club1},
                   {"NewsSubFansSlamsLackOfEffort", Us, Club1});
}

/// Champions, the top three, the upper half, the middle, the lower half, the drop.
Line Forecast(const Story& story)
{
    const League& league = dialogue::Still(dialogue::AnyClub(story.First())._currentLeague);
    const int place = story.Second(), clubs = league.GetTeamCount();
    dialogue::Require(place > 0);
    return {place == 1                                        ? "NewsHeadlinePrediction1"
            : place <= 3                                      ? "NewsHeadlinePrediction2"
            : place < clubs / 2 - 1                           ? "NewsHeadlinePrediction3"
            : place < 3 * (clubs / 4) - 1                     ? "NewsHeadlinePrediction4"
            : place > clubs - league.GetRelegationCount(true) ? "NewsHeadlinePrediction6"
                                                              : "NewsHeadlinePrediction5",
            Club1};
}

// Match reports. The first parameter is the opponent, and the text the ground.

Line StarOfTheWin(const Story& story)
{
    constexpr Line kAngles[] = {{"NewsSubTextWin1", Player2, Winner},
                                {"NewsSubTextWin2", Player2, Winner, Loser},
                                {"NewsSubTextWin3", Winner, Player2}};
    return kAngles[story.angle];
}

Line BlameForDefeat(const Story& story)
{
    constexpr Line kAngles[] = {{"NewsSubTextLose1", Loser, Winner},
                                {"NewsSubTextLose2", Player2, Winner},
                                {"NewsSubTextLose3", Loser, Winner}};
    return kAngles[story.angle];
}

/// A thrashing, a shoot-out or a shower of goals is the news, whoever was expected to win. After a second leg it is who
/// goes on.
Line ByScore(const Story& story, const char* usual)
{
    constexpr int kThrashing = 4, kManyGoals = 6;
    const Fixture& match = MatchOf(story);
    if (const Club* winner = match.IsSecondLegMatch() ? DecideTie(match).winner : nullptr;
        winner && !match.WentToPenalties())
        return {winner == &dialogue::OurClub() ? "NewsHeadlineTieWon" : "NewsHeadlineTieLost", Us};
    const int goals = match.HomeGoals() + match.AwayGoals(), margin = std::abs(match.HomeGoals() - match.AwayGoals());
    const bool isWon = match.GetWinner() == &dialogue::OurClub();
    return {match.WentToPenalties()              ? isWon ? "NewsHeadlineWinOnPenalties" : "NewsHeadlineLoseOnPenalties"
            : margin >= kThrashing               ? isWon ? "NewsHeadlineBigWin" : "NewsHeadlineBigDefeat"
            : goals == 0                         ? "NewsHeadlineGoalless"
            : goals >= kManyGoals && margin == 0 ? "NewsHeadlineManyGoals"
                                                 : usual,
            Us, Club1, Given};
}

bool NamesScorer(const Story& story) { return story.angle == 2 && TickerTapeEntry::GetPlayer(story.Second()); }
Line AnyWin(const Story& story)
{
    return NamesScorer(story) ? Line("NewsHeadlineWin1", Player2, Us) : ByScore(story, "NewsHeadlineWin2");
}
NewsPhoto OfScorerOrManager(const Story& story) { return NamesScorer(story) ? OfPlayer2(story) : OfManager(story); }
Line SurpriseWin(const Story& story) { return ByScore(story, "NewsHeadlineWin4"); }
/// By a single goal it may have been close, or taken extra time.
Line ExpectedWin(const Story& story)
{
    const Fixture& match = MatchOf(story);
    const bool isClear = std::abs(match.HomeGoals() - match.AwayGoals()) > 1;
    return ByScore(story, isClear ? "NewsHeadlineWin5" : "NewsHeadlineWin2");
}
Line AnyDraw(const Story& story) { return ByScore(story, "NewsHeadlineDraw1"); }
Line GoodDraw(const Story& story) { return ByScore(story, "NewsHeadlineDraw4"); }
Line PoorDraw(const Story& story) { return ByScore(story, "NewsHeadlineDraw5"); }
Line AnyDefeat(const Story& story)
{
    const bool isAtHome = CompetitionManager::GetHost(MatchOf(story)) == &dialogue::OurClub();
    return ByScore(story, isAtHome ? "NewsHeadlineLose2" : "NewsHeadlineLose1");
}
Line ExpectedDefeat(const Story& story) { return ByScore(story, "NewsHeadlineLose5"); }
Line EmbarrassingDefeat(const Story& story) { return ByScore(story, "NewsHeadlineLose4"); }

Line Result(const Story& story)
{
    if (MatchOf(story).WentToPenalties())
        return {"NewsSubTextResultOnPenalties", Home, HomeGoals, AwayGoals, Away, Winner};
    return {"NewsSubTextResult", Home, HomeGoals, AwayGoals, Away};
}

constexpr int kSober = 0, kCross = -1;

// clang-format off
// kind, drawing, photograph, headline, sub-heading, and the face that goes with it unless it is a smile
constexpr std::initializer_list<Row> kRows = {
    {YouAppointed, Deal, OfUser, YourAppointment, YourWelcome},
    {NewSigningFans1, Deal, OfPlayer1, {"NewsHeadlineNewSigningFans1"}, FansOnSigning},
    {NewSigningFans4, Deal, OfPlayer1, {"NewsHeadlineNewSigningFans4", Us}, FansOnSigning},
    {NewSigningFans3, Deal, OfPlayer1, {"NewsHeadlineNewSigningFans3"}, FansOnDoubtfulSigning, kSober},
    {TicketPricesChange, Ground, OfBoard, {"NewsHeadlineTicketPricesChange"},
        {"NewsSubTextTicketPricesChange"}, kSober},
    {Managersacked1, Press, OfStaff1, {"NewsHeadlineManagersacked1"}, {"NewsSubTextManagersacked1", Staff1}, kSober},
    {Managersacked3, Press, OfStaff1, {"NewsHeadlineManagersacked3", Us},
        {"NewsSubTextManagersacked3", Staff1}, kSober},
    {ExceptionalResult, Goal, OfManager, {"NewsHeadlineExceptionalResult", Us},
        {"NewsSubTextExceptionalResult", Us, Club1}},
    {ManagerSackingRumour, Press, OfManager, {"NewsHeadlineManagerSackingRumour", Manager},
        {"NewsSubTextManagerSackingRumour", Manager, Us}, kSober},
    {FansUnrest, Ground, OfManager, {"NewsHeadlineFansUnrest"}, {"NewsSubTextFansUnrest", Us}, kSober},
    {ManagerAdmitsWeInDogFight, Ground, OfManagerOrCaptain,
        {"NewsHeadlineManagerAdmitsWeInDogFight"}, DogFight, kSober},
    {ManagerAdmitsRelegationFears, Press, OfManagerOrCaptain, WhoFearsTheDrop, FearsOfTheDrop, kSober},
    {PoorResult1, Goal, OfManager, {"NewsHeadlinePoorResult1"}, {"NewsSubTextPoorResult1", Manager, Club1}, kCross},
    {FansBooManager, Ground, OfManager, {"NewsHeadlineFansBooManager"}, {"NewsSubTextFansBooManager"}, kCross},
    {NewManagerAppointment1, Deal, OfManager, {"NewsHeadlineNewManagerAppointment1"},
        {"NewsSubTextNewManagerAppointment1", Manager, Us}},
    {NewManagerAppointment3, Deal, OfManager, {"NewsHeadlineNewManagerAppointment3"},
        {"NewsSubTextNewManagerAppointment3", Us, Manager}},
    {TeamWinsCups, Crowd, OfManager1, {"NewsHeadlineTeamWinsCups", Club1, Competition},
        {"NewsSubTextTeamWinsCups", Club1, Competition}},
    {TeamLosesInSemiFinalOfAnyCup, Ground, OfManager, {"NewsHeadlineTeamLosesInSemiFinalOfAnyCup", Us},
        {"NewsSubTextTeamLosesInSemiFinalOfAnyCup", Us, Competition}, kSober},
    {TeamwinsLeague, Crowd, OfManager1, {"NewsHeadlineTeamwinsLeague", Club1},
        {"NewsSubTextTeamwinsLeague", Club1, Competition}},
    {TeamPromoted, Crowd, OfManager, {"NewsHeadlineTeamPromoted", Us}, {"NewsSubTextTeamPromoted", Us, LeagueAbove}},
    {TeamLosesCupGameToLowRankedTeam, Goal, OfManager, {"NewsHeadlineTeamLosesCupGameToLowRankedTeam", Us, Competition},
        {"NewsSubTextTeamLosesCupGameToLowRankedTeam", Us, Competition}, kCross},
    {PlayerSold, Deal, OfPlayer1, {"NewsHeadlinePlayerSold"},
        {"NewsSubTextPlayerSold", Us, Player1, PlayersClub1}, kSober},
    {Managerleaves, Press, OfStaff1, {"NewsHeadlineManagerleaves"}, {"NewsSubTextManagerleaves", Us, Staff1}, kSober},
    {ManagerBemoansInjuries, Press, OfManagerOrAssistant, {"NewsHeadlineManagerBemoansInjuries"}, InjuryCrisis, kSober},
    {Squadnotgoodenough, TacticsBoard, OfManager, {"NewsHeadlineSquadnotgoodenough"},
        {"NewsSubTextSquadnotgoodenough", Manager, Us}, kCross},
    {ManagerofMonth, Press, OfManager, {"NewsHeadlineManagerofMonth", Manager},
        {"NewsSubTextManagerofMonth", Us, Manager}},
    {YouthPlayerPromoted, Ground, OfPlayer1, {"NewsHeadlineYouthPlayerPromoted"},
        {"NewsSubTextYouthPlayerPromoted", Player1}},
    {GoodCupResult, Goal, OfManager, {"NewsHeadlineGoodCupResult", Us}, {"NewsQuoteGoodCupResult", Us, Club1}},
    {CupFinalLoss, Ground, OfManager, {"NewsHeadlineCupFinalLoss", Us},
        {"NewsSubTextCupFinalLoss", Us, Club1, Competition}, kSober},
    {ContractTwoYearDeal, Deal, OfUser, {"NewsHeadlineContractTwoYearDeal", YourSurname, Us},
        {"NewsSubTextContractTwoYearDeal", You, Us}},
    {ContractNoDealFinalYear, Deal, OfUser, {"NewsHeadlineContractNoDealFinalYear", YourSurname},
        {"NewsSubTextContractNoDealFinalYear", You, Us}, kSober},
    {ContractExpired, Deal, OfUser, {"NewsHeadlineContractExpired", Club1, YourSurname},
        {"NewsSubTextContractExpired", Club1, You}, kSober},
    {ContactDismissed, Press, OfUser, {"NewsHeadlineContactDismissed", Club1, YourSurname},
        {"NewsSubTextContactDismissed", Club1, You}, kSober},
    {LeaveClubToJoinClub, Deal, OfUser, {"NewsHeadlineLeaveClubToJoinClub", YourSurname, Club1, Us},
        {"NewsSubTextLeaveClubToJoinClub", Club1, YourSurname, Us}},
    {AvoidRelegation, Crowd, OfManager, {"NewsHeadlineAvoidRelegation", Us},
        {"NewsSubTextAvoidRelegation", Us, OurLeague}},
    {NewAcademyFacilitiesOpen, Ground, OfBoard, {"NewsHeadlineNewAcademyFacilitiesOpen"},
        {"NewsSubTextNewAcademyFacilitiesOpen", Us}},
    {NewTrainingGroundOpen, Ground, OfBoard, {"NewsHeadlineNewTrainingGroundOpen"},
        {"NewsSubTextNewTrainingGroundOpen", Us}},
    {FansUnhappyWithTicketAvailability, Ground, OfBoard, {"NewsHeadlineFansUnhappyWithTicketAvailability"},
        {"NewsSubTextFansUnhappyWithTicketAvailability", Us}, kSober},
    {BoringFootball, TacticsBoard, OfManager, {"NewsHeadlineBoringFootball"},
        {"NewsSubTextBoringFootball", Us}, kSober},
    {PoorStyleNotPassing, TacticsBoard, OfManager, {"NewsHeadlinePoorStyle"},
        {"NewsSubTextPoorStyleNotpassing"}, kSober},
    {PoorStyleNotLongBallDirect, TacticsBoard, OfManager, {"NewsHeadlinePoorStyle"},
        {"NewsSubTextPoorStyleNotDirectLong", Us}, kSober},
    {TopTierManagerSacked, Press, OfStaff1, {"NewsHeadlineOtherManagerSacked", Club2, Staff1},
        {"NewsSubTextOtherManagerSacked", Club2, Successor, Staff1}, kSober},
    {ManagerResigns, Press, OfStaff1, {"NewsHeadlineManagerResigns", StaffSurname1, Club2},
        {"NewsSubTextManagerResigns", Club2, Staff1}, kSober},
    {BigSigning, Deal, OfPlayer1, {"NewsHeadlineNewSigningBig", Surname1, PlayersClub1, ShortSum2}, FansOnSigning},
    {MajorRenewalStaff, Deal, OfStaff1, {"NewsHeadlineMajorRenewal", StaffSurname1},
        {"NewsSubMajorRenewal", StaffSurname1, Years2, StaffsDeal}},
    {MajorRenewalPlayer, Deal, OfPlayer1, {"NewsHeadlineMajorRenewal", Player1},
        {"NewsSubMajorRenewal", Player1, Years2, PlayersDeal}},
    {ContractNewDealYou, Deal, OfUser, HeadlineOfYourDeal, YourNewDeal},
    {WinlessRun, Ground, OfManager, {"NewsHeadlineWinlessRun", Us}, LengthOfWinlessRun, kSober},
    {UnbeatenRun, Goal, OfManager, {"NewsHeadlineunbeatenrun", Us}, {"NewsSubunbeatenrun", Us, Number1}},
    {WinStreak, Goal, OfManager, {"NewsHeadlineWinstreak", Us}, {"NewsSubWinstreak", Us, Number1}},
    {MajorSponsorshipDeal, Deal, OfDealMaker, {"NewsHeadlineMajorSponsorshipDeal"},
        {"NewsSubMajorSponsorshipDeal", Us, SponsorshipKind, Sponsor, SponsorYears, SponsorSum}},
    {YouJobReject, Press, OfUser, {"NewsHeadlineYouJobReject", You, Us}, {"NewsSubYouJobReject", You, Us, Club1}},
    {YouAppointedNeg, Deal, OfUser, YourSurpriseAppointment, YourContract},
    {FansWantYouSacked, Press, OfUser, {"NewsHeadlineFansWantYouSacked"}, FansWantYouOut, kSober},
    {NewBoard, Press, OfBoard1, {"NewsHeadlineNewBoard", Club1OrUs}, {"NewsSubNewBoard", Club1OrUs}},
    {InterimManager, Press, OfManager, {"NewsQuoteInterimManager", Staff1, Us},
        {"NewsSubTextInterimManager", Us, Staff1}, kSober},
    {NewsHeadlineScoreWin, Goal, OfPlayer2, kScore, StarOfTheWin},
    {NewsHeadlineScoreLose, Goal, OfCulprit, kScore, BlameForDefeat, kCross},
    {LoanSigningPermanent, Deal, OfPlayer1, {"NewsHeadlineLoanSigningPermanent", Player1},
        {"NewsSubTextLoanSigningPermanent", Club2, Player1}},
    {GoodCulture, Press, OfManagerOrCaptain, {"NewsHeadlineGoodCulture"}, HappyDressingRoom},
    {PoorCulture, Press, OfManagerOrCaptain, {"NewsHeadlinePoorCulture"}, SourDressingRoom, kCross},
    {PlayersLackPassion, Ground, OfFans, {"NewsHeadlinePlayersLackPassion"},
        {"NewsSubTextPlayersLackPassion", Us, Club1}, kCross},
    {SimplyNotGoodEnough, Press, OfManager, {"NewsHeadlineSimplyNotGood"}, {"NewsSubTextSimplyNotGood", Club1}, kCross},
    {ChangesNeededToImprove, TacticsBoard, OfManager, {"NewsHeadlineChangesNeeded"},
        {"NewsSubTextChangesNeeded", Us, Club1}, kCross},
    {PlayersNotPlayingForTheShirt, Press, OfManager, {"NewsHeadlinePlayersNotPlaying"},
        {"NewsSubTextPlayersNotPlaying"}, kCross},
    {PlayersNotGoodEnough, Press, OfManager, {"NewsHeadlinePlayersNotGoodEnough"},
        {"NewsSubTextPlayersNotGoodEnough", Us}, kSober},
    {FansBlastManagerSelection, TacticsBoard, OfManager, {"NewsHeadlineFansBlastSelection"},
        {"NewsSubTextFansBlastSelection"}, kCross},
    {ManagerClueless, TacticsBoard, OfManager, {"NewsHeadlineFansManagerClueless", Manager},
        {"NewsSubTextFansManagerClueless", Us, Manager, Club1}, kCross},
    {ChangesNeededFromTopDown, Press, OfManager, {"NewsHeadlineFansChangesFromTop"},
        {"NewsSubTextFansChangesFromTop"}, kCross},
    {PlayersToBlame, Press, OfSpokesman, {"NewsHeadlinePlayersToBlame"},
        {"NewsSubTextPlayersToBlame", Spokesman}, kCross},
    {BlastTeammatesPerformance, Press, OfSpokesman, {"NewsHeadlinePlayerBlastsTeamMates", Spokesman},
        {"NewsSubTextPlayerBlastsTeamMates", Spokesman, Club1}, kCross},
    {BlameUs, Press, OfSpokesman, {"NewsHeadlineBlameUs", Spokesman}, {"NewsSubTextBlameUs", Spokesman, Club1}, kSober},
    {PlayersLettingTheFansDown, Press, OfSpokesman, {"NewsHeadlinePlayersLettingFansDown", Spokesman},
        {"NewsSubTextPlayersLettingFansDown", Spokesman}, kSober},
    {FansDeserveMore, Press, OfSpokesman, {"NewsHeadlineFansDeserveMore", Spokesman},
        {"NewsSubTextFansDeserveMore", Spokesman, Club1}, kSober},
    {SuperPerformance, Goal, OfManager, {"NewsHeadlineSuperPerformance"}, {"NewsSubTextSuperPerformance", Us, Club1}},
    {TeamLookingGood, Press, OfManager, {"NewsHeadlineTeamLookingGood", Us},
        {"NewsSubTextSuperPerformance", Us, Club1}},
    {SoFarSoGood, Press, OfManager, {"NewsHeadlineSoFarSoGood"}, {"NewsSubTextSoFarSoGood", Club1}},
    {PlayersAndManagementDeserveCredit, Press, OfManager, {"NewsHeadlinePlayersManagementDeserve"},
        {"NewsSubTextPlayersManagementDeserve", Club1}},
    {AnotherSolidPerformance, Goal, OfManager, {"NewsHeadlineAnotherSolid", Us},
        {"NewsSubTextPlayersManagementDeserve", Club1}},
    {FansHailGoodTeam, Crowd, OfManager, FansHail, {"NewsSubTextFansHailProgress", Us, Club1}},
    {FansHopeTeamCanKeepPerforming, Crowd, OfManager, {"NewsHeadlineFansHopeTeamCanKeepPerforming"},
        {"NewsSubTextFansHailProgress", Us, Club1}},
    {ManagerDoingFineJob, Press, OfManager, {"NewsHeadlinePlayersManagementDeserve", Manager},
        {"NewsSubTextFansHailProgress", Us, Club1}},
    {StillMoreToCome, Press, OfCharacter, {"NewsHeadlineStillMoreToCome"},
        {"NewsSubTextStillMoreToCome", Us, Character, Club1}},
    {WeWillKeepImproving, Press, OfCharacter, {"NewsHeadlineWeWillKeepImproving", Character},
        {"NewsSubTextStillMoreToCome", Us, Character, Club1}},
    {FansSupportAmazing, Crowd, OfCharacter, {"NewsHeadlineFansSupportAmazing"},
        {"NewsSubtextFansSupportAmazing", Character, Us}},
    {HailsTheManagerAndThePlayers, Press, OfSpokesman, {"NewsHeadlineHailsTheManagerPlayers", Spokesman},
        {"NewsSubTextHailsTheManagerPlayers", Spokesman, Club1}},
    {ManagementAndPlayersFocused, TacticsBoard, OfCharacter, {"NewsHeadlineManagementPlayersFocused"},
        {"NewsSubTextManagementPlayersFocused", Character}},
    {FansTurnOn, Press, OfPlayer1, {"NewsHeadlineFansTurnOnPlayer", Player1},
        {"NewsSubTextFansTurnOnPlayer", Player1}, kSober},
    {NewStadiumPlanned, Ground, OfBoard, {"NewsHeadlineNewStadium", Us}, {"NewsSubTextNewStadium", Us}},
    {HasManagerLostDressingRoom, Press, OfStaff1OrManager, WhoLostTheDressingRoom, WhoseDressingRoom, kSober},
    {CriticisesTeammates, Press, OfPlayer1, {"NewsHeadlinePlayerCriticisesTeamMates", Player1},
        {"NewsSubTextPlayerCriticisesTeamMates", Player1, Club2}, kCross},
    {PlayersPraiseManager, Press, OfManager, {"NewsHeadlinePlayersPraiseManager", Manager},
        {"NewsSubTextPlayersPraiseManager", Club1}},
    {ManagerPraisesImpressive, Press, OfPlayer1, {"NewsHeadlineManagerPraisesPlayer", Manager, Player1},
        {"NewsSubTextManagerPraisesPlayer", Manager, Player1, Club2}},
    {FansUnhappyWithLazy, Press, OfPlayer1, {"NewsHeadlineFansUnhappyWithLazyPlayers", Player1},
        {"NewsSubTextFansUnhappyWithLazyPlayers", Us, Player1, Club2}, kSober},
    {SlamsHisPlayersForLackOfEffort, Press, OfFans, WhoSlamsEffort, LackOfEffort, kCross},
    {TournamentWin, Crowd, OfChampion1, {"NewsHeadlineTournamentWin", Country2, Country3, Given},
        {"NewsSubTextTournamentWin", Country2, Given, FinalScore, Country3}},
    {SackedManagerMoreTime, Press, OfStaff1, {"NewsHeadlineSackedManagerMoreTime", Club2},
        {"NewsSubTextSackedManagerMoreTime", Club2, StaffSurname1}, kSober},
    {ManagertoLeave, Press, OfStaff1, {"NewsHeadlineManagertoLeave", Staff1, StaffsClub1},
        {"NewsSubTextManagertoLeave", Staff1}, kSober},
    {PlayerRumour, Press, OfPlayer1, {"NewsHeadlinePlayerRumour", Club2, Surname1},
        {"NewsSubTextPlayerRumour", Surname1}, kSober},
    {StaffSign, Deal, OfStaff1, {"NewsHeadlineStaffSign", StaffsClub1},
        {"NewsSubTextStaffSign", Staff1, Post1, StaffsClub1}},
    {PersonOneMoreYear, Deal, OfStaff1OrPlayer2, WhoStaysOn, OneMoreYear},
    {PlayerJoinsStaff, Deal, OfStaff1, {"NewsHeadlinePlayerJoinsStaff", StaffSurname1, Post1},
        {"NewsSubTextPlayerJoinsStaff", StaffSurname1, Post1}},
    {PersonRetires, Ground, OfVeteran, {"NewsHeadlinePersonRetires", Veteran},
        {"NewsSubTextPersonRetires", Veteran, Years3}},
    {VoteConfidence, Press, OfStaff1, {"NewsHeadlineVoteConf", StaffsClub1, StaffSurname1},
        {"NewsSubTextVoteConf", You, StaffSurname1}, kSober},
    {TargetsWillBeHit, Press, OfUser, {"NewsHeadlineTargetsWillBeHit"}, {"NewsSubTargetsWillBeHit", You}, kSober},
    {ManagerDoingGood, Press, OfUser, {"NewsHeadlineManagerDoingGood", Manager},
        {"NewsSubManagerDoingGood", You, Manager}},
    {PosNotAcceptable, Press, OfUser, {"NewsHeadlinePosNotAcceptable"}, {"NewsSubPosNotAcceptable", You}, kCross},
    {StaffStrong, Press, OfUser, {"NewsHeadlineStaffStrong", You}, {"NewsSubStaffStrong", You}},
    {SquadBelief, Press, OfUser, {"NewsHeadlineSquadBelief", You}, {"NewsSubSquadBelief", You}, kSober},
    {BuysClub, Deal, OfUser, YourPurchase, YourPlans},
    {PersonalInv, Deal, OfUser, {"NewsHeadlinePersonalInv", You, Us}, {"NewsSubCashInv"}},
    {FansInv, Crowd, OfUser, {"NewsHeadlineFansInv", Sum1}, {"NewsSubCashInv"}},
    {ClubAdministration, Press, OfUser, {"NewsHeadlineClubAdmin", Us}, {"NewsSubClubAdmin"}, kSober},
    {Bankruptlooms, Press, OfUser, {"NewsHeadlineBankruptlooms", Us}, {"NewsSubBankruptlooms"}, kSober},
    {NoManagerHired, Press, OfUser, {"NewsHeadlineSimplyNotGood"}, {"NewsSubNoManagerHired", Us}, kSober},
    {Win, Goal, OfScorerOrManager, AnyWin, Result},
    {Draw, Ground, OfManager, AnyDraw, Result, kSober},
    {Loss, Ground, OfManager, AnyDefeat, Result, kCross},
    {YouthPlayerPoached, Deal, OfPlayer1, {"NewsHeadlineYouthPlayerPoached", PoachersClub},
        {"NewsHeadlineSubTextYouthPlayerPoached", PoachersClub, Player1, Club2OrNone, PoachersClub}},
    {ManNotHappyWithWin, Press, OfUser, {"NewsHeadlineManNotHappyWithWin"}, Result, kCross},
    {ManDeludedLose, Press, OfUser, {"NewsHeadlineManDeludedLose"}, {"NewsSubTextManDeludedLose"}},
    {Prediction, Ground, OfUser, Forecast, {"NewsSubTextPrediction", League1, Place2, Club1}, kSober},
    {WinvBigTeam, Goal, OfManager, SurpriseWin, Result},
    {WinvSmallTeam, Goal, OfManager, ExpectedWin, Result},
    {DrawvBigTeam, Ground, OfManager, GoodDraw, Result},
    {DrawvSmallTeam, Ground, OfManager, PoorDraw, Result, kSober},
    {LosevBigTeam, Ground, OfManager, ExpectedDefeat, Result, kCross},
    {LosevSmallTeam, Ground, OfManager, EmbarrassingDefeat, Result, kCross},
    {ClubSeeksBuyer, Press, OfFans1, {"NewsHeadlineClubSeeksBuyer", Club1}, {"NewsSubTextClubSeeksBuyer"}, kSober},
    {PlayerIntoManagement, TacticsBoard, OfStaff1, {"NewsHeadlinePlayerIntoManagement", StaffSurname1},
        {"NewsSubTextPlayerIntoManagement", Staff1}},
    {UpgradeAnnounced, Ground, OfBoard, {"NewsHeadlineUpgradeAnnounced", Facility},
        {"NewsSubTextUpgradeAnnounced", Facility}},
    {FanLikePlaystyle, Crowd, OfStaff1, {"NewsHeadlineFanLikePlaystyle", Staff1},
        {"NewsSubFanLikePlaystyle", StaffsClub1, Staff1}},
};
// clang-format on
}

const Row* RowOf(NewsPaperHeadline kind)
{
    static const RowIndex<Row> index("src/messages/paper/headline_kinds.cpp", {kRows}, YouAppointed);
    return index.Find(kind);
}
}
