#include "screens/match_day/press/talking_panel.h"

#include "engine/core/numbers.h"
#include "engine/scene/stage.h"
#include "engine/text/text_util.h"
#include "engine/ui/text.h"
#include "ui/kit/motion/typing.h"

using engine::Routine;

void TalkingPanel::Bind(engine::Binder& layout)
{
    MatchDayPanel::Bind(layout);
    layout.On("Hurry", [this] { OnClickThrough(); });
}

void TalkingPanel::Dismiss(bool calledByManager)
{
    MatchDayPanel::Dismiss(calledByManager);
    if (calledByManager)
        StopRoutines();
}

Routine TalkingPanel::Say(std::string first, std::string second)
{
    constexpr float speechPauseDuration = 0.6f;
    const std::string all = second.empty() ? first : first + "\n\n" + second;
    const auto firstEnds = static_cast<double>(engine::CharacterCount(first));
    const auto allEnds = static_cast<double>(engine::CharacterCount(all));
    const auto words = [this]() -> engine::Text& { return View(*this)["words"]["text"].As<engine::Text>(); };
    View(*this)["words"].Show().Text(all);
    _isHurried = false;

    double letters = 0;
    for (const double end : std::array{firstEnds, allEnds})
    {
        Figure().SetSpeaking(true);
        for (; letters < end && !_isHurried; letters += engine::Time::FrameSeconds() / timeToNextLetter)
        {
            kit::ShowLetters(words(), engine::Truncate(letters));
            co_await engine::NextFrame();
        }
        Figure().SetSpeaking(false);
        words().SetShownCharacters(end < allEnds ? engine::Truncate(end) : -1);
        if (end < allEnds && !_isHurried)
            co_await Pause(speechPauseDuration);
    }
}

Routine TalkingPanel::Pause(float seconds)
{
    _isHurried = false;
    for (double waited = 0; waited < seconds && !_isHurried; waited += engine::Time::FrameSeconds())
        co_await engine::NextFrame();
}

void TalkingPanel::Offer(const std::vector<std::string>& answers)
{
    _offered = answers;
    ShowAnswers(false);
}

Routine TalkingPanel::AwaitAnswer()
{
    _answer = -1;
    ShowAnswers(true);
    co_await engine::Until([this] { return _answer >= 0; });
    Offer({});
}

void TalkingPanel::ShowAnswers(bool mayAnswer)
{
    const View screen = View(*this).Mark("answering", !_offered.empty());
    for (const char* hurrying : {"stage", "words"}) // once he may answer, keys lead to the answers alone
        screen[hurrying].Usable(!mayAnswer);
    screen["answers"].Show(!_offered.empty()).Rows(_offered, [=, this](View row, const std::string& words, int index) {
        row.Text(words).Usable(mayAnswer).OnClick([=, this] { _answer = index; });
    });
}
