#pragma once

#include "show/cue.h"

#include <string>

class Club;
class Fixture;
class Staff;

namespace Show
{
/// Leads the user to his match, which is today's fixture of the GameController, and back to his club when it is over.
inline Cue<void(Fixture* fixture)> MatchDay;

/// The steps of match day, asked for by `MatchDay_Controller` in its order. A screen answers true when it has come in,
/// and later says `Done`; a step that answers false, or that nobody answers, is passed.
using Step = Cue<bool()>;
inline Step TeamSelection, MatchPreview, TodaysFixtures, HomeLineUp, AwayLineUp, KickOffBumper, PreMatchPress;
inline Step LiveMatch, HalfTime, StaffMessages, TeamTalk, MatchChanges;
inline Step MatchSummary, MatchFeedback, MediaPost, PostMatchPress, MatchResults;

/// Lies over the live match, which stands still for as long as anything does.
inline Cue<void()> MidMatchTactics;
/// The save after the match has failed: the user is told so when he is back at his club.
inline Cue<void()> MatchNotSaved;
/// A second of television between two scenes of a story. False where there is none; `onComplete` isn't called then.
inline Cue<bool(std::function<void()> onComplete, const std::string& title)> TvTransition;

inline Cue<void()> MatchPreparation;
inline Cue<void(Club* forClub)> ManagersAdvice;
inline Cue<void(Staff* manager)> ForceTactics;
inline Cue<void()> OpponentScoutReport, SquadAdvice;
}
