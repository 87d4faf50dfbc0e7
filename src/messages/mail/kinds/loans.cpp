// Loans in both directions, and the options that end them in a transfer.

#include "messages/mail/table/mail_row.h"

#include "engine/text/terms.h"
#include "show/transfers.h"
#include "squad/squad_controller.h"
#include "transfers/deals/buying_talks.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/loans/loan_desk.h"
#include "world/persistence/data_manager.h"
#include "world/player/loan_term.h"

#include <set>

namespace letters
{
namespace
{
LoanAgreement* OurOption(const Mail& mail)
{
    return LoanAgreementManager::GetClubsOptionToBuyPlayer(OurClub()._clubID, ThePlayer(mail)._pID);
}
bool HoldsOption(const Mail& mail) { return OurOption(mail); }

bool OfferForHimStands(const Mail& mail)
{
    return std::ranges::count(LoanDesk::OpenOffers(), ThePlayer(mail)._pID, &LoanOffer::playerID) > 0;
}

Values OptionFee(const Mail& mail)
{
    return {MoneyText(MyClub() && mail.GetPlayer() && OurOption(mail) ? OurOption(mail)->signingFee : mail._value1)};
}

Values OptionClause(const Mail& mail)
{
    const LoanAgreement* option =
        MyClub() ? LoanAgreementManager::GetClubsOptionToBuyPlayer(MyClub()->_clubID, mail._playerID) : nullptr;
    if (!option || option->loanType == LoanType::standard)
        return {""};
    return {Phrase(option->loanType == LoanType::ObligationToBuy ? "E_LoanAcceptOTBText" : "E_LoanAcceptOptiontoBuy",
                   MoneyText(option->signingFee))};
}

bool HasLoanOffers(const Mail&) { return !LoanDesk::OpenOffers().empty(); }

/// Those of which no earlier letter has told, as long as one of them stands.
std::vector<LoanOffer> NewLoanOffers(const Mail& mail)
{
    std::vector<LoanOffer> offers = LoanDesk::OpenOffers();
    const auto isOld = [&](const LoanOffer& offer) { return LoanDesk::DayOfOffer(offer) < mail._appearDate; };
    if (!std::ranges::all_of(offers, isOld))
        std::erase_if(offers, isOld);
    return offers;
}

Values PlayersWanted(const Mail& mail)
{
    std::set<std::string> names;
    for (const LoanOffer& offer : NewLoanOffers(mail))
        names.insert(DataManager::Instance()->FindPlayer(offer.playerID)->_playerName);
    Require(!names.empty());
    return {engine::Terms::Row(std::vector(names.begin(), names.end()))};
}

Values FirstDeadline(const Mail& mail)
{
    const std::vector<LoanOffer> offers = NewLoanOffers(mail);
    Require(!offers.empty());
    return {Utils::ToDateString(
        LoanDesk::LastDayToAnswer(*std::ranges::min_element(offers, {}, &LoanOffer::daysRemaining)), "d MMMM")};
}

/// The second value is the month in which he comes back.
Values LoanLength(const Mail& mail)
{
    if (mail._value2 == kToEndOfSeason)
        return {Phrase("MailRestOfSeason")};
    return {Counted(std::max(MonthsOfLoan(mail._appearDate, mail._value2), 1), "MailOneMonth", "MailMonths")};
}

void Borrow(Mail& mail)
{
    OurClub()._squadController->Loan(&ThePlayer(mail), mail._value1, true, LoanType::standard, kToEndOfSeason, nullptr);
}

void TakeUpOption(Mail& mail) { BuyingTalks::SendAcceptableOffer(ThePlayer(mail), OurOption(mail)->signingFee); }

void LetOptionLapse(Mail& mail) { LoanAgreementManager::LetOptionLapse(ThePlayer(mail)); }

void GoWithoutOption(Mail& mail)
{
    if (!HoldsOption(mail))
        MailManager::DestroyMail(&mail);
}

constexpr Subject kAboutLoanee{"EH_Re-{0}", PlayersFullName};
constexpr Subject kLoanOffer{"EH_{0}LoanOffer", PlayersFullName};
constexpr Subject kLentTo{"EH_{0}Loanto{1}finalised", PlayersFullName, ClubName};
}

// clang-format off
constexpr Rows kLoans = {
    Row(LoanOffers, From::Board, "LoanOffers").With(PlayersWanted, FirstDeadline).When(HasLoanOffers).StaysWhile(HasLoanOffers)
        .Leave("ButtonOkay").Opens("ViewOffers", Page<Show::LoanOffers>),
    Row(LoanOffersLapsed, From::Board, "EH_LoanOffersLapsed").With(FreeText), // in older saves
    Row(LoanEnquiryPlayerBlocked, From::Manager, {"EH_{0}Blocks{1}LoanMove", StaffsFullName, PlayersFullName}).Gravely().With(PlayerName),
    Row(LoanPlayerAgreed, From::Board, kLentTo).Until(Retires).With(PlayerName, ClubName, Number<1>),
    Row(ManagerAgreeLoan, From::Bench, kLentTo).Until(Leaves).With(ClubName, PlayerName, LoanLength, Sum<1>).Shows(Card::Club),
    Row(InjuredLoanBackToOurClub, From::Board, kAboutLoanee).Gravely().Text("InjuredLoanBackToOurClub").With(PlayerName, ClubName),
    Row(LoanFinishedNoOffer, From::Board, kAboutLoanee).With(PlayerName, ClubName),
    Row(LoanFinishedNewOffer, From::Board, kAboutLoanee).Until(Leaves, IsLent).With(PlayerName, ClubName).When(OfferForHimStands).StaysWhile(OfferForHimStands)
        .Leave("ButtonOkay").Opens("ViewOffers", Page<Show::LoanOffers>),
    Row(OTBhitAIclub, From::TheirManager, kAboutLoanee).Until(Retires).With(ClubName, PlayerName, Sum<1>),
    Row(OptionTakenAIClub, From::TheirBoard, kAboutLoanee).Until(Retires).With(PlayerName, Sum<1>),
    Row(OptionNotTakenAIClub, From::TheirBoard, kAboutLoanee).Until(Retires).Gravely().With(PlayerName, Sum<1>),

    Row(LoanOfferClub, From::HisManager, kLoanOffer).Until(Leaves, IsLent).With(ClubName, PlayerName, Sum<1>)
        .When(PlayerIsAtTheirClub).Decline("Decline").PayWage("Accept", Borrow),
    Row(LoanOfferClubAccept, From::Board, kLoanOffer).Until(Joins, ReturnsEarly).With(PlayerName, ClubName, OptionClause),
    Row(LoanPlayerClubRecall, From::Board, kAboutLoanee).Gravely().With(ClubName, PlayerName),
    Row(InjuredLoanBackToAIClub, From::Board, kAboutLoanee).Gravely().Text("InjuredLoanBackToAIClub").With(PlayerName),
    Row(LoanExpired, From::Board, kAboutLoanee).With(PlayerName, ClubName),
    Row(LoanToBuyOutOfContract, From::Agent, kAboutLoanee).Until(Joins).With(PlayerName),
    Row(LoanToBuy, From::HisManager, kAboutLoanee).Until(Joins).With(PlayerName, OptionFee).Adds(LackOfRoom).WithoutProfile()
        .OnOpening(GoWithoutOption).When(HoldsOption).Decline("Decline", LetOptionLapse).Accept("Accept", TakeUpOption),
    Row(ObligationToBuy, From::HisManager, kAboutLoanee).Until(Retires).Text("E_OTBhit").With(PlayerName, Sum<1>, Sum<2>, Years<3>, Sum<4>),
};
// clang-format on
}
