#pragma once

#include "transfers/deals/signing_cost.h"
#include "world/user/rud_user.h"

#include <optional>

class Staff;

/// The user's road to a new member of staff: his club's compensation, the role, his answer, for a manager the
/// interview, and the terms. Each step queues what is said, or cues the screen of the next. All need a club.
namespace StaffRecruitment
{
/// What a free member of the support staff signs for without any talks.
struct QuickHire
{
    int wage = 0, term = 0;
};

/// A hired manager wants nobody beside him who is far below his own class. None when he has no objection.
Staff* ObjectingManager(const Staff& candidate);
void OnMakeApproach(Staff& candidate);
/// Until his club has turned down too many bids.
bool HearsOffers(const Staff& candidate);
/// A term that says why he can't be approached today; none when he can.
const char* ObstacleToApproach(const Staff& candidate);
void GoToCompensation(Staff& candidate);
/// The seats that are free for him and for which no offer is out, what he does best first. Both assistants' seats go by
/// the first.
std::vector<StaffType> RolesOnOffer(const Staff& person);
void OnDoGoToSalary(Staff& candidate, StaffType role);
/// The lower it is, the more of the club he wants to run.
RUDUser::ManagerControl InterviewScore(const Staff& candidate);
void OnDoGoToTerms(Staff& candidate, StaffType role, RUDUser::ManagerControl interviewConditions);
/// Takes up the approach or the offer at the step where the user paid to be heard. Nothing if he hasn't just paid.
void ResumePaidApproach(Staff& person);

/// What he wants from the user's club for a week. For that whoever can be hired at once signs today; the others' agents
/// begin the talks with it. Without a role, for the post that he'd be offered.
int WageAsked(Staff& candidate, StaffType role = StaffType::Max);
bool CanQuickHire(const Staff& candidate);
std::optional<QuickHire> DrawQuickHire(Staff& candidate);
struct QuickHireCosts
{
    int agentFee, signingOnFee;
    SigningCost signing;
};
QuickHireCosts CostsOf(Staff& candidate, QuickHire offer);
/// False when he has not been hired.
bool OnQuickHire(Staff& candidate, QuickHire offer);

/// Why the club can't have anybody in this role yet; empty when it can.
std::string WhatRoleNeeds(StaffType role);
/// Each tells the user when it says no.
bool CheckFacilities(StaffType role);
bool CheckSpending(StaffType role);
}
