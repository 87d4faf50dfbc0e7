#include "engine/core/date.h"

#include <gtest/gtest.h>

using engine::Date;
using engine::DateTime;

TEST(Date, CalendarArithmetic)
{
    const Date day(2026, 6, 23);
    EXPECT_EQ(day.DayNumber(), 46196);
    EXPECT_EQ(Date::FromDayNumber(46196), day);
    EXPECT_EQ(day.Weekday(), 2);
    EXPECT_EQ(day.DayOfYear(), 174);
    EXPECT_EQ(day.AddDays(192) - day, 192);
    EXPECT_EQ(day.AddDays(192), Date(2027, 1, 1));
    EXPECT_EQ(Date(2024, 2, 29).AddYears(1), Date(2025, 2, 28));
    EXPECT_EQ(Date(2026, 1, 31).AddMonths(-11), Date(2025, 2, 28));
    EXPECT_EQ(Date::DaysInMonth(2100, 2), 28);
    EXPECT_FALSE(Date().IsSet());
}

TEST(Date, TextsAreStrictAndReadBack)
{
    for (const Date date : {Date(), Date(2026, 6, 23), Date(2026, 12, 1), Date(9999, 12, 31)})
        EXPECT_EQ(Date::Parse(date.ToText()), date) << date.ToText();
    EXPECT_EQ(Date().ToText(), "1/1/0001");
    EXPECT_EQ(Date(2026, 6, 3).ToText(), "6/3/2026");

    for (const char* text : {"", "6/23", "23/6/2026", "6/31/2026", "2/29/2025", "0/1/2026", "6/23/26", "6/23/2026 ",
                             "6-23-2026", "6/23/0000", "-6/23/2026", "today"})
        EXPECT_EQ(Date::Parse(text), std::nullopt) << text;
}

TEST(Date, TextsWithTimeOfDay)
{
    const Date day(2026, 6, 23);
    const std::pair<int, const char*> times[] = {
        {0, "6/23/2026 12:00:00 AM"},
        {12 * 3600, "6/23/2026 12:00:00 PM"},
        {21 * 3600 + 5 * 60 + 9, "6/23/2026 9:05:09 PM"},
    };
    for (const auto& [second, text] : times)
    {
        EXPECT_EQ((DateTime{day, second}).ToText(), text);
        EXPECT_EQ(DateTime::Parse(text), (DateTime{day, second}));
    }
    for (const char* text : {"6/23/2026", "6/23/2026 13:00:00 PM", "6/23/2026 0:00:00 AM", "6/23/2026 9:60:00 PM",
                             "6/23/2026 9:05:00", "6/23/2026 9:05:00 PMs"})
        EXPECT_EQ(DateTime::Parse(text), std::nullopt) << text;
}
