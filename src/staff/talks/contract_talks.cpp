#include "staff/talks/contract_talks.h"

#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "engine/text/money.h"
#include "engine/text/text_util.h"
#include "finance/accounts/available_funds.h"
#include "finance/finance_controller.h"
#include "finance/money.h"
#include "messages/wordings.h"
#include "squad/morale/morale_manager.h"
#include "squad/spoken_name.h"
#include "squad/tactics/managers_demands.h"
#include "staff/market/staff_transfer_market.h"
#include "staff/staff_controller.h"
#include "transfers/deals/shortcuts.h"
#include "transfers/deals/signing_forecast.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
constexpr float kAgentsTimeToNextLetter = 0.013f;
constexpr int kLongestTerm = 5;
constexpr int kLeastWage = 50;
constexpr float kOffensiveShare = 0.7f; // of the wage that the agent asks for: from there on he may lose his temper

/// A renewal adds more years than he has left, but nobody insists on more than three, nor a manager on more than two.
int ShortestRenewal(const Staff& staff, StaffType role)
{
    const int months = staff.GetRemainingContractMonths();
    const int yearsLeft = months / 12 + (months % 12 >= 9);
    return std::min(yearsLeft + 1, role == StaffType::Manager ? 2 : 3);
}

Stepper WageRange(int start, int demand)
{
    constexpr int kStepsDown = 5;
    const int step = engine::Truncate(Utils::GetSignificantFigureInterval(start, false));
    const int most = std::max(Utils::RoundFigure(4.0f * std::max(start, demand)), kLeastWage);
    Stepper range(start, std::max(start - kStepsDown * step, kLeastWage), most);
    range.stepDown = step;
    return range;
}
}

ContractTalks::ContractTalks(Player& client)
    : Talks(kAgentsTimeToNextLetter), player(&client), _clubAtStart(client.GetClub())
{
    if (IsDealOff())
        return;
    speaker = Speaker::Agent(Utils::GetAgent(player));
    _desiredTerm = ContractTerms::GetDesiredPlayerTerms(client);
    const int askedTerm = ContractTerms::GetAskedPlayerTerm(client);
    _askedWage = GetDemand().agent;
    if (IsRenewal())
    {
        Open(client.WageAtOwnClub(), ContractTerms::GetBoardRenewalWage(client), askedTerm, 1);
        return;
    }
    fee = _clubAtStart ? TransferMarket::GetLastPlayerBidAmount(player) : 0;
    otherOffersMade = TransferMarket::HasOfferBeenMadeForPlayer(player);
    Open(_askedWage, _askedWage, askedTerm, !_clubAtStart && ContractTerms::IsStopgapSeason() ? 0 : 1);
}

ContractTalks::ContractTalks(Staff& client, StaffType role)
    : Talks(kAgentsTimeToNextLetter), staff(&client), staffRole(role), _clubAtStart(client.GetClub())
{
    if (IsDealOff())
        return;
    speaker = Speaker::Agent(Utils::GetAgent(staff));
    _desiredTerm = ContractTerms::GetDesiredStaffTerms(client, role);
    const int askedTerm = ContractTerms::GetRandomAgentTerm(client);
    _askedWage = GetDemand().agent;
    const int boardWage =
        Utils::RoundFigure(FinanceController::GetBoardRecommendWageForStaffFromClub(staff, _myClub, role));
    if (IsRenewal())
    {
        Open(client.Wage(), _askedWage < client.Wage() ? _askedWage : boardWage, askedTerm,
             ShortestRenewal(client, role));
        return;
    }
    fee = _clubAtStart ? StaffTransferMarket::GetLastPlayerBidAmount(staff) : 0;
    otherOffersMade = StaffTransferMarket::HasOfferBeenMadeForStaffMember(client);
    if (role == StaffType::Manager)
    {
        const auto [wages, fees] = StaffTransferMarket::ForeseeManagersHires(client, *_myClub, askedTerm);
        _hisStaff = {Utils::RoundFigure(wages), Utils::RoundFigure(fees)};
    }
    const bool isStopgap = !_clubAtStart && role == StaffType::Manager && ContractTerms::IsStopgapSeason();
    Open(boardWage, std::min(_askedWage, boardWage), askedTerm, isStopgap ? 0 : 1);
}

void ContractTalks::Open(int startingWage, int advisedWage, int askedTerm, int minTerm)
{
    _startingTerm = std::clamp(askedTerm, _desiredTerm.minimum, _desiredTerm.maximum);
    title = IsRenewal() ? "ContractExtensionOffer" : "Contract_Offer";
    agentDemandsText = {IsRenewal() ? "ToAgreeNewDeal" : "AgentWageDemand",
                        {engine::SpokenMoney(_askedWage), _startingTerm}};
    // Who offers what the club would like to pay, when the agent wants more, insults him. Nor is his figure enough when
    // others bid.
    boardAdvice = {advisedWage < _askedWage ? "BoardWouldRatherPay"
                   : otherOffersMade        ? "OthersMayPayMore"
                                            : "BoardRecommendedOffer",
                   {engine::SpokenMoney(Utils::RoundFigure(advisedWage))}};

    _startingWage = startingWage;
    wage = WageRange(startingWage, _askedWage);
    term = {_startingTerm, minTerm, kLongestTerm};
    term.stepUp = term.stepDown = 1;
    const int usualFee = UsualSigningOnFee(ActualTerm() * wage.amount * 52);
    const int askedFee = UsualSigningOnFee(52.0f * _startingTerm * _askedWage);
    signingOnFeeAmount = {usualFee, Utils::RoundFigure(0.5f * usualFee),
                          std::max(Utils::RoundFigure(1.5f * usualFee), askedFee)};
}

/// Above the first figure a step down takes back the step up. So the offer is a wage that the contract can hold.
void ContractTalks::DecreaseWage()
{
    const int usualStep = wage.stepDown;
    if (wage.amount > _startingWage)
        wage.stepDown = 0;
    Press(wage, &Stepper::Decrease);
    wage.stepDown = usualStep;
}

std::string ContractTalks::Name() const { return player ? SpokenName(*player) : SpokenName(*staff); }
Club* ContractTalks::HisClub() const { return player ? player->GetClub() : staff->GetClub(); }
bool ContractTalks::IsRenewal() const { return _clubAtStart == _myClub || (player && player->IsOnLoanFromUser()); }
bool ContractTalks::IsChangeOfRole() const { return staff && IsRenewal() && staffRole != staff->_position; }
bool ContractTalks::TakesSigningOnFee() const { return player && !player->IsAcademyPlayer(); }
int ContractTalks::UsualSigningOnFee(float wages) const
{
    return TakesSigningOnFee() ? ContractTerms::GetUsualSigningOnFee(wages) : 0;
}

int ContractTalks::RoundWage(float amount)
{
    return std::max(engine::Truncate(engine::Rounded(amount / kLeastWage) * double{kLeastWage}), kLeastWage);
}

ContractTalks::Demand ContractTalks::GetDemand() const
{
    Demand demand;
    if (player)
        player->GetNewMinimumAndAgentDemands(_myClub, demand.agent, demand.minimum);
    else
        staff->GetNewMinimumAndAgentDemands(_myClub, staffRole, demand.agent, demand.minimum);
    return demand;
}

/// Each agent has the clients of one style of play.
int ContractTalks::Confidence() const
{
    return Utils::GetAgentConfidenceInYou(static_cast<PlayStyle>(speaker.agent + 1));
}

bool ContractTalks::ShowsSigningOnFee() const
{
    return player && currentState > WageOfferState::agentIntro && currentState != WageOfferState::consideringBids;
}

Sentence ContractTalks::ExpiryText() const
{
    const Date present = player ? player->GetContractExpiry() : staff->GetContractExpiry();
    const bool isExtended = IsRenewal() && currentState != WageOfferState::feeAgreed;
    const Date end = isExtended    ? present.AddYears(term.amount)
                     : IsRenewal() ? present
                                   : ContractTerms::EndAfter(term.amount);
    return {"ContractWillExpire", {std::to_string(end.Year())}};
}

/// For him alone, once the fees of this offer are paid, of which the agent's grows with the wage. For one of the user's
/// own, that includes what he earns now.
Sentence ContractTalks::AvailableWagesText() const
{
    const int offer = GetActualWageOffer(), paidNow = offer - RiseInWages();
    int wages = paidNow + AvailableWages();
    if (User().userRole != UserRole::Chairman)
    {
        const Costs costs = GetCosts();
        const auto byTheWeek = [this](std::int64_t sum) { return WeeklyWagesFrom(*_myClub, Money::Held(sum)); };
        const double room = paidNow + byTheWeek(AvailableFunds() - costs.signing.paidAtOnce + costs.agentFee);
        wages = engine::Truncate(room * offer / (offer + byTheWeek(costs.agentFee)));
    }
    return {"AvailableForHisWage", {engine::SpokenMoney(std::max({wages, paidNow, WageOfAnyBudget()}))}};
}

/// A player under contract hears the user's terms once: while they stand, no second approach is allowed.
Sentence ContractTalks::Caution() const
{
    if (backButton.empty())
        return {};
    if (IsBeyondBudget())
        return {"TalksBeyondBudget"};
    PlayerBidState bid{};
    const bool hasHeardTerms = player && _clubAtStart && !IsRenewal() && TransferMarket::IsPlayerBidOpen(player, bid) &&
                               bid == PlayerBidState::wagesProposed;
    if (hasHeardTerms)
        return {"TalksLeavingEndsDeal"};
    if (isAdjustable && GetActualWageOffer() < kOffensiveShare * _askedWage)
        return {"TalksFarBelowDemand"};
    if (staff && !IsRenewal() && IsLeftToManager(staffRole))
        return {"StaffLeftToManager"};
    const SigningCost cost = GetCosts().signing;
    // Who has just paid to be heard comes straight here, and hasn't seen it.
    if (player && User().paidToApproachPlayer == player->_pID && CanQuickBuy(*player))
        if (const std::int64_t offer = GetQuickDetails(*player).Cost().Total(); offer < cost.Total())
            return {"TalksAgentsOffer", {engine::SpokenMoney(offer)}};
    if (const Sentence money = CautionOfCost(cost, player);
        !money.term.empty() && (player || !cost.IsOverTransferBudget()))
        return money;
    if (const Sentence others = CautionOfOpenOffers(cost, player); !others.term.empty())
        return others;
    if (isAdjustable && !otherOffersMade && MayFallShort())
        return {term.amount > _startingTerm ? "TalksLongTermCosts" : "TalksBelowDemand"};
    if (User().userRole == UserRole::Chairman && RiseInWageBill() > std::max(AvailableWages(), 0))
        return {"TalksOverWageBudget"};
    if (currentState == WageOfferState::finalOffer)
        return {"TalksLeavingCostsTrust"};
    if (!IsRenewal() &&
        (player ? MoraleManager::WouldDisappoint(*player) : MoraleManager::WouldDisappoint(*staff, staffRole)))
        return {player ? "TalksBelowOurLevel" : "StaffBelowOurLevel"};
    const bool counts = !IsRenewal() && (currentState == WageOfferState::makeInitialOffer ||
                                         currentState == WageOfferState::otherBidsIntro);
    const bool isLastToday = User().userMessageData.TransferOffersMadeToday == TransferMarket::maxDailyOffers - 1;
    return counts && isLastToday ? Sentence{"TalksLastTermsToday"} : Sentence{};
}

/// Nobody haggles over a staff member's: he gets the usual one.
int ContractTalks::SigningOnFee() const
{
    return player ? signingOnFeeAmount.amount
                  : FinanceController::GetSigningOnFee(GetActualWageOffer(), term.amount, !IsRenewal() && _clubAtStart);
}

int ContractTalks::RiseInWages() const
{
    const int paidNow = !IsRenewal() ? 0 : player ? player->WageAtOwnClub() : staff->Wage();
    return GetActualWageOffer() - paidNow;
}

std::vector<Staff*> ContractTalks::Leavers() const
{
    const bool isNewManager = staff && !IsRenewal() && staffRole == StaffType::Manager;
    return isNewManager ? StaffWhoMakeWay(*_myClub, User().managerInterviewConditions) : std::vector<Staff*>();
}

/// What the staff who go on his coming earn a week, less what their caretakers will. Men of his own need none.
int ContractTalks::WagesSaved() const
{
    if (!staff || IsRenewal())
        return 0;
    const StaffController& seats = *_myClub->_staffController;
    const StaffType seat = seats.SeatFor(staffRole);
    const Staff* caretaker = seats.GetAllStaff()[static_cast<std::size_t>(seat)];
    int saved = caretaker && seats.IsVacant(seat) ? caretaker->Wage() : 0;
    for (const Staff* leaver : Leavers())
    {
        const bool needsCaretaker = _hisStaff.wages == 0 && StaffController::ShouldHireCaretaker(leaver->_position);
        saved += leaver->Wage() - (needsCaretaker ? Staff::minStaffWage : 0);
    }
    return saved;
}

int ContractTalks::RiseInWageBill() const { return RiseInWages() + _hisStaff.wages - WagesSaved(); }

ContractTalks::Costs ContractTalks::GetCosts() const
{
    const std::int64_t annualWage = 52LL * GetActualWageOffer();
    const std::int64_t agentFee = FinanceController::GetAgentFee(GetActualWageOffer(), term.amount, speaker.agent);
    const std::int64_t signingOnFee = SigningOnFee();
    std::int64_t payOffs = 0;
    for (const Staff* leaver : Leavers())
        payOffs += leaver->GetDefaultSeverance();
    const std::int64_t paidAtOnce = agentFee + signingOnFee + fee + payOffs + _hisStaff.fees;
    const int weeksToEnd = (ContractTerms::EndAfter(term.amount) - DateManager::gameDate) / 7;
    const std::int64_t weeks = // the whole is never shown as less than its first year
        IsRenewal() ? ContractWeeks() : std::max(weeksToEnd, std::min(ContractWeeks(), 52));
    return {.annualWage = annualWage,
            .agentFee = agentFee,
            .signingOnFee = signingOnFee,
            .transferFee = fee,
            .payOffs = payOffs,
            .firstYear = paidAtOnce + annualWage + 52LL * _hisStaff.wages,
            .wholeContract = paidAtOnce + weeks * (GetActualWageOffer() + _hisStaff.wages),
            .signing = {paidAtOnce, RiseInWageBill()},
            .hisStaff = _hisStaff};
}

Sentence ContractTalks::Introduction() const
{
    const std::string post = engine::SmallInitial(StaffController::GetStaffRoleString(staffRole));
    if (IsChangeOfRole())
        return {"ContractOfferMoveRoleIntro", {post}};
    if (IsRenewal())
        return {"ContractOfferRenewalIntro"};
    if (staff)
        return {"StaffContractRoleIntro", {post, _myClub->_clubName}};
    return {player->IsAcademyPlayer() ? "AcademyPlayerIntro" : "PlayerContractOfferIntro", {_myClub->_clubName}};
}

Sentence ContractTalks::DemandSentence() const
{
    if (!TakesSigningOnFee())
        return agentDemandsText;
    return {IsRenewal() ? "RenewalDemand" : "StaffContractIntro",
            {engine::SpokenMoney(_askedWage), _startingTerm,
             engine::SpokenMoney(UsualSigningOnFee(52.0f * _startingTerm * _askedWage))}};
}

void ContractTalks::SetState(WageOfferState state)
{
    using enum WageOfferState;
    const auto ask = [this](std::vector<Sentence> words) {
        Offer("No_Thanks", "SUBMIT_OFFER", true);
        Say(std::move(words));
    };
    const auto insist = [this](const char* words) {
        agentDemandsText.arguments = {engine::SpokenMoney(GetActualWageOffer()), term.amount};
        Offer("PullOut", "Accept");
        Say({{words}});
    };
    const auto conclude = [this](const char* words) {
        Offer("", "ButtonOkay");
        Say({{Wordings::Next(words)}});
    };
    switch (currentState = state)
    {
    case introPause:
        return;
    case newIntro:
        return Say({Introduction()});
    case agentIntro:
        return Say({{Confidence() > 60   ? "StaffContractIntroConfHigh"
                     : Confidence() > 40 ? "StaffContractIntroConfMed"
                                         : "StaffContractIntroConfLow"}});
    case otherBidsIntro: {
        const char* whatDecides = !player                                       ? "ReceivedOtherBids"
                                  : _clubAtStart && !player->IsTransferListed() ? "AgentOtherFees"
                                                                                : "AgentOtherWages";
        return ask({{"AgentOtherBidsIntro"}, DemandSentence(), {whatDecides, {Name()}}});
    }
    case makeInitialOffer:
        return ask({DemandSentence()});
    case consideringBids:
        return conclude("ThanksForOfferReview");
    case improveWageOffer:
        return ask({{engine::Random::Below(0, 10) < 5 ? "ThanksOfferRejected2" : "ThanksOfferRejected"}});
    case improveSignOnFeeOffer:
        return ask({{"ThanksSignOnFeeOfferRejected"}});
    case increaseTerm:
        return ask({{"StaffContractTermTooShort", {ActualTerm()}}});
    case decreaseTerm:
        return ask({{"StaffContractTermTooLong"}});
    case finalOffer:
        MakeCounterOffer();
        return insist(GetActualWageOffer() > RoundWage(_askedWage) ? "AgentFinalOfferDearer" : "AgentFinalOffer");
    case ultimatum:
    case ultimatumThreshold:
        StateLastTerms();
        return insist(state == ultimatum ? "AgentUltimatum" : "AgentUltimatumThreshold");
    case feeAgreed:
        player ? Utils::BoostAgentConfidenceOnSuccessfulDeal(player)
               : Utils::BoostAgentConfidenceOnSuccessfulDeal(staff);
        return conclude("GreatOfferAgreed");
    }
}

void ContractTalks::OnTimePassed(float)
{
    using enum WageOfferState;
    if (currentState == introPause && HasBeenSilentFor(0.1f))
        SetState(newIntro);
    else if (currentState == newIntro && HasBeenSilentFor(1))
        SetState(otherOffersMade ? otherBidsIntro : agentIntro);
    else if (currentState == agentIntro && HasBeenSilentFor(1))
        SetState(makeInitialOffer);
}

void ContractTalks::Press(Stepper& figure, void (Stepper::*step)())
{
    if (isAdjustable)
        (figure.*step)();
}

/// An agent who has come to meet the user doesn't forgive him for leaving.
void ContractTalks::OnDecline()
{
    if (!IsOver() && currentState == WageOfferState::finalOffer)
        player ? Utils::DropAgentConfidenceOnAwfulBid(player) : Utils::DropAgentConfidenceOnAwfulBid(staff);
    End(Ending::Back);
}
