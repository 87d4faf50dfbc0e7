#include "engine/text/terms.h"

#include "engine/core/files.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>
#include <regex>
#include <set>

using engine::Terms;

namespace
{
struct TermsTest : testing::Test
{
    void TearDown() override { Terms::SetLanguage("en-GB"); }
};

std::set<std::string> PlacesIn(const std::string& text)
{
    static const std::regex place(R"(\{\d+)");
    return {std::sregex_token_iterator(text.begin(), text.end(), place), std::sregex_token_iterator()};
}
}

TEST_F(TermsTest, TheChosenLanguageSpeaksAndBritishEnglishFillsIn)
{
    int changes = 0;
    const auto listening = Terms::LanguageChanged.Subscribe([&] { ++changes; });
    const std::string& english = Terms::Get("CurrencySymbol");

    EXPECT_TRUE(Terms::SetLanguage("de-DE"));
    EXPECT_TRUE(Terms::SetLanguage("de-DE"));
    EXPECT_EQ(Terms::Get("CurrencySymbol"), "€");
    EXPECT_EQ(english, "£");
    EXPECT_FALSE(Terms::SetLanguage("de"));
    EXPECT_EQ(Terms::Language(), "de-DE");
    EXPECT_EQ(changes, 1);

    EXPECT_FALSE(Terms::Has("No such term "));
    EXPECT_EQ(Terms::Get("No such term "), "No such term ");
}

TEST_F(TermsTest, ShippedTextsAreSortedAndKeepThePlacesOfTheEnglishOnes)
{
    const auto read = [](std::string_view language) {
        const auto file = engine::Files::ShippedFolder() / "terms" / (std::string(language) + ".json");
        return engine::Files::ReadText(file);
    };
    const auto english = nlohmann::json::parse(read("en-GB"));
    for (const std::string_view language : Terms::Languages())
    {
        const std::string text = read(language);
        const auto terms = nlohmann::json::parse(text);
        const std::string tidy = terms.dump(2) + "\n";
        const auto [here, there] = std::ranges::mismatch(text, tidy);
        EXPECT_TRUE(text == tidy) << language << ".json wants one term a line, sorted, no key twice: look at line "
                                  << std::count(text.begin(), here, '\n') + 1 << ", or tidy it with\n"
                                  << "f=data/terms/" << language
                                  << ".json; python3 -m json.tool --sort-keys --no-ensure-ascii --indent 2 $f $f";
        for (const auto& [key, value] : terms.items())
        {
            ASSERT_TRUE(english.contains(key)) << language << ": " << key;
            EXPECT_EQ(PlacesIn(value), PlacesIn(english[key])) << language << ": " << key;
        }
    }
}
