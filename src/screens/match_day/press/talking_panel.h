#pragma once

#include "presentation/people/avatar_3d.h"
#include "screens/match_day/match_day_panel.h"
#include "ui/kit/view.h"

/// A step of match day on which the layout's <figure> speaks. What happens there is written as a routine, from the
/// first word to the last. The action "Hurry" ends the speech or the pause that is running.
class TalkingPanel : public MatchDayPanel
{
public:
    static constexpr float timeToNextLetter = 0.01f;

    using MatchDayPanel::Dismiss;
    using MatchDayPanel::MatchDayPanel;
    void Bind(engine::Binder& layout) override;
    void Dismiss(bool calledByManager) override;
    void OnClickThrough() { _isHurried = true; }

protected:
    Avatar3D& Figure() const { return View(*this).As<Avatar3D>(); }
    /// Types it into the element "words", with a breath between two paragraphs.
    engine::Routine Say(std::string first, std::string second = {});
    engine::Routine Pause(float seconds);

    /// Fills the element "answers". They hold their places while the question is put, and can't be given yet.
    void Offer(const std::vector<std::string>& answers);
    /// Afterwards `_answer` is the one that the user has given, and the answers have gone.
    engine::Routine AwaitAnswer();

    int _answer = -1;
    bool _isHurried = false;

private:
    void ShowAnswers(bool mayAnswer);

    std::vector<std::string> _offered;
};
