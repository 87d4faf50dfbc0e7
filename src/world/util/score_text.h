#pragma once

#include "engine/text/format.h"

/// "2 – 1" on a board; a German reads "2:1", a Brazilian "2 x 1".
std::string ScoreText(const engine::FormatValue& home, const engine::FormatValue& away);
