/*
 * Rates staff by role and changes those ratings. Most roles weigh five attributes, while the
 * others use the stored _rating alone, and kAbilities decides which. SetRating draws attributes to
 * suit a rating, GetRatingForRole turns them back into one, and AdjustRatingByAmount moves both
 * together. InitialiseAsNewStaffMember uses these to turn an existing record into a new person.
 */
#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "squad/morale/morale_manager.h"
#include "world/avatar_seed.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/player/origin.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

using engine::Random;
using engine::Truncate;

namespace
{
/// How much each of the five attributes counts in a role, of 20 in all, and where the attributes of somebody made for
/// it lie, as shares of his rating.
struct Ability
{
    // All zeros mean that the role has no attributes, which is what HasAttributes tests.
    std::array<int, 5> weights;
    // Lower and upper share of the rating, between which SetRating draws each attribute.
    std::array<std::pair<float, float>, 5> bands;
};

// By StaffType. A role without weights has one ability, the stored rating.
constexpr Ability kAbilities[] = {
    // clang-format off
    {{12, 3, 1, 1, 3}, {{{1.03f, 1.07f}, {0.98f, 1.02f}, {0.83f, 0.87f}, {0.83f, 0.87f}, {0.91f, 0.96f}}}}, // Manager
    {{3, 7, 1, 3, 6},  {{{0.92f, 0.94f}, {1.03f, 1.06f}, {0.80f, 0.83f}, {0.92f, 0.96f}, {1.03f, 1.06f}}}}, // AssistantManager1
    {{0, 5, 2, 12, 1}, {{{0.80f, 0.89f}, {0.94f, 0.98f}, {0.90f, 0.94f}, {1.03f, 1.06f}, {0.88f, 0.94f}}}}, // HeadCoach
    {},                                                                                                     // Physiotherapist
    {{1, 1, 12, 3, 3}, {{{0.82f, 0.84f}, {0.86f, 0.90f}, {1.06f, 1.08f}, {0.87f, 0.90f}, {0.89f, 0.91f}}}}, // AcademyManager
    {{12, 4, 4, 0, 0}, {{{1.02f, 1.05f}, {0.94f, 0.98f}, {0.94f, 0.98f}, {}, {}}}},                         // HeadScout
    {},                                                                                                     // CommercialManager
    {},                                                                                                     // SportsScientist
    {{5, 10, 5, 0, 0}, {{{0.93f, 0.97f}, {1.02f, 1.05f}, {0.93f, 0.97f}, {}, {}}}},                         // OverseasScout
    {{1, 2, 5, 6, 6},  {{{0.90f, 0.92f}, {0.88f, 0.92f}, {0.98f, 1.00f}, {1.00f, 1.02f}, {1.03f, 1.05f}}}}, // U23Manager
    {{3, 7, 1, 3, 6},  {{{0.92f, 0.94f}, {1.03f, 1.06f}, {0.80f, 0.83f}, {0.92f, 0.96f}, {1.03f, 1.06f}}}}, // AssistantManager2
    {{15, 1, 1, 1, 2}, {{{1.02f, 1.05f}, {0.88f, 0.92f}, {0.88f, 0.93f}, {0.88f, 0.92f}, {0.90f, 0.94f}}}}, // GKCoach
    {{2, 12, 2, 1, 3}, {{{0.90f, 0.93f}, {1.02f, 1.06f}, {0.90f, 0.93f}, {0.88f, 0.90f}, {0.91f, 0.93f}}}}, // DefensiveCoach
    {{1, 1, 12, 4, 2}, {{{0.85f, 0.88f}, {0.88f, 0.93f}, {1.02f, 1.06f}, {0.92f, 0.96f}, {0.88f, 0.90f}}}}, // PossessionCoach
    {{1, 1, 3, 12, 3}, {{{0.85f, 0.88f}, {0.88f, 0.91f}, {0.92f, 0.95f}, {1.02f, 1.06f}, {0.93f, 0.96f}}}}, // AttackingCoach
    {{1, 3, 1, 3, 12}, {{{0.85f, 0.88f}, {0.90f, 0.94f}, {0.87f, 0.90f}, {0.90f, 0.94f}, {1.02f, 1.06f}}}}, // SetPieceCoach
    {{2, 6, 12, 0, 0}, {{{0.87f, 0.89f}, {0.92f, 0.96f}, {1.02f, 1.05f}, {}, {}}}},                         // YouthScout
    {},                                                                                                     // Max
    // clang-format on
};

// Rows are found by the numeric value of the role, so the table must follow the enum. Values out
// of range are clamped to the first or last row.
const Ability& AbilityFor(StaffType role)
{
    return kAbilities[static_cast<std::size_t>(std::clamp(role, StaffType::Manager, StaffType::Max))];
}

bool HasAttributes(StaffType role) { return AbilityFor(role).weights != std::array<int, 5>{}; }

// Pointers to members in the order of the weights and bands, so that loops can treat the five
// fields as an array.
std::array<float Staff::*, 5> Attributes()
{
    return {&Staff::_attribute1, &Staff::_attribute2, &Staff::_attribute3, &Staff::_attribute4, &Staff::_attribute5};
}

// Draws from 0 up to `last`, so it suits only enums whose values run from 0 without gaps.
template <class Choice>
Choice Any(Choice last)
{
    return static_cast<Choice>(Random::Between(0, static_cast<int>(last)));
}
}

float Staff::GetRatingForRole(StaffType role) const
{
    if (!HasAttributes(role))
        return _rating;
    const auto& w = AbilityFor(role).weights;
    // Attributes 80, 70, 60, 60 and 75 as Manager give 960 + 210 + 60 + 60 + 225 = 1515, and
    // divided by 20 that is 75.75.
    const float rating =
        (w[0] * _attribute1 + w[1] * _attribute2 + w[2] * _attribute3 + w[3] * _attribute4 + w[4] * _attribute5) / 20;
    // An impossible rating is only logged; it is still returned as it is.
    if (rating < 0 || rating > 100)
        engine::Log::Error("Rating outside of possible range for staff id: {} on role {}", _staffID,
                           engine::NameOf(role));
    return rating;
}

// Shown as a whole number, cut and not rounded, so 75.75 becomes 75. The user's own record takes
// the user's rating when its position has attributes.
int Staff::GetRating() const
{
    if (!HasAttributes(_position))
        return _rating;
    if (_staffID == kUser)
        return Truncate(User().GetRating());
    StaffType role = _position, backup;
    // Without a club he is rated for the role he wants most, not the position last held.
    if (!_currentClub)
        GetDesiredRoles(role, backup);
    return Truncate(GetRatingForRole(role));
}

// Since the attributes are drawn at random, GetRatingForRole afterwards comes close to
// `baseRating` but needn't equal it. A Manager of 80 gets a first attribute between 82.4 and 85.6.
// Attributes with an empty band become 0.
void Staff::SetRating(int baseRating, StaffType role)
{
    _rating = static_cast<std::int8_t>(baseRating);
    const auto& bands = AbilityFor(role).bands;
    for (std::size_t i = 0; i < bands.size(); ++i)
        this->*Attributes()[i] = Random::Real(bands[i].first * _rating, bands[i].second * _rating);
}

/// Everybody stays between 49 and 92; who stands outside isn't moved further.
void Staff::AdjustRatingByAmount(float change)
{
    StaffType role, backup;
    GetDesiredRoles(role, backup);
    const int rating = Truncate(GetRatingForRole(role));
    // Brings the stored rating into line with the attributes, and this happens even if the change
    // then comes to nothing.
    _rating = static_cast<std::int8_t>(rating);
    if (change > 0)
        change = std::min(change, static_cast<float>(std::max(upperRatingClamp - rating, 0)));
    else
        change = std::max(change, static_cast<float>(std::min(lowerRatingClamp - rating, 0)));
    // A rating of 0 must stop here because the next step divides by it.
    if (change == 0 || rating == 0)
        return;

    // Scaling all attributes by one factor scales their weighted sum equally and keeps their
    // proportions. From 64, a rise of 8 gives a factor of 1.125, so the rating becomes 72 and an
    // attribute of 60 becomes 67.5.
    const float factor = change / static_cast<float>(rating) + 1;
    _rating = static_cast<std::int8_t>(
        std::clamp(Truncate(factor * static_cast<float>(rating)), lowerRatingClamp, upperRatingClamp));
    if (HasAttributes(_position))
        for (float Staff::*attribute : Attributes())
            this->*attribute *= factor;
    // Called last, when both the stored rating and the attributes hold their new values.
    if (_currentClub)
        _currentClub->UpdateStaffRating();
}

// Training brings less near the top: at 90 with an upper limit of 92, at most 2 points remain.
int Staff::GetStaffTrainingStatIncrease() const
{
    StaffType role, backup;
    GetDesiredRoles(role, backup);
    return std::min(upperRatingClamp - Truncate(GetRatingForRole(role)), maxStaffTrainingStatIncrease);
}

void Staff::IncreaseStaffRatingAfterTraining()
{
    AdjustRatingByAmount(static_cast<float>(GetStaffTrainingStatIncrease()));
    MoraleManager::UpdateStaffMoraleAfterTrainingComplete(this);
}

/// Makes somebody new out of this record, without a club.
void Staff::InitialiseAsNewStaffMember(int rating, Country country, StaffType position)
{
    const Origin origin = Origin::Of(country);
    _name = Utils::GetRandomLetter() + origin.surname;
    SetPreferredPlaystyle(static_cast<PlayStyle>(Random::Between(1, 4)));
    // Years are counted as 365 days without leap days, so a draw of 40 goes back 14600 days, about
    // ten short of 40 full years.
    _dob = DateManager::gameDate.AddDays(-365 * Random::Between(30, 60));
    _preferredFormation = Any(FormationID::Preset_541);
    _mentality = Any(Mentality::Attacking);
    _tactic = Any(DefensiveTactic::HighPressing);
    _personality = static_cast<std::int8_t>(Random::Between(1, 5));
    _shootingTactic = Any(ShootingTactic::ShootEarly);
    _final3rdTactic = Any(Final3rdTactic::CrossEarly);
    _exploitTactic = Any(ExploitTactic::BothSides);

    _countryID = country;
    _position = position;
    _morale = Random::Real(50, 75);
    SetWage(0);
    _retiring = false;
    // Must come before the next call, which overwrites _clubID. Somebody who had no club gets 0 as
    // his last one.
    _lastClub = _clubID == Club::FREE_AGENT ? std::int16_t{0} : _clubID;
    SetClubForYouAsManager(nullptr);
    // Needs the birth date set above, because GetAge reads it.
    _avatarID = AvatarSeed::GetRandomSeed(country, GetAge(), position);
    // Replaces the attributes of the record's previous holder with ones drawn for the new
    // position.
    SetRating(rating, position);
    ResetCareerStats();
}
