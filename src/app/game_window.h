#pragma once

/// The game as the player sees it: a window, its sound, and the frames until he closes it. It begins at the title,
/// unless a scene stands already.
void PlayInWindow();
