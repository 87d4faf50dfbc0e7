#include "competitions/leagues/league.h"
#include "engine/core/numbers.h"
#include "finance/finance_controller.h"
#include "squad/squad_controller.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

using engine::Truncate;

namespace
{
/// A rating between what he is (0) and what he may become (1).
float Between(const Player& player, float promise)
{
    return player._overall + (player.GetPotential() - player._overall) * promise;
}

/// How a player compares with his club's squad: by which rating, and how much each point counts.
struct Comparison
{
    float promise, slope;
};
struct Comparisons
{
    Comparison prospect, aboveSquad, belowSquad;
};
constexpr Comparisons kForValue = {{1 / 3.0f, 0.05f}, {0, 0.04f}, {1 / 3.0f, 0.06f}};
constexpr Comparisons kForFee = {{2 / 3.0f, 0.05f}, {2 / 3.0f, 0.05f}, {0.5f, 0.06f}};

/// What a price multiplies: the rating, and how often.
struct Price
{
    float promise, multiple;
};
/// Prices by the place he has in the squad. A star costs more; from 30 on that premium melts away.
struct Pricing
{
    Price value, listed, unlisted;
    float starValue, starValueAt30;
    float starFee, starFeeAt30;
};
constexpr Pricing kPricing[] = {
    {{1 / 3.0f, 2}, {}, {}, 1, 1, 1, 1},                        // None
    {{0, 6}, {0.5f, 7}, {2 / 3.0f, 8}, 2, 1.2f, 2, 1.5f},       // FirstString
    {{0.5f, 5}, {0.5f, 5}, {2 / 3.0f, 6}, 2, 1.2f, 1.4f, 1.2f}, // SecondString
    {{0.5f, 5}, {0.5f, 5}, {2 / 3.0f, 6}, 2, 1.2f, 1.4f, 1.2f}, // Reserves
    {{0, 2}, {0, 2}, {2 / 3.0f, 4}, 1, 1, 1.5f, 1.5f},          // Prospects
    {{0, 4}, {0, 3}, {0, 4}, 2, 1.2f, 1, 1.1f},                 // Surplus
};
constexpr float kStatusOffset[] = {0, 0.2f, 0, -0.2f, 0, -0.4f}; // how far other clubs go along with that

/// Nobody pays much for the weakest.
float LowRatingDeduction(float overall) { return overall < 55 ? (60 - overall) / 20 : 0; }

/// 0 up to an age, then -1 a year.
int YearsPast(int age, const Player& player) { return std::min(age - player.GetAge(), 0); }

/// 1 for a man of the squad's level. Age counts from 31 on, but not for prospects.
float Quality(const Player& player, SquadStatus status, int clubRating, const Comparisons& comparisons, float least)
{
    const auto compare = [&](const Comparison& by) {
        return (Between(player, by.promise) - clubRating) * by.slope + 1;
    };
    const float forAge = 0.2f * YearsPast(31, player);
    float quality;
    if (status == SquadStatus::Prospects)
        quality = compare(comparisons.prospect);
    else if (player._overall > clubRating)
        quality = std::min(compare(comparisons.aboveSquad) + forAge, 1.5f);
    else
        quality = compare(comparisons.belowSquad) + forAge;
    return std::max(quality, least) - LowRatingDeduction(player._overall);
}

float StarPremium(const Player& player, float young, float at30)
{
    if (!player.IsStarPlayer())
        return 1;
    if (player.GetAge() < 30 || young == at30) // prospects keep theirs
        return young;
    return std::max((30 - player.GetAge()) * 0.15f + at30, 0.2f);
}

int RoundPrice(float price)
{
    return engine::Truncate(
        std::max<float>(Utils::RoundToSignificantFigure(Truncate(price)), Player::minTransferValue));
}

/// The same country, or for those who would go further the same part of the world.
bool IsNear(Country home, Country there, bool wholeRegion)
{
    return home == there || (wholeRegion && Utils::GetRegionFromCountry(home) == Utils::GetRegionFromCountry(there));
}

bool HasSquadStatus(const Player& player)
{
    if (player._squadStatus == SquadStatus::None && player._currentClub)
        player._currentClub->_squadController->UpdateSquadStatuses(false);
    return player._squadStatus != SquadStatus::None;
}
}

/// World class, or far better than his team.
bool Player::IsStarPlayer() const
{
    if (!_currentClub)
        return false;
    HasSquadStatus(*this);
    return GetRoundedOverallRating() > 84 || GetRoundedOverallRating() >= _currentClub->GetClubRating() + 5;
}

/// What he is worth to his club.
int Player::GetGenericPlayerValuation() const
{
    if (!_currentClub)
        return 0;
    const bool hasStatus = HasSquadStatus(*this);
    const Pricing& pricing = kPricing[static_cast<int>(_squadStatus)];
    constexpr float kLeast = 0.04f;
    const float quality =
        std::max(Quality(*this, _squadStatus, _currentClub->GetClubRating(), kForValue, kLeast) * 0.9f, kLeast);
    const float value = StarPremium(*this, pricing.starValue, pricing.starValueAt30) * quality *
                        Between(*this, pricing.value.promise) * pricing.value.multiple *
                        _currentClub->_financeController->GetAverageWageForValuations();
    return hasStatus ? RoundPrice(value) : Truncate(value);
}

/// What his club asks for him. A listed player is cheaper.
int Player::GetMinTransferFee(bool listed) const
{
    Club* club = HomeClub();
    if (!club)
        return 0;
    const SquadStatus status = IsAcademyPlayer() ? SquadStatus::Prospects : _squadStatus;
    const int wage = club->_financeController->GetAverageWageForValuations();
    if (status == SquadStatus::None)
        return Truncate(_overall * wage * 6);

    const Pricing& pricing = kPricing[static_cast<int>(status)];
    const Price& price = listed ? pricing.listed : pricing.unlisted;
    constexpr float kLeast = 0.05f;
    const float quality = std::max(Quality(*this, status, club->GetClubRating(), kForFee, kLeast), kLeast) * 0.9f;
    return RoundPrice(StarPremium(*this, pricing.starFee, pricing.starFeeAt30) * quality *
                      Between(*this, price.promise) * price.multiple * wage);
}

/// How far his club lets itself be beaten down: the less is left of his contract, the further.
int Player::GetMinFeeThatTheClubWillAccept(bool academyApproach) const
{
    constexpr float kLeastForScholar = 20'000;
    const float patience = GetRemainingContractMonths() / 12.0f * 0.25f + 0.5f;
    float fee = std::clamp(patience, IsStarPlayer() ? 0.9f : 0.5f, 1.25f) * GetMinTransferFee(IsTransferListed());
    if (IsTransferListed())
        fee = std::min<float>(fee, _listedValue);
    if (academyApproach)
        fee = std::max(fee, kLeastForScholar);
    return RoundWage(fee, 0);
}

/// How much a club wants a grown player, and what that is worth: most when he lifts the team.
static float WantedNow(const Player& player, int clubRating, float premium)
{
    const float above = player._overall - clubRating;
    const int yearsPast30 = YearsPast(30, player);
    float want, multiple;
    if (above > 4)
    {
        want = 2 + 0.2f * yearsPast30;
        multiple = 10;
    }
    else if (above >= 0)
    {
        want = above * 0.15f + 1.8f + 0.25f * yearsPast30;
        multiple = 8;
    }
    else
    {
        const float forAge = 0.28f * std::min(30.0f - player.GetAge(), 0.1f);
        want = std::max(above * 0.05f + forAge, -0.96f) + (above > -4 ? 1.5f : 1);
        multiple = 6;
    }
    want += kStatusOffset[static_cast<int>(player._squadStatus)] - LowRatingDeduction(player._overall);
    return (premium + multiple) * std::max(want, 0.05f) * player._overall;
}

/// The same for the young, whose promise counts.
static float WantedForLater(const Player& player, int clubRating, float premium)
{
    const float promise = Between(player, 2 / 3.0f);
    const float want = std::max((promise - clubRating) * 0.06f, -0.96f) + 1.5f - LowRatingDeduction(player._overall);
    return (premium + 12) * std::max(want, 0.05f) * promise;
}

/// What another club would pay, which never leaves his value to his own club too far behind.
int Player::GetBaseValueToClub(Club* club) const
{
    if (!club)
        return 0;
    const float potential = GetPotential();
    const bool young = GetAge() < 22;
    float premium = std::max(_overall - 80, 1.0f) / 5;
    if (IsStarPlayer())
        premium += 1.5f;
    else if (young && potential > 83)
        premium += (potential - 80) / 5;

    const int clubRating = club->GetClubRating();
    float value = (young ? WantedForLater : WantedNow)(*this, clubRating, premium) *
                  club->_financeController->GetAverageWageForValuations();
    const float generic = GetGenericPlayerValuation();
    if (IsTransferListed())
        value = generic;
    else if (_overall < 70 && value > 4 * generic)
        value = generic + (value - generic) * 0.25f;
    else if (_overall >= 70 && value > 2 * generic)
        value = generic + (value - generic) * 0.5f;

    if (_squadStatus == SquadStatus::Prospects && _currentClub && _currentClub == MyClub())
        value /= 2;
    return Truncate(std::max<float>(value, minTransferValue));
}

/// How hard his club makes it for a user who deals himself: by its need for him, its money and its season.
float Player::GetValuationModifierForManagerMode() const
{
    if (!_currentClub)
        return 1;
    SquadController& squad = *_currentClub->_squadController;
    const League* league = _currentClub->GetCurrentLeague();
    float factor = 1;
    if (_squadStatus == SquadStatus::Prospects)
        factor = 1.2f;
    else if (_squadStatus == SquadStatus::FirstString)
        factor = 1.3f;

    const int firstTeam = static_cast<int>(squad.GetFirstTeamSquad().size());
    if (league && squad.GetAvailablePlayerCount(league->_compID) < 22)
        factor += 0.2f;
    if (firstTeam >= 27)
        factor -= 0.05f;
    if (firstTeam > 0 && firstTeam > squad.GetTargetSquadSize())
        factor -= 0.01f;
    if (_morale < 40)
        factor -= 0.01f;
    factor += 0.1f - 0.05f * _currentClub->_financeController->_financialHealth;
    factor += 0.05f * _currentClub->_boardType - 0.1f;

    if (DateManager::gameDate.Month() == January)
    {
        const int rankDifference = _currentClub->GetRankDifference();
        factor += rankDifference < 0 ? 0.2f : rankDifference >= 1 ? -0.1f : 0;
    }
    if (User().userMessageData.DaysOverTransferBudget >= 1)
        factor -= 0.2f;
    if (GetRemainingContractMonths() < 12)
        factor -= 0.2f;
    return std::max(factor, 0.2f);
}

/// On the scale of ratings: the veteran is easier to please than the young man, everybody likes a better division and
/// his own country.
float Player::GetAttractiveness(Club* club) const
{
    if (!club)
        return 0;
    float attraction = club->GetClubAttractiveness();
    const int age = GetAge();
    if (age > 29)
        attraction += (age - 29) / 3;
    else if (age < 28)
        attraction += (age - 28) / 5;

    const int tier = club->GetTier(true);
    if (_currentClub && _currentClub->GetCurrentLeague() && club->GetCurrentLeague())
        attraction += 4 * std::max(_currentClub->GetTier(true) - tier, 0);

    float home = 0;
    if (_currentClub && _currentClub->_countryID == club->_countryID)
        home += 1;
    if (_countryID == club->_countryID)
        home += 1.5f;
    if (home == 0)
        home = -2;
    return attraction + (tier == 1 ? home / 2 : home);
}

/// Whether he would go as far as that club: the good, the grown-up and some nations travel more easily.
bool Player::WouldMoveTo(const Club& club, float attraction, int rating) const
{
    if (attraction - 10 > rating || attraction > 82)
        return true;
    float mobility =
        (GetRoundedOverallRating() - 30) / 10.0f * ((GetAge() - 25) * 0.05f + 1) + Utils::GetRegionValue(_countryID);
    if (!_currentClub)
        mobility += 1;
    if (mobility >= 4)
        return true;
    return IsNear(_countryID, club._countryID, mobility >= 3) ||
           (_currentClub && IsNear(_currentClub->_countryID, club._countryID, mobility >= 2));
}

/// Whom the user has paid to persuade is won over to his club alone.
Player::ClubApproachResponse Player::GetApproachResponseForRole(Club* interestedClub) const
{
    const RUDUser* user = DataManager::Instance() ? DataManager::Instance()->CurrentUser : nullptr;
    const bool isWonOver = user && interestedClub == MyClub() && user->paidToApproachPlayer == _pID;
    return GetApproachResponseForRole(interestedClub, isWonOver);
}

Player::ClubApproachResponse Player::GetApproachResponseForRole(Club* interestedClub, bool isWonOver) const
{
    using enum ClubApproachResponse;
    const DataManager* data = DataManager::Instance();
    if (!interestedClub || !data || !data->CurrentUser || IsTransferLocked())
        return NotInterested;
    const bool wasHere = _lastClubID == interestedClub->_clubID;
    const bool option = wasHere && LoanAgreementManager::DoesClubHaveOptionToBuyPlayer(interestedClub->_clubID, _pID);
    if (_clubID == Club::FREE_AGENT && wasHere && !option)
        return NotInterested;

    const int rating = GetRoundedOverallRatingWithPotential();
    const float attraction = GetAttractiveness(interestedClub);
    const bool open = WouldMoveTo(*interestedClub, attraction, rating);
    if ((open && attraction >= rating) || option || isWonOver)
        return Interested;
    return open && attraction + 3 >= rating ? Persuadable : NotInterested;
}

bool Player::IsPlayerLoanable() const
{
    return _currentClub && !IsOnLoan() &&
           (IsTransferListed() || _squadStatus == SquadStatus::Prospects || _currentClub == MyClub());
}

bool Player::IsPlayerLoanableByClub(Club* interestedClub, bool includeUnlistedProspects) const
{
    return interestedClub && DataManager::Instance()->CurrentUser && TransferMarket::IsOpen() && IsPlayerLoanable() &&
           (IsTransferListed() || includeUnlistedProspects) &&
           GetAttractiveness(interestedClub) + 3 >= GetRoundedOverallRating();
}
