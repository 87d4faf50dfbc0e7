#pragma once

#include "career/talks/interview.h"
#include "presentation/talks/talk_panel.h"

#include <optional>

/// A member of a board speaks to the user: about a job, about buying the club, or to welcome him to the game.
class InterviewPanel : public TalkPanel
{
public:
    void Bind(engine::Binder& layout) override;
    void StartInterview(Club* club, InterviewType jobInterviewType, int termOffered, bool inJobClubApproach);
    /// The last word before he pays for a club of his own.
    void StartFounding(const ClubCreationData& wish);
    void StartGameIntroduction() { StartInterview(nullptr, InterviewType::GameIntroduction, 0, false); }
    void StartBadgeDialog(Club* club);

private:
    Talks* GetTalks() override { return _interview ? &*_interview : nullptr; }
    void ShowTalks() override;
    void Open();
    void ShowBoardroom();

    std::optional<Interview> _interview;
};
