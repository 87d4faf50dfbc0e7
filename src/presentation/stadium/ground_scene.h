#pragma once
// What the maker of the grounds and the game agree on.

#include "engine/space/shot.h"

#include <algorithm>
#include <string>

/// One of the 54 ground scenes. Both numbers count from 0: the club's stadium tier and seating tier, less one.
struct GroundScene
{
    static constexpr const char* stadiumlevels[] = {
        "STD_NonLeague",           "STD_League2", "STD_League1", "STD_Championship", "STD_PremierLeagueLower",
        "STD_PremierLeagueHigher", "STD_Premium",
    };
    static constexpr int maxLevelsPerStadiumFoVisual[] = {4, 4, 4, 4, 4, 0, 0};
    static constexpr int kStadiums = std::size(stadiumlevels);

    /// Beyond the last stadium or level it is the last.
    constexpr GroundScene(int stadium = 0, int level = 0, bool night = false)
        : stadium(std::clamp(stadium, 0, kStadiums - 1)),
          level(std::clamp(level, 0, maxLevelsPerStadiumFoVisual[this->stadium])), night(night)
    {
    }

    /// "STD_League1_3", "STD_Premium_Night_0"
    std::string Name() const
    {
        return stadiumlevels[stadium] + std::string(night ? "_Night_" : "_") + std::to_string(level);
    }
    std::string ModelName() const { return "3DAssets/Grounds/" + Name(); }

    /// The light that is painted into the ground, for all that stands in it.
    space::Light Light() const
    {
        if (night)
            return {.toSun = {0.35f, 0.85f, -0.3f},
                    .sun = {0.42f, 0.42f, 0.4f},
                    .above = {0.7f, 0.72f, 0.78f},
                    .below = {0.42f, 0.47f, 0.44f},
                    .rim = {0.3f, 0.33f, 0.4f},
                    .haze = {0.13f, 0.18f, 0.31f, 1},
                    .hazeFrom = 50,
                    .hazeTo = 480};
        return {.toSun = {0.4f, 0.76f, -0.52f},
                .sun = {0.5f, 0.45f, 0.35f},
                .above = {0.66f, 0.7f, 0.77f},
                .below = {0.45f, 0.49f, 0.42f},
                .haze = {0.8f, 0.88f, 0.94f, 1},
                .hazeFrom = 130,
                .hazeTo = 560};
    }

    bool operator==(const GroundScene&) const = default;

    int stadium, level;
    bool night;
};

/// Companies on the picture of the advertising boards, one below the other in the order of the catalogue; and those
/// that a ground shows as it is made.
inline constexpr int kBoardsInPicture = 30;
inline constexpr int kUsualBoards[] = {0, 3, 4, 1, 2, 20, 10, 14, 19, 29, 11, 27};

/// From one seat to the next, and from one row to the next, in metres.
inline constexpr float xSpacing = 0.643687f, ySpacing = 0.988f;
/// So many seats lie between two gangways, and are one instance of the crowd.
inline constexpr int kSeatsInARun = 12;
