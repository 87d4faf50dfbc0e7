#include "engine/core/color.h"

#include "engine/core/numbers.h"

#include <algorithm>
#include <charconv>
#include <fmt/format.h>

namespace engine
{
Color Color::FromHex(std::string_view text)
{
    constexpr Color kUnreadable{0.5f, 0.5f, 0.5f, 1};
    if (text.starts_with('#'))
        text.remove_prefix(1);
    std::uint32_t value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value, 16);
    if (error != std::errc() || end != text.data() + text.size() || (text.size() != 6 && text.size() != 8))
        return kUnreadable;
    if (text.size() == 6)
        value = value << 8 | 0xff;
    const auto channel = [value](int shift) { return static_cast<float>(value >> shift & 0xff) / 255; };
    return {channel(24), channel(16), channel(8), channel(0)};
}

bool Color::IsHex(std::string_view text)
{
    return text.size() == 6 && text.find_first_not_of("0123456789ABCDEFabcdef") == text.npos;
}

std::string Color::ToHex() const
{
    const auto byte = [](float channel) { return Truncate(Rounded(std::clamp(channel, 0.0f, 1.0f) * 255)); };
    const std::string text = fmt::format("#{:02X}{:02X}{:02X}", byte(r), byte(g), byte(b));
    return a >= 1 ? text : text + fmt::format("{:02X}", byte(a));
}
}
