#pragma once

class Club;
class Staff;
enum class PlayingPosition;

/// What the last manager was told, warned of or threatened with is no affair of the next.
void StartAfreshWithManager();
/// Whether an assistant would take the team for good. He knows when the job is too big for him.
bool WouldManage(const Staff& assistant, Club& club);
/// Whether his usual formation has no such place, and only his second one has.
bool IsOnlyForSecondFormation(PlayingPosition position, const Staff& manager);
