#pragma once

#include "match/talk/lines.h"
#include "match/talk/side_of_match.h"

class Player;
class Staff;

/// One or two paragraphs.
struct PressSpeech
{
    std::string first, second = {};
};

/// What everybody but the user says when he is interviewed after a match.
namespace Statements
{
struct OfPlayer
{
    const Player* player = nullptr;
    std::string text = {};
};

/// What the match's figures bear out, and what can always be said.
struct StatsRemarks
{
    Lines onFigures, general;
};

/// About the stage of the competition or else the run of play, and mostly a remark on the figures. What the user's own
/// manager says of a clear result makes tomorrow's headline.
PressSpeech OfManager(const SideOfMatch& side, const Staff& manager);
/// A scorer, or the best player. None when nobody has played.
OfPlayer GetRandomWinningPlayerText(const SideOfMatch& side);

/// Empty for a match that decides nothing. On the greatest days nobody talks of figures.
std::string GetMatchSpecificText(const SideOfMatch& side, bool& showSecondaryStats);
std::string GetMatchPointsText(const SideOfMatch& side, const Staff& manager);
StatsRemarks GetPotentialMatchStatsStrings(const SideOfMatch& side);

/// With their marks, from 0 to 10.
std::pair<Player*, float> BestPlayerOf(const SideOfMatch& side);
std::pair<Player*, float> WorstPlayerOf(const SideOfMatch& side);
}
