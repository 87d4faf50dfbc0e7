#include "match/talk/lines.h"

#include "engine/core/random.h"
#include "world/persistence/career_file.h"

#include <algorithm>

/// The terms of all that has been said, the latest first.
static auto& s_said = OfCareer<std::vector<std::string>>("saidOnMatchDays");

std::size_t Lines::LongestAgo(const std::vector<std::string>& terms)
{
    const auto age = [&](std::size_t place) { return std::ranges::find(s_said, terms[place]) - s_said.begin(); };
    std::size_t oldest = engine::Random::Below(0, static_cast<int>(terms.size()));
    for (std::size_t place = 0; place < terms.size(); ++place)
        if (age(place) > age(oldest))
            oldest = place;
    return oldest;
}

std::string Lines::Say(std::size_t place) const
{
    const std::string& term = _terms.at(place);
    std::erase(s_said, term);
    s_said.insert(s_said.begin(), term);
    return _texts[place];
}
