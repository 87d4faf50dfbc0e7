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
    /// While others talk, first to the answer; then to the next interview. The user may leave his own at any moment.
    void Continue() override;

private:
    void ConferenceBringIn();
    engine::Routine Interview(PressQuestion question);
    engine::Routine Answer();
    bool HurryToAnswer();
    engine::Routine InterviewUser(std::optional<PressQuestion> question);
    void ShowWhoIsAsked() const;
    void ShowInterviewee(const View& line) const;
    void SetupScreenPersonaForPress(const PressSpeech& question) const;
    void SetupScreenPersonaForInterviewee() const;

    std::optional<PostMatchConference> _conference;
    enum class OthersTalk { Question, Answer, Over } _othersTalk = OthersTalk::Over;
    bool _isBetweenInterviews = false;
};
