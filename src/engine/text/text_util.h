#pragma once

#include "engine/text/terms.h"

#include <algorithm>
#include <charconv>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

/// Texts as people see them: counted in characters, never in bytes. Bytes that are no text read as U+FFFD.
namespace engine
{
std::u32string ToCharacters(std::string_view text);
std::string ToText(std::u32string_view characters);

std::size_t CharacterCount(std::string_view text);
/// Up to `count` characters, beginning with character `from`; empty past the end.
std::string Characters(std::string_view text, std::size_t from, std::size_t count = std::string::npos);
inline std::string FirstCharacter(std::string_view text) { return Characters(text, 0, 1); }
/// 0 for an empty text.
char32_t FirstLetter(std::string_view text);
char32_t LastLetter(std::string_view text);
/// Whether the text ends in this word and not in a longer one; it may begin with a capital.
bool EndsInWord(std::string_view text, std::string_view word);

/// Capitals as the language writes them: Turkish has an i of its own. For keys and ids, name "en-GB".
std::string UpperCase(std::string_view text, std::string_view language = Terms::Language());
/// A text that begins a sentence, made fit to stand inside one. German texts stay, as most begin
/// with a noun, unless they have the form "within".
std::string SmallInitial(std::string_view text);
/// A Dutch "van Essen" is "Van Essen" without his first name.
std::string GreatInitial(std::string_view text);

/// The order of names in every list and table: by letters, whatever their case and accents; those decide between names
/// that are otherwise alike. The same on every device. Below 0 when `a` comes first.
int CompareNames(std::string_view a, std::string_view b);
inline bool NameComesBefore(std::string_view a, std::string_view b) { return CompareNames(a, b) < 0; }

/// None when the text is no whole number or too large for one. Blanks around it and a sign before it are fine.
template <class Integer = std::int32_t>
std::optional<Integer> ParseWhole(std::string_view text)
{
    constexpr std::string_view kBlanks = " \t\r\n";
    text.remove_prefix(std::min(text.find_first_not_of(kBlanks), text.size()));
    text = text.substr(0, text.find_last_not_of(kBlanks) + 1);
    if (text.starts_with('+') && !text.starts_with("+-"))
        text.remove_prefix(1);

    Integer number{};
    const char* end = text.data() + text.size();
    const auto [stopped, error] = std::from_chars(text.data(), end, number);
    if (error != std::errc() || stopped != end)
        return std::nullopt;
    return number;
}
}
