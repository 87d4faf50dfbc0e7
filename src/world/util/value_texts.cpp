/*
 * Formats texts, money, dates and scores, and rounds amounts to figures that look agreed rather
 * than calculated. One table of steps serves both the rounding and the interval for changing an
 * amount by hand, so a new row affects both. Dates all pass through ToDateString, which adds the
 * current language.
 */
#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/text/money.h"
#include "engine/text/terms.h"
#include "engine/text/text_util.h"
#include "world/date_manager.h"
#include "world/util/date_label.h"
#include "world/util/score_text.h"
#include "world/util/utils.h"

#include <cmath>

namespace
{
/// What a fee, wage or budget is rounded to once it exceeds an amount.
struct Step
{
    float above, step;
};
// Must run from the largest limit to the smallest, since the searches stop at the first one
// exceeded.
constexpr Step kSteps[] = {
    {99'000'000, 5'000'000},
    {50'000'000, 2'000'000},
    {10'000'000, 1'000'000},
    {5'000'000, 500'000},
    {1'000'000, 100'000},
    {500'000, 50'000},
    {100'000, 10'000},
    {50'000, 5'000},
    {10'000, 1'000},
    {5'000, 500},
    {1'000, 100},
};
// For amounts up to 1,000, and for negative ones, which exceed no limit.
constexpr float kSmallestStep = 50;
constexpr float kLargestPickerStep = 1'000'000;
}

std::string Utils::FormatSafely(const std::string& format, std::span<const engine::FormatValue> values)
{
    try
    {
        return engine::FormatText(format, values);
    }
    catch (const engine::FormatError& error)
    {
        // The broken text goes in as an argument, so its own braces aren't read as placeholders.
        engine::Log::Error("String format failed: {}", format);
        engine::Log::Error("{}", error.what());
        return format;
    }
}

std::string Utils::GetFormattedCurrency(std::int64_t wage) { return engine::MoneyInFull(wage); }
std::string Utils::GetFormattedShortValCurrency(int value) { return engine::HeadlineMoney(value); }

float Utils::GetIncrement(float amount)
{
    for (const auto& [above, step] : kSteps)
        if (amount > above)
            return step;
    return kSmallestStep;
}

float Utils::RoundToIncrement(float value, float increment) { return engine::Rounded(value / increment) * increment; }
float Utils::RoundToSignificantFigure(float amount) { return RoundToIncrement(amount, GetIncrement(amount)); }
int Utils::RoundFigure(float amount) { return engine::Truncate(RoundToSignificantFigure(amount)); }

float Utils::RoundSeverance(float compensation) { return RoundToSignificantFigure(compensation); }

/// On a bound the way up takes the larger step and the way down the smaller one, so that both pass the same amounts.
float Utils::GetSignificantFigureInterval(float amount, bool goingUp)
{
    // At exactly 1,000,000 the way up adds 100,000 and the way down takes 50,000. From 1,100,000
    // the way down is 100,000 again and lands back on 1,000,000.
    for (const auto& [above, step] : kSteps)
        if (amount > above || (goingUp && amount == above))
            return std::min(step, kLargestPickerStep);
    return kSmallestStep;
}

std::string Utils::ToDateString(engine::Date date, const std::string& formatStr)
{
    return engine::FormatDate(date, formatStr, engine::Terms::Language());
}

std::string ScoreText(const engine::FormatValue& home, const engine::FormatValue& away)
{
    return engine::FormatText(engine::Terms::Get("ScoreOnBoard"), home, away);
}

std::string DateLabel(engine::Date date, const std::string& pattern)
{
    const std::string text = Utils::ToDateString(date, pattern);
    // A character can take several bytes in UTF-8, so the rest of the text starts after
    // initial.size() bytes and not after one.
    const std::string initial = engine::FirstCharacter(text);
    return engine::UpperCase(initial) + text.substr(initial.size());
}

std::string Utils::ToLongDateString(engine::Date date) { return ToDateString(date, "D"); }
