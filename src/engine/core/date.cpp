#include "engine/core/date.h"

#include <charconv>
#include <ctime>
#include <fmt/core.h>

namespace engine
{
namespace
{
/// Takes texts apart from the front. Once something doesn't fit, nothing fits any more.
class Scanner
{
public:
    explicit Scanner(std::string_view text) : _rest(text) {}

    int Number(std::size_t fewestDigits, std::size_t mostDigits)
    {
        std::size_t digits = 0;
        while (digits < _rest.size() && digits < mostDigits && _rest[digits] >= '0' && _rest[digits] <= '9')
            ++digits;
        int number = 0;
        std::from_chars(_rest.data(), _rest.data() + digits, number);
        Drop(digits, digits >= fewestDigits);
        return number;
    }
    bool Take(std::string_view expected)
    {
        const bool fits = _rest.starts_with(expected);
        Drop(fits ? expected.size() : 0, true);
        return fits;
    }
    void Expect(std::string_view expected) { _fits = Take(expected) && _fits; }
    bool IsComplete() const { return _fits && _rest.empty(); }
    bool Fits() const { return _fits; }

private:
    void Drop(std::size_t count, bool fits)
    {
        _rest.remove_prefix(count);
        _fits = _fits && fits;
    }

    std::string_view _rest;
    bool _fits = true;
};

std::optional<Date> ScanDate(Scanner& scanner)
{
    const int month = scanner.Number(1, 2);
    scanner.Expect("/");
    const int day = scanner.Number(1, 2);
    scanner.Expect("/");
    const int year = scanner.Number(4, 4);
    const auto parts = std::chrono::year(year) / month / day;
    if (!scanner.Fits() || year < 1 || !parts.ok())
        return std::nullopt;
    return Date(year, month, day);
}
}

Date Date::Today() { return DateTime::Now().date; }
std::string Date::ToText() const { return fmt::format("{}/{}/{:04}", Month(), Day(), Year()); }

std::optional<Date> Date::Parse(std::string_view text)
{
    Scanner scanner(text);
    const auto date = ScanDate(scanner);
    return scanner.IsComplete() ? date : std::nullopt;
}

DateTime DateTime::Now() { return FromClock(std::chrono::system_clock::now()); }

DateTime DateTime::FromClock(std::chrono::system_clock::time_point moment)
{
    const std::time_t seconds = std::chrono::system_clock::to_time_t(moment);
    std::tm local{};
    localtime_r(&seconds, &local);
    return {Date(local.tm_year + 1900, local.tm_mon + 1, local.tm_mday),
            local.tm_hour * 3600 + local.tm_min * 60 + std::min(local.tm_sec, 59)};
}

std::string DateTime::ToText() const
{
    const int hour = secondOfDay / 3600;
    return fmt::format("{} {}:{:02}:{:02} {}", date.ToText(), hour % 12 == 0 ? 12 : hour % 12, secondOfDay / 60 % 60,
                       secondOfDay % 60, hour < 12 ? "AM" : "PM");
}

std::optional<DateTime> DateTime::Parse(std::string_view text)
{
    Scanner scanner(text);
    const auto date = ScanDate(scanner);
    scanner.Expect(" ");
    const int hour = scanner.Number(1, 2);
    scanner.Expect(":");
    const int minute = scanner.Number(2, 2);
    scanner.Expect(":");
    const int second = scanner.Number(2, 2);
    const bool afternoon = scanner.Take(" PM");
    if (!afternoon)
        scanner.Expect(" AM");
    if (!date || !scanner.IsComplete() || hour < 1 || hour > 12 || minute > 59 || second > 59)
        return std::nullopt;
    return DateTime{*date, (hour % 12 + (afternoon ? 12 : 0)) * 3600 + minute * 60 + second};
}
}
