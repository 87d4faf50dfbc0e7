#pragma once

#include <string>
#include <vector>

class Fixture;

/// How well the user's side is prepared for its next match.
class MatchReadiness
{
public:
    enum class MatchPrepItemState { Bad, Okay, Good };
    static constexpr float maxMatchPrepScore = 120;

    static std::vector<MatchPrepItemState> GetGoodMatchPrepItemsWithTotalScore(float& matchPrepScore);
    static std::string GetMatchPrepStatusString(float statusScore);
    static bool DoPlayersNeedPreMatchTreatments(const Fixture* forFixture);
};
