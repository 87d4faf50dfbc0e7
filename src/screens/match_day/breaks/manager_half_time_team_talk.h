#pragma once

#include "match/talk/team_talk.h"
#include "screens/match_day/press/talking_panel.h"

/// The user chooses what to say at half-time, and then watches himself say it.
class ManagerHalfTimeTeamTalk : public TalkingPanel
{
public:
    ManagerHalfTimeTeamTalk() : TalkingPanel(MatchDayStep::TeamTalk) {}

    using TalkingPanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void DismissCompleteEvent() override;
    /// Skips a talk that hasn't begun, and hurries one that has.
    void Continue() override;

private:
    void ShowChoices();
    void OnProceed();
    void OnSkipTeamTalk();
    engine::Routine Deliver();
    engine::Routine SayAndLetItSink(std::string speech);
    void ShowReaction(Player& player, float strength);

    std::optional<TeamTalk> _talk;
    bool _hasBegun = false;
    int _reactions = 0;
};
