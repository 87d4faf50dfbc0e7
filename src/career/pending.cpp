// What this folder still owes: each of these answers neutrally until its rule is written, and then goes.

#include "engine/core/pending.h"
#include "career/job_manager.h"
#include "career/rate_app_manager.h"

[[gnu::weak]] const JobManager::Places& JobManager::GetJobs()
{
    PENDING("JobManager::GetJobs");
    static JobManager::Places none;
    return none;
}
[[gnu::weak]] void JobManager::GenerateVacancies() { PENDING("JobManager::GenerateVacancies"); }
[[gnu::weak]] void JobManager::ManagerHired(int) { PENDING("JobManager::ManagerHired"); }
[[gnu::weak]] void JobManager::ManagerFired(int) { PENDING("JobManager::ManagerFired"); }
[[gnu::weak]] void JobManager::UpdateJobs(bool) { PENDING("JobManager::UpdateJobs"); }
[[gnu::weak]] void JobManager::ClearJobs() { PENDING("JobManager::ClearJobs"); }
[[gnu::weak]] void JobManager::HardReset() { PENDING("JobManager::HardReset"); }

[[gnu::weak]] void RateAppManager::RateOurApp() { PENDING("RateAppManager::RateOurApp"); }
