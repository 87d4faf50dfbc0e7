/*
 * Finds a knockout round's matches in the season's store and puts clubs into them. DrawRound fills
 * matches such as GetRound returns but leaves their dates alone, so MakeRoomFor comes afterwards,
 * when the clubs are known. When a round with two legs is over, GetTieResults reads its outcome
 * through DecideTie.
 */
#include "competitions/cups/knockout_round.h"

#include "competitions/competition_manager.h"

#include <algorithm>
#include <stdexcept>

using Fixtures = FixtureManager::Fixtures;

Fixtures GetRound(CompetitionID competition, int round)
{
    Fixtures matches = FixtureManager::GetAllFixturesForCompetition(competition);
    std::erase_if(matches, [&](const Fixture* match) { return match->_round != round; });
    return matches;
}

std::vector<TieResult> GetTieResults(CompetitionID competition, int round)
{
    std::vector<TieResult> results;
    for (const Fixture* match : GetRound(competition, round))
    {
        // Skips first legs, so each tie gives one result.
        if (match->_replay < 0)
            continue;
        results.push_back(DecideTie(*match));
        if (!results.back().winner)
            throw std::runtime_error("Winner not decided in a leg of " +
                                     CompetitionManager::GetCompetitionName(competition) + " round " +
                                     std::to_string(round));
    }
    return results;
}

std::vector<Club*> GetClubsOf(CompetitionID competition)
{
    std::vector<Club*> clubs;
    // Matches that still wait for their draw have null clubs, which are left out.
    for (const Fixture* match : FixtureManager::GetAllFixturesForCompetition(competition))
        for (Club* club : {match->_homeTeam, match->_awayTeam})
            if (club && std::ranges::find(clubs, club) == clubs.end())
                clubs.push_back(club);
    return clubs;
}

// Eight clubs make 4 ties and need 4 or 8 matches. Club 0 meets club 4, and with two legs they get
// matches 0 and 4 of the sorted list. Any other number of matches throws before a club is set.
void DrawRound(Fixtures matches, const std::vector<Club*>& clubs)
{
    const std::size_t ties = clubs.size() / 2;
    const bool hasTwoLegs = matches.size() == 2 * ties;
    if (matches.empty() || clubs.size() % 2 != 0 || (!hasTwoLegs && matches.size() != ties))
        throw std::runtime_error("Incorrect number of participants for " +
                                 engine::NameOf(matches.empty() ? CompetitionID::None : matches.front()->_compID) +
                                 ": " + std::to_string(clubs.size()) + " clubs, " + std::to_string(matches.size()) +
                                 " matches");

    // With two legs, the earlier half of the list has to be the first legs. Matches on the same
    // day keep their order.
    std::ranges::stable_sort(matches, {}, [](const Fixture* match) -> const Date& { return match->_matchDate; });
    for (std::size_t tie = 0; tie < ties; ++tie)
    {
        if (hasTwoLegs)
            DrawTie(*matches[tie], *matches[tie + ties], clubs[tie], clubs[tie + ties]);
        else
            matches[tie]->SetClubs(clubs[tie], clubs[tie + ties]);
    }
}

void MakeRoomFor(const Fixtures& matches)
{
    for (Fixture* match : matches)
        FixtureManager::RescheduleGameIfCupClash(match, false);
}
