#pragma once

#include "match/match_squad.h"

enum class SelectionState { StartingEleven = 0, Substitute = 1, Unpicked = 2 };

/// Who starts where, who sits on the bench, and who is left out.
struct TeamSheet
{
    static constexpr int kBenchSeats = 9;

    /// A slot of the formation, or a place in one of the two lists. Past their ends it is an empty one.
    struct Place
    {
        SelectionState state{};
        int index = 0;
        bool operator==(const Place&) const = default;
        bool IsOnPitch() const { return state == SelectionState::StartingEleven; }
    };

    MatchSquad::Players eleven{};
    std::vector<Player*> bench = {}, unpicked = {};
    bool operator==(const TeamSheet&) const = default;

    Player* At(Place place) const;
    /// Whoever is at `to` goes the other way; the lists close up. False when nobody has moved.
    bool Move(Place from, Place to);
    /// The eleven and the bench become those of the side.
    void ApplyTo(MatchSquad& side) const;

private:
    Player*& Seat(Place place);
};

/// How a player suits a position, measured by the one in which he is best.
enum class PositionFit { AtHome, Makeshift, OutOfPosition };
PositionFit FitOf(const Player& player, PlayingPosition position);

/// How strong an eleven is as it stands, with its fitness and its mood.
struct SideRatings
{
    int overall = 0, defence = 0, midfield = 0, attack = 0, fitness = 0;

    /// Before the match an empty slot is only not filled yet; in it, it is a man short.
    static SideRatings Of(MatchSquad& side, bool emptySlotsCount = false);
};
