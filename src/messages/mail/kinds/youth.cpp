// The academy, the scholars whom clubs take from one another, and the under-23 side.

#include "messages/mail/table/mail_row.h"

#include "calendar/game_controller.h"
#include "finance/finance_controller.h"
#include "goals/weekly_targets_controller.h"
#include "match/match_day.h"
#include "show/players.h"
#include "show/training.h"
#include "squad/spoken_name.h"
#include "squad/squad_controller.h"
#include "squad/youth/newcomers.h"
#include "squad/youth/youth_manager.h"
#include "transfers/deals/signing_forecast.h"
#include "transfers/deals/talks.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"

namespace letters
{
namespace
{
Club& BoysClub(const Mail& mail) { return Still(ThePlayer(mail).GetClub()); }
Values BoysClubName(const Mail& mail) { return {(mail.GetClub() ? TheClub(mail) : BoysClub(mail))._clubName}; }
bool BoyIsAtAnotherClub(const Mail& mail) { return &BoysClub(mail) != MyClub() && !ThePlayer(mail).IsOnLoan(); }

/// By the rules of compensation his club has no say; without them it keeps a boy who may make its side.
bool ClubKeepsBoy(const Mail& mail)
{
    return !TransferMarket::DoEPRRulesApply(&BoysClub(mail), MyClub()) &&
           ThePlayer(mail).GetPotential() > BoysClub(mail).GetClubRating() - 2;
}

std::string HowHisClubSeesBoy(const Mail& mail) { return ClubKeepsBoy(mail) ? Phrase("MailClubMayKeepBoy") : ""; }

bool AcademyIsFull(const Mail& mail)
{
    int scholarYear = 0;
    if (YouthManager::CanGenerateYouthPlayer(scholarYear) ||
        (mail._mailType == AcademyPlayerSearch && ClubKeepsBoy(mail)))
        return false;
    Staff* scout = dialogue::InPost(StaffType::YouthScout);
    Tell(scout ? DialogueSpeaker(scout) : MyClub(), Dialogue::YouthScoutSquadFull);
    return true;
}

void ApproachBoy(Mail& mail)
{
    Player& boy = ThePlayer(mail);
    const bool isByRule = TransferMarket::DoEPRRulesApply(&BoysClub(mail), MyClub());
    Letter{.kind = ClubKeepsBoy(mail) ? OurApproachRejected
                   : isByRule         ? AcadPlayerOurApproachEPR
                                      : OurApproachNoEPR,
           .player = &boy,
           .club = &BoysClub(mail),
           .values = {boy.GetMinFeeThatTheClubWillAccept(true)}}
        .Send();
}

void TakeBoy(Mail& mail)
{
    Player& boy = ThePlayer(mail);
    Club& former = BoysClub(mail);
    OurClub()._financeController->PayTransferFee(&former, mail._value1, Utils::GetAgent(&boy), false);
    former._squadController->RemovePlayer(&boy);
    former.UpdateClubRating();
    boy.SetClub(nullptr);
    boy.ClearTransferState();
    boy._squadStatus = SquadStatus::None;
    boy.SetAsUserYouth(YearOfNewcomer(boy.GetAge() < 17 ? 1 : 2));
    Print(NewsPaperHeadline::YouthPlayerPoached, boy._pID, former._clubID);
}

/// A boy who isn't good enough for his own club either gives the game up.
void PassOnBoy(Mail& mail)
{
    Player& boy = ThePlayer(mail);
    Club& club = BoysClub(mail);
    Require(boy.GetPotential() < club.GetClubRating() - 4);
    club._squadController->ReleasePlayer(&boy, false, nullptr, 0);
    if (!boy.IsRetired())
        boy.Retire();
}

std::string WarningOfFee(const Mail& mail) { return CautionOfCost(SigningCost().WithFee(mail._value1)).Text(); }

constexpr Row TermsForBoy(MailType kind)
{
    return Row(kind, From::Board, {"EH_{0}ContractOffer", PlayersFullName})
        .With(BoysClubName, PlayerName, Sum<1>)
        .Adds(WarningOfFee)
        .When(PlayerIsAtTheirClub)
        .Decline("PullOut", PassOnBoy)
        .Accept({.caption = "PROCEED", .consequence = TakeBoy, .removesMail = true, .obstacle = AcademyIsFull});
}

bool IsOurScholar(const Mail& mail) { return ThePlayer(mail).IsAcademyPlayer() && !IsForOurClub(mail); }
bool WeHaveASay(const Mail& mail) { return !TransferMarket::DoEPRRulesApply(&OurClub(), &TheClub(mail)); }
Values RulesOfApproach(const Mail& mail) { return {Phrase(WeHaveASay(mail) ? "E_NoEPRtext" : "E_EPRtext")}; }

std::string WhatOthersKeepForBoy(const Mail& mail)
{
    return OfficeOnShares(mail._value1, Utils::GetAgent(&ThePlayer(mail)));
}

void LetScholarGo(Mail& mail)
{
    Player& scholar = ThePlayer(mail);
    TheClub(mail)._squadController->Hire(&scholar, scholar.GetWageEstimateForClub(&TheClub(mail), false), mail._value1,
                                         4, -1);
}

void KeepScholar(Mail& mail)
{
    Letter{.kind = AcadPlayInDemand,
           .sender = Utils::GetAgentName(&ThePlayer(mail), false),
           .player = &ThePlayer(mail),
           .delay = 1}
        .Send();
}

Values SeniorsPicked(const Mail& mail)
{
    return {Phrase(mail._fixedString1.empty() ? "E_U23GameNo1st" : "E_U23Game1stInc", mail._fixedString1)};
}
Values SeniorsProposed(const Mail& mail)
{
    return {Phrase(mail._fixedString1.empty() ? "E_U23GameNo1stNEW" : "E_U23Game1stIncNEW", mail._fixedString1)};
}
Values TwoWhoShone(const Mail& mail)
{
    return {SpokenName(dialogue::AnyPlayer(mail._value1)), SpokenName(dialogue::AnyPlayer(mail._value2))};
}

/// The new season begins without them. The days before its eve may be passed over.
Values LastDayForScholars(const Mail&) { return {Utils::ToDateString(DateManager::GetEndOfSeasonDate(), "d MMMM")}; }
Way FirstRecommended(const Mail& mail) { return To(Show::Scholar, TickerTapeEntry::GetPlayer(mail._value1)); }

/// Without a place in the academy he needs a contract.
std::string OnWhatTermsHeCame(const Mail& mail)
{
    if (mail._value2 == 0) // in older saves
        return "";
    return mail._value1 > 0 ? Phrase("MailCalledInSigned", MoneyText(mail._value1), std::to_string(mail._value2))
                            : Phrase("MailCalledInScholar");
}

bool GameIsAhead(const Mail& mail) { return User().U23OpponentClubID == mail._clubID; }
/// They play on the day after he is asked, and wait there for a user who wants to watch.
bool SideIsOpen(const Mail& mail)
{
    return GameIsAhead(mail) &&
           (DateManager::gameDate <= mail._appearDate || MailManager::DoesMailExist(WatchU23Match));
}
void ApproveSeniors(Mail&) { Memory().FirstTeamPlayersApprovedForNextU23Match = true; }
void LeaveGameToThem(Mail&) { OurClub().QuickSimU23Match(); }

/// On the first team's match day his place is with them. Who leaves the game before its end goes on from the save
/// before it, and finds the letter there.
void WatchGame(Mail& mail)
{
    GameController& game = *GameController::Instance();
    if (game.IsMatchDay())
        return LeaveGameToThem(mail);
    Fixture& match = Still(OurClub().GetU23MatchFixture());
    game.SetTodaysU23Fixture(&match);
    MatchDay::Open(match);
    MailManager::DestroyMail(&mail);
    User().weeklyTargets.OnWatchU23Match();
}
}

// clang-format off
constexpr Rows kYouth = {
    Row(YouthPlayerPromoted, From::Bench, {"EH_YouthPlayer-{0}", PlayersFullName}).With(PlayerName).Adds(OnWhatTermsHeCame),
    Row(YouthPlayerReleased, From::Academy, "EH_YouthAcademy").Gravely().With(FreeText),
    Row(AcademyRecommends, From::Academy, "EH_YouthAcademy").With(FreeText, LastDayForScholars)
        .Opens("Youth Academy", FirstRecommended),

    Row(AcademyPlayerSearch, From::YouthScout, "EH_PlayerSearch").With(PlayerName).Adds(HowHisClubSeesBoy)
        .When(BoyIsAtAnotherClub).Decline("Reject", PassOnBoy)
        .Accept({.caption = "Make Approach", .consequence = ApproachBoy, .removesMail = true, .obstacle = AcademyIsFull}),
    TermsForBoy(OurApproachNoEPR),
    TermsForBoy(AcadPlayerOurApproachEPR),
    Row(OurApproachRejected, From::Board, {"EH_{0}ContractProposalRejected", PlayersFullName}).Gravely().With(BoysClubName, PlayerName),
    Row(AcadPlayerApproach, From::TheirManager, {"EH_TransferOffer-{0}", PlayersFullName}).Until(Joins, Leaves, IsLent)
        .With(PlayerName, ClubName, Sum<1>, RulesOfApproach).Adds(WhatOthersKeepForBoy).When(IsOurScholar)
        .Back({.caption = "Reject", .consequence = KeepScholar, .removesMail = true, .condition = WeHaveASay})
        .Accept("MailLetHimGo", LetScholarGo),
    Row(AcadPlayInDemand, From::Agent, {"EH_NewContractRequest-{0}", PlayersFullName}).Until(Joins, Leaves).With(PlayerName),

    Row(U23GameThisWeek, From::Under23s, {"EH_Under23Game", ClubName}).With(ClubName, SeniorsPicked),
    Row(U23GameThisWeekToManager, From::Assistant, {"EH_Under23Game", ClubName}).Text("E_U23GameThisWeek")
        .With(ClubName, SeniorsProposed).When(SideIsOpen).StaysWhile(SideIsOpen)
        .Back({.caption = "SelectPlayers", .way = Page<Show::PlayersSelectPopUp>})
        .Accept("AGREE", ApproveSeniors),
    Row(WatchU23Match, From::Under23s, {"EH_Under23Game", ClubName}).Text("E_U23GameWatch").With(ClubName)
        .When(GameIsAhead).Decline("No Thanks", LeaveGameToThem).Accept("BeginMatch", WatchGame),
    Row(U23Game, From::Under23s, {"EH_Under23Report", ClubName}).With(ClubName, FreeText, TwoWhoShone),
};
// clang-format on
}
