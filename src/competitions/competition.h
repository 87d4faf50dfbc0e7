#pragma once

#include "world/calendar_days.h"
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

/// What every competition answers about its matches. Each format overrides what is different for it.
class Competition
{
public:
    CompetitionID _compID{};
    std::string _displayName;
    std::string _displayNameShort;
    Country _country{};
    int _tier = 0; // of a league its division, 1 the top; of a domestic cup its rank among the country's cups

    Competition() = default;
    Competition(CompetitionID id, std::string name, std::string shortName, Country country, int tier)
        : _compID(id), _displayName(std::move(name)), _displayNameShort(std::move(shortName)), _country(country),
          _tier(tier)
    {
    }
    virtual ~Competition() = default;

    const std::string& Name() const { return _displayName; }

    /// Once for each played match. `skipChecks`: the result came at once from the clubs' ratings.
    virtual void ReportMatchResult(Fixture&, bool /*skipChecks*/) {}
    /// What the user hears after his own match: `result` is 1, 0 or -1, and the smaller rank is the stronger club.
    virtual void CheckForCompetitionMessages(int /*result*/, Fixture&, int /*ourRank*/, Club* /*opponent*/,
                                             int /*opponentRank*/)
    {
    }
    /// Asked when normal time ends, and again after extra time: then it means a shoot-out.
    virtual bool GoToExtraTime(const Fixture&) { return false; }
    virtual RevenueType GetRevenueType(const Fixture&) { return RevenueType::Home; }
};

/// A day of the season's plan, the same for every year: the fixture week, counted from the first Tuesday of July, and
/// the weekday. Fixture weeks run from Tuesday to Monday.
struct TargetDate
{
    int targetWeek = 0;
    Weekday targetDay{};
    int matchCount = 0;
    std::uint8_t round = 0;
};
