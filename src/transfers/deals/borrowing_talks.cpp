#include "transfers/deals/borrowing_talks.h"

#include "engine/core/numbers.h"
#include "finance/finance_controller.h"
#include "squad/spoken_name.h"
#include "squad/squad_controller.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
struct Lending
{
    const char* introduction;
    int wageGapDivider; // the borrower pays what he would pay anyway, and this part of the gap to the real wage
};
// By `PlayerLoanType`.
constexpr Lending kLendings[] = {{"LoanIntroProspect", 6}, {"LoanIntroGametime", 3}, {"LoanIntroUnwanted", 8}};

constexpr float kShortLoanPremium = 1.25f, kJanuaryProspectPremium = 1.4f;

float PremiumOfStatus(SquadStatus status)
{
    using enum SquadStatus;
    return status == Prospects ? 0.4f : status == Reserves ? 0.3f : status == Surplus ? -0.3f : 0;
}
}

BorrowingTalks::BorrowingTalks(Player& wanted) : player(wanted), _owner(wanted.GetClub())
{
    if (IsDealOff())
        return;
    speaker = Speaker::For(*_owner);
    if (Staff* deputy = _owner->GetAssistantManager(); deputy && !speaker.manager)
        speaker = {deputy->_name, _owner, deputy};
    SetupTerms();
}

bool BorrowingTalks::IsDealOff()
{
    if (HasLostHisJob())
        return true;
    if (!_owner || _owner == _myClub || player.GetClub() != _owner || player.IsOnLoan())
        return Refuse({"DealOffPersonGone", {SpokenName(player)}});
    if (!TransferMarket::IsOpen())
        return Refuse({"DealOffWindowShut", {SpokenName(player)}});
    return !_myClub->_squadController->CanLoan() && Refuse({"DealOffNoLoanPlace", {SpokenName(player)}});
}

BorrowingTalks::PlayerLoanType BorrowingTalks::GetLoanType() const
{
    if (player._squadStatus == SquadStatus::SecondString || player._squadStatus == SquadStatus::Reserves)
        return PlayerLoanType::squadPlayer;
    return player._squadStatus == SquadStatus::Prospects ? PlayerLoanType::prospect : PlayerLoanType::unwanted;
}

int BorrowingTalks::WageHeWouldEarn() const
{
    return Utils::RoundFigure(player.GetWageEstimateForClub(_myClub, false));
}

/// A club insists on a sale when it has listed him and he is soon out of contract, or too good for the borrower. It
/// doesn't part with a prospect.
LoanType BorrowingTalks::BuyClause() const
{
    if (!player.IsTransferListed())
        return GetLoanType() == PlayerLoanType::prospect ? LoanType::standard : LoanType::optionToBuy;
    const bool mustGo = player.GetContractExpiryYear() == DateManager::GetEndOfSeasonDate().Year() ||
                        player.GetRoundedOverallRating() > _myClub->GetClubRating() + 2;
    return mustGo ? LoanType::ObligationToBuy : LoanType::optionToBuy;
}

/// Today's price, moved by his contract (the more, the younger he is), his club's money and his place in its plans. The
/// freedom to say no costs a fifth more.
int BorrowingTalks::BuyClauseFee(LoanType clause) const
{
    if (clause == LoanType::standard)
        return 0;
    const float contract = std::clamp((player.GetRemainingContractMonths() - 15) * 0.05f, -0.5f, 0.5f);
    const float youth = 1 - (player.GetAge() - 28) * 0.05f;
    const float need = _owner->_financeController->_financialHealth * 0.05f - 0.25f;
    const float share = contract * youth + 1 + need + PremiumOfStatus(player._squadStatus) +
                        (clause == LoanType::optionToBuy ? 0.2f : 0);
    return Stepper::Held(Utils::RoundFigure(std::max(share, 0.0f) * player.GetMinFeeThatTheClubWillAccept(false)));
}

/// A player whom his club still wants can be recalled, unless the borrower must buy him. Before January he may also be
/// had until the new year only.
void BorrowingTalks::SetupTerms()
{
    const PlayerLoanType kind = GetLoanType();
    const float estimate = WageHeWouldEarn(), earned = player.Wage();
    const float wage =
        std::min(estimate + (earned - estimate) / kLendings[static_cast<int>(kind)].wageGapDivider, 3 * earned);
    const bool isWanted = kind != PlayerLoanType::unwanted, isJanuary = DateManager::gameDate.Month() == January;

    if (isWanted && !isJanuary)
        options.push_back({.wage = Utils::RoundFigure(wage * kShortLoanPremium),
                           .expiry = Date(DateManager::gameDate.Year(), 12, 31),
                           .canRecall = true});
    const float premium = isJanuary && kind == PlayerLoanType::prospect ? kJanuaryProspectPremium : 1;
    const LoanType clause = BuyClause();
    options.push_back({.wage = Utils::RoundFigure(wage * premium),
                       .fee = BuyClauseFee(clause),
                       .expiry = DateManager::GetEndOfSeasonDate(),
                       .canRecall = isWanted && clause != LoanType::ObligationToBuy,
                       .loanType = clause});
}

void BorrowingTalks::SetState(LoanNegState state)
{
    using enum LoanNegState;
    Offer("", "");
    switch (negState = state)
    {
    case introPause:
        return;
    case intro:
        return Say({{kLendings[static_cast<int>(GetLoanType())].introduction, {SpokenName(player)}}});
    case loanTermQuestion:
        Offer("No_Thanks", "");
        return Say({{"LoanLengthQuestion"}});
    case showOffers:
        Offer("Reject", "Accept");
        return Say({{"LoanOffer"}});
    case showObligationToBuyTerms:
        speaker = Speaker::Agent(Utils::GetAgent(&player));
        return Say({{"AgentTermsForLoan"}});
    case loanAgreed:
        return Say({{"LoanConfirmed"}});
    }
}

void BorrowingTalks::OnTimePassed(float)
{
    using enum LoanNegState;
    if (!HasBeenSilentFor(negState == introPause ? 0.5f : 2))
        return;
    if (negState == introPause)
        SetState(intro);
    else if (negState == intro)
        SetState(options.size() > 1 ? loanTermQuestion : showOffers);
    else if (negState == showObligationToBuyTerms)
        Offer("Reject", "Accept");
    else if (negState == loanAgreed)
        End(Ending::Back);
}

void BorrowingTalks::OnShortTerm()
{
    if (!IsOver() && negState == LoanNegState::loanTermQuestion)
        SetState(LoanNegState::showOffers);
}

void BorrowingTalks::OnLongterm()
{
    if (IsOver() || negState != LoanNegState::loanTermQuestion)
        return;
    options.front() = options.back();
    SetState(LoanNegState::showOffers);
}

/// An obligation binds the user to a contract too, so he hears the agent's terms before anything is agreed.
void BorrowingTalks::OnAcceptOption1()
{
    if (acceptButton.empty() || IsDealOff())
        return;
    const Option& option = options.front();
    if (negState == LoanNegState::showOffers && option.loanType != LoanType::standard)
    {
        const int term = player.GetRandomTerm(), wage = WageHeWouldEarn();
        const int agentFee = FinanceController::GetAgentFee(wage, term, Utils::GetAgent(&player));
        loanAgreement.emplace(player, _owner, *_myClub, agentFee, wage, term, option.fee, option.loanType);
    }
    if (option.loanType == LoanType::ObligationToBuy)
    {
        if (negState == LoanNegState::showOffers)
            return SetState(LoanNegState::showObligationToBuyTerms);
        loanAgreement->AcceptedAgreement();
    }
    _myClub->_squadController->Loan(&player, option.wage, option.canRecall, option.loanType, option.expiry.Month(),
                                    loanAgreement ? &*loanAgreement : nullptr);
    SetState(LoanNegState::loanAgreed);
    OnLoanAgreed.Raise();
}
