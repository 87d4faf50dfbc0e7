#pragma once

#include <string>
#include <string_view>

namespace engine
{
/// Adds words to a text. Chinese has no blank between two of its characters.
void JoinWords(std::string& text, std::string_view next);

/// Whether the last word of a text and the first of a value become one: "de" and "les …" give "des …".
bool Melts(std::string_view text, std::string_view value);

/// A name as it stands between these words, in whole sentences or in a headline. The game knows which names bring an
/// article.
inline std::string (*NameBetween)(std::string_view text, std::string_view name, std::string_view next,
                                  bool inSentences) = [](std::string_view, std::string_view name, std::string_view,
                                                         bool) { return std::string(name); };

/// Adds a value to a text. A small word before it changes as in speech: "de" and "Abbott" give "d’Abbott".
void JoinValue(std::string& text, std::string_view value, std::string_view next, bool inSentences);
}
