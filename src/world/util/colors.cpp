#include "world/records/player.h"
#include "world/util/utils.h"

namespace
{
std::string WithoutMarks(std::string hex)
{
    for (const std::string_view mark : {"0x", "#"})
        for (std::size_t at; (at = hex.find(mark)) != std::string::npos;)
            hex.erase(at, mark.size());
    return hex;
}
}

/// "#1A2B3C", with or without the mark, and with two more digits for how opaque it is. Anything else is grey.
Color Utils::HexToColor(const std::string& hex, bool invert)
{
    const Color color = Color::FromHex(WithoutMarks(hex));
    return invert ? Color{1 - color.r, 1 - color.g, 1 - color.b, color.a} : color;
}

std::string Utils::ColorToHex(Color color) { return color.WithAlpha(1).ToHex().substr(1); }

Color Utils::GetRoleColour(PlayerRole role)
{
    switch (role)
    {
    case PlayerRole::GoalKeeper:
        return HexToColor("75D930");
    case PlayerRole::Defender:
        return HexToColor("5AD3FF");
    case PlayerRole::Midfielder:
        return HexToColor("FFEE00");
    default:
        return HexToColor("F37000");
    }
}

Color Utils::GetRoleColour(PlayingPosition position) { return GetRoleColour(Player::GetRole(position)); }

Color Utils::GetContractStatusColour(ContractStatus status)
{
    switch (status)
    {
    case ContractStatus::FreeAgent:
        return HexToColor("7E7E7E");
    case ContractStatus::UnderContract:
    case ContractStatus::YouthPlayer:
        return HexToColor("00AB09");
    case ContractStatus::Retiring:
        return HexToColor("525252");
    case ContractStatus::Expiring:
        return HexToColor("DB0000");
    case ContractStatus::OnLoan:
        return HexToColor("D39A00");
    case ContractStatus::WontRenew:
        return HexToColor("AE0095");
    case ContractStatus::TransferListed:
        return HexToColor("FF3500");
    case ContractStatus::PreContractAgreed:
        return HexToColor("2A3BEF");
    default:
        return {1, 1, 1, 1};
    }
}
