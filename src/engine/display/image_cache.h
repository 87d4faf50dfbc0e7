#pragma once

#include "engine/display/atlas.h"

#include <cstdint>
#include <functional>
#include <string>
#include <unordered_map>

namespace engine
{
/// Glyphs and pictures in the atlas, each at exactly the size at which it is shown.
class ImageCache
{
public:
    struct Entry
    {
        Atlas::Place place;
        int left = 0, top = 0; // of a glyph: from its origin to the upper left corner, upwards
        bool blank = true;
    };
    static constexpr int kShifts = 4; // a glyph may stand so many steps off the pixel grid

    /// `beforeForgetting` has to draw whatever still needs the images that are in the atlas.
    explicit ImageCache(std::function<void()> beforeForgetting) : _beforeForgetting(std::move(beforeForgetting)) {}

    const Atlas& GetAtlas() const { return _atlas; }
    void BeginFrame();
    /// No picture of the last frame was a stretched one, or has been replaced since.
    bool IsSettled() const;
    const Entry& Glyph(std::uint16_t face, std::uint32_t index, float size, int shift);
    /// While its size changes with every frame, a picture that has been shown before is stretched instead of drawn
    /// anew.
    const Entry& Picture(const std::string& name, int width, int height);

private:
    struct PictureSize
    {
        std::string name;
        int width, height;
        bool operator==(const PictureSize&) const = default;
    };
    struct SizedPicture
    {
        Entry image;
        bool ready = false;
        int askedIn = -1; // frame
    };
    struct Hash
    {
        std::size_t operator()(const PictureSize& size) const
        {
            return std::hash<std::string>()(size.name) ^ (static_cast<std::size_t>(size.width) << 20) ^ size.height;
        }
    };

    Entry Store(const Image& image);
    void ForgetPictures();

    Atlas _atlas;
    std::unordered_map<std::uint64_t, Entry> _glyphs;
    std::unordered_map<PictureSize, SizedPicture, Hash> _pictures;
    std::unordered_map<std::string, Entry> _lastDrawn; // of each picture, at whatever size
    int _picturesVersion = 0;
    int _frame = 0, _stretchedIn = -1;
    int _startedAfreshIn = -1;
    std::function<void()> _beforeForgetting;
};
}
