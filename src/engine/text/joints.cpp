#include "engine/text/joints.h"

#include "engine/text/bare_letters.h"
#include "engine/text/terms.h"
#include "engine/text/text_util.h"

#include <array>

namespace engine
{
namespace
{
/// A small word that changes before certain letters.
struct Joint
{
    std::string_view language, word, joined, before;
};
constexpr Joint kJoints[] = {
    {"fr-FR", "de ", "d’", "AEIOU"},
    {"fr-FR", "le ", "l’", "AEIOU"},
    {"fr-FR", "la ", "l’", "AEIOU"},
    {"fr-FR", "que ", "qu’", "AEIOU"},
    {"fr-FR", "lorsque ", "lorsqu’", "AEIOU"},
    {"fr-FR", "puisque ", "puisqu’", "AEIOU"},
    {"it-IT", "a ", "ad ", "A"},
    {"it-IT", "e ", "ed ", "E"},
    {"es", "y ", "e ", "I"},
    {"es", "o ", "u ", "O"},
    {"ru", "с ", "со ", "SZ2"},
    {"ru", "С ", "Со ", "SZ2"},
};

/// What a small word becomes with each article that a value may begin with: "de" and "les …" give "des …". A language's
/// first row has the articles alone. Where a text has a row's first one itself, as in "o {0}" or "do {0}", the value's
/// own takes its place.
struct Melting
{
    std::string_view language, word;
    std::array<std::string_view, 7> melted;
};
constexpr Melting kMeltings[] = {
    {"fr-FR", "", {"le ", "les ", "il ", "ils "}},
    {"fr-FR", "À ", {"Au ", "Aux "}},
    {"fr-FR", "à ", {"au ", "aux "}},
    {"fr-FR", "de ", {"du ", "des "}},
    {"fr-FR", "si ", {"", "", "s’il ", "s’ils "}},
    {"es", "", {"el "}},
    {"es", "a ", {"al "}},
    {"es", "de ", {"del "}},
    {"de-DE", "", {"des ", "dem ", "der ", "von "}},
    {"de-DE", "bei ", {"", "beim "}},
    {"de-DE", "von ", {"", "vom "}},
    {"de-DE", "zu ", {"", "zum ", "zur "}},
    {"it-IT", "", {"il ", "lo ", "la ", "l’", "i ", "gli ", "le "}},
    {"it-IT", "a ", {"al ", "allo ", "alla ", "all’", "ai ", "agli ", "alle "}},
    {"it-IT", "da ", {"dal ", "dallo ", "dalla ", "dall’", "dai ", "dagli ", "dalle "}},
    {"it-IT", "di ", {"del ", "dello ", "della ", "dell’", "dei ", "degli ", "delle "}},
    {"it-IT", "su ", {"sul ", "sullo ", "sulla ", "sull’", "sui ", "sugli ", "sulle "}},
    {"pt", "", {"o ", "a ", "os ", "as "}},
    {"pt", "A ", {"Ao ", "À ", "Aos ", "Às "}},
    {"pt", "a ", {"ao ", "à ", "aos ", "às "}},
    {"pt", "de ", {"do ", "da ", "dos ", "das "}},
    {"pt", "em ", {"no ", "na ", "nos ", "nas "}},
    {"pt", "por ", {"pelo ", "pela ", "pelos ", "pelas "}},
    {"pt", "pro ", {"pro ", "pra ", "pros ", "pras "}},
};

void ReplaceWord(std::string& text, std::string_view word, std::string_view with)
{
    const std::size_t at = text.size() - word.size();
    const bool isCapital = text[at] != word[0];
    text.replace(at, word.size(), with);
    if (isCapital)
        text[at] ^= 0x20;
}

/// Adds a value whose article melts with the word before it. Else nothing happens.
bool JoinMelted(std::string& text, std::string_view value)
{
    const Melting* articles = std::ranges::find(kMeltings, Terms::Language(), &Melting::language);
    for (const Melting* row = articles; row != std::end(kMeltings) && row->language == Terms::Language(); ++row)
        for (const std::string_view word : {row->word, row->melted[0]})
            for (std::size_t i = 0; i < row->melted.size() && !word.empty() && EndsInWord(text, word); ++i)
                if (!row->melted[i].empty() && value.starts_with(articles->melted[i]))
                {
                    ReplaceWord(text, word, row->melted[i]);
                    text += value.substr(articles->melted[i].size());
                    return true;
                }
    return false;
}

/// "со Stourmere" and "со 2 июля", but "с Sharnwick" and "с SC Tejomar".
bool HissesBeforeConsonant(std::string_view letters)
{
    if (letters.starts_with("2 "))
        return true;
    if (letters.size() < 3 || letters[2] < 'A' || letters == "SCH")
        return false;
    return std::string_view("BCDFGKLMNPQRTV").find(letters[letters[1] == 'H' ? 2 : 1]) != std::string_view::npos;
}

/// Spaniards don't hear an H, and the I of "Ian" and "Hierro" is a consonant to them.
bool IsHeardBefore(std::string_view letters, const Joint& joint)
{
    if (joint.language == "ru" && !HissesBeforeConsonant(letters))
        return false;
    if (joint.language == "es")
    {
        letters.remove_prefix(letters.starts_with('H'));
        if (letters.starts_with('I') && letters.find_first_of("AEOU") == 1)
            return false;
    }
    return !letters.empty() && joint.before.find(letters[0]) != joint.before.npos;
}

bool IsChinese(char32_t letter) { return letter >= 0x3000 && letter < 0xFF60; }
bool IsChineseSign(char32_t letter) { return IsChinese(letter) && (letter < 0x3040 || letter > 0xFF00); }

/// A blank stands only between a Latin word and a character.
bool StandsTogether(char32_t before, char32_t after)
{
    return (IsChinese(before) && IsChinese(after)) || IsChineseSign(before) || IsChineseSign(after);
}
}

bool Melts(std::string_view text, std::string_view value)
{
    std::string joined(text);
    return JoinMelted(joined, value);
}

void JoinWords(std::string& text, std::string_view next)
{
    if (Terms::Language() == "zh-CN")
    {
        const bool blankBefore = text.ends_with(' '), blankAfter = next.starts_with(' ');
        const char32_t before = LastLetter(std::string_view(text).substr(0, text.size() - blankBefore));
        if (blankBefore != blankAfter && StandsTogether(before, FirstLetter(next.substr(blankAfter))))
        {
            if (blankBefore)
                text.pop_back();
            next.remove_prefix(blankAfter);
        }
    }
    text += next;
}

void JoinValue(std::string& text, std::string_view value, std::string_view next, bool inSentences)
{
    const std::string asItStands = NameBetween(text, value, next, inSentences);
    value = asItStands;
    if (text.ends_with(' ') && !value.empty())
    {
        if (JoinMelted(text, value))
            return;
        for (const Joint& joint : kJoints)
            if (Terms::Language() == joint.language && EndsInWord(text, joint.word))
            {
                if (IsHeardBefore(BareLetters(Characters(value, 0, 3)), joint))
                    ReplaceWord(text, joint.word, joint.joined);
                break;
            }
    }
    JoinWords(text, value);
}
}
