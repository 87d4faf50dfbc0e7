#pragma once

#include <vector>

class Club;

/// Something that is weighed every fortnight, by the term that names it, and what it adds to the trust in the user.
struct TrustPoint
{
    const char* name;
    float confidence;
};
std::vector<TrustPoint> WhatBoardWeighs(Club& club);
std::vector<TrustPoint> WhatFansWeigh(Club& club);
