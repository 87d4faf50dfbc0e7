#include "engine/text/text_util.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <vector>

using namespace engine;

TEST(TextUtil, CountsCharactersNotBytes)
{
    EXPECT_EQ(CharacterCount("Özil 손흥민"), 8u);
    EXPECT_EQ(FirstCharacter("Özil"), "Ö");
    EXPECT_EQ(FirstCharacter("孙兴慜"), "孙");
    EXPECT_EQ(FirstCharacter(""), "");
    EXPECT_EQ(Characters("Ødegaard", 1, 3), "deg");
    EXPECT_EQ(Characters("Ødegaard", 9), "");
    EXPECT_EQ(ToText(ToCharacters("aя손😀")), "aя손😀");
}

TEST(TextUtil, BrokenBytesBecomeOneUnreadableCharacterEach)
{
    // a lone continuation, a cut sequence, an overlong slash, a surrogate, past the last character
    for (const std::string_view broken : {"\x80", "\xE4\xB8", "\xC0\xAF", "\xED\xA0\x80", "\xF5\x80\x80\x80"})
    {
        const std::u32string read = ToCharacters(std::string(broken) + "a");
        EXPECT_EQ(read.back(), U'a');
        EXPECT_EQ(std::ranges::count(read, U'\uFFFD'), static_cast<int>(read.size()) - 1);
        EXPECT_GE(read.size(), 2u);
    }
}

TEST(TextUtil, CapitalsFollowTheLanguage)
{
    EXPECT_EQ(UpperCase("transfer fee", "en-GB"), "TRANSFER FEE");
    EXPECT_EQ(UpperCase("ışık istanbul", "tr"), "IŞIK İSTANBUL");
    EXPECT_EQ(UpperCase("großer schluß, über", "de-DE"), "GROSSER SCHLUSS, ÜBER");
    EXPECT_EQ(UpperCase("ещё ёлка, їжак", "ru"), "ЕЩЁ ЁЛКА, ЇЖАК");
    EXPECT_EQ(UpperCase("çà œuvre ÿ, žluťoučký", "fr-FR"), "ÇÀ ŒUVRE Ÿ, ŽLUŤOUČKÝ");
    EXPECT_EQ(UpperCase("3 x 4 ÷ 2 손 孙", "ko"), "3 X 4 ÷ 2 손 孙");
    EXPECT_EQ(SmallInitial("Bis zu 1 Woche"), "bis zu 1 Woche");
    EXPECT_EQ(SmallInitial("GK") + SmallInitial("U-23 manager") + SmallInitial("A fire"), "GKU-23 managera fire");
    EXPECT_EQ(SmallInitial("Около недели"), "около недели");
    EXPECT_EQ(SmallInitial("3 weeks") + SmallInitial("약 3주") + SmallInitial(""), "3 weeks약 3주");
    EXPECT_EQ(GreatInitial("van Essen") + GreatInitial("Łoś") + GreatInitial(""), "Van EssenŁoś");
    Terms::SetLanguage("de-DE");
    EXPECT_EQ(SmallInitial("Stadion") + SmallInitial("Deine Stärke"), "Stadiondeine Stärke");
    Terms::SetLanguage("tr");
    EXPECT_EQ(SmallInitial("Isınma") + SmallInitial("İyi"), "ısınmaiyi");
    Terms::SetLanguage("en-GB");
}

TEST(TextUtil, NamesAreListedByTheirLettersThenByAccents)
{
    const std::vector<std::string> listed = {"",       "1. FC",  "Aberg",   "Åberg",  "Abergh", "de Jong",
                                             "Muller", "Müller", "Müllers", "Öztürk", "Pavlov", "Șumudică",
                                             "Žižek",  "Еж",     "Ёжик",    "Жуков",  "孙兴慜", "손흥민"};
    std::vector<std::string> names = listed;
    std::ranges::reverse(names);
    std::ranges::sort(names, NameComesBefore);
    EXPECT_EQ(names, listed);
    EXPECT_EQ(CompareNames("Müller", "Müller"), 0);
}

TEST(TextUtil, OnlyWholeNumbersAreRead)
{
    EXPECT_EQ(ParseWhole(" -42 "), -42);
    EXPECT_EQ(ParseWhole("+7"), 7);
    EXPECT_EQ(ParseWhole<std::int64_t>("3000000000"), 3000000000);
    for (const char* text : {"", " ", "+", "-", "+-1", "4x", "1.5", "1 000", "3000000000", "0x10"})
        EXPECT_EQ(ParseWhole(text), std::nullopt) << text;
}
