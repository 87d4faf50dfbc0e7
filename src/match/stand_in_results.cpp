#include "competitions/competition_manager.h"
#include "engine/core/pending.h"
#include "engine/core/random.h"
#include "match/match_engine.h"
#include "world/my_club.h"
#include "world/records/fixture.h"

#include <cmath>

namespace
{
using engine::Random;

constexpr float kHomeGoals = 1.45f, kAwayGoals = 1.15f; // between equal clubs
constexpr float kWeightOfRating = 0.045f;
constexpr float kExtraTime = 1 / 3.0f; // of a match
constexpr int kPenaltiesScored = 75;   // of a hundred
constexpr int kPenaltiesEach = 5;

/// How many goals fall when this many are usual.
int DrawGoals(float usual)
{
    int goals = -1;
    for (float chance = 1, limit = std::exp(-usual); chance > limit; ++goals)
        chance *= Random::Real(0, 1);
    return goals;
}

void Play(Fixture& fixture, float length)
{
    const bool isNeutral = CompetitionManager::GetRevenueType(fixture) == RevenueType::Neutral;
    const auto lead = static_cast<float>(fixture._homeTeam->GetClubRating() - fixture._awayTeam->GetClubRating());
    const float homeGoals = isNeutral ? (kHomeGoals + kAwayGoals) / 2 : kHomeGoals;
    const float awayGoals = isNeutral ? homeGoals : kAwayGoals;
    fixture._homeScore += static_cast<std::uint8_t>(DrawGoals(length * homeGoals * std::exp(kWeightOfRating * lead)));
    fixture._awayScore += static_cast<std::uint8_t>(DrawGoals(length * awayGoals * std::exp(-kWeightOfRating * lead)));
}

void ShootOut(Fixture& fixture)
{
    const auto scores = [] { return std::uint8_t{Random::Below(0, 100) < kPenaltiesScored}; };
    for (int kick = 1; kick <= kPenaltiesEach || fixture._homePenalties == fixture._awayPenalties; ++kick)
    {
        fixture._homePenalties += scores();
        fixture._awayPenalties += scores();
    }
    fixture._homeScore += fixture._homePenalties;
    fixture._awayScore += fixture._awayPenalties;
}

void LetUserLose(Fixture& fixture)
{
    const Club* club = MyClub();
    if (fixture._homeTeam == club && fixture._awayScore <= fixture._homeScore)
        fixture._awayScore = fixture._homeScore + 1;
    else if (fixture._awayTeam == club && fixture._homeScore <= fixture._awayScore)
        fixture._homeScore = fixture._awayScore + 1;
}
}

bool MatchEngine::QuickSimFixture(Fixture* fixture, bool forceLoss, bool /*forceDebugSkip*/,
                                  bool /*simmingMissedFixture*/)
{
    PENDING("MatchEngine: the match itself, its statistics and what it does to players, gates and moods");
    Play(*fixture, 1);
    if (forceLoss)
        LetUserLose(*fixture);
    if (CompetitionManager::GoToExtraTime(*fixture))
        Play(*fixture, kExtraTime);
    if (CompetitionManager::GoToExtraTime(*fixture))
        ShootOut(*fixture);
    fixture->_played = true;
    CompetitionManager::ReportMatchResult(*fixture, false);
    return true;
}

bool MatchEngine::QuickSimU23Fixture(Fixture* fixture, MatchSquad*, MatchSquad*)
{
    return QuickSimFixture(fixture, false, false, false);
}

MatchEngine::~MatchEngine() = default;
