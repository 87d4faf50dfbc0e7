#include "presentation/people/likeness.h"

#include "world/records/club.h"
#include "world/util/utils.h"

#include <fmt/format.h>

void Likeness::WearKit(int id, Color color1, Color color2)
{
    kit = std::max(id, 0);
    colours = {InkOf(kit > 0 ? color1 : kPlainWhite), InkOf(color2)};
}

/// A club that plays in black dresses its staff in its second colour.
void Likeness::WearColoursOf(const Club* club)
{
    colours.reset();
    if (!club)
        return;
    colours = {InkOf(Utils::HexToColor(club->_color1)), InkOf(Utils::HexToColor(club->_color2))};
    if (Lightness(colours->first) < 0.08f)
        std::swap(colours->first, colours->second);
}

std::string Likeness::Words() const
{
    const std::string worn = colours ? fmt::format("1 {} {}", colours->first.ToHex(), colours->second.ToHex()) : "0";
    return fmt::format("{} {} {}", parts.Seed(), kit, worn);
}

Likeness Likeness::Read(std::istream& words)
{
    Likeness likeness{AvatarParts::FromSeed(ReadWhole(words)), ReadWhole(words), {}};
    if (ReadWhole(words) != 0)
        likeness.colours = std::pair{ReadInk(words), ReadInk(words)};
    return likeness;
}
