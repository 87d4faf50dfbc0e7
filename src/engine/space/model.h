#pragma once

#include "engine/core/bytes.h"
#include "engine/space/clip.h"

#include <filesystem>

namespace space
{
/// What a binary glTF 2.0 file holds. glTF is right-handed, so x is mirrored on the way out and on the way in: any
/// viewer shows the model as the game does. What glTF has no word for, dyes and sway for instance, stands in a
/// material's extras. Instances and `on` are the game's to set, and are not stored.
struct Model
{
    std::unique_ptr<Object> root = std::make_unique<Object>();
    std::vector<Clip> clips;

    /// Throws when there is none of that name.
    const Clip& GetClip(std::string_view name) const;

    /// NAME.glb of the shipped data, such as "3DAssets/Ball". Safe on any thread.
    /// Throws, naming the file, when it is missing or damaged.
    static Model Load(const std::string& name);
    static Model Read(std::span<const std::uint8_t> file);

    /// Makes its folder too. The joints of a mesh are those that it is bound to, or else the first of their names.
    void Save(const std::filesystem::path& file) const;
    engine::Bytes Write() const;
};
}
