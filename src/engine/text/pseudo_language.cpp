#include "engine/text/pseudo_language.h"

#include "engine/text/icu.h"

#include <map>
#include <unicode/messagepattern.h>

namespace engine
{
namespace
{
struct Case
{
    std::string_view form, ending;
};
// The first place of a text stands in the nominative, the next three in these, and so on.
constexpr Case kCases[] = {{"gen", "en"}, {"dat", "um"}, {"loc", "is"}};
// How it writes money.
const std::map<std::string, std::string, std::less<>> kSums = {
    {"Sum@full", "{0} {1}"}, {"Thousands@short", "{0} Thd. {1}"}, {"Millions@short", "{0} Mio. {1}"}};

/// Whatever a plural says for "other" serves for "few" and "many" too.
icu::UnicodeString WithMorePlurals(icu::UnicodeString text, const icu::MessagePattern& pattern)
{
    for (int i = pattern.countParts(); i-- > 0;)
    {
        if (pattern.getPartType(i) != UMSGPAT_PART_TYPE_ARG_SELECTOR ||
            !pattern.partSubstringMatches(pattern.getPart(i), u"other"))
            continue;
        int start = i; // of the whole place
        while (pattern.getLimitPartIndex(start) < i || pattern.getPartType(start) != UMSGPAT_PART_TYPE_ARG_START)
            --start;
        const int from = pattern.getPart(i + 1).getIndex();
        const int to = pattern.getPart(pattern.getLimitPartIndex(i + 1)).getLimit();
        const icu::UnicodeString words(pattern.getPatternString(), from, to - from);
        if (pattern.getPart(start).getArgType() == UMSGPAT_ARG_TYPE_PLURAL)
            text.insert(pattern.getPart(i).getIndex(), u" few " + words + u" many " + words + u" ");
    }
    return text;
}

bool IsBeforeWords(UMessagePatternPartType part)
{
    return part == UMSGPAT_PART_TYPE_MSG_START || part == UMSGPAT_PART_TYPE_SKIP_SYNTAX ||
           part == UMSGPAT_PART_TYPE_REPLACE_NUMBER || part == UMSGPAT_PART_TYPE_ARG_LIMIT;
}

/// Where small vowels stand among the words, and how many letters there are. Colour marks stay as they are.
std::vector<int> VowelsIn(const icu::UnicodeString& text, const icu::MessagePattern& pattern, int& letters)
{
    std::vector<int> vowels;
    for (int i = 0; i + 1 < pattern.countParts(); ++i)
    {
        const int end = IsBeforeWords(pattern.getPartType(i)) ? pattern.getPart(i + 1).getIndex() : 0;
        for (int at = pattern.getPart(i).getLimit(); at < end; ++at)
            if (text[at] == u'<')
                at = std::min(static_cast<unsigned>(text.indexOf(u'>', at)), static_cast<unsigned>(end));
            else if (++letters; std::u16string_view(u"aeiouy").find(text[at]) != std::u16string_view::npos)
                vowels.push_back(at);
    }
    return vowels;
}
}

std::string PseudoLanguage::Translate(std::string_view english)
{
    UErrorCode status = U_ZERO_ERROR;
    icu::MessagePattern pattern(ToIcu(english), nullptr, status);
    if (U_FAILURE(status))
        return std::string(english);
    icu::UnicodeString text = WithMorePlurals(pattern.getPatternString(), pattern);
    pattern.parse(text, nullptr, status);

    std::map<int, icu::UnicodeString> additions;
    int letters = 0;
    const std::vector<int> vowels = VowelsIn(text, pattern, letters);
    const std::size_t more = (letters * 4 + 5) / 10;
    for (std::size_t i = 0; i < vowels.size(); ++i)
        for (std::size_t count = more * (i + 1) / vowels.size() - more * i / vowels.size(); count > 0; --count)
            additions[vowels[i]] += text[vowels[i]];
    for (int i = 0; i + 1 < pattern.countParts(); ++i)
        if (const auto& place = pattern.getPart(i + 1); pattern.getPart(i).getArgType() == UMSGPAT_ARG_TYPE_NONE &&
                                                        place.getType() == UMSGPAT_PART_TYPE_ARG_NUMBER &&
                                                        place.getValue() % 4 != 0)
            additions[place.getIndex()] = ToIcu(kCases[place.getValue() % 4 - 1].form) + u"_";
    for (auto addition = additions.rbegin(); addition != additions.rend(); ++addition)
        text.insert(addition->first, addition->second);
    return FromIcu(text);
}

const std::string* PseudoLanguage::FormOf(std::string_view name, std::string_view form)
{
    if (const auto sum = kSums.find(fmt::format("{}@{}", name, form)); sum != kSums.end())
        return &sum->second;
    const auto* found = std::ranges::find(kCases, form, &Case::form);
    if (found == std::end(kCases) || name.empty() || !std::isalpha(static_cast<unsigned char>(name.back())))
        return nullptr;
    static std::map<std::string, std::string> known;
    const std::string text = fmt::format("{}{}", name, found->ending);
    return &known.try_emplace(text, text).first->second;
}
}
