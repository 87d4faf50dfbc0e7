#pragma once

#include "engine/display/image.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine
{
/// The pictures that layouts and code name: drawn as SVG in data/pictures, turned into images when the game is built.
class Pictures
{
public:
    /// An empty image when there is none of that name; the log says so once.
    static const Image& Get(const std::string& name);
    /// A picture from a file or a drawn one, at this many pixels.
    static Image AtSize(const std::string& name, int width, int height);
    /// Pictures made while the game runs, portraits for instance. An empty one takes it away.
    static void Put(const std::string& name, Image image);
    static std::vector<std::string> Loaded();
    /// Grows whenever a picture was replaced, so that whoever keeps copies knows that they are old.
    static int Version();
    /// Pictures from files are read again when next needed.
    static void Reload();
};
}
