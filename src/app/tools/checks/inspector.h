#pragma once

#include "app/tools/sight.h"

/// What is wrong with the screen, a sentence each. A layout allows a flaw on purpose with may="cut", "overlap", "small"
/// or "faint". What the user has `typed` may look like anything.
std::vector<std::string> FindFlaws(const Sight& sight, const std::vector<std::string>& typed = {});
