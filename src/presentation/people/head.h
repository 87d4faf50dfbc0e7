#pragma once

#include "engine/space/object.h"
#include "presentation/people/sitter.h"

/// Everything above the neck: the person of the portrait, in the round. It is rigid and faces +z.
class Head
{
public:
    enum class Detail {
        Far,  // for the pitch: two draw calls, some 450 vertices, one expression
        Near, // for talking
    };
    /// In metres from the joint. A neck of radius 0.05 that reaches 0.05 above the joint ends inside the head.
    static constexpr float kChin = -0.02f, kEyes = 0.115f, kCrown = 0.265f, kTallestHair = 0.34f;

    /// Hangs a child named "Head" below the joint "MR_Head", in place of one that was there. The joint must outlive
    /// this. Throws when a model is missing or damaged.
    Head(space::Object& joint, const AvatarParts& parts, Detail detail);

    /// Blinking, speaking and mood.
    void Show(Sitter::Expression expression);

    /// Makes known the pictures that heads are painted with.
    static void Register();

private:
    AvatarParts _parts;
    Detail _detail;
    space::Material* _face = nullptr;
};
