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
// Of red, green and blue together.
constexpr float kLeastDifference = 0.8f, kLeastFromTheStands = 0.7f, kLeastFromAfar = 0.3f;
constexpr int kStrips = 6;
constexpr Color kKitWhite{0.96f, 0.96f, 0.96f}, kKitBlack{0.08f, 0.08f, 0.1f};

float Difference(Color one, Color other)
{
    return std::abs(one.r - other.r) + std::abs(one.g - other.g) + std::abs(one.b - other.b);
}

int StripsOfSecondColour(const MatchKit& kit)
{
    // By style: plain, stripes, hoops, halves, sash, sleeves, band, pinstripes, quarters, chevron.
    static constexpr int kByStyle[] = {0, 3, 3, 3, 2, 2, 1, 0, 3, 1};
    return Money::Step(kByStyle, kit.kitStyle, 0);
}

/// As they look from the stands, where red stripes on white are white stripes on red: each shirt is cut into six
/// strips, sorted by colour, and these are held against each other in both directions.
float Difference(const MatchKit& one, const MatchKit& other)
{
    const auto strip = [](const MatchKit& kit, int at) {
        return at < StripsOfSecondColour(kit) ? kit.color2 : kit.color1;
    };
    float straight = 0, crossed = 0;
    for (int at = 0; at < kStrips; ++at)
    {
        straight += Difference(strip(one, at), strip(other, at));
        crossed += Difference(strip(one, at), strip(other, kStrips - 1 - at));
    }
    return std::min(straight, crossed) / kStrips;
}

/// Across the pitch a pattern runs together: blue and white stripes pass for a sky blue shirt.
bool PassesFor(const MatchKit& plain, const MatchKit& pattern)
{
    const float share = static_cast<float>(StripsOfSecondColour(pattern)) / kStrips;
    return StripsOfSecondColour(plain) == 0 &&
           Difference(plain.color1, Blend(pattern.color1, pattern.color2, share)) < kLeastFromAfar;
}

bool AreAlike(const MatchKit& one, const MatchKit& other)
{
    return MatchKit::ColorClash(one.color1, other.color1) || Difference(one, other) < kLeastFromTheStands ||
           PassesFor(one, other) || PassesFor(other, one);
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

bool MatchKit::ColorClash(Color hC, Color ac) { return Difference(hC, ac) < kLeastDifference; }

std::array<MatchKit, 2> MatchKit::ForMatch(const Club& home, const Club& away)
{
    const MatchKit hosts = OwnColoursOf(home), own = OwnColoursOf(away);
    const MatchKit turned{own.kitStyle, own.color2, own.color1, own.color3};
    for (const MatchKit& visitors : {AwayKitOf(away), own, turned})
        if (!AreAlike(hosts, visitors))
            return {hosts, visitors};
    const MatchKit white{1, kKitWhite, kKitBlack, kKitWhite}, black{1, kKitBlack, kKitWhite, kKitBlack};
    return {hosts, Difference(hosts, white) > Difference(hosts, black) ? white : black};
}

std::array<Color, 2> MatchKit::MainColours(const MatchKit& hosts, const MatchKit& visitors)
{
    const bool isSame = Difference(hosts.color1, visitors.color1) < kLeastFromAfar;
    return {isSame ? hosts.color2 : hosts.color1, visitors.color1};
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
