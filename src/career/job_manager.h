#pragma once

#include "engine/core/event.h"
#include "world/of_career.h"

#include <array>
#include <optional>
#include <vector>

class Club;

/// One vacancy for the user.
struct Job
{
    static constexpr int kUsualExpiry = 56;

    explicit Job(Club* club, int exp = kUsualExpiry);

    int _clubID;
    Club* _club;
    int _expiry; // days until it is withdrawn
};

/// Clubs that look for somebody like the user: a rolling list of vacancies for a director or chairman, and for a
/// manager or coach the clubs that have just sacked theirs. Nothing of it is saved.
class JobManager
{
public:
    static constexpr int JobCount = 12;
    static constexpr int EXPIRY_INTERVAL = 7;
    using Places = std::array<std::optional<Job>, JobCount>;

    static inline engine::Event<> JobsUpdated;
    static inline int& s_latestJob = OfCareer(0); // the place that was filled last

    // Directors and chairmen: career/jobs/vacancies.cpp
    static const Places& GetJobs();
    static bool HasVacancyAt(const Club* club);
    static void GenerateVacancies();
    /// Every call ages the vacancies by a day.
    static void UpdateJobs(bool newDay);
    static void ClearJobs() { _currentJobs = {}; }

    // Managers and coaches: career/jobs/approaches.cpp
    static void ManagerFired(int clubID) { clubsWithFiredManagers.push_back(clubID); }
    static void ManagerHired(int clubID);
    static void CheckForAgentJobOffersForManager();
    /// Nobody comes for a man in the first three months of his job.
    static bool IsUserNewInJob();

private:
    static void WithdrawJobs(bool (*isOver)(Job&));

    static inline Places& _currentJobs = OfCareer<Places>();
    static inline auto& clubsWithFiredManagers = OfCareer<std::vector<int>>(); // since the last day began
};
