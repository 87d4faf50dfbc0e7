#pragma once

#include "engine/drawing/sheet.h"

#include <cstdint>
#include <functional>

namespace engine
{
class Coverage;

/// Draws parts of sheets into an image, at whatever size and in whatever colours are asked for.
class Easel
{
public:
    /// 8 bits a channel, multiplied by alpha, top row first.
    using Pixels = std::vector<std::uint8_t>;

    Easel(int width, int height) : _size(width, height), _pixels(4 * static_cast<std::size_t>(width) * height) {}

    glm::vec2 Size() const { return _size; }
    /// Which stretch of the drawings fills the image; until then a unit is a pixel.
    void LookAt(const Bounds& view);
    /// What is inked with url(#swatch) takes this colour from now on.
    void SetColor(const std::string& swatch, Color color) { _swatches[swatch] = color; }

    void Draw(const Sheet& sheet, std::string_view part, const Placing& placing = {});
    void Fill(const Path& path, Color color);
    /// Takes away all that has been drawn outside the path.
    void CutTo(const Path& path);
    /// What `draw` draws shows only where `shape` would have drawn something.
    void Within(const std::function<void()>& shape, const std::function<void()>& draw);

    const Pixels& Result() const { return _pixels; }

private:
    struct Pen
    {
        Placing placing;
        const Sheet::Ink *fill, *stroke;
        float strokeWidth = 1, opacity = 1;
        int depth = 0;
    };

    void DrawPart(const Sheet& sheet, const Sheet::Part& part, Pen pen);
    void DrawUnclipped(const Sheet& sheet, const Sheet::Part& part, const Pen& pen);
    void Ink(const Coverage& coverage, const Sheet& sheet, const Sheet::Ink& ink, const Pen& pen);
    template <class ColorAt>
    void Lay(const Coverage& coverage, float opacity, const ColorAt& colorAt);

    glm::ivec2 _size;
    Pixels _pixels;
    Pixels _stencil; // its alpha says where drawing shows; empty for everywhere
    Placing _view;
    std::map<std::string, Color, std::less<>> _swatches;
};
}
