#pragma once

class Club;

/// After a match of the user's club: the physio names those who are out. Where the match counted, a loan that has lost
/// its use ends.
void ReportInjuries(const Club& club, bool inFriendly);
