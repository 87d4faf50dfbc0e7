#include "ui/kit/motion/typing.h"

#include "engine/core/numbers.h"
#include "engine/scene/stage.h"
#include "engine/text/text_util.h"

using engine::CharacterCount;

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
        _text->SetShownCharacters(engine::Truncate(_seconds / _secondsPerLetter));
}

void kit::Typing::Finish()
{
    if (!_text)
        return;
    std::exchange(_text, nullptr)->SetShownCharacters(-1);
    if (const auto done = std::exchange(_done, {}))
        done();
}
