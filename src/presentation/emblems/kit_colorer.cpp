/*
 * Shows a shirt, with or without shorts, through a "kit:" line of six words: shorts, style, number
 * and three colours. Redraw writes them and DrawKit, registered for that kind, reads them back in
 * the same order. The setters change the kept style, colours or number and then have the whole
 * line written anew, so a number stays when the kit changes and the other way round. A null club
 * or player clears the picture instead.
 */
#include "presentation/emblems/kit_colorer.h"

#include "engine/drawing/drawn_pictures.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/util/utils.h"

#include <fmt/format.h>

namespace
{
constexpr float kKitHeight = 136, kShirtHeight = 100;
// Stands for no number in the line, so that the colours behind it keep their places.
constexpr int kNoNumber = -1;

void DrawShirtNumber(engine::Easel& easel, const engine::Sheet& sheet, int number)
{
    const std::string digits = std::to_string(number);
    // The digits are centred on 50. "10" has size 1.05 and a step of about 21.5, so they stand
    // near 39 and 61; three digits shrink to 0.7 and stand near 36, 50 and 64.
    const float size = digits.size() > 2 ? 0.7f : 1.05f, step = 20.5f * size;
    for (std::size_t i = 0; i < digits.size(); ++i)
        easel.Draw(sheet, fmt::format("number-{}", digits[i]),
                   engine::Placing::At(50 + (i - (digits.size() - 1) / 2.0f) * step, 52, size));
}

void DrawKit(engine::Easel& easel, std::istream& words)
{
    const bool withShorts = ReadWhole(words) != 0;
    const int style = ReadWhole(words), number = ReadWhole(words);
    const Ink first = ReadInk(words), second = ReadInk(words);
    const engine::Sheet& sheet = engine::Sheet::Get("kits");
    easel.LookAt({{0, 0}, {100, withShorts ? kKitHeight : kShirtHeight}});
    easel.SetColor("first", first);
    easel.SetColor("second", second);
    // The last word of the line, so it has to be read after the first two colours.
    easel.SetColor("third", ReadInk(words));
    easel.SetColor("number", SeenOn(first, second, 0.3f));

    // Drawn first, so that the shirt lies over the shorts where they meet.
    if (withShorts)
        easel.Draw(sheet, "shorts");
    easel.Draw(sheet, "outline");
    const auto shirt = [&] { easel.Draw(sheet, "shirt"); };
    shirt();
    // Pattern and trim are kept inside the shirt's shape. The digits follow outside this step and
    // so lie over them.
    easel.Within(shirt, [&] {
        easel.Draw(sheet, KitColorer::PatternOf(style));
        if (number >= 0)
            easel.Draw(sheet, "number-panel");
        easel.Draw(sheet, "trim");
        easel.Draw(sheet, number < 0 ? "neck" : "nape");
    });
    if (number >= 0)
        DrawShirtNumber(easel, sheet, number);
}
}

void KitColorer::Register() { engine::DrawnPictures::AddKind("kit", DrawKit); }

/// A style that nobody knows, from a name pack for instance, is plain.
std::string KitColorer::PatternOf(int style)
{
    return fmt::format("pattern-{}", style >= 1 && style <= kStyleCount ? style : 1);
}

void KitColorer::Bind(engine::Binder& layout)
{
    _withShorts = layout.Values().Bool("shorts", false);
    // Has to match the area DrawKit looks at: 100 / 100 = 1 for a shirt alone, 100 / 136 or about
    // 0.74 with shorts.
    SetShape(kShirtHeight / (_withShorts ? kKitHeight : kShirtHeight));
    Redraw();
}

void KitColorer::Redraw()
{
    SetImage(fmt::format("kit:{:d} {} {} {} {} {}", _withShorts, _style, _number.value_or(kNoNumber),
                         WordFor(_colors[0]), WordFor(_colors[1]), WordFor(_colors[2])));
}

void KitColorer::SetKit(int style, Ink color1, Ink color2, Ink color3)
{
    _style = style;
    _colors[0] = color1;
    _colors[1] = color2;
    _colors[2] = color3;
    Redraw();
}

void KitColorer::SetKit(int style, const std::string& color1, const std::string& color2, const std::string& color3)
{
    SetKit(style, Utils::HexToColor(color1), Utils::HexToColor(color2), Utils::HexToColor(color3));
}

void KitColorer::SetHomeKit(const Club* club)
{
    club ? SetKit(club->_kitStyle, club->_color1, club->_color2, club->_color3) : SetImage({});
}

void KitColorer::SetAwayKit(const Club* club)
{
    if (!club)
        return SetImage({});
    int style = 1;
    std::string color1, color2, color3;
    club->GetAwayKit(style, color1, color2, color3);
    SetKit(style, color1, color2, color3);
}

void KitColorer::SetFromPlayer(const Player* player)
{
    if (!player)
        return SetImage({});
    // Set before SetKit, whose Redraw puts it into the picture.
    _number = player->_shirtNumber;
    if (player->_position == PlayingPosition::GK)
        SetKit(1, kPlainGrey, kPlainWhite, kPlainGrey);
    else
        SetKit(player->GetKitStyle() - 1, player->GetKitColor(1), player->GetKitColor(2), player->GetKitColor(3));
}

void KitColorer::SetNumber(std::optional<int> number)
{
    _number = number;
    Redraw();
}
