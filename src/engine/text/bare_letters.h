#pragma once

#include <string>
#include <string_view>

namespace engine
{
/// Capitals without their accents. Names are searched in this form, as few keyboards have every letter.
std::string BareLetters(std::string_view text);
}
