#pragma once

#include "match/talk/side_of_match.h"

/// The round of a cup or a play-off to which a match belongs.
struct RoundAtStake
{
    /// None where nobody can go out.
    enum class Stage { None, KnockOut, SemiFinal, Final };

    static RoundAtStake Of(const Fixture& match);
    /// Who is through; none while another leg is to come.
    static const Club* Winner(const Fixture& match);
    /// What the match has settled for a side, in one line; empty when that is nothing.
    static std::string WhatItMeant(const SideOfMatch& side);

    Stage stage = Stage::None;
    bool hasTwoLegs = false;
};
