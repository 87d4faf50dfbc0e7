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

    /// Returns how many times the driver was called upon. Throws when it refuses.
    int Shoot(const space::Shot& shot, const Film& film);
    /// Once a frame.
    void Tidy() { _stock.Tidy(); }

private:
    Stock::Sphere Around(const space::Shot::Item& item);
    std::vector<const space::Shot::Item*> InDrawingOrder(const space::Shot& shot, const glm::mat4& projection);
    void Draw(const space::Shot::Item& item);

    Stock _stock;
    std::map<SurfaceShader::Features, SurfaceShader> _shaders;
    unsigned _inputs = 0;
};
}
