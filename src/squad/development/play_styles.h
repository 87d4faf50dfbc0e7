#pragma once

class Club;
enum class PlayStyle;

/// How far the assistant, the head coach and the first eleven on the squad list would like to play so.
float StyleFit(const Club& club, PlayStyle style);
/// In time players take over the head coach's style: 30 days together for each year of age above 14.
void CheckPlayerPlayStylesAgainstCoach(Club& club);
