#pragma once

#include "engine/core/date.h"

#include <string>

/// A date that stands alone. Most languages write days and months small in a sentence.
std::string DateLabel(engine::Date date, const std::string& pattern);
