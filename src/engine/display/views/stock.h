#pragma once

#include "engine/space/object.h"

#include <map>

namespace engine
{
/// The meshes, instances and textures that the graphics driver holds: put there when they are first drawn, and taken
/// away when their owners have let go of them.
class Stock
{
public:
    struct Sphere
    {
        glm::vec3 middle{0, 0, 0};
        float radius = 0;
    };
    struct Geometry
    {
        unsigned vertices = 0, triangles = 0;
        Sphere around;
    };
    struct Copies
    {
        unsigned buffer = 0;
        Sphere around; // their positions
        float largestScale = 0;
    };

    Stock() = default;
    Stock(const Stock&) = delete;
    ~Stock();

    const Geometry& Of(const space::SharedMesh& mesh);
    const Copies& Of(const space::SharedInstances& instances);
    void Bind(const space::Texture& texture);
    bool Has(const space::Texture& texture) const { return texture.picture.empty() || _pictures.contains(texture); }
    /// Once a frame.
    void Tidy();

private:
    template <class Shared, class Stored>
    using ByOwner = std::map<std::weak_ptr<typename Shared::element_type>, Stored, std::owner_less<>>;
    struct Picture
    {
        unsigned texture = 0;
        std::size_t bytes = 0;
        long usedIn = 0;
    };

    ByOwner<space::SharedMesh, Geometry> _meshes;
    ByOwner<space::SharedInstances, Copies> _copies;
    std::map<space::Texture, Picture> _pictures;
    std::size_t _pictureBytes = 0;
    long _frame = 0;
};
}
