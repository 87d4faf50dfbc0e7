/*
 * Decides which talks the user may hold with his squad, and carries them out. Offered filters the
 * list of talks through IsOffered, which asks for a club, enough matches played, an expired
 * cooldown and whatever the particular talk requires. Hold asks IsOffered again, notes the week,
 * changes morale through MoraleManager where the talk does so, and lets the squad's spokesman
 * answer; a day off is handed to Show instead. The weeks of past talks lie in the user's message
 * data, which both sides reach through WeekOfLast.
 */
#include "squad/morale/squad_talks.h"

#include "calendar/diary/diary_manager.h"
#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/random.h"
#include "messages/ticker_tape_list.h"
#include "show/competitions.h"
#include "squad/morale/morale_manager.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

namespace
{
/// The week in which a talk was last held, 0 for not this season. None for those that may be repeated.
std::int8_t* WeekOfLast(SquadTalk talk)
{
    UserMessageData& memory = User().userMessageData;
    switch (talk)
    {
    case SquadTalk::PraisePerformance:
        return &memory.ManagerPraisedPerformanceWeek;
    case SquadTalk::Encourage:
        return &memory.ManagerEncourageWeek;
    case SquadTalk::DemandImprovements:
        return &memory.ManagerDemandImprovementWeek;
    case SquadTalk::Discipline:
        return &memory.ManagerQuestionDisciplineWeek;
    default:
        // Null tells WasHeldLately that there is no cooldown, and Hold that there is no week to
        // note.
        return nullptr;
    }
}

bool WasHeldLately(SquadTalk talk)
{
    const std::int8_t* week = WeekOfLast(talk);
    // The last week of the cooldown still counts as lately: a talk held in week 10 is available
    // again in week 11 + managerPraiseCooldown.
    return week && *week != 0 && DateManager::GetWeek() <= *week + SquadTalks::managerPraiseCooldown;
}

/// Praise for more points than the board expects, encouragement for about as many, a demand for fewer.
bool SuitsResults(SquadTalk talk, const Club& club)
{
    constexpr float kMargin = 0.2f, kAlwaysPraiseworthy = 2.2f;
    const UserMessageData& memory = User().userMessageData;
    // Without a match there is no average to judge, so none of the three talks fits.
    if (memory.GetMatchHistoryLength() == 0)
        return false;
    const float points = memory.GetPointsPerGameFromHistory(SquadTalks::fixturesToCheck);
    const float expected = SquadTalks::ExpectedPointsPerGame(club);
    // With 1.5 points expected, praise takes more than 1.7, encouragement runs from 1.3 to just
    // under 1.7, and a demand lies below 1.3. Where more than 2.0 is expected, praise and
    // encouragement can fit together: 2.3 points against 2.2 expected pass both.
    if (talk == SquadTalk::PraisePerformance)
        return points > expected + kMargin || points > kAlwaysPraiseworthy;
    if (talk == SquadTalk::Encourage)
        return points >= expected - kMargin && points < expected + kMargin;
    return points < expected - kMargin;
}

/// More than two cards in three matches.
bool LacksDiscipline(const Club& club)
{
    int yellowCards = 0, redCards = 0;
    club._squadController->GetTotalCards(yellowCards, redCards);
    // Multiplied out to stay in whole numbers: after 10 matches 7 cards are enough, as 21 > 20,
    // but 6 are not.
    return (yellowCards + redCards) * 3 > club._seasonStats.played * 2;
}

/// A target runs over six league matches, and is measured against six at least.
bool HasRoomForTarget(const Club& club)
{
    constexpr int kMatches = 6;
    // A target that is still running rules out a second one.
    if (User().userMessageData.MatchesRemainingForSetTarget != 0 || club._leagueInfo.played < kMatches ||
        !club._currentLeague)
        return false;
    // Counted from tomorrow, so a match played today doesn't help to fill the six.
    return std::ssize(FixtureManager::GetAllFixturesForClubInCompetitionBetweenDates(
               club._clubID, club._currentLeague->_compID, DateManager::gameDate.AddDays(1),
               DateManager::GetEndOfSeasonDate())) >= kMatches;
}

/// For a squad that could be happier, from August to April, and never next to a match.
bool CanSpareDay(const Club& club)
{
    constexpr float kHappyEnough = 80;
    const Date today = DateManager::gameDate;
    const Fixture* next = FixtureManager::GetNextFixtureForClub(&club);
    const bool playsSoon = next && (next->GetMatchDate() == today || next->GetMatchDate() == today.AddDays(1));
    // The two halves of the month test join across the new year; May, June and July fail both.
    return (today.Month() > July || today.Month() <= April) &&
           !CompetitionManager::IsInternationalBreak(today, false) &&
           club._squadController->GetAverageSquadMorale() <= kHappyEnough && !playsSoon &&
           DiaryManager::CanAddSquadDayOffToday(User().diary.thisMonthsDiary) &&
           !FixtureManager::GetFixtureForClubOnDate(&club, today.AddDays(-1));
}

/// Those who play more often than not take heart, the more the lower they feel and the happier the staff are.
void LiftRegulars(Club& club, float share, int abovePersonality)
{
    const auto staffMorale = static_cast<float>(club._staffController->GetAverageMajorStaffMorale());
    // With staff at 70 and a share of 0.1, a player at 50 is given (70 - 50 + 100) * 0.1 = 12 and
    // one at 90 is given 8, before MoraleManager caps and damps it.
    for (Player* player : club._squadController->_allPlayers)
    {
        const int available = player->_seasonStats._matchesAvailableForSelection;
        // Playing in exactly half of the matches isn't enough.
        if (available > 0 && 2 * player->_seasonStats._matchesPlayed > available &&
            player->_personality > abovePersonality)
            MoraleManager::AdjustPlayersMorale(player, (staffMorale - player->_morale + 100) * share);
    }
}

/// The happy rise to it; the others take it the harder the weaker their character is.
void DemandMore(Club& club)
{
    for (Player* player : club._squadController->_allPlayers)
    {
        // Raised to at least 1, so that the division below can't be by zero. A personality of 50
        // makes the loss 3, one of 10 makes it 15.
        const float character = static_cast<float>(std::max<int>(player->_personality, 1)) / 100;
        MoraleManager::AdjustPlayersMorale(player, player->_morale >= 70 ? 2 : -1.5f / character);
    }
}

TickerTapePanelType ExcuseOfCaptain(const SquadController& squad)
{
    using enum TickerTapePanelType;
    const float dressingRoom = squad.GetDressingRoomRating();
    // Comes first, so a bad dressing room is blamed even when morale is low as well. Only when
    // both are in order is one of the two bad runs picked at random.
    if (dressingRoom < 45)
        return dressingRoom < 25 ? ManagerCultureVeryPoor : ManagerCultureNotRight;
    if (squad.GetAverageSquadMorale() <= 50)
        return SquadMoraleLow;
    return engine::Random::Below(0, 100) < 50 ? ManagerBadRun2 : ManagerBadRun1;
}

void CaptainAnswers(const Club& club, TickerTapePanelType answer)
{
    TickerTapeList::NewMessage(club._squadController->GetSpokesman(), answer, "", "ButtonOkay", TickerTapeList::kFirst);
}
}

float SquadTalks::ExpectedPointsPerGame(const Club& club)
{
    // Each place costs a tenth of a point: a bound of 1 gives 2.3 and 10 gives 1.4, while from 16
    // on it stays at 0.8.
    return std::clamp(2.4f - 0.1f * static_cast<float>(club.GetExpectedFinishLowerBound()), 0.8f, 2.3f);
}

bool SquadTalks::IsOffered(SquadTalk talk)
{
    const Club* club = MyClub();
    if (!club || club->_seasonStats.played < kMatchesBeforeFirstTalk || WasHeldLately(talk))
        return false;
    switch (talk)
    {
    case SquadTalk::Discipline:
        return LacksDiscipline(*club);
    case SquadTalk::SetTargets:
        return HasRoomForTarget(*club);
    case SquadTalk::DayOff:
        return CanSpareDay(*club);
    default:
        // Praise, encouragement and demands end up here, as all three depend on recent points.
        return SuitsResults(talk, *club);
    }
}

std::vector<SquadTalk> SquadTalks::Offered()
{
    using enum SquadTalk;
    std::vector<SquadTalk> talks = {PraisePerformance, Encourage, DemandImprovements, Discipline, SetTargets, DayOff};
    std::erase_if(talks, std::not_fn(IsOffered));
    return talks;
}

void SquadTalks::Hold(SquadTalk talk)
{
    // Asked again, because a talk that was offered earlier may no longer fit. It also guarantees
    // the club that is dereferenced below.
    if (!IsOffered(talk))
        return;
    if (std::int8_t* week = WeekOfLast(talk))
        *week = static_cast<std::int8_t>(DateManager::GetWeek());

    Club& club = *MyClub();
    const int month = DateManager::gameDate.Month();
    switch (talk)
    {
    case SquadTalk::PraisePerformance:
        // Players come before staff: LiftRegulars reads the average morale of the staff, so
        // raising that first would enlarge the lift. A limit of -1 shuts out nobody whose
        // personality is 0 or more.
        LiftRegulars(club, 0.1f, -1);
        MoraleManager::AdjustAllStaffMoraleByPercentage(&club, 4);
        return CaptainAnswers(club, TickerTapePanelType::ManagerThanksSupport);
    case SquadTalk::Encourage:
        // Half the share that praise gives, and only for players with a personality above 50.
        LiftRegulars(club, 0.05f, 50);
        return CaptainAnswers(club, TickerTapePanelType::ManagerTrainingVeryGood);
    case SquadTalk::DemandImprovements:
        // Comes before the excuse, which is thus chosen by the squad's morale after the demand has
        // landed.
        DemandMore(club);
        if (month == January || month > June) // later in the season he has no excuses left
            CaptainAnswers(club, ExcuseOfCaptain(*club._squadController));
        return;
    case SquadTalk::Discipline:
        return CaptainAnswers(club, TickerTapePanelType::TM_PoorDiscipline1);
    case SquadTalk::SetTargets:
        return CaptainAnswers(club, TickerTapePanelType::SixGameTargetSet);
    case SquadTalk::DayOff:
        return Show::SquadDayOff();
    }
}
