#pragma once

#include "engine/core/log.h"
#include "pitch/match/director.h"
#include "tools/pitch/study/spectator.h"

#include <gmock/gmock.h>

using namespace HVQEngine;
using Did = EEventFlags;

/// A match on the pitch, and whatever it writes into the log.
class OnThePitch : public testing::Test
{
protected:
    OnThePitch()
    {
        engine::Log::QuietConsole(engine::Log::Level::Error);
        engine::Log::SetTap([this](auto, std::string_view line) { log += line; });
    }
    ~OnThePitch() override { engine::Log::SetTap({}); }

    /// Two full sides in 4-4-2.
    static Highlight Move(std::vector<PossessionPhase> touches, int period = 1)
    {
        Highlight move{.seed = 4711,
                       .matchPeriod = period,
                       .homeFormation = 7,
                       .awayFormation = 7,
                       .touches = touches,
                       .homeTeamPlayers{},
                       .awayTeamPlayers{}};
        move.homeTeamPlayers.fill(HighlightPlayer{.dominantFoot = 1});
        move.awayTeamPlayers = move.homeTeamPlayers;
        return move;
    }

    struct Cell
    {
        std::uint8_t x, y;
    };
    static PossessionPhase Touch(int player, Did action, Cell from, Cell to, Did outcome = Did::None, int target = 0,
                                 int team = 0)
    {
        return {player, team, from.x, from.y, action, outcome, to.x, to.y, target};
    }
    static PossessionPhase Shot(int player, Did outcome, Cell from = {9, 25})
    {
        return Touch(player, Did::Shoot, from, from, outcome, player);
    }
    static PossessionPhase PassTo(int target, int player = 6)
    {
        return Touch(player, Did::Pass, {12, 21}, {9, 25}, Did::None, target);
    }

    void Play(int ticks)
    {
        while (ticks-- > 0)
            spectator.Tick();
    }

    std::string log;
    study::Spectator spectator;
    Match& match = *spectator.match;
};
