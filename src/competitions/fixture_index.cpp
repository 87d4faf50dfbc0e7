/*
 * Keeps ready-made lists of the store's matches, so that a question by club, competition, day or
 * id needs no walk through the whole store. Each lookup has its own Freshness, which compares
 * change counts and has the list rebuilt at the first question after a change. StoreChanged must
 * therefore follow every change of the store, or a lookup may hand out old pointers.
 */
#include "competitions/fixture_index.h"

#include <algorithm>
#include <unordered_map>

namespace
{
using Fixtures = FixtureManager::Fixtures;

struct PlacedFixture
{
    std::size_t place; // in the store
    Fixture* fixture;
};

struct DayList
{
    Date firstDay;
    std::vector<std::vector<PlacedFixture>> days;
};

const Fixtures kNone;
std::vector<Fixtures> s_ofClub; // at the club's id + 1: matches without clubs stand under -1
std::vector<Fixtures> s_ofCompetition;
std::unordered_map<int, Fixture*> s_withID;
DayList s_dayList;

// Starts at 1 while Freshness starts at 0, so the first question always builds the list.
std::uint32_t s_storeChanges = 1;

/// Remembers at which count of changes a list was made.
class Freshness
{
public:
    // Notes the new counts at once, so a caller that gets true must rebuild: the next call returns
    // false.
    bool Renew(std::uint32_t fieldChanges)
    {
        const bool isStale = _store != s_storeChanges || _fields != fieldChanges;
        _store = s_storeChanges;
        _fields = fieldChanges;
        return isStale;
    }

private:
    std::uint32_t _store = 0, _fields = 0;
};

void Add(std::vector<Fixtures>& lists, int key, Fixture* fixture)
{
    const auto at = static_cast<std::size_t>(std::max(key, 0));
    if (lists.size() <= at)
        lists.resize(at + 1);
    lists[at].push_back(fixture);
}

const Fixtures& At(const std::vector<Fixtures>& lists, int key)
{
    return key >= 0 && key < static_cast<int>(lists.size()) ? lists[static_cast<std::size_t>(key)] : kNone;
}

void Empty(std::vector<Fixtures>& lists)
{
    for (Fixtures& list : lists)
        list.clear();
}

void ListDays()
{
    const Fixtures& store = FixtureManager::GetAllFixtures();
    // Cleared before the early return, so an empty store leaves no old matches behind.
    for (auto& day : s_dayList.days)
        day.clear();
    if (store.empty())
        return;

    const auto [first, last] =
        std::ranges::minmax_element(store, {}, [](const Fixture* match) -> const Date& { return match->_matchDate; });
    s_dayList.firstDay = (*first)->_matchDate;
    // Both ends count: matches from the 3rd to the 5th need 5 - 3 + 1 = 3 days. The list never
    // shrinks, so days after the last match may stand empty.
    const auto length = static_cast<std::size_t>((*last)->_matchDate - s_dayList.firstDay) + 1;
    s_dayList.days.resize(std::max(s_dayList.days.size(), length));
    for (std::size_t place = 0; place < store.size(); ++place)
        s_dayList.days[static_cast<std::size_t>(store[place]->_matchDate - s_dayList.firstDay)].push_back(
            {place, store[place]});
}
}

void FixtureIndex::StoreChanged() { ++s_storeChanges; }

// A later rebuild refills the list behind this reference, so copy it before changing matches and
// asking again.
const Fixtures& FixtureIndex::OfClub(int clubID)
{
    static Freshness freshness;
    if (freshness.Renew(FixtureClubID::changes))
    {
        Empty(s_ofClub);
        for (Fixture* fixture : FixtureManager::GetAllFixtures())
        {
            Add(s_ofClub, fixture->_homeTeamID + 1, fixture);
            // Two missing clubs share the id -1; without this test their match would be listed
            // twice.
            if (fixture->_awayTeamID != fixture->_homeTeamID)
                Add(s_ofClub, fixture->_awayTeamID + 1, fixture);
        }
    }
    return At(s_ofClub, clubID + 1);
}

const Fixtures& FixtureIndex::OfCompetition(CompetitionID compID)
{
    static Freshness freshness;
    // The constant leaves only changes of the store to renew this list.
    if (freshness.Renew(0))
    {
        Empty(s_ofCompetition);
        for (Fixture* fixture : FixtureManager::GetAllFixtures())
            Add(s_ofCompetition, static_cast<int>(fixture->_compID), fixture);
    }
    return At(s_ofCompetition, static_cast<int>(compID));
}

Fixtures FixtureIndex::OnDays(Date from, Date to)
{
    static Freshness freshness;
    if (freshness.Renew(FixtureDay::changes))
        ListDays();

    const int length = static_cast<int>(s_dayList.days.size());
    // Cuts the span to the listed days: with 10 days listed, offsets -2 to 19 become 0 to 9. With
    // no days at all, last is -1 and the loop doesn't run.
    const int first = std::max(from - s_dayList.firstDay, 0), last = std::min(to - s_dayList.firstDay, length - 1);
    std::vector<PlacedFixture> found;
    for (int day = first; day <= last; ++day)
        std::ranges::copy(s_dayList.days[static_cast<std::size_t>(day)], std::back_inserter(found));
    // A single day is in store order already; several days follow each other by date and must be
    // sorted by place.
    if (last > first)
        std::ranges::sort(found, {}, &PlacedFixture::place);

    Fixtures fixtures;
    fixtures.reserve(found.size());
    for (const PlacedFixture& entry : found)
        fixtures.push_back(entry.fixture);
    return fixtures;
}

Fixture* FixtureIndex::WithID(int gameID)
{
    static Freshness freshness;
    if (freshness.Renew(0))
    {
        s_withID.clear();
        // If an id occurs twice, emplace keeps the match that comes first in the store.
        for (Fixture* fixture : FixtureManager::GetAllFixtures())
            s_withID.emplace(fixture->_gameID, fixture);
    }
    const auto found = s_withID.find(gameID);
    return found == s_withID.end() ? nullptr : found->second;
}
