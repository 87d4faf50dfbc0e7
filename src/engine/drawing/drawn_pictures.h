#pragma once

#include "engine/drawing/easel.h"

#include <sstream>

namespace engine
{
/// Pictures that are drawn when they are first shown, for the very pixels they are shown on. The name says all about
/// one: "flag:England" is drawn by whoever knows the kind "flag". The renderer keeps each like any other picture.
class DrawnPictures
{
public:
    /// `words` is what follows the colon.
    using Artist = std::function<void(Easel& easel, std::istream& words)>;

    static void AddKind(const std::string& kind, Artist artist);
    static bool Knows(std::string_view name);
    /// Empty when it can't be drawn; the log says why.
    static Easel::Pixels Draw(std::string_view name, int width, int height);
};
}
