#pragma once

#include "world/records/staff.h"

#include <vector>

/// What a member of staff is called, what he has to tell the user, and what the board makes of a candidate.
namespace StaffNotes
{
enum class Verdict { Good, Neutral, Bad };
struct Finding
{
    std::string text;
    Verdict verdict = Verdict::Neutral;
};

std::string TitleOf(StaffType role, const Club* club);
/// Where the user is head coach, or will be, nobody else has that title.
std::string TitleBesideCoach(StaffType role);
std::string TitleOf(const Staff& person);
/// Physios, scientists and businessmen have no views on how to play, and take other exams.
bool IsFootballMan(const Staff& person);
std::string QualificationAt(int rating, const Staff& person);
/// To the user's club; for Max, about the role that he has.
Staff::ClubApproachResponse InterestIn(StaffType role, const Staff& person);

std::vector<Finding> BoardReport(Staff& candidate, StaffType soughtFor = StaffType::Max);
/// Who has to leave before the candidate can do what he does best; empty when nobody has to.
std::string WhoIsInHisWay(const Staff& candidate);
/// Of the user's own staff; often nothing.
std::vector<std::string> Remarks(const Staff& member);
}
