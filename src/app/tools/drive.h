#pragma once

#include "app/tools/script.h"

/// Plays a script, or with "-" what comes in line by line. A file stops at its first error. False after any error.
/// `restart` starts the program anew with these arguments and `--resume`, on the same device.
bool Drive(const std::string& file, const std::vector<std::string>& firstLines, Script::Memory memory,
           std::vector<std::string> programArguments, bool resumes);
