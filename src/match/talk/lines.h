#pragma once

#include "engine/text/terms.h"
#include "world/util/utils.h"

#include <string>
#include <vector>

/// The remarks that somebody might make, of which he makes one: something new, or else what was said longest ago, in
/// whatever words. The words, too, are those heard longest ago.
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
        AddRemark({std::string(term)}, values...);
    }
    /// The term or one of its other wordings, which are TERM_2, TERM_3 and so on.
    template <class... Values>
    void AddInAnyWording(const std::string& term, const Values&... values)
    {
        AddRemark(WordingsOf(term), values...);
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
    std::string Any() const;
    /// The same, but one remark is as likely as another, however lately it was made. Only its words go by turns.
    std::string Drawn() const;
    std::string Say(std::size_t place) const;

private:
    static std::vector<std::string> WordingsOf(const std::string& term);
    static void PutFreshestFirst(std::vector<std::string>& wordings);

    template <class... Values>
    void AddRemark(std::vector<std::string> wordings, const Values&... values)
    {
        PutFreshestFirst(wordings);
        _texts.push_back(Of(wordings.front(), values...));
        _remarks.push_back(std::move(wordings));
    }

    /// The wordings of each, and the text in the first of them.
    std::vector<std::vector<std::string>> _remarks;
    std::vector<std::string> _texts;
};
