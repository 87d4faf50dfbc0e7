#pragma once

#include <string>
#include <string_view>

/// A name as the user typed it, made fit to be stored and to stand inside any sentence of the game.
class TypedName
{
public:
    static constexpr std::size_t kMostCharacters = 24;
    static constexpr std::size_t kLongestInWorld = 48; // some clubs and grounds have long names from the start

    /// What can't be seen is dropped, blanks are single and inside, and the end is cut at a whole character.
    explicit TypedName(std::string_view typed, bool mayBeEmpty = false, std::size_t mostCharacters = kMostCharacters);

    /// One short line of whatever a service or another player has sent to be shown.
    static std::string FromStranger(std::string_view sent);

    const std::string& Text() const { return _text; }
    bool IsFit() const { return !_refusal; }
    /// What to do about it, in the user's language; empty when it is fit.
    std::string Refusal() const;

private:
    std::string _text;
    const char* _refusal = nullptr;
};
