#pragma once

class Club;

/// The user's first day at the club, with his contract's years: everybody who has something to say to him in his first
/// two weeks.
void SetupNewClubMessage(Club& club, bool switchedFromAnotherClub, int term);
