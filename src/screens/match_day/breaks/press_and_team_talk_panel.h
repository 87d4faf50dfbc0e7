#pragma once

#include "screens/match_day/press/talking_panel.h"

/// Messages: at half-time those of the staff, after the match what the press has posted.
class PressAndTeamTalkPanel : public TalkingPanel
{
public:
    PressAndTeamTalkPanel() : TalkingPanel(MatchDayStep::StaffMessages) {}

    using TalkingPanel::BringIn;
    void BringIn(bool calledByManager) override;
    void BringInCompleteEvent() override;

private:
    void ShowStaffMessages();
    void ShowMediaPost();
};
