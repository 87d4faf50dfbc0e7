#include "engine/sound/clip.h"

#include "engine/core/guard.h"
#include "engine/storage/files.h"

#include <map>

namespace engine
{
namespace
{
constexpr std::uint16_t kUncompressed = 1;

std::uint32_t Number(std::span<const std::uint8_t> bytes, std::size_t at, int count)
{
    std::uint32_t number = 0;
    for (int i = 0; i < count; ++i)
        number |= std::uint32_t{bytes[at + i]} << (8 * i);
    return number;
}

bool Says(std::span<const std::uint8_t> bytes, std::size_t at, std::string_view name)
{
    return std::equal(name.begin(), name.end(), bytes.begin() + at);
}
}

std::shared_ptr<const Clip> Clip::Find(const std::string& name)
{
    static std::map<std::string, std::shared_ptr<const Clip>> clips;
    const auto [known, isNew] = clips.try_emplace(name);
    const Files::Path file = Files::Shipped("sounds/" + name + ".wav");
    if (isNew && Files::Exists(file))
        Guard(std::source_location::current(),
              [&, &clip = known->second] { clip = std::make_shared<const Clip>(FromWav(Files::Read(file))); });
    return known->second;
}

Clip Clip::FromWav(std::span<const std::uint8_t> file)
{
    constexpr std::size_t kHeader = 12, kChunkHeader = 8, kFormat = 16;
    const auto refuse = [](const char* reason) {
        throw std::runtime_error(std::string("A sound cannot be used: ") + reason);
    };
    if (file.size() < kHeader || !Says(file, 0, "RIFF") || !Says(file, 8, "WAVE"))
        refuse("it isn't a WAV file");

    Clip clip;
    bool formatKnown = false;
    for (std::size_t at = kHeader; at + kChunkHeader <= file.size();)
    {
        const std::size_t start = at + kChunkHeader;
        const std::size_t size = std::min<std::size_t>(Number(file, at + 4, 4), file.size() - start);
        if (Says(file, at, "fmt ") && size >= kFormat)
        {
            clip.channels = static_cast<int>(Number(file, start + 2, 2));
            clip.rate = static_cast<int>(Number(file, start + 4, 4));
            formatKnown = Number(file, start, 2) == kUncompressed && Number(file, start + 14, 2) == 16 &&
                          (clip.channels == 1 || clip.channels == 2) && clip.rate > 0;
        }
        else if (Says(file, at, "data"))
        {
            if (!formatKnown)
                refuse("only 16 bits a sample, uncompressed, on one or two channels will do");
            clip.samples.resize(size / 2 / clip.channels * clip.channels);
            for (std::size_t i = 0; i < clip.samples.size(); ++i)
                clip.samples[i] = static_cast<std::int16_t>(Number(file, start + 2 * i, 2));
            return clip;
        }
        at = start + size + size % 2;
    }
    refuse("it holds no samples");
    return clip;
}
}
