// Other clubs' bids for the user's players, and what became of them. The values are the fee, the wage that the bidder
// offers him, and the offer's type.

#include "messages/mail/table/mail_row.h"

#include "finance/finance_controller.h"
#include "show/transfers.h"
#include "squad/squad_controller.h"
#include "staff/contract_terms.h"
#include "transfers/deals/board_sales.h"
#include "transfers/deals/buying_talks.h"
#include "transfers/deals/selling_talks.h"
#include "transfers/transfer_market.h"

#include <algorithm>

namespace letters
{
namespace
{
bool BidStands(const Mail& mail) { return IsOurs(ThePlayer(mail)) && !IsForOurClub(mail); }
bool SaleCanGoAhead(const Mail& mail) { return BidStands(mail) && !ThePlayer(mail).IsOnLoan(); }

int FeeOffered(const Mail& mail)
{
    return BuyingTalks::RoundTransferFee(
        TransferMarket::GetTransferNegotiationPayment(mail._mailType, mail._value1, mail._value3));
}
int SweetenerAsked(const Mail& mail) { return SellingTalks::GetSweetener(mail._value5); }

Values Fee(const Mail& mail) { return {MoneyText(FeeOffered(mail))}; }
Values Sweetener(const Mail& mail) { return {MoneyText(SweetenerAsked(mail))}; }
Values OpeningOffer(const Mail& mail)
{
    return {MoneyText(SellingTalks::GetOpeningOffer(ThePlayer(mail), TheClub(mail), mail._value1, mail._value3))};
}

void ReportSale(const Mail& about, MailType kind, int expiry, Urgency urgency, int fee = 0, int delay = 0)
{
    Letter{.kind = kind,
           .player = &ThePlayer(about),
           .club = &TheClub(about),
           .values = {fee, about._value2},
           .urgency = urgency,
           .expiry = expiry,
           .delay = delay}
        .Send();
}

void Transfer(const Mail& mail, int fee)
{
    TheClub(mail)._squadController->Hire(&ThePlayer(mail), mail._value2, fee, -1, -1);
}

/// Said before anybody haggles. The offer stays, in case the user brings somebody in.
bool BoardKeepsHim(const Mail& mail)
{
    const Sentence reason = SellingTalks::WhyBoardKeepsHim(ThePlayer(mail));
    if (!reason.term.empty())
        TickerTapeList::ShowWarning(&OurClub(), reason.Text());
    return !reason.term.empty();
}

Way Negotiation(const Mail& mail)
{
    return To(Show::ReceiveOffer, &ThePlayer(mail), &TheClub(mail), mail._value1, mail._value2, mail._value3,
              const_cast<Mail*>(&mail));
}

void TakeOffer(Mail& mail)
{
    SellingTalks::AgreeSale(ThePlayer(mail), TheClub(mail), FeeOffered(mail), mail._value2, -1);
}

MailQuestion AskAboutOffer(const Mail& mail)
{
    return {"Sell Player", SellingTalks::WhatAgreementMeans(ThePlayer(mail), FeeOffered(mail), mail._value2),
            "Sell Player"};
}

constexpr Reply kTakesOffer{.caption = "Accept",
                            .consequence = TakeOffer,
                            .removesMail = true,
                            .obstacle = BoardKeepsHim,
                            .question = AskAboutOffer};

bool WasTurnedDown(const Mail& mail)
{
    const std::pair<int, int> refusal(ThePlayer(mail)._pID, TheClub(mail)._clubID);
    return std::ranges::count(Memory().clubsTurnedDown, refusal) > 0;
}

std::string AsksAgain(const Mail& mail) { return WasTurnedDown(mail) ? engine::Terms::Get("MailAsksAgain") : ""; }

/// A board in debt may sell over the user's head, but not over that of the owner.
template <int Offer>
std::string BoardMaySell(const Mail& mail)
{
    const bool isDue = User().userRole != UserRole::Chairman && TransferMarket::IsOpen() &&
                       WouldBoardSell(ThePlayer(mail), Value<Offer>(mail));
    return isDue ? engine::Terms::Get("MailBoardMaySell") : "";
}
std::string BeforeHeRefuses(const Mail& mail)
{
    const std::string debts = BoardMaySell<1>(mail);
    return debts.empty() ? AsksAgain(mail) : debts;
}

/// What reaches the funds of a coach who sells to buy is far less than the fee.
template <int Offer>
std::string SharesOfFee(const Mail& mail)
{
    const int fee = Value<Offer>(mail);
    const int agent = Utils::GetAgent(&ThePlayer(mail));
    return engine::Terms::Join(Phrase("MailSharesOfFee", MoneyText(SellingTalks::BoardsPartOf(fee)),
                                      MoneyText(FinanceController::GetAgentFee(fee, agent))),
                               SellingTalks::WarningOfShares(fee, agent).Text());
}
/// The same under a letter from the club that wants him.
std::string WhatOthersKeep(const Mail& mail)
{
    return OfficeOnShares(FeeOffered(mail), Utils::GetAgent(&ThePlayer(mail)));
}
std::string BeforeHeAnswers(const Mail& mail)
{
    return engine::Terms::Join(WhatOthersKeep(mail), BoardMaySell<1>(mail));
}
/// The board's part grows by leaps, so that the better price may leave less.
std::string HighPriceIsTheBoards(const Mail& mail)
{
    const FinanceController& accounts = *OurClub()._financeController;
    const int high = engine::Truncate(1.25f * mail._value1); // what the keenest bidders pay
    return accounts.GetReinvestedPart(high) < accounts.GetReinvestedPart(mail._value4) ? Phrase("MailHighPriceIsBoards")
                                                                                       : "";
}
std::string BeforeDirectorHaggles(const Mail& mail)
{
    return engine::Terms::Join(engine::Terms::Join(SharesOfFee<4>(mail), HighPriceIsTheBoards(mail)),
                               BoardMaySell<4>(mail));
}

template <int Offer>
void LeaveItToBoard(Mail& mail)
{
    SellingTalks::CallNotForSale(ThePlayer(mail), TheClub(mail));
    if (TransferMarket::IsOpen())
        TransferMarket::AreBoardSellingPlayer(&TheClub(mail), &ThePlayer(mail), Value<Offer>(mail), mail._value2);
}

/// A far bigger club turns the head of anybody who is unhappy, and often of those who aren't.
bool UrgesSale(const Player& player, Club& bidder)
{
    const int luck = engine::Random::Below(0, 1000);
    const bool isCover =
        player._squadStatus == SquadStatus::SecondString || player._squadStatus == SquadStatus::Reserves;
    const bool isTempted = player._morale < 50 || (player._squadStatus == SquadStatus::FirstString && luck <= 400) ||
                           (isCover && luck <= 700);
    return isTempted && bidder.GetClubRating() > OurClub().GetClubRating() + 8;
}

/// The bidder may come back with more. If not, the player has his own thoughts about what he has missed.
void RefuseOffer(Mail& mail)
{
    constexpr float kSulking = 20;
    Player& player = ThePlayer(mail);
    Club& bidder = TheClub(mail);
    const bool urges = UrgesSale(player, bidder);
    Letter reply{.sender = Mail::GetManagerAtClubAddressLine(&bidder),
                 .player = &player,
                 .club = &bidder,
                 .values = {mail._value1, mail._value2, mail._value3},
                 .delay = 1};
    if (TransferMarket::GetDaysLeftOfTransferWindow() > 0 && // he answers tomorrow
        TransferMarket::GetTransferNegotiationPayment(TransferOfferReceived2, mail._value1, mail._value3) > 0)
    {
        if (urges)
            TellInDays(0, &player, Dialogue::PlayerUrgesClubToAcceptOffer, bidder._clubID);
        reply.kind = TransferOfferReceived2;
        reply.expiry = 14;
        reply.urgency = Urgency::MustBeAnswered;
        reply.values[3] = urges;
        return reply.Send();
    }
    if (TransferMarket::AreBoardSellingPlayer(&bidder, &player, mail._value1, mail._value2))
        return;
    if (urges && player._morale > kSulking)
        player.AdjustMorale(kSulking - player._morale);
    reply.kind = TransferOfferWithdrawn;
    if (engine::Random::Below(0, 100) > 50)
        reply.Send();
    if (bidder.GetClubRating() > player.GetRoundedOverallRating() + 10)
        Letter{.kind = PlayerInDemandWantsNewDeal,
               .sender = Utils::GetAgentName(&player, false),
               .player = &player,
               .values = {player.GetDisgruntledWageDemand(&bidder), ContractTerms::GetRandomAgentTerm(player)},
               .urgency = Urgency::None,
               .expiry = 14,
               .delay = 1}
            .Send();
}

/// The fifth value is the fee.
void PaySweetener(Mail& mail)
{
    Transfer(mail, mail._value5);
    OurClub()._financeController->PayTransferFee(nullptr, SweetenerAsked(mail), Utils::GetAgent(&ThePlayer(mail)),
                                                 false);
    ReportSale(mail, TransferCompleted, 7, Urgency::None, mail._value5);
}

void TurnBidDown(Mail& mail) { SellingTalks::RememberRefusal(ThePlayer(mail), TheClub(mail)); }
void CallSaleOff(Mail& mail) { ReportSale(mail, TransferCancelled, 4, Urgency::None); }

void SellAsAdvised(Mail& mail)
{
    Transfer(mail, mail._value1);
    ReportSale(mail, TransferCompletedBoard, 14, Urgency::MustBeRead, mail._value1);
}

void SellBelowValuation(Mail& mail)
{
    Transfer(mail, mail._value1);
    ReportSale(mail, TransferCompleted, 7, Urgency::None, mail._value1);
}

/// The director sells when he gets his price, unless the player balks at the wage. Below it he may ask again, and the
/// offer doesn't lapse without a word.
void LetDirectorHaggle(Mail& mail)
{
    constexpr int kDaysOfOffer = 7;
    Player& player = ThePlayer(mail);
    const int fee =
        SellingTalks::GetFinalOfferBasedOnInitialOfferAndRandomBids(player, TheClub(mail), mail._value1, mail._value3);
    if (fee < engine::Truncate(player.GetValuationModifierForManagerMode() * player.GetGenericPlayerValuation()))
        return Memory().WillClubLetPlayerManagerHandleTransaction()
                   ? ReportSale(mail, TransferOfferDirectorNegAsk, kDaysOfOffer,
                                SellingTalks::AnswerBidWithin(kDaysOfOffer - 1), fee)
                   : ReportSale(mail, TransferOfferDirectorNegNotagreed, 3, Urgency::MustBeRead, fee);
    if (SellingTalks::GetPlayerAcceptedWage(player) > mail._value2 && engine::Random::Below(0, 100) >= 50)
        return CallSaleOff(mail);
    ReportSale(mail, TransferOfferDirectorNegSold, 3, Urgency::MustBeRead, fee);
    Transfer(mail, fee);
    ReportSale(mail, TransferCompleted, 7, Urgency::None, fee, 1);
}

constexpr Subject kOfferFor{"EH_TransferOffer-{0}", PlayersFullName};
constexpr Subject kSold{"EH_TransferCompleted-{0}", PlayersFullName};
constexpr Subject kSoldForDebts{"EH_ForcedSale-{0}", PlayersFullName};
constexpr Subject kSaleBlocked{"EH_TransferBlocked-{0}", PlayersFullName};
constexpr Subject kListing{"EH_TransferStatus-{0}", PlayersFullName};
}

// clang-format off
constexpr Rows kSales = {
    Row(TransferListRemoval, From::Board, kListing).With(PlayerName),
    Row(TransferListBlocked, From::Board, kListing).Gravely().With(PlayerName),

    Row(TransferOfferReceived1, From::TheirManager, kOfferFor).Until(Leaves, IsLent).With(ClubName, OpeningOffer, PlayerName).WithSquadReport()
        .Adds(BeforeHeRefuses).When(BidStands).Decline("NotForSale", LeaveItToBoard<1>).Accept({.caption = "Negotiate", .way = Negotiation, .obstacle = BoardKeepsHim}),
    Row(OfferWithNoFee, From::TheirManager, kOfferFor).Until(Leaves, IsLent).With(PlayerName, Fee).WithSquadReport()
        .Adds(BeforeHeAnswers).When(BidStands).Decline("Reject", RefuseOffer).Accept(kTakesOffer),
    Row(TransferOfferReceived2, From::TheirManager, {"EH_ImprovedTransferOffer-{0}", PlayersFullName}).Until(Leaves, IsLent).With(Fee, PlayerName)
        .WithSquadReport().Adds(WhatOthersKeep).When(BidStands).Decline("Reject", TurnBidDown).Accept(kTakesOffer),
    Row(TransferOfferWithdrawn, From::TheirManager, kOfferFor).Until(Leaves).Gravely().With(PlayerName, Sum<1>),
    Row(TransferAgreePayment, From::Agent, {"EH_Re-{0}", PersonsFullName}).Until(Leaves, IsLent).With(ClubName, Sweetener, PersonName, Sum<5>)
        .When(SaleCanGoAhead).Decline("Decline", CallSaleOff).Accept("AGREE", PaySweetener),
    Row(TransferCancelled, From::Board, kOfferFor).Gravely().With(PlayerName),
    Row(TransferBlocked, From::Board, kSaleBlocked).Gravely().With(PlayerName),
    Row(TransferBlockedChairman, From::Board, kSaleBlocked).Gravely().With(PlayerName),
    Row(TransferCompleted, From::Board, kSold).With(ClubName, Sum<1>, PlayerName).WithoutProfile(),

    Row(TransferCompletedAdvisor, From::Board, kOfferFor).Until(Leaves, IsLent).With(Sum<1>, PlayerName, ClubName)
        .When(SaleCanGoAhead).Decline("Reject").SellPlayer("Accept", SellAsAdvised),
    Row(TransferCompletedBoard, From::Board, kSoldForDebts).Gravely().With(Sum<1>, PlayerName, ClubName),
    Row(PlayerSoldByBoard, From::Board, kSoldForDebts).Gravely().With(ClubName, PlayerName, Sum<1>),

    Row(TransferOfferDirectorSold, From::Board, kOfferFor).With(ClubName, Sum<1>, PlayerName),
    Row(TransferOfferDirectorNotSold, From::Board, kOfferFor).With(ClubName, Sum<1>, PlayerName),
    Row(TransferOfferDirectorAsk, From::Board, kOfferFor).Until(Leaves, IsLent).With(ClubName, Sum<4>, PlayerName)
        .Adds(BeforeDirectorHaggles).When(SaleCanGoAhead).Decline("Reject", LeaveItToBoard<4>).SellPlayer("Negotiate", LetDirectorHaggle),
    Row(TransferOfferDirectorNegSold, From::Board, kOfferFor).With(ClubName, Sum<1>, PlayerName),
    Row(TransferOfferDirectorNegNotagreed, From::Board, kOfferFor).Gravely().With(ClubName, PlayerName),
    Row(TransferOfferDirectorNegAsk, From::Board, kOfferFor).Until(Leaves, IsLent).With(ClubName, Sum<1>, PlayerName)
        .Adds(SharesOfFee<1>).When(SaleCanGoAhead).Decline("Reject", TurnBidDown).SellPlayer("Sell Player", SellBelowValuation),
};
// clang-format on
}
