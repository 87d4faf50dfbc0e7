/*
 * Joins first and last names for display by the script they are written in. HasSurnameFirst
 * settles the order for FullName, which also picks the separator; FormalName shortens the first
 * name to an initial, but leaves Chinese and Korean names to FullName.
 */
#include "world/user/full_name.h"

#include "engine/text/text_util.h"

#include <algorithm>

static bool IsHangul(char32_t letter) { return letter >= U'\uAC00' && letter < U'\uD7A4'; }
static bool IsChinese(char32_t letter) { return letter >= U'\u3400' && letter < U'\uA000'; }

bool HasSurnameFirst(const std::string& first, const std::string& last)
{
    constexpr std::size_t kLongest = 4;
    const auto isSign = [](char32_t letter) { return IsChinese(letter) || IsHangul(letter) || letter == U' '; };
    // Counted in characters, not bytes; a space counts towards the four.
    const std::u32string signs = engine::ToCharacters(last + first);
    return !first.empty() && !last.empty() && signs.size() <= kLongest && std::ranges::all_of(signs, isSign);
}

std::string FullName(const std::string& first, const std::string& last)
{
    if (HasSurnameFirst(first, last))
        return last + first;
    // Chinese names too long for surname first, as transliterated foreign ones are, get a dot
    // between the parts.
    const bool isChinese = IsChinese(engine::LastLetter(first)) && IsChinese(engine::FirstLetter(last));
    return first + (isChinese ? "·" : " ") + last;
}

std::string FormalName(const std::string& first, const std::string& last)
{
    const char32_t initial = engine::FirstLetter(first);
    if (IsChinese(initial) || IsHangul(initial))
        return FullName(first, last);
    return first.empty() ? last : engine::FirstCharacter(first) + "." + last;
}
