#pragma once

class DataManager;

/// Refuses a world that the game couldn't play in, with a sentence that names the first thing wrong with it.
void CheckWorld(const DataManager& world);
