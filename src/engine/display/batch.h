#pragma once

#include "engine/display/program.h"
#include "engine/ui/painting/draw_list.h"

#include <array>
#include <cstdint>
#include <vector>

namespace engine
{
class Atlas;

/// With its edges on whole pixels.
inline Bounds Whole(const Bounds& bounds) { return {glm::round(bounds.low), glm::round(bounds.high)}; }

using Rgba = std::array<std::uint8_t, 4>; // multiplied by its alpha

/// Everything on the screen is a rounded rectangle with a picture on it: a glyph and a plain picture have corners of
/// radius 0, a plain box shows a white spot of the atlas, and a shadow is a box whose edge is many pixels soft.
struct Shape
{
    glm::vec2 axisX{1, 0}, axisY{0, 1}; // where its own x and y point on the screen
    glm::vec2 middle{0, 0};             // on the screen
    glm::vec2 half{0, 0};               // of its size
    glm::vec2 texelLow{0, 0}, texelHigh{0, 0};
    float layer = 0; // of the atlas
    float radius = 0, softness = 1, borderWidth = 0;
    Rgba top{}, bottom{}, border{};

    bool IsUpright() const { return axisX == glm::vec2(1, 0) && axisY == glm::vec2(0, 1); }
};

/// Collects shapes and hands them to the graphics driver in one go.
class Batch
{
public:
    struct Clip
    {
        Bounds seen; // within those before it
        Bounds own;
        float radius;
    };

    explicit Batch(const Atlas& atlas);
    Batch(const Batch&) = delete;
    ~Batch();

    void Begin(int width, int height);
    void Flush();
    /// How many times the driver was called upon since Begin.
    int FlushCount() const { return _flushCount; }

    void BeginClip(const Bounds& onScreen, float radius);
    void EndClip();
    /// For what is drawn by other means, after a Flush.
    Clip ClipOf(const Bounds& onScreen) const;

    /// With some pixels around it when its edge is soft.
    void Add(const Shape& shape, float margin = 0);
    /// Leaves out what will be hidden: on a screen full of cards that is most of their shadows.
    void AddAround(const Bounds& hidden, const Shape& shape, float margin);

private:
    struct Vertex
    {
        glm::vec2 position, at; // on the screen, and from the middle of the shape
        glm::vec2 half, texel;
        float radius, softness, borderWidth, layer;
        glm::vec2 inClip, clipCore; // from the middle of a round clip, and half its size without the corners
        float clipRadius, unused[3];
        Rgba fill, border;
    };

    void AddPart(const Shape& shape, const Bounds& part);
    void AddTurned(const Shape& shape, float margin);
    const Clip* CornersThatCut(const Bounds& onScreen) const;
    void Push(const Shape& shape, const Bounds& fromMiddle, const Bounds& onScreen);
    void IndexShapes(std::size_t count);

    const Atlas& _atlas;
    Program _program;
    unsigned _arrays = 0, _buffer = 0, _indices = 0;
    int _toClip = -1;
    std::vector<Vertex> _vertices;
    std::size_t _bufferSize = 0;
    std::size_t _indexedShapes = 0; // that the index buffer has corners for
    std::vector<Clip> _clips;
    int _flushCount = 0;
};
}
