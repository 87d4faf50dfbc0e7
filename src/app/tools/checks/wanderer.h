#pragma once

#include "app/tools/script.h"
#include "app/tools/sight.h"
#include "engine/core/random.h"

#include <fstream>

/// Presses, drags and types at random, and prefers what it hasn't tried. All that it does is a line of a script, so
/// whatever it finds can be played again.
class Wanderer
{
public:
    /// Each line is in the file before it is played, so that a crash can be repeated too.
    Wanderer(Script& script, std::uint64_t seed, const std::filesystem::path& file);

    /// What it found that is wrong; empty when it came to its end. Begun on a screen, it keeps coming back to it.
    std::string Wander(const std::vector<std::string>& firstLines, int steps);
    /// "120 steps, 14 of 31 screens seen, game date 2026-10-24"
    std::string Summary() const;

private:
    struct Choice
    {
        std::string kind; // the rows of a list are of one kind
        std::vector<std::string> lines;
        double appeal = 1;
    };
    std::vector<Choice> Choices(const Sight& sight);
    std::vector<std::string> LinesFor(const Sight& sight, const Sight::Thing& thing);
    const Choice& Choose(const std::vector<Choice>& choices);
    void Step();
    void Do(const std::string& line);
    void ReturnTo(const std::string& screen);
    void WaitForInput();
    void LookForWayOut();
    std::string Whereabouts();

    Script& _script;
    engine::RandomStream _chance; // its own: a script that repeats it doesn't choose
    std::ofstream _lines;
    std::map<std::string, double> _tries;
    std::set<std::string> _seen;
    int _steps = 0, _stepsInOnePlace = 0, _stepsAway = 0;
};
