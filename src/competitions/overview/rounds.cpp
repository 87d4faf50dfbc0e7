#include "competitions/overview/rounds.h"

#include "competitions/competition_manager.h"
#include "competitions/cups/knockout_round.h"
#include "competitions/cups/two_legged_tie.h"
#include "world/util/utils.h"

#include <algorithm>
#include <ranges>

namespace Rounds
{
/// Only the draw links the legs of a tie. Until then each of the earlier matches stands with one of the later.
static std::vector<Tie> OpenTiesOf(FixtureManager::Fixtures legs)
{
    std::ranges::stable_sort(legs, {}, &Fixture::GetMatchDate);
    std::vector<Tie> ties;
    for (std::size_t i = 0; i < legs.size() / 2; ++i)
        ties.push_back({legs[i], legs[legs.size() / 2 + i]});
    return ties;
}

static bool IsOverTwoLegs(const Fixture& match)
{
    int rounds = 0, roundType = 0;
    CompetitionManager::GetCupFixtureDetails(match, rounds, roundType);
    return roundType == static_cast<int>(CupData::RoundType::TwoLeg);
}

static std::vector<Tie> TiesOf(const FixtureManager::Fixtures& matches)
{
    if (!matches.empty() && std::ranges::none_of(matches, &Fixture::HasClubs) && IsOverTwoLegs(*matches.front()))
        return OpenTiesOf(matches);
    std::vector<Tie> ties;
    for (const Fixture* match : matches)
        if (match->_replay < 0)
        {
            const auto second = std::ranges::find(matches, match->_gameID, &Fixture::_replay);
            ties.push_back({match, second == matches.end() ? nullptr : *second});
        }
    return ties;
}

Club* Tie::Winner() const
{
    if (!second)
        return first->GetWinner();
    return second->IsSecondLegMatch() ? DecideTie(*second).winner : second->GetWinner();
}

bool Round::IsDrawn() const
{
    return std::ranges::any_of(ties, [](const Tie& tie) { return tie.first->HasClubs(); });
}

bool Round::IsOver() const { return std::ranges::all_of(ties, &Tie::Winner); }

Date Round::FirstDay() const
{
    return std::ranges::min(ties, {}, [](const Tie& tie) { return tie.first->GetMatchDate(); }).first->GetMatchDate();
}

std::vector<Round> OfKnockout(CompetitionID competition)
{
    const ContinentalCompetition* continental = CompetitionManager::GetContinental(competition);
    if (!continental && !CompetitionManager::GetCupByID(competition))
        return {};

    std::vector<Round> rounds;
    const int final = CompetitionManager::GetRoundCount(competition);
    for (int number = continental ? continental->_format.leaguePhase + 1 : 1; number <= final; ++number)
        if (std::vector<Tie> ties = TiesOf(GetRound(competition, number)); !ties.empty())
            rounds.push_back({number, std::move(ties)});
    return rounds;
}

int Current(const std::vector<Round>& rounds)
{
    const auto open = std::ranges::find_if_not(rounds, &Round::IsOver);
    return static_cast<int>(open - rounds.begin()) - (open == rounds.end());
}

bool IsKnockedOut(const Club& club, CompetitionID competition)
{
    const ContinentalCompetition* continental = CompetitionManager::GetContinental(competition);
    if (!continental && !CompetitionManager::GetCupByID(competition))
        return false;
    const auto hasLost = [&](const Tie& tie) {
        return tie.first->Involves(&club) && tie.Winner() && tie.Winner() != &club;
    };
    const int leaguePhase = continental ? continental->_format.leaguePhase : 0;
    for (int round = 1; round <= CompetitionManager::GetRoundCount(competition); ++round)
        if (round != leaguePhase && std::ranges::any_of(TiesOf(GetRound(competition, round)), hasLost))
            return true;
    return continental && continental->GetCurrentRound() > leaguePhase &&
           std::ranges::count(continental->GetLeagueData() |
                                  std::views::drop(ContinentalCompetition::kLastPlayoffPlace),
                              &club, &CupEntry::_club) > 0;
}

std::string Name(CompetitionID competition, int round)
{
    static constexpr const char* kFromLeaguePhase[] = {"GroupStage",        "RoundKnockoutPlayoff", "RoundLastSixteen",
                                                       "RoundQuarterFinal", "RoundSemiFinal",       "RoundFinal"};
    const ContinentalCompetition* continental = CompetitionManager::GetContinental(competition);
    if (!continental)
        return CompetitionManager::GetRoundName(competition, round);
    const int afterLeaguePhase = round - continental->_format.leaguePhase;
    return afterLeaguePhase < 0 ? Utils::StringFormat(engine::Terms::Get("RoundQualifying"), round)
                                : engine::Terms::Get(kFromLeaguePhase[afterLeaguePhase]);
}

std::string Name(const Fixture& match)
{
    return match._fixtureType == FixtureType::Playoffs ? engine::Terms::Get("RoundPlayoff")
                                                       : Name(match._compID, match._round);
}
}
