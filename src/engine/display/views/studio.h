#pragma once

#include "engine/display/views/film.h"
#include "engine/display/views/stock.h"
#include "engine/display/views/surface_shader.h"

namespace engine
{
/// Draws a shot on to a film: what the camera can't see is left out, solid things go first and from the front, and what
/// can be seen through goes last and from the back.
class Studio
{
public:
    Studio();
    Studio(const Studio&) = delete;
    ~Studio();

    /// So many pixels wide and high. Returns how many times the driver was called upon. Throws when it refuses.
    int Shoot(const space::Shot& shot, const Film& film, glm::ivec2 size);
    /// Once a frame.
    void Tidy() { _stock.Tidy(); }

    /// For all that it takes to draw this item of the shot. False when there is more to do, which is better left for
    /// another frame. The film is spoilt.
    bool GetReady(const space::Shot& shot, const space::Shot::Item& item, const Film& film);

private:
    Stock::Sphere Around(const space::Shot::Item& item);
    std::vector<const space::Shot::Item*> InDrawingOrder(const space::Shot& shot, const glm::mat4& projection);
    void Begin(const Film& film, glm::ivec2 size);
    const SurfaceShader& ShaderOf(const space::Shot::Item& item);
    void Draw(const space::Shot::Item& item, std::size_t corners);

    Stock _stock;
    std::map<SurfaceShader::Features, SurfaceShader> _shaders;
    unsigned _inputs = 0;
};
}
