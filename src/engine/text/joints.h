#pragma once

#include <string>
#include <string_view>

namespace engine
{
/// Adds words to a text. Chinese has no blank between two of its characters.
void JoinWords(std::string& text, std::string_view next);

/// A name as it stands between these words. The game knows which names bring an article into a sentence.
inline std::string (*NameBetween)(std::string_view text, std::string_view name, std::string_view next) =
    [](std::string_view, std::string_view name, std::string_view) { return std::string(name); };

/// Adds a value to a text. A small word before it changes as in speech: "de" and "Abbott" give "d’Abbott".
void JoinValue(std::string& text, std::string_view value, std::string_view next);
}
