#pragma once

class Club;

/// Somebody buys the club. `financialHealthTarget` is 1 for a rich buyer. Once the user's own club has been sold, no
/// other is while he stays.
void SetupNewBoard(Club& club, int financialHealthTarget);
