#pragma once

#include <cstdint>
#include <filesystem>
#include <vector>

namespace engine
{
/// An image in memory, 8 bits a channel, top row first. Colours are multiplied by their alpha, so that they can be
/// scaled and blended without dark rims.
struct Image
{
    int width = 0, height = 0;
    std::vector<std::uint8_t> rgba;

    bool IsEmpty() const { return rgba.empty(); }
    const std::uint8_t* At(int x, int y) const { return &rgba[4 * (static_cast<std::size_t>(y) * width + x)]; }

    /// The colours as they were before they were multiplied: what files and other programs expect.
    std::vector<std::uint8_t> PlainColors() const;

    static Image ReadPng(const std::filesystem::path& file);
    enum class Channels { WithAlpha, Opaque };
    void WritePng(const std::filesystem::path& file, Channels channels = Channels::WithAlpha) const;

    /// Every new pixel is the mean of what it covers, which keeps small pictures crisp and calm.
    Image ScaledTo(int newWidth, int newHeight) const;
};
}
