#include "staff/contract_terms.h"

#include "engine/core/random.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

#include <algorithm>

using engine::Random;

Date ContractTerms::EndAfter(int years) { return Date(DateManager::gameDate.Year() + years, 6, 30); }
bool ContractTerms::IsStopgapSeason() { return DateManager::gameDate.Month() == January; }

/// Two or three years; the young sign for one or two.
int ContractTerms::GetRandomAgentTerm(int age, int remainingMonths)
{
    constexpr int kYoung = 22;
    if (age >= kYoung)
        return Random::Between(2, 3);
    const int oneYearChance = remainingMonths <= 12 ? 40 : 60;
    return Random::Below(0, 100) <= oneYearChance ? 1 : 2;
}

int ContractTerms::GetRandomAgentTerm(const Staff& staff)
{
    return GetRandomAgentTerm(staff.GetAge(), staff.GetRemainingContractMonths());
}

/// Three years for the young, and for whoever has to leave a club for it.
int ContractTerms::GetRandomAgentTerm(const Player& player)
{
    constexpr int kPrime = 28;
    const bool isElsewhere = player.GetClub() && player.GetClub() != MyClub();
    return !player.IsAcademyPlayer() && (player.GetAge() < kPrime || isElsewhere) ? 3 : 2;
}

/// Who is too good for the club keeps a way out, or if he is modest wants security; so does one just below its level.
ContractTerms::Range ContractTerms::GetDesiredStaffTerms(const Staff& staff, StaffType role)
{
    constexpr int kModest = 3;
    const float aboveClub = staff.GetRatingForRole(role) - MyClub()->GetClubRating();
    if (aboveClub > 7)
        return {.maximum = 4};
    if (aboveClub > 4)
        return staff._personality <= kModest ? Range{.minimum = 3} : Range{.maximum = 3};
    if (IsStopgapSeason() && role == StaffType::Manager && !staff.GetClub() && aboveClub < -1)
        return {.minimum = 0};
    return {.minimum = aboveClub > -4 && aboveClub < 0 ? 2 : 1};
}

/// Nobody moves for one year, nor does a good veteran stay for one. Talents and fringe players won't be tied down.
ContractTerms::Range ContractTerms::GetDesiredPlayerTerms(const Player& player)
{
    constexpr int kVeteran = 32, kComingOfAge = 21;
    const int clubRating = MyClub()->GetClubRating(), rating = player.GetRoundedOverallRating(), age = player.GetAge();
    const float promise = player.GetPotential() - clubRating;
    Range range;
    if ((player.GetClub() && player.GetClub() != MyClub()) || (age >= kVeteran && rating > clubRating))
        range.minimum = 2;
    else if (!player.GetClub() && IsStopgapSeason())
        range.minimum = 0;

    if (player.IsAcademyPlayer())
        range.maximum = promise > 5 ? 1 : promise > -2 ? 2 : 3;
    else if ((age < kComingOfAge && promise > 4) || (age > kComingOfAge && rating < clubRating))
        range.maximum = 3;
    return range;
}

/// Stars and the young sign for longer.
ContractTerms::Range ContractTerms::GetClubsPlayerTerms(const Player& player)
{
    const int age = player.GetAge();
    if (player.IsStarPlayer())
        return age < 32 ? Range{3, 4} : age > 33 ? Range{1, 1} : Range{2, 2};
    return age > 32 ? Range{1, 1} : Range{2, age < 22 ? 4 : 3};
}

int ContractTerms::GetAskedPlayerTerm(const Player& player)
{
    const Range wanted = GetDesiredPlayerTerms(player);
    return std::clamp(GetRandomAgentTerm(player), wanted.minimum, wanted.maximum);
}

int ContractTerms::GetUsualSigningOnFee(float wages) { return Utils::RoundFigure(wages * 0.1f); }
