#pragma once

#include <gtest/gtest.h>

#include <regex>
#include <string>

/// What is left over when names and numbers meet a sentence that wasn't made for them.
inline testing::AssertionResult IsWellWritten(const std::string& text)
{
    static const std::pair<const char*, std::regex> kSlips[] = {
        {"an empty place", std::regex(R"([{}]|\(\)|""|(^|[^0-9])-1\b)")},
        {"blanks or stops that stand together", std::regex(R"(  | [,.?!]|[,;:]\.|\.\.|,,|^ )")},
        {"one of several", std::regex(R"(\b1 (years|months|weeks|days|matches|players|points|more years)\b)")},
        {"a wrong article",
         std::regex(R"((^|\s)[Aa] (8|11|18|[AEIOaeio](?!ne|u))|(^|\s)[Aa]n ([02-79]|10|[b-df-gj-np-tv-z]))")},
        {"a word said twice", std::regex(R"(\b([Tt]he the|a a|of of|in in|to to|for for|at at|is is)\b)")},
    };
    if (text.empty())
        return testing::AssertionFailure() << "nothing is said";
    for (const auto& [slip, pattern] : kSlips)
        if (std::smatch found; std::regex_search(text, found, pattern))
            return testing::AssertionFailure() << slip << " \"" << found.str() << "\" in: " << text;
    return testing::AssertionSuccess();
}
