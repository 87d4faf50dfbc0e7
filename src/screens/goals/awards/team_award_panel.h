#pragma once

#include "goals/awards/team_award.h"
#include "ui/kit/view.h"
#include "ui/panels/base_panel.h"

/// The team of the week or of the season on a pitch. The user's people in it pay their coins one after another.
class TeamAwardPanel : public BasePanel
{
public:
    using BasePanel::Dismiss;
    void Bind(engine::Binder& layout) override;
    /// Its turn among the hub's pop-ups: true while it is up or on its way.
    bool TakeTurn();
    void ShowPendingAward();
    void SkipAnims();
    void Dismiss(bool calledByManager) override;
    void DismissCompleteEvent() override;

private:
    static constexpr double playerCheckTime = 0.4, pulseTime = 0.4;

    void ActivePanelUpdate() override;
    void Refresh();
    void SetPlayerPositions();
    void ShowCoins(View marker, int number);
    void Pulse(float scale);
    void OnSelectPlayer(Player* selectedPlayer) const;

    TeamAward& _award = TeamAward::shown;
    std::optional<int> _pulsing; // the marker that was paid last
    engine::Ref<engine::Node> _pulsingNode;
    double timeInState = 0;
};
