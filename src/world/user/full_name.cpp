#include "world/user/full_name.h"

#include "engine/text/text_util.h"

#include <algorithm>

/// Whether the name is in Chinese characters or in Hangul.
static bool HasSurnameFirst(const std::string& first, const std::string& last)
{
    const auto isSyllable = [](char32_t letter) {
        return (letter >= U'\u4E00' && letter < U'\uA000') || (letter >= U'\uAC00' && letter < U'\uD7A4');
    };
    return !first.empty() && !last.empty() && std::ranges::all_of(engine::ToCharacters(last + first), isSyllable);
}

std::string FullName(const std::string& first, const std::string& last)
{
    return HasSurnameFirst(first, last) ? last + first : first + " " + last;
}

std::string FormalName(const std::string& first, const std::string& last)
{
    if (first.empty() || HasSurnameFirst(first, last))
        return last + first;
    return engine::FirstCharacter(first) + "." + last;
}
