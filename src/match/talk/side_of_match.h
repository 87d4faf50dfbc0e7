#pragma once

#include "world/records/fixture.h"

#include <optional>

/// A match that is over, as one of its two clubs sees it.
struct SideOfMatch
{
    /// None when the match has left no figures behind. A club that didn't play looks on with the visitors.
    static std::optional<SideOfMatch> Of(const Fixture& match, const Club& club);

    const Fixture& fixture;
    bool isHome;

    Club& Us() const { return isHome ? *fixture._homeTeam : *fixture._awayTeam; }
    Club& Them() const { return Opponents().Us(); }
    const MatchStats& Ours() const { return *fixture.GetTeamStats(isHome); }
    const MatchStats& Theirs() const { return Opponents().Ours(); }
    SideOfMatch Opponents() const { return {fixture, !isHome}; }

    /// 1 for a win, 0 for a draw, -1 for a defeat. In a second leg it is the tie that counts, and a shoot-out decides.
    int GetResult() const;
    /// How much better we played than they did: by goals and shots at home, by shots alone away.
    float GetMatchPoints() const;
    /// By shots alone.
    float Edge() const;
    /// In today's goals, without a shoot-out.
    int Lead() const { return Ours()._goals - Theirs()._goals; }
    /// Nobody calls such a match close, however even the chances were.
    bool IsClear() const { return std::abs(Lead()) >= 2; }
    int LeadOnPenalties() const { return (fixture._homePenalties - fixture._awayPenalties) * (isHome ? 1 : -1); }

    int Shots() const { return Ours()._shotsOnTarget + Ours()._shotsOffTarget; }
    /// In percent.
    float Possession() const;
    /// Goals for each shot on target; 0 without one.
    float Conversion() const;
};

/// The danger of a side's shots: five wide ones are worth one on target.
inline float ThreatOf(const MatchStats& side) { return side._shotsOnTarget + side._shotsOffTarget / 5.0f; }
