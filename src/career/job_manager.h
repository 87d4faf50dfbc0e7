#pragma once

#include "engine/core/event.h"

#include <array>
#include <optional>
#include <vector>

class Club;

/// One vacancy for the user.
struct Job
{
    static constexpr const char* kJsonType = "Job";
    static constexpr int kUsualExpiry = 56;

    Job() = default;
    explicit Job(Club* club, int exp = kUsualExpiry);
    template <class Archive>
    void JsonFields(Archive& io);

    int _clubID = -1;
    Club* _club = nullptr;
    int _expiry = 0; // days until it is withdrawn
};

/// Clubs that look for somebody like the user: a rolling list of vacancies for a director or chairman, and for a
/// manager or coach the clubs that have just sacked theirs.
class JobManager
{
public:
    static constexpr int JobCount = 12;
    static constexpr int EXPIRY_INTERVAL = 7;
    using Places = std::array<std::optional<Job>, JobCount>;

    static inline engine::Event<> JobsUpdated;
    static unsigned& s_latestJob; // the place that was filled last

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

    static Places& _currentJobs;
    static std::vector<int>& clubsWithFiredManagers; // since the last day began
};
