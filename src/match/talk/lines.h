#pragma once

#include "engine/text/terms.h"
#include "world/util/utils.h"

#include <string>
#include <vector>

/// The things that somebody might say, of which he says one: something new, or else what was said longest ago.
class Lines
{
public:
    template <class... Values>
    static std::string Of(std::string_view term, const Values&... values)
    {
        return Utils::StringFormat(engine::Terms::Get(term), values...);
    }
    /// One of the terms STEM1 to STEM`count`.
    template <class... Values>
    static std::string OneOf(std::string_view stem, int count, const Values&... values)
    {
        Lines lines;
        lines.AddRun(stem, 1, count, values...);
        return lines.Any();
    }
    template <class... Values>
    static std::string AnyWording(const std::string& term, const Values&... values)
    {
        Lines lines;
        lines.AddInAnyWording(term, values...);
        return lines.Any();
    }
    static std::string Numbered(std::string_view stem, int number)
    {
        return std::string(stem) + std::to_string(number);
    }

    template <class... Values>
    void Add(std::string_view term, const Values&... values)
    {
        _terms.emplace_back(term);
        _texts.push_back(Of(term, values...));
    }
    /// The term or one of its other wordings, which are TERM_2, TERM_3 and so on.
    template <class... Values>
    void AddInAnyWording(const std::string& term, const Values&... values)
    {
        std::vector<std::string> wordings{term};
        for (int number = 2; engine::Terms::Has(Numbered(term + "_", number)); ++number)
            wordings.push_back(Numbered(term + "_", number));
        Add(wordings[LongestAgo(wordings)], values...);
    }
    /// The terms from STEM`first` to STEM`last`. Number 0 is the bare stem.
    template <class... Values>
    void AddRun(std::string_view stem, int first, int last, const Values&... values)
    {
        for (int number = first; number <= last; ++number)
            Add(number == 0 ? std::string(stem) : Numbered(stem, number), values...);
    }

    const std::vector<std::string>& All() const { return _texts; }
    /// Only for what somebody will hear, as it is remembered. Empty when there is nothing to say.
    std::string Any() const { return _texts.empty() ? "" : Say(LongestAgo(_terms)); }
    std::string Say(std::size_t place) const;

private:
    /// The place of what nobody has said yet, or else of what was said longest ago.
    static std::size_t LongestAgo(const std::vector<std::string>& terms);

    std::vector<std::string> _terms, _texts;
};
