#pragma once

#include "competitions/fixture_manager.h"

/// The store's matches by club, competition, day and id, each list in store order. A list is renewed when it is asked
/// for after the store, a club or a day has changed.
class FixtureIndex
{
public:
    using Fixtures = FixtureManager::Fixtures;

    /// After matches came, went or got their ids.
    static void StoreChanged();

    static const Fixtures& OfClub(int clubID);
    static const Fixtures& OfCompetition(CompetitionID compID);
    static Fixtures OnDays(Date from, Date to);
    static Fixture* WithID(int gameID);
};
