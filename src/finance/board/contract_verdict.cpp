#include "finance/board/contract_verdict.h"

#include "finance/board/job_terms.h"
#include "goals/rewards_list.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <optional>

namespace
{
using Dialogue = TickerTapePanelType;

/// From so many points beyond what the board's temper asks for, better terms for so many years.
struct BetterTerms
{
    int margin, years;
};

/// The best terms that the season has earned, unless the user is paid all that his agent can get.
std::optional<ContractVerdict> Offer(Dialogue dialogue, int score, int margin, const std::array<BetterTerms, 3>& ladder)
{
    if (User().GetMonthlyWage() >= Reward::GetMaxWage(User().GetAgent()))
        return {};
    for (int rating = 0; rating < std::ssize(ladder); ++rating)
        if (margin >= ladder[rating].margin)
            return ContractVerdict{dialogue, {score, rating, ladder[rating].years}};
    return {};
}

/// Relegation may eat up the whole rise.
bool IsBetterThanToday(Club& club, const ContractVerdict& offer, int tierChange)
{
    RUDUser& user = User();
    const auto [score, rating, years] = offer.params;
    return years > 0 || GetNewContractMonthlyWageCalc(club, rating, tierChange) > user.GetMonthlyWage() ||
           GetNewContractWinBonusCalc(club) > user.GetWinBonus() ||
           GetNewContractHitTargetBonusCalc(club) > user.GetHitTargetBonus();
}

/// Who chose his club stays a year at a time, and needs more than others to stay at all.
ContractVerdict ForChosenClub(Club& club, int score, int margin)
{
    const RUDUser& user = User();
    if (user.GetHitTargetBonus() < 3 * Reward::GetMaxTarget(user.GetAgent()))
        if (const auto offer =
                Offer(Dialogue::ContractExpireNewDealOffer, score, margin, {{{33, 1}, {25, 1}, {19, 1}}}))
            return *offer;
    if (margin > 12)
        return {Dialogue::EndSeasonContractNewDeal, {score, 2, 1}, true};
    const bool isTooSmallAName = margin > 10 && user.GetRating() < club.GetClubRating() - 10;
    return {isTooSmallAName ? Dialogue::EndSeasonExpireDismissRep : Dialogue::EndSeasonExpireDismiss};
}
}

ContractVerdict ContractVerdict::Of(Club& club, int score, float goodwill, int tierChange)
{
    RUDUser& user = User();
    const int margin = score - 2 * club._boardStyle;
    const int yearsLeft = user.GetRemainingContractYears();
    const float patience = goodwill - club._boardStyle / 1.25f;
    if (user.playingAnyClubMode)
        return ForChosenClub(club, score, margin);
    if (user.OwnsHisClub() || (yearsLeft > 0 && user.GetMonthlyWage() > 6000))
        return {Dialogue::ChooseAnyClubSalary, {score, 2, -1}};

    if (yearsLeft < 1)
    {
        if (const auto offer =
                Offer(Dialogue::ContractExpireNewDealOffer, score, margin, {{{22, 3}, {18, 2}, {14, 1}}}))
            return *offer;
        if (margin >= 10)
            return {.dialogue = Dialogue::EndSeasonContractNewDeal, .mayDecline = true};
        if (patience > 11)
            return {Dialogue::EndOfSeasonBoardBenefit1YearDeal, {score, tierChange, 1}, true};
        return {Dialogue::EndSeasonExpireDismiss};
    }

    if (const auto offer =
            Offer(Dialogue::ImprovedContractOffer, score, margin, {{{26, yearsLeft == 1 ? 2 : 1}, {20, 1}, {14, 0}}});
        offer && IsBetterThanToday(club, *offer, tierChange))
        return *offer;
    if (margin >= 10)
        return {Dialogue::EndSeasonContractNoDeal, {yearsLeft, -1, -1}};
    if (patience > 10)
        return {Dialogue::EndOfSeasonBoardBenefit, {yearsLeft, -1, -1}};
    const int compensation = 10'000 * std::min(yearsLeft, 2);
    return {Dialogue::EndSeasonContractDismiss, {compensation, -1, -1}};
}
