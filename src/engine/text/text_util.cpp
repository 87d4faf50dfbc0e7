#include "engine/text/text_util.h"

#include "engine/text/bare_letters.h"

#include <algorithm>

namespace engine
{
namespace
{
constexpr char32_t kUnreadable = 0xFFFD;

/// Takes the first character off a text that isn't empty.
char32_t TakeCharacter(std::string_view& text)
{
    const auto byte = [&](std::size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u; };
    const unsigned lead = byte(0);
    const std::size_t length = lead < 0x80   ? 1
                               : lead < 0xC2 ? 0
                               : lead < 0xE0 ? 2
                               : lead < 0xF0 ? 3
                               : lead < 0xF5 ? 4
                                             : 0;

    char32_t character = length < 2 ? lead : lead & (0x7Fu >> length);
    std::size_t taken = 1;
    while (taken < length && (byte(taken) & 0xC0) == 0x80)
        character = character << 6 | (byte(taken++) & 0x3F);
    text.remove_prefix(taken);

    constexpr char32_t kLeast[] = {0, 0, 0x80, 0x800, 0x10000};
    const bool surrogate = character >= 0xD800 && character < 0xE000;
    if (length == 0 || taken < length || character < kLeast[length] || character > 0x10FFFF || surrogate)
        return kUnreadable;
    return character;
}

void Append(std::string& text, char32_t character)
{
    const auto add = [&](char32_t byte) { text += static_cast<char>(byte); };
    const auto rest = [&](int shift) { add(0x80 | (character >> shift & 0x3F)); };
    if (character < 0x80)
        add(character);
    else if (character < 0x800)
        add(0xC0 | character >> 6), rest(0);
    else if (character < 0x10000)
        add(0xE0 | character >> 12), rest(6), rest(0);
    else
        add(0xF0 | character >> 18), rest(12), rest(6), rest(0);
}

/// Blocks in which capital and small letter alternate, beginning with a capital.
constexpr char32_t kPairs[][2] = {{0x100, 0x12F}, {0x132, 0x137}, {0x139, 0x148},   {0x14A, 0x177},
                                  {0x179, 0x17E}, {0x218, 0x21B}, {0x1E00, 0x1E95}, {0x1EA0, 0x1EFF}};

char32_t Capital(char32_t letter)
{
    if ((letter >= 'a' && letter <= 'z') || (letter >= 0xE0 && letter <= 0xFE && letter != 0xF7) ||
        (letter >= 0x430 && letter <= 0x44F) || (letter >= 0x3B1 && letter <= 0x3C9 && letter != 0x3C2))
        return letter - 0x20;
    if (letter >= 0x450 && letter <= 0x45F)
        return letter - 0x50;
    if (letter == 0xFF)
        return 0x178;
    if (letter == 0x131)
        return 'I';
    for (const auto& [first, last] : kPairs)
        if (letter >= first && letter <= last && (letter - first) % 2 == 1)
            return letter - 1;
    return letter;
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
    switch (letter = Capital(letter))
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
    const bool turkish = language == "tr";
    std::string capitals;
    capitals.reserve(text.size());
    while (!text.empty())
    {
        const char32_t letter = TakeCharacter(text);
        if (letter == U'ß')
            capitals += "SS";
        else
            Append(capitals, turkish && letter == 'i' ? U'İ' : Capital(letter));
    }
    return capitals;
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
    const bool isAbbreviation =
        text.size() > 1 && ((text[1] >= 'A' && text[1] <= 'Z') || (text[1] >= '0' && text[1] <= '9'));
    if (text.empty() || isAbbreviation)
        return std::string(text);
    std::string_view rest = text;
    const char32_t initial = TakeCharacter(rest);
    std::string result;
    for (const char32_t small : {initial + 0x20, initial + 0x50, initial + 1})
        if (result.empty() && Capital(small) == initial)
            Append(result, small);
    return result.empty() ? std::string(text) : result.append(rest);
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
