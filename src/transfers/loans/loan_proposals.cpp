#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "messages/mail_manager.h"
#include "squad/squad_controller.h"
#include "transfers/loans/loan_offers.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/player/loan_term.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
bool TimesInTen(int times) { return engine::Random::Below(0, 10) < times; }
}

/// Most loans are plain. A right to buy needs a contract with more than a year to run, and an owner that is neither in
/// trouble nor small and rich; a club may bind itself for a player who is clearly better than its team.
LoanType TransferMarket::GetDefaultLoanType(Player* forPlayer, Club* interestedClub)
{
    constexpr int kOkayHealth = 3, kSmallClub = 65;
    Club* owner = forPlayer ? forPlayer->GetClub() : nullptr;
    if (!owner || !interestedClub || forPlayer->GetRemainingContractMonths() <= 12)
        return LoanType::standard;
    const int health = owner->_financeController->_financialHealth;
    if (health > kOkayHealth || (health < kOkayHealth && owner->GetClubRating() <= kSmallClub) || TimesInTen(6))
        return LoanType::standard;
    const bool isClearlyBetter = forPlayer->GetRoundedOverallRating() > interestedClub->GetClubRating() + 3;
    return isClearlyBetter && TimesInTen(5) ? LoanType::ObligationToBuy : LoanType::optionToBuy;
}

/// Only a plain loan that begins before the winter may end at the winter window.
int TransferMarket::GetRandomLoanExpireMonth(const Player* forPlayer, LoanType loanType,
                                             LoanLengthRestriction loanLengthRestriction)
{
    using enum LoanLengthRestriction;
    const int month = DateManager::gameDate.Month();
    if (loanType != LoanType::standard || !forPlayer || !forPlayer->GetClub() || month == January || month == December)
        return June;
    const bool isShort =
        loanLengthRestriction == ShortLoan || (loanLengthRestriction == NoRestriction && TimesInTen(6));
    return isShort ? December : June;
}

/// A cheap player is worth a little more than his wage to the borrower, a dear one what it would pay him anyway. It
/// opens one step below that, and goes further the more he improves its team.
LoanPricing GetLoanFeeBaseOffer(Player& player, Club& fromClub, LoanType loanType)
{
    using engine::Truncate;
    const int wage = player.IsAcademyPlayer() ? player.GetWageEstimateForClub(&fromClub, false) : player.Wage();
    const int average = fromClub._financeController->GetAveragePlayerWageBill();
    int fee = Utils::RoundFigure(wage < average ? average - Truncate((average - wage) / 1.1f)
                                                : player.GetWageEstimateForClub(&fromClub, false));
    if (loanType == LoanType::ObligationToBuy)
        fee = Utils::RoundFigure(fee * 0.7f);
    fee = std::min(fee, 3 * wage);

    LoanPricing pricing;
    pricing.increments =
        std::max(Utils::RoundFigure(fee * 0.1f), Truncate(Utils::GetSignificantFigureInterval(fee, true)));
    pricing.firstOffer = std::max(fee - pricing.increments, 0);
    pricing.maxOffer =
        Truncate(fee * (0.025f * (player.GetRoundedOverallRating() - fromClub.GetClubRating()) + 0.1f) + fee);
    if (int wageOffer = 0; loanType != LoanType::standard)
        TransferMarket::GetImmediateBuyerOffer(&player, player.GetBaseValueToClub(&fromClub), false, &fromClub,
                                               pricing.buyNowFee, wageOffer);
    return pricing;
}

void TransferMarket::SendLoanOfferForMyPlayer(Player* player, Club* fromClub, LoanLengthRestriction loanLength,
                                              LoanType loanType)
{
    if (!player || !fromClub)
        return;
    const LoanPricing pricing = GetLoanFeeBaseOffer(*player, *fromClub, loanType);
    User().AddLoanOffer(player, fromClub, GetRandomLoanExpireMonth(player, loanType, loanLength), pricing.firstOffer,
                        pricing.increments, pricing.maxOffer, loanType, pricing.buyNowFee);
}

/// One letter for all that have come since he last looked. It stays as long as an offer is open:
/// transfers/loans/loan_desk.cpp
void TellUserOfLoanOffers()
{
    if (MailManager::DoesUnreadMailExist(MailType::LoanOffers))
        return;
    MailManager::ClearMailOfType(MailType::LoanOffers);
    Letter{.kind = MailType::LoanOffers, .urgency = Urgency::None, .expiry = 0}.Send();
}

bool IsKeptFromLoans(const Player& player)
{
    const PlayerOfferList* answered = TransferMarket::s_activeOffers.Find(player._pID);
    return IsHurtTooLongForLoan(player) || (answered && answered->isNotForLoan && !player.IsTransferListed());
}

void KeepFromLoans(Player& player, bool isKept)
{
    if (!isKept && !TransferMarket::s_activeOffers.Contains(player._pID))
        return;
    PlayerOfferList& answered = TransferMarket::s_activeOffers[player._pID];
    answered.offeree = &player;
    answered.isNotForLoan = isKept;
}

bool LetStaffAgreeLoan(Player& player, Club& borrower, int wage, LoanType loanType,
                       TransferMarket::LoanLengthRestriction length, int delay)
{
    const Club& myClub = *MyClub();
    if (myClub._squadController->CanLoanOutPlayer(&player) != LoanRequestResult::CanLoan)
        return false;
    const int month = TransferMarket::GetRandomLoanExpireMonth(&player, loanType, length);
    const Staff* sender =
        IsFootballRole(User().userRole) ? myClub.GetAssistantManager() : myClub.GetStaffMember(StaffType::Manager);
    Letter{.kind = MailType::ManagerAgreeLoan,
           .sender = sender ? sender->_name : MailManager::GetMyClubsDesk(),
           .player = &player,
           .club = &borrower,
           .values = {player.IsAcademyPlayer() ? wage : std::min(wage, player.Wage()), month},
           .delay = delay}
        .Send();
    borrower._squadController->Loan(&player, wage, true, loanType, month, nullptr);
    return true;
}
