#pragma once

#include <string>
#include <string_view>

namespace engine
{
/// A term as it speaks to a woman or a man who needn't be the reader: the owner of another saved career, for one.
const std::string& TermAsSaidTo(bool aWoman, std::string_view key);
}
