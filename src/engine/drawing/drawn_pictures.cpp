#include "engine/drawing/drawn_pictures.h"

#include "engine/core/guard.h"

namespace engine
{
namespace
{
auto& Artists()
{
    static std::map<std::string, DrawnPictures::Artist, std::less<>> artists;
    return artists;
}

const DrawnPictures::Artist* ArtistOf(std::string_view name)
{
    const std::size_t colon = name.find(':');
    const auto artist = Artists().find(name.substr(0, colon));
    return colon == std::string_view::npos || artist == Artists().end() ? nullptr : &artist->second;
}
}

void DrawnPictures::AddKind(const std::string& kind, Artist artist) { Artists()[kind] = std::move(artist); }

bool DrawnPictures::Knows(std::string_view name) { return ArtistOf(name); }

Easel::Pixels DrawnPictures::Draw(std::string_view name, int width, int height)
{
    Easel::Pixels pixels;
    if (const Artist* artist = ArtistOf(name))
        Guard(std::source_location::current(), [&] {
            Easel easel(width, height);
            std::istringstream words(std::string(name.substr(name.find(':') + 1)));
            (*artist)(easel, words);
            pixels = easel.Result();
        });
    return pixels;
}
}
