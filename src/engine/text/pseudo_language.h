#pragma once

#include <string>
#include <string_view>

/// English as hard on a layout as any language: words 40 % longer, three plurals, four cases. `--language long` shows
/// it.
namespace engine::PseudoLanguage
{
inline const std::string kPlurals = "ru"; // whose classes it counts in

/// Small vowels are repeated, so words stay readable.
std::string Translate(std::string_view text);
/// "Abbotten", "Abbottum" or "Abbottis". None for figures.
const std::string* FormOf(std::string_view name, std::string_view form);
}
