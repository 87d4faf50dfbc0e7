#include "engine/core/log.h"
#include "engine/text/terms.h"
#include "world/date_manager.h"
#include "world/util/short_money.h"
#include "world/util/utils.h"

#include <gtest/gtest.h>

using engine::Date;
using engine::Terms;

TEST(ValueTexts, MoneyIsShortAndAlwaysHasCommaAndFullStop)
{
    for (const char* language : {"en-GB", "de-DE"})
    {
        Terms::SetLanguage(language);
        const std::string symbol = Terms::Get("CurrencySymbol");
        const auto whole = [&](std::int64_t amount) {
            return Utils::GetFormattedCurrency(amount).substr(symbol.size());
        };
        EXPECT_EQ(whole(0), "0");
        EXPECT_EQ(whole(1234567), "1,234,567");
        EXPECT_EQ(whole(12'000'000'000), "12,000,000,000");

        const std::pair<int, const char*> shortTexts[] = {
            {0, "0"},         {1, "1"},       {999, "999"},    {1500, "1k"},           {45000, "45k"},
            {999998, "999k"}, {999999, "1m"}, {2500000, "2m"}, {1500000000, "1,500m"},
        };
        for (const auto& [amount, text] : shortTexts)
            EXPECT_EQ(Utils::GetFormattedShortValCurrency(amount), symbol + text);

        const std::pair<int, const char*> roundedTexts[] = {
            {999, "999"},   {1450, "1.5k"},    {45000, "45k"},  {99960, "100k"},        {123456, "123k"},
            {999600, "1m"}, {4700000, "4.7m"}, {4990000, "5m"}, {1500000000, "1,500m"},
        };
        for (const auto& [amount, text] : roundedTexts)
            EXPECT_EQ(ShortMoney(amount), symbol + text);

        EXPECT_EQ(Utils::GetFormattedCurrency(-3689), "-" + symbol + "3,689");
        EXPECT_EQ(Utils::GetFormattedShortValCurrency(-45000), "-" + symbol + "45k");
        EXPECT_EQ(ShortMoney(-4700000), "-" + symbol + "4.7m");
    }
    Terms::SetLanguage("en-GB");
}

TEST(ValueTexts, MoneyIsRoundedToAFigureThatPeopleWouldName)
{
    const std::pair<float, float> amounts[] = {
        {20, 0},          {37, 50},           {250, 250},           {1250, 1200},         {1350, 1400},
        {123456, 120000}, {5200000, 5000000}, {10000000, 10000000}, {51000000, 52000000}, {101000000, 100000000},
    };
    for (const auto& [amount, rounded] : amounts)
        EXPECT_EQ(Utils::RoundToSignificantFigure(amount), rounded) << amount;
}

TEST(ValueTexts, APickerPassesTheSameAmountsUpAndDown)
{
    std::vector<float> up = {0};
    while (up.back() < 120'000'000)
        up.push_back(up.back() + Utils::GetSignificantFigureInterval(up.back(), true));
    for (std::size_t i = up.size() - 1; i > 0; --i)
        ASSERT_EQ(up[i] - Utils::GetSignificantFigureInterval(up[i], false), up[i - 1]);
}

TEST(ValueTexts, AMalformedTextComesBackAsItIsAndIsLogged)
{
    std::vector<std::string> logged;
    engine::Log::SetTap([&](engine::Log::Level, std::string_view line) { logged.emplace_back(line); });
    EXPECT_EQ(Utils::StringFormat("{0} and {1}", "one"), "{0} and {1}");
    EXPECT_EQ(Utils::StringFormat("{1} and {0}", "one", 2), "2 and one");
    engine::Log::SetTap({});
    ASSERT_EQ(logged.size(), 2u);
    EXPECT_EQ(logged[0], "String format failed: {0} and {1}");
}

TEST(ValueTexts, DatesFollowTheLanguageOfTheTexts)
{
    const Date date(2026, 6, 23);
    Terms::SetLanguage("fr-FR");
    EXPECT_EQ(Utils::ToLongDateString(date), "23 juin 2026");
    EXPECT_EQ(Utils::ToDateString(date, "MMMM"), "juin");
    Terms::SetLanguage("en-GB");
    EXPECT_EQ(Utils::ToLongDateString(date), "23 June 2026");
}
