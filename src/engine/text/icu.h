#pragma once

#include "engine/text/format.h"

#include <algorithm>
#include <fmt/core.h>
#include <string>
#include <string_view>
#include <unicode/locid.h>
#include <unicode/unistr.h>

/// Between the game's texts and ICU's.
namespace engine
{
inline std::string FromIcu(const icu::UnicodeString& text)
{
    std::string bytes;
    return text.toUTF8String(bytes);
}

inline icu::UnicodeString ToIcu(std::string_view text)
{
    return icu::UnicodeString::fromUTF8({text.data(), static_cast<int>(text.size())});
}

inline void CheckIcu(UErrorCode status, std::string_view what)
{
    if (U_FAILURE(status))
        throw FormatError(fmt::format("ICU can't write {}: {}", what, u_errorName(status)));
}

inline icu::Locale LocaleOf(std::string_view language)
{
    if (std::ranges::find(Terms::Languages(), language) == Terms::Languages().end())
        throw FormatError(fmt::format("The game doesn't speak \"{}\"", language));
    return icu::Locale(std::string(language).c_str());
}
}
