#pragma once

#include "messages/ticker_tape_panel_type.h"

class Club;

/// The club tells the user something that needs no decision.
void TellUser(Club* club, TickerTapePanelType news, int delay = 0, int param1 = -1, int param2 = -1, int param3 = -1);

/// Directors and chairmen hear about the club's money; managers and coaches are spared it.
bool UserRunsBusiness();
