#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

namespace engine
{
/// The highest value of an enumeration that has a name. Long enumerations say it beside their declaration:
///
///     template <> inline constexpr int engine::kLastNamedValue<MailType> = 540;
template <class Enum>
inline constexpr int kLastNamedValue = 255;

namespace enum_names
{
// The compiler spells the value inside this function's own description: "... Value = PlayingPosition::GK]". A value
// without a name is spelled as a cast, "(PlayingPosition)77".
template <auto Value>
constexpr std::string_view Spell()
{
    const std::string_view text = __PRETTY_FUNCTION__;
    const std::size_t start = text.find("Value = ") + 8;
    const std::string_view value = text.substr(start, text.find_first_of(";]", start) - start);
    return value.front() == '(' ? std::string_view() : value.substr(value.rfind(':') + 1);
}

template <class Enum>
inline constexpr int kFirst = std::is_signed_v<std::underlying_type_t<Enum>> ? -1 : 0;

template <class Enum, int... Offsets>
constexpr auto SpellAll(std::integer_sequence<int, Offsets...>)
{
    return std::array<std::string_view, sizeof...(Offsets)>{Spell<static_cast<Enum>(kFirst<Enum> + Offsets)>()...};
}

template <class Enum>
inline constexpr auto kNames =
    SpellAll<Enum>(std::make_integer_sequence<int, kLastNamedValue<Enum> - kFirst<Enum> + 1>());
}

/// The name of an enumeration's member as the code spells it: "GK". A value without a name gives its number.
template <class Enum>
requires std::is_enum_v<Enum> std::string NameOf(Enum value)
{
    const auto number = static_cast<long long>(value);
    const long long at = number - enum_names::kFirst<Enum>;
    const auto& names = enum_names::kNames<Enum>;
    if (at >= 0 && at < static_cast<long long>(names.size()) && !names[static_cast<std::size_t>(at)].empty())
        return std::string(names[static_cast<std::size_t>(at)]);
    return std::to_string(number);
}

/// The member with exactly this name, or none.
template <class Enum>
std::optional<Enum> FromName(std::string_view name)
{
    const auto& names = enum_names::kNames<Enum>;
    for (std::size_t at = 0; at < names.size(); ++at)
        if (!name.empty() && names[at] == name)
            return static_cast<Enum>(enum_names::kFirst<Enum> + static_cast<int>(at));
    return std::nullopt;
}
}
