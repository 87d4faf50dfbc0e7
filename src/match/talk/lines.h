#pragma once

#include "engine/core/random.h"
#include "engine/text/terms.h"
#include "world/util/utils.h"

#include <string>
#include <vector>

/// The things that somebody might say, of which he says one.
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
        return Of(Numbered(stem, engine::Random::Between(1, count)), values...);
    }
    /// The term or one of its other wordings, which are TERM_2, TERM_3 and so on.
    template <class... Values>
    static std::string AnyWording(const std::string& term, const Values&... values)
    {
        int wordings = 1;
        while (engine::Terms::Has(Numbered(term + "_", wordings + 1)))
            ++wordings;
        const int chosen = engine::Random::Between(1, wordings);
        return Of(chosen == 1 ? term : Numbered(term + "_", chosen), values...);
    }
    static std::string Numbered(std::string_view stem, int number)
    {
        return std::string(stem) + std::to_string(number);
    }

    template <class... Values>
    void Add(std::string_view term, const Values&... values)
    {
        _texts.push_back(Of(term, values...));
    }
    template <class... Values>
    void AddInAnyWording(const std::string& term, const Values&... values)
    {
        _texts.push_back(AnyWording(term, values...));
    }
    /// The terms from STEM`first` to STEM`last`. Number 0 is the bare stem.
    template <class... Values>
    void AddRun(std::string_view stem, int first, int last, const Values&... values)
    {
        for (int number = first; number <= last; ++number)
            Add(number == 0 ? std::string(stem) : Numbered(stem, number), values...);
    }

    const std::vector<std::string>& All() const { return _texts; }
    /// Empty when there is nothing to say.
    std::string Any() const { return _texts.empty() ? "" : engine::Random::AnyOf(_texts); }

private:
    std::vector<std::string> _texts;
};
