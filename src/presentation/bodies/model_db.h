#pragma once

#include "engine/space/model.h"
#include "pitch/animation/anim_db.h"
#include "presentation/bodies/wardrobe.h"

namespace HVQVIS
{
/// The models that people are made of. Each is read when it is first asked for, which throws if it is missing or
/// damaged, and is then kept: all of them together take some 25 MB. For the main thread only.
class ModelDB
{
public:
    /// Its children are its pieces, named after their roles.
    static const space::Object& Garment(int gender, Wardrobe::Detail detail, std::string_view name);
    static const space::Object& Skeleton(int gender);
    /// `set` is "Talking" or "Touchline".
    static const space::Clip& Gesture(int gender, const std::string& set, const std::string& name);
    /// None when it can't be read, which is logged once.
    static const space::Clip* ClipOf(const HVQEngine::Anim& anim);
};
}
