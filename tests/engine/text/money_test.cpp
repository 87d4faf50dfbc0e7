#include "engine/text/money.h"

#include "engine/text/terms.h"

#include <gmock/gmock.h>

using engine::Terms;

namespace
{
class MoneyTest : public testing::Test
{
protected:
    void TearDown() override { Terms::SetLanguage("en-GB"); }

    /// Signs that hold a line together are shown as "_".
    static std::string Seen(std::string text)
    {
        for (const std::string_view blank : {"\u00A0", "\u202F", "\u2060"})
            for (std::size_t at = text.find(blank); at != text.npos; at = text.find(blank))
                text.replace(at, blank.size(), "_");
        return text;
    }
};

TEST_F(MoneyTest, EachLanguageHasItsOwnSums)
{
    struct Row
    {
        const char *language, *full, *millions, *thousands, *spokenMillions, *spokenThousands, *headline, *billions;
    };
    constexpr Row kRows[] = {
        {"en-GB", "£10,052,000", "£4.2m", "£350k", "£4,200,000", "£350,000", "£12m", "£1,440,000,000"},
        {"en-US", "$10,052,000", "$4.2m", "$350k", "$4,200,000", "$350,000", "$12m", "$1,440,000,000"},
        {"de-DE", "10.052.000_€", "4,2_Mio._€", "350_Tsd._€", "4,2_Millionen_Euro", "350.000_Euro", "12_Millionen",
         "1,44_Milliarden_Euro"},
        {"es", "10.052.000_€", "4,2_M", "350.000_€", "4,2_millones", "350.000_euros", "12_millones", "1.440_millones"},
        {"fr-FR", "10_052_000_€", "4,2_M_€", "350_k_€", "4,2_millions_d’euros", "350_000_euros", "12_M_€",
         "1,44_milliard_d’euros"},
        {"it-IT", "10.052.000_€", "4,2_mln_€", "350mila_€", "4,2_milioni_di_euro", "350mila_euro", "12_milioni",
         "1,44_miliardi_di_euro"},
        {"nl", "€_10.052.000", "€_4,2_mln", "€_350.000", "4,2_miljoen_euro", "350.000_euro", "12_miljoen",
         "1,44_miljard_euro"},
        {"pt", "€_10.052.000", "€_4,2_mi", "€_350_mil", "€_4,2_milhões", "€_350_mil", "€_12_milhões", "€_1,44_bilhão"},
        {"ru", "€10_052_000", "€4,2_млн", "€350_тыс.", "4,2_млн_евро", "350_тыс._евро", "€12_млн", "1,44_млрд_евро"},
        {"tr", "10.052.000_€", "4,2_mn_€", "350_bin_€", "4,2_milyon_€", "350_bin_€", "12_milyon_€", "1,44_milyar_€"},
        {"zh-CN", "€10,052,000", "€420万", "€35万", "420万欧元", "35万欧元", "1200万欧元", "14.4亿欧元"},
        {"ko", "€10,052,000", "€420만", "€35만", "420만_유로", "35만_유로", "1200만_유로", "14.4억_유로"},
    };
    for (const auto& [language, full, millions, thousands, spokenMillions, spokenThousands, headline, billions] : kRows)
    {
        SCOPED_TRACE(language);
        Terms::SetLanguage(language);
        EXPECT_EQ(Seen(engine::MoneyInFull(10'052'000)), full);
        EXPECT_EQ(Seen(engine::MoneyInFull(-10'052'000)), std::string("-") + full);
        // The languages' data decide whether Spanish has a blank before its "€".
        EXPECT_THAT(Seen(engine::ShortMoney(4'200'000)), testing::StartsWith(millions));
        EXPECT_EQ(Seen(engine::ShortMoney(350'000)), thousands);
        EXPECT_EQ(Seen(engine::SpokenMoney(4'200'000)), spokenMillions);
        EXPECT_EQ(Seen(engine::SpokenMoney(350'000)), spokenThousands);
        EXPECT_EQ(Seen(engine::HeadlineMoney(12'700'000)), headline);
        EXPECT_EQ(Seen(engine::SpokenMoney(1'440'000'000)), billions);
    }
}

TEST_F(MoneyTest, OnlyARoundSumIsSaidShort)
{
    Terms::SetLanguage("ru");
    EXPECT_EQ(Seen(engine::SpokenMoney(10'052'000)), "10_052_000_евро");
    Terms::SetLanguage("zh-CN");
    EXPECT_EQ(engine::SpokenMoney(140'000'000), "1.4亿欧元");
    EXPECT_EQ(engine::SpokenMoney(10'052'000), "10,052,000欧元");
    EXPECT_EQ(engine::ShortMoney(6'500), "€6,500");
    EXPECT_EQ(engine::ShortMoney(125'000'000), "€1.25亿");
    Terms::SetLanguage("es");
    EXPECT_EQ(Seen(engine::SpokenMoney(1'000'000)), "1_millón");
    Terms::SetLanguage("it-IT");
    EXPECT_EQ(Seen(engine::SpokenMoney(1'500)), "1.500_euro");
    EXPECT_EQ(Seen(engine::ShortMoney(1'500)), "1.500_€");
    EXPECT_EQ(Seen(engine::ShortMoney(15'000)), "15mila_€");
}

TEST_F(MoneyTest, ListsRoundAndHeadlinesCutOff)
{
    const std::pair<int, const char*> listed[] = {
        {0, "£0"},        {999, "£999"},          {1450, "£1.5k"},      {45000, "£45k"},
        {99960, "£100k"}, {123456, "£123k"},      {999600, "£1m"},      {4700000, "£4.7m"},
        {4990000, "£5m"}, {1460000000, "£1.5bn"}, {-4700000, "-£4.7m"},
    };
    for (const auto& [amount, text] : listed)
        EXPECT_EQ(engine::ShortMoney(amount), text);
    const std::pair<int, const char*> printed[] = {
        {0, "£0"},         {1, "£1"},       {999, "£999"},    {1500, "£1k"},          {45000, "£45k"},
        {999998, "£999k"}, {999999, "£1m"}, {2500000, "£2m"}, {1500000000, "£1.5bn"},
    };
    for (const auto& [amount, text] : printed)
        EXPECT_EQ(engine::HeadlineMoney(amount), text);
}
}
