#include "presentation/bodies/touchline_manager.h"

namespace HVQVIS
{
static Likeness OnTheTouchline(int seed, const Club* club)
{
    Likeness likeness{.parts = AvatarParts::FromSeed(seed), .colours = {}};
    likeness.WearColoursOf(club);
    return likeness;
}

TouchlineManager::TouchlineManager(int iAvatarValue, const Club* club, glm::vec3 pos)
    : _person(OnTheTouchline(iAvatarValue, club), Person::Detail::Far)
{
    _person.Root().place = {pos, space::Turned(-90)};
    Advance(0);
}

/// He shouts while he urges them on, and scowls at a let-down.
void TouchlineManager::Advance(float seconds)
{
    using enum Sitter::Mood;
    constexpr int kShouting = 2;
    _gestures.Advance(seconds, _person);
    const bool encourages = _gestures.Playing().starts_with("Encourage"),
               isCross = _gestures.Playing().starts_with("Frustrated");
    _person.GetHead().Show({.mouth = encourages ? kShouting : 0,
                            .mood = encourages ? Pleased
                                    : isCross  ? Cross
                                               : Neutral});
}
}
