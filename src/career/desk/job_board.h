#pragma once

#include <vector>

class Club;
enum class InterviewType;

/// The clubs that a user without a job has before his eyes.
namespace JobBoard
{
/// The newest first.
std::vector<Club*> Vacancies();
/// A few clubs of his country, drawn by lot, for which he can't apply in the usual way.
std::vector<Club*> DrawClubsOutOfReach();
/// Whoever may choose any club stays in that mode.
InterviewType InterviewAt(Club& club);
}
