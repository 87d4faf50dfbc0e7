#include "engine/text/icu.h"

#include <map>
#include <unicode/dtfmtsym.h>
#include <unicode/dtptngen.h>

namespace engine
{
namespace
{
/// The game's letters as ICU's: "ddd d MMM yyyy" is "EEE d MMM y". "D" and "d" are a whole date, long and short.
std::string InIcusLetters(std::string_view pattern)
{
    if (pattern == "D")
        return "d MMMM y";
    if (pattern == "d")
        return "dd/MM/y";
    std::string letters(pattern);
    for (const auto& [ours, theirs] : {std::pair("dddd", "EEEE"), {"ddd", "EEE"}, {"yyyy", "y"}})
        if (const std::size_t at = letters.find(ours); at != letters.npos)
            letters.replace(at, std::string_view(ours).size(), theirs);
    return letters;
}

/// The same parts of a date, in the order and with the signs of the language. British dates are written as the pattern
/// says.
std::string InOrderOf(std::string_view language, std::string_view pattern)
{
    std::string letters = pattern == "d" && language != "en-GB" ? "yMd" : InIcusLetters(pattern);
    if (language == "en-GB")
        return letters;
    UErrorCode status = U_ZERO_ERROR;
    const std::unique_ptr<icu::DateTimePatternGenerator> generator(
        icu::DateTimePatternGenerator::createInstance(LocaleOf(language), status));
    CheckIcu(status, "dates");
    std::erase_if(letters, [](char letter) { return !std::isalpha(static_cast<unsigned char>(letter)); });
    std::string best = FromIcu(generator->getBestPattern(ToIcu(letters), UDATPG_MATCH_ALL_FIELDS_LENGTH, status));
    CheckIcu(status, fmt::format("dates like \"{}\"", pattern));
    if (language == "ru" && best.find('y') != best.npos)
        best.resize(best.find('y') + 1); // "г." would be a full stop too many at the end of a sentence
    return best;
}

/// The first of a month, where it isn't a plain 1.
std::string_view FirstDay(std::string_view language)
{
    return language == "fr-FR" ? "1er" : language == "it-IT" || language == "pt" ? "1º" : "1";
}

/// A way to write dates in a language, which is prepared once.
class DateWriter
{
public:
    DateWriter(std::string_view language, std::string_view pattern)
        : _pattern(InOrderOf(language, pattern)), _firstDay(FirstDay(language)),
          _names(language == "en-GB" ? icu::Locale::getUS() : LocaleOf(language), _status) // "Sep", not "Sept"
    {
        CheckIcu(_status, "the names of months");
    }

    std::string Write(Date date) const
    {
        std::string text;
        for (std::string_view rest = _pattern; !rest.empty();)
        {
            const char letter = rest[0];
            const std::size_t quoted = letter == '\'' ? rest.find('\'', 1) : 0;
            const std::size_t count = quoted ? quoted + 1 : std::min(rest.find_first_not_of(letter), rest.size());
            text += quoted ? std::string(rest.substr(1, quoted - 1)) : Part(letter, static_cast<int>(count), date);
            rest.remove_prefix(count);
        }
        return text;
    }

private:
    using Names = icu::DateFormatSymbols;

    /// `count` times the same letter of a pattern.
    std::string Part(char letter, int count, Date date) const
    {
        const auto context = letter == 'c' || letter == 'L' ? Names::STANDALONE : Names::FORMAT;
        const auto width = count > 3 ? Names::WIDE : Names::ABBREVIATED;
        int size = 0;
        switch (letter)
        {
        case 'E':
        case 'c':
            return FromIcu(_names.getWeekdays(size, context, width)[date.Weekday() + 1]);
        case 'M':
        case 'L':
            return count > 2 ? FromIcu(_names.getMonths(size, context, width)[date.Month() - 1])
                             : fmt::format("{:0{}}", date.Month(), count);
        case 'd':
            return count == 1 && date.Day() == 1 ? std::string(_firstDay) : fmt::format("{:0{}}", date.Day(), count);
        case 'y':
            return count == 2 ? fmt::format("{:02}", date.Year() % 100) : fmt::format("{:04}", date.Year());
        default:
            return std::string(count, letter);
        }
    }

    UErrorCode _status = U_ZERO_ERROR;
    std::string _pattern;
    std::string_view _firstDay;
    Names _names;
};
}

std::string FormatDate(Date date, std::string_view pattern, std::string_view language)
{
    thread_local std::map<std::string, DateWriter> writers;
    const std::string key = fmt::format("{}{}", language, pattern);
    auto writer = writers.find(key);
    if (writer == writers.end())
        writer = writers.try_emplace(key, language, pattern).first;
    return writer->second.Write(date);
}
}
