#pragma once

#include "world/records/football.h"

#include <vector>

class Club;
class Staff;

/// What the user can do with somebody who works for his club. A deed queues the answer, or cues the screen that
/// follows.
namespace OwnStaff
{
bool IsOwn(const Staff& person);
/// His own, and neither a caretaker nor the user himself.
bool IsEmployee(const Staff& person);

bool CanBeTrained(const Staff& member);
const char* ObstacleToCourse(const Staff& member);
void OnClickTraining(Staff& member);

/// Only an unhappy man needs it.
bool CanBeCheeredUp(const Staff& member);
void OnCheerUp(Staff& member);

/// Not while the answer to the last offer lies in the mail.
bool CanOfferContract(Staff& member);
void OnClickRenewContract(Staff& member);
/// Out of season too, an assistant may have to make room for the one who returns from standing in.
bool CanForceThroughTermination(const Staff& member);
void OnClickTerminateContract(Staff& member);

bool IsAlternativeRoleAvailable(const Staff& member);
void OnOfferNewRole(Staff& member);
/// An employee turns down a job that is worth less to him than the one he has.
bool IsStepDown(const Staff& person, StaffType role);
/// For somebody from outside this is the next step of hiring him.
void OnDoOfferNewRole(Staff& person, StaffType role);

/// An assistant may take over from a caretaker, and go back to his seat afterwards.
bool CanBePromoted(const Staff& member);
void OnPromoteStaffMember(const Staff& assistant);
bool IsInterimManager(const Staff& member);

void OnSetPlayingStyle(Staff& coach);
bool IsSquadRehabOnOffer();

/// The next (1) or previous (-1) of his colleagues, he himself if there is none. None for those who stand apart.
Staff* Neighbour(const Staff& member, int direction);
/// What the club pays the user a week, which its staff's wages include: for running it, and for his seat in the dugout.
int UsersPay(const Club& club);
/// Those of any club who have less than a year left.
std::vector<Staff*> ExpiringContracts(const Club& club);
}
