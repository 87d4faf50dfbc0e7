#include "messages/club/club_talk.h"

#include "competitions/fixtures/fixture_manager.h"
#include "competitions/leagues/league.h"

namespace club_talk
{
bool IsFrom(Month first, Month last)
{
    const int month = Today().Month();
    return first <= last ? month >= first && month <= last : month >= first || month <= last;
}

bool IsWeekday(Weekday weekday, int firstDay, Month month)
{
    return IsIn(month) && Today().Weekday() == weekday && Today().Day() >= firstDay && Today().Day() < firstDay + 7;
}

void Say(DialogueSpeaker speaker, Kind kind, int param1, int param2)
{
    Offer(speaker, kind, "", "ButtonOkay", param1, param2);
}

void Offer(DialogueSpeaker speaker, Kind kind, const char* back, const char* advance, int param1, int param2,
           int param3)
{
    TickerTapeList::NewMessage(speaker, kind, back, advance, 0, param1, param2, param3);
}

bool PrintIfFresh(Headline headline, int first, int second)
{
    const bool isFresh = Memory().CanTriggerHeadline(headline);
    if (isFresh)
        Print(headline, first, second);
    return isFresh;
}

Staff* SecondInCommand(const Club& club)
{
    Staff* assistant = club.GetAssistantManager();
    return assistant ? assistant : club.GetStaffMember(StaffType::HeadCoach);
}

float ShareOfStarts(const Player& player)
{
    const PlayerSeasonStats& season = player._seasonStats;
    return static_cast<float>(season._matchesPlayed - season._subbedOn) /
           static_cast<float>(std::max<int>(season._matchesAvailableForSelection, 1));
}

int PlacesAboveBottom(const Club& club)
{
    constexpr int kOutOfDanger = 100;
    return club._currentLeague ? club._currentLeague->GetTeamCount() - club._leagueRank : kOutOfDanger;
}

bool IsNearTheFoot(const Club& club, int places)
{
    const League* league = club._currentLeague;
    return league && PlacesAboveBottom(club) < league->GetRelegationCount(true) + places;
}

Matches LastMatches(const Club& club, int count)
{
    return FixtureManager::GetLastXFixturesForClub(club._clubID, count, false);
}

int GoalsOf(const Club& club, const Fixture& match)
{
    return match._homeTeam == &club ? match.HomeGoals() : match.AwayGoals();
}

int GoalsOf(const Club& club, const Matches& matches)
{
    int goals = 0;
    for (const Fixture* match : matches)
        goals += GoalsOf(club, *match);
    return goals;
}

bool HasMatchesLeft(const Club& club) { return FixtureManager::AnyRemainingSeasonFixturesForClub(club._clubID); }

bool IsOnHoliday(const Club& club)
{
    return !HasMatchesLeft(club) && !FixtureManager::MatchPlayedInLastXDaysForClub(7, club._clubID);
}

int DaysToNextMatch(const Club& club)
{
    const Fixture* next = FixtureManager::GetNextFixtureForClub(&club);
    return next ? next->GetMatchDate() - Today() : -1;
}

bool IsWeekOfVerdicts()
{
    const int weeksOn = DateManager::GetWeek() - 20;
    return weeksOn == 0 || (weeksOn > 0 && weeksOn % 6 == 0 && IsFrom(October, March));
}
}
