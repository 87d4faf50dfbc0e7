/*
 * Reveals texts letter by letter in three ways. Typing works out the number of letters from the
 * time that has passed, while TypewriterEffect runs one routine that adds a letter and waits.
 * TalkText works through a queue: Step starts Speak for the front text, and Speak removes it when
 * its hold is over. Interrupt leaves the change of text to StopSpeech, and m_bSpeaking and
 * m_speechStopped keep Step from starting another text in the meantime.
 */
#include "ui/kit/motion/text_effects.h"

#include "engine/core/numbers.h"
#include "engine/scene/stage.h"
#include "engine/text/text_util.h"
#include "presentation/sound/sound_manager.h"
#include "ui/kit/view.h"
#include "ui/panels/base_panel.h"

using engine::CharacterCount;
using engine::Routine;
using engine::Seconds;

void kit::Typing::Begin(engine::Text& text, float secondsPerLetter, std::function<void()> done)
{
    _text = text;
    _seconds = 0;
    _secondsPerLetter = secondsPerLetter;
    _done = std::move(done);
    text.SetShownCharacters(0);
}

void kit::Typing::Step()
{
    if (!_text)
        return;
    _seconds += engine::Time::FrameSeconds();
    // 20 letters at 0.05 seconds end at 1 second; after 0.52 seconds 10 are shown. At 0 seconds a
    // letter the total is 0, so the division below isn't reached.
    if (_seconds >= _secondsPerLetter * static_cast<double>(CharacterCount(_text->GetText())))
        Finish();
    else
        _text->SetShownCharacters(engine::Truncate(_seconds / _secondsPerLetter));
}

void kit::Typing::Finish()
{
    if (!_text)
        return;
    // Both members are emptied before the call, so done may itself call Begin.
    std::exchange(_text, nullptr)->SetShownCharacters(-1);
    if (const auto done = std::exchange(_done, {}))
        done();
}

void TypewriterEffect::Bind(engine::Binder& layout)
{
    textComponent = &View(*this).As<engine::Text>();
    typingSpeed = layout.Values().Real("typing-speed", typingSpeed);
    startDelay = layout.Values().Real("delay", startDelay);
}

void TypewriterEffect::FirstRun() { StartRoutine(TypeText()); }

// Nothing would ever type the rest.
void TypewriterEffect::Disabled() { textComponent->SetShownCharacters(-1); }

Routine TypewriterEffect::TypeText()
{
    textComponent->SetShownCharacters(0);
    co_await Seconds(startDelay);
    // The length is read anew each round, so a text changed meanwhile is typed to its new end.
    for (std::size_t typed = 1; typed <= CharacterCount(textComponent->GetText()); ++typed)
    {
        textComponent->SetShownCharacters(static_cast<int>(typed));
        co_await Seconds(typingSpeed);
    }
    textComponent->SetShownCharacters(-1);
}

void TalkText::Bind(engine::Binder& layout)
{
    engine::LayoutValues& values = layout.Values();
    engine::Node* part = engine::Styled::FindPart(GetNode(), "text");
    m_textField = &View(part ? *part : GetNode()).As<engine::Text>();
    m_letterdelay = values.Real("letter-delay", m_letterdelay);
    m_minTextDisplayTime = values.Real("hold", m_minTextDisplayTime);
    m_initialDelay = values.Real("delay", m_initialDelay);
    if (const std::string* term = values.Find("says"))
        m_initialText = engine::Terms::Get(*term);
}

void TalkText::Enabled()
{
    if (BasePanel* m_parentPanel = GetNode().GetAbove<BasePanel>())
        _panelCameIn = m_parentPanel->BringInComplete.Subscribe([this] { MadeActive(); });
}

// Its routines end here. What it was saying stays in the queue, and is said again when it is back.
void TalkText::Disabled()
{
    _panelCameIn.Leave();
    StopRoutines();
    // The stopped routines can't reset these any more, and Step would start nothing while one is
    // set.
    m_bSpeaking = m_speechStopped = false;
}

void TalkText::MadeActive()
{
    StartRoutine([this]() -> Routine {
        co_await Seconds(m_initialDelay);
        Say(m_initialText);
    });
}

void TalkText::Step()
{
    if (!m_speechStopped && !m_bSpeaking && !m_speechQueue.empty())
        _speaking = StartRoutine(Speak(m_speechQueue.front()));
}

Routine TalkText::Speak(std::string text)
{
    m_bSpeaking = true;
    m_textField->SetText(text);
    for (std::size_t typed = 1; typed <= CharacterCount(text); ++typed)
    {
        m_textField->SetShownCharacters(static_cast<int>(typed));
        SoundManager::Get().PlaySoundEffect(m_letterSound);
        if (m_letterdelay > 0)
            co_await Seconds(m_letterdelay);
    }
    co_await Seconds(m_minTextDisplayTime);
    m_speechQueue.pop_front();
    m_bSpeaking = false;
}

void TalkText::Interrupt(std::optional<std::string> next) { StartRoutine(StopSpeech(std::move(next))); }

Routine TalkText::StopSpeech(std::optional<std::string> next)
{
    // A second interruption waits its turn here until the first has lowered the flag.
    while (m_speechStopped)
        co_await engine::NextFrame();
    // Stopped before the queue changes, as Speak would otherwise go on to remove a front text that
    // isn't its own.
    _speaking.Stop();
    m_bSpeaking = false;
    m_speechStopped = true;
    m_textField->SetText("");
    // From A, B, C a plain stop leaves B, C, and a replacement leaves nothing.
    if (next)
        m_speechQueue.clear();
    else if (!m_speechQueue.empty())
        m_speechQueue.pop_front();
    co_await engine::NextFrame();
    co_await engine::EndOfFrame();
    // Goes before whatever Say added during the two waits.
    if (next)
        m_speechQueue.push_front(std::move(*next));
    m_speechStopped = false;
}
