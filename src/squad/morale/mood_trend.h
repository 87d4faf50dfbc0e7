#pragma once

class Club;

/// Which way the mood of the user's squad goes, for the arrow beside the word for it.
namespace MoodTrend
{
/// The user goes on, and the word that he leaves behind is the one that he will compare.
void Remember(const Club* club);
/// Only its sign counts.
float Of(const Club& club);
}
