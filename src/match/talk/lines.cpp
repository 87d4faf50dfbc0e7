#include "match/talk/lines.h"

#include "engine/core/random.h"
#include "world/persistence/career_file.h"

#include <algorithm>

/// The terms of all that has been said, the latest first.
static auto& s_said = OfCareer<std::vector<std::string>>("saidOnMatchDays");

static std::ptrdiff_t AgeOf(const std::string& term) { return std::ranges::find(s_said, term) - s_said.begin(); }
static std::ptrdiff_t AgeOf(const std::vector<std::string>& wordings)
{
    return std::ranges::find_first_of(s_said, wordings) - s_said.begin();
}

/// The place of what nobody has said yet, or else of what was said longest ago.
static std::size_t LongestAgo(const auto& sayings)
{
    std::size_t oldest = engine::Random::Below(0, static_cast<int>(sayings.size()));
    for (std::size_t place = 0; place < sayings.size(); ++place)
        if (AgeOf(sayings[place]) > AgeOf(sayings[oldest]))
            oldest = place;
    return oldest;
}

std::vector<std::string> Lines::WordingsOf(const std::string& term)
{
    std::vector<std::string> wordings{term};
    for (int number = 2; engine::Terms::Has(Numbered(term + "_", number)); ++number)
        wordings.push_back(Numbered(term + "_", number));
    return wordings;
}

void Lines::PutFreshestFirst(std::vector<std::string>& wordings)
{
    std::swap(wordings.front(), wordings[LongestAgo(wordings)]);
}

std::string Lines::Any() const { return _remarks.empty() ? "" : Say(LongestAgo(_remarks)); }

std::string Lines::Drawn() const
{
    return _remarks.empty() ? "" : Say(engine::Random::Below(0, static_cast<int>(_remarks.size())));
}

std::string Lines::Say(std::size_t place) const
{
    const std::string& term = _remarks.at(place).front();
    std::erase(s_said, term);
    s_said.insert(s_said.begin(), term);
    return _texts[place];
}
