#pragma once

#include "engine/core/date.h"
#include "engine/text/terms.h"

#include <cstdint>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

namespace engine
{
/// One value that a text may show.
class FormatValue
{
public:
    template <class T>
    requires std::is_arithmetic_v<T> || std::is_enum_v<T> FormatValue(T value)
    {
        if constexpr (std::is_same_v<T, char>)
            _value = std::string(1, value);
        else if constexpr (std::is_floating_point_v<T>)
            _value = static_cast<double>(value), _single = std::is_same_v<T, float>;
        else
            _value = static_cast<std::int64_t>(value);
    }
    FormatValue(std::string value) : _value(std::move(value)) {}
    FormatValue(std::string_view value) : _value(std::string(value)) {}
    FormatValue(const char* value) : _value(std::string(value)) {}
    FormatValue(Date value) : _value(value) {}

    /// "#,##0", "0.00", "0.##", "00", a date pattern, or nothing for the shortest form. Numbers have the language's own
    /// marks; money has a header of its own.
    std::string ToText(std::string_view pattern = {}, std::string_view language = Terms::Language()) const;
    /// The number that it shows, also when it comes as a text: "3", "1,234".
    std::optional<double> Count() const;

private:
    std::variant<std::int64_t, double, std::string, Date> _value;
    bool _single = false;
};

struct FormatError : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

/// "50%" as people of the language write it.
std::string PerCent(const FormatValue& number, std::string_view pattern = "0");

/// Puts values into the places of a text: {0}, {1, number, 0.0} or {2, plural, …}; docs/languages.md has them all.
/// Throws FormatError for a malformed text or a missing value.
std::string FormatText(std::string_view format, std::span<const FormatValue> values);

template <class... Values>
std::string FormatText(std::string_view format, const Values&... values)
{
    const FormatValue list[] = {FormatValue(values)..., FormatValue(0)};
    return FormatText(format, std::span(list, sizeof...(values)));
}

/// A date as people of that language write it: "D" long, "d" short, or its parts in British order, such as "ddd d MMM".
/// Throws for an unknown language.
std::string FormatDate(Date date, std::string_view pattern, std::string_view language);
}
