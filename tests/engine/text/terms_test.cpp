#include "engine/text/terms.h"

#include "engine/storage/files.h"
#include "engine/text/proofreader.h"
#include "engine/text/pseudo_language.h"

#include <fmt/core.h>
#include <gmock/gmock.h>
#include <nlohmann/json.hpp>

#include <filesystem>
#include <regex>

using engine::Proofreader;
using engine::Terms;

namespace
{
struct TermsTest : testing::Test
{
    void TearDown() override { Terms::SetLanguage("en-GB"); }
};

Proofreader::Texts Read(std::string_view language)
{
    Proofreader::Texts all;
    for (const auto& file : engine::Files::List(engine::Files::ShippedFolder() / "terms" / language))
    {
        const std::string text = engine::Files::ReadText(file);
        const auto terms = nlohmann::json::parse(text);
        EXPECT_TRUE(text == terms.dump(2) + "\n") << file << " wants one term a line, sorted: run tools/tidy";
        for (const auto& [key, value] : terms.items())
            EXPECT_TRUE(all.emplace(key, value).second) << file << ": another file defines " << key;
    }
    return all;
}

/// An empty file beside a language's folder says that it has all its texts.
bool IsFinished(std::string_view language)
{
    return engine::Files::Exists(engine::Files::ShippedFolder() / "terms" / fmt::format("{}.finished", language));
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

TEST_F(TermsTest, EveryTranslationCanBeShownAndNoFinishedOneLacksAText)
{
    const Proofreader::Texts english = Read("en-GB");
    for (const std::string_view language : Terms::Languages())
    {
        const Proofreader::Texts translation = Read(language);
        const Proofreader proofreader(language, translation, english);
        for (const auto& [key, text] : translation)
            EXPECT_THAT(proofreader.FaultsOf(key), testing::IsEmpty()) << language << ": " << key;
        for (const auto& [key, text] : english)
            EXPECT_TRUE(!IsFinished(language) || translation.contains(key) || key.starts_with("Kit") ||
                        key.find('@') != key.npos)
                << language << " lacks " << key;
    }
}

TEST_F(TermsTest, EveryTextThatALayoutNamesExists)
{
    const std::regex named(R"re( (?:term|hint|caption|title|subtitle)="([^"$][^"]*)")re");
    for (const char* part : {"screens", "widgets"})
        for (const auto& file : std::filesystem::recursive_directory_iterator(engine::Files::ShippedFolder() / part))
        {
            if (file.path().extension() != ".xml")
                continue;
            const std::string layout = engine::Files::ReadText(file.path());
            for (std::sregex_iterator name(layout.begin(), layout.end(), named), end; name != end; ++name)
                EXPECT_TRUE(Terms::Has(name->str(1))) << file.path().filename() << " lacks " << name->str(1);
        }
}

TEST_F(TermsTest, ATranslatorIsToldWhatWouldGoWrong)
{
    const Proofreader::Texts english = {{"Out", "{0} is out for {1, plural, one {# day} other {# days}}"}};
    const auto faultsOf = [&](const char* russian) {
        const Proofreader::Texts translation = {{"Out", russian}, {"FA Cup@gen", "Кубка Англии"}};
        const Proofreader proofreader("ru", translation, english);
        return proofreader.FaultsOf("Out").size() + proofreader.MissingPlaces("Out").size();
    };
    EXPECT_EQ(faultsOf("{gen_0}: {1, plural, one {# день} few {# дня} many {# дней} other {# дня}}"), 0u);
    EXPECT_EQ(faultsOf("{0}: {1, plural, one {# день} other {# дня}}"), 2u);
    EXPECT_EQ(faultsOf("{ge_0}, {1}"), 1u);
    EXPECT_EQ(faultsOf("{0}, {1}, {2}"), 1u);
    EXPECT_EQ(faultsOf("{0}"), 1u);
    EXPECT_EQ(faultsOf("{1} l'{0}"), 2u);
}

TEST_F(TermsTest, TheLongLanguageHasWhateverAnyLanguageHas)
{
    Terms::SetLong(true);
    const std::string text =
        engine::PseudoLanguage::Translate("{0} beat {1}: {2, plural, one {# goal} other {# goals}}");
    EXPECT_EQ(engine::FormatText(text, "Moss", "Abbott", 3), "Moss beeaat Abbotten: 3 goooaals");
    Terms::SetLong(false);
}
