#include "presentation/stadium/crowd_picture.h"

#include "engine/drawing/drawn_pictures.h"
#include "presentation/people/avatar_manager.h"
#include "presentation/stadium/crowd_placer.h"

#include <fmt/format.h>

namespace
{
constexpr int kPixelsPerSeat = 22;
constexpr float kCentimetres = 100; // the drawing's unit
constexpr float kSeatedShoulders = 0.98f, kStandingShoulders = 1.5f, kAnyHeight = 100;

/// Half of them wear the club's first colour, some its second, and the others their own coats.
engine::Color CoatOf(int figure, const CrowdPicture& picture)
{
    constexpr unsigned kCoats[] = {0x2B3445, 0x59626E, 0x1F242C, 0xD9D6CE, 0x4E5B46, 0x7A5C44, 0x3C5578, 0x8C939C};
    if (figure % 2 == 0)
        return picture.colour;
    return figure % 6 == 1 ? picture.colour2 : engine::Rgb(kCoats[figure / 3 % std::size(kCoats)]);
}

std::string ArmsOf(Spectator spectator, const CrowdPicture& picture)
{
    const int beat = (picture.beat + spectator.figure / 3) % 2;
    if (picture.cheering)
        return fmt::format("cheer-{}", spectator.figure % 5 == 0 ? 0 : beat);
    if (spectator.kind == Spectator::Kind::Static)
        return "rest";
    return fmt::format("{}-{}", spectator.figure % 3 == 0 ? "urge" : "clap", beat);
}

void DrawSpectator(engine::Easel& easel, Spectator spectator, glm::vec2 seat, const CrowdPicture& picture,
                   engine::RandomStream& looks)
{
    constexpr int kSkins[] = {0, 1, 1, 2, 2, 3, 3, 4, 5, 6, 7}, kTops = 5;
    const engine::Sheet& sheet = engine::Sheet::Get("crowd");
    const engine::Color black{0, 0, 0}, coat = Blend(CoatOf(spectator.figure, picture), black, looks.Real(0, 0.22f));
    easel.SetColor("coat", coat);
    easel.SetColor("sleeve", Blend(coat, black, 0.2f));
    easel.SetColor("skin", AvatarManager::GetSkinColor(kSkins[looks.Below(0, std::size(kSkins))]));
    easel.SetColor("hair", AvatarManager::GetHairColor(looks.Between(1, AvatarManager::kToneCount - 1)));

    const float size = looks.Real(0.9f, 1.04f), aside = looks.Real(-3, 3);
    const float shoulders = (picture.cheering ? kStandingShoulders : kSeatedShoulders) * looks.Real(0.92f, 1.1f);
    const auto at = engine::Placing::At(seat.x + aside, seat.y - shoulders * kCentimetres, size);
    const bool hasScarf = spectator.figure % 5 == 0 || spectator.figure % 4 == 3;
    const bool holdsScarfUp = picture.cheering && spectator.figure % 5 == 0;
    const glm::vec2 hips = at({0, 48});
    easel.Draw(sheet, "legs", {{size, 0}, {0, (seat.y - hips.y) / kCentimetres - 0.04f}, hips});
    easel.Draw(sheet, "body", at);
    easel.Draw(sheet, "head", at);
    easel.Draw(sheet, fmt::format("top-{}", looks.Below(0, kTops)), at);
    if (picture.cheering)
        easel.Draw(sheet, "shout", at);
    if (hasScarf)
        easel.Draw(sheet, holdsScarfUp ? "scarf-aloft" : "scarf", at);
    easel.Draw(sheet, ArmsOf(spectator, picture), at);
}

void DrawCrowd(engine::Easel& easel, std::istream& words)
{
    CrowdPicture picture;
    std::string colour, colour2;
    words >> picture.density >> picture.graphicsLevel >> colour >> colour2 >> picture.half >> picture.cheering >>
        picture.beat;
    picture.colour = engine::Color::FromHex(colour), picture.colour2 = engine::Color::FromHex(colour2);
    easel.SetColor("first", picture.colour);
    easel.SetColor("second", picture.colour2);

    const glm::vec2 cell = glm::vec2(xSpacing, picture.Height()) * kCentimetres;
    easel.LookAt({{0, 0}, cell * glm::vec2(CrowdPicture::kPlaces, CrowdPicture::kStrips)});
    CrowdPlacer placer(picture.density, picture.graphicsLevel);
    for (int seat = 0, placed = 0; seat < CrowdPicture::kStrips * CrowdPicture::kSeats; ++seat)
    {
        const std::optional<Spectator> spectator = placer.Seat(kAnyHeight); // flags are no part of the picture
        if (!spectator || (placed++ % 2 == 1 && picture.half))
            continue;
        engine::RandomStream looks(seat);
        const glm::vec2 place(seat % CrowdPicture::kSeats + 0.5f, seat / CrowdPicture::kSeats + 1);
        DrawSpectator(easel, *spectator, place * cell, picture, looks);
    }
}
}

void CrowdPicture::Register() { engine::DrawnPictures::AddKind("crowd", DrawCrowd); }

space::Texture CrowdPicture::AsTexture() const
{
    return {fmt::format("crowd:{:.2f} {} {} {} {:d} {:d} {}", density, graphicsLevel, colour.ToHex(), colour2.ToHex(),
                        half, cheering, beat),
            kPlaces * kPixelsPerSeat, kStrips * static_cast<int>(Height() / xSpacing * kPixelsPerSeat)};
}
