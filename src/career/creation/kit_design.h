#pragma once

#include "engine/core/color.h"

#include <array>

class Club;

/// A kit while it is being designed. Nothing of a club changes before Store.
struct KitDesign
{
    static constexpr int kStyleCount = 10;

    int kitStyle = 1;
    /// The shirt, its pattern, the shorts.
    std::array<engine::Color, 3> colors = {{{1, 0, 0}, {1, 1, 1}, {1, 1, 1}}};

    bool operator==(const KitDesign&) const = default;
    static KitDesign Of(const Club& club, bool homeKit);
    /// Only the user's club has an away kit of its own choosing.
    void Store(Club& club, bool homeKit) const;
};
