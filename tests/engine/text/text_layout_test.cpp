#include "engine/text/text_layout.h"

#include "engine/text/fonts.h"
#include "engine/text/terms.h"
#include "engine/text/text_util.h"

#include <algorithm>
#include <gtest/gtest.h>

using namespace engine;

namespace
{
/// The x of every glyph whose line has this number, from 0.
std::vector<float> Line(const TextLayout& layout, int line)
{
    std::vector<float> places;
    for (const TextLayout::Glyph& glyph : layout.Glyphs())
        if (static_cast<int>(glyph.position.y / layout.Style().size / 1.35f) == line)
            places.push_back(glyph.position.x);
    return places;
}

constexpr const char* kPangrams[][2] = {
    {"en-GB", "The quick brown fox jumps over the lazy dog – £2.5m"},
    {"fr-FR", "Voix ambiguë d'un cœur qui préfère les jattes de kiwis, à 1\u202F234 €"},
    {"de-DE", "Zwölf Boxkämpfer jagen Viktor quer über den großen Sylter Deich"},
    {"it-IT", "Perché così? È già più giù"},
    {"es", "¿El pingüino Wenceslao hizo kilómetros bajo exhaustiva lluvia? ¡Añoraba!"},
    {"pt", "À noite, vovô Kowalsky vê o ímã cair no pé do pinguim: ação, corações"},
    {"nl", "Pa's wijze lynx bezag vroom het fikse aquaduct, één coöperatie"},
    {"tr", "Pijamalı hasta yağız şoföre çabucak güvendi, İstanbul ₺"},
    {"ru",
     "Съешь же ещё этих мягких французских булок, да выпей чаю ₽"},
    {"zh-CN", "“俱乐部”主席说：我们需要新的主教练……下个赛季——争冠！"},
    {"ko", "키스의 고유조건은 입술끼리 만나야 하고 특별한 기술은 필요치 않다."},
};
}

TEST(TextLayout, EveryLanguageHasAllItsLettersAndFitsItsWidth)
{
    for (const auto& [language, text] : kPangrams)
        for (const bool bold : {false, true})
        {
            Terms::SetLanguage(language);
            const TextLayout layout(text, {.size = 16, .bold = bold}, 180);
            EXPECT_GT(layout.LineCount(), language == std::string("it-IT") ? 0 : 1) << language;
            EXPECT_LE(layout.Size().x, 180) << language;
            EXPECT_EQ(layout.CharacterCount(), static_cast<int>(CharacterCount(text))) << language;
            EXPECT_TRUE(std::ranges::all_of(layout.Glyphs(), [](const auto& glyph) { return glyph.index != 0; }))
                << language;
        }
    Terms::SetLanguage("en-GB");

    const TextLayout mixed("Lee 이강인 李刚仁 Ли", {});
    EXPECT_TRUE(std::ranges::all_of(mixed.Glyphs(), [](const auto& glyph) { return glyph.index != 0; }));
}

TEST(TextLayout, LinesEndBetweenWordsAndWhereTheTextSaysSo)
{
    const TextStyle style{.size = 20};
    const float width = TextLayout::PreferredWidth("Manchester", style);
    EXPECT_EQ(TextLayout("Manchester", style, width).LineCount(), 1);
    EXPECT_EQ(TextLayout("Manchester United", style, width).LineCount(), 2);
    EXPECT_EQ(TextLayout("Manchester   ", style, width).LineCount(), 1);
    EXPECT_EQ(TextLayout("one\n\ntwo\n", style).LineCount(), 3);
    EXPECT_EQ(TextLayout("", style).LineCount(), 1);
    EXPECT_FLOAT_EQ(TextLayout("one\ntwo", style).Size().y, 54);

    const TextLayout longWord("Wolverhampton", style, width / 2);
    EXPECT_GT(longWord.LineCount(), 1);
    EXPECT_LE(longWord.Size().x, width / 2);
    EXPECT_EQ(TextLayout("abc", style, 1).LineCount(), 3);
    for (const char* together : {"Abbott도", "3경기", "‘Abbott’도", "3场", "治疗", "-€1,310,591", "Manchester"})
        EXPECT_FLOAT_EQ(TextLayout::LongestWord(together, style), TextLayout::PreferredWidth(together, style))
            << together;
}

TEST(TextLayout, AFlagInANameEndsNothing)
{
    for (const char* name : {"Ali 🇹🇷", "🇬🇧🇩🇪", "no sign: \xEF\xBF\xBF"})
        EXPECT_EQ(TextLayout(name, {}).LineCount(), 1) << name;
}

TEST(TextLayout, WhatIsCutEndsInAnEllipsis)
{
    const std::string text = "Borussia Mönchengladbach against Wolverhampton Wanderers";
    const TextLayout cut(text, {.mostLines = 1}, 120);
    EXPECT_EQ(cut.LineCount(), 1);
    EXPECT_LE(cut.Size().x, 120);
    EXPECT_GT(cut.Size().x, 100); // a part of the second word stands there
    EXPECT_EQ(cut.CharacterCount(), static_cast<int>(cut.Glyphs().size()) - 1);
    EXPECT_EQ(cut.Glyphs().back().index, TextLayout("…", {}).Glyphs()[0].index);

    EXPECT_EQ(TextLayout(text, {.mostLines = 9}, 120).CharacterCount(), static_cast<int>(CharacterCount(text)));
    EXPECT_EQ(TextLayout("first\nsecond", {.mostLines = 1}).CharacterCount(), 5);
    EXPECT_EQ(TextLayout("word", {.mostLines = 1}, 2).CharacterCount(), 0);
}

TEST(TextLayout, LinesStandWhereTheirAlignmentPutsThem)
{
    for (const auto& [align, share] :
         {std::pair(TextAlign::Left, 0.0f), {TextAlign::Center, 0.5f}, {TextAlign::Right, 1.0f}})
    {
        const TextStyle style{.align = align};
        const float room = 200 - TextLayout::PreferredWidth("won", style);
        EXPECT_NEAR(Line(TextLayout("a longer line\nwon", style, 200), 1)[0], share * room, 0.01f);
    }
}

TEST(TextLayout, AnInitialStandsApartFromItsSurname)
{
    const TextStyle style{.size = 20};
    const auto gap = [&](const char* text) {
        const TextLayout layout(text, style);
        const std::size_t stop = std::string_view(text).rfind('.');
        return layout.Glyphs()[stop + 1].position.x - layout.Glyphs()[stop].position.x;
    };
    const float apart = gap("J.Stubbs");
    EXPECT_GT(apart, gap("al.Stubbs") + 2);
    EXPECT_FLOAT_EQ(gap("With J.Stubbs"), apart);
    EXPECT_FLOAT_EQ(gap("J.J.Stubbs"), apart);
    EXPECT_LT(gap("A.S.A"), apart); // an abbreviation
    EXPECT_FLOAT_EQ(TextLayout::LongestWord("J.Stubbs", style), TextLayout::PreferredWidth("J.Stubbs", style));
}

TEST(TextLayout, FiguresOfEqualWidthKeepColumnsStraight)
{
    EXPECT_FLOAT_EQ(TextLayout::PreferredWidth("1111", {}), TextLayout::PreferredWidth("8888", {}));
    EXPECT_LT(TextLayout::PreferredWidth("1111", {.equalDigits = false}),
              TextLayout::PreferredWidth("8888", {.equalDigits = false}));
}

TEST(Fonts, GlyphsBecomePixelsAtAnySize)
{
    const TextLayout::Glyph letter = TextLayout("H", {}).Glyphs()[0];
    for (const float size : {12.0f, 40.0f, 123.4f})
    {
        const Fonts::Coverage pixels = Fonts::Draw(letter.face, letter.index, size);
        EXPECT_NEAR(pixels.height, 0.73f * size, 1.5f);
        EXPECT_EQ(pixels.top, pixels.height); // it stands on the baseline
        EXPECT_EQ(pixels.pixels.size(), static_cast<std::size_t>(pixels.width * pixels.height));
        EXPECT_GT(std::ranges::max(pixels.pixels), 200);
    }
    EXPECT_EQ(Fonts::Draw(letter.face, TextLayout(" ", {}).Glyphs()[0].index, 20).width, 0);
}
