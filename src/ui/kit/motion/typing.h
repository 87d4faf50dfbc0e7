#pragma once

#include "engine/ui/text.h"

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
