#pragma once

#include <vector>

class Club;

/// Something that a board weighs every fortnight, by the term that names it, and what it adds to its trust in the user.
struct BoardsPoint
{
    const char* name;
    float confidence;
};
std::vector<BoardsPoint> WhatBoardWeighs(Club& club);
