#include "career/creation/kit_design.h"

#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

KitDesign KitDesign::Of(const Club& club, bool homeKit)
{
    int style = club._kitStyle;
    std::string shirt = club._color1, pattern = club._color2, shorts = club._color3;
    if (!homeKit)
        club.GetAwayKit(style, shirt, pattern, shorts);
    return {style, {Utils::HexToColor(shirt), Utils::HexToColor(pattern), Utils::HexToColor(shorts)}};
}

void KitDesign::Store(Club& club, bool homeKit) const
{
    UserMessageData& own = User().userMessageData;
    const std::tuple kit(static_cast<std::int8_t>(kitStyle), Utils::ColorToHex(colors[0]), Utils::ColorToHex(colors[1]),
                         Utils::ColorToHex(colors[2]));
    if (homeKit)
        std::tie(club._kitStyle, club._color1, club._color2, club._color3) = kit;
    else if (&club == MyClub())
        std::tie(own.awayKitStyle, own.awayKitColor1, own.awayKitColor2, own.awayKitColor3) = kit;
}
