#pragma once

#include <string>

/// The game as the player sees it: a window, its sound, and the frames until he closes it.
/// `screen` shows that panel alone instead of the start of the game.
void PlayInWindow(const std::string& screen);

/// Writes a picture of a panel, for which no display is needed.
void TakePicture(const std::string& screen, int width, int height, float scale, const std::string& file);
