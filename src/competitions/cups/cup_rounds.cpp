/*
 * Builds a domestic cup's rounds and moves the cup on after each match. ReportMatchResult asks
 * GetTieWinner who won the tie: no winner leads to a replay, to waiting for the other leg or to an
 * exception, a winner to prize money. Once GetWinners finds as many winners as the round has ties,
 * RoundComplete takes over. Winners are read from the stored fixtures, so a score must be entered
 * before it is reported.
 */
#include "competitions/competition_manager.h"
#include "competitions/cups/knockout_round.h"
#include "competitions/cups/two_legged_tie.h"
#include "engine/core/log.h"
#include "engine/text/terms.h"
#include "world/util/utils.h"

#include <algorithm>
#include <stdexcept>

namespace
{
bool IsLevel(const Fixture& match) { return match._homeScore == match._awayScore; }

/// At the ground of the away club.
void AddReplay(const Fixture& drawn)
{
    auto replay =
        FixtureManager::NewMatch(drawn._compID, drawn._matchDate.AddDays(CupData::kDaysUntilReplay), drawn._round);
    replay->SetClubs(drawn._awayTeam, drawn._homeTeam);
    // This mark is how ReportMatchResult and GoToExtraTime tell a replay from a first match. The
    // replay keeps the round number, too, so GetWinners finds its winner.
    replay->_replay = drawn._gameID;
    FixtureManager::RescheduleGameIfCupClash(
        FixtureManager::GetFixture(FixtureManager::AddFixture(std::move(replay), false)), true);
}
}

void CupData::AddRound(int roundIndex, std::string roundName, RoundType roundType,
                       std::vector<CompetitionID> participatingLeagues, std::vector<TargetDate> targetDates,
                       std::vector<Participants> addedParticipants)
{
    // The first target date gives the number of ties, so the list must not be empty.
    const int ties = targetDates.front().matchCount;
    _rounds.push_back({roundIndex, std::move(roundName), roundType, std::move(participatingLeagues), ties,
                       std::move(addedParticipants), std::move(targetDates)});
}

// Null for an unknown index. The pointer leads into _rounds, so a later AddRound may leave it
// dangling.
const CupData::Round* CupData::GetRound(int roundIndex) const
{
    const auto found = std::ranges::find(_rounds, roundIndex, &Round::_roundIndex);
    return found == _rounds.end() ? nullptr : &*found;
}

std::string CupData::GetRoundName(int roundIndex) const
{
    if (const Round* round = GetRound(roundIndex))
    {
        // Numbers the rounds that share a name: with the names A, A, B, the second A gets 2 and B
        // gets 1.
        const auto number = std::count_if(_rounds.data(), round + 1, [round](const Round& earlier) {
            return earlier._roundName == round->_roundName;
        });
        return Utils::StringFormat(engine::Terms::Get(round->_roundName), number);
    }
    engine::Log::Error("Round of tournament wanted but does not exist: {}{}", _displayName, roundIndex);
    return {};
}

/// None while the tie waits for another leg or a replay.
Club* CupData::GetTieWinner(const Fixture& match) const
{
    return GetRound(match._round)->_roundType == RoundType::TwoLeg ? DecideTie(match).winner : match.GetWinner();
}

/// One winner for each settled tie, in the same order after loading as before: the next draw depends on it.
std::vector<Club*> CupData::GetWinners(const Round& round) const
{
    std::vector<Club*> winners;
    std::vector<Fixture*> matches = ::GetRound(_compID, round._roundIndex);
    std::ranges::sort(matches, {}, &Fixture::_gameID);
    // Of two legs only the second, which has _replay set, is asked, or a tie would yield its
    // winner twice. A drawn first match yields none, so its replay supplies the winner.
    for (const Fixture* match : matches)
        if (round._roundType != RoundType::TwoLeg || match->_replay >= 0)
            if (Club* winner = GetTieWinner(*match))
                winners.push_back(winner);
    return winners;
}

void CupData::ReportMatchResult(Fixture& fixture, bool skipChecks)
{
    const Round* round = GetRound(fixture._round);
    if (!round)
        throw std::runtime_error(_displayName + " has no round " + std::to_string(fixture._round));

    // A second leg has _replay set as well, hence the look at the round type.
    const bool isReplay = round->_roundType == RoundType::ReplayOnDraw && fixture._replay >= 0;
    Club* winner = GetTieWinner(fixture);
    if (!winner)
    {
        // A first leg passes both branches and simply waits. A match that had to be decided on the
        // day and is still level throws.
        if (round->_roundType == RoundType::ReplayOnDraw && !isReplay)
            AddReplay(fixture);
        else if (GoToExtraTime(fixture))
            throw std::runtime_error("A match did not have a winner where a winner was required in " + _displayName +
                                     " round " + std::to_string(fixture._round));
        return;
    }
    if (!isReplay) // it brings no prize
        GiveResultAward(fixture, winner, winner == fixture._homeTeam ? fixture._awayTeam : fixture._homeTeam);
    if (static_cast<int>(GetWinners(*round).size()) == round->_matchCount)
        RoundComplete(*round, skipChecks);
}

bool CupData::GoToExtraTime(const Fixture& fixture)
{
    switch (GetRound(fixture._round)->_roundType)
    {
    case RoundType::TwoLeg:
        return IsLevelAfterBothLegs(fixture);
    case RoundType::ReplayOnDraw:
        return fixture._replay >= 0 && IsLevel(fixture);
    default:
        return IsLevel(fixture);
    }
}
