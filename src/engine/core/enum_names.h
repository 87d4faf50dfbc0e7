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

/// Empty when it has none.
std::string_view Find(const std::vector<std::string_view>& names, long long value);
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

template <Enumeration Enum>
bool IsMember(Enum value)
{
    return !enum_names::Find(enum_names::Names<Enum>(), static_cast<long long>(value)).empty();
}

/// All members from 0 on, in the order of their values.
template <Enumeration Enum>
std::vector<Enum> MembersOf()
{
    std::vector<Enum> members;
    for (int value = 0; value < enum_names::kCount + enum_names::kFirst; ++value)
        if (const auto member = static_cast<Enum>(value); static_cast<int>(member) == value && IsMember(member))
            members.push_back(member);
    return members;
}

/// The member with exactly this name, or none.
template <Enumeration Enum>
std::optional<Enum> FromName(std::string_view name)
{
    const auto value = enum_names::Value(enum_names::Names<Enum>(), name);
    return value ? std::optional(static_cast<Enum>(*value)) : std::nullopt;
}
}
