#include "engine/core/numbers.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/user_message_data.h"

#include <algorithm>

namespace
{
/// Growth a month and where a player usually stands, by years of age from 16 on.
constexpr float kMonthlyGrowth[] = {0.0015f, 0.00225f, 0.0025f, 0.003f,  0.0035f, 0.004f,   0.0045f,
                                    0.004f,  0.0035f,  0.0025f, 0.0015f, 0.0005f, 0.00025f, 0,
                                    0,       -0.0005f, -0.001f, -0.002f, -0.004f, -0.008f};
constexpr float kExpectedGrowth[] = {0.61f, 0.64f, 0.68f, 0.71f, 0.75f, 0.8f, 0.85f, 0.9f, 0.94f, 0.97f, 0.99f, 1};

template <std::size_t Size>
float ForYear(const float (&table)[Size], int growthMonth, int year)
{
    if (year < 0)
        year = growthMonth / 12 - 16;
    return table[std::clamp(year, 0, static_cast<int>(Size) - 1)];
}
}

float Player::GetGrowthPercent(int growthMonth, int year) { return ForYear(kMonthlyGrowth, growthMonth, year); }
float Player::GetExpectedGrowthPercent(int growthMonth, int year)
{
    return ForYear(kExpectedGrowth, growthMonth, year);
}

/// Once a month. Positions of the user's players change only through retraining.
void Player::ApplyGrowth()
{
    if (IsRetired())
        return;
    const int month = GetGrowthMonth();
    const bool changed = month >= monthGrowthDeclineStarts ? Decline(month) : Grow(month);
    if (changed && _currentClub && _currentClub != MyClub())
        _position = GetBestPosition();
}

/// From 31 on he declines, slower when he looks after himself.
bool Player::Decline(int month)
{
    constexpr float kLowestRated = 0.6f;
    const double pace = (60 - _behaviour) * 0.002 + 1;
    _cumulativeGrowth = std::max(static_cast<float>(_cumulativeGrowth + pace * GetGrowthPercent(month, -1)), 0.0f);
    if (_cumulativeGrowth < kLowestRated)
        return false;
    UpdateOverallRating();
    return true;
}

/// Until then coaching, training and character decide how fast he comes up to what he can be.
bool Player::Grow(int month)
{
    const float potential = GetPotential();
    constexpr int kBestInTheWorld = 93;
    if (_cumulativeGrowth >= maxAllowedGrowth || _overall >= kBestInTheWorld || _overall > potential + 4 ||
        (potential > 83 && _overall > potential + 2))
        return false;

    const float before = _cumulativeGrowth;
    const float coaching =
        std::clamp((DevelopmentRating(potential) / std::max(potential - 10, 1.0f) - 1) * 0.5f + 1, 0.8f, 1.2f);
    const float character = (_behaviour - 60) * 0.001f + 1;
    const float growth = CatchUpFactor(month) * character * coaching * GetGrowthPercent(month, -1) * TrainingFactor();
    _cumulativeGrowth = std::min(before + growth, maxAllowedGrowth);
    UpdateOverallRating();
    if (GetRoundedOverallRating() > kBestInTheWorld)
    {
        _cumulativeGrowth = before;
        UpdateOverallRating();
    }
    return true;
}

/// How good those are who develop him.
float Player::DevelopmentRating(float potential) const
{
    Club* myClub = MyClub();
    if (!_currentClub)
        return IsAcademyPlayer() && myClub ? myClub->GetAcademyRating() : potential - 10;
    if (_currentClub != myClub)
        return _currentClub->GetClubRating() - 5;
    StaffController& staff = *_currentClub->_staffController;
    return _squadStatus == SquadStatus::Prospects ? staff.GetU21StaffDevelopmentRating()
                                                  : staff.GetStaffDevelopmentRating();
}

/// Whoever is behind his age grows faster, whoever is ahead slower, and beyond his potential there is little left.
/// The user may have paid for a boost, which never slows anybody down.
float Player::CatchUpFactor(int month) const
{
    const UserMessageData* memory = DataManager::UserMsgData();
    const bool boosted = memory && std::ranges::count(memory->playersGivenGrowthBoost, _pID) > 0;
    const float boost = boosted ? 1.25f : 1;
    if (_cumulativeGrowth > 1)
        return 0.25f * boost;
    const float behind = GetExpectedGrowthPercent(month, -1) / std::max(_cumulativeGrowth, 0.01f);
    const float usual = behind < 0.85f ? behind : behind > 1.1f ? behind * 1.4f : 1;
    return boosted ? std::max(usual, (_cumulativeGrowth > 0.95f ? 0.8f : 1) * boost) : usual;
}

/// Training counts for the user's own players, those on loan elsewhere included. Without it the young grow at seven
/// tenths.
float Player::TrainingFactor()
{
    UserMessageData* memory = DataManager::UserMsgData();
    const bool users = (MyClub() && _currentClub == MyClub()) || IsAcademyPlayer() || IsOnLoanFromUser();
    if (!users || !memory)
        return 1;

    constexpr float kUntrained = 0.7f;
    if (const auto* trained = memory->monthlyPlayerGrowth.Find(_pID))
    {
        const float factor = std::clamp(*trained + kUntrained, kUntrained, 1.5f);
        memory->ResetMonthlyPlayerGrowth(_pID);
        return factor;
    }
    return GetAge() <= 21 && !IsAcademyPlayer() ? kUntrained : 1;
}

bool Player::IsPlayerAtPeakGrowth() const
{
    return GetCurrentGrowth() >= 1 && GetGrowthPercent(GetGrowthMonth(), -1) >= 0;
}

/// World files may tell a player's growth by a base level and his rating; from here on growth alone counts.
void Player::ResetBaseLevelAndFixGrowth()
{
    _cumulativeGrowth = std::clamp(_overall / GetPotential(), 0.0f, maxAllowedGrowth);
    _baseLevel = 0;
    UpdateOverallRating();
}

/// What a bad injury leaves behind.
void Player::AlterPotential(float multiplier)
{
    for (std::uint8_t* skill : {&m_goalkeeping, &m_defending, &m_midfielding, &m_attacking, &m_finishing, &m_pace})
        *skill = engine::Truncate<std::uint8_t>(*skill * multiplier);
    _position = GetBestPosition();
    UpdateOverallRating();
}
