#include "match/match_kit.h"

#include "finance/money.h"
#include "world/my_club.h"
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
