#include "engine/core/numbers.h"
#include "engine/text/text_util.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "messages/mail_manager.h"
#include "messages/ticker_tape_list.h"
#include "show/business.h"
#include "squad/squad_controller.h"
#include "staff/market/staff_transfer_market.h"
#include "staff/staff_controller.h"
#include "staff/talks/contract_talks.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>
#include <limits>

namespace
{
// Shares of what the agent wants the contract to be worth: an offer below either costs some of his confidence.
constexpr double kAwfulShare = 0.75, kPoorShare = 0.9;

/// The longer he is tied, the more he wants a week; twice as much more when the agent presses his advantage.
float ShareOfWage(int years, bool isPressing)
{
    return !years ? 0.8f : isPressing ? years * 0.2f + 0.7f : years * 0.1f + 0.75f;
}
}

/// Nobody is signed away from a club that hasn't agreed a fee.
bool ContractTalks::IsDealOff()
{
    if (HasLostHisJob())
        return true;
    const bool isAvailable =
        player ? !player->IsRetired() && (!player->IsOnLoan() || player->IsOnLoanFromUser())
               : staff->_staffID >= Staff::kNewStaff && staff->_clubID > 0 && staffRole < StaffType::Max;
    if (!isAvailable || HisClub() != _clubAtStart)
        return Refuse({"DealOffPersonGone", {Name()}});
    if (!_clubAtStart || IsRenewal())
        return false;
    if (player && !TransferMarket::IsOpen() && // an option to buy was settled with the loan
        !LoanAgreementManager::DoesClubHaveOptionToBuyPlayer(_myClub->_clubID, player->_pID))
        return Refuse({"DealOffWindowShut", {Name()}});
    const bool isFeeAgreed =
        player ? TransferMarket::HasHadBidAccepted(player) : StaffTransferMarket::HasHadBidAccepted(staff);
    return !isFeeAgreed && Refuse({"DealOffNoFee", {Name(), _clubAtStart->_clubName}});
}

int ContractTalks::WantedWage(bool isPressing) const
{
    return RoundWage(Utils::RoundFigure(ShareOfWage(term.amount, isPressing) * GetDemand().minimum));
}

/// The agent goes as far above his figure as the user stayed below it, and makes sure that the whole is enough.
void ContractTalks::MakeCounterOffer()
{
    term.amount += (term.amount < _desiredTerm.minimum) - (term.amount > _desiredTerm.maximum);
    const int wanted = WantedWage(true);
    int asked = std::max(wage.amount, Stepper::Held(2LL * wanted - wage.amount));
    if (IsChangeOfRole())
        asked = std::max(asked, staff->Wage());
    asked = RoundWage(asked);

    const std::int64_t weeks = ContractWeeks();
    const std::int64_t shortfall =
        weeks * (wanted - asked) + UsualSigningOnFee(weeks * wanted) - signingOnFeeAmount.amount;
    if (shortfall > 0)
    {
        const int raised = Utils::RoundFigure(asked + shortfall / weeks);
        asked = raised != asked ? raised : asked + engine::Truncate(Utils::GetSignificantFigureInterval(asked, true));
    }
    wage.amount = Utils::RoundFigure(asked); // as the contract will hold it
}

/// All that he asked for in the first place.
void ContractTalks::StateLastTerms()
{
    wage.amount = RoundWage(Utils::RoundFigure(_askedWage));
    term.amount = std::clamp(term.amount, _desiredTerm.minimum, _desiredTerm.maximum);
    signingOnFeeAmount.amount = UsualSigningOnFee(52.0f * wage.amount * ActualTerm());
}

int ContractTalks::WageOfAnyBudget() const
{
    if (User().userRole == UserRole::Chairman || !staff || IsRenewal() || staffRole != StaffType::Manager)
        return 0;
    return RoundWage(FinanceController::GetBoardRecommendWageForStaffFromClub(staff, _myClub, staffRole));
}

bool ContractTalks::IsBeyondBudget() const
{
    return GetActualWageOffer() > WageOfAnyBudget() && !CanAffordWages(RiseInWages(), staff && !IsRenewal());
}

ContractTalks::FreeAgentBidResponse ContractTalks::JudgeOffer()
{
    using enum FreeAgentBidResponse;
    if (IsBeyondBudget())
        return BoardBlockOffer;
    const StaffController& seats = *_myClub->_staffController;
    if (staff && (!IsRenewal() || IsChangeOfRole()) && !seats.IsVacant(seats.SeatFor(staffRole)))
        return StaffPositionFilled;
    if (!isAdjustable)
        return AcceptOffer; // these are the agent's own terms
    if (term.amount < _desiredTerm.minimum)
        return TermTooShort;
    return term.amount > _desiredTerm.maximum ? TermTooLong : JudgeMoney();
}

/// What the contract would be worth on the terms that the agent asked for: whoever gets them signs. The longer he is
/// tied, the more he wants a week, so they hold for fewer years, too, but not for more.
std::int64_t ContractTalks::WorthOfDemand() const
{
    if (term.amount > _startingTerm)
        return std::numeric_limits<std::int64_t>::max();
    return std::int64_t{ContractWeeks()} * RoundWage(_askedWage) +
           UsualSigningOnFee(static_cast<float>(ContractWeeks()) * _askedWage);
}

std::int64_t ContractTalks::WorthOfOffer() const
{
    return std::int64_t{ContractWeeks()} * GetActualWageOffer() + signingOnFeeAmount.amount;
}

/// Wage and signing-on fee make up for each other. For more years than he asked for, nobody has named a sum that is
/// enough, so his own counts, or what he asked for with the usual rise for the years if that is more.
bool ContractTalks::MayFallShort() const
{
    if (term.amount <= _startingTerm)
        return WorthOfOffer() < WorthOfDemand();
    const bool isPressing = player && IsRenewal();
    const float rise = ShareOfWage(term.amount, isPressing) / ShareOfWage(_startingTerm, isPressing);
    const std::int64_t wages =
        std::int64_t{ContractWeeks()} * std::max(WantedWage(isPressing), RoundWage(rise * _askedWage));
    return WorthOfOffer() < wages + UsualSigningOnFee(static_cast<float>(wages));
}

/// While other clubs bid there is no haggling: the offer takes its chance among theirs.
ContractTalks::FreeAgentBidResponse ContractTalks::JudgeMoney()
{
    using enum FreeAgentBidResponse;
    const int wantedWage = std::max(WantedWage(player && IsRenewal()), IsChangeOfRole() ? staff->Wage() : 0);
    const std::int64_t wantedWages = std::int64_t{ContractWeeks()} * wantedWage;
    const int wantedFee = player ? Utils::RoundFigure(wantedWages * 0.1f) : 0;
    const std::int64_t wanted = std::min(wantedWages + wantedFee, WorthOfDemand());
    const std::int64_t offered = WorthOfOffer();

    if (offered >= kPoorShare * wanted)
    {
        if (otherOffersMade)
            return staff && offered < wanted ? RejectOfferForOtherBids : ConsideringOffer;
        return offered < wanted ? FinalOffer : AcceptOffer;
    }
    const bool isAwful = offered < kAwfulShare * wanted;
    if (isAwful)
        player ? Utils::DropAgentConfidenceOnAwfulBid(player) : Utils::DropAgentConfidenceOnAwfulBid(staff);
    else
        player ? Utils::DropAgentConfidenceOnFailedBid(player) : Utils::DropAgentConfidenceOnFailedBid(staff);
    if (otherOffersMade)
        return RejectOfferForOtherBids;
    if (isAwful)
        return RejectOffer;
    if (player ? Utils::HasAgentLostConfidenceInYou(player) : Utils::HasAgentLostConfidenceInYou(staff))
        return RejectOfferThreshold;
    const bool isWageFurtherOff =
        std::int64_t{GetActualWageOffer()} * wantedFee < std::int64_t{signingOnFeeAmount.amount} * wantedWage;
    return !TakesSigningOnFee() || isWageFurtherOff ? ImproveWageOffer : ImproveSignOnFeeOffer;
}

void ContractTalks::OnAccept()
{
    using enum FreeAgentBidResponse;
    using State = WageOfferState;
    constexpr float kAgainstDoubleTap = 0.1f;
    if (acceptButton.empty())
        return;
    if (currentState == State::consideringBids || currentState == State::feeAgreed)
    {
        if (timeOnScreen > kAgainstDoubleTap)
            End(Ending::Home);
        return;
    }
    if (IsDealOff())
        return;

    const FreeAgentBidResponse response = JudgeOffer();
    if (!IsRenewal() && (currentState == State::makeInitialOffer || currentState == State::otherBidsIntro))
        RecordProposal(response);
    switch (response)
    {
    case RejectOffer:
        return SetState(State::ultimatum);
    case RejectOfferThreshold:
        return SetState(State::ultimatumThreshold);
    case ImproveWageOffer:
        return SetState(State::improveWageOffer);
    case ImproveSignOnFeeOffer:
        return SetState(State::improveSignOnFeeOffer);
    case TermTooShort:
        return SetState(State::increaseTerm);
    case TermTooLong:
        return SetState(State::decreaseTerm);
    case FinalOffer:
        return SetState(State::finalOffer);
    case RejectOfferForOtherBids:
    case ConsideringOffer:
        FileOffer();
        return SetState(State::consideringBids);
    case AcceptOffer:
        IsRenewal() ? Renew() : Sign();
        return SetState(State::feeAgreed);
    case StaffPositionFilled: {
        const std::string post = engine::SmallInitial(StaffController::GetStaffRoleString(staffRole));
        return TickerTapeList::ShowWarning(_myClub, engine::GreatInitial(Sentence{"FireBeforeHire", {post}}.Text()));
    }
    case BoardBlockOffer:
    case None:
        return HandleBoardBlockOffer();
    }
}

/// The first offer to somebody new goes into the book of bids, and is one of the day's three.
void ContractTalks::RecordProposal(FreeAgentBidResponse response)
{
    using enum FreeAgentBidResponse;
    if (response != BoardBlockOffer && player)
        TransferMarket::PlayerWagesProposed(player, response == RejectOffer);
    else if (response != BoardBlockOffer)
        StaffTransferMarket::PlayerWagesProposed(*staff, false, staffRole);
    if (response != StaffPositionFilled)
        TransferMarket::PlayerOrStaffOfferMade();
}

void ContractTalks::FileOffer()
{
    if (player)
    {
        PlayerTransferOffer offer(*_myClub, GetActualWageOffer());
        offer.years = term.amount;
        offer.signingOnFee = signingOnFeeAmount.amount;
        return TransferMarket::MakeOffer(player, offer);
    }
    MailManager::ClearMailForStaff(MailType::ContractOfferInterested, staff);
    StaffTransferOffer offer(*_myClub, staffRole, nullptr);
    offer._wageAmount = GetActualWageOffer();
    offer._feeAmount = fee;
    offer.yearsFromOne = term.amount + 1;
    StaffTransferMarket::MakeOffer(staff, offer);
}

void ContractTalks::Renew()
{
    if (player)
        ContractTerms::AcceptContractOffer(*player, GetActualWageOffer(), term.amount, signingOnFeeAmount.amount);
    else
        ContractTerms::AcceptContractOffer(*staff, GetActualWageOffer(), term.amount, 0, staffRole);
}

void ContractTalks::Sign()
{
    Letter news{.kind = MailType::NewContractOfferConfirmed,
                .player = player,
                .staff = staff,
                .urgency = Urgency::None,
                .expiry = 5,
                .delay = 1};
    if (_clubAtStart)
        news.kind = player ? MailType::YourTransferCompleted : MailType::StaffTransferComplete;
    if (_clubAtStart && player)
    {
        news.expiry = 7;
        news.club = _myClub;
        news.values = {fee};
    }
    news.Send();

    if (staff)
    {
        StaffController& seats = *_myClub->_staffController;
        seats.Hire(*staff, GetActualWageOffer(), fee, term.amount, 0, seats.SeatFor(staffRole));
        return StaffTransferMarket::ClearPlayerBid(*staff);
    }
    _myClub->_financeController->PayAgentFee(GetActualWageOffer(), term.amount, speaker.agent);
    _myClub->_squadController->Hire(player, GetActualWageOffer(), fee, term.amount, signingOnFeeAmount.amount);
    TransferMarket::ClearPlayerBid(player);
}

void ContractTalks::HandleBoardBlockOffer()
{
    Letter{.kind = _clubAtStart && !IsRenewal() ? MailType::YourTransferBlocked : MailType::BoardBlocksContractBudget,
           .player = player,
           .staff = staff,
           .urgency = Urgency::None,
           .expiry = 5}
        .Send();
    Announce(MailManager::GetFromMyClubAddress(), {"NoticeTermsBlocked", {Name()}}, false);
    Show::NotEnoughFunds();
    End(Ending::Back);
}
