#pragma once

#include "ui/kit/view.h"

/// Who the user is.
namespace UserSummary
{
/// Portrait, name, role and level.
void ShowBriefly(View summary);
/// A `<user-summary>`: also his badge, rating and reputation, and his club.
void Show(View summary);
}
