#include "engine/core/numbers.h"
#include "world/records/player.h"
#include "world/util/utils.h"

#include <algorithm>
#include <charconv>
#include <fmt/core.h>

namespace
{
constexpr Color kGrey = {0.5f, 0.5f, 0.5f, 1};

std::string WithoutMarks(std::string hex)
{
    for (const std::string_view mark : {"0x", "#"})
        for (std::size_t at; (at = hex.find(mark)) != std::string::npos;)
            hex.erase(at, mark.size());
    return hex;
}

float Part(std::uint32_t digits, int shift) { return static_cast<float>(digits >> shift & 0xFF) / 255; }
int Byte(float part) { return engine::Truncate(engine::Rounded(std::clamp(part, 0.0f, 1.0f) * 255)); }
}

/// "#1A2B3C", with or without the mark, and with two more digits for how opaque it is. Anything else is grey.
Color Utils::HexToColor(const std::string& hex, bool invert)
{
    const std::string text = WithoutMarks(hex);
    const char* end = text.data() + text.size();
    std::uint32_t digits = 0;
    if ((text.size() != 6 && text.size() != 8) || std::from_chars(text.data(), end, digits, 16).ptr != end)
        return kGrey;
    if (text.size() == 6)
        digits = digits << 8 | 0xFF;
    const Color color = {Part(digits, 24), Part(digits, 16), Part(digits, 8), Part(digits, 0)};
    return invert ? Color{1 - color.r, 1 - color.g, 1 - color.b, color.a} : color;
}

std::string Utils::ColorToHex(Color color)
{
    return fmt::format("{:02X}{:02X}{:02X}", Byte(color.r), Byte(color.g), Byte(color.b));
}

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
