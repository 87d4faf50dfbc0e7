#include "presentation/bodies/touchline_manager.h"

namespace HVQVIS
{
/// A manager who looks like a reporter has left his microphone at home.
static Likeness OnTheTouchline(int seed, const Club* club)
{
    constexpr int kBlazer = 9;
    Attire attire{{.parts = AvatarParts::FromSeed(seed), .colours = {}}};
    attire.likeness.WearColoursOf(club);
    if (attire.HoldsMicrophone())
        attire.likeness.parts._clothesID = kBlazer;
    return attire.likeness;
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
