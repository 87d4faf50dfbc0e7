#pragma once

#include <glm/vec2.hpp>

namespace engine
{
/// A picture with depth that the graphics driver draws into, to be shown later.
class Film
{
public:
    /// Throws when the driver refuses it.
    Film(glm::ivec2 size, bool sampled);
    Film(const Film&) = delete;
    ~Film();

    /// A picture that is somewhat smaller leaves its upper and right edge free.
    bool Fits(glm::ivec2 size, bool sampled) const;
    glm::ivec2 Size() const { return _size; }
    /// Until Develop everything is drawn on to it, in its lower left corner.
    void Expose(glm::ivec2 size) const;
    void Develop() const;
    void BindPicture() const;

private:
    void Release();

    glm::ivec2 _size;
    bool _sampled;
    unsigned _picture = 0, _depth = 0, _samples = 0;
    unsigned _drawnInto = 0, _developed = 0; // the second only with samples
};
}
