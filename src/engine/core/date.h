#pragma once

#include <chrono>
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine
{
/// A calendar day. The unset date is 1/1/0001.
class Date
{
public:
    constexpr Date() = default;
    constexpr Date(int year, int month, int day)
        : _days(std::chrono::year(year) / std::chrono::month(static_cast<unsigned>(month)) /
                std::chrono::day(static_cast<unsigned>(day)))
    {
    }

    /// Today on this device.
    static Date Today();

    /// Days since 30 December 1899, the form that record files keep: 23 June 2026 is 46196.
    static constexpr Date FromDayNumber(int days) { return Date(kDayZero + std::chrono::days(days)); }
    constexpr int DayNumber() const { return static_cast<int>((_days - kDayZero).count()); }

    /// "6/23/2026", whatever the device's own habits are.
    std::string ToText() const;
    /// Reads what ToText writes; none when it is no date.
    static std::optional<Date> Parse(std::string_view text);

    constexpr int Year() const { return static_cast<int>(Parts().year()); }
    constexpr int Month() const { return static_cast<int>(static_cast<unsigned>(Parts().month())); }
    constexpr int Day() const { return static_cast<int>(static_cast<unsigned>(Parts().day())); }
    constexpr int DayOfYear() const { return *this - Date(Year(), 1, 1) + 1; }
    /// 0 is Sunday.
    constexpr int Weekday() const { return static_cast<int>(std::chrono::weekday(_days).c_encoding()); }
    static constexpr int DaysInMonth(int year, int month)
    {
        return month == 12 ? 31 : Date(year, month + 1, 1) - Date(year, month, 1);
    }

    constexpr Date AddDays(int days) const { return Date(_days + std::chrono::days(days)); }
    /// 29 February becomes the 28th in a year without it.
    constexpr Date AddYears(int years) const { return OnOrBefore(Year() + years, Month()); }
    constexpr Date AddMonths(int months) const
    {
        const int month = Year() * 12 + Month() - 1 + months;
        return OnOrBefore(month / 12, month % 12 + 1);
    }

    constexpr bool IsSet() const { return *this != Date(); }
    constexpr auto operator<=>(const Date&) const = default;
    friend constexpr int operator-(Date later, Date earlier)
    {
        return static_cast<int>((later._days - earlier._days).count());
    }

private:
    using Days = std::chrono::sys_days;
    static constexpr Days kDayZero = std::chrono::year(1899) / 12 / 30;

    constexpr explicit Date(Days days) : _days(days) {}
    constexpr std::chrono::year_month_day Parts() const { return _days; }
    constexpr Date OnOrBefore(int year, int month) const
    {
        const int last = DaysInMonth(year, month);
        return Date(year, month, Day() < last ? Day() : last);
    }

    Days _days = std::chrono::year(1) / 1 / 1;
};

/// A moment on the device's clock, to the second.
struct DateTime
{
    Date date;
    int secondOfDay = 0;

    static DateTime Now();
    static DateTime FromClock(std::chrono::system_clock::time_point moment);
    /// "6/23/2026 9:05:00 PM"
    std::string ToText() const;
    static std::optional<DateTime> Parse(std::string_view text);
    constexpr auto operator<=>(const DateTime&) const = default;
};
}
