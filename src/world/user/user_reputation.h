#pragma once

class Club;

/// A name outgrows its club only so far.
float HighestReputationAt(Club& club);
