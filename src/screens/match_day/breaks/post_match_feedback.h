#pragma once

#include "screens/match_day/press/talking_panel.h"

/// The assistant's verdict on the match, point by point.
class PostMatchFeedback : public TalkingPanel
{
public:
    PostMatchFeedback() : TalkingPanel(MatchDayStep::Feedback) {}

    using TalkingPanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void BringInCompleteEvent() override;
};
