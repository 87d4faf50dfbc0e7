#pragma once

#include "presentation/inks.h"
#include "world/avatar_seed.h"

#include <map>
#include <optional>

/// All that it takes to draw somebody.
struct Likeness
{
    static constexpr int kOwnClothes = -1;

    AvatarParts parts;
    /// 0 is a white shirt, 1 a training shirt, and from 2 a club's kit style plus one.
    int kit = kOwnClothes;
    /// Without them he has chosen the colours himself.
    std::optional<std::pair<Ink, Ink>> colours;

    void WearKit(int id, Ink color1, Ink color2);
    /// None leaves the colours to him.
    void WearColoursOf(const Club* club);

    /// By the role of a piece: "first", "suit", "shirt", "tie" ...
    using Colours = std::map<std::string, Ink, std::less<>>;
    Colours ClothesColours() const;

    /// For the name of a drawn picture.
    std::string Words() const;
    static Likeness Read(std::istream& words);
};
