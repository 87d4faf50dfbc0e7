#include "presentation/people/likeness.h"

#include "presentation/people/avatar_manager.h"
#include "world/records/club.h"
#include "world/util/utils.h"

#include <fmt/format.h>

namespace
{
constexpr unsigned kSuits[] = {0x303030, 0x726B6B, 0xA9A0A0, 0x4F3826, 0x304B74, 0xFBEFC6, 0x8580A9};
constexpr unsigned kShirts[] = {0xFFFFFF, 0xDBD0D0, 0x9A9292, 0x494747, 0xFFFFFF, 0xFFCB8A, 0xC2F2FF};
constexpr unsigned kOwnColours[] = {0xD9694A, 0x2A9D8F, 0xC23B4B, 0xE0A93B, 0x7D5BBE, 0x3E9B57, 0x4DA3FF};

template <std::size_t Count>
Ink OneOf(const unsigned (&colours)[Count], int number)
{
    return engine::Rgb(colours[number % Count]);
}

/// Peach on a fair skin would look like no shirt at all, so there it is the next one.
Ink ShirtOf(const AvatarParts& parts)
{
    constexpr int kPeach = 5;
    const bool isFair = Lightness(AvatarManager::GetSkinColor(parts._skinColorID)) > 0.6f;
    return OneOf(kShirts, parts._hairColorID + (isFair && parts._hairColorID == kPeach));
}
}

void Likeness::WearKit(int id, Color color1, Color color2)
{
    kit = std::max(id, 0);
    colours = {Solid(kit > 0 ? color1 : kPlainWhite), Solid(color2)};
}

/// A club that plays in black dresses its staff in its second colour.
void Likeness::WearColoursOf(const Club* club)
{
    colours.reset();
    if (!club)
        return;
    colours = {Solid(Utils::HexToColor(club->_color1)), Solid(Utils::HexToColor(club->_color2))};
    if (Lightness(colours->first) < 0.08f)
        std::swap(colours->first, colours->second);
}

/// A club dresses men. A woman keeps the clothes that she has chosen, and their colours with them. Whose glasses or
/// hair differ, wear the same jacket and shirt in other colours.
Likeness::Colours Likeness::ClothesColours() const
{
    const int taste = parts._clothesID;
    const bool choosesColours = !colours || (parts.IsWoman() && kit == kOwnClothes);
    const auto [first, second] = choosesColours ? std::pair{OneOf(kOwnColours, taste), kPaper} : *colours;
    const Ink suit =
        parts.IsWoman() && choosesColours ? OneOf(kOwnColours, taste + 3) : OneOf(kSuits, parts._accessoryID);
    const Ink shirt = ShirtOf(parts);

    return {
        {"first", first},
        {"firstDark", Shaded(first, 0.22f)},
        {"second", second},
        {"suit", suit},
        {"suitDark", Shaded(suit, 0.3f)},
        {"shirt", shirt},
        {"shirtDark", Shaded(shirt, 0.2f)},
        {"tie", Lightness(first) > 0.85f ? SeenOn(shirt, second, 0.15f) : first},
    };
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
