#include "messages/phone/phone_call.h"

#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/money.h"
#include "messages/letter.h"
#include "squad/squad_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/player/loan_term.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

LoanCall::LoanCall(Staff& caller, Player& wanted, int loanExpireMonth, int baseWage, int increments, int maxOffer)
    : PhoneCall(PhoneCallType::NegotiateLoan, {caller._name, caller._currentClub, &caller}), player(wanted),
      weeklyLoanFee(baseWage), term(loanExpireMonth != 0 ? loanExpireMonth : DateManager::GetEndOfSeasonDate().Month()),
      feeIncrements(increments), maxFeeOffer(maxOffer)
{
}

int LoanCall::GetMonthsOfLoan() const { return MonthsOfLoan(DateManager::gameDate, term); }

void LoanCall::SetCallText()
{
    constexpr const char* kReoffers[] = {"Call_Reoffer", "Call_Reoffer1", "Call_Reoffer2"};
    if (negState == LoanNegotiationState::intro)
        Say({{GetMonthsOfLoan() > 1 ? "Call_LoanOffer2" : "Call_ShortLoanOffer",
              {Cash(Utils::RoundFigure(weeklyLoanFee)), GetMonthsOfLoan()}}});
    else
        Say({{offerNumber <= std::ssize(kReoffers) ? kReoffers[offerNumber - 1] : engine::Random::AnyOf(kReoffers),
              {Cash(Utils::RoundFigure(weeklyLoanFee))}}});
    Offer("Call_AskForMore", "Call_AgreeLoan");
}

void LoanCall::GiveUp() { User().RemoveLoanOffer(&player, speaker.club); }

void LoanCall::Finish(LoanNegotiationState how, const char* lastWords)
{
    negState = how;
    GiveUp();
    SayGoodbye({lastWords}, Ending::Home);
}

void LoanCall::OnDisagree()
{
    if (backButton.empty())
        return;
    const int raised = Money::Sum(weeklyLoanFee, feeIncrements);
    if (raised >= maxFeeOffer)
        return Finish(LoanNegotiationState::pullOut, "Call_NoOffer");
    ++offerNumber;
    weeklyLoanFee = raised;
    negState = LoanNegotiationState::reOffer;
    SetCallText();
}

void LoanCall::OnAgree()
{
    if (acceptButton.empty() || HasLostHisJob())
        return;
    if (IsLoanBlocked())
        return Finish(LoanNegotiationState::pullOut, "Call_LoanBlocked");
    LendPlayer();
    Finish(LoanNegotiationState::loanAgreed, "Call_OfferAgreed");
}

/// A manager keeps the players that he needs, and no board lets the squad grow too thin. Whoever says no writes.
bool LoanCall::IsLoanBlocked()
{
    const LoanRequestResult verdict = _myClub->_squadController->CanLoanOutPlayer(&player);
    if (verdict == LoanRequestResult::BlockSquadSizeLow)
    {
        Letter{.kind = MailType::TransferBlockedChairman, .player = &player, .club = _myClub}.Send();
        return true;
    }
    if (verdict == LoanRequestResult::CanLoan || IsFootballRole(User().userRole))
        return false;
    if (Staff* manager = _myClub->GetStaffMember(StaffType::Manager))
        Letter{
            .kind = MailType::LoanEnquiryPlayerBlocked, .sender = manager->_name, .player = &player, .staff = manager}
            .Send();
    return true;
}

void LoanCall::LendPlayer()
{
    const int shareOfWage = player.IsAcademyPlayer()
                                ? 100
                                : std::min(engine::Truncate(static_cast<float>(weeklyLoanFee) /
                                                            static_cast<float>(std::max(player.Wage(), 1)) * 100),
                                           100);
    speaker.club->_squadController->Loan(&player, weeklyLoanFee, true, LoanType::standard, term, nullptr);
    User().ClearLoanOffersForPlayer(&player);
    Letter{.kind = MailType::LoanPlayerAgreed,
           .player = &player,
           .club = speaker.club,
           .values = {shareOfWage},
           .urgency = Urgency::None,
           .expiry = 14}
        .Send();
}
