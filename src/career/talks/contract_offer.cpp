#include "career/talks/contract_offer.h"

#include "calendar/game_controller.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/board/job_terms.h"
#include "goals/rewards_list.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/morale_manager.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
constexpr int kMostPatience = 25, kPatienceToImprove = 12, kPatienceForLastOffer = 5;
constexpr int kLeastLostByRefusal = 5, kMostLostByRefusal = 11;
constexpr float kTrustLostByRefusal = 15;

/// What a season is worth to the board. With any club to choose from, the user earns only the bonus for its target.
struct SeasonsWorth
{
    int anyClubRaise, anyClubImprovement;
    float betterTargetBonus, betterWage;
};
constexpr SeasonsWorth kWorthOfSeason[] = {
    {1000, 1000, 1.1f, 1.1f}, // brilliant
    {750, 500, 1.05f, 1.1f},  // good
    {500, 250, 1, 1.05f},     // medium
    {0, 100, 1, 1},           // bad
};
constexpr int kSmallRaise = 250; // of a target bonus that is high already

const SeasonsWorth& WorthOf(Club::EndSeasonRating rating)
{
    return kWorthOfSeason[std::clamp(static_cast<int>(rating), 0, 3)];
}

int InTens(float coins) { return engine::Truncate(Utils::RoundToIncrement(coins, 10)); }

int RaiseAnyClubBonus(int bonus, Club::EndSeasonRating rating)
{
    const int agent = User().GetAgent();
    const int ceiling = agent == 4 ? 24'000 : agent == 3 ? 18'000 : agent == 2 ? 15'000 : 12'000;
    const int raise = bonus >= ceiling - 2000 ? kSmallRaise : WorthOf(rating).anyClubRaise;
    return std::min(raise > 0 ? InTens(static_cast<float>(bonus) + static_cast<float>(raise)) : bonus, ceiling);
}

bool IsUnderContract() { return User().GetRemainingContractYears() > 0; }

int CountedTo(int from, int to, float share)
{
    return engine::Truncate(std::lerp(static_cast<double>(from), static_cast<double>(to), static_cast<double>(share)));
}
}

ContractOffer::ContractOffer(int seasonReviewScore, Club::EndSeasonRating seasonRating, int extension)
    : Talks(timeToNextLetter), endOfSeasonReviewScore(std::min(seasonReviewScore / 2, kMostPatience)),
      endSeasonRating(seasonRating), termExtension(extension)
{
    if (!HasLostHisJob())
        SetupUpContractOffer();
}

void ContractOffer::SetupUpContractOffer()
{
    RUDUser& user = User();
    Club& club = *_myClub;
    starting = {user.GetMonthlyWage(), user.GetWinBonus(), user.GetHitTargetBonus(), 0, user.contractExpiry};
    offered[contractEnd] = user.contractExpiry + termExtension;
    if (user.playingAnyClubMode)
        offered[targetBonus] = RaiseAnyClubBonus(starting[targetBonus], endSeasonRating);
    else
    {
        const int seasonTierChange = club.CheckForPromotion() ? 1 : club.CheckForRelegation() ? -1 : 0;
        const int rating = static_cast<int>(endSeasonRating);
        offered[monthlyWage] = GetNewContractMonthlyWageCalc(club, rating, seasonTierChange);
        offered[winBonus] = GetNewContractWinBonusCalc(club);
        offered[targetBonus] = GetNewContractHitTargetBonusCalc(club);
        offered[signingFee] = GetSigningOnBonusCalc(club, &club, user.GetTimeInCurrentJob());
    }

    nextOffer = offered;
    if (user.GetAgent() != -1)
        nextOffer[monthlyWage] = std::min(offered[monthlyWage], Reward::GetMaxWage(user.GetAgent()));
    for (const ContractValueLerps value : {monthlyWage, winBonus, targetBonus, signingFee, contractEnd})
        if (offered[value] != starting[value])
            valuesToLerp.push_back(value);
}

void ContractOffer::ImproveOffer()
{
    constexpr int kHighBonus = 18'000;
    const SeasonsWorth& worth = WorthOf(endSeasonRating);
    const auto improve = [this](ContractValueLerps value, float factor, int raise = 0) {
        nextOffer[value] = InTens(static_cast<float>(offered[value]) * factor + static_cast<float>(raise));
    };
    if (User().playingAnyClubMode)
        return improve(targetBonus, 1, starting[targetBonus] >= kHighBonus ? kSmallRaise : worth.anyClubImprovement);
    improve(targetBonus, worth.betterTargetBonus);
    improve(monthlyWage, worth.betterWage);
    improve(winBonus, 1);
    improve(signingFee, 1);
}

bool ContractOffer::CanIncreaseOffer() const { return offered[monthlyWage] < Reward::GetMaxWage(User().GetAgent()); }

bool ContractOffer::IsAwaitingAnswer() const
{
    return currentState == ContractOfferState::requestResponse || currentState == ContractOfferState::bestOfferGiven;
}

ContractOffer::Figures ContractOffer::GetShownFigures() const
{
    const float share = std::clamp(timeOnScreen / valueLerpTime, 0.0f, 1.0f);
    Figures shown = offered;
    if (currentState == ContractOfferState::agentLerp)
        std::ranges::transform(offered, nextOffer, shown.begin(),
                               [share](int from, int to) { return CountedTo(from, to, share); });
    for (int turn = 0; const ContractValueLerps value : valuesToLerp)
    {
        if (turn >= currentValueLerpIdx)
            shown[value] = CountedTo(starting[value], offered[value], turn == currentValueLerpIdx ? share : 0);
        ++turn;
    }
    return shown;
}

void ContractOffer::OnTimePassed(float)
{
    using enum ContractOfferState;
    const auto moveOn = [this](bool isDue, ContractOfferState next) {
        if (isDue)
            SetState(next);
    };
    switch (currentState)
    {
    case introPause:
        return moveOn(timeOnScreen > 0.5f, intro);
    case intro:
        return moveOn(HasBeenSilentFor(2), newTermsStart);
    case newTermsStart:
        return moveOn(HasBeenSilentFor(0), newTermsLerp);
    case newTermsLerp:
        return moveOn(timeOnScreen >= valueLerpTime, newTermsLerp);
    case agentLerp:
        return moveOn(timeOnScreen >= valueLerpTime, requestResponse);
    case improveOfferIntro:
        return moveOn(HasBeenSilentFor(1), agentLerp);
    case refuseContract:
        return moveOn(HasBeenSilentFor(1), leaveClub);
    case refuseUnderContract:
    case acceptContract:
        return moveOn(HasBeenSilentFor(1), finished);
    default:
        return;
    }
}

void ContractOffer::CountNextValue()
{
    if (++currentValueLerpIdx >= std::ssize(valuesToLerp))
        return SetState(ContractOfferState::agentStart);
    if (valuesToLerp[static_cast<std::size_t>(currentValueLerpIdx)] != contractEnd)
        Counting.Raise();
}

void ContractOffer::SetState(ContractOfferState state)
{
    using enum ContractOfferState;
    RUDUser& user = User();
    currentState = state;
    Say({});
    IsAwaitingAnswer() ? Offer(state == bestOfferGiven ? "ContractTurnDown" : "ContractHoldOut", "ContractSign")
                       : Offer("", "");
    switch (state)
    {
    case introPause:
        return;
    case intro:
        return Say({{"UserContractOfferIntro"}});
    case newTermsStart:
        return Say({{"UserContractOfferImp"}});
    case newTermsLerp:
        return CountNextValue();
    case agentStart:
        return SetState(user.GetAgent() == -1 ? requestResponse : agentLerp);
    case agentLerp:
        return Counting.Raise();
    case requestResponse:
        offered = nextOffer;
        return MayEndIt() ? Say({{"ContractOfferMayEnd"}}) : void();
    case improveOfferIntro:
        ImproveOffer();
        return Say({{"UserContractOfferImpagain"}});
    case refuseContract:
        return Say({{"ContractOfferDeclineNoContract"}});
    case bestOfferGiven:
        return Say({{IsUnderContract() ? "ContractOfferBest" : "ContractOfferBestOrLeave"}});
    case leaveClub:
        End(Ending::Back);
        user.firedFromJob = false;
        return GameController::Instance()->LeaveClub();
    case refuseUnderContract:
        TickerTapeList::inTalks.reset();
        MoraleManager::UpdateBoardConfidenceInYou(-kTrustLostByRefusal);
        return Say({{"ContractOfferDeclineUnderContract"}});
    case acceptContract:
        TickerTapeList::inTalks.reset();
        return Say({{"ContractOfferAcceptance"}});
    case finished:
        return End(Ending::Home);
    }
}

void ContractOffer::OnAcceptOffer()
{
    if (!IsAwaitingAnswer() || HasLostHisJob())
        return;
    RUDUser& user = User();
    if (user.playingAnyClubMode)
    {
        user.ExtendContract(termExtension);
        user.hitTargetBonus = offered[targetBonus];
    }
    else
        user.ExtendContract(termExtension, offered[monthlyWage], offered[winBonus], offered[targetBonus],
                            offered[signingFee]);
    Newspaper::SetPendingNewspaper(NewsPaperHeadline::ContractNewDealYou, termExtension);
    SetState(ContractOfferState::acceptContract);
}

/// Whether the next refusal may cost him his job.
bool ContractOffer::MayEndIt() const
{
    return !IsUnderContract() && endOfSeasonReviewScore - kMostLostByRefusal < kPatienceForLastOffer;
}

/// Each refusal costs patience. A man under contract always gets a last offer; one without may be shown the door.
void ContractOffer::OnRejectOffer()
{
    using enum ContractOfferState;
    if (!IsAwaitingAnswer() || HasLostHisJob())
        return;
    if (currentState == bestOfferGiven)
        return SetState(IsUnderContract() ? refuseUnderContract : refuseContract);
    endOfSeasonReviewScore -= engine::Random::Between(kLeastLostByRefusal, kMostLostByRefusal);
    if (endOfSeasonReviewScore >= kPatienceToImprove && CanIncreaseOffer())
        return SetState(improveOfferIntro);
    SetState(IsUnderContract() || endOfSeasonReviewScore >= kPatienceForLastOffer ? bestOfferGiven : refuseContract);
}

void ContractOffer::Leave()
{
    constexpr float kLongerThanAnyStep = 60;
    while (!IsOver() && !IsAwaitingAnswer())
        Update(kLongerThanAnyStep);
}
