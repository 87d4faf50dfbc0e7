/*
 * Types texts out by elapsed time, with a click that is limited in how often it sounds. Typing and
 * TalkText both add up frame time in Step and pass the number of letters due to ShowLetters.
 * TalkText also keeps a queue whose front is the line being said; Step begins it, types it, holds
 * it and removes it, with m_bSpeaking telling whether the front has begun. When its panel comes
 * in, Enabled's subscriptions lay out the first line unseen and later queue it through Say.
 */
#include "ui/kit/motion/typing.h"

#include "engine/core/numbers.h"
#include "engine/scene/stage.h"
#include "engine/text/terms.h"
#include "engine/text/text_util.h"
#include "engine/ui/layout/styled.h"
#include "presentation/sound/sound_manager.h"
#include "ui/kit/view.h"
#include "ui/panels/base_panel.h"

using engine::CharacterCount;

/// Fast speakers type several letters in a frame, of which the ear wants one.
void kit::ShowLetters(engine::Text& text, int letters)
{
    constexpr double kShortestPause = 0.05;
    constexpr float kSoftness = 0.25f;
    static double heardAt = 0;
    text.SetShownCharacters(letters);
    const double now = engine::Time::RealSeconds();
    // One clock serves all texts. At 0.02 seconds a letter 50 letters come in a second, but at
    // most 20 clicks.
    if (std::abs(now - heardAt) < kShortestPause)
        return;
    heardAt = now;
    SoundManager::Get().PlaySoundEffect(SFX::uiType, {.loudness = kSoftness});
}

void kit::Typing::Begin(engine::Text& text, float secondsPerLetter, std::function<void()> done)
{
    _text = text;
    _seconds = 0;
    _secondsPerLetter = secondsPerLetter;
    // Starting again replaces a text still being typed, whose done is then never called.
    _done = std::move(done);
    text.SetShownCharacters(0);
}

void kit::Typing::Step()
{
    if (!_text)
        return;
    _seconds += engine::Time::FrameSeconds();
    // The end is tested first: a pace of 0 makes it true at once and never reaches the division.
    if (_seconds >= _secondsPerLetter * static_cast<double>(CharacterCount(_text->GetText())))
        Finish();
    else
        ShowLetters(*_text, engine::Truncate(_seconds / _secondsPerLetter));
}

void kit::Typing::Finish()
{
    if (!_text)
        return;
    // Taken out before the call, so that done can begin the next text without having it cleared
    // afterwards.
    std::exchange(_text, nullptr)->SetShownCharacters(-1);
    if (const auto done = std::exchange(_done, {}))
        done();
}

void TypewriterEffect::Bind(engine::Binder& layout)
{
    typingSpeed = layout.Values().Real("typing-speed", typingSpeed);
    startDelay = layout.Values().Real("delay", startDelay);
}

void TypewriterEffect::FirstRun()
{
    engine::Text& text = *Get<engine::Text>();
    // Hidden before the delay, or the whole text would stand there until typing begins.
    text.SetShownCharacters(0);
    StartRoutine([this, &text]() -> engine::Routine {
        co_await engine::Seconds(startDelay);
        View(*this).Type(text.GetText(), typingSpeed);
    });
}

void TalkText::Bind(engine::Binder& layout)
{
    engine::LayoutValues& values = layout.Values();
    m_letterdelay = values.Real("letter-delay", m_letterdelay);
    m_minTextDisplayTime = values.Real("hold", m_minTextDisplayTime);
    m_initialDelay = values.Real("delay", m_initialDelay);
    m_initialTerm = values.Text("says");
}

// Looked up on each use, so no pointer to the part is kept.
engine::Text& TalkText::TextField() const
{
    engine::Node* words = engine::Styled::FindPart(GetNode(), "text"); // and not who says them
    return View(words ? *words : GetNode()).As<engine::Text>();
}

void TalkText::Enabled()
{
    BasePanel* panel = GetNode().GetAbove<BasePanel>();
    if (!panel || m_initialTerm.empty())
        return;
    _panelComesIn = panel->BringInStarted.Subscribe([this] {
        TextField().SetText(engine::Terms::Get(m_initialTerm));
        TextField().SetShownCharacters(0); // their room is there from the start
    });
    _panelCameIn = panel->BringInComplete.Subscribe([this] {
        StartRoutine([this]() -> engine::Routine {
            co_await engine::Seconds(m_initialDelay);
            Say(engine::Terms::Get(m_initialTerm));
        });
    });
}

void TalkText::SayImmediate(std::string text)
{
    // Emptied first, so that StopCurrentSpeech finds nothing to drop. The new text must be added
    // after that call, or it would be dropped itself.
    m_speechQueue.clear();
    StopCurrentSpeech();
    Say(std::move(text));
}

void TalkText::StopCurrentSpeech()
{
    if (!m_speechQueue.empty())
        m_speechQueue.pop_front();
    m_bSpeaking = false;
    TextField().SetText("");
}

void TalkText::Step()
{
    if (m_speechQueue.empty())
        return;
    // Entered only in a line's first frame, which restarts the clock and puts in the text.
    if (!std::exchange(m_bSpeaking, true))
    {
        _seconds = 0;
        TextField().SetText(m_speechQueue.front());
    }
    _seconds += engine::Time::FrameSeconds();
    const auto letters = static_cast<double>(CharacterCount(m_speechQueue.front()));
    if (_seconds < letters * m_letterdelay)
        return kit::ShowLetters(TextField(), engine::Truncate(_seconds / m_letterdelay));
    TextField().SetShownCharacters(-1);
    // 40 letters at 0.03 seconds are typed by 1.2 seconds and, with a hold of 1, leave the queue
    // at 2.2.
    if (_seconds < letters * m_letterdelay + m_minTextDisplayTime)
        return;
    // The words stay in the field until another line or a stop replaces them.
    m_speechQueue.pop_front();
    m_bSpeaking = false;
}
