#include "match/match_kit.h"

#include "finance/money.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>
#include <cmath>

namespace
{
constexpr float kLeastKitDifference = 0.8f, kLeastDifferenceWithoutRed = 0.6f;
constexpr float kLeastDifferenceOfHalves = 1.05f; // red and white stripes are still too close to a white shirt
constexpr Color kKitWhite{0.96f, 0.96f, 0.96f}, kKitBlack{0.08f, 0.08f, 0.1f}, kKitYellow{1, 0.82f, 0};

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

/// Stripes, hoops, halves and quarters.
bool IsHalfPattern(const MatchKit& kit)
{
    constexpr std::int8_t kStyles[] = {2, 3, 4, 9};
    return std::ranges::count(kStyles, kit.kitStyle) > 0;
}

/// Half of one shirt is held against the half of the other that it is more like.
float DifferenceOfHalves(const MatchKit& one, const MatchKit& other)
{
    const auto second = [](const MatchKit& kit) { return IsHalfPattern(kit) ? kit.color2 : kit.color1; };
    const float straight = Difference(one.color1, other.color1) + Difference(second(one), second(other));
    const float crossed = Difference(one.color1, second(other)) + Difference(second(one), other.color1);
    return std::min(straight, crossed) / 2;
}

/// Plain white against black and white stripes: half of each shirt is white.
bool IsPlainInColourOf(const MatchKit& plain, const MatchKit& halves)
{
    return !IsHalfPattern(plain) && IsHalfPattern(halves) &&
           std::min(Difference(plain.color1, halves.color1), Difference(plain.color1, halves.color2)) <
               kLeastKitDifference;
}

/// Men in beige would seem to wear nothing, so in a match that is a pale yellow.
Color Cloth(const std::string& hex)
{
    const Color colour = Utils::HexToColor(hex);
    const bool isLikeSkin =
        colour.r > 0.6f && colour.r - colour.g > 0.04f && colour.g - colour.b > 0.04f && colour.b > 0.45f * colour.r;
    return isLikeSkin ? Color{colour.r, colour.r, 0.8f * colour.b} : colour;
}

MatchKit KitOf(int style, const std::string& shirt, const std::string& pattern, const std::string& shorts)
{
    return {static_cast<std::int8_t>(style), Cloth(shirt), Cloth(pattern), Cloth(shorts)};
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

bool MatchKit::LooksLike(const MatchKit& other) const
{
    const bool hasPattern = IsHalfPattern(*this) || IsHalfPattern(other);
    return ColorClash(color1, other.color1) || IsPlainInColourOf(*this, other) || IsPlainInColourOf(other, *this) ||
           (hasPattern && DifferenceOfHalves(*this, other) < kLeastDifferenceOfHalves);
}

std::array<MatchKit, 2> MatchKit::ForMatch(const Club& home, const Club& away)
{
    const MatchKit hosts = OwnColoursOf(home);
    for (const MatchKit& visitors : {AwayKitOf(away), OwnColoursOf(away), MatchKit{1, kKitWhite, kKitBlack, kKitWhite},
                                     MatchKit{1, kKitBlack, kKitWhite, kKitBlack}})
        if (!hosts.LooksLike(visitors))
            return {hosts, visitors};
    return {hosts, {1, kKitYellow, kKitBlack, kKitYellow}};
}

/// Unless the user has designed one, the pattern follows from the board's style and the colours from the club's.
void Club::GetAwayKit(int& kitStyle, std::string& color1, std::string& color2, std::string& color3) const
{
    using Colours = std::array<const char*, 3>;
    constexpr Colours kByPlayingStyle[] = {
        {"D9BC17", "373C48", "D9BC17"}, {"FFADDE", "D176AD", "FFADDE"}, {"FDD899", "D9B77D", "FDD899"}};
    if (const UserMessageData* own = this == MyClub() ? &User().userMessageData : nullptr;
        own && own->awayKitStyle != 0)
    {
        kitStyle = own->awayKitStyle;
        color1 = own->awayKitColor1;
        color2 = own->awayKitColor2;
        color3 = own->awayKitColor3;
        return;
    }
    const Colours colours = Money::Step(kByPlayingStyle, _playingStyle, Colours{"BAF06D", "272625", "272625"});
    kitStyle = _boardStyle == 1 ? 1 : _boardStyle + 2;
    color1 = colours[0];
    color2 = colours[1];
    color3 = colours[2];
}
