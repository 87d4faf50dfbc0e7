#include "engine/text/money.h"

#include "engine/text/icu.h"

#include <cmath>
#include <map>
#include <optional>
#include <unicode/numberformatter.h>

namespace engine
{
namespace
{
using icu::number::LocalizedNumberFormatter, icu::number::Notation, icu::number::Precision;

constexpr std::int64_t kThousand = 1'000, kMillion = 1'000'000, kBillion = 1'000'000'000;

/// What ICU knows of a language's sums.
struct Writers
{
    LocalizedNumberFormatter full, brief, named, spoken;
    std::int64_t briefFrom; // Chinese and Korean count in ten thousands
};

std::string Write(const LocalizedNumberFormatter& writer, std::int64_t size)
{
    UErrorCode status = U_ZERO_ERROR;
    std::string text = FromIcu(writer.formatInt(size, status).toString(status));
    CheckIcu(status, "money");
    constexpr std::string_view kEuro = "€";
    const std::size_t symbol = text.find(kEuro);
    return symbol == text.npos ? text : text.replace(symbol, kEuro.size(), Terms::Get("CurrencySymbol"));
}

Writers MakeWriters()
{
    UErrorCode status = U_ZERO_ERROR;
    const icu::CurrencyUnit euro(u"EUR", status);
    CheckIcu(status, "euros");
    const auto sum = icu::number::NumberFormatter::withLocale(LocaleOf(Terms::Language()))
                         .unit(euro)
                         .unitWidth(UNUM_UNIT_WIDTH_NARROW)
                         .grouping(UNUM_GROUPING_ON_ALIGNED)
                         .precision(Precision::integer());
    const auto named = sum.unitWidth(UNUM_UNIT_WIDTH_FULL_NAME);
    const auto shortened = [](const auto& writer, const Notation& notation) {
        return writer.notation(notation).precision(Precision::maxFraction(2)).grouping(UNUM_GROUPING_MIN2);
    };
    Writers writers{sum, shortened(sum, Notation::compactShort()), named, shortened(named, Notation::compactLong()),
                    kMillion};
    constexpr std::int64_t kTenThousand = 10'000;
    if (Write(writers.brief, kTenThousand).find("10") == std::string::npos)
        writers.briefFrom = kTenThousand;
    return writers;
}

const Writers& Icu()
{
    thread_local std::map<std::string, Writers> known;
    const auto found = known.find(Terms::Language());
    return found != known.end() ? found->second : known.emplace(Terms::Language(), MakeWriters()).first->second;
}

struct Scale
{
    std::int64_t unit;
    std::string_view name;
};

/// The fittest first. Spanish has no word for billions and goes on in millions: "1.440 millones".
std::vector<Scale> ScalesFor(std::int64_t size)
{
    std::vector<Scale> scales;
    if (size >= kBillion)
        scales.push_back({kBillion, "Billions"});
    if (size >= kMillion)
        scales.push_back({kMillion, "Millions"});
    else if (size >= kThousand && size % kThousand == 0)
        scales = {{kThousand, "WholeThousands"}, {kThousand, "Thousands"}};
    else if (size >= kThousand)
        scales.push_back({kThousand, "Thousands"});
    return scales;
}

/// The words that natives prefer to ICU's: a term such as "Millions@short", if the language has it.
std::optional<std::string> OwnWords(std::int64_t size, std::string_view manner, bool isRound = true)
{
    std::vector<Scale> scales = isRound ? ScalesFor(size) : std::vector<Scale>();
    scales.push_back({1, "Sum"});
    for (const auto& [unit, name] : scales)
        if (const std::string* words = Terms::FormOf(name, manner))
        {
            const FormatValue figures = static_cast<double>(size) / static_cast<double>(unit);
            return FormatText(*words, figures.ToText("#,##0.##"), Terms::Get("CurrencySymbol"));
        }
    return std::nullopt;
}

std::string InFull(std::int64_t size)
{
    const auto own = OwnWords(size, "full");
    return own ? *own : Write(Icu().full, size);
}

/// One decimal, unless it stands behind three figures.
std::int64_t RoundedForLists(std::int64_t size)
{
    constexpr std::int64_t kRoundsToMillion = 999'500, kRoundsToBillion = 999'500'000;
    constexpr double kRoundsToHundred = 99.95;
    if (size < kThousand)
        return size;
    const std::int64_t unit = size >= kRoundsToBillion ? kBillion : size >= kRoundsToMillion ? kMillion : kThousand;
    const double units = static_cast<double>(size) / static_cast<double>(unit);
    return units < kRoundsToHundred ? std::llround(10 * units) * unit / 10 : std::llround(units) * unit;
}

std::string InShort(std::int64_t size)
{
    const std::int64_t rounded = RoundedForLists(size);
    if (const auto own = OwnWords(rounded, "short"))
        return *own;
    return rounded < Icu().briefFrom ? InFull(size) : Write(Icu().brief, rounded);
}

/// People shorten what has no more than three figures before its noughts, but nobody says "1.5 thousand".
bool IsRound(std::int64_t size)
{
    if (size < kMillion && size % kThousand != 0)
        return false;
    while (size > 0 && size % 10 == 0)
        size /= 10;
    return size < kThousand;
}

std::string InSpeech(std::int64_t size)
{
    const bool isRound = IsRound(size);
    if (const auto own = OwnWords(size, "spoken", isRound))
        return *own;
    return Write(isRound && size >= Icu().briefFrom ? Icu().spoken : Icu().named, size);
}

/// What is too small for its unit stays as it is: "£500". 999,999 is a million.
std::string InHeadline(std::int64_t size)
{
    const std::int64_t unit = size >= kMillion - 1 ? kMillion : kThousand;
    const std::int64_t whole = size < kThousand ? size : std::max<std::int64_t>(size / unit, 1) * unit;
    const auto own = OwnWords(whole, "headline");
    return own ? *own : InSpeech(whole);
}

std::string Signed(std::int64_t amount, std::string (*write)(std::int64_t size))
{
    constexpr std::string_view kUnbroken = "\u00A0";
    std::string text = write(std::abs(amount));
    for (std::size_t at = text.find(' '); at != text.npos; at = text.find(' ', at))
        text.replace(at, 1, kUnbroken);
    return amount < 0 ? "-" + text : text;
}
}

std::string MoneyInFull(std::int64_t amount) { return Signed(amount, InFull); }
std::string ShortMoney(std::int64_t amount) { return Signed(amount, InShort); }
std::string SpokenMoney(std::int64_t amount) { return Signed(amount, InSpeech); }
std::string HeadlineMoney(std::int64_t amount) { return Signed(amount, InHeadline); }
}
