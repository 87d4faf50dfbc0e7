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
    /// While others talk, first to the answer; then to the next interview. In the user's own, from his answer to the
    /// next question; while one is open, he may leave.
    void Continue() override;

private:
    void ConferenceBringIn();
    engine::Routine Interview(PressQuestion question);
    engine::Routine Answer();
    bool HurryToAnswer();
    bool HurryToNextQuestion();
    engine::Routine InterviewUser(std::optional<PressQuestion> question);
    void ShowWhoIsAsked() const;
    void ShowInterviewee(const View& line) const;
    void SetupScreenPersonaForPress(const PressSpeech& question) const;
    void SetupScreenPersonaForInterviewee() const;

    std::optional<PostMatchConference> _conference;
    enum class OthersTalk { Question, Answer, Over } _othersTalk = OthersTalk::Over;
    std::optional<PressQuestion> _nextQuestion; // while the user's answer stands there
    bool _isBetweenInterviews = false;
};
