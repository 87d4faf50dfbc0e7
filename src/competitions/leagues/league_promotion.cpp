/*
 * Settles a finished season by giving clubs their new tiers: first the automatic places, then the
 * play-off, then, in a bottom league, newcomers from outside. _teams is left alone throughout, so
 * positions keep meaning the final table while clubs are being moved.
 */
#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "world/persistence/data_manager.h"
#include "world/util/utils.h"

#include <algorithm>
#include <stdexcept>

/// Moves clubs between divisions, never between League objects: those are filled anew when every league is done.
void League::HandlePromotionRelegation()
{
    // A club whose tier no longer matches, for instance after a neighbour's play-off was settled
    // first, is passed over.
    for (Club* club : _teams)
        if (club->_tier == _tier)
            club->SetLastSeasonRank();

    if (_tier > 1)
        for (int place = 0; place < _automaticPromotion; ++place)
            AtPosition(place + 1)->Promote(TierOfPromoted(place));

    // Below one league may stand two halves. They share whoever comes down, and the upper half sends its own past the
    // lower one.
    const League* below = LeagueBelow();
    // Counts from the bottom up. When three go down from a whole league onto two halves, the last
    // and third from last get false and the one between them true.
    for (int place = 0; place < _automaticRelegation; ++place)
        AtPosition(_teamCount - place)->Relegate(below && below->_splitLeague && (_splitLeague || place % 2 == 1));

    // Has to come before the replacements: a play-off winner from outside then has this tier and
    // cannot be drawn a second time.
    SettlePlayoff();
    if (_bottomLeague)
        ReplaceFromOutside();
}

/// `place` counts from 0; who wins the play-off comes after those who went up directly.
int League::TierOfPromoted(int place) const
{
    const League* above = LeagueAbove();
    if (_splitLeague)
    {
        // Both halves promote into the nearest whole league above them, so one has to exist.
        while (above->_splitLeague)
            above = above->LeagueAbove();
        return above->_tier;
    }
    // Above tier 7 with halves in 5 and 6, place 0 goes to tier 6, place 1 to tier 5 and place 2
    // to tier 6 again.
    return above && above->_splitLeague ? _tier - 1 - place % 2 : _tier - 1;
}

void League::SettlePlayoff()
{
    // Only the league holding the fixtures settles them, or clubs would be moved twice.
    // OneUpOneDown has a promotion place but plays it in the tie of the league above.
    const bool isOwner = PromotionPlayoffCount() > 0 || _playoffs == PlayoffType::OneDownOneUp;
    if (!isOwner || _playoffs == PlayoffType::OneUpOneDown)
        return;

    const PlayoffOutcome outcome = GetPlayoffOutcome();
    if (_playoffs == PlayoffType::OneDownOneUp || _playoffs == PlayoffType::OneUpAndOneDown)
    {
        if (outcome.up)
        {
            outcome.up->Promote(_tier);
            outcome.down->Relegate(false);
        }
        return;
    }

    const Fixture* final = GetPlayoffFinal();
    if (!final)
        throw std::runtime_error("Playoff final fixture not found for " + _displayName);
    if (!final->GetWinner())
        throw std::runtime_error("Playoff final has no winner " + _displayName);
    if (outcome.up)
        outcome.up->Promote(TierOfPromoted(_automaticPromotion));
    if (outcome.down)
        outcome.down->Relegate(false);
}

void League::ReplaceFromOutside()
{
    const int outside = CompetitionManager::GetLeagueCountForCountry(_country) + 1;
    std::vector<Club*> candidates;
    // Clubs just relegated out of the bottom league still belong to a League object, so the last
    // condition keeps them from coming straight back.
    for (Club* club : DataManager::Instance()->Clubs)
        if (club->_countryID == _country && club->_tier == outside && !club->_currentLeague)
            candidates.push_back(club);
    if (static_cast<int>(candidates.size()) < _automaticRelegation)
        throw std::runtime_error("Not enough dummy clubs to promote: " + engine::NameOf(_country) + " " +
                                 std::to_string(_tier));
    Utils::Shuffle(candidates);
    for (int i = 0; i < _automaticRelegation; ++i)
        candidates[static_cast<std::size_t>(i)]->Promote(_tier);
}
