#pragma once

#include "messages/press/pre_match_conference.h"
#include "screens/match_day/press/talking_panel.h"

/// A journalist stops the user on his way to the match.
class PreMatchPress_Panel : public TalkingPanel
{
public:
    PreMatchPress_Panel() : TalkingPanel(MatchDayStep::PreMatchPress) {}

    /// Comes in, if the press has a question today.
    bool ShowPressConference();

private:
    void SetupAdBoard() const;
    engine::Routine Hold();
    engine::Routine PutQuestion();

    std::optional<MatchDayPrePressConference> _conference;
};
