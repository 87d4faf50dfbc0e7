#include "engine/text/format.h"

#include "engine/text/message.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <fmt/core.h>

namespace engine
{
namespace
{
struct NumberMarks
{
    std::string_view language, group, point;
    std::string_view percent; // # stands for the number
};
constexpr NumberMarks kNumberMarks[] = {
    {"en-GB", ",", ".", "#%"},
    {"en-US", ",", ".", "#%"},
    {"fr-FR", "\u202F", ",", "#\u00A0%"},
    {"de-DE", ".", ",", "#\u00A0%"},
    {"it-IT", ".", ",", "#%"},
    {"es", ".", ",", "#\u00A0%"},
    {"pt", ".", ",", "#%"},
    {"nl", ".", ",", "#%"},
    {"tr", ".", ",", "%#"},
    {"ru", "\u00A0", ",", "#\u00A0%"},
    {"zh-CN", ",", ".", "#%"},
    {"ko", ",", ".", "#%"},
};

const NumberMarks& MarksOf(std::string_view language)
{
    const auto marks = std::ranges::find(kNumberMarks, language, &NumberMarks::language);
    if (marks == std::end(kNumberMarks))
        throw FormatError(fmt::format("No way to write numbers is known for the language {}", language));
    return *marks;
}

/// A number in decimal digits, rounded the way a reader rounds what he sees: 0.15 to 0.2.
struct Decimal
{
    bool negative = false;
    std::string digits; // without zeros in front
    int whole = 0;      // how many of the digits stand before the point; negative for 0.001

    explicit Decimal(std::int64_t value) : Decimal(fmt::format("{}", value))
    {
        whole = static_cast<int>(digits.size());
    }

    /// The fewest digits that tell the number from its neighbours: a single-precision 0.1 is 0.1.
    template <class Real>
    requires std::is_floating_point_v<Real>
    explicit Decimal(Real value) : Decimal(Shortest(value)) {}

    void RoundTo(int decimals)
    {
        const int kept = whole + decimals;
        if (kept >= static_cast<int>(digits.size()))
            return;
        const bool up = kept >= 0 && digits[kept] >= '5';
        digits.resize(std::max(kept, 0));
        if (!up)
            return;
        while (!digits.empty() && digits.back() == '9')
            digits.pop_back();
        if (!digits.empty())
            ++digits.back();
        else
            digits = "1", ++whole;
    }
    std::string Whole() const
    {
        std::string text = digits.substr(0, std::max(whole, 0));
        text.resize(std::max(whole, 0), '0');
        return text;
    }
    std::string Fraction() const
    {
        if (digits.empty())
            return {};
        return whole < 0 ? std::string(-whole, '0') + digits
                         : digits.substr(std::min<std::size_t>(whole, digits.size()));
    }

private:
    template <class Real>
    static std::string Shortest(Real value)
    {
        char text[32];
        return std::string(text, std::to_chars(text, std::end(text), value, std::chars_format::scientific).ptr);
    }
    /// Reads "-1.25e+02" or "-125".
    explicit Decimal(const std::string& text)
    {
        const std::size_t exponent = std::min(text.find('e'), text.size());
        for (const char letter : std::string_view(text).substr(0, exponent))
            if (letter >= '0' && letter <= '9')
                digits += letter;
        negative = text.starts_with('-');
        whole = exponent < text.size() ? std::stoi(text.substr(exponent + 1)) + 1 : 0;
        if (digits.find_first_not_of('0') == std::string::npos)
            digits.clear(), whole = 0;
    }
};

/// What a pattern asks for.
struct NumberShape
{
    std::size_t leastWhole = 1;
    std::size_t leastDecimals = 0;
    int mostDecimals = 0;
    bool grouped = false;
    bool percent = false;
    std::string_view before = {}, after = {};
};

/// "0.##", "#,#", "00" and the like, with free text around them.
NumberShape ReadPicture(std::string_view pattern)
{
    const std::size_t from = pattern.find_first_of("0#");
    if (from == std::string_view::npos)
        throw FormatError(fmt::format("\"{}\" says nothing about how to write a number", pattern));
    const std::size_t to = pattern.find_last_of("0#") + 1;
    const std::string_view places = pattern.substr(from, to - from);
    const std::string_view whole = places.substr(0, places.find('.'));
    const std::string_view decimals = places.substr(std::min(whole.size() + 1, places.size()));

    NumberShape shape;
    shape.before = pattern.substr(0, from);
    shape.after = pattern.substr(to);
    shape.leastWhole = std::ranges::count(whole, '0');
    shape.leastDecimals = std::ranges::count(decimals, '0');
    shape.mostDecimals = static_cast<int>(decimals.size());
    shape.grouped = whole.find(',') != std::string_view::npos;
    return shape;
}

/// A letter and a number of digits: "N0", "F2", "D2", "P0".
NumberShape ReadLetter(std::string_view pattern)
{
    std::size_t digits = 0;
    const std::string_view count = pattern.substr(1);
    if (count.size() > 2 || std::from_chars(count.data(), count.data() + count.size(), digits).ptr != pattern.end())
        throw FormatError(fmt::format("\"{}\" is no way to write a number", pattern));
    if (count.empty())
        digits = 2;

    NumberShape shape;
    shape.leastDecimals = digits;
    switch (pattern[0] & ~0x20)
    {
    case 'F':
        break;
    case 'N':
        shape.grouped = true;
        break;
    case 'P':
        shape.percent = true;
        break;
    case 'D':
        shape.leastDecimals = 0;
        shape.leastWhole = count.empty() ? 1 : digits;
        break;
    default:
        throw FormatError(fmt::format("\"{}\" is no way to write a number", pattern));
    }
    shape.mostDecimals = static_cast<int>(shape.leastDecimals);
    return shape;
}

NumberShape ReadPattern(std::string_view pattern)
{
    if (pattern.empty())
        return {.mostDecimals = 99};
    const bool letter = std::isalpha(static_cast<unsigned char>(pattern[0])) && pattern.find('#') == pattern.npos &&
                        pattern.find('.') == pattern.npos;
    return letter ? ReadLetter(pattern) : ReadPicture(pattern);
}

std::string Write(Decimal number, std::string_view pattern, std::string_view language)
{
    const NumberMarks& marks = MarksOf(language);
    const NumberShape shape = ReadPattern(pattern);
    if (shape.percent && !number.digits.empty())
        number.whole += 2;
    number.RoundTo(shape.mostDecimals);

    std::string whole = number.Whole();
    whole.insert(0, shape.leastWhole - std::min(shape.leastWhole, whole.size()), '0');
    if (shape.grouped)
        for (int at = static_cast<int>(whole.size()) - 3; at > 0; at -= 3)
            whole.insert(at, marks.group);

    std::string fraction = number.Fraction();
    while (!fraction.empty() && fraction.back() == '0')
        fraction.pop_back();
    fraction.resize(std::max(fraction.size(), shape.leastDecimals), '0');

    const std::string_view sign = number.negative && !number.digits.empty() ? "-" : "";
    std::string text = fmt::format("{}{}{}{}{}{}", sign, shape.before, whole, fraction.empty() ? "" : marks.point,
                                   fraction, shape.after);
    return shape.percent ? std::string(marks.percent).replace(marks.percent.find('#'), 1, text) : text;
}
}

std::string FormatValue::ToText(std::string_view pattern, std::string_view language) const
{
    if (const auto* text = std::get_if<std::string>(&_value))
        return *text;
    if (const auto* date = std::get_if<Date>(&_value))
        return FormatDate(*date, pattern.empty() ? "d" : pattern, language);
    if (const auto* whole = std::get_if<std::int64_t>(&_value))
        return Write(Decimal(*whole), pattern, language);

    const double real = std::get<double>(_value);
    if (!std::isfinite(real))
        return "-"; // a share of nothing
    return Write(_single ? Decimal(static_cast<float>(real)) : Decimal(real), pattern, language);
}

std::optional<double> FormatValue::Count() const
{
    if (const auto* whole = std::get_if<std::int64_t>(&_value))
        return static_cast<double>(*whole);
    if (const auto* real = std::get_if<double>(&_value))
        return *real;
    const auto* text = std::get_if<std::string>(&_value);
    if (!text || text->empty() || !std::isdigit(static_cast<unsigned char>(text->front())))
        return std::nullopt;

    const NumberMarks& marks = MarksOf(Terms::Language());
    std::string plain;
    for (std::string_view rest = *text; !rest.empty();)
    {
        const bool isGroup = rest.starts_with(marks.group), isPoint = rest.starts_with(marks.point);
        if (!isGroup)
            plain += isPoint ? '.' : rest[0];
        rest.remove_prefix(isGroup ? marks.group.size() : isPoint ? marks.point.size() : 1);
    }
    double count = 0;
    const char* end = plain.data() + plain.size();
    return std::from_chars(plain.data(), end, count).ptr == end ? std::optional(count) : std::nullopt;
}

std::string FormatText(std::string_view format, std::span<const FormatValue> values)
{
    if (format.find_first_of("{}'") == format.npos)
        return std::string(format);
    return Message::Of(format).With(values, Terms::IsReaderWoman());
}
}
