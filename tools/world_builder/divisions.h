#pragma once

#include "world/records/country.h"

#include <span>

/// One division of the world, from its strongest club to its weakest.
struct Division
{
    Country country;
    int tier;
    int clubs;
    float best, worst;     // the mean rating of a club's fifteen best players
    int fullest, emptiest; // how many people want to see a home match
    bool giants;           // a few clubs tower over the rest
    float natives;         // the share of players from the club's own country
};

/// Every division, and behind each country's last one the clubs outside the leagues that play in the cups.
std::span<const Division> Divisions();

/// The composite leagues: how many clubs each nation sends.
struct Delegation
{
    Country league, nation;
    int clubs;
};
std::span<const Delegation> Delegations();
