#include "engine/text/joints.h"

#include "engine/text/bare_letters.h"
#include "engine/text/terms.h"
#include "engine/text/text_util.h"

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

/// A small word and the beginning of a value that melt into one.
struct Melting
{
    std::string_view language, word, beginning, melted;
};
constexpr Melting kMeltings[] = {
    {"fr-FR", "à ", "le ", "au "},      {"fr-FR", "À ", "le ", "Au "},     {"fr-FR", "à ", "les ", "aux "},
    {"fr-FR", "de ", "le ", "du "},     {"fr-FR", "de ", "les ", "des "},  {"fr-FR", "si ", "il ", "s’il "},
    {"fr-FR", "si ", "ils ", "s’ils "}, {"es", "a ", "el ", "al "},        {"es", "de ", "el ", "del "},
    {"de-DE", "bei ", "dem ", "beim "}, {"de-DE", "von ", "dem ", "vom "}, {"de-DE", "zu ", "dem ", "zum "},
    {"de-DE", "zu ", "der ", "zur "},   {"de-DE", "des ", "des ", "des "}, {"de-DE", "des ", "der ", "der "},
    {"de-DE", "des ", "von ", "von "},  {"it-IT", "a ", "il ", "al "},     {"it-IT", "a ", "lo ", "allo "},
    {"it-IT", "a ", "la ", "alla "},    {"it-IT", "a ", "l’", "all’"},     {"it-IT", "di ", "il ", "del "},
    {"it-IT", "di ", "lo ", "dello "},  {"it-IT", "di ", "la ", "della "}, {"it-IT", "di ", "l’", "dell’"},
    {"it-IT", "da ", "il ", "dal "},    {"it-IT", "da ", "lo ", "dallo "}, {"it-IT", "da ", "la ", "dalla "},
    {"it-IT", "da ", "l’", "dall’"},    {"it-IT", "su ", "il ", "sul "},   {"it-IT", "su ", "lo ", "sullo "},
    {"it-IT", "su ", "la ", "sulla "},  {"it-IT", "su ", "l’", "sull’"},   {"it-IT", "il ", "il ", "il "},
    {"it-IT", "il ", "lo ", "lo "},     {"it-IT", "il ", "la ", "la "},    {"it-IT", "il ", "l’", "l’"},
    {"it-IT", "il ", "i ", "i "},       {"it-IT", "il ", "gli ", "gli "},  {"pt", "de ", "o ", "do "},
    {"pt", "de ", "a ", "da "},         {"pt", "em ", "o ", "no "},        {"pt", "em ", "a ", "na "},
    {"pt", "por ", "o ", "pelo "},      {"pt", "por ", "a ", "pela "},     {"pt", "a ", "o ", "ao "},
    {"pt", "A ", "a ", "À "},           {"pt", "a ", "a ", "à "},          {"pt", "o ", "a ", "a "},
    {"pt", "do ", "a ", "da "},         {"pt", "no ", "a ", "na "},        {"pt", "Ao ", "a ", "À "},
    {"pt", "ao ", "a ", "à "},          {"pt", "pelo ", "a ", "pela "},    {"pt", "pro ", "a ", "pra "},
    {"pt", "o ", "os ", "os "},         {"pt", "do ", "os ", "dos "},      {"pt", "no ", "os ", "nos "},
    {"pt", "ao ", "os ", "aos "},       {"pt", "pelo ", "os ", "pelos "},  {"pt", "pro ", "os ", "pros "},
};

const Melting* MeltingOf(std::string_view text, std::string_view value)
{
    const auto found = std::ranges::find_if(kMeltings, [&](const Melting& melting) {
        return Terms::Language() == melting.language && value.starts_with(melting.beginning) &&
               EndsInWord(text, melting.word);
    });
    return found != std::end(kMeltings) ? found : nullptr;
}

void ReplaceWord(std::string& text, std::string_view word, std::string_view with)
{
    const std::size_t at = text.size() - word.size();
    const bool isCapital = text[at] != word[0];
    text.replace(at, word.size(), with);
    if (isCapital)
        text[at] ^= 0x20;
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

bool Melts(std::string_view text, std::string_view value) { return MeltingOf(text, value); }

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
        if (const Melting* melting = MeltingOf(text, value))
        {
            ReplaceWord(text, melting->word, melting->melted);
            text += value.substr(melting->beginning.size());
            return;
        }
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
