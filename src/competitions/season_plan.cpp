#include "calendar/date_manager.h"
#include "competitions/competition_manager.h"
#include "competitions/fixture_manager.h"

#include <bitset>

namespace
{
using enum DayOfWeek;

constexpr int kPlannedWeeks = 49;

/// Half a fixture week, and the leagues that keep off it because a cup or a continental round has it.
using Slot = std::bitset<static_cast<std::size_t>(CompetitionID::SuperCup) + 1>;
std::array<Slot, kPlannedWeeks> s_midWeek;  // Tuesday to Thursday
std::array<Slot, kPlannedWeeks> s_weekends; // Friday to Monday

/// None for a day outside the plan.
Slot* FindSlot(Date date)
{
    const int days = date - FixtureManager::weekOne;
    if (days <= -7 || days / 7 >= kPlannedWeeks)
        return nullptr;
    const auto day = static_cast<DayOfWeek>(date.Weekday());
    const bool isMidWeek = day == Tuesday || day == Wednesday || day == Thursday;
    return &(isMidWeek ? s_midWeek : s_weekends)[static_cast<std::size_t>(days / 7)];
}

/// Eight match days: six in autumn on Tuesday and Wednesday, then one in January the same way, unless it is played in
/// one evening, and the last one a week later, everybody at once.
void AddLeaguePhase(std::vector<TargetDate>& dates, int matchesPerDay, int round, bool seventhInOneEvening)
{
    const auto phase = static_cast<std::uint8_t>(round);
    for (const int week : {12, 14, 17, 19, 22, 24, 30})
    {
        if (week == 30 && seventhInOneEvening)
        {
            dates.push_back({week, Tuesday, matchesPerDay, phase});
            continue;
        }
        dates.push_back({week, Tuesday, matchesPerDay / 2, phase});
        dates.push_back({week, Wednesday, matchesPerDay / 2, phase});
    }
    dates.push_back({31, Wednesday, matchesPerDay, phase});
}

/// From the play-off on, the same evenings everywhere.
void AddKnockout(std::vector<TargetDate>& dates, int playoffRound)
{
    constexpr TargetDate kKnockout[] = {
        {33, Tuesday, 8, 0},   {34, Tuesday, 8, 0},   // play-off
        {36, Tuesday, 8, 1},   {37, Tuesday, 8, 1},   // last 16
        {41, Tuesday, 4, 2},   {42, Tuesday, 4, 2},   // quarter-finals
        {44, Wednesday, 2, 3}, {45, Wednesday, 2, 3}, // semi-finals
        {47, Saturday, 1, 4},                         // final
    };
    for (TargetDate date : kKnockout)
    {
        date.round = static_cast<std::uint8_t>(date.round + playoffRound);
        dates.push_back(date);
    }
}
}

void FixtureManager::Reset(bool firstSeason)
{
    UpdateStartDates();
    s_midWeek = {};
    s_weekends = {};
    if (!firstSeason)
        CompetitionManager::HandlePromotionRelegation();
    ClearForNewSeason();
}

void FixtureManager::UpdateStartDates()
{
    weekOne = DateManager::fixtureWeekOne;
    dayOne = Date(weekOne.Year(), 7, 1);
}

Date FixtureManager::GetGameDateFromTargetDate(const TargetDate& date)
{
    const Date week = weekOne.AddDays(7 * (date.targetWeek - 1));
    return week.AddDays((static_cast<int>(date.targetDay) - week.Weekday() + 7) % 7);
}

std::vector<TargetDate> FixtureManager::GetTargetDates(CompetitionID competitionID)
{
    std::vector<TargetDate> dates;
    switch (competitionID)
    {
    case CompetitionID::ChampionsLeague:
        dates = {{2, Tuesday, 6, 1}, {3, Tuesday, 6, 1}, {4, Tuesday, 6, 2}, {5, Tuesday, 6, 2}};
        AddLeaguePhase(dates, 18, 3, true);
        AddKnockout(dates, 4);
        break;
    case CompetitionID::EuropaLeague:
        dates = {{2, Tuesday, 8, 1}, {4, Tuesday, 8, 1}};
        AddLeaguePhase(dates, 18, 2, false);
        AddKnockout(dates, 3);
        break;
    case CompetitionID::EuropaConference:
    case CompetitionID::Copa:
        AddLeaguePhase(dates, 16, 1, false);
        AddKnockout(dates, 2);
        break;
    default:
        break;
    }
    return dates;
}

void FixtureManager::AddOccupiedDate(Date date, const std::vector<CompetitionID>& leaguesAffected)
{
    if (Slot* slot = FindSlot(date))
        for (const CompetitionID league : leaguesAffected)
            slot->set(static_cast<std::size_t>(league));
}

bool FixtureManager::IsDateOccupied(Date date, CompetitionID leagueID, bool includeInternationalBreak)
{
    if (includeInternationalBreak && CompetitionManager::IsInternationalBreak(date, false))
        return true;
    const Slot* slot = FindSlot(date);
    return slot && slot->test(static_cast<std::size_t>(leagueID));
}

int FixtureManager::GetLeagueDuration(int tier)
{
    if (tier == 1)
        return 45;
    return tier <= 4 ? 44 : 43;
}
