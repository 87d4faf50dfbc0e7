#pragma once

class Club;
enum class ConstructionType;

/// What the club's buildings cost each week, whatever they bring in.
namespace BuildingUpkeep
{
/// Those that heal players or find them cost nothing.
int AtLevel(const Club& club, ConstructionType building, int level);
/// Seats cost by how many of them are used.
int OfSeats(const Club& club, int stadiumTier, int seats);
/// Once it has been built up to that level.
int Growth(const Club& club, ConstructionType building, int toLevel);
}
