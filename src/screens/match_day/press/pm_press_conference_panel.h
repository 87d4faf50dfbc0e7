#pragma once

#include "messages/press/post_match_conference.h"
#include "screens/match_day/press/talking_panel.h"

/// The interviews after the match. The picture cuts between the journalist and whoever answers.
class PMPressConference_Panel : public TalkingPanel
{
public:
    PMPressConference_Panel() : TalkingPanel(MatchDayStep::PostMatchPress) {}

    using TalkingPanel::BringIn;
    void BringIn(bool calledByManager) override;
    /// To the next interview, whatever is being said.
    void Continue() override;

private:
    void ConferenceBringIn();
    engine::Routine Interview(PressQuestion question);
    engine::Routine InterviewUser(std::optional<PressQuestion> question);
    void ShowWhoIsAsked() const;
    void ShowInterviewee(const View& line) const;
    void SetupScreenPersonaForPress(const PressSpeech& question) const;
    void SetupScreenPersonaForInterviewee() const;

    std::optional<PostMatchConference> _conference;
    bool _isBetweenInterviews = false;
};
