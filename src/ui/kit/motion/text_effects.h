#pragma once

#include "engine/ui/layout/binder.h"
#include "engine/ui/text.h"
#include "ui/sound_effect.h"

#include <deque>

class BasePanel;

namespace kit
{
/// Shows more and more of a text that is laid out whole. Several letters may come in one frame.
class Typing : public engine::Component
{
public:
    void Begin(engine::Text& text, float secondsPerLetter, std::function<void()> done);
    bool IsTyping() const { return _text; }
    void Finish();

protected:
    void Step() override;

private:
    engine::Ref<engine::Text> _text; // while it is being typed
    double _seconds = 0, _secondsPerLetter = 0;
    std::function<void()> _done;
};
}

/// A text that types itself out when its element starts.
class TypewriterEffect : public engine::Component, public engine::Bound
{
public:
    float typingSpeed = 0.1f; // seconds a character
    float startDelay = 0;

    void Bind(engine::Binder& layout) override;

protected:
    void FirstRun() override;
    void Disabled() override;

private:
    engine::Routine TypeText();

    engine::Text* textComponent = nullptr;
};

/// What a character says, one text after another: each is typed with a click for every letter, and held for a while.
class TalkText : public engine::Component, public engine::Bound
{
public:
    float m_letterdelay = 0.03f, m_minTextDisplayTime = 1;
    std::string m_initialText; // said once its panel has come in
    float m_initialDelay = 0.5f;
    SFX m_letterSound = SFX::buttonclick;

    void Say(std::string text) { m_speechQueue.push_back(std::move(text)); }
    /// Instead of all that was to be said.
    void SayImmediate(std::string text) { Interrupt(std::move(text)); }
    /// The rest of the queue goes on.
    void StopCurrentSpeech() { Interrupt(std::nullopt); }
    bool IsSpeaking() const { return m_bSpeaking; }
    void MadeActive();

    void Bind(engine::Binder& layout) override;

protected:
    void Enabled() override;
    void Step() override;
    void Disabled() override;

private:
    void Interrupt(std::optional<std::string> next);
    engine::Routine Speak(std::string text);
    engine::Routine StopSpeech(std::optional<std::string> next);

    engine::Text* m_textField = nullptr;
    std::deque<std::string> m_speechQueue; // the first is being said
    bool m_bSpeaking = false, m_speechStopped = false;
    engine::RoutineHandle _speaking;
    engine::Subscription _panelCameIn;
};
