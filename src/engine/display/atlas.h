#pragma once

#include "engine/display/image.h"

#include <optional>

namespace engine
{
/// One texture of several layers that holds every glyph and picture in use, so that a whole screen can be drawn without
/// changing textures. When it is full it forgets everything, and whoever draws puts in again what he needs.
class Atlas
{
public:
    static constexpr int kSide = 2048;

    struct Place
    {
        int layer = 0;
        int x = 0, y = 0, width = 0, height = 0;
    };

    Atlas();
    Atlas(const Atlas&) = delete;
    ~Atlas();

    /// None when there is no room left.
    std::optional<Place> Add(const Image& image);
    /// When it has to hold more at once, it gets more layers, up to a limit.
    void StartAfresh(bool larger);
    /// A spot that is white all over, for shapes without a picture.
    const Place& White() const { return _white; }
    void Bind() const;

private:
    void Allocate();

    // Images stand side by side on shelves; a shelf is as high as the first image on it.
    struct Shelf
    {
        int layer, y, height, end;
    };

    unsigned _texture = 0;
    int _layerCount = 2;
    std::vector<Shelf> _shelves;
    Place _white;
};
}
