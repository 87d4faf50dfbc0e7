/*
 * Finds glyphs and pictures by their size, and on a miss draws them and stores them in the atlas.
 * When that is full, Store empties the maps along with it, so a reference from Glyph or Picture is
 * good only until the next call of either. BeginFrame has to run once a frame, because the frame
 * number decides when pictures are stretched and when the atlas grows.
 */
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

    // What nobody shows any more goes with the rest. Full again within one frame, it really was too small.
    _beforeForgetting();
    // The places in the maps point into the old texture and would show wrong images in the new
    // one.
    _glyphs.clear();
    ForgetPictures();
    _atlas.StartAfresh(_startedAfreshIn == _frame);
    _startedAfreshIn = _frame;
    if (const auto place = _atlas.Add(image))
        return {.place = *place, .blank = false};
    Log::Warning("An image of {} x {} pixels is too large to be drawn", image.width, image.height);
    return {};
}

const ImageCache::Entry& ImageCache::Glyph(std::uint16_t face, std::uint32_t index, float size, int shift)
{
    // A size of 13.3 becomes 106 steps and is drawn at 13.25, so nearly equal sizes share a glyph.
    const auto steps = static_cast<std::uint64_t>(std::lround(size * kSizeSteps));
    const std::uint64_t key = steps << 40 | std::uint64_t{face} << 32 | std::uint64_t{index} << 2 | shift;
    if (const auto found = _glyphs.find(key); found != _glyphs.end())
        return found->second;

    const Fonts::Coverage drawn = Fonts::Draw(face, index, steps / kSizeSteps, static_cast<float>(shift) / kShifts);
    Image image{drawn.width, drawn.height, {}};
    image.rgba.reserve(drawn.pixels.size() * 4);
    // White multiplied by its coverage, which the fill colour of a shape can tint.
    for (const std::uint8_t coverage : drawn.pixels)
        image.rgba.insert(image.rgba.end(), 4, coverage);
    Entry entry = Store(image);
    entry.left = drawn.left;
    entry.top = drawn.top;
    // Entered only after Store, which may empty the map. Blank glyphs are kept too and not drawn
    // again.
    return _glyphs[key] = entry;
}

void ImageCache::BeginFrame()
{
    ++_frame;
    if (_picturesVersion == Pictures::Version())
        return;
    _picturesVersion = Pictures::Version();
    ForgetPictures();
}

bool ImageCache::IsSettled() const { return _stretchedIn != _frame && _picturesVersion == Pictures::Version(); }

void ImageCache::ForgetPictures()
{
    _pictures.clear();
    _lastDrawn.clear();
}

const ImageCache::Entry& ImageCache::Picture(const std::string& name, int width, int height)
{
    const PictureSize size{name, width, height};
    SizedPicture& known = _pictures[size];
    if (known.ready)
        return known.image;
    // A known picture asked for at a new size in frame 10 is stretched; asked for at that size
    // again in frame 11, it is drawn.
    const bool sizeHolds = known.askedIn == _frame - 1;
    known.askedIn = _frame;
    if (const auto last = _lastDrawn.find(name); last != _lastDrawn.end() && !sizeHolds)
    {
        _stretchedIn = _frame;
        return last->second;
    }

    const Entry image = Store(Pictures::AtSize(name, width, height));
    _lastDrawn[name] = image;
    // Looked up anew, since Store may have cleared the map and `known` with it.
    return (_pictures[size] = {.image = image, .ready = true}).image;
}
}
