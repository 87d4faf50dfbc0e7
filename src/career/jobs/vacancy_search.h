#pragma once

#include "career/job_manager.h"

/// Which clubs have a place for a manager or coach.
namespace VacancySearch
{
inline constexpr int numVacanciesForGameStartInCareerManagerMode = 8;

/// He has never worked for a club.
bool IsFirstJob();
/// The easiest of the sound clubs that would have him.
std::vector<Job> GetVacanciesForManagerCareerModeAtGameStart();
/// The open seats. For a user out of work it also makes room: failing clubs of his region SACK their managers, and
/// others whose boards could be talked into it are added. So never call it just to look.
std::vector<Job> GetVacanciesForManagerMode();
}
