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
constexpr Color kKitWhite{0.96f, 0.96f, 0.96f}, kKitBlack{0.08f, 0.08f, 0.1f};

float Difference(Color one, Color other)
{
    return std::abs(one.r - other.r) + std::abs(one.g - other.g) + std::abs(one.b - other.b);
}

/// Stripes, hoops, halves and quarters.
bool IsHalfPattern(const MatchKit& kit)
{
    constexpr std::int8_t kStyles[] = {2, 3, 4, 9};
    return std::ranges::count(kStyles, kit.kitStyle) > 0;
}

/// From the stands red stripes on white are white stripes on red, and both are close to a white shirt.
bool HaveHalvesAlike(const MatchKit& one, const MatchKit& other)
{
    constexpr float kLeastDifference = 1.05f;
    if (!IsHalfPattern(one) && !IsHalfPattern(other))
        return false;
    const auto second = [](const MatchKit& kit) { return IsHalfPattern(kit) ? kit.color2 : kit.color1; };
    const float straight = Difference(one.color1, other.color1) + Difference(second(one), second(other));
    const float crossed = Difference(one.color1, second(other)) + Difference(second(one), other.color1);
    return std::min(straight, crossed) / 2 < kLeastDifference;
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

bool MatchKit::ColorClash(Color hC, Color ac) { return Difference(hC, ac) < 0.8f; }

std::array<MatchKit, 2> MatchKit::ForMatch(const Club& home, const Club& away)
{
    const MatchKit hosts = OwnColoursOf(home);
    for (const bool mindsHalves : {true, false})
        for (const MatchKit& visitors : {AwayKitOf(away), OwnColoursOf(away)})
            if (!ColorClash(hosts.color1, visitors.color1) && !(mindsHalves && HaveHalvesAlike(hosts, visitors)))
                return {hosts, visitors};
    if (ColorClash(hosts.color1, kKitWhite))
        return {hosts, {1, kKitBlack, kKitWhite, kKitBlack}};
    return {hosts, {1, kKitWhite, kKitBlack, kKitWhite}};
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
