#pragma once

class Club;
class RUDUser;

/// The loaded game's user. Rules that need him run only inside a loaded game.
RUDUser& User();

/// The user's club; none without a job or a running game.
Club* MyClub();
void SetMyClub(Club* club);
