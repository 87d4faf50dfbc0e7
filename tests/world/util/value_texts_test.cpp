#include "engine/core/log.h"
#include "engine/text/terms.h"
#include "world/date_manager.h"
#include "world/util/utils.h"

#include <gtest/gtest.h>

using engine::Date;
using engine::Terms;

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
