#pragma once

#include "app/tools/script.h"

/// Many screens in one go, each at the three sizes that layouts are made for. Every one is opened in a game of its own,
/// so that none sees what another's set-up has done. Both print the flaws, and are false after a flaw or an error.
namespace Exhibition
{
/// NAME-360x640.png and so on, and NAME.png with all three on one sheet.
bool TakePictures(const std::vector<Exhibit>& exhibits, const Script::Memory& memory, const std::string& folder);
/// In the language in use, and `alsoLong` once more with every text made longer.
bool Inspect(const std::vector<Exhibit>& exhibits, const Script::Memory& memory, bool alsoLong);
}
