#pragma once

#include <string>
#include <vector>

class Fixture;

/// How well the user's side is prepared for its next match.
class MatchReadiness
{
public:
    enum class MatchPrepItemState { Bad, Okay, Good };
    enum class MatchPrepActionType { training, treatment, none };
    enum class MatchPrepItem {
        keyPlayersCondition,
        squadPlayersCondition,
        keyPlayersSharpness,
        squadPlayersSharpness,
        keyPlayersMorale,
        squadPlayersMorale,
        dressingRoomRating,
        keyPlayersInjuries,
        squadPlayersInjuries,
        setPieceAttacking,
        setPieceDefending,
        playstyle,
        tacticalEffectivenessRExploit,
        defendingTheBox,
        shootingAndFinishing,
        transition,
        setPieceFreeKick,
        setPieceCornerLeft,
        setPieceCornerRight,
        setPiecepenalties,
        captain,
        count,
    };
    static constexpr float maxMatchPrepScore = 120;
    static constexpr float kOkayFrom = 30, kGoodFrom = 60, kVeryGoodFrom = 90;

    // squad/tactics/match_readiness.cpp
    /// Bad, and 0, without a club.
    static MatchPrepItemState GetMatchPrepStatus(MatchPrepItem matchPrepItem, float& matchPrepScore);
    /// In the order of the items. The total may lie below 0 and above the most.
    static std::vector<MatchPrepItemState> GetGoodMatchPrepItemsWithTotalScore(float& matchPrepScore);
    static std::string GetMatchPrepStatusString(float statusScore);
    /// Where a bad item is put right.
    static MatchPrepActionType GetMatchPrepActionType(MatchPrepItem matchPrepItem);
    /// Empty where there is nothing to say.
    static std::string GetMatchPrepMessageString(MatchPrepItem matchPrepItem, MatchPrepItemState itemState);

    static bool DoPlayersNeedPreMatchTreatments(const Fixture* forFixture);
};
