/*
 * Reads, writes and scales images whose colours stay multiplied by alpha in memory. ReadPng
 * multiplies them once, and PlainColors divides them again for files with alpha. ScaledTo works
 * through the columns first and then the rows, with weights from SharesOf, and keeps floats in
 * between so that only the end result is rounded.
 */
#include "engine/display/image.h"

#include "engine/storage/files.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <png.h>
#include <stdexcept>

namespace engine
{
namespace
{
// What one new row or column takes from the old ones: a run of them, and how much of each.
struct Share
{
    int first;
    std::vector<float> parts;
};

// Shrinking 4 to 2, each new one takes 0.5 of two old ones. Growing 2 to 4, the second new one has
// its middle at 0.75 and its window from 0.25 to 1.25, so it takes 0.75 of the first old one and
// 0.25 of the next.
std::vector<Share> SharesOf(int oldCount, int newCount)
{
    const float step = static_cast<float>(oldCount) / newCount;
    std::vector<Share> shares(newCount);
    for (int i = 0; i < newCount; ++i)
    {
        // When growing, the window stays one old pixel wide, which blends neighbours softly.
        const float middle = (i + 0.5f) * step;
        const float reach = std::max(step, 1.0f) / 2;
        // At the ends the window is cut short. The parts are divided by what is left of it, so
        // they still add up to 1 and the edges do not darken.
        const float low = std::max(0.0f, middle - reach);
        const float high = std::min(static_cast<float>(oldCount), middle + reach);
        Share& share = shares[i];
        // The limits here and on `end` keep rounding from reaching past the last old one or
        // leaving a run without parts.
        share.first = std::min(static_cast<int>(low), oldCount - 1);
        const int end = std::clamp(static_cast<int>(std::ceil(high)), share.first + 1, oldCount);
        for (int old = share.first; old < end; ++old)
            share.parts.push_back(std::max(0.0f, std::min(high, old + 1.0f) - std::max(low, static_cast<float>(old))) /
                                  (high - low));
    }
    return shares;
}
}

Image Image::ReadPng(const std::filesystem::path& file)
{
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    Image image;
    const Bytes content = Files::Read(file);
    if (png_image_begin_read_from_memory(&png, content.data(), content.size()))
    {
        png.format = PNG_FORMAT_RGBA;
        image.width = static_cast<int>(png.width);
        image.height = static_cast<int>(png.height);
        image.rgba.resize(PNG_IMAGE_SIZE(png));
        png_image_finish_read(&png, nullptr, image.rgba.data(), 0, nullptr);
    }
    // One check serves both steps, since libpng notes a failure of either in the same field.
    if (png.warning_or_error & PNG_IMAGE_ERROR)
        throw std::runtime_error(fmt::format("The picture {} cannot be read: {}", file.string(), png.message));
    // Adding 127 rounds to the nearest: 200 at alpha 128 becomes 25727 / 255 = 100.
    for (std::size_t i = 0; i < image.rgba.size(); i += 4)
        for (int channel = 0; channel < 3; ++channel)
            image.rgba[i + channel] = (image.rgba[i + channel] * image.rgba[i + 3] + 127) / 255;
    return image;
}

std::vector<std::uint8_t> Image::PlainColors() const
{
    std::vector<std::uint8_t> plain = rgba;
    // Alpha 0 cannot be divided by, and 255 changes nothing. 100 at alpha 128 gives 25564 / 128 =
    // 199, where the file may have had 200: a round trip can lose a step. A colour above its alpha
    // is held at 255.
    for (std::size_t i = 0; i < plain.size(); i += 4)
        if (const int alpha = plain[i + 3]; alpha > 0 && alpha < 255)
            for (int channel = 0; channel < 3; ++channel)
                plain[i + channel] = std::min(255, (plain[i + channel] * 255 + alpha / 2) / alpha);
    return plain;
}

void Image::WritePng(const std::filesystem::path& file, Channels channels) const
{
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    png.width = width;
    png.height = height;
    png.format = channels == Channels::Opaque ? PNG_FORMAT_RGB : PNG_FORMAT_RGBA;
    std::vector<std::uint8_t> pixels = PlainColors();
    // Packs three bytes a pixel into the front of the buffer: byte 4 comes from rgba[5], the green
    // of the second pixel. These are the multiplied colours, so the picture looks as it would on
    // black.
    if (channels == Channels::Opaque)
        for (std::size_t i = 0; i < rgba.size() / 4 * 3; ++i)
            pixels[i] = rgba[i / 3 * 4 + i % 3];
    if (!png_image_write_to_file(&png, file.c_str(), 0, pixels.data(), 0, nullptr))
        throw std::runtime_error(fmt::format("The picture {} cannot be written: {}", file.string(), png.message));
}

Image Image::ScaledTo(int newWidth, int newHeight) const
{
    // An empty image stays empty, whatever size is asked for.
    if (IsEmpty() || (newWidth == width && newHeight == height))
        return *this;
    const std::vector<Share> columns = SharesOf(width, newWidth);
    const std::vector<Share> rows = SharesOf(height, newHeight);

    // As wide as the new image but still as high as the old one.
    std::vector<float> narrowed(static_cast<std::size_t>(newWidth) * height * 4);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < newWidth; ++x)
            for (std::size_t i = 0; i < columns[x].parts.size(); ++i)
                for (int channel = 0; channel < 4; ++channel)
                    narrowed[(static_cast<std::size_t>(y) * newWidth + x) * 4 + channel] +=
                        columns[x].parts[i] * At(columns[x].first + static_cast<int>(i), y)[channel];

    Image scaled{newWidth, newHeight, std::vector<std::uint8_t>(static_cast<std::size_t>(newWidth) * newHeight * 4)};
    std::vector<float> sums(static_cast<std::size_t>(newWidth) * 4);
    for (int y = 0; y < newHeight; ++y)
    {
        // Starting from one half makes the later cut to whole numbers round to the nearest: 99.7
        // ends as 100.
        std::fill(sums.begin(), sums.end(), 0.5f);
        for (std::size_t i = 0; i < rows[y].parts.size(); ++i)
        {
            const float* row = &narrowed[(rows[y].first + i) * sums.size()];
            for (std::size_t x = 0; x < sums.size(); ++x)
                sums[x] += rows[y].parts[i] * row[x];
        }
        std::transform(sums.begin(), sums.end(), &scaled.rgba[y * sums.size()],
                       [](float sum) { return static_cast<std::uint8_t>(std::min(sum, 255.0f)); });
    }
    return scaled;
}
}
