#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine
{
namespace enum_names
{
/// Members from -1 to 1023 have names.
constexpr int kFirst = -1;
constexpr int kCount = 1025;

/// Takes apart how the compiler spells a list of values: "... Values = {Position::GK, Position::CB, (Position)77,
/// ...}". A value without a name is spelled as a cast and gives an empty text.
std::vector<std::string_view> Split(std::string_view spelled);

template <class Enum, Enum... Values>
const char* Spell()
{
    return __PRETTY_FUNCTION__;
}

template <class Enum, int... Offsets>
const char* SpellAll(std::integer_sequence<int, Offsets...>)
{
    return Spell<Enum, static_cast<Enum>(kFirst + Offsets)...>();
}

template <class Enum>
const std::vector<std::string_view>& Names()
{
    static const auto names = Split(SpellAll<Enum>(std::make_integer_sequence<int, kCount>()));
    return names;
}

std::string Name(const std::vector<std::string_view>& names, long long value);
std::optional<int> Value(const std::vector<std::string_view>& names, std::string_view name);
}

template <class T>
concept Enumeration = std::is_enum_v<T>;

/// The name of an enumeration's member as the code spells it: "GK". A value without a name gives its number.
template <Enumeration Enum>
std::string NameOf(Enum value)
{
    return enum_names::Name(enum_names::Names<Enum>(), static_cast<long long>(value));
}

/// The member with exactly this name, or none.
template <Enumeration Enum>
std::optional<Enum> FromName(std::string_view name)
{
    const auto value = enum_names::Value(enum_names::Names<Enum>(), name);
    return value ? std::optional(static_cast<Enum>(*value)) : std::nullopt;
}
}
