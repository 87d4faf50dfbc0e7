#pragma once

#include "competitions/competition.h"

/// Friendlies and under-23 matches: nothing is at stake.
class Friendly : public Competition
{
};

// competitions/cups/one_match_competitions.cpp

/// A national super cup: the cup winner against the champion.
class WinnersCup : public Competition
{
public:
    void ReportMatchResult(Fixture& fixture, bool skipChecks) override;
    bool GoToExtraTime(const Fixture& fixture) override;
    RevenueType GetRevenueType(const Fixture&) override { return RevenueType::Neutral; }
};

/// The Club World Cup and the continental Super Cup.
class SuperCup : public WinnersCup
{
public:
    void ReportMatchResult(Fixture& fixture, bool skipChecks) override;
};
