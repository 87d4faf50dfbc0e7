#pragma once

#include "world/records/competition_id.h"
#include "world/records/country.h"
#include "world/records/football.h"
#include "world/records/record.h"

class Club;
class Fixture;
class Player;
class Staff;

/// Where the gate of a match goes.
enum class RevenueType { Home, Shared, Neutral };

/// What every competition answers about its matches.
class Competition
{
public:
    CompetitionID _compID{};
    std::string _displayName;
    std::string _displayNameShort;
    Country _country{};
    int _tier = 0;

    Competition() = default;
    Competition(CompetitionID id, std::string name, std::string shortName, Country country, int tier);
    virtual ~Competition() = default;

    const std::string& Name() const { return _displayName; }
    const std::string& ShortName() const { return _displayNameShort; }

    /// Once for each played match. `skipChecks`: the result came at once from the clubs' ratings.
    virtual void ReportMatchResult(Fixture& fixture, bool skipChecks);
    virtual void CheckForCompetitionMessages(int result, Fixture& fixture, int ourRank, Club* opponent,
                                             int opponentRank);
    virtual bool GoToExtraTime(const Fixture& fixture);
    virtual RevenueType GetRevenueType(const Fixture& fixture);
};

/// A day of the season's plan: the fixture week (1 starts on the first Tuesday from 1 July) and the weekday, 0 Sunday.
struct TargetDate
{
    int targetWeek = 0;
    int targetDay = 0;
    int matches = 0;
    int round = 0;
};
