#pragma once

#include <string>
#include <string_view>

namespace engine
{
/// Adds words to a text. Chinese has no blank between two of its characters.
void JoinWords(std::string& text, std::string_view next);

/// Adds a value to a text. A small word before it changes as in speech: "de" and "Abbott" give "d’Abbott".
/// Many clubs bring their article, or a word of their own in Russian, for which the words that follow count as well.
void JoinValue(std::string& text, std::string_view value, std::string_view next);
}
