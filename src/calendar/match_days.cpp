#include "calendar/day_part.h"
#include "calendar/game_controller.h"
#include "competitions/fixtures/fixture_manager.h"
#include "match/match_day.h"
#include "match/match_engine.h"
#include "messages/letter.h"
#include "squad/squad_controller.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

using engine::NextFrame;

namespace
{
constexpr int kSquadsEachFrame = 50;
constexpr int kMatchesEachFrame = 50;
constexpr int kMissedMatchesEachFrame = 20;

// Below this squad fitness, in percent, a computer club sends its players to a camp on the eve of a match.
constexpr float kFitEnoughForTopTier = 90, kFitEnoughAtHome = 80, kFitEnoughAway = 84;

bool IsPlayable(const Fixture& fixture) { return !fixture._played && fixture.HasClubs(); }

bool IsPlayableInCompetition(const Fixture& fixture)
{
    return IsPlayable(fixture) && fixture._fixtureType != FixtureType::Friendly;
}

/// In the same order after loading as before: it decides which club that is short gets which free agent.
std::vector<Fixture*> PlayableMatchesOf(Date date)
{
    std::vector<Fixture*> fixtures = FixtureManager::GetFixturesForDate(date);
    std::erase_if(fixtures, [](const Fixture* match) { return !IsPlayable(*match); });
    std::ranges::stable_sort(fixtures, {}, &Fixture::_gameID);
    return fixtures;
}

/// Who leaves the game in the middle of a competitive match loses it.
bool HasMatchToGiveAway() { return MatchDay::IsLossForced() && !GameController::lossForced; }

bool IsLeftToAssistant(const Fixture& match)
{
    return match._fixtureType == FixtureType::Friendly && User().leaveFriendliesToAssistant;
}

void PrepareSquad(Club& club, float fitEnough)
{
    if (club.GetTier(false) == 1)
        fitEnough = kFitEnoughForTopTier;
    if (&club != MyClub() && club._squadController->GetSquadFitness() < fitEnough)
        club._squadController->SendPlayersToFitnessCamp();
}

/// Whether the match was played in full. An error leaves it to be caught up later.
bool Play(Fixture& fixture, QuickMatch how = {})
{
    bool inFull = false;
    RunPart([&] {
        inFull = MatchEngine().QuickSimFixture(&fixture, how);
        GameController::MatchPlayed.Raise(&fixture, inFull);
    });
    return inFull;
}
}

engine::Routine GameController::ProcessTeamFitness(Date date)
{
    int squads = 0;
    for (const Fixture* fixture : FixtureManager::GetFixturesForDate(date.AddDays(1)))
    {
        if (!IsPlayable(*fixture))
            continue;
        RunPart([&] {
            PrepareSquad(*fixture->_homeTeam, kFitEnoughAtHome);
            PrepareSquad(*fixture->_awayTeam, kFitEnoughAway);
        });
        if (++squads % kSquadsEachFrame == 0)
            co_await NextFrame();
    }
}

/// The user's match comes last: when he plays it himself, he knows the day's other results.
engine::Routine GameController::ProcessMatches(Date date)
{
    const std::vector<Fixture*> fixtures = PlayableMatchesOf(date);
    int playedInFull = 0;
    for (Fixture* fixture : fixtures)
        if (!fixture->Involves(MyClub()) && Play(*fixture) && ++playedInFull % kMatchesEachFrame == 0)
            co_await NextFrame();
    for (Fixture* fixture : fixtures)
        if (fixture->Involves(MyClub()))
            PlayOrLeaveUsersMatch(*fixture);
}

/// Whoever lands on a day by loading, by a halt or in a new job may have a match that the day loop hasn't met yet.
void GameController::LookForTodaysMatch()
{
    if (matchDay || !MyClub() || HasMatchToGiveAway())
        return;
    const std::vector<Fixture*> fixtures = PlayableMatchesOf(DateManager::gameDate);
    for (Fixture* match : fixtures)
        if (match->Involves(MyClub()) && !IsLeftToAssistant(*match))
        {
            _todaysFixture = match;
            matchDay = true;
        }
    for (Fixture* match : fixtures)
        if (matchDay && !match->Involves(MyClub()))
            Play(*match);
}

/// A friendly never costs anything.
void GameController::PlayOrLeaveUsersMatch(Fixture& fixture)
{
    const bool isFriendly = fixture._fixtureType == FixtureType::Friendly;
    const bool mustLose = HasMatchToGiveAway();
    _todaysFixture = &fixture;
    if (mustLose && !isFriendly)
    {
        Play(fixture, {.userLoses = true});
        lossForced = saveAtEndOfDay = true;
        Letter{.kind = MailType::MatchForfeited, .values = {fixture._gameID}}.Send();
        return;
    }
    if (mustLose)
        MatchDay::SetForcedLoss(false);
    if (IsLeftToAssistant(fixture))
    {
        Play(fixture);
        saveAtEndOfDay = true;
    }
    else
        matchDay = true;
}

void GameController::PlayTodaysMatch()
{
    matchDay = false;
    if (!_todaysFixture->_played)
        RunPart([&] { MatchDay::Open(*_todaysFixture); });
}

engine::Routine GameController::CheckAllLastWeeksFixturesArePlayed(Date today)
{
    const Date yesterday = today.AddDays(-1), lastWeek = yesterday.AddDays(-6);
    return PlayMissedMatches([=] { return FixtureManager::GetAllFixturesBetweenDates(lastWeek, yesterday); }, false);
}

engine::Routine GameController::CheckAllSeasonsFixturesArePlayed()
{
    return PlayMissedMatches(FixtureManager::GetAllFixtures, true);
}

/// A match may bring up another one, such as a replay, so the search is repeated until it finds none.
engine::Routine GameController::PlayMissedMatches(std::function<std::vector<Fixture*>()> findMatches, bool instantly)
{
    int played = 0;
    for (bool goOn = true; goOn;)
    {
        goOn = false;
        for (Fixture* fixture : findMatches())
        {
            if (!IsPlayableInCompetition(*fixture))
                continue;
            Play(*fixture, {.instantly = instantly, .wasMissed = true});
            goOn = goOn || fixture->_played; // one that can't be played at all must not hold up the season
            if (++played % kMissedMatchesEachFrame == 0)
                co_await NextFrame();
        }
    }
}
