/*
 * Plays the game by weighted chance until its steps are used up or something throws. Each step
 * waits until input is free, takes a sight of the screen, collects what can be done there, draws
 * one choice and plays its lines through the script. Whether that led elsewhere is noted by kind
 * and lowers the odds of this kind in later draws. Errors, flaws, long locks and dead ends are all
 * thrown, and Wander turns them into its result.
 */
#include "app/tools/checks/wanderer.h"

#include "app/tools/hand.h"
#include "calendar/game_controller.h"
#include "engine/scene/screen.h"
#include "engine/ui/pointer.h"
#include "world/date_manager.h"

#include <fmt/ranges.h>

namespace
{
// Meant to be awkward: letters beyond ASCII, bare numbers, blanks in quotes, something like a
// place for a value, and markup.
constexpr const char* kTexts[] = {"Alex", "Ana María", "7", "250000", "\"  \"", "김민준", "a{0}", "<color=#FF0000>"};
constexpr const char* kWindowSizes[] = {"360x640", "800x360", "1280x800"};

// Scenes numbered below the workshop count as the game's own, so a row that has none of them is
// left out of the summary.
bool PlayersReach(const ScreenRow& row)
{
    for (int scene = 0; scene < static_cast<int>(kWorkshop); ++scene)
        if (row.scenes.Has(static_cast<SceneID>(scene)))
            return true;
    return false;
}

std::string Today()
{
    const Date today = DateManager::gameDate;
    return GameController::Instance() ? fmt::format("{}-{:02}-{:02}", today.Year(), today.Month(), today.Day())
                                      : "none";
}
}

Wanderer::Wanderer(Script& script, std::uint64_t seed, const std::filesystem::path& file)
    : _script(script), _chance(seed), _lines(file)
{
    if (!_lines)
        throw std::runtime_error("Cannot write " + file.string());
}

std::string Wanderer::Wander(const std::vector<std::string>& firstLines, int steps)
{
    try
    {
        // Seed and window size come first in the file, so that playing it again begins under the
        // same conditions.
        Do(fmt::format("seed {}", _script.GetMemory().seed));
        Do(fmt::format("size {}x{}", engine::Screen::Width(), engine::Screen::Height()));
        for (const std::string& line : firstLines)
            Do(line);
        Do("wait 0");
        constexpr std::string_view kScreen = "screen ";
        while (_steps < steps)
        {
            if (!firstLines.empty() && firstLines.back().starts_with(kScreen))
                ReturnTo(firstLines.back().substr(kScreen.size()));
            Step();
        }
        return {};
    }
    catch (const std::exception& error)
    {
        // These lines are only written, not played. In a replay the error is a remark, and the two
        // commands after it are run at the point where the wander ended.
        _lines << "# " << error.what() << "\nlook\nflawless" << std::endl;
        return error.what();
    }
}

void Wanderer::Do(const std::string& line)
{
    // The flush of endl has to come before the line is played: after a crash the file then ends
    // with the line that caused it.
    _lines << line << std::endl;
    _script.Do(line);
    if (!_script.GetMemory().flaws.empty())
        throw std::runtime_error("there is a flaw");
}

// Also records the shown panels in _seen, which is what the summary counts. The date is part of
// the place, so a day that passes counts as having moved.
std::string Wanderer::Whereabouts()
{
    std::string place = Today();
    if (const PanelManager* panels = PanelManager::Instance())
        for (const BasePanel* panel : panels->ShownPanels())
            place += " " + *_seen.insert(panel->GetNode().Name()).first;
    return place;
}

void Wanderer::Step()
{
    constexpr int kMostStepsInOnePlace = 300;
    constexpr double kTryThatLeadsOn = 0.1; // doors stay attractive, or what lies behind them is seen only once
    ++_steps;
    WaitForInput();
    const std::string before = Whereabouts();
    // The chosen one is a reference into this vector, which therefore has to live until the end of
    // the step.
    const std::vector<Choice> choices = Choices(Sight());
    const Choice& choice = Choose(choices);
    for (const std::string& line : choice.lines)
        if (!line.starts_with("type") || engine::Input::IsTyping()) // the tap before it may have led elsewhere
            Do(line);

    const bool hasMoved = Whereabouts() != before;
    _tries[choice.kind] += hasMoved ? kTryThatLeadsOn : 1;
    _stepsInOnePlace = hasMoved ? 0 : _stepsInOnePlace + 1;
    if (_stepsInOnePlace >= kMostStepsInOnePlace)
        LookForWayOut();
}

void Wanderer::ReturnTo(const std::string& screen)
{
    constexpr int kMostStepsAway = 20;
    const std::vector<BasePanel*> shown = PanelManager::Instance()->ShownPanels();
    const std::string& name = Exhibit::Named(screen).front().row->name;
    const bool isThere = std::ranges::any_of(shown, [&](BasePanel* panel) { return panel->GetNode().Name() == name; });
    // Counts steps in a row away from the screen. The 21st sends the wanderer back, and so does an
    // empty screen at once.
    _stepsAway = isThere ? 0 : _stepsAway + 1;
    if (_stepsAway > kMostStepsAway || shown.empty())
        Do("screen " + screen);
}

// While days pass the game may keep the pointer, and for the change of season much longer.
void Wanderer::WaitForInput()
{
    constexpr int kLongestLock = 10, kLongestDay = 120;
    std::string day = Today();
    for (int seconds = 0; Hand::IsLocked(); ++seconds)
    {
        const GameController* game = GameController::Instance();
        if (seconds >= (game && game->IsAdvancing() ? kLongestDay : kLongestLock))
            throw std::runtime_error(fmt::format("input has been locked for {} seconds", seconds));
        Do("wait 1");
        // Called for its record alone: a panel that shows only while input is locked would
        // otherwise never count as seen.
        Whereabouts();
        // A new day starts the count again, so the limit holds for one day and not for a whole
        // stretch of them.
        if (std::exchange(day, Today()) != Today())
            seconds = 0;
    }
}

// A match goes on by itself, and ends some time.
void Wanderer::LookForWayOut()
{
    const std::string place = Whereabouts();
    Do("back");
    // The view is taken after "back" and compared after the wait. There is no way out only if the
    // place is still the old one and nothing on the screen has changed either; a running match
    // changes its view.
    const std::string view = Sight().Describe();
    Do("wait 10");
    if (Whereabouts() == place && Sight().Describe() == view)
        throw std::runtime_error(fmt::format("there is no way out of {}",
                                             Sight().screens.empty() ? "an empty screen" : Sight().screens.back()));
    _stepsInOnePlace = 0;
}

std::vector<Wanderer::Choice> Wanderer::Choices(const Sight& sight)
{
    const std::string screen = sight.screens.empty() ? "" : sight.screens.back();
    const char* size = kWindowSizes[_chance.Below(0, std::ssize(kWindowSizes))];
    std::vector<Choice> choices = {{screen + " back", {"back"}},
                                   {screen + " wait", {"wait 2"}, 0.3},
                                   {screen + " size", {fmt::format("size {}", size), "wait 0"}, 0.3}};
    // The comparison relies on the order of the kinds, with Scroll as the first that can be used.
    // A thing whose middle is out of sight is left out.
    for (const Sight::Thing& thing : sight.things)
        if (thing.kind >= Sight::Kind::Scroll && thing.usable && thing.IsInView() && !thing.IsCovered() &&
            thing.seen.Contains(Sight::Middle(thing.bounds)))
            choices.push_back({thing.screen + " " + Sight::IdOf(thing), LinesFor(sight, thing)});
    return choices;
}

std::vector<std::string> Wanderer::LinesFor(const Sight& sight, const Sight::Thing& thing)
{
    using engine::Screen;
    const std::string address = sight.AddressOf(thing);
    const auto within = [&](int pixels) { return _chance.Below(0, static_cast<int>(pixels / Screen::Scale())); };
    if (thing.kind == Sight::Kind::Scroll)
        // Now and then back to the top, where a long page may have its only doors.
        return {fmt::format("scroll {} {}", address, _chance.Between(0, 3) == 0 ? -60 : _chance.Between(-6, 10))};
    if (thing.kind == Sight::Kind::Slider)
        return {fmt::format("slide {} {}", address, _chance.Between(0, 10) / 10.0)};
    if (thing.kind == Sight::Kind::Field)
        return {"tap " + address, fmt::format("type {}", kTexts[_chance.Below(0, std::ssize(kTexts))])};
    if (thing.kind == Sight::Kind::Draggable || (thing.node->Get<engine::TakesDrag>() && _chance.Between(0, 1) == 0))
    {
        // Drawn in a statement of its own, because the order in which arguments are evaluated
        // isn't fixed. Otherwise the same seed could give x and y swapped.
        const int x = within(Screen::Width());
        return {fmt::format("drag {} {},{}", address, x, within(Screen::Height()))};
    }
    return {(_chance.Between(0, 19) == 0 ? "double-tap " : "tap ") + address};
}

const Wanderer::Choice& Wanderer::Choose(const std::vector<Choice>& choices)
{
    std::vector<double> upTo;
    double sum = 0;
    for (const Choice& choice : choices)
    {
        // A kind not tried yet has the weight 1. One fruitless try makes it 1/4, one that led on
        // 1/1.21. The root tempers long lists: nine rows of a kind get a third each, together
        // three times a single button and not nine times.
        const double tries = 1 + _tries[choice.kind];
        const auto alike = std::ranges::count(choices, choice.kind, &Choice::kind);
        upTo.push_back(sum += choice.appeal / (tries * tries * std::sqrt(static_cast<double>(alike))));
    }
    // upTo holds running totals. With weights 1 and 0.25 they are 1 and 1.25, and a draw of 0.9
    // gives 1.125 and so the second. The minimum guards against rounding past the end; the list
    // mustn't be empty, and Choices puts in three entries of its own.
    const auto drawn = std::ranges::lower_bound(upTo, _chance.Real(0, 1) * sum);
    return choices[std::min<std::size_t>(drawn - upTo.begin(), choices.size() - 1)];
}

std::string Wanderer::Summary() const
{
    int seen = 0;
    std::vector<std::string> unseen;
    // Goes by the catalogue's rows, so panels in _seen that aren't among them don't raise the
    // count.
    for (const ScreenRow& row : Catalogue::Rows() | std::views::filter(PlayersReach))
        if (_seen.contains(row.name))
            ++seen;
        else
            unseen.push_back(row.name);
    constexpr int kLongWander = 10'000; // a short one sees next to nothing
    return (_steps >= kLongWander ? fmt::format("Not seen: {}\n", fmt::join(unseen, " ")) : "") +
           fmt::format("{} steps, {} of {} screens seen, game date {}", _steps, seen, seen + unseen.size(), Today());
}
