#pragma once

class Club;

/// A name outgrows its club only so far.
float HighestReputationAt(Club& club);
/// For what he has done at this club, or at none, wherever he works by now.
void AdjustReputationAt(Club* club, float amount);
