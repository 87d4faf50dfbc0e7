#include "engine/text/format.h"

#include <gtest/gtest.h>
#include <limits>

using engine::Date;
using engine::FormatDate;
using engine::FormatError;
using engine::FormatText;
using engine::FormatValue;

TEST(Format, NumbersReadAsTheirPatternAndLanguageSay)
{
    const struct
    {
        FormatValue value;
        const char* pattern;
        const char* language;
        const char* text;
    } cases[] = {
        {1234567, "N0", "en-GB", "1,234,567"},
        {1234567, "n0", "de-DE", "1.234.567"},
        {-1234.5, "N1", "ru", "-1\u00A0234,5"},
        {0.15f, "F1", "en-GB", "0.2"},
        {0.999f, "F2", "en-GB", "1.00"},
        {9.96f, "F1", "en-GB", "10.0"},
        {0.04f, "F1", "en-GB", "0.0"},
        {-0.04f, "F1", "en-GB", "0.0"},
        {3, "F2", "fr-FR", "3,00"},
        {1.5f, "0.00", "en-GB", "1.50"},
        {1.5f, "0.##", "en-GB", "1.5"},
        {100, "0.##", "en-GB", "100"},
        {7, "00", "en-GB", "07"},
        {7, "D2", "en-GB", "07"},
        {-7, "D2", "en-GB", "-07"},
        {0.256f, "P0", "en-GB", "26%"},
        {0.256f, "P0", "tr", "%26"},
        {999, "#,#", "en-GB", "999"},
        {1000, "#,#", "en-GB", "1,000"},
        {0, "#,#", "en-GB", ""},
        {4.0f, "", "en-GB", "4"},
        {0.1f, "", "en-GB", "0.1"},
        {1.5, "", "it-IT", "1,5"},
        {0.00001f, "", "en-GB", "0.00001"},
        {std::numeric_limits<std::int64_t>::min(), "", "en-GB", "-9223372036854775808"},
        {std::numeric_limits<float>::quiet_NaN(), "F1", "en-GB", "-"},
        {'W', "", "en-GB", "W"},
    };
    for (const auto& c : cases)
        EXPECT_EQ(c.value.ToText(c.pattern, c.language), c.text) << c.pattern << " " << c.language;
    for (const std::string_view language : engine::Terms::Languages())
        EXPECT_EQ(FormatValue(12).ToText("", language), "12") << language;
}

TEST(Format, ValuesTakeTheirPlacesInAText)
{
    EXPECT_EQ(FormatText("{1} beat {0} in {2}", "Ajax", std::string("PSV"), 2026), "PSV beat Ajax in 2026");
    EXPECT_EQ(FormatText("{0, number, 0.##} a game, {1, number, integer} fans", 1.25f, 12345),
              "1.25 a game, 12,345 fans");
    EXPECT_EQ(FormatText("no places", 1), "no places");
}

TEST(Format, DatesReadAsPeopleOfTheLanguageWriteThem)
{
    const Date date(2026, 6, 3); // a Wednesday
    const struct
    {
        const char* language;
        const char* pattern;
        const char* text;
    } cases[] = {
        {"en-GB", "D", "3 June 2026"},
        {"en-GB", "d", "03/06/2026"},
        {"en-US", "D", "June 3, 2026"},
        {"en-US", "d", "6/3/2026"},
        {"en-GB", "ddd dd", "Wed 03"},
        {"en-GB", "dd/M", "03/6"},
        {"de-DE", "D", "3. Juni 2026"},
        {"de-DE", "dddd", "Mittwoch"},
        {"fr-FR", "MMMM", "juin"},
        {"it-IT", "D", "3 giugno 2026"},
        {"es", "D", "3 de junio de 2026"},
        {"pt", "MMMM yyyy", "junho de 2026"},
        {"nl", "d", "03-06-2026"},
        {"tr", "D", "3 Haziran 2026"},
        {"ru", "D", "3 июня 2026 г."},
        {"ru", "MMMM", "июнь"},
        {"ru", "ddd dd", "ср 03"},
        {"zh-CN", "D", "2026年6月3日"},
        {"zh-CN", "MMMM yyyy", "2026年6月"},
        {"ko", "D", "2026년 6월 3일"},
        {"en-GB", "ddd d MMM yyyy", "Wed 3 Jun 2026"},
    };
    for (const auto& c : cases)
        EXPECT_EQ(FormatDate(date, c.pattern, c.language), c.text) << c.language;
    EXPECT_EQ(FormatDate(Date(), "d", "en-GB"), "01/01/0001");
    EXPECT_THROW(FormatDate(date, "D", "xx"), FormatError);

    for (const std::string_view language : engine::Terms::Languages())
        for (int month = 1; month <= 12; ++month)
            for (const char* pattern : {"MMMM", "MMM", "dddd", "ddd"})
                EXPECT_FALSE(FormatDate(Date(2026, month, month), pattern, language).empty()) << language;
}
