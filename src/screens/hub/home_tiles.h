#pragma once

#include "ui/kit/view.h"

class Club;

/// The cards of the home screen: small summaries, each of which opens the screen that knows more.
namespace HomeTiles
{
void Refresh(View screen, Club& club);
void RefreshInbox(View tile);
}
