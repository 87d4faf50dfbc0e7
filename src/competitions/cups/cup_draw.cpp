#include "competitions/competition_manager.h"
#include "competitions/cups/knockout_round.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/util/utils.h"

#include <algorithm>
#include <stdexcept>

namespace
{
/// The bottom is the top read backwards: when clubs share a place, none of them belongs to both halves or to neither.
void OrderBy(CupData::RankPref preference, std::vector<Club*>& clubs)
{
    switch (preference)
    {
    case CupData::RankPref::Top:
        std::ranges::stable_sort(clubs, {}, &Club::_lastSeasonRank);
        break;
    case CupData::RankPref::Bottom:
        std::ranges::stable_sort(clubs, {}, &Club::_lastSeasonRank);
        std::ranges::reverse(clubs);
        break;
    case CupData::RankPref::Random:
        Utils::Shuffle(clubs);
        break;
    }
}
}

/// The clubs that join in this round. One that went out earlier may come back this way.
void CupData::AddEntrants(const Round& round, std::vector<Club*>& clubs) const
{
    for (const Participants& rule : round._addParticipants)
    {
        std::vector<Club*> candidates;
        std::ranges::copy_if(DataManager::Instance()->Clubs, std::back_inserter(candidates), [&](const Club* club) {
            return club->_countryID == rule._country && club->_tier == rule._tier &&
                   std::ranges::find(clubs, club) == clubs.end();
        });
        if (static_cast<int>(candidates.size()) < rule._count)
            throw std::runtime_error("Not enough clubs to fill out tournament: " + _displayName + " round " +
                                     std::to_string(round._roundIndex) + " from " +
                                     CompetitionManager::GetCountryName(rule._country) + " tier " +
                                     std::to_string(rule._tier));
        OrderBy(rule._rankPref, candidates);
        clubs.insert(clubs.end(), candidates.begin(), candidates.begin() + rule._count);
    }
}

/// An open draw: anybody can meet anybody.
void CupData::Draw(const Round& round, const std::vector<Fixture*>& matches, std::vector<Club*> qualified) const
{
    AddEntrants(round, qualified);
    Utils::Shuffle(qualified);
    DrawRound(matches, qualified);
}

void CupData::RoundComplete(const Round& round, bool skipChecks)
{
    if (round._roundIndex == GetRoundCount())
    {
        CupFinalDecided();
        return;
    }
    const Round& next = *GetRound(round._roundIndex + 1);
    const FixtureManager::Fixtures matches = ::GetRound(_compID, next._roundIndex);
    Draw(next, matches, GetWinners(round));
    MakeRoomFor(matches);
    if (skipChecks)
        return;
    for (const Fixture* match : matches)
        CheckForClubCupDrawMessages(*match);
}
