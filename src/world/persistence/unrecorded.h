#pragma once

/// What neither the records nor the matches of a save tell: the order of tables and squads, last season's places, who
/// played last. Once the loaded world stands, it takes this up again.
void RestoreUnrecorded();
