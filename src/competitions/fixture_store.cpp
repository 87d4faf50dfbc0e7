#include "calendar/date_manager.h"
#include "competitions/fixture_index.h"
#include "competitions/fixture_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"

#include <algorithm>
#include <limits>

namespace
{
constexpr int kMostDaysFromToday = 100 * 366;

FixtureManager::Fixtures s_fixtures;      // the store
FixtureManager::NewFixtures s_thisSeason; // what it points to, and what left it
FixtureManager::NewFixtures s_lastSeason;
int s_nextFixtureID = 0;

bool IsBelievable(const Fixture& fixture)
{
    const auto isClubID = [](int id) { return id >= -1 && id <= std::numeric_limits<std::int16_t>::max(); };
    return fixture._compID <= CompetitionID::SuperCup && fixture._fixtureType <= FixtureType::TeamVTeam &&
           isClubID(fixture._homeTeamID) && isClubID(fixture._awayTeamID) &&
           std::abs(fixture._matchDate - DateManager::gameDate) < kMostDaysFromToday;
}

std::unique_ptr<Fixture> Read(engine::ByteReader& reader)
{
    auto fixture = std::make_unique<Fixture>();
    fixture->Fields(reader);
    if (!IsBelievable(*fixture))
        reader.Refuse("it holds a match that cannot exist");
    fixture->Initialise();
    return fixture;
}
}

void Fixture::SetClubs(Club* home, Club* away)
{
    _homeTeam = home;
    _awayTeam = away;
    _homeTeamID = home ? home->_clubID : -1;
    _awayTeamID = away ? away->_clubID : -1;
}

void FixtureManager::HardReset()
{
    ClearForNewSeason();
    s_lastSeason.clear();
}

void FixtureManager::ClearForNewSeason()
{
    s_fixtures.clear();
    s_lastSeason = std::exchange(s_thisSeason, {});
    s_nextFixtureID = 0;
    FixtureIndex::StoreChanged();
}

const FixtureManager::Fixtures& FixtureManager::GetAllFixtures() { return s_fixtures; }

int FixtureManager::GetFirstFreeFixtureID()
{
    int highest = -1;
    for (const Fixture* fixture : s_fixtures)
        highest = std::max(highest, fixture->_gameID);
    return highest + 1;
}

int FixtureManager::AddFixture(std::unique_ptr<Fixture> newFixture, bool /*duringSeason*/)
{
    if (s_nextFixtureID == 0)
        s_nextFixtureID = GetFirstFreeFixtureID();
    const int id = newFixture->_gameID = s_nextFixtureID++;
    s_fixtures.push_back(newFixture.get());
    s_thisSeason.push_back(std::move(newFixture));
    FixtureIndex::StoreChanged();
    return id;
}

void FixtureManager::AddFixtures(NewFixtures newFixtures)
{
    for (auto& fixture : newFixtures)
    {
        s_fixtures.push_back(fixture.get());
        s_thisSeason.push_back(std::move(fixture));
    }
    FixtureIndex::StoreChanged();
}

void FixtureManager::NumberNewFixtures()
{
    for (Fixture* fixture : s_fixtures)
        if (fixture->_gameID < 0)
            fixture->_gameID = s_nextFixtureID++;
    FixtureIndex::StoreChanged();
}

void FixtureManager::RemoveFixture(Fixture* fixture)
{
    std::erase(s_fixtures, fixture);
    FixtureIndex::StoreChanged();
}

namespace
{
constexpr auto kMatchDate = [](const auto& fixture) -> const Date& { return fixture->_matchDate; };
}

/// In the order in which they are loaded, so that a game that was only loaded is saved with the same bytes.
void FixtureManager::SaveFixtureListBinary(const std::string& filePath)
{
    Fixtures byDate = s_fixtures;
    std::ranges::stable_sort(byDate, {}, kMatchDate);
    engine::ByteWriter writer;
    for (Fixture* fixture : byDate)
        fixture->Fields(writer);
    engine::Files::Write(filePath, writer.Data());
}

void FixtureManager::LoadFixtures(std::span<const std::uint8_t> fixtureData)
{
    NewFixtures loaded;
    engine::ByteReader reader(DataManager::fixturesBinary, fixtureData);
    while (!reader.AtEnd())
        loaded.push_back(Read(reader));
    std::ranges::stable_sort(loaded, {}, kMatchDate);

    HardReset();
    AddFixtures(std::move(loaded));
    s_nextFixtureID = GetFirstFreeFixtureID();
}

void FixtureManager::LoadFixtures(const std::string& path) { LoadFixtures(engine::Files::Read(path)); }
