#pragma once

#include "ui/kit/view.h"

/// The profile's look back: the record of all his jobs together, his trophies, and each of his clubs.
namespace CareerStatsPanel
{
void Populate(View profile);
}
