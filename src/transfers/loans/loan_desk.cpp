#include "transfers/loans/loan_desk.h"

#include "calendar/game_controller.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/text/terms.h"
#include "messages/mail_manager.h"
#include "messages/ticker_tape_list.h"
#include "show/inbox.h"
#include "show/notices.h"
#include "squad/spoken_name.h"
#include "squad/squad_controller.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/loans/loan_offers.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/player/loan_term.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
Player* LoaneeOf(const LoanOffer& offer) { return DataManager::Instance()->FindPlayer(offer.playerID); }
Club* BorrowerOf(const LoanOffer& offer) { return DataManager::Instance()->FindClub(offer.clubID); }

/// Only those who are at the club, in the squad or in the academy, can be lent, and nobody takes the badly injured.
bool IsStaleOffer(const LoanOffer& offer)
{
    const Player* player = LoaneeOf(offer);
    return !player || !BorrowerOf(offer) || !MyClub() || player->HomeClub() != MyClub() || player->IsOnLoan() ||
           IsHurtTooLongForLoan(*player);
}

/// The mail that announced the offers has served once the last has been answered.
void DropSettledMail()
{
    if (User().loanOffers.empty())
        MailManager::ClearMailOfType(MailType::LoanOffers);
}

/// Nobody asks again in this window for a man for whom the last offer has been refused, or left without an answer.
void KeepIfUnwilling(const LoanOffer& offer)
{
    if (Player* player = LoaneeOf(offer); player && User().GetNumLoanOffersForPlayer(player) == 0)
        KeepFromLoans(*player, true);
}

void Settle(const LoanOffer& offer)
{
    User().RemoveLoanOffer(LoaneeOf(offer), BorrowerOf(offer));
    DropSettledMail();
}

bool IsSeniorLoanee(const Player* player) { return player->GetAge() > 21; }

/// The board wants a squad of twenty and few seniors away; a hired manager keeps his best. Whoever says no says why.
bool IsLoanAllowed(const LoanOffer& offer)
{
    std::erase_if(User().loanOffers, IsStaleOffer);
    Player* player = LoaneeOf(offer);
    if (IsStaleOffer(offer) || !User().DoesLoanOfferExistForPlayer(BorrowerOf(offer), player))
        return false;

    const auto refuse = [&](auto* speaker, const char* term) {
        TickerTapeList::ShowWarning(speaker, Utils::StringFormat(engine::Terms::Get(term), SpokenName(*player)));
        return false;
    };
    const SquadController& squad = *MyClub()->_squadController;
    const LoanRequestResult verdict = squad.CanLoanOutPlayer(player);
    if (verdict == LoanRequestResult::BlockSquadSizeLow)
        return refuse(MyClub(), "E_TransferBlockedChairman");
    Staff* manager = HasHiredManager() ? MyClub()->GetStaffMember(StaffType::Manager) : nullptr;
    if (verdict == LoanRequestResult::BlockSquadStatus && manager)
        return refuse(manager, "E_LoanEnquiryPlayerBlocked");
    if (IsSeniorLoanee(player) &&
        std::ranges::count_if(squad.GetLoanedPlayers(), IsSeniorLoanee) >= LoanDesk::maxAllowedLoanedOutSeniorPlayers)
        return refuse(MyClub(), "LoanOutMaxPlayers");
    return true;
}

LoanRecord SumUpLoan(Player* player, const std::vector<LoanedPlayerMatchStats>& matches)
{
    LoanRecord record{.player = player, .games = static_cast<int>(matches.size())};
    int played = 0;
    for (const LoanedPlayerMatchStats& match : matches)
    {
        record.minutes += match.minutesPlayed;
        record.goals += match.goals;
        record.assists += match.assists;
        record.starPlayerAwards += match.startPlayer;
        if (match.minutesPlayed < 1)
            continue;
        record.averageRating += match.rating;
        ++played;
    }
    record.averageRating /= static_cast<float>(std::max(played, 1));
    return record;
}
}

std::vector<LoanOffer> LoanDesk::OpenOffers()
{
    std::erase_if(User().loanOffers, IsStaleOffer);
    for (LoanOffer& offer : User().loanOffers)
    {
        if (offer.baseWage != 0)
            continue;
        const LoanPricing price = GetLoanFeeBaseOffer(*LoaneeOf(offer), *BorrowerOf(offer), offer.loanType);
        offer.baseWage = price.firstOffer;
        offer.increments = price.increments;
        offer.maxOffer = price.maxOffer;
        offer.buyNowFee = price.buyNowFee;
    }
    return User().loanOffers;
}

int LoanDesk::WageTheyPay(const LoanOffer& offer) { return Utils::RoundFigure(offer.baseWage); }

bool LoanDesk::IsUpToTheirLevel(const Player& player, Club& borrower)
{
    return player.GetRoundedOverallRating() >= borrower.GetClubRating();
}

Date LoanDesk::DayOfOffer(const LoanOffer& offer)
{
    return DateManager::gameDate.AddDays(offer.daysRemaining - LoanOffer::kDaysToAnswer);
}

Date LoanDesk::LastDayToAnswer(const LoanOffer& offer)
{
    const Date today = DateManager::gameDate;
    Date last = today.AddDays(offer.daysRemaining - 1);
    for (const Date deadline : {TransferMarket::GetWinterWindowEndDate(), TransferMarket::GetSummerWindowEndDate()})
        if (today <= deadline)
            last = std::min(last, deadline);
    return last;
}

bool LoanDesk::IsAnyLapsingToday()
{
    return std::ranges::count(User().loanOffers, DateManager::gameDate, LastDayToAnswer) > 0;
}

/// Nobody loses an offer unasked, so the days stop on its last.
void LoanDesk::AdvanceDay()
{
    const std::vector<LoanOffer> before = User().loanOffers;
    User().AdvanceLoanOffers(1);
    std::ranges::for_each(before, KeepIfUnwilling);
    DropSettledMail();
    if (GameController* game = GameController::Instance(); game && IsAnyLapsingToday())
        game->HaltAdvance();
}

bool LoanDesk::WouldLeaveTooFew(const LoanOffer& offer)
{
    const Fixture* match = FixtureManager::GetNextFixtureForClub(MyClub());
    const Player* player = LoaneeOf(offer);
    if (!match || !player || player->IsAcademyPlayer() || !player->IsAvailableFor(match->_compID))
        return false;
    const SquadController& squad = *MyClub()->_squadController;
    const bool canSomebodyReturn =
        offer.loanType == LoanType::standard || std::ranges::any_of(squad.GetLoanedPlayers(), [&](const Player* lent) {
            return CanHelpOut(*lent, match->_compID);
        });
    return canSomebodyReturn && squad.GetAvailablePlayerCount(match->_compID) <= kFewestForMatch;
}

void LoanDesk::Reject(LoanOffer offer)
{
    Settle(offer);
    KeepIfUnwilling(offer);
}

bool LoanDesk::Negotiate(LoanOffer offer)
{
    if (!IsLoanAllowed(offer))
        return false;
    Staff* caller = BorrowerOf(offer)->GetStaffMember(StaffType::Manager);
    if (caller)
        Show::PhoneCallFromStaff(PhoneCallType::NegotiateLoan, caller, LoaneeOf(offer), offer.expiryMonth,
                                 offer.baseWage, offer.increments, offer.maxOffer);
    else
        TickerTapeList::ShowWarning(BorrowerOf(offer), engine::Terms::Get("LoanNobodyToNegotiate"));
    Settle(offer);
    return caller;
}

/// A player who may be bought at the end can't be recalled.
bool LoanDesk::Accept(LoanOffer offer)
{
    if (!IsLoanAllowed(offer))
        return false;
    Player& player = *LoaneeOf(offer);
    Club& borrower = *BorrowerOf(offer);
    Show::LoanedOutMessage(&player, &borrower);
    std::optional<LoanAgreement> agreement;
    if (offer.loanType != LoanType::standard)
    {
        const int wage = player.GetWageEstimateForClub(&borrower, false);
        agreement.emplace(player, MyClub(), borrower, -1, wage, player.GetRandomTerm(), offer.buyNowFee,
                          offer.loanType);
    }
    borrower._squadController->Loan(&player, offer.baseWage, !agreement, offer.loanType, offer.expiryMonth,
                                    agreement ? &*agreement : nullptr);
    DropSettledMail();
    return true;
}

std::vector<LoanRecord> LoanDesk::PlayersOutOnLoan()
{
    std::vector<LoanRecord> records;
    for (const LoanedPlayerData& loan : User().loanedPlayerData)
        if (Player* player = DataManager::Instance()->FindPlayer(loan.playerID);
            MyClub() && MyClub()->_squadController->IsLoanedOutFromThisClub(player))
            records.push_back(SumUpLoan(player, loan.matchStats));
    return records;
}

bool LoanDesk::MayReturnEarly(const Player& loanee)
{
    return loanee._canRecallFromLoan && !LoanAgreementManager::WillBeBought(loanee._pID);
}

bool LoanDesk::CanHelpOut(const Player& loanee, CompetitionID compID)
{
    return MayReturnEarly(loanee) && loanee.IsAvailableFor(compID);
}

bool LoanDesk::CanRecall(const Player& player)
{
    return MyClub() && player.IsOnLoan() && MayReturnEarly(player) &&
           MyClub()->_squadController->IsLoanedOutFromThisClub(&player);
}

void LoanDesk::Recall(Player& player)
{
    if (CanRecall(player))
        TickerTapeList::NewMessage(MyClub(), TickerTapePanelType::ReturnPlayerFee, "BtnNo", "BtnYes",
                                   TickerTapeList::kFirst, player._pID, 0);
}
