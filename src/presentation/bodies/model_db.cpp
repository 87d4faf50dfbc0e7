/*
 * Loads body models and animation clips when they are first asked for and keeps them until the
 * program ends. Both stores are maps whose entries don't move when others are added, so the
 * references and pointers handed out stay valid.
 */
#include "presentation/bodies/model_db.h"

#include "engine/core/guard.h"
#include "engine/storage/files.h"

#include <fmt/format.h>

namespace HVQVIS
{
namespace
{
const space::Model& BodyModel(int gender, std::string_view name)
{
    static std::map<std::string, space::Model> shelf;
    const std::string file = fmt::format("3DAssets/Bodies/{}/{}", gender != 0 ? "Woman" : "Man", name);
    // If Load throws, nothing is stored and the next request tries again.
    if (!shelf.contains(file))
        shelf.emplace(file, space::Model::Load(file));
    return shelf.at(file);
}
}

const space::Object& ModelDB::Garment(int gender, Wardrobe::Detail detail, std::string_view name)
{
    const std::string_view set = detail == Wardrobe::Detail::Near ? "Near" : "Far";
    return BodyModel(gender, fmt::format("{}/{}", set, name)).root->Get("Pieces");
}

const space::Object& ModelDB::Skeleton(int gender) { return *BodyModel(gender, "Skeleton").root; }

const space::Clip& ModelDB::Gesture(int gender, const std::string& set, const std::string& name)
{
    return BodyModel(gender, set).GetClip(name);
}

const space::Clip* ModelDB::ClipOf(const HVQEngine::Anim& anim)
{
    static std::map<std::string, std::vector<space::Clip>> clips;
    // Has to be asked before the next line, which creates the entry. Because the entry exists
    // before the file is read, a file that failed isn't read again and keeps giving null.
    const bool isNew = !clips.contains(anim.clip);
    std::vector<space::Clip>& read = clips[anim.clip];
    if (isNew && !anim.clip.empty())
        engine::Guard(std::source_location::current(),
                      [&] { read = space::Model::Read(engine::Files::Read(anim.clip)).clips; });
    return read.empty() ? nullptr : &read.front();
}
}
