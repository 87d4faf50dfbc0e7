#include "match/talk/side_of_match.h"

std::optional<SideOfMatch> SideOfMatch::Of(const Fixture& match, const Club& club)
{
    const bool played = match._homeTeam == &club || match._awayTeam == &club;
    if (!match.HasClubs() || !played || !match.homeTeamStats || !match.awayTeamStats)
        return std::nullopt;
    return SideOfMatch{match, match._homeTeam == &club};
}

int SideOfMatch::GetResult() const
{
    int hosts = 0, visitors = 0;
    fixture.GetAggregateScore(hosts, visitors);
    const int lead = (isHome ? hosts - visitors : visitors - hosts) + LeadOnPenalties();
    return (lead > 0) - (lead < 0);
}

float SideOfMatch::GetMatchPoints() const { return (isHome ? 2 * Lead() : 0) + Edge(); }
float SideOfMatch::Edge() const { return ThreatOf(Ours()) - ThreatOf(Theirs()); }

float SideOfMatch::Possession() const
{
    const float ours = Ours()._possession;
    return ours > 0 ? 100 * ours / (ours + Theirs()._possession) : 0;
}

float SideOfMatch::Conversion() const
{
    return Ours()._shotsOnTarget > 0 ? static_cast<float>(Ours()._goals) / Ours()._shotsOnTarget : 0;
}
