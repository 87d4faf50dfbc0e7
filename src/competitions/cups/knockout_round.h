#pragma once

#include "competitions/cups/two_legged_tie.h"
#include "competitions/fixtures/fixture_manager.h"

// What domestic cups and continental competitions share: a round waits in the season's plan for its clubs.

FixtureManager::Fixtures GetRound(CompetitionID competition, int round);
/// Of a round with two legs that is over.
std::vector<TieResult> GetTieResults(CompetitionID competition, int round);
/// Every club that was drawn so far this season.
std::vector<Club*> GetClubsOf(CompetitionID competition);

/// Each club of the first half of the list meets the one that stands as far down in the second half, at home, or at
/// home first when the round has two legs.
void DrawRound(FixtureManager::Fixtures matches, const std::vector<Club*>& clubs);
/// After a draw: moves what stands in a club's way on the same day or the next.
void MakeRoomFor(const FixtureManager::Fixtures& matches);
