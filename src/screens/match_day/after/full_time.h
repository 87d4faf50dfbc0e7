#pragma once

#include "ui/kit/view.h"
#include "ui/sound_effect.h"

class Fixture;
struct MatchPrize;

/// What the summary and the results have in common.
namespace FullTime
{
/// Fills a <match-prize> with this share of it.
void ShowPrize(View row, const MatchPrize& prize, float share);
/// Pays it, and says why when the wallet has no room for all of it.
void Pay(View row, MatchPrize& prize);
/// The same with its sound, and shows it.
void PayBonus(View row, MatchPrize& bonus);
SFX GetFullTimeCommentary(const Fixture& fixture);
}
