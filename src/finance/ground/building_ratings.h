#pragma once

#include <string>

class Club;

// What a club's buildings are like, in a word.
std::string GetStadiumRatingString(const Club& club);
std::string GetStadiumFacilitiesRatingString(const Club& club);
std::string GetTrainingGroundRatingString(const Club& club);
std::string GetAcademyRatingString(const Club& club);
std::string GetFitnessFacilitiesRatingString();
std::string GetMedicalFacilitiesRatingString();

/// What a visitor leaves at the ground besides his ticket.
float GetMatchdayRevenuePerHead(Club& club);
