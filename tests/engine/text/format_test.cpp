#include "engine/text/format.h"

#include <gtest/gtest.h>
#include <limits>

using engine::Date;
using engine::FormatDate;
using engine::FormatError;
using engine::FormatText;
using engine::FormatValue;
using engine::Terms;

TEST(Format, NumbersReadAsTheirPatternAndLanguageSay)
{
    const struct
    {
        FormatValue value;
        const char* pattern;
        const char* language;
        const char* text;
    } cases[] = {
        {1234567, "#,##0", "en-GB", "1,234,567"},
        {1234567, "#,##0", "de-DE", "1.234.567"},
        {-1234.5, "#,##0.0", "ru", "-1\u00A0234,5"},
        {0.15f, "0.0", "en-GB", "0.2"},
        {0.999f, "0.00", "en-GB", "1.00"},
        {-0.04f, "0.0", "en-GB", "0.0"},
        {3, "0.00", "fr-FR", "3,00"},
        {1.5f, "0.##", "en-GB", "1.5"},
        {100, "0.##", "en-GB", "100"},
        {-7, "00", "en-GB", "-07"},
        {4.0f, "", "en-GB", "4"},
        {0.1f, "", "en-GB", "0.1"},
        {1.5, "", "it-IT", "1,5"},
        {0.00001f, "", "en-GB", "0.00001"},
        {2026, "", "de-DE", "2026"},
        {std::numeric_limits<std::int64_t>::min(), "", "en-GB", "-9223372036854775808"},
        {std::numeric_limits<float>::quiet_NaN(), "0.0", "en-GB", "-"},
        {'W', "", "en-GB", "W"},
    };
    for (const auto& c : cases)
        EXPECT_EQ(c.value.ToText(c.pattern, c.language), c.text) << c.pattern << " " << c.language;
    for (const std::string_view language : Terms::Languages())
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
        {"en-GB", "ddd dd", "Wed 03"},
        {"en-GB", "ddd d MMM yyyy", "Wed 3 Jun 2026"},
        {"en-US", "D", "June 3, 2026"},
        {"en-US", "d", "6/3/2026"},
        {"en-US", "ddd d MMM", "Wed, Jun 3"},
        {"de-DE", "dddd d MMMM", "Mittwoch, 3. Juni"},
        {"fr-FR", "MMMM", "juin"},
        {"it-IT", "d MMMM", "3 giugno"},
        {"es", "d MMMM", "3 de junio"},
        {"pt", "MMMM yyyy", "junho de 2026"},
        {"nl", "d", "3-6-2026"},
        {"tr", "dddd d MMMM", "3 Haziran Çarşamba"},
        {"ru", "D", "3 июня 2026"},
        {"ru", "MMMM", "июнь"},
        {"zh-CN", "D", "2026年6月3日"},
        {"zh-CN", "ddd d MMM", "6月3日周三"},
        {"ko", "d MMM yyyy", "2026년 6월 3일"},
        {"ko", "dddd d MMMM", "6월 3일 수요일"},
    };
    for (const auto& c : cases)
        EXPECT_EQ(FormatDate(date, c.pattern, c.language), c.text) << c.language;
    EXPECT_EQ(FormatDate(Date(2026, 8, 1), "d MMMM", "fr-FR"), "1er août");
    EXPECT_EQ(FormatDate(Date(2026, 8, 1), "d MMMM", "it-IT"), "1º agosto");
    EXPECT_EQ(FormatDate(Date(), "d", "en-GB"), "01/01/0001");
    EXPECT_THROW(FormatDate(date, "D", "xx"), FormatError);

    for (const std::string_view language : Terms::Languages())
        for (int month = 1; month <= 12; ++month)
            for (const char* pattern : {"MMMM", "MMM", "dddd", "ddd"})
                EXPECT_FALSE(FormatDate(Date(2026, month, month), pattern, language).empty()) << language;
}

TEST(Format, ListsAndSharesAreWrittenAsInTheLanguage)
{
    const std::string names[] = {"Abbott", "Moss", "Iriarte"};
    const struct
    {
        const char* language;
        const char* list;
        const char* row;
        const char* share;
        const char* sentences;
    } cases[] = {
        {"en-GB", "Abbott, Moss and Iriarte", "Abbott, Moss, Iriarte", "12.5%", "Gut. Gut."},
        {"de-DE", "Abbott, Moss und Iriarte", "Abbott, Moss, Iriarte", "12,5\u00A0%", "Gut. Gut."},
        {"es", "Abbott, Moss e Iriarte", "Abbott, Moss, Iriarte", "12,5\u00A0%", "Gut. Gut."},
        {"tr", "Abbott, Moss ve Iriarte", "Abbott, Moss, Iriarte", "%12,5", "Gut. Gut."},
        {"zh-CN", "Abbott、Moss 和 Iriarte", "Abbott、Moss、Iriarte", "12.5%", "好。好。"},
    };
    for (const auto& c : cases)
    {
        Terms::SetLanguage(c.language);
        const std::string sentence = c.language == std::string("zh-CN") ? "好。" : "Gut.";
        EXPECT_EQ(Terms::List(names), c.list);
        EXPECT_EQ(Terms::Row(names), c.row);
        EXPECT_EQ(engine::PerCent(12.5, "0.#"), c.share);
        EXPECT_EQ(Terms::Join(sentence, sentence), c.sentences);
    }
    Terms::SetLanguage("en-GB");
    EXPECT_EQ(engine::PerCent(5, "+0.##") + engine::PerCent("{0}"), "+5%{0}%");
    EXPECT_EQ(Terms::List(std::span(names, 1)) + Terms::List({}), "Abbott");
}
