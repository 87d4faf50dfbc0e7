#pragma once

class Club;

/// The user's first day at the club, with his contract's years: everybody who has something to say to him in his first
/// two weeks. He comes from another club, from none, or from another role at this one.
void SetupNewClubMessage(Club& club, const Club* from, int term);

/// What the supporters of a club that is short of money collect for a user who begins his career there; else 0.
int SupportersGiftFor(const Club& club);
