#pragma once

#include "engine/core/random.h"
#include "messages/dialogues/table/talk.h"
#include "messages/newspaper.h"
#include "messages/press/pre_match_conference.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

/// What the rules are written with that decide what the user's club tells him.
namespace club_talk
{
using enum TickerTapePanelType;
using dialogue::InPost, dialogue::Kind, dialogue::Memory, dialogue::Print, dialogue::TellInDays;
using dialogue::UserRunsFootball;
using engine::Random;
using Headline = NewsPaperHeadline;
using Question = PreConferenceType;
using Players = std::vector<Player*>;
using Matches = std::vector<Fixture*>;

// The calendar
inline Date Today() { return DateManager::gameDate; }
inline bool IsDay(int day, Month month) { return Today().Day() == day && Today().Month() == month; }
inline bool IsIn(Month month) { return Today().Month() == month; }
/// Both included, and over the new year if need be.
bool IsFrom(Month first, Month last);
/// It is that weekday, in the seven days that begin with `firstDay`.
bool IsWeekday(Weekday weekday, int firstDay, Month month);
/// Days until the month's last.
inline int DaysLeftInMonth() { return Date::DaysInMonth(Today().Year(), Today().Month()) - Today().Day(); }
inline bool Chance(int percent) { return Random::Below(0, 100) < percent; }

// Speaking. Nothing is said without a speaker.
void Say(DialogueSpeaker speaker, Kind kind, int param1 = -1, int param2 = -1);
/// With two buttons, which are keys of terms.
void Offer(DialogueSpeaker speaker, Kind kind, const char* back, const char* advance, int param1 = -1, int param2 = -1,
           int param3 = -1);
/// It hasn't been heard too lately.
inline bool MayRepeat(Kind kind) { return TickerTapeList::CanShowMessage(kind); }
/// Only if it hasn't been printed too lately; says whether it was.
bool PrintIfFresh(Headline headline, int first = -1, int second = -1);
inline void AskAtNextMatch(Question question, int param = -1)
{
    MatchDayPrePressConference::SetPendingPreMatchQuestion(question, param);
}

// People
inline Staff& ManagerOf(const Club& club) { return *club.GetStaffMember(StaffType::Manager); }
/// A director or chairman hears it from his manager, a manager or coach from this deputy.
inline Staff* ManagerOr(Staff* deputy) { return HasHiredManager() ? &ManagerOf(*MyClub()) : deputy; }
/// The assistant, or else the head coach.
Staff* SecondInCommand(const Club& club);
inline bool IsChairman() { return User().userRole == UserRole::Chairman; }
inline bool IsFit(const Player* player) { return !player->IsInjured(); }
/// Of the matches that he could have played this season.
float ShareOfStarts(const Player& player);
template <class Test>
Players Those(const Players& players, Test fits)
{
    Players found;
    std::ranges::copy_if(players, std::back_inserter(found), fits);
    return found;
}
/// None of nobody.
inline Player* OneOf(const Players& players) { return players.empty() ? nullptr : Random::AnyOf(players); }

// The season so far
/// Negative when it stands higher than the board expects.
inline int PlacesBehind(const Club& club) { return club._leagueRank - club._expectedRank; }
/// In the table, 0 for the last.
int PlacesAboveBottom(const Club& club);
/// In the relegation places, or no more than so many above them; where nobody goes down, among so many last ones.
bool IsNearTheFoot(const Club& club, int places);
/// The last three matches at least have ended so: 1, 0 or -1.
inline bool IsOnRunOf(int result) { return Memory().currentStreak == result && Memory().streakLength > 1; }
/// The newest first, friendlies too; all of them for 0.
Matches LastMatches(const Club& club, int count);
/// Without those of a shoot-out.
int GoalsOf(const Club& club, const Fixture& match);
int GoalsOf(const Club& club, const Matches& matches);
inline Club* OpponentOf(const Club& club, const Fixture& match)
{
    return match._homeTeam == &club ? match._awayTeam : match._homeTeam;
}
bool HasMatchesLeft(const Club& club);
/// Its last match is more than a week ago.
bool IsOnHoliday(const Club& club);
/// -1 without one.
int DaysToNextMatch(const Club& club);

/// The user's match that has just ended.
struct AfterMatch
{
    Club& club;
    Fixture& match;
    Club& opponent;
    int result;
    /// League positions in a league match; in any other, 100 less the club's rating.
    int ourRank, theirRank;
    Players eleven;

    bool IsHome() const { return match._homeTeam == &club; }
    bool IsLeague() const { return match._fixtureType == FixtureType::League; }
    /// Negative for the favourites.
    int PlacesBelowThem() const { return ourRank - theirRank; }
};
/// Week 20, and every sixth after it until March: when the papers take stock.
bool IsWeekOfVerdicts();

// The steps that stand in files of their own.
void CheckSeasonDay(Club& club);
void KeepRecords(const AfterMatch& after);
void ReactToResult(const AfterMatch& after, int meddlingCost);
/// Trials and targets of so many matches: each counts, whatever else is said after it.
void JudgeAgreements(const AfterMatch& after);
void FollowUpMatch(const AfterMatch& after, int meddlingCost);
void AdviseOnTrainingFocus(Club& club);
void CheckDiscipline(Club& club);
void CheckFinesAndIncidents(Club& club);
}
