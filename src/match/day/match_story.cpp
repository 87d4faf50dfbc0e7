#include "match/day/match_story.h"

#include "squad/eleven.h"

#include <cmath>

void MatchStory::Follow(MatchEngine& match)
{
    _match = &match;
    _listening += match.MatchUpdated_Event.Subscribe([this] {
        NoteBall();
        NotePlaces();
    });
    _listening += match.HeatAddedEvent.Subscribe([this](PitchCoord ball) {
        ++heatCount[std::clamp<int>(ball.y, 0, kRows - 1)][std::clamp<int>(ball.x, 0, kColumns - 1)];
    });
    _listening += match.Cross_Event.Subscribe([this](Player*) {
        lastCrossMarker = eventMarkers.size();
        eventMarkers.push_back({MatchEventMarker::Cross, ShotType::Cross, false, _match->GetBallPos(false)});
    });
    _listening += match.ShotMade_Event.Subscribe([this](Player* striker, bool onTarget, ShotType type) {
        NoteShot(MatchEventMarker::Shot, striker, type, onTarget);
    });
    _listening += match.GoalScored_Event.Subscribe(
        [this](Player* scorer, ShotType type) { NoteShot(MatchEventMarker::Goal, scorer, type); });
    _listening += match.FoulEvent.Subscribe([this](bool, int card, Player* fouler, Player*) {
        if (card != MatchEngine::NoCard)
            Note(card == MatchEngine::Yellow         ? Incident::Yellow
                 : card == MatchEngine::SecondYellow ? Incident::SecondYellow
                                                     : Incident::StraightRed,
                 fouler);
    });
    _listening += match.SubstitutionEvent.Subscribe(
        [this](Club*, Player* on, Player* off) { Note(Incident::Substitution, on, off); });
}

void MatchStory::Note(Incident::Kind kind, Player* player, Player* off)
{
    incidents.push_back({kind, TeamOf(player), player, off, _match->GetMatchTimeString(true)});
}

/// A side's own third is its first ten rows, and the last third begins at row 18.
void MatchStory::NoteBall()
{
    constexpr float kWeightOfOneTick = 1.0f / 40;
    const int row = _match->GetBallPos(true).y, third = row < 10 ? 0 : row < 18 ? 1 : 2;
    ++_thirds[_match->_teamOnBall == 0 ? third : 2 - third];
    _pressure = std::lerp(_pressure, _match->GetBallPos(false).y / (kRows - 1.0f), kWeightOfOneTick);
}

void MatchStory::NotePlaces()
{
    for (const int team : {0, 1})
    {
        const MatchSquad& side = *_match->GetTeam(team);
        const Eleven positions = PositionsOf(side.GetFormation(true));
        for (int slot = 0; slot < MatchSquad::kSlots; ++slot)
            if (const Player* player = side._activePlayers[slot])
                places[player] = positions[slot];
    }
}

/// A header from a corner gets a marker only when it goes in.
void MatchStory::NoteShot(MatchEventMarker::Kind kind, Player* striker, ShotType shotType, bool onTarget)
{
    const bool isGoal = kind == MatchEventMarker::Goal;
    if (_match->IsShootout())
        return kicks[TeamOf(striker)].push_back({striker, isGoal});
    if (isGoal)
        Note(shotType == ShotType::Penalty ? Incident::PenaltyGoal : Incident::Goal, striker);
    else if (shotType == ShotType::Penalty)
        Note(Incident::PenaltyMiss, striker);
    else if (shotType == ShotType::Corner)
        return;
    MatchEventMarker shot{kind, shotType, onTarget, _match->GetBallPos(false)};
    if (shotType == ShotType::Cross && lastCrossMarker)
    {
        MatchEventMarker& cross = eventMarkers[*std::exchange(lastCrossMarker, std::nullopt)];
        cross.onTarget = true;
        shot.crossedFrom = cross.eventPosition;
    }
    eventMarkers.push_back(shot);
}

/// In whole percent; what rounding leaves over falls to the middle, so that they add up.
std::array<int, 3> MatchStory::GetThirdsPossessions() const
{
    const int all = _thirds[0] + _thirds[1] + _thirds[2];
    if (all == 0)
        return {};
    const int left = _thirds[0] * 100 / all, right = _thirds[2] * 100 / all;
    return {left, 100 - left - right, right};
}
