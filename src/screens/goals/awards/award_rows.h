#pragma once

#include "ui/kit/view.h"

class Club;
class Player;
class Staff;

/// Fill a row that has a portrait "face" and a caption, and let it open his profile. None hides the row.
View ShowWinner(View row, Player* player);
View ShowWinner(View row, Staff* manager);
/// The same for a row with a badge "badge".
View ShowWinner(View row, Club* club);
