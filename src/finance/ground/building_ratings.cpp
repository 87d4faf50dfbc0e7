/*
 * Turns building levels and ticket demand into one-word ratings, and estimates what a visitor
 * spends. The ratings for stadium facilities, training ground and academy share Verdict, while the
 * stadium itself is judged by demand against seats.
 */
#include "finance/ground/building_ratings.h"

#include "engine/text/terms.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"

#include <algorithm>

using engine::Terms;

/// A building should keep up with the stadium.
static std::string Verdict(const Club& club, int level, int highestLevel)
{
    // The cap lets a building at its top level pass under a bigger stadium: with a highest level
    // of 5 and stadium tier 7, level 5 is enough.
    return Terms::Get(level >= std::min(highestLevel, club.GetStadiumTier()) ? "Adequate" : "Inadequate");
}

/// By how many times over the fans could fill it. Nobody complains about a giant.
std::string GetStadiumRatingString(const Club& club)
{
    constexpr int kGiant = 80'000;
    const int seats = club.GetCapacity(false);
    // Whole-number division: 39,000 fans for 20,000 seats give 1, adequate; 40,000 give 2.
    const int filled = seats > kGiant ? 0 : club.GetTicketDemand() / seats;
    return Terms::Get(filled >= 2 ? "Inadequate" : filled == 1 ? "Adequate" : "Excellent");
}

std::string GetStadiumFacilitiesRatingString(const Club& club)
{
    return Verdict(club, club._facilitiesLevel, Club::GetMaxClubFacilitiesLevel());
}

std::string GetTrainingGroundRatingString(const Club& club)
{
    return Verdict(club, club._trainingLevel, Club::GetMaxFacilityTier());
}

std::string GetAcademyRatingString(const Club& club)
{
    return Verdict(club, club._youthLevel, Club::GetMaxFacilityTier());
}

std::string GetFitnessFacilitiesRatingString() { return Terms::Get("Adequate"); }
std::string GetMedicalFacilitiesRatingString() { return Terms::Get("Adequate"); }

float GetMatchdayRevenuePerHead(Club& club)
{
    const Staff* manager = &club == MyClub() ? club.GetStaffMember(StaffType::CommercialManager) : nullptr;
    // Level 4 with a rating of 80 gives 4 * 2.5 * 80 / 100 = 8.
    return club._facilitiesLevel * 2.5f * (manager ? manager->GetRating() : club.GetClubRating()) / 100;
}
