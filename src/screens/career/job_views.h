#pragma once

#include "career/jobs/job_application.h"
#include "ui/kit/view.h"

struct JobOffer;
enum class StaffType;

/// What the list of jobs, a club's page and the interview all say about a club and its job.
namespace JobViews
{
/// "First Division · 4th"
std::string GetStanding(const Club& club);
/// In a few words, for a list.
std::string GetVerdict(Club& club, const JobProspects& prospects);

/// <job-verdict>, <job-criteria> and <job-pay>
void ShowVerdict(View verdict, Club& club, const JobProspects& prospects);
void ShowCriteria(View criteria, Club& club, const JobProspects& prospects);
/// With what he earns now, each figure says by how much it has risen.
void ShowPay(View pay, const JobOffer& offer, const JobOffer* present = nullptr);
/// "You are 5,000 coins short."
std::string WhatIsMissing(int coins);
/// The buttons "licence", "persuade", "buy" and "apply" below it.
void ShowWaysIn(View screen, Club& club, const JobProspects& prospects);

/// <club-strength>, <club-board> and <club-staff>
void ShowStrength(View strength, Club& club);
void ShowBoard(View board, Club& club);
void ShowStaff(View staff, Club& club, const JobProspects& prospects, const std::vector<StaffType>& roles);
}
