#pragma once

#include "engine/core/random.h"
#include "pitch/pitch_view.h"
#include "ui/sound_effect.h"

#include <vector>

/// What the commentator says in a highlight. Every cue goes through all its lines before one comes again.
class HighlightsCommentary
{
public:
    class HLComms
    {
    public:
        HLComms() = default;
        explicit HLComms(std::vector<SFX> clips) : lines(std::move(clips)) {}

        /// Three lines or more are shuffled whenever they begin anew.
        SFX Next(engine::RandomStream& chance);

    private:
        std::vector<SFX> lines;
        std::size_t nextLine = 0;
    };

    enum class PostGoal {
        PostGoalHomeTeamGoesAheadBy1,
        PostGoalAwayTeamGoesAheadBy1,
        PostGoalHomeTeamGoesAheadBy2orMore,
        PostGoalAwayTeamGoesAheadBy2orMore,
        PostGoalHomeTeamDrawsLevel,
        PostGoalAwayTeamDrawsLevel,
        PostGoalHomeTeamScoresFirstGoal,
        PostGoalAwayTeamScoresFirstGoal,
        PostGoalLosingTeamScoresAndIsNowlosingby1or2goals,
    };

    HighlightsCommentary();

    /// The score includes the goal; side 0 is at home.
    static PostGoal AfterGoal(int homeGoals, int awayGoals, int scoringSide);

    SFX LineFor(HVQEngine::Commentary cue) { return _inPlay.at(static_cast<std::size_t>(cue)).Next(_chance); }
    SFX LineFor(PostGoal cue) { return _afterGoal.at(static_cast<std::size_t>(cue)).Next(_chance); }

private:
    std::vector<HLComms> _inPlay, _afterGoal;
    engine::RandomStream _chance;
};
