#include "engine/core/numbers.h"
#include "match/formation_manager.h"
#include "world/date_manager.h"
#include "world/records/player.h"

#include <algorithm>

using enum PlayingPosition;

namespace
{
struct Skills
{
    float defending, midfielding, attacking, finishing, pace;
};

/// How much each skill counts in a position. Every row adds up to 1; a goalkeeper is rated by his goalkeeping alone.
constexpr Skills kWeights[] = {
    {0, 0, 0, 0, 0},                              // GK
    {0.9f, 0.07f, 0.015f, 0.015f, 0},             // CB
    {0.8f, 0.13f, 0.02f, 0.01f, 0.04f},           // LB
    {0.8f, 0.13f, 0.02f, 0.01f, 0.04f},           // RB
    {0.8f, 0.06f, 0.09f, 0.02f, 0.03f},           // LWB
    {0.8f, 0.06f, 0.09f, 0.02f, 0.03f},           // RWB
    {0.27f, 0.7f, 0.015f, 0.015f, 0},             // CDM
    {0.09f, 0.8f, 0.08f, 0.03f, 0},               // CM
    {0.065f, 0.8f, 0.065f, 0.04f, 0.03f},         // LM
    {0.065f, 0.8f, 0.065f, 0.04f, 0.03f},         // RM
    {0.025f, 0.75f, 0.15f, 0.0625f, 0.0125f},     // CAM
    {0.00875f, 0.04375f, 0.65f, 0.245f, 0.0525f}, // LW
    {0.00875f, 0.04375f, 0.65f, 0.245f, 0.0525f}, // RW
    {0.012f, 0.02f, 0.6f, 0.36f, 0.008f},         // CF
};
/// The overall rating of a wide midfielder asks a little more of everything but midfield play.
constexpr Skills kWideMidfielderOverall = {0.08125f, 0.75f, 0.08125f, 0.05f, 0.0375f};

/// Where on the pitch a position is rated.
constexpr PitchCoord kPlaces[] = {
    {10, 0},  {10, 6}, {3, 8},   {17, 8},  {3, 11}, {17, 11}, {10, 12},
    {10, 14}, {3, 15}, {17, 15}, {10, 16}, {3, 19}, {17, 19}, {10, 22},
};

constexpr float kFullProfile = 1.025f;
constexpr float kGoodCross = 75;

float Weigh(const Skills& skills, const Skills& weights)
{
    return skills.defending * weights.defending + skills.midfielding * weights.midfielding +
           skills.attacking * weights.attacking + skills.finishing * weights.finishing + skills.pace * weights.pace;
}

/// Flanks need a good cross; everywhere else a man without one is the better fit.
float CrossingBoost(PlayingPosition position, float crossing)
{
    return Player::IsWidePosition(position) == (crossing >= kGoodCross) ? kFullProfile : 1;
}

bool IsOutfield(PlayingPosition position) { return position > GK && position < Count; }
}

std::uint8_t Player::CodeForAttribute(float value)
{
    constexpr float kLowest = 8, kHighest = 94;
    constexpr std::uint8_t kCodeBelowLowest = 2;
    if (value < kLowest)
        return kCodeBelowLowest;
    return engine::Truncate<std::uint8_t>((std::min(value, kHighest) - 7) / 0.35f);
}

float Player::GetCurrentGrowth() const { return (_cumulativeGrowth * (100 - _baseLevel) + _baseLevel) / 100; }
float Player::GetGoalkeeping() const { return AttributeFromCode(m_goalkeeping) * GetCurrentGrowth(); }
float Player::GetDefending() const { return AttributeFromCode(m_defending) * GetCurrentGrowth(); }
float Player::GetMidfielding() const { return AttributeFromCode(m_midfielding) * GetCurrentGrowth(); }
float Player::GetAttacking() const { return AttributeFromCode(m_attacking) * GetCurrentGrowth(); }
float Player::GetFinishing() const { return AttributeFromCode(m_finishing) * GetCurrentGrowth(); }

/// Speed doesn't grow with a player, but after his 32nd birthday he loses half a percent a month, a fifth in the end.
float Player::GetPace() const
{
    constexpr int kLastFastMonth = 32 * 12;
    const int slowMonths = std::max(GetGrowthMonth() - kLastFastMonth, 0);
    return AttributeFromCode(m_pace) * (1 - std::min(0.005f * slowMonths, 0.2f));
}

void Player::SetGoalkeeping(float value) { m_goalkeeping = CodeForAttribute(value); }
void Player::SetDefending(float value) { m_defending = CodeForAttribute(value); }
void Player::SetMidfielding(float value) { m_midfielding = CodeForAttribute(value); }
void Player::SetAttacking(float value) { m_attacking = CodeForAttribute(value); }
void Player::SetFinishing(float value) { m_finishing = CodeForAttribute(value); }
void Player::SetPace(float value) { m_pace = CodeForAttribute(value); }

void Player::TrainAttribute(std::uint8_t Player::*attribute, float points)
{
    constexpr float kStep = 0.35f, kBest = 94;
    const int steps = std::max(engine::Truncate(engine::Rounded(points / kStep)), 1);
    std::uint8_t& code = this->*attribute;
    code = std::max(code, static_cast<std::uint8_t>(std::min<int>(code + steps, CodeForAttribute(kBest))));
}

/// His age in months, counting the month of birth as the first of a year.
int Player::GetGrowthMonth() const
{
    const Date today = DateManager::gameDate;
    return today.Month() + 12 * std::max(today.Year() - _dob.Year(), 0) - _dob.Month() + 1;
}

int Player::GetAge() const { return DateManager::GetAge(_dob); }

/// What he is worth in his natural position today.
void Player::UpdateOverallRating()
{
    if (_position == GK)
        _overall = GetGoalkeeping() * kFullProfile;
    else if (IsOutfield(_position))
    {
        const bool wideMidfielder = _position == LM || _position == RM;
        const Skills& weights = wideMidfielder ? kWideMidfielderOverall : kWeights[static_cast<int>(_position)];
        const Skills skills = {GetDefending(), GetMidfielding(), GetAttacking(), GetFinishing(), GetPace()};
        _overall = Weigh(skills, weights) * kFullProfile;
    }
}

/// What he would be worth in his natural position once fully grown.
float Player::GetPotential() const
{
    if (_position == GK)
        return AttributeFromCode(m_goalkeeping) * kFullProfile;
    return GetRatingForPositionFromStats(_position, AttributeFromCode(m_defending), AttributeFromCode(m_midfielding),
                                         AttributeFromCode(m_attacking), AttributeFromCode(m_finishing), _crossing,
                                         AttributeFromCode(m_pace));
}

int Player::GetRoundedOverallRating() const { return engine::Truncate(_overall); }

/// What clubs see in him: slightly more of what he may become than of what he is.
int Player::GetRoundedOverallRatingWithPotential() const
{
    return engine::Truncate(GetPotential() * 55 + GetRoundedOverallRating() * 45) / 100;
}

float Player::GetRatingForLocation(PitchCoord location, RatingTerms terms) const
{
    const PlayingPosition there = FormationManager::GetPosForPitchCoord(location);
    float rating = 0;
    if (there == GK)
        rating = GetGoalkeeping() * kFullProfile;
    else
        rating = Weigh({GetDefending(), GetMidfielding(), GetAttacking(), GetFinishing(), GetPace()},
                       kWeights[static_cast<int>(there)]);

    // His crossing is judged by the position he grew up in.
    if (IsOutfield(_position))
        rating *= CrossingBoost(_position, _crossing);
    if (!terms.asIfAtHome)
        rating += PositionalModifier(there);
    return terms.inTodaysForm ? rating * _statModifier : rating;
}

/// Nobody plays a named position quite as well as his overall rating says.
float Player::GetRatingForPosition(PlayingPosition position, RatingTerms terms) const
{
    _statModifier = GetNewStatModifier();
    float rating = 0;
    if (position == GK)
        rating = GetGoalkeeping();
    else if (IsOutfield(position))
        rating = GetRatingForLocation(kPlaces[static_cast<int>(position)], terms);
    return std::min(rating * GetBoostForPositionalChange(_position, position, _dominantFoot), _overall - 1);
}

float Player::GetPositionalEffectiveness(PlayingPosition position) const
{
    return _overall > 0 ? GetRatingForPosition(position) / _overall : 0;
}

float Player::GetRatingForPositionFromStats(PlayingPosition position, float def, float mid, float atk, float fin,
                                            float crs, float pace)
{
    if (!IsOutfield(position))
        return 0;
    return GetRatingForLocationFromStats(kPlaces[static_cast<int>(position)], def, mid, atk, fin, crs, pace);
}

float Player::GetRatingForLocationFromStats(PitchCoord location, float def, float mid, float atk, float fin, float crs,
                                            float pace)
{
    const PlayingPosition there = FormationManager::GetPosForPitchCoord(location);
    return Weigh({def, mid, atk, fin, pace}, kWeights[static_cast<int>(there)]) * CrossingBoost(there, crs);
}
