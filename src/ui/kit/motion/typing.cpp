#include "ui/kit/motion/typing.h"

#include "engine/core/numbers.h"
#include "engine/scene/stage.h"
#include "engine/text/text_util.h"
#include "presentation/sound/sound_manager.h"

using engine::CharacterCount;

/// Fast speakers type several letters in a frame, of which the ear wants one.
void kit::ShowLetters(engine::Text& text, int letters)
{
    constexpr double kShortestPause = 0.05;
    constexpr float kSoftness = 0.25f;
    static double heardAt = 0;
    text.SetShownCharacters(letters);
    const double now = engine::Time::RealSeconds();
    if (std::abs(now - heardAt) < kShortestPause)
        return;
    heardAt = now;
    if (engine::SoundSource* click = SoundManager::Get().PlaySoundEffect(SFX::uiType))
        click->SetVolume(click->Volume() * kSoftness);
}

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
    if (_seconds >= _secondsPerLetter * static_cast<double>(CharacterCount(_text->GetText())))
        Finish();
    else
        ShowLetters(*_text, engine::Truncate(_seconds / _secondsPerLetter));
}

void kit::Typing::Finish()
{
    if (!_text)
        return;
    std::exchange(_text, nullptr)->SetShownCharacters(-1);
    if (const auto done = std::exchange(_done, {}))
        done();
}
