#pragma once

#include "goals/achievement_manager.h"
#include "online/online_service.h"
#include "ui/panels/base_panel.h"

/// The best fifty of one leaderboard at a time, and the user's own place.
class LeaderboardPanel : public BasePanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void UpdateLeaderboard();

private:
    using Ranking = OnlineService::Ranking;

    AchievementManager::LeaderboardType Current() const;
    /// The answer reaches the screen only if no other board has been asked for since.
    AchievementManager::LeaderboardCallback IfStillWanted(void (LeaderboardPanel::*show)(const Ranking&));
    void PopulateLeaderboard(const Ranking& rows);
    void PopulatePlayerLeaderboardEntry(const Ranking& rows);
    /// "waiting", "offline", "failed", "unranked" or "ranked".
    void SetState(std::string_view state);

    int currentLeaderboard = 0;
    int _requests = 0;
};
