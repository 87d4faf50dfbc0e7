#include "match/match_kit.h"

#include "world/records/club.h"
#include "world/util/utils.h"

#include <cmath>

namespace
{
constexpr float kLeastKitDifference = 0.8f, kLeastDifferenceWithoutRed = 0.6f;
constexpr Color kKitWhite{0.96f, 0.96f, 0.96f}, kKitBlack{0.08f, 0.08f, 0.1f};

float Difference(Color one, Color other)
{
    return std::abs(one.r - other.r) + std::abs(one.g - other.g) + std::abs(one.b - other.b);
}

/// Red and green melt into one yellow, to which red adds little light for some eyes and a good deal for others.
Color WithoutRedAndGreen(Color color, float shareOfRed)
{
    const float yellow = std::sqrt(std::lerp(color.g * color.g, color.r * color.r, shareOfRed));
    return {yellow, yellow, color.b};
}

MatchKit KitOf(int style, const std::string& shirt, const std::string& pattern, const std::string& shorts)
{
    return {static_cast<std::int8_t>(style), Utils::HexToColor(shirt), Utils::HexToColor(pattern),
            Utils::HexToColor(shorts)};
}

MatchKit OwnColoursOf(const Club& club) { return KitOf(club._kitStyle, club._color1, club._color2, club._color3); }

MatchKit AwayKitOf(const Club& club)
{
    int style = 0;
    std::string shirt, pattern, shorts;
    club.GetAwayKit(style, shirt, pattern, shorts);
    return KitOf(style, shirt, pattern, shorts);
}
}

bool MatchKit::ColorClash(Color hC, Color ac)
{
    for (const float shareOfRed : {0.11f, 0.29f})
        if (Difference(WithoutRedAndGreen(hC, shareOfRed), WithoutRedAndGreen(ac, shareOfRed)) <
            kLeastDifferenceWithoutRed)
            return true;
    return Difference(hC, ac) < kLeastKitDifference;
}

std::array<MatchKit, 2> MatchKit::ForMatch(const Club& home, const Club& away)
{
    const MatchKit hosts = OwnColoursOf(home);
    for (const MatchKit& visitors : {AwayKitOf(away), OwnColoursOf(away), MatchKit{1, kKitWhite, kKitBlack, kKitWhite}})
        if (!ColorClash(hosts.color1, visitors.color1))
            return {hosts, visitors};
    return {hosts, {1, kKitBlack, kKitWhite, kKitBlack}};
}
