#pragma once

#include <string>

class Club;

/// The user begins there as director, chairman, or manager (coach, where the club has coaches). With a computer manager
/// he works far below, so that the country's matches are still played in full.
void TakeJobAt(Club& club, const std::string& leader);
