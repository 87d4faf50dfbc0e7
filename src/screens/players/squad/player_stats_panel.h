#pragma once

#include "squad/overview/player_rankings.h"
#include "ui/panels/refreshing_panel.h"

/// The best twenty of any league, by a statistic of the user's choice. It opens at his own league after each visit
/// home.
class PlayerStatsPanel : public RefreshingPanel
{
public:
    using StatType = PlayerRankings::StatType;

    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;

private:
    void SetupOptions();
    void PopulateList();
    void ChoiceChanged();

    StatType _sortType = StatType::Goals;
    Country _country{};
    int _tier = 1;
    bool listInitialised = false;
    engine::Subscription _returnedHome;
};
