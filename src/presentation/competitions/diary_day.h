#pragma once

#include "ui/kit/view.h"

class Fixture;
struct DiaryEntry;

/// Fills a `<day-sign/>` with what the user's club does on a day, and gives the same in words. Either may be none.
/// Brief words leave out how hard it trains and how it travels.
std::string ShowDiaryDay(View sign, const DiaryEntry* entry, const Fixture* match, bool brief = false);

/// Says what the signs of working days mean, a row for each: its icons, `work` in the rows of `signs`, and the text
/// `means`.
void ShowDiaryKey(View key);
