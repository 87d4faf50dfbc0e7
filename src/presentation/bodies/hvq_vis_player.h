#pragma once

#include "engine/space/shot.h"
#include "pitch/pitch_view.h"
#include "presentation/bodies/person.h"

namespace HVQVIS
{
/// What a side plays in.
struct TeamKit
{
    int eKitStyle = 0; // a club's kit style; 0 is plain
    Ink primary = kPaper, secondary = kCharcoal, shorts = kPaper;

    bool operator==(const TeamKit&) const = default;
};

/// One of the 22 on the pitch.
class HVQVisPlayer
{
public:
    int iCurAvatarID = -1, iCurShirt = -1;
    /// Nobody fills his slot in this highlight.
    bool hidden = false;

    /// Dresses him anew only if something has changed, but always ends his being hidden. Throws when a model is missing
    /// or damaged.
    void PlayerSetVisual(const TeamKit& kit, int iAvatarID, int iShirtnumber, bool keeper);
    /// Place, heading, pose and `hidden`, as the pitch has them.
    void Set(const HVQEngine::PitchView::Figure& figure);
    /// For the one or two whom the camera is close to.
    void SetCloseUp(bool isClose);

    bool IsShown() const { return _person && !hidden; }
    void AddTo(space::Shot& shot) const;
    /// None until he is dressed.
    Person* Model() const { return _person.get(); }
    /// Of a joint such as "MR_Hips" or "MR_LeftFoot", in the world.
    glm::vec3 PositionOf(std::string_view joint) const;
    /// The middle of a ball that he holds in his right hand.
    glm::vec3 RightHand() const;

private:
    std::unique_ptr<Person> _person;
    TeamKit _kit;
};
}
