/*
 * Dresses one match player and moves him as the pitch simulation says. PlayerSetVisual has to
 * build the person first. After that Set places and poses him, and AddTo puts him into the shot.
 * Before he is dressed, the other methods do nothing or return the origin.
 */
#include "presentation/bodies/hvq_vis_player.h"

#include "presentation/bodies/model_db.h"

namespace HVQVIS
{
/// Keepers wear plain grey, trimmed with their side's second colour. Nobody plays in glasses.
static Attire MatchAttire(const TeamKit& kit, int seed, int number, bool keeper)
{
    // Style 0 and anything negative become 1, which keepers wear too.
    Likeness likeness{AvatarParts::FromSeed(seed), keeper ? 1 : std::max(kit.eKitStyle, 0) + 1,
                      std::pair(keeper ? kPlainGrey : kit.primary, kit.secondary)};
    likeness.parts._genderID = 0;
    likeness.parts._accessoryID = AvatarParts::kNoAccessory;
    return {likeness, keeper ? kPlainGrey : kit.shorts, number, keeper};
}

void HVQVisPlayer::PlayerSetVisual(const TeamKit& kit, int iAvatarID, int iShirtnumber, bool keeper)
{
    hidden = false;
    if (_person && iCurAvatarID == iAvatarID && iCurShirt == iShirtnumber && _kit == kit &&
        _person->Wears().isKeeper == keeper)
        return;
    // The person is built before the fields change, so if that throws, the old look and its record
    // stay and the next call tries again. A new person starts in far detail, so a close-up has to
    // be asked for again.
    _person = std::make_unique<Person>(MatchAttire(kit, iAvatarID, iShirtnumber, keeper), Person::Detail::Far);
    iCurAvatarID = iAvatarID;
    iCurShirt = iShirtnumber;
    _kit = kit;
}

void HVQVisPlayer::Set(const HVQEngine::PitchView::Figure& figure)
{
    // Must be set first, because IsShown reads it. A hidden player keeps his last place and pose.
    hidden = figure.hidden;
    if (!IsShown())
        return;
    _person->Root().place = {figure.position, space::Turned(figure.heading)};
    const auto take = [&](const HVQEngine::PitchView::Pose& pose, float weight) {
        if (const space::Clip* clip = pose.anim && weight > 0 ? ModelDB::ClipOf(*pose.anim) : nullptr)
            _person->Rig().Pose(*clip, pose.position, weight);
    };
    // The primary pose goes on at full weight and the blend is mixed over it, so they can't be
    // swapped.
    take(figure.primary, 1);
    take(figure.blend, figure.fBlend);
}

void HVQVisPlayer::SetCloseUp(bool isClose)
{
    if (_person)
        _person->SetDetail(isClose ? Person::Detail::Near : Person::Detail::Far);
}

void HVQVisPlayer::AddTo(space::Shot& shot) const
{
    if (IsShown())
        shot.Add(_person->Root());
}

glm::vec3 HVQVisPlayer::PositionOf(std::string_view joint) const
{
    return _person ? _person->Joint(joint).WorldPosition() : glm::vec3(0);
}

glm::vec3 HVQVisPlayer::RightHand() const
{
    // An offset in the hand joint's own space, so the ball turns with the hand.
    constexpr glm::vec3 kAgainstThePalm{-HVQEngine::PitchView::kBallRadius, -0.09f, 0};
    return _person ? space::PointThrough(_person->Joint("MR_RightHand").ToWorld(), kAgainstThePalm) : glm::vec3(0);
}
}
