#include "engine/text/text_util.h"

#include "engine/text/bare_letters.h"
#include "engine/text/icu.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

namespace engine
{
namespace
{
/// Takes the first character off a text that isn't empty.
char32_t TakeCharacter(std::string_view& text)
{
    const auto length = static_cast<int>(std::min<std::size_t>(text.size(), U8_MAX_LENGTH));
    int taken = 0;
    UChar32 character = 0;
    U8_NEXT_OR_FFFD(text.data(), taken, length, character);
    text.remove_prefix(taken);
    return character;
}

void Append(std::string& text, char32_t character)
{
    char bytes[U8_MAX_LENGTH];
    int length = 0;
    U8_APPEND_UNSAFE(bytes, length, character);
    text.append(bytes, length);
}

/// The letters without their accents, for U+00C0 to U+017F.
constexpr std::string_view kBareLetters = "AAAAAAACEEEEIIIIDNOOOOO*OUUUUYTSAAAAAAACEEEEIIIIDNOOOOO/OUUUUYTY"
                                          "AAAAAACCCCCCCCDDDDEEEEEEEEEEGGGGGGGGHHHHIIIIIIIIIIIIJJKKKLLLLLLL"
                                          "LLLNNNNNNNNNOOOOOOOORRRRRRSSSSSSSSTTTTTTUUUUUUUUUUUUWWYYYZZZZZZS";
static_assert(kBareLetters.size() == 0x180 - 0xC0);

char32_t BareLetter(char32_t letter)
{
    if (letter < 0x80)
        return letter >= 'a' && letter <= 'z' ? letter - 0x20 : letter;
    if (letter >= 0xC0 && letter < 0x180)
        return static_cast<unsigned char>(kBareLetters[letter - 0xC0]);
    switch (letter = u_toupper(letter))
    {
    case 0x218:
        return 'S';
    case 0x21A:
        return 'T';
    case 0x401:
        return 0x415; // Ё is listed with Е
    default:
        return letter;
    }
}
}

std::u32string ToCharacters(std::string_view text)
{
    std::u32string characters;
    characters.reserve(text.size());
    while (!text.empty())
        characters += TakeCharacter(text);
    return characters;
}

std::string ToText(std::u32string_view characters)
{
    std::string text;
    text.reserve(characters.size());
    for (const char32_t character : characters)
        Append(text, character);
    return text;
}

std::size_t CharacterCount(std::string_view text)
{
    std::size_t count = 0;
    for (; !text.empty(); ++count)
        TakeCharacter(text);
    return count;
}

std::string Characters(std::string_view text, std::size_t from, std::size_t count)
{
    for (; from > 0 && !text.empty(); --from)
        TakeCharacter(text);
    std::string_view rest = text;
    for (; count > 0 && !rest.empty(); --count)
        TakeCharacter(rest);
    return std::string(text.substr(0, text.size() - rest.size()));
}

std::string UpperCase(std::string_view text, std::string_view language)
{
    return FromIcu(ToIcu(text).toUpper(LocaleOf(language)));
}

std::string BareLetters(std::string_view text)
{
    std::string bare;
    bare.reserve(text.size());
    while (!text.empty())
    {
        const char32_t letter = TakeCharacter(text);
        if (letter == U'ß')
            bare += "SS";
        else
            Append(bare, BareLetter(letter));
    }
    return bare;
}

std::string SmallInitial(std::string_view text)
{
    const std::u32string start = ToCharacters(Characters(text, 0, 2));
    const bool isAbbreviation = start.size() > 1 && !u_islower(start[1]) && start[1] != ' ' && start[1] != U'’';
    if (Terms::Language() == "de-DE") // where only what doesn't begin with a noun has a form of its own
    {
        const std::string* within = Terms::FormOf(text, "within");
        return within ? *within : std::string(text);
    }
    if (isAbbreviation)
        return std::string(text);
    const std::string initial = FirstCharacter(text);
    return FromIcu(ToIcu(initial).toLower(LocaleOf(Terms::Language()))).append(text.substr(initial.size()));
}

std::string GreatInitial(std::string_view text)
{
    const std::string initial = FirstCharacter(text);
    return UpperCase(initial).append(text.substr(initial.size()));
}

char32_t LastLetter(std::string_view text)
{
    if (text.empty())
        return 0;
    int at = static_cast<int>(text.size());
    UChar32 letter = 0;
    U8_PREV(text.data(), 0, at, letter);
    return letter;
}

char32_t FirstLetter(std::string_view text) { return text.empty() ? 0 : ToCharacters(text.substr(0, 4))[0]; }

bool EndsInWord(std::string_view text, std::string_view word)
{
    if (!text.ends_with(word.substr(1)) || text.size() < word.size())
        return false;
    const std::string_view end = text.substr(text.size() - word.size());
    const bool isWord = end == word || (end[0] | 0x20) == word[0];
    return isWord && !u_isalpha(LastLetter(text.substr(0, text.size() - word.size())));
}

int CompareNames(std::string_view a, std::string_view b)
{
    std::string_view restA = a, restB = b;
    while (!restA.empty() && !restB.empty())
    {
        const char32_t letterA = BareLetter(TakeCharacter(restA));
        const char32_t letterB = BareLetter(TakeCharacter(restB));
        if (letterA != letterB)
            return letterA < letterB ? -1 : 1;
    }
    if (restA.empty() != restB.empty())
        return restA.empty() ? -1 : 1;
    return a.compare(b);
}
}
