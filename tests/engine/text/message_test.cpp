#include "engine/text/message.h"

#include "engine/text/club_articles.h"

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
        {"fr-FR", "la défaite contre {0}", "AS Port-Cauchois", "la défaite contre l’AS Port-Cauchois"},
        {"fr-FR", "est prêté à {0}", "CA La Ribera", "est prêté au CA La Ribera"},
        {"fr-FR", "À {0}, on y croit", "Stade Aveyrac", "Au Stade Aveyrac, on y croit"},
        {"fr-FR", "les fans de {0}", "Union Salbeek", "les fans de l’Union Salbeek"},
        {"fr-FR", "les fans de {0}", "Astley Rovers", "les fans d’Astley Rovers"},
        {"fr-FR", "{0} – Moss", "RC Lysbourg", "RC Lysbourg – Moss"},
        {"it-IT", "a {0}", "Abbott", "ad Abbott"},
        {"it-IT", "Moss e {0}", "Everett", "Moss ed Everett"},
        {"it-IT", "l’amichevole con {0}", "Real Altamesa", "l’amichevole con il Real Altamesa"},
        {"it-IT", "Da {0}", "Eskerby Wanderers", "Dall’Eskerby Wanderers"},
        {"it-IT", "la maglia di {0}", "Staithwick Town", "la maglia dello Staithwick Town"},
        {"it-IT", "il successo su {0}", "Thornkirk City", "il successo sul Thornkirk City"},
        {"it-IT", "passa a {0}", "Virtus Albare", "passa alla Virtus Albare"},
        {"it-IT", "contro {0}", "AC Albare", "contro l’AC Albare"},
        {"it-IT", "di {0}", "Real Sociedad", "della Real Sociedad"},
        {"it-IT", "a {0}", "Yarrowby Town", "a Yarrowby Town"},
        {"it-IT", "Prima di {0}–Moss", "Real Altamesa", "Prima di Real Altamesa–Moss"},
        {"it-IT", "{0} vince", "Real Altamesa", "Real Altamesa vince"},
        {"it-IT", "Il {0} vince", "Staithwick Town", "Lo Staithwick Town vince"},
        {"it-IT", "battere il {0}", "Virtus Albare", "battere la Virtus Albare"},
        {"it-IT", "battere il {0}", "Stourgate Victoria", "battere lo Stourgate Victoria"},
        {"it-IT", "dura fino al {0}; il {0}", "3 giugno", "dura fino al 3 giugno; il 3 giugno"},
        {"es", "Moss y {0}", "Hiriart", "Moss e Hiriart"},
        {"es", "Moss y {0}", "Hierro", "Moss y Hierro"},
        {"es", "Moss o {0}", "Olmedo", "Moss u Olmedo"},
        {"es", "la afición de {0}", "Deportivo Port Llevant", "la afición del Deportivo Port Llevant"},
        {"es", "A {0}", "Altamesa CF", "Al Altamesa CF"},
        {"es", "contra {0}", "UD Pilarica de Ebro", "contra la UD Pilarica de Ebro"},
        {"es", "Gana {0}", "Real Sociedad", "Gana la Real Sociedad"},
        {"es", "¿{0} gana?", "Real Altamesa", "¿El Real Altamesa gana?"},
        {"es", "Al final, {0} gana", "Real Altamesa", "Al final, el Real Altamesa gana"},
        {"es", "contra {0}", "Hodderby Town", "contra el Hodderby Town"},
        {"es", "cedido a {0}", "Olympique Aveyrac", "cedido al Olympique Aveyrac"},
        {"es", "contra {0}", "Nenebury", "contra Nenebury"},
        {"es", "{0} - Moss", "Real Altamesa", "Real Altamesa - Moss"},
        {"es", "Antes del {0} - Moss", "Real Altamesa", "Antes del Real Altamesa - Moss"},
        {"de-DE", "ein Platz bei {0}", "SV Fuldatal", "ein Platz beim SV Fuldatal"},
        {"de-DE", "Von {0}", "1. FC Lindenloh", "Vom 1. FC Lindenloh"},
        {"de-DE", "gegen {0}", "AFC Rotherwick", "gegen den AFC Rotherwick"},
        {"de-DE", "Ich erwarte {0}", "AFC Rotherwick", "Ich erwarte den AFC Rotherwick"},
        {"de-DE", "zu {0}", "SpVgg Harzrode", "zur SpVgg Harzrode"},
        {"de-DE", "Sie glauben, dass {0} gewinnt", "SV Fuldatal", "Sie glauben, dass der SV Fuldatal gewinnt"},
        {"de-DE", "bei {0}", "Eintracht Weserau", "bei Eintracht Weserau"},
        {"de-DE", "für {0}", "1. Liga", "für 1. Liga"},
        {"de-DE", "{0} – Moss", "SV Fuldatal", "SV Fuldatal – Moss"},
        {"ru", "Мяч чаще у {0}.", "Заря", "Мяч чаще у ФК «Заря»."},
        {"ru", "{0} получил игрока", "Заря", "ФК «Заря» получил игрока"},
        {"ru", "{0}: сегодня его день", "Заря", "ФК «Заря»: сегодня его день"},
        {"ru", "«В матче с {0} он прятался»", "Заря", "«В матче с ФК „Заря“ он прятался»"},
        {"ru", "Клубу {0} нужен тренер", "Заря", "Клубу Заря нужен тренер"},
        {"ru", "{0} 2:1 Moss", "Заря", "Заря 2:1 Moss"},
        {"ru", "у {0}", "ФК Заря", "у ФК Заря"},
        {"ru", "у {0}", "Спартак", "у Спартак"}, // no club of this game
        {"ru", "у {0}", "Hodderby Town", "у Hodderby Town"},
        {"zh-CN", "昨天 {0} 赢了", "Ajax", "昨天 Ajax 赢了"},
        {"zh-CN", "昨天 {0} 赢了", "上海", "昨天上海赢了"},
        {"en-GB", "e {0}", "Everett", "e Everett"},
    };
    engine::IsClub = [](std::string_view name) { return name != "Спартак"; };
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
