#include "engine/text/format.h"

#include "engine/text/icu.h"
#include "engine/text/message.h"

#include <charconv>
#include <cmath>
#include <map>
#include <unicode/decimfmt.h>
#include <unicode/numberformatter.h>

namespace engine
{
namespace
{
using icu::number::LocalizedNumberFormatter;

/// Rounds as a reader rounds what he sees, 0.15 to 0.2, and writes no "-0".
LocalizedNumberFormatter MakeWriter(std::string_view picture, std::string_view language)
{
    UErrorCode status = U_ZERO_ERROR;
    const icu::DecimalFormat format(ToIcu(picture), icu::DecimalFormatSymbols(LocaleOf(language), status), status);
    CheckIcu(status, fmt::format("numbers like \"{}\"", picture));
    const LocalizedNumberFormatter* writer = format.toNumberFormatter(status);
    CheckIcu(status, "numbers");
    return writer->roundingMode(UNUM_ROUND_HALFUP).sign(UNUM_SIGN_NEGATIVE);
}

template <class Number>
std::string Write(Number value, std::string_view pattern, std::string_view language)
{
    char digits[32]; // the fewest that tell the number from its neighbours: a single-precision 0.1 is 0.1
    const char* end = std::to_chars(digits, std::end(digits), value).ptr;
    if (std::is_integral_v<Number> && pattern.empty())
        return std::string(digits, end - digits);

    thread_local std::map<std::string, LocalizedNumberFormatter> writers;
    const std::string key = fmt::format("{}{}", language, pattern);
    auto writer = writers.find(key);
    if (writer == writers.end())
        writer = writers.emplace(key, MakeWriter(pattern.empty() ? "0.##########" : pattern, language)).first;
    UErrorCode status = U_ZERO_ERROR;
    const std::string text =
        FromIcu(writer->second.formatDecimal({digits, static_cast<int>(end - digits)}, status).toTempString(status));
    CheckIcu(status, "a number");
    return text;
}

/// "1,234" in the language of the day.
std::optional<double> ReadNumber(const std::string& text)
{
    std::int64_t count = 0;
    const char* end = text.data() + text.size();
    if (std::from_chars(text.data(), end, count).ptr == end)
        return static_cast<double>(count);

    UErrorCode status = U_ZERO_ERROR;
    const std::unique_ptr<icu::NumberFormat> reader(
        icu::NumberFormat::createInstance(LocaleOf(Terms::Language()), status));
    CheckIcu(status, "numbers");
    icu::Formattable value;
    icu::ParsePosition stopped;
    const icu::UnicodeString whole = ToIcu(text);
    reader->parse(whole, value, stopped);
    return stopped.getIndex() == whole.length() ? std::optional(value.getDouble(status)) : std::nullopt;
}
}

std::string FormatValue::ToText(std::string_view pattern, std::string_view language) const
{
    if (const auto* text = std::get_if<std::string>(&_value))
        return *text;
    if (const auto* date = std::get_if<Date>(&_value))
        return FormatDate(*date, pattern.empty() ? "d" : pattern, language);
    if (const auto* whole = std::get_if<std::int64_t>(&_value))
        return Write(*whole, pattern, language);

    const double real = std::get<double>(_value);
    if (!std::isfinite(real))
        return "-"; // a share of nothing
    return _single ? Write(static_cast<float>(real), pattern, language) : Write(real, pattern, language);
}

std::optional<double> FormatValue::Count() const
{
    if (const auto* whole = std::get_if<std::int64_t>(&_value))
        return static_cast<double>(*whole);
    if (const auto* real = std::get_if<double>(&_value))
        return *real;
    const auto* text = std::get_if<std::string>(&_value);
    const bool isNumber = text && !text->empty() && std::isdigit(static_cast<unsigned char>(text->front()));
    return isNumber ? ReadNumber(*text) : std::nullopt;
}

std::string PerCent(const FormatValue& number, std::string_view pattern)
{
    thread_local std::map<std::string, std::string, std::less<>> frames; // a language's "1 %"
    std::string& frame = frames[Terms::Language()];
    if (frame.empty())
    {
        UErrorCode status = U_ZERO_ERROR;
        const auto writer = icu::number::NumberFormatter::withLocale(LocaleOf(Terms::Language()));
        frame = FromIcu(writer.unit(icu::NoUnit::percent()).formatInt(1, status).toString(status));
        CheckIcu(status, "per cent");
    }
    return std::string(frame).replace(frame.find('1'), 1, number.ToText(pattern));
}

std::string FormatText(std::string_view format, std::span<const FormatValue> values)
{
    if (format.find_first_of("{}'") == format.npos)
        return std::string(format);
    return Message::Of(format).With(values, Terms::IsReaderWoman());
}
}
