#pragma once

#include "transfers/deals/talks.h"
#include "world/records/club.h"

/// The board offers the user a new contract. The figures count up one by one; then he signs, or holds out for more
/// for as long as the board's patience lasts.
class ContractOffer : public Talks
{
public:
    enum class ContractOfferState {
        introPause = 0,
        intro = 1,
        newTermsStart = 2,
        newTermsLerp = 3,
        agentStart = 4,
        agentLerp = 5,
        requestResponse = 6,
        improveOfferIntro = 7,
        refuseContract = 8,
        bestOfferGiven = 9,
        leaveClub = 10,
        refuseUnderContract = 11,
        acceptContract = 12,
        finished = 13,
    };
    enum ContractValueLerps { monthlyWage = 0, winBonus = 1, targetBonus = 2, signingFee = 3, contractEnd = 4 };
    /// Coins, and the year in which the contract ends.
    using Figures = std::array<int, contractEnd + 1>;

    static constexpr float timeToNextLetter = 0.013f;
    static constexpr float valueLerpTime = 2;

    ContractOffer(int seasonReviewScore, Club::EndSeasonRating seasonRating, int extension);

    ContractOfferState currentState = ContractOfferState::introPause;
    int endOfSeasonReviewScore; // the board's patience
    Figures starting{}, offered{};
    /// Money begins to count.
    Event<> Counting;

    /// As they stand on the card at this moment.
    Figures GetShownFigures() const;
    bool CanIncreaseOffer() const;
    bool IsAwaitingAnswer() const;
    bool AddsYears() const { return termExtension > 0; }
    void OnAcceptOffer();
    void OnRejectOffer();
    /// He can't walk out, only have the board come to the point.
    void Leave() override;

private:
    void SetupUpContractOffer();
    void ImproveOffer();
    void OnTimePassed(float seconds) override;
    void SetState(ContractOfferState state);
    void CountNextValue();
    bool MayEndIt() const;

    const Club::EndSeasonRating endSeasonRating;
    const int termExtension;
    Figures nextOffer{};
    std::vector<ContractValueLerps> valuesToLerp;
    int currentValueLerpIdx = -1;
};
