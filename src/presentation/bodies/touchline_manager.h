#pragma once

#include "engine/space/shot.h"
#include "presentation/bodies/gestures.h"

namespace HVQVIS
{
/// A manager in his technical area, which is at +x: he faces the pitch.
class TouchlineManager
{
public:
    /// Throws when a model is missing or damaged.
    TouchlineManager(int iAvatarValue, const Club* club, glm::vec3 pos);

    /// Both count from 1; the one that isn't meant is -1. The best of it is seen within two seconds.
    void React(int EncourageIndex, int FrustratedIndex) { _gestures.React(EncourageIndex, FrustratedIndex); }
    void Advance(float seconds);
    /// While the camera is on him.
    void SetCloseUp(bool isClose) { _person.SetDetail(isClose ? Person::Detail::Near : Person::Detail::Far); }

    void AddTo(space::Shot& shot) const { shot.Add(_person.Root()); }
    Person& Model() { return _person; }

private:
    Person _person;
    Gestures _gestures;
};
}
