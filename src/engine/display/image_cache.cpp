#include "engine/display/image_cache.h"

#include "engine/core/log.h"
#include "engine/display/pictures.h"
#include "engine/text/fonts.h"

#include <cmath>

namespace engine
{
static constexpr float kSizeSteps = 8; // glyphs are drawn anew for each eighth of a pixel in size

ImageCache::Entry ImageCache::Store(const Image& image)
{
    if (image.IsEmpty())
        return {};
    if (const auto place = _atlas.Add(image))
        return {.place = *place, .blank = false};

    _beforeForgetting();
    _glyphs.clear();
    _pictures.clear();
    _atlas.StartAfresh();
    if (const auto place = _atlas.Add(image))
        return {.place = *place, .blank = false};
    Log::Warning("An image of {} x {} pixels is too large to be drawn", image.width, image.height);
    return {};
}

const ImageCache::Entry& ImageCache::Glyph(std::uint16_t face, std::uint32_t index, float size, int shift)
{
    const auto steps = static_cast<std::uint64_t>(std::lround(size * kSizeSteps));
    const std::uint64_t key = steps << 40 | std::uint64_t{face} << 32 | std::uint64_t{index} << 2 | shift;
    if (const auto found = _glyphs.find(key); found != _glyphs.end())
        return found->second;

    const Fonts::Coverage drawn = Fonts::Draw(face, index, steps / kSizeSteps, static_cast<float>(shift) / kShifts);
    Image image{drawn.width, drawn.height, {}};
    image.rgba.reserve(drawn.pixels.size() * 4);
    for (const std::uint8_t coverage : drawn.pixels)
        image.rgba.insert(image.rgba.end(), 4, coverage);
    Entry entry = Store(image);
    entry.left = drawn.left;
    entry.top = drawn.top;
    return _glyphs[key] = entry;
}

const ImageCache::Entry& ImageCache::Picture(const std::string& name, int width, int height)
{
    if (_picturesVersion != Pictures::Version())
    {
        _picturesVersion = Pictures::Version();
        _pictures.clear();
    }
    PictureSize size{name, width, height};
    if (const auto found = _pictures.find(size); found != _pictures.end())
        return found->second;
    const Entry entry = Store(Pictures::Get(name).ScaledTo(width, height));
    return _pictures[std::move(size)] = entry;
}
}
