#pragma once

#include "engine/ui/layout/binder.h"
#include "engine/ui/text.h"

#include <deque>
#include <functional>

namespace kit
{
/// The first so many letters of what somebody is saying, with a soft click.
void ShowLetters(engine::Text& text, int letters);

/// Shows more and more of a text that is laid out whole. Several letters may come in one frame.
class Typing : public engine::Component
{
public:
    void Begin(engine::Text& text, float secondsPerLetter, std::function<void()> done);
    void Finish();

protected:
    void Step() override;

private:
    engine::Ref<engine::Text> _text; // while it is being typed
    double _seconds = 0, _secondsPerLetter = 0;
    std::function<void()> _done;
};
}

/// `class="TypewriterEffect"` on a text, which types itself when it is first seen.
class TypewriterEffect : public engine::Component, public engine::Bound
{
public:
    float typingSpeed = 0.1f; // seconds a character
    float startDelay = 0;

    void Bind(engine::Binder& layout) override;

protected:
    void FirstRun() override;
};

/// `class="TalkText"` on a text or a <speech>: what somebody says, one line after another. Each is typed, and stays for
/// a while before the next.
class TalkText : public engine::Component, public engine::Bound
{
public:
    float m_letterdelay = 0.03f, m_minTextDisplayTime = 1;
    std::string m_initialTerm; // said when its panel has come in
    float m_initialDelay = 0.5f;

    void Say(std::string text) { m_speechQueue.push_back(std::move(text)); }
    /// Instead of all that was to be said.
    void SayImmediate(std::string text);
    /// The rest of the queue goes on.
    void StopCurrentSpeech();
    bool IsSpeaking() const { return m_bSpeaking; }

    void Bind(engine::Binder& layout) override;

protected:
    void Enabled() override;
    void Step() override;

private:
    engine::Text& TextField() const;

    std::deque<std::string> m_speechQueue; // the first is being said
    bool m_bSpeaking = false;
    double _seconds = 0; // since it began
    engine::Subscription _panelComesIn, _panelCameIn;
};
