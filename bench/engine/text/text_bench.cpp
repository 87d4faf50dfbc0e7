/*
 * Times how long it takes to lay out a text and ask for its size, for paragraphs in two scripts, a
 * label and a figure. The same text comes back in each iteration, except in MeasureNewText, which
 * makes a new one each time.
 */
#include "engine/text/text_layout.h"

#include <benchmark/benchmark.h>
#include <string>

namespace
{
constexpr const char* kMail =
    "The board has looked at your plans for the new season. We are glad to raise the transfer "
    "budget to £2.5m, but expect a place in the upper half of the table by January.";
constexpr const char* kChineseMail =
    "董事会已经看过你对新赛季的计划。我们很高兴把转会预算提高到250万英镑，但希望球队在一月之前进入积分榜的上半区。";

void MeasureText(benchmark::State& state, const char* text, float width)
{
    for (auto _ : state)
        benchmark::DoNotOptimize(engine::TextLayout(text, {}, width).Size());
}

/// A text that was never shown before has to be shaped; the others are remembered.
void MeasureNewText(benchmark::State& state)
{
    // The number at the end makes each text differ from the last: it ends in "January.1", then in
    // "January.2".
    int count = 0;
    for (auto _ : state)
        benchmark::DoNotOptimize(engine::TextLayout(kMail + std::to_string(++count), {}, 320).Size());
}
}

BENCHMARK(MeasureNewText);

BENCHMARK_CAPTURE(MeasureText, paragraph, kMail, 320.0f);
BENCHMARK_CAPTURE(MeasureText, chineseParagraph, kChineseMail, 320.0f);
BENCHMARK_CAPTURE(MeasureText, label, "Transfer budget", 0.0f);
BENCHMARK_CAPTURE(MeasureText, figure, "1,250", 0.0f);
