#include "app/tools/target.h"

#include "app/tools/careers.h"
#include "engine/scene/screen.h"
#include "engine/text/text_util.h"
#include "engine/ui/controls/control.h"
#include "match/day/match_day_controller.h"
#include "ui/panels/base_panel.h"
#include "world/date_manager.h"

#include <sstream>

/// In capitals; and in the long language without repeated vowels, so that a script's words still fit.
static std::string Comparable(const std::string& words)
{
    std::string plain = engine::UpperCase(words);
    const auto isRepeated = [](char one, char next) {
        return one == next && std::string_view("AEIOUY").find(one) != std::string_view::npos;
    };
    if (engine::Terms::IsLong())
        plain.erase(std::unique(plain.begin(), plain.end(), isRepeated), plain.end());
    return plain;
}

static bool IsPrimary(const Sight::Thing& thing)
{
    const engine::Control* control = thing.node->Get<engine::Control>();
    return thing.usable && control && control->StandsOut();
}

Target::Target(std::string words) : _words(std::move(words))
{
    if (_words.empty())
        throw std::invalid_argument("say what is meant: #id, words on the screen or @Screen");
}

bool Target::IsThere(const Sight& sight) const
{
    const auto day = Career::DateWritten(_words);
    return day ? DateManager::gameDate >= *day : Find(sight) != nullptr;
}

std::optional<glm::vec2> Target::Point() const
{
    const std::size_t comma = _words.find(',');
    const auto x = engine::ParseWhole(_words.substr(0, comma)), y = engine::ParseWhole(_words.substr(comma + 1));
    if (comma == std::string::npos || !x || !y)
        return std::nullopt;
    using engine::Screen;
    return glm::vec2(0, Screen::Height()) + glm::vec2(*x, *y) * glm::vec2(Screen::Scale(), -Screen::Scale());
}

const Sight::Thing* Target::Find(const Sight& sight, bool behindPopUps) const
{
    if (_words.front() == '#')
        return FindById(sight, behindPopUps);
    if (_words.front() != '@')
        return FindByWords(sight, behindPopUps);
    const auto found = std::ranges::find_if(sight.things, [&](const Sight::Thing& thing) {
        const BasePanel* panel = thing.node->Name() == _words.substr(1) ? thing.node->Get<BasePanel>() : nullptr;
        return panel && panel->IsShown() && thing.hidden == behindPopUps;
    });
    return found == sight.things.end() ? nullptr : &*found;
}

const Sight::Thing* Target::FindById(const Sight& sight, bool hidden) const
{
    std::span<const Sight::Thing> within = sight.things;
    const Sight::Thing* found = nullptr;
    std::istringstream path(_words.substr(1));
    for (std::string step; std::getline(path, step, '/');)
    {
        const std::size_t colon = step.find(':');
        const std::string id = step.substr(0, colon);
        const int number = colon == std::string::npos ? 1 : engine::ParseWhole(step.substr(colon + 1)).value_or(0);
        const auto find = [&](const auto& fits) {
            int toPass = number;
            return std::ranges::find_if(within, [&](const Sight::Thing& thing) {
                return thing.hidden == hidden && fits(Sight::IdOf(thing)) && --toPass == 0;
            });
        };
        auto next = find([&](const std::string& own) { return own == id; });
        if (next == within.end())
            next = find([&](const std::string& own) { return own.ends_with("." + id); });
        if (next == within.end() && id == "primary" &&
            MatchDay_Controller::Instance()) // not the dugout, but the way on
            next = find([](const std::string& own) { return own == "advance"; });
        if (next == within.end() && id == "primary")
            next = std::ranges::find_if(within,
                                        [&](const auto& thing) { return thing.hidden == hidden && IsPrimary(thing); });
        if (next == within.end())
            return nullptr;
        found = &*next;
        within = {found + 1, sight.things.data() + found->end};
    }
    return found;
}

const Sight::Thing* Target::FindByWords(const Sight& sight, bool hidden) const
{
    const std::string wanted = Comparable(_words);
    const Sight::Thing* best = nullptr;
    int bestFit = 0;
    for (const Sight::Thing& thing : sight.things)
    {
        const bool isRemembered = thing.words == _words && _words.find(" | ") != std::string::npos; // a whole card
        if (thing.hidden != hidden ||
            (thing.kind != Sight::Kind::Text && thing.kind != Sight::Kind::Field && !isRemembered))
            continue;
        const std::string words = Comparable(thing.words);
        const int fit = words.find(wanted) == std::string::npos ? 0 : 1 + 2 * (words == wanted) + (thing.control >= 0);
        if (fit > bestFit)
            best = &thing, bestFit = fit;
    }
    return best;
}
