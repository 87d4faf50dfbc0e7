#include "engine/core/numbers.h"
#include "match/formation_manager.h"
#include "squad/squad_controller.h"
#include "world/records/player.h"

#include <algorithm>

namespace
{
/// How much each side of the game counts on a row of the pitch, from row 7 to row 22.
constexpr int kFirstRow = 7;
constexpr std::uint8_t kDefence[] = {100, 100, 100, 90, 90, 80, 70, 60, 40, 30, 10, 10, 10, 10, 10, 10};
constexpr std::uint8_t kMidfield[] = {10, 10, 20, 60, 70, 80, 90, 100, 100, 90, 70, 60, 30, 20, 5, 5};
constexpr std::uint8_t kAttack[] = {5, 5, 5, 5, 10, 10, 40, 50, 60, 70, 80, 90, 90, 100, 100, 100};

float Weighting(const std::uint8_t (&rows)[16], int y) { return rows[std::clamp(y - kFirstRow, 0, 15)]; }

/// On his side of the pitch: the left third for left feet, the right third for right ones.
bool SuitsFoot(Side foot, PitchCoord location)
{
    const bool right = foot == Side::Right || foot == Side::LeftPrefersRight;
    return right ? location.x >= 13 : location.x <= 7;
}
}

void Player::SetActivePosition(int index, PitchCoord location)
{
    _lastActiveIndex = static_cast<std::int8_t>(index);
    _lastActivePos = location;
    _lastActiveRole = FormationManager::GetRoleForPitchCoord(location);
    UpdateActiveRating(location);
}

void Player::UpdateActiveRating(PitchCoord location)
{
    _activeRating = location.y == 0 ? GetGoalkeeping() * 1.01f : GetRatingForLocation(location);
}

float Player::GetActiveRating()
{
    if (_activeRating == 0)
        _activeRating = _overall;
    return _activeRating;
}

float Player::InMatch(float value, bool withMods, float matchMod) const
{
    constexpr float kMost = 95;
    return withMods ? std::clamp(_statModifier * matchMod * value, 0.0f, kMost) : value;
}

float Player::GetGoalkeeping(bool withMods, float matchMod) const
{
    return InMatch(GetGoalkeeping(), withMods, matchMod);
}
float Player::GetDefense(bool withMods, float matchMod) const { return InMatch(GetDefending(), withMods, matchMod); }
float Player::GetPossession(bool withMods, float matchMod) const
{
    return InMatch(GetMidfielding(), withMods, matchMod);
}
float Player::GetAttacking(bool withMods, float matchMod) const { return InMatch(GetAttacking(), withMods, matchMod); }
float Player::GetFinishing(bool withMods, float matchMod) const { return InMatch(GetFinishing(), withMods, matchMod); }

float Player::GetDefenseWeighting(int y) { return Weighting(kDefence, y); }
float Player::GetMidfieldWeighting(int y) { return Weighting(kMidfield, y); }
float Player::GetAttackWeighting(int y) { return Weighting(kAttack, y); }

/// How much a manager with this habit wants him for a place in the side.
int Player::GetSelectionRating(PitchCoord location, SelectionPreference preference) const
{
    float score = GetRatingForLocation(location, {.inTodaysForm = true}) * 100;
    if (SuitsFoot(_dominantFoot, location))
        score += 100;

    const int age = GetAge();
    switch (preference)
    {
    case SelectionPreference::Default: // the best and fittest, in form
        score += 2 * _matchSharpness + 50 * (_fitness - 80) + (_matchRating[0] - 650);
        break;
    case SelectionPreference::RestPlayers: // fresh legs
        score += 10 * _matchSharpness + 80 * (_fitness - 80) - 40 * (age - 24);
        break;
    case SelectionPreference::RaiseSharpness: // those who need a match
        score += 10 * _fitness - 25 * _matchSharpness;
        break;
    case SelectionPreference::Tinkerer: // the young, and whoever hasn't played
        score += 30 * (_fitness - 80) + 5 * _morale - 180 * (age - 24) - 15 * (_matchSharpness - 50);
        break;
    default:
        break;
    }
    return engine::Truncate(score);
}
