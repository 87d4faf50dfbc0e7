#pragma once

#include "engine/core/random.h"
#include "match/match_engine.h"

#include <deque>
#include <map>

/// What the commentator finds to say. He draws his own lots, so that his words never change how a match goes.
class CommentaryLines
{
public:
    struct Line
    {
        std::string text;
        int team = -1; // whom it is about
    };

    explicit CommentaryLines(std::uint64_t seed) : _chance(seed) {}

    std::string Shot(const Player& striker, ShotType shotType, const Player* lastCrosser);
    std::string Miss();
    std::string Goal(const Player& scorer);
    std::string Save(const Player& goalKeeper, bool parry);
    std::string CornerTaken(const Player& cornerTaker);
    std::string CornerCleared(const Player& clearer);
    std::string CornerCaught(const Player& keeper);
    /// Empty for a foul that brings neither a penalty nor a card.
    std::string Foul(bool isPenalty, int card, const Player& challenger, const Player& victim);
    /// Empty when it would be about a manager whom the club hasn't got.
    std::string GamePlanChanged(const Club& club, const Staff* manager, GamePlan gamePlan, bool areTied);
    /// Who is on top; and when nobody is, how the sides play and how the match stands.
    std::optional<Line> QuietRemark(const MatchEngine& match, const std::array<int, 3>& thirds);

private:
    int Pick(const std::string& family, int count);
    std::string AnyOf(const std::string& family, int count, const std::string& name = {});

    engine::RandomStream _chance;
    std::map<std::string, std::deque<int>> _lately; // the lines that he has used last, by their family
};
