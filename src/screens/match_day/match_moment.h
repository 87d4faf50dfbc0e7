#pragma once

#include "match/day/match_day_controller.h"

class Catalogue;

/// For set-ups: a match day that has come this far, with a match that was really played up to there.
///
///     area.Screen<HalfTimePanel>(Layer::Main, SceneID::MatchDay).Before(MatchMoment{MatchDayStep::HalfTime})
///         .Variant("behind").Before(MatchMoment{.step = MatchDayStep::HalfTime, .lead = -2});
struct MatchMoment
{
    enum class Kind { NextMatch, Friendly, Under23, CupFinal };
    static constexpr int kInShootOut = 121;

    MatchDayStep step = MatchDayStep::TeamSelection;
    Kind kind = Kind::NextMatch;
    /// Without one: the kick-off for the live match, the first break for what belongs to a break, and the end for all
    /// that comes later. In a cup final that is level, 90, 105 and 120 are the other breaks.
    std::optional<int> minute = {};
    /// Of the user's side by then; the ball is helped along until it is so.
    std::optional<int> lead = {};
    /// One of his players has been sent off, and another is hurt.
    bool trouble = false;

    void operator()() const;
    /// The same for scripts: docs/matches.md lists them.
    static void ListSteps(Catalogue& area);

private:
    void Reach(MatchDay_Controller& day) const;
};
