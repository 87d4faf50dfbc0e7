#pragma once

#include "engine/text/format.h"

#include <set>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine
{
/// A text with places for values, in ICU's syntax: docs/languages.md tells what it can say.
class Message
{
public:
    /// Throws FormatError when the text is malformed.
    explicit Message(std::string_view text);
    /// Each text is read once.
    static const Message& Of(std::string_view text);

    /// Throws FormatError when a value is missing.
    std::string With(std::span<const FormatValue> values, bool readerIsWoman) const;
    /// The places that it has for values, wherever they stand.
    std::set<std::size_t> Places() const;

    struct Piece;
    using Pieces = std::vector<Piece>;
    const Pieces& Read() const { return _pieces; }

private:
    Pieces _pieces;
    bool _inSentences; // and no headline, label or score
};

struct Message::Piece
{
    enum class Kind {
        Words,
        Value,
        Plural,
        Ordinal,
        Select,
    };
    struct Choice
    {
        std::string when;
        double count; // what "=0" names; else no number
        Pieces pieces;
    };
    static constexpr std::size_t kReader = 1000; // the place of {you}

    Kind kind = Kind::Words;
    std::string text = {}; // the words, or how a number is written
    std::size_t place = 0;
    std::string form = {}; // which form of the name that stands in the place
    std::vector<Choice> choices = {};
};
}
