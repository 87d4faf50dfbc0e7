#include "engine/text/proofreader.h"

#include "engine/text/icu.h"

#include <unicode/plurrule.h>

namespace engine
{
static std::set<std::string, std::less<>> ClassesOf(std::string_view language, UPluralType type)
{
    constexpr int kMost = 200; // "many" of the Romance languages begins at a million, and few texts need it
    UErrorCode status = U_ZERO_ERROR;
    const std::unique_ptr<icu::PluralRules> rules(icu::PluralRules::forLocale(LocaleOf(language), type, status));
    CheckIcu(status, "plurals");
    std::set<std::string, std::less<>> classes{"other"};
    for (int number = 0; number <= kMost; ++number)
        classes.insert(FromIcu(rules->select(number)));
    return classes;
}

Proofreader::Proofreader(std::string_view language, const Texts& translation, const Texts& english)
    : _translation(translation), _english(english), _plurals(ClassesOf(language, UPLURAL_TYPE_CARDINAL)),
      _ordinals(ClassesOf(language, UPLURAL_TYPE_ORDINAL))
{
    for (const auto& [key, text] : translation)
        if (const std::size_t at = key.find('@'); at != key.npos)
            _forms.insert(key.substr(at + 1));
}

std::vector<std::string> Proofreader::FaultsOf(const std::string& key) const
{
    if (key.find('@') != key.npos)
        return {};
    const auto english = _english.find(key);
    if (english == _english.end())
        return {"the English has no such key"};
    std::vector<std::string> faults;
    try
    {
        const std::string& text = _translation.at(key);
        const Message message(text);
        const std::set<std::size_t> places = Message(english->second).Places();
        for (const std::size_t place : message.Places())
            if (!places.contains(place))
                faults.push_back(fmt::format("the English has no {{{}}}", place));
        if (text.find("'{") != text.npos && english->second.find("'{") == text.npos)
            faults.push_back("a straight apostrophe silences the brace after it: write ’");
        Check(message.Read(), faults);
    }
    catch (const FormatError& error)
    {
        faults.push_back(error.what());
    }
    return faults;
}

std::vector<std::string> Proofreader::MissingPlaces(const std::string& key) const
{
    std::vector<std::string> missing;
    const std::set<std::size_t> places = Message(_translation.at(key)).Places();
    for (const std::size_t place : Message(_english.at(key)).Places())
        if (!places.contains(place))
            missing.push_back(fmt::format("{{{}}}", place));
    return missing;
}

void Proofreader::Check(const Message::Pieces& pieces, std::vector<std::string>& faults) const
{
    using Kind = Message::Piece::Kind;
    for (const Message::Piece& piece : pieces)
    {
        if (!piece.form.empty() && !_forms.contains(piece.form))
            faults.push_back(fmt::format("no name has a form \"@{}\"", piece.form));
        if (piece.kind == Kind::Plural || piece.kind == Kind::Ordinal)
            for (const std::string& each : piece.kind == Kind::Plural ? _plurals : _ordinals)
                if (std::ranges::find(piece.choices, each, &Message::Piece::Choice::when) == piece.choices.end())
                    faults.push_back(fmt::format("\"{} {{…}}\" is missing for some numbers", each));
        for (const Message::Piece::Choice& choice : piece.choices)
            Check(choice.pieces, faults);
    }
}
}
