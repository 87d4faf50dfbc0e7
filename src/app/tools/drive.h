#pragma once

#include "app/options.h"
#include "app/tools/script.h"

/// Plays a script, or with "-" what comes in line by line. A file stops at its first error. False after any error.
/// `restart` starts the program anew with the same options and `--resume`, on the same device.
bool Drive(const Options& options, const std::vector<std::string>& firstLines, Script::Memory memory);
