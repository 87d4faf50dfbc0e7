#pragma once

#include "tools/models/grounds/site.h"

namespace grounds
{
/// Works out light and shade once and for all, so that the game has only to show colours.
class Lighting
{
public:
    /// `solid` is all that casts shadows.
    Lighting(GroundScene scene, const Mesh& solid);

    vec3 On(vec3 place, vec3 normal) const;
    /// Dyes can only be made darker, not warmer or colder.
    void PaintInto(Mesh& mesh, bool isDyed) const;

private:
    /// The ground as it is seen from far away in one direction: for each cell, how near the nearest thing is.
    class View
    {
    public:
        View(vec3 towardsLight, const Mesh& solid);
        /// From 0 in full shadow to 1, softened over a few cells.
        float Sees(vec3 place) const;

        vec3 direction;

    private:
        vec3 InCells(vec3 place) const;
        void Cover(vec3 a, vec3 b, vec3 c);

        vec3 _across, _up;
        std::vector<float> _nearest;
    };

    float OpenSky(vec3 place, vec3 normal) const;

    GroundScene _scene;
    View _sun;
    std::vector<View> _sky;
};
}
