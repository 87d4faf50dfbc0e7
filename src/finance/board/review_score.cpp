#include "competitions/competition_manager.h"
#include "engine/core/numbers.h"
#include "finance/board/board_expectations.h"
#include "finance/board/season_review.h"
#include "finance/finance_controller.h"
#include "goals/targets_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <algorithm>

using engine::Truncate;

namespace
{
using Target = TargetsController::TargetType;

/// What winning it is worth, and the target that a board may have set for it.
struct ContinentalHonour
{
    CompetitionID cup;
    int points;
    Target target;
};
constexpr ContinentalHonour kContinentalHonours[] = {
    {CompetitionID::ChampionsLeague, 20, Target::ChampsLeagueTarget},
    {CompetitionID::Copa, 20, Target::CopaLibertadoresTarget},
    {CompetitionID::EuropaLeague, 14, Target::EuropaLeagueTarget},
    {CompetitionID::EuropaConference, 10, Target::None},
};

bool HasWon(const Club& club, CompetitionID cup) { return CompetitionManager::GetCompetitionWinner(cup) == &club; }

/// The better the competition that a place leads to, the more; double for a club far above the relegation places.
int PointsForContinentalPlace(const Club& club, const League& league)
{
    using Manager = CompetitionManager;
    const Country country = club._countryID;
    const std::pair<int, int> placesAndPoints[] = {
        {Manager::GetGuaranteedCLOrCopaQualifiers(country), 12},
        {Manager::GetGuaranteedCLR2Qualifiers(country) + Manager::GetGuaranteedCLR1Qualifiers(country), 10},
        {Manager::GetGuaranteedEuropaQualifiers(country), 8},
        {Manager::GetGuaranteedEuropaR1Qualifiers(country) + Manager::GetGuaranteedConfLeagueQualifiers(country), 6},
    };
    const int placesClear = league.GetTeamCount() - league._automaticRelegation - club._leagueRank;
    int lastPlace = 0;
    for (const auto& [places, points] : placesAndPoints)
        if (club._leagueRank <= (lastPlace += places))
            return Truncate(points * std::clamp(1 + 0.2f * placesClear, 0.0f, 2.0f));
    return 0;
}

int PointsForLeague(const Club& club, const League& league)
{
    const int rank = club._leagueRank, placesSpare = club.GetExpectedFinishLowerBound() - rank;
    const bool isTopDivision = club._tier == 1, hasMissed = !HasReachedTarget(club);
    int points = GetMidSeasonTakeOverConsolationPoints();
    if (!hasMissed) // and missing it is never worth more
        points = std::max(points, isTopDivision ? 10 + placesSpare : 14 + placesSpare / 4);
    if (isTopDivision)
        points += PointsForContinentalPlace(club, league);
    if (rank == 1)
        points += isTopDivision ? 15 : 8;
    if (club.CheckForPromotion())
        points += hasMissed ? 18 : 10;
    const bool isInPlayoffs =
        rank > league._automaticPromotion && rank <= league._automaticPromotion + league.PromotionPlayoffCount();
    if (!isTopDivision && isInPlayoffs && club.GetExpectedFinish() != ExpectedFinish::Promotion)
        points += 6;
    return points - (club.CheckForRelegation() ? 5 : 0);
}

int PointsForCups(const Club& club)
{
    constexpr int kDomesticCups[] = {10, 6};
    int points = 0;
    for (const ContinentalHonour& honour : kContinentalHonours)
        points += HasWon(club, honour.cup) ? honour.points : 0;
    for (int tier = 1; tier <= CompetitionManager::GetCupCountForCountry(club._countryID); ++tier)
        points +=
            HasWon(club, CompetitionManager::GetCupID(club._countryID, tier)) ? Money::Step(kDomesticCups, tier, 3) : 0;
    return points;
}

/// The league has been counted already, and so has most of a cup that was won.
int PointsForTargets(const Club& club)
{
    const TargetsController& targets = User().targets;
    int points = (targets.HasHitDomesticCupTarget() ? 5 : 0) - (GetMissedMajorCupTarget() ? 8 : 0);
    for (int slot = 0; slot < TargetsController::maxSlots; ++slot)
    {
        const Target target = targets.GetTarget(slot);
        if (target == Target::None || target == Target::LeagueTarget || target == Target::CupTarget ||
            !targets.HasHitTarget(slot))
            continue;
        const auto honour = std::ranges::find(kContinentalHonours, target, &ContinentalHonour::target);
        points += honour != std::end(kContinentalHonours) && !HasWon(club, honour->cup) ? 6 : 3;
    }
    return points;
}

/// Money counts half for a manager and a third for a coach, who is not asked about profit at all.
int PointsForFinances(const FinanceController& accounts, const ClosingSums& toCome, UserRole role)
{
    const int share = role == UserRole::Coach ? 3 : role == UserRole::Manager ? 2 : 1;
    const int health = accounts.GetCurrentFinancialHealth(toCome.balance);
    const int forHealth = health < accounts._financialHealth ? 8 : health > accounts._financialHealth ? -10 : 0;
    const int budgets = Money::Sum(accounts._transferBudget, accounts.GetTotalWageBudget());
    const int net = Money::Sum(accounts.GetAnnualNet(), toCome.net);
    const int forProfit = net > accounts.GetThreshold() ? 5 : net < -budgets ? -5 : 0;
    return forHealth / share + (role == UserRole::Coach ? 0 : forProfit / share);
}
}

/// Only the board's first two targets matter that much.
std::optional<int> GetMissedMajorCupTarget()
{
    Target target = Target::None;
    int slot = -1;
    const bool isHit = User().targets.HasHitInternationalCupTarget(target, slot);
    return !isHit && (slot == 0 || slot == 1) ? std::optional(static_cast<int>(target)) : std::nullopt;
}

/// Ten and a little more, by the board's temper, keep the user his job.
int GetSeasonReviewScore(Club& club, const ClosingSums& toCome)
{
    const League* league = CompetitionManager::GetLeague(club._countryID, club._tier);
    if (!league)
        return 0;
    const RUDUser& user = User();
    int score = PointsForLeague(club, *league) + PointsForCups(club) + PointsForTargets(club) +
                PointsForFinances(*club._financeController, toCome, user.userRole) + GetSeasonReviewUpgradesScore();
    if (!user.playingAnyClubMode)
        score += Truncate((user.GetRating() - club.GetClubRating()) / 5);
    if (score < 30 && user.userMessageData.TalkToBoardDirectorBacked)
        score += 10;
    if (IsFootballRole(user.userRole))
        score += user.currentBadge < RUDUser::GetBadgeRequiredForJob(&club, false) ? -6 : 3;
    return score;
}

int GetSeasonReviewUpgradesScore()
{
    const auto& built = User().upgradesThisSeason;
    return (built.front() ? 10 : 0) + 4 * static_cast<int>(std::count(built.begin() + 1, built.end(), true));
}

/// Who came in October or later isn't blamed for all of a missed target.
int GetMidSeasonTakeOverConsolationPoints()
{
    Date start;
    if (!User().GetCurrentJobStartDate(start) || start < Date(DateManager::gameDate.Year() - 1, 10, 1))
        return 0;
    return 18 - User().GetTimeInCurrentJob() / 30;
}

bool WillBeFiredOrReleased(Club& club, int score)
{
    const RUDUser& user = User();
    if (club.IsLeavingTheLeagues())
        return true;
    if (user.OwnsHisClub())
        return false;
    const int margin = score - 2 * club._boardStyle;
    if (!user.playingAnyClubMode)
        return margin < (user.GetRemainingContractYears() < 1 ? 10 : 8);
    return margin <= (user.GetRating() > club.GetClubRating() - 10 ? 10 : 12);
}
