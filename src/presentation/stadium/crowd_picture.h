#pragma once

#include "presentation/stadium/ground_scene.h"

/// Strips of spectators, one below the other, whose seats are taken by the rules of the crowd. Every run of seats in
/// the ground shows some stretch of one of them. Each strip ends in a gap, into which a short run reaches.
struct CrowdPicture
{
    static constexpr int kStrips = 4, kSeats = 60, kPlaces = kSeats + kSeatsInARun;

    float density = 0;
    int graphicsLevel = 0;
    engine::Color colour = {}, colour2 = {};
    bool half = false, cheering = false;
    int beat = 0; // 0 or 1: those who move do so by turns of two pictures

    static void Register();
    /// Of a strip, in metres.
    float Height() const { return cheering ? 2.4f : 1.65f; }
    space::Texture AsTexture() const;
};
