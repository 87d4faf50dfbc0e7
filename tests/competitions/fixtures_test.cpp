#include "competitions/fixtures/fixture_manager.h"
#include "engine/storage/files.h"
#include "test_folders.h"
#include "world/small_world.h"

#include <algorithm>

namespace
{
using Fixtures = FixtureManager::Fixtures;

class FixtureStore : public SmallWorld
{
protected:
    Fixture& AddMatch(Date day, Club* home, Club* away, CompetitionID competition = CompetitionID::EnglandLeague1)
    {
        auto match = std::make_unique<Fixture>();
        match->_compID = competition;
        match->_fixtureType = FixtureType::League;
        match->_matchDate = day;
        match->SetClubs(home, away);
        return *FixtureManager::GetFixture(FixtureManager::AddFixture(std::move(match)));
    }

    template <class Keep>
    Fixtures Scan(const Keep& keep)
    {
        Fixtures found;
        std::ranges::copy_if(FixtureManager::GetAllFixtures(), std::back_inserter(found), keep);
        return found;
    }
};
}

TEST_F(FixtureStore, KeepsTheSeasonInItsFile)
{
    Club &home = AddClub(7), &away = AddClub(8);
    Fixture& final = AddMatch(Date(2027, 5, 29), nullptr, nullptr, CompetitionID::ChampionsLeague);
    Fixture& replay = AddMatch(Date(2026, 7, 7), &home, &away);
    AddMatch(Date(2026, 8, 1), &away, &home);
    replay._replay = final._gameID;
    replay._played = true;
    replay._homeScore = 6, replay._awayScore = 5, replay._homePenalties = 4, replay._awayPenalties = 3;
    FixtureManager::RemoveFixture(FixtureManager::GetAllFixtures().back());

    const TemporaryFolder folder;
    const std::string file = folder.Path() / "FixturesBinary.rud";
    FixtureManager::SaveFixtureListBinary(file);
    const Bytes saved = engine::Files::Read(file);
    FixtureManager::LoadFixtures(saved);

    const Fixtures& loaded = FixtureManager::GetAllFixtures();
    ASSERT_EQ(loaded.size(), 2u);
    EXPECT_EQ(loaded[0]->_matchDate, Date(2027, 5, 29)) << "matches come back in the order in which they were made";
    EXPECT_FALSE(loaded[0]->HasClubs());
    EXPECT_EQ(loaded[0]->_homeTeamID, -1);
    EXPECT_EQ(loaded[1]->GetWinner(), &home);
    EXPECT_EQ(loaded[1]->_replay, loaded[0]->_gameID);
    AddMatch(Date(2026, 9, 1), &home, &away);
    EXPECT_EQ(loaded.back()->_gameID, 2) << "no match gets an id that another one bears";

    Bytes cut(saved.begin(), saved.end() - 5), wrong = saved;
    wrong[0] = 200; // a competition that does not exist
    EXPECT_THROW(FixtureManager::LoadFixtures(cut), std::exception);
    EXPECT_THROW(FixtureManager::LoadFixtures(wrong), std::exception);
    EXPECT_EQ(FixtureManager::GetAllFixtures().size(), 3u) << "a damaged file leaves the matches alone";
}

// Whatever happened to the matches, every question gets the answer that a look at each of them would give.
TEST_F(FixtureStore, AnswersAsIfItLookedAtEveryMatch)
{
    std::vector<Club*> clubs{nullptr};
    for (int id = 1; id <= 6; ++id)
        clubs.push_back(&AddClub(id));
    const auto anyClub = [&] { return clubs[static_cast<std::size_t>(engine::Random::Below(0, 7))]; };
    const auto anyDay = [] { return Date(2026, 7, 1).AddDays(engine::Random::Below(0, 60)); };
    const auto addAnyMatch = [&]() -> Fixture& {
        const Date day = anyDay();
        Club *home = anyClub(), *away = anyClub();
        return AddMatch(day, home, away, static_cast<CompetitionID>(engine::Random::Between(1, 4)));
    };
    for (int i = 0; i < 200; ++i)
        addAnyMatch()._played = engine::Random::Below(0, 3) == 0;

    for (int change = 0; change < 60; ++change)
    {
        Fixture& match = *FixtureManager::GetAllFixtures()[static_cast<std::size_t>(engine::Random::Below(0, 100))];
        switch (engine::Random::Below(0, 5))
        {
        case 0:
            match.SetMatchDate(anyDay());
            break;
        case 1: {
            Club *home = anyClub(), *away = anyClub();
            match.SetClubs(home, away);
            break;
        }
        case 2:
            match._played = !match._played;
            break;
        case 3:
            FixtureManager::RemoveFixture(&match);
            break;
        default:
            addAnyMatch();
            break;
        }

        const int id = engine::Random::Between(1, 6);
        const Date from = anyDay(), to = from.AddDays(engine::Random::Below(0, 9));
        const auto plays = [&](const Fixture* m) { return m->_homeTeamID == id || m->_awayTeamID == id; };
        const auto inTime = [&](const Fixture* m) { return m->_matchDate >= from && m->_matchDate <= to; };
        EXPECT_EQ(FixtureManager::GetAllFixturesForClub(data->FindClub(id)), Scan(plays));
        EXPECT_EQ(FixtureManager::GetAllFixturesBetweenDates(from, to), Scan(inTime));
        EXPECT_EQ(FixtureManager::GetFixturesForDate(from),
                  Scan([&](const Fixture* m) { return m->_matchDate == from; }));
        EXPECT_EQ(FixtureManager::GetAllFixturesForCompetition(CompetitionID::Under23),
                  Scan([](const Fixture* m) { return m->_compID == CompetitionID::Under23; }));
        EXPECT_EQ(FixtureManager::GetFixturesForClubFromDate(id, from, true),
                  Scan([&](const Fixture* m) { return plays(m) && m->_matchDate >= from && m->_played; }));

        Fixtures inOrder = Scan([&](const Fixture* m) { return plays(m) && inTime(m); });
        std::ranges::stable_sort(inOrder, {}, [](const Fixture* m) { return m->GetMatchDate(); });
        EXPECT_EQ(FixtureManager::GetAllFixturesForClubBetweenDates(id, from, to), inOrder);
    }
}

TEST_F(FixtureStore, KnowsWhatAClubHasPlayedAndWhatComes)
{
    Club &club = AddClub(1), &other = AddClub(2);
    DateManager::SetDate(Date(2027, 5, 20));
    Fixture& first = AddMatch(Date(2027, 5, 1), &club, &other);
    Fixture& friendly = AddMatch(Date(2027, 5, 10), &other, &club, CompetitionID::Friendly);
    AddMatch(Date(2027, 5, 18), &club, &other); // it was missed
    Fixture& last = AddMatch(Date(2027, 6, 2), &club, &other);
    Fixture& today = AddMatch(Date(2027, 5, 20), &club, &other);
    first._played = friendly._played = true;

    EXPECT_EQ(FixtureManager::GetNextFixtureForClub(&club), &today);
    EXPECT_EQ(FixtureManager::GetNextTwoFixturesForClub(&club), (Fixtures{&today, &last}));
    EXPECT_EQ(FixtureManager::GetLastXFixturesForClub(1, 0, false), (Fixtures{&friendly, &first}));
    EXPECT_EQ(FixtureManager::GetLastXFixturesForClub(1, 3, true), Fixtures{&first});
    EXPECT_TRUE(FixtureManager::GetLastXFixturesForClubAndCompetition(1, CompetitionID::EnglandLeague1, 0).empty());
    EXPECT_TRUE(FixtureManager::IsFinalFixtureForClub(&today, 1));
    EXPECT_FALSE(FixtureManager::IsFinalFixtureForClub(&last, 1));
    EXPECT_TRUE(FixtureManager::MatchPlayedInLastXDaysForClub(2, 1));

    last._played = true;
    DateManager::SetDate(Date(2027, 6, 1));
    EXPECT_FALSE(FixtureManager::AnyRemainingSeasonFixturesForClub(1));
    EXPECT_TRUE(FixtureManager::AnyRemainingSeasonFixtures());
    DateManager::SetDate(Date(2027, 3, 1));
    EXPECT_TRUE(FixtureManager::AnyRemainingSeasonFixturesForClub(99)) << "its season hasn't begun";
    AddMatch(Date(2027, 2, 28), &AddClub(3), &AddClub(4))._played = true;
    EXPECT_FALSE(FixtureManager::AnyRemainingSeasonFixturesForClub(3)) << "the lowest leagues are done by then";
}
