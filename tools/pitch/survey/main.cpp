// Plays matches between the clubs of the shipped world, keeps every move that ends in a shot or a save, and re-enacts
// them.
#include "bench/shipped_world.h"
#include "competitions/competition_manager.h"
#include "match/match_day.h"
#include "match/match_engine.h"
#include "squad/squad_controller.h"
#include "tools/pitch/study/spectator.h"
#include "world/records/club.h"

#include <CLI/CLI.hpp>
#include <iostream>

using engine::Random;
using HVQEngine::EEventFlags;

namespace
{
void Recover(const Club& club)
{
    for (Player* player : club._squadController->_allPlayers)
    {
        player->_injuryIndex = -1;
        player->_fitness = 95;
    }
}

/// As the match screen does: a new log begins after every move that is kept.
void Record(Fixture& fixture, std::vector<Highlight>& highlights)
{
    MatchDay::PickSides(fixture);
    MatchEngine match;
    const auto keep = [&] {
        highlights.push_back(*MatchTouch::currentHighlight);
        MatchTouch::StartLogging(*match._teams[0], *match._teams[1], match._hGoals, match._aGoals,
                                 highlights.back().matchPeriod);
    };
    const auto hasEndedIn = [](EEventFlags outcome) {
        const auto& touches = MatchTouch::currentHighlight->touches;
        return !touches.empty() && touches.back().outcome == outcome;
    };
    engine::Subscriptions listening;
    listening += match.GoalScored_Event.Subscribe([&](auto...) { keep(); });
    listening += match.ParryTurnover_Event.Subscribe(keep);
    listening += match.ShotMade_Event.Subscribe([&](auto...) {
        // Most shots miss, and the game shows few of those.
        const bool isSkipped = hasEndedIn(EEventFlags::GoalKick) && !match.IsShootout() && Random::Below(0, 3) != 0;
        if (!isSkipped && !hasEndedIn(EEventFlags::Save | EEventFlags::Parry))
            keep();
    });
    listening += match.MatchUpdated_Event.Subscribe([&] {
        if (hasEndedIn(EEventFlags::Save) && Random::Below(0, 3) == 0) // a cross that the keeper has claimed
            keep();
    });
    match.PrepFixture(&fixture);
    match.StartMatch();
    match.SkipToEnd();
}

std::vector<Highlight> RecordMatches(std::size_t count, std::uint64_t seed)
{
    const ShippedWorld world;
    Random::Seed(seed);
    std::vector<Highlight> highlights;
    for (int played = 0; highlights.size() < count; ++played)
    {
        const std::vector<Club*> clubs =
            CompetitionManager::GetLeague(Country::England, 1 + played % 4)->GetLeagueTable();
        const int size = static_cast<int>(clubs.size()), home = Random::Below(0, size);
        const bool needsWinner = played % 5 == 0;
        Fixture fixture;
        fixture.SetClubs(clubs[home], clubs[(home + Random::Below(1, size)) % size]);
        fixture._compID = needsWinner ? CompetitionID::SuperCup : CompetitionID::Friendly;
        fixture._fixtureType = needsWinner ? FixtureType::SuperCup : FixtureType::Friendly;
        Recover(*fixture._homeTeam);
        Recover(*fixture._awayTeam);
        Record(fixture, highlights);
    }
    highlights.resize(count);
    return highlights;
}
}

int main(int count, char** words)
try
{
    std::size_t wanted = 10000;
    std::uint64_t seed = 1;
    std::string file;
    CLI::App options("Records highlights of real matches and measures how the pitch plays them.");
    options.add_option("--count", wanted, "how many highlights")->capture_default_str();
    options.add_option("--seed", seed, "another seed, other matches")->capture_default_str();
    options.add_option("--keep", file, "writes the highlights into this file, for pitch_study");
    CLI11_PARSE(options, count, words);

    const std::vector<Highlight> highlights = RecordMatches(wanted, seed);
    if (!file.empty())
    {
        std::string text;
        for (const Highlight& highlight : highlights)
            text += study::AsText(highlight) + '\n';
        engine::Files::Write(file, text);
    }
    return study::Measure(highlights, std::cout).Holds() ? 0 : 1;
}
catch (const std::exception& error)
{
    std::cerr << error.what() << '\n';
    return 2;
}
