#include "match/talk/round_at_stake.h"

#include "competitions/competition_manager.h"
#include "competitions/cups/cup_data.h"
#include "competitions/cups/two_legged_tie.h"
#include "competitions/fixtures/fixture_manager.h"
#include "match/talk/lines.h"
#include "messages/newspaper.h"
#include "world/records/club.h"

namespace
{
using Stage = RoundAtStake::Stage;

/// Leagues differ in how many rounds their play-offs have, and in which of them have two legs.
RoundAtStake PlayOffRoundOf(const Fixture& match)
{
    const FixtureManager::Fixtures all = FixtureManager::GetAllFixturesForCompetition(match._compID);
    if (match._replay >= 0 || std::ranges::count(all, match._gameID, &Fixture::_replay) > 0)
        return {Stage::KnockOut, true};
    const bool isFinal = std::ranges::none_of(all, [&](const Fixture* other) { return other->_round > match._round; });
    return {isFinal ? Stage::Final : Stage::KnockOut};
}

/// A play-off is about next season's division; against a club from below it is about keeping one's place.
const char* PlayOffTerm(const SideOfMatch& side, bool isThrough)
{
    const League& league = *CompetitionManager::GetLeagueOrPlayoffOwner(side.fixture._compID);
    const bool isDefending = side.Us().GetTier(true) < side.Them().GetTier(true);
    if (!isThrough)
        return !isDefending                                         ? "MeantNoPromotion"
               : CompetitionManager::IsKeptInTheLeagues(&side.Us()) ? "MeantSafety"
                                                                    : "MeantRelegation";
    if (!league.PlayoffHeadline(side.fixture, &side.Them()))
        return "MeantNextPlayOff";
    return isDefending ? "MeantSafety" : "MeantPromotion";
}
}

RoundAtStake RoundAtStake::Of(const Fixture& match)
{
    if (match._fixtureType == FixtureType::Playoffs)
        return PlayOffRoundOf(match);
    int rounds = 0, roundType = 0;
    if (!match.IsCompetitive() || match._fixtureType == FixtureType::League ||
        !CompetitionManager::GetCupFixtureDetails(match, rounds, roundType) ||
        roundType == static_cast<int>(CupData::RoundType::ReplayOnDraw))
        return {};
    return {match._round == rounds       ? Stage::Final
            : match._round == rounds - 1 ? Stage::SemiFinal
                                         : Stage::KnockOut,
            roundType == static_cast<int>(CupData::RoundType::TwoLeg)};
}

const Club* RoundAtStake::Winner(const Fixture& match)
{
    const RoundAtStake round = Of(match);
    if (round.stage == Stage::None)
        return nullptr;
    return round.hasTwoLegs ? DecideTie(match).winner : match.GetWinner();
}

std::string RoundAtStake::WhatItMeant(const SideOfMatch& side)
{
    const bool isSuperCup = side.fixture._fixtureType == FixtureType::WinnersCup; // its only match
    const Club* winner = isSuperCup ? side.fixture.GetWinner() : Winner(side.fixture);
    if (!winner)
        return {};
    const bool isThrough = winner == &side.Us(), isFinal = isSuperCup || Of(side.fixture).stage == Stage::Final;
    const char* term = side.fixture._fixtureType == FixtureType::Playoffs ? PlayOffTerm(side, isThrough)
                       : isFinal                                          ? (isThrough ? "MeantCup" : "MeantLostFinal")
                                 : (isThrough ? "MeantNextRound" : "MeantEndOfCup");
    return Lines::Of(term, side.Us()._clubName, CompetitionManager::GetCompetitionName(side.fixture._compID));
}
