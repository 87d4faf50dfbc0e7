#pragma once

#include <string>
#include <vector>

/// The short lines of the news bar.
namespace NewsLines
{
/// Who has moved in the last days: players, then managers.
std::vector<std::string> OfTransfers();
/// Today's scores that concern the user, each competition under its name.
std::vector<std::string> OfResults();
}
