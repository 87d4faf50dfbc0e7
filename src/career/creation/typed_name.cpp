#include "career/creation/typed_name.h"

#include "engine/text/text_util.h"

static bool IsBlank(char32_t c)
{
    return c == U' ' || c == U'\t' || c == U'\n' || c == 0xA0 || (c >= 0x2000 && c <= 0x200A) || c == 0x202F ||
           c == 0x3000 || c == 0x3164;
}

/// Control characters, the marks that steer lines and their direction, and bytes that were no text.
static bool IsUnseen(char32_t c)
{
    return c < 0x20 || (c >= 0x7F && c <= 0x9F) || (c >= 0x200B && c <= 0x200F) || (c >= 0x2028 && c <= 0x202E) ||
           (c >= 0x2060 && c <= 0x206F) || c == 0xFEFF || c == 0xFFFD;
}

TypedName::TypedName(std::string_view typed, bool mayBeEmpty, std::size_t mostCharacters)
{
    std::u32string name;
    for (const char32_t character : engine::ToCharacters(typed))
    {
        if (name.size() == mostCharacters)
            break;
        if (!IsBlank(character) && !IsUnseen(character))
            name += character;
        else if (IsBlank(character) && !name.empty() && !name.ends_with(U' '))
            name += U' ';
    }
    if (name.ends_with(U' '))
        name.pop_back();
    _text = engine::ToText(name);

    if (_text.empty() && !mayBeEmpty)
        _refusal = "NameIsEmpty";
    else if (_text.find_first_of("<>{}") != std::string::npos) // they mark colours and places in the game's texts
        _refusal = "NameHasBrackets";
}

std::string TypedName::FromStranger(std::string_view sent)
{
    constexpr std::size_t kLongestLine = 64;
    return TypedName(sent, true, kLongestLine).Text();
}

std::string TypedName::Refusal() const { return _refusal ? engine::Terms::Get(_refusal) : std::string(); }
