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
/// For whoever chooses his clubs freely: a few of his country that would have him anyway.
std::vector<Club*> DrawClubsForCareer();
/// The same as under "Find a job".
InterviewType InterviewAt(Club& club);
}
