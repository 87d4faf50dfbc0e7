#pragma once

#include "calendar/diary/diary_manager.h"

/// What the head scout finds out about the user's next opponents.
namespace OpponentReport
{
/// Basic: how they set up, and their results. Partial: also how they attack, their set plays and their best players.
/// Full: also what they do best and worst.
enum class Level { Basic = 1, Partial = 2, Full = 3 };

/// None while no report is pending.
Club* Pending();
Level GetLevel();
/// In coins.
int GetFullScoutReportCost(Level level);
/// It holds until the user's next match is over. False when he can't pay.
bool OnPurchaseFullScoutReport();

/// In a word, how well they have drilled it.
std::string Rate(DiarySession drill);
DiarySession Strength();
DiarySession Weakness();
/// The two with the best marks, and between equals the better players.
std::vector<Player*> StarPlayers(const Club& opponent);
}
