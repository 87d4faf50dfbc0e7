#pragma once

class Club;

/// The most goals in a season and the most matches under the user, from what his players' own figures say now.
void KeepPlayersRecords(const Club& club);
