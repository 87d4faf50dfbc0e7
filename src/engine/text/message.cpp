#include "engine/text/message.h"

#include "engine/text/icu.h"
#include "engine/text/joints.h"
#include "engine/text/pseudo_language.h"
#include "engine/text/text_util.h"

#include <charconv>
#include <cmath>
#include <limits>
#include <map>
#include <unicode/messagepattern.h>
#include <unicode/numberformatter.h>
#include <unicode/plurrule.h>
#include <unicode/uchar.h>
#include <unordered_map>

namespace engine
{
namespace
{
using Piece = Message::Piece;
using Pieces = Message::Pieces;

constexpr std::string_view kAnyNumber = "#,##0.###";

class MessageReader
{
public:
    explicit MessageReader(std::string_view text) : _text(ToIcu(text))
    {
        UParseError where{};
        _pattern.parse(_text, &where, _status);
        if (U_FAILURE(_status))
            Refuse(fmt::format("something is wrong after \"{}\"", FromIcu(where.preContext)));
    }

    Pieces ReadAll()
    {
        int at = 0;
        return ReadMessage(at, 0);
    }

private:
    [[noreturn]] void Refuse(const std::string& why) const
    {
        throw FormatError(fmt::format("The text \"{}\" can't be read: {}", FromIcu(_text), why));
    }

    std::string TextOf(int part) const { return FromIcu(_pattern.getSubstring(_pattern.getPart(part))); }

    /// From the part that opens a message to the one that ends it. "#" stands for the value of `counted`.
    Pieces ReadMessage(int& at, std::size_t counted)
    {
        Pieces pieces;
        const bool isWhole = at == 0;
        for (int from = _pattern.getPart(at).getLimit();; from = _pattern.getPart(at).getLimit())
        {
            const bool isQuoted = _pattern.getPartType(at) == UMSGPAT_PART_TYPE_SKIP_SYNTAX;
            const icu::MessagePattern::Part& part = _pattern.getPart(++at);
            if (const std::string words = FromIcu(_text.tempSubStringBetween(from, part.getIndex())); !words.empty())
            {
                if (isWhole && !isQuoted && words.find('}') != words.npos)
                    Refuse("a closing brace has no partner");
                pieces.push_back({.text = words});
            }
            if (part.getType() == UMSGPAT_PART_TYPE_MSG_LIMIT)
                return pieces;
            if (part.getType() == UMSGPAT_PART_TYPE_REPLACE_NUMBER)
                pieces.push_back({.kind = Piece::Kind::Value, .text = std::string(kAnyNumber), .place = counted});
            else if (part.getType() == UMSGPAT_PART_TYPE_ARG_START)
                pieces.push_back(ReadPlace(at));
        }
    }

    Piece ReadPlace(int& at)
    {
        const int end = _pattern.getLimitPartIndex(at);
        const UMessagePatternArgType type = _pattern.getPart(at).getArgType();
        Piece piece{.kind = KindOf(type)};
        ReadName(TextOf(++at), piece);
        ++at;
        if (type == UMSGPAT_ARG_TYPE_SIMPLE)
            piece.text = ReadStyle(at, end);
        else if (type != UMSGPAT_ARG_TYPE_NONE)
            while (at < end)
                piece.choices.push_back(ReadChoice(at, piece.place));
        at = end;
        return piece;
    }

    Piece::Kind KindOf(UMessagePatternArgType type) const
    {
        switch (type)
        {
        case UMSGPAT_ARG_TYPE_PLURAL:
            return Piece::Kind::Plural;
        case UMSGPAT_ARG_TYPE_SELECTORDINAL:
            return Piece::Kind::Ordinal;
        case UMSGPAT_ARG_TYPE_SELECT:
            return Piece::Kind::Select;
        case UMSGPAT_ARG_TYPE_CHOICE:
            Refuse("use plural or select instead of choice");
        default:
            return Piece::Kind::Value;
        }
    }

    /// "0", "in_0" or "you".
    void ReadName(const std::string& name, Piece& piece) const
    {
        if (name == "you" && piece.kind == Piece::Kind::Select)
        {
            piece.place = Piece::kReader;
            return;
        }
        const std::size_t digits = name.find_last_not_of("0123456789") + 1;
        const char* end = name.data() + name.size();
        const bool isForm = digits > 1 && name[digits - 1] == '_';
        if ((digits > 0 && !isForm) || std::from_chars(name.data() + digits, end, piece.place).ec != std::errc())
            Refuse(fmt::format("{{{}}} is no place", name));
        piece.form = name.substr(0, digits - isForm);
    }

    std::string ReadStyle(int at, int end) const
    {
        if (TextOf(at) != "number")
            Refuse(fmt::format("\"{}\" isn't known; there are number, plural, selectordinal and select", TextOf(at)));
        std::string style = at + 1 < end ? TextOf(at + 1) : std::string(kAnyNumber);
        style.erase(0, style.find_first_not_of(' '));
        if (style != "integer" && style.find_first_not_of("#,0.") != style.npos)
            Refuse(fmt::format("\"{}\" is no way to write a number; \"integer\" and \"0.00\" are", style));
        return style == "integer" ? "#,##0" : style;
    }

    Piece::Choice ReadChoice(int& at, std::size_t place)
    {
        if (_pattern.getPartType(at) != UMSGPAT_PART_TYPE_ARG_SELECTOR)
            Refuse("an offset isn't known");
        Piece::Choice choice{TextOf(at), std::numeric_limits<double>::quiet_NaN(), {}};
        if (icu::MessagePattern::Part::hasNumericValue(_pattern.getPartType(++at)))
            choice.count = _pattern.getNumericValue(_pattern.getPart(at++));
        choice.pieces = ReadMessage(at, place);
        ++at;
        return choice;
    }

    icu::UnicodeString _text;
    UErrorCode _status = U_ZERO_ERROR;
    icu::MessagePattern _pattern{_status};
};

const icu::PluralRules& RulesOf(const std::string& language, UPluralType type)
{
    thread_local std::map<std::pair<std::string, UPluralType>, std::unique_ptr<icu::PluralRules>> known;
    std::unique_ptr<icu::PluralRules>& rules = known[{language, type}];
    if (!rules)
    {
        UErrorCode status = U_ZERO_ERROR;
        rules.reset(icu::PluralRules::forLocale(LocaleOf(language), type, status));
        CheckIcu(status, "plurals");
    }
    return *rules;
}

int DecimalsShown(const FormatValue& number)
{
    const char mark = FormatValue(0.5).ToText("0.0")[1];
    const std::string text = number.ToText();
    const std::size_t at = text.rfind(mark);
    return at == text.npos ? 0 : static_cast<int>(text.size() - at) - 1;
}

/// "one", "few" or "other". It goes by what the reader sees: "1 point", but "1.0 points".
std::string ClassOf(double count, int decimals, const icu::PluralRules& rules)
{
    if (decimals == 0)
        return FromIcu(rules.select(count));
    UErrorCode status = U_ZERO_ERROR;
    const auto writer = icu::number::NumberFormatter::withLocale(icu::Locale::getRoot())
                            .precision(icu::number::Precision::fixedFraction(decimals));
    const icu::UnicodeString name = rules.select(writer.formatDouble(count, status), status);
    CheckIcu(status, "plurals");
    return FromIcu(name);
}

/// Headlines, labels and scores don't.
bool SpeaksInSentences(const Pieces& pieces)
{
    return std::ranges::any_of(pieces, [](const Piece& piece) {
        const std::size_t stop = piece.text.find_last_of(".!?");
        return piece.kind == Piece::Kind::Words && stop != piece.text.npos &&
               !u_isalnum(FirstLetter(std::string_view(piece.text).substr(stop + 1)));
    });
}

class MessageWriter
{
public:
    MessageWriter(std::span<const FormatValue> values, bool readerIsWoman, bool inSentences)
        : _values(values), _readerIsWoman(readerIsWoman), _inSentences(inSentences)
    {
    }

    void Write(const Pieces& pieces)
    {
        for (const Piece& piece : pieces)
            if (piece.kind == Piece::Kind::Words)
                JoinWords(_text, piece.text);
            else if (piece.kind == Piece::Kind::Value)
                JoinValue(_text, Shown(piece), WordsAfter(piece, pieces), _inSentences);
            else
                Write(Chosen(piece).pieces);
    }
    std::string Take() { return std::move(_text); }

private:
    static std::string_view WordsAfter(const Piece& piece, const Pieces& pieces)
    {
        const Piece* next = &piece + 1;
        const bool isWords = next != pieces.data() + pieces.size() && next->kind == Piece::Kind::Words;
        return isWords ? std::string_view(next->text) : std::string_view();
    }

    const FormatValue& ValueOf(const Piece& piece) const
    {
        if (piece.place >= _values.size())
            throw FormatError(fmt::format("There is no value for {{{}}}", piece.place));
        return _values[piece.place];
    }

    std::string Shown(const Piece& piece) const
    {
        std::string text = ValueOf(piece).ToText(piece.text);
        if (!piece.form.empty())
            if (const std::string* form = Terms::FormOf(text, piece.form))
                return *form;
        return text;
    }

    const Piece::Choice& Chosen(const Piece& piece) const
    {
        const std::optional<double> count = piece.kind == Piece::Kind::Select ? std::nullopt : ValueOf(piece).Count();
        for (const Piece::Choice& choice : piece.choices)
            if (count == choice.count)
                return choice;
        const std::string when = KeywordFor(piece, count);
        const auto named = std::ranges::find(piece.choices, when, &Piece::Choice::when);
        return named != piece.choices.end() ? *named : *std::ranges::find(piece.choices, "other", &Piece::Choice::when);
    }

    std::string KeywordFor(const Piece& piece, std::optional<double> count) const
    {
        if (piece.place == Piece::kReader)
            return _readerIsWoman ? "female" : "male";
        if (piece.kind == Piece::Kind::Select)
        {
            const std::string text = ValueOf(piece).ToText();
            const std::string* form = piece.form.empty() ? &text : Terms::FormOf(text, piece.form);
            return form ? *form : "other";
        }
        const UPluralType type = piece.kind == Piece::Kind::Plural ? UPLURAL_TYPE_CARDINAL : UPLURAL_TYPE_ORDINAL;
        const std::string& language = Terms::IsLong() ? PseudoLanguage::kPlurals : Terms::Language();
        return count ? ClassOf(*count, DecimalsShown(ValueOf(piece)), RulesOf(language, type)) : "other";
    }

    std::span<const FormatValue> _values;
    bool _readerIsWoman, _inSentences;
    std::string _text;
};

void AddPlaces(const Pieces& pieces, std::set<std::size_t>& places)
{
    for (const Piece& piece : pieces)
    {
        if (piece.kind != Piece::Kind::Words && piece.place != Piece::kReader)
            places.insert(piece.place);
        for (const Piece::Choice& choice : piece.choices)
            AddPlaces(choice.pieces, places);
    }
}

struct TextHash
{
    using is_transparent = void;
    std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};
}

Message::Message(std::string_view text)
    : _pieces(MessageReader(text).ReadAll()), _inSentences(SpeaksInSentences(_pieces))
{
}

const Message& Message::Of(std::string_view text)
{
    constexpr std::size_t kMostMessages = 20'000;
    thread_local std::unordered_map<std::string, Message, TextHash, std::equal_to<>> known;
    if (const auto found = known.find(text); found != known.end())
        return found->second;
    if (known.size() >= kMostMessages)
        known.clear();
    return known.emplace(text, Message(text)).first->second;
}

std::string Message::With(std::span<const FormatValue> values, bool readerIsWoman) const
{
    MessageWriter writer(values, readerIsWoman, _inSentences);
    writer.Write(_pieces);
    return writer.Take();
}

std::set<std::size_t> Message::Places() const
{
    std::set<std::size_t> places;
    AddPlaces(_pieces, places);
    return places;
}
}
