// Players whom the user's club might sign: who recommends them, and how his own bids end.

#include "messages/mail/table/mail_row.h"

#include "engine/text/terms.h"
#include "squad/morale/morale_manager.h"
#include "squad/squad_controller.h"
#include "staff/manager_seat.h"
#include "transfers/deals/signing_forecast.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"

namespace letters
{
namespace
{
bool IsStillElsewhere(const Mail& mail) { return ThePlayer(mail).GetClub() != &OurClub(); }
/// Whoever has just joined another club stays there until the next window.
bool IsStillToBeHad(const Mail& mail) { return IsStillElsewhere(mail) && !ThePlayer(mail).IsTransferLocked(); }

/// Until the user has put his terms to him. He hears them once.
bool AwaitsTerms(const Mail& mail)
{
    PlayerBidState bid{};
    TransferMarket::IsPlayerBidOpen(&ThePlayer(mail), bid);
    return IsStillElsewhere(mail) && bid != PlayerBidState::wagesProposed;
}

/// Until he has signed, or the deal has fallen through.
bool DealIsOpen(const Mail& mail)
{
    return IsStillElsewhere(mail) && (TransferMarket::HasHadBidAccepted(&ThePlayer(mail)) ||
                                      TransferMarket::IsPlayerWeighingTerms(&ThePlayer(mail)));
}

std::string PositionWanted(PlayingPosition position)
{
    const std::string name = Within(Player::GetPositionName(position));
    const Staff* manager = MyClub() ? MyClub()->GetStaffMember(StaffType::Manager) : nullptr;
    return manager && IsOnlyForSecondFormation(position, *manager)
               ? Phrase("MailPositionOnlyFor", name, Utils::GetFormationString(manager->GetSecondaryFormation()))
               : name;
}

/// The first value has a bit for each position.
Values PositionsWanted(const Mail& mail)
{
    std::vector<std::string> positions;
    for (int bit = 0; bit < static_cast<int>(PlayingPosition::Count); ++bit)
        if (mail._value1 >> bit & 1)
            positions.push_back(PositionWanted(static_cast<PlayingPosition>(bit)));
    return {engine::Terms::Row(positions)};
}

/// A chairman only has to change his plan while the bank lets him.
std::string SomeAreTooDear(const Mail& mail)
{
    const auto isTooDear = [](Player* target) { return !IsOurs(*target) && LikelyCostOfDeal(*target).IsOverFunds(); };
    return MyClub() && std::ranges::any_of(ListedPlayers(mail), isTooDear) ? Phrase("MailTargetsTooDear") : "";
}

std::string WhatBoardsBidMayTake(const Mail& mail)
{
    return mail._value1 > 0 ? Phrase("MailBoardsBidCost", MoneyText(mail._value1)) : "";
}

template <Date (*LastDay)()>
Values LastDayOf(const Mail&)
{
    return {Utils::ToLongDateString(LastDay())};
}

/// He may read of it a day later.
Values LastDayOfThisWindow(const Mail& mail)
{
    const Date summer = TransferMarket::GetSummerWindowEndDate();
    const Date last = mail._appearDate.Month() <= May ? TransferMarket::GetWinterWindowEndDate() : summer;
    return {Utils::ToDateString(last, "d MMMM")};
}

/// The fee was agreed on the day of the mail.
Values LastDayForTerms(const Mail& mail)
{
    return {Utils::ToDateString(TransferMarket::GetLastDayOfDeal(mail._appearDate), "d MMMM")};
}

/// What the user or his scouts have marked themselves stays.
void DropFromShortlist(Mail& mail)
{
    const StaffType markedBy = TransferMarket::GetShortlistedBy(&ThePlayer(mail));
    if (markedBy == StaffType::Manager || markedBy == StaffType::U23Manager)
        TransferMarket::RemoveShortlistedPlayer(&ThePlayer(mail));
}
void LoseInterest(Mail& mail) { TransferMarket::CancelInterest(&ThePlayer(mail)); }
void WithdrawBid(Mail& mail) { TransferMarket::ClearPlayerBid(&ThePlayer(mail)); }

/// The days wait for terms no longer than the day's offers last, and his profile says so.
void RestIfTooLate(Mail& mail)
{
    if (TransferMarket::HasReachedMaxDailyOffers())
        mail._requiresAction = Urgency::None;
}

/// More often than not a manager minds being ignored; his successor has asked for nobody.
template <Dialogue Complaint>
void ManagerComplains(Mail& mail)
{
    if (engine::Random::Below(0, 100) >= 41 && !UserRunsFootball() && IsStillElsewhere(mail) &&
        mail.IsSignedBy(dialogue::OurManager()))
        TickerTapeList::NewMessage(&dialogue::OurManager(), Complaint, "", "ButtonOkay", 0, mail._playerID);
}

/// The armband goes to the strongest character unless the user names somebody, so a newcomer may wear it at once.
Values NewCaptain(const Mail& mail)
{
    const Player* player = mail.GetPlayer();
    const bool leadsUs =
        player && player->IsCaptain() && player->GetClub() == MyClub() && Memory().UserSetClubCaptain != player->_pID;
    return {leadsUs ? Phrase("MailNewCaptain") : ""};
}

/// Others would mind, he can't play yet, or there is no place for him.
std::string Misgivings(const Mail& mail)
{
    const Player& target = ThePlayer(mail);
    std::string doubts = MoraleManager::WouldDisappoint(target) ? Phrase("MailBelowOurLevel") : "";
    if (target.IsInjured())
        doubts = engine::Terms::Join(
            doubts, Phrase("MailTargetInjured", Within(target.GetEstimatedDaysLeftUntilRecoveryString())));
    return engine::Terms::Join(doubts, LackOfRoom(mail));
}

constexpr Row SigningRequest(MailType kind, From from)
{
    return Row(kind, from, "EH_TransferTarget")
        .With(PlayerName)
        .Adds(Misgivings)
        .Shows(Card::Comparison)
        .When(IsStillToBeHad)
        .Decline("Decline", DropFromShortlist)
        .Opens("ViewProfile", Profile);
}
constexpr Row ForTheSide(MailType kind)
{
    return SigningRequest(kind, From::Recruiter)
        .TextForManager("E_ManagerSigningReq1stStringNEW")
        .IfUnanswered(ManagerComplains<Dialogue::ManagerUnhappyNoSigning>);
}
constexpr Row ForTheBench(MailType kind)
{
    return SigningRequest(kind, From::Recruiter)
        .Text("E_ManagerSigningReqReserve")
        .TextForManager("E_ManagerSigningReqReserveNEW")
        .IfUnanswered(ManagerComplains<Dialogue::ManagerDisappointedNoSigning>);
}
constexpr Row Candidates(MailType kind, From from, Subject subject)
{
    return Row(kind, from, subject).Shows(Card::Targets).Leave().Opens("View Squad", OurSquad);
}

constexpr Subject kAboutTarget{"EH_Re-{0}", PersonsFullName};
constexpr Subject kDealOff{"EH_TransferOff-{0}", PersonsFullName};
constexpr Subject kTermsAgreed{"EH_{0}ContractProposalAccepted", PersonsFullName};
constexpr Subject kTermsRefused{"EH_{0}ContractProposalRejected", PersonsFullName};

/// A head coach agrees nothing in advance.
std::string WhoCanBeSignedAhead(const Mail& mail)
{
    return mail._appearDate.Month() <= May && User().userRole != UserRole::Coach ? Phrase("MailPreContractsFromMarch")
                                                                                 : "";
}
}

// clang-format off
constexpr Rows kRecruitment = {
    ForTheSide(ManagerSigningReq1stString),
    ForTheSide(ManagerSigningReq1stStringUpgrade),
    ForTheBench(ManagerSigningReqReserve),
    ForTheBench(ManagerSigningReqReserveUpgrade),
    SigningRequest(U23ManagerSigningReq, From::Under23s),
    SigningRequest(U23ManagerSigningReqSS, From::Under23s),
    Candidates(TransferTargets, From::Recruiter, "E_KeyTargets").TextForManager("E_KeyTargetsScout").With(PositionsWanted)
        .Adds(SomeAreTooDear),
    Candidates(AgentPlayerOffers, From::UsersAgent, "Transfer Targets").Until(Joins),
    Candidates(AgentplayersExpiring, From::UsersAgent, "Transfer Targets").Until(Renews, Joins).TextForCoach("E_AgentplayersExpiringCoach"),
    Candidates(AgentplayersUnhappy, From::UsersAgent, "Transfer Targets"),
    Row(AgentPlayerOffer, From::Agent, kAboutTarget).Until(Leaves).With(PlayerName),

    Row(ScoutYouthPlayerRecommend2, From::HeadScout, {"EH_YouthPlayerRecommend-{0}", PlayersFullName}).Until(Renews, Leaves).With(PlayerName)
        .Leave().Opens("ViewProfile", Profile),
    Row(ScoutPlayerRecommend, From::OverseasScout, {"EH_ScoutReport-{0}", PlayersFullName}).Until(Leaves).With(PlayerName)
        .Opens("ViewProfile", Profile),
    Row(ScoutReportComp, From::HeadScout, {"EH_ScoutReport-{0}", PlayersFullName}).With(PlayerName),
    Row(ShortlistPlayerFree, From::HeadScout, kAboutTarget).Until(Joins).With(PlayerName),
    Row(PlayerPreInterest, From::Agent, kAboutTarget).Until(Joins).With(PlayerName).IfUnanswered(LoseInterest)
        .When(IsStillElsewhere).Decline("No Thanks", LoseInterest).Opens("ViewProfile", Profile),
    Row(PlayerPreInterestNo, From::Agent, kAboutTarget).Gravely().With(PlayerName).IfUnanswered(LoseInterest),

    Row(Boardbidsforplayer, From::Board, {"EH_TransferOffer-{0}", PlayersFullName}).With(PlayerName)
        .Adds(WhatBoardsBidMayTake),
    Row(YourTransferBlocked, From::Board, {"EH_TransferBlocked-{0}", PersonsFullName}).Until(Joins).Gravely().With(PersonName)
        .Leave().Opens("ViewProfile", Profile),
    Row(BoardBlocksContractBudget, From::Board, kAboutTarget).Until(Renews, Joins, Leaves).Gravely().Text("DirectorBidBreaksBudget")
        .TextForCoach("BoardsOfferBreaksBudget").With(PersonName).Leave().Opens("ViewProfile", Profile),
    Row(ContractOfferInterested, From::Agent, {"EH_{0}ContractOffer", PersonsFullName}).Until(Joins).With(PersonName, LastDayForTerms)
        .When(AwaitsTerms).StaysWhile(DealIsOpen).WaitsForDeed().Decline("PullOut", WithdrawBid)
        .Accept({.caption = "ViewProfile", .consequence = RestIfTooLate, .way = Profile}),
    Row(NewContractOfferRejected, From::Agent, kTermsRefused).Gravely().With(PersonName),
    Row(ContractRejectedOutBid, From::Agent, kTermsRefused).Gravely().With(PersonName).WithoutProfile(),
    Row(TransferRejectedOutBid, From::TheirBoard, kDealOff).Gravely().With(PersonName),
    Row(YourTransferFailed, From::Board, kDealOff).Gravely().With(PersonName).WithoutProfile(),
    Row(ContractOfferAccepted, From::Agent, kTermsAgreed).With(PersonName),
    Row(NewContractOfferConfirmed, From::Board, kTermsAgreed).Until(Leaves).With(PersonName, ManagersChoice, NewCaptain)
        .Adds(CoachOfOtherMind),
    Row(YourTransferCompleted, From::Board, {"EH_TransferCompleted-{0}", PlayersFullName}).With(PlayerName, Sum<1>, NewCaptain),

    Row(TransferWindowOpenSummer, From::Board, "EH_TransferWindowOpen").With(LastDayOf<TransferMarket::GetSummerWindowEndDate>),
    Row(TransferWindowOpenWinter, From::Board, "EH_TransferWindowOpen").With(LastDayOf<TransferMarket::GetWinterWindowEndDate>),
    Row(TransferWindowClosing, From::Board, "EH_TransferWindowClosing").With(LastDayOfThisWindow),
    Row(TransferWindowClosed, From::Board, "EH_TransferWindowClosed").Adds(WhoCanBeSignedAhead),
};
// clang-format on
}
