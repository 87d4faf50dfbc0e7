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
}
