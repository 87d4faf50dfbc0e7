#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"

#include <algorithm>

namespace
{
using ID = CompetitionID;
using NewFixtures = FixtureManager::NewFixtures;

const std::vector<ID> kEuropeanLeagues{ID::EnglandLeague1, ID::FranceLeague1,      ID::GermanyLeague1,
                                       ID::ItalyLeague1,   ID::NetherlandsLeague1, ID::PortugalLeague1,
                                       ID::RussiaLeague1,  ID::ScotlandLeague1,    ID::SpainLeague1,
                                       ID::TurkeyLeague1,  ID::RoELeague1};
const std::vector<ID> kCopaLeagues{ID::ArgentinaLeague1, ID::BrazilLeague1, ID::MexicoLeague1, ID::USALeague1,
                                   ID::RoWLeague1};

void AddMatches(NewFixtures& fixtures, ID competition, Date day, int round, int count)
{
    for (int i = 0; i < count; ++i)
        fixtures.push_back(FixtureManager::NewMatch(competition, day, round));
}

NewFixtures GenerateContinentalFixtures(ID competition, const std::vector<ID>& leagues)
{
    NewFixtures fixtures;
    for (const TargetDate& date : FixtureManager::GetTargetDates(competition))
    {
        const Date day = FixtureManager::GetGameDateFromTargetDate(date);
        AddMatches(fixtures, competition, day, date.round, date.matchCount);
        FixtureManager::AddOccupiedDate(day, leagues);
    }
    return fixtures;
}
}

std::unique_ptr<Fixture> FixtureManager::NewMatch(CompetitionID competition, Date day, int round)
{
    auto match = std::make_unique<Fixture>();
    match->_compID = competition;
    match->_fixtureType = CompetitionManager::GetCompetitionType(competition);
    match->_round = static_cast<std::uint8_t>(round);
    match->_matchDate = day;
    match->SetClubs(nullptr, nullptr);
    return match;
}

NewFixtures FixtureManager::GenerateCopaLibertadoresFixtures()
{
    return GenerateContinentalFixtures(ID::Copa, kCopaLeagues);
}

NewFixtures FixtureManager::GenerateChampionsLeagueFixtures()
{
    return GenerateContinentalFixtures(ID::ChampionsLeague, kEuropeanLeagues);
}

NewFixtures FixtureManager::GenerateEuropaFixtures()
{
    return GenerateContinentalFixtures(ID::EuropaLeague, kEuropeanLeagues);
}

NewFixtures FixtureManager::GenerateEuropaConferenceFixtures()
{
    return GenerateContinentalFixtures(ID::EuropaConference, kEuropeanLeagues);
}

NewFixtures FixtureManager::GenerateCupFixtures()
{
    NewFixtures fixtures;
    for (const auto& cup : CompetitionManager::Cups)
        std::ranges::move(GenerateFixturesForCup(*cup), std::back_inserter(fixtures));
    return fixtures;
}

/// Every round gets its matches and its days. Only the first one can be drawn yet.
NewFixtures FixtureManager::GenerateFixturesForCup(const CupData& cup)
{
    NewFixtures fixtures;
    for (const CupData::Round& round : cup._rounds)
    {
        for (const TargetDate& date : round._targetDates)
        {
            const Date day = GetGameDateFromTargetDate(date);
            AddMatches(fixtures, cup._compID, day, round._roundIndex, round._matchCount);
            AddOccupiedDate(day, round._participatingLeagues);
            if (round._roundType == CupData::RoundType::ReplayOnDraw)
                AddOccupiedDate(day.AddDays(CupData::kDaysUntilReplay), round._participatingLeagues);
        }
        if (round._roundIndex == 1)
        {
            Fixtures matches;
            std::ranges::transform(fixtures, std::back_inserter(matches),
                                   [](const auto& match) { return match.get(); });
            cup.Draw(round, matches, {});
        }
    }
    return fixtures;
}
