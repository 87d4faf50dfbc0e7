/*
 * Packs images into one array texture, side by side on shelves, and tells where each one landed.
 * Every image gets a rim of one pixel, which the returned place leaves out. Nothing is taken out
 * singly: once Add finds no room, StartAfresh replaces the texture, and the places handed out
 * before no longer hold. All of it needs a current OpenGL context.
 */
#include "engine/display/atlas.h"

#include <algorithm>
#include <epoxy/gl.h>

namespace engine
{
namespace
{
constexpr int kMostLayers = 8;

// The outermost pixels are repeated around the image, so that smoothing at its edge finds no stranger.
Image WithRim(const Image& image)
{
    Image rimmed{image.width + 2, image.height + 2, {}};
    rimmed.rgba.reserve(static_cast<std::size_t>(rimmed.width) * rimmed.height * 4);
    for (int y = -1; y <= image.height; ++y)
        for (int x = -1; x <= image.width; ++x)
        {
            const std::uint8_t* pixel = image.At(std::clamp(x, 0, image.width - 1), std::clamp(y, 0, image.height - 1));
            rimmed.rgba.insert(rimmed.rgba.end(), pixel, pixel + 4);
        }
    return rimmed;
}
}

Atlas::Atlas() { Allocate(); }

Atlas::~Atlas() { glDeleteTextures(1, &_texture); }

void Atlas::Allocate()
{
    glGenTextures(1, &_texture);
    Bind();
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, 1, GL_RGBA8, kSide, kSide, _layerCount);
    for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        glTexParameteri(GL_TEXTURE_2D_ARRAY, filter, GL_LINEAR);
    for (const GLenum edge : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D_ARRAY, edge, GL_CLAMP_TO_EDGE);
    // The first image on empty shelves, 4 x 4 with its rim, so there is room and the result needs
    // no check. This is why the shelves have to be cleared before Allocate runs again.
    _white = *Add({2, 2, std::vector<std::uint8_t>(16, 255)});
}

void Atlas::StartAfresh(bool larger)
{
    _shelves.clear();
    glDeleteTextures(1, &_texture);
    // Storage made by glTexStorage3D cannot grow, so more layers mean a new texture: 2, then 4,
    // then 8.
    if (larger)
        _layerCount = std::min(_layerCount * 2, kMostLayers);
    Allocate();
}

void Atlas::Bind() const { glBindTexture(GL_TEXTURE_2D_ARRAY, _texture); }

std::optional<Atlas::Place> Atlas::Add(const Image& image)
{
    const int width = image.width + 2;
    const int height = image.height + 2;
    if (width > kSide || height > kSide)
        return std::nullopt;

    // A shelf that is much too high would waste its room on small images.
    auto shelf = std::find_if(_shelves.begin(), _shelves.end(), [&](const Shelf& one) {
        // An image 20 high with its rim may stand on shelves from 20 to 29 high, as 20 + 20 / 4 +
        // 4 = 29.
        return one.end + width <= kSide && height <= one.height && one.height <= height + height / 4 + 4;
    });
    if (shelf == _shelves.end())
    {
        // A new shelf goes above the last one in y, or to the start of the next layer.
        int layer = _shelves.empty() ? 0 : _shelves.back().layer;
        int y = _shelves.empty() ? 0 : _shelves.back().y + _shelves.back().height;
        if (y + height > kSide)
        {
            ++layer;
            y = 0;
        }
        if (layer >= _layerCount)
            return std::nullopt;
        shelf = _shelves.insert(_shelves.end(), {layer, y, height, 0});
    }

    Bind();
    glTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, shelf->end, shelf->y, shelf->layer, width, height, 1, GL_RGBA,
                    GL_UNSIGNED_BYTE, WithRim(image).rgba.data());
    const Place place{shelf->layer, shelf->end + 1, shelf->y + 1, image.width, image.height};
    shelf->end += width;
    return place;
}
}
