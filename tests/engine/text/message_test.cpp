#include "engine/text/message.h"

#include <gtest/gtest.h>

using engine::FormatError;
using engine::FormatText;
using engine::Terms;

namespace
{
struct MessageTest : testing::Test
{
    void TearDown() override
    {
        Terms::SetLanguage("en-GB");
        Terms::SetReader(false);
    }
};
}

TEST_F(MessageTest, CountsChooseTheWordsOfTheirLanguage)
{
    const char* const matches =
        "{0, plural, =0 {нет матчей} one {# матч} few {# матча} many {# матчей} other {# матча}}";
    const char* const place = "{0, selectordinal, one {#st} two {#nd} few {#rd} other {#th}}";
    const struct
    {
        const char* language;
        const char* text;
        engine::FormatValue count;
        const char* shown;
    } cases[] = {
        {"ru", matches, 0, "нет матчей"},
        {"ru", matches, 21, "21 матч"},
        {"ru", matches, 3, "3 матча"},
        {"ru", matches, "11", "11 матчей"},
        {"ru", matches, 1.5, "1,5 матча"},
        {"ru", matches, "2\u00A0001", "2\u00A0001 матч"},
        {"ru", matches, "пара", "пара матча"},
        {"en-GB", "{0, plural, one {# point} other {# points}}", "1.0", "1.0 points"}, // as they are shown
        {"pt", "{0, plural, one {# ponto} other {# pontos}}", "1.234", "1.234 pontos"},
        {"en-GB", place, 22, "22nd"},
        {"en-GB", place, "113", "113th"},
        {"en-GB", place, "1,001", "1,001st"},
        {"fr-FR", "{0, plural, one {# but} other {# buts}}", 0, "0 but"},
        {"es", "{0, plural, one {# moneda} many {# de monedas} other {# monedas}}", 1'000'000, "1.000.000 de monedas"},
    };
    for (const auto& c : cases)
    {
        Terms::SetLanguage(c.language);
        EXPECT_EQ(FormatText(c.text, c.count), c.shown);
    }
}

TEST_F(MessageTest, SmallWordsMeetANameAsInSpeech)
{
    const struct
    {
        const char* language;
        const char* text;
        const char* name;
        const char* shown;
    } cases[] = {
        {"fr-FR", "De {0}", "Abbott", "D’Abbott"},
        {"fr-FR", "le but de {0}", "Évra", "le but d’Évra"},
        {"fr-FR", "le but de {0}", "Hodder", "le but de Hodder"},
        {"fr-FR", "avec Claude {0}", "Abbott", "avec Claude Abbott"},
        {"fr-FR", "les travaux de {0}", "le stade", "les travaux du stade"},
        {"fr-FR", "le club de {0}", "Le Tallec", "le club de Le Tallec"},
        {"it-IT", "a {0}", "Abbott", "ad Abbott"},
        {"it-IT", "Moss e {0}", "Everett", "Moss ed Everett"},
        {"es", "Moss y {0}", "Hiriart", "Moss e Hiriart"},
        {"es", "Moss y {0}", "Hierro", "Moss y Hierro"},
        {"es", "Moss o {0}", "Olmedo", "Moss u Olmedo"},
        {"pt", "Prêmio do mês é de {0}", "o substituto", "Prêmio do mês é do substituto"},
        {"pt", "A {0}", "a diretoria", "À diretoria"},
        {"pt", "o lugar de {0}", "O Brien", "o lugar de O Brien"},
        {"zh-CN", "昨天 {0} 赢了", "Ajax", "昨天 Ajax 赢了"},
        {"zh-CN", "昨天 {0} 赢了", "上海", "昨天上海赢了"},
        {"en-GB", "e {0}", "Everett", "e Everett"},
    };
    for (const auto& c : cases)
    {
        Terms::SetLanguage(c.language);
        EXPECT_EQ(FormatText(c.text, c.name), c.shown);
    }
}

TEST_F(MessageTest, TextsKnowWhomTheySpeakTo)
{
    const char* const text = "{you, select, female {Cara} other {Caro}} {0}";
    EXPECT_EQ(FormatText(text, "Moss"), "Caro Moss");
    int changes = 0;
    const auto listening = Terms::LanguageChanged.Subscribe([&] { ++changes; });
    Terms::SetReader(true);
    Terms::SetReader(true);
    EXPECT_EQ(FormatText(text, "Moss"), "Cara Moss");
    EXPECT_EQ(changes, 1);
}

TEST_F(MessageTest, ANameWithoutFormsStaysAsItIs)
{
    EXPECT_EQ(FormatText("{in_0}", "My own cup"), "My own cup");
    EXPECT_EQ(FormatText("{g_0, select, f {in der {0}} other {im Wettbewerb {0}}}", "My cup"), "im Wettbewerb My cup");
}

TEST_F(MessageTest, ApostrophesOnlySilenceBraces)
{
    EXPECT_EQ(FormatText("{0}'s the keeper's '{0}'", "Moss"), "Moss's the keeper's {0}");
    EXPECT_EQ(FormatText("It's '{'{0}'}'", 5), "It's {5}");
}

TEST_F(MessageTest, MalformedTextsAreRefused)
{
    for (const char* malformed : {"{0} and {1}", "{", "{0}}", "{}", "{x}", "{0", "{-1}", "{0;F1}", "{_0}",
                                  "{0, plural, one {#}}", "{0, plural, offset:1 other {#}}", "{0, date}",
                                  "{0, number, percent}", "{0:N0}", "{99999999999999999999999}", "{you}"})
        EXPECT_THROW(FormatText(malformed, 5), FormatError) << malformed;
}
