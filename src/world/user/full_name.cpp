#include "world/user/full_name.h"

#include "engine/text/text_util.h"

#include <algorithm>

bool HasSurnameFirst(const std::string& first, const std::string& last)
{
    constexpr std::size_t kLongest = 4;
    const auto isSign = [](char32_t letter) {
        return (letter >= U'\u3400' && letter < U'\uA000') || (letter >= U'\uAC00' && letter < U'\uD7A4') ||
               letter == U' ';
    };
    const std::u32string signs = engine::ToCharacters(last + first);
    return !first.empty() && !last.empty() && signs.size() <= kLongest && std::ranges::all_of(signs, isSign);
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
