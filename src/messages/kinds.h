#pragma once

/// Throws with the name of a kind of mail, dialogue, headline or press question that has no row, or two. It is the
/// game's first step, as the compiler doesn't see all tables at once.
void CheckKinds();
