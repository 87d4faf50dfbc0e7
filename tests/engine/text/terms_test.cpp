#include "engine/text/terms.h"

#include "engine/storage/files.h"
#include "engine/text/message.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>
#include <set>

using engine::Terms;

namespace
{
struct TermsTest : testing::Test
{
    void TearDown() override { Terms::SetLanguage("en-GB"); }
};

std::set<std::size_t> PlacesIn(const std::string& text) { return engine::Message(text).Places(); }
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

TEST_F(TermsTest, ShippedTextsAreSortedDefinedOnceAndKeepThePlacesOfTheEnglishOnes)
{
    const auto read = [](std::string_view language) {
        std::map<std::string, std::string> all;
        for (const auto& file : engine::Files::List(engine::Files::ShippedFolder() / "terms" / language))
        {
            const std::string text = engine::Files::ReadText(file);
            const auto terms = nlohmann::json::parse(text);
            EXPECT_TRUE(text == terms.dump(2) + "\n") << file << " wants one term a line, sorted: run tools/tidy";
            for (const auto& [key, value] : terms.items())
                EXPECT_TRUE(all.emplace(key, value).second) << file << ": another file defines " << key;
        }
        return all;
    };
    const auto english = read("en-GB");
    for (const std::string_view language : Terms::Languages())
        for (const auto& [key, value] : read(language))
        {
            if (key.find('@') != key.npos)
                continue; // the form of a name
            ASSERT_TRUE(english.contains(key)) << language << ": " << key;
            EXPECT_NO_THROW(EXPECT_EQ(PlacesIn(value), PlacesIn(english.at(key)))) << language << ": " << key;
        }
}
