#pragma once

class Club;
enum class ConstructionType;

/// What the club's buildings cost each week, whatever they bring in.
namespace BuildingUpkeep
{
/// Those that heal players or find them cost nothing, the others by the club's fans.
int AtLevel(const Club& club, ConstructionType building, int level, int fans);
/// Seats cost by how many of them are used.
int OfSeats(const Club& club, int stadiumTier, int seats, int fans);
/// Of them all, once one has been built up to that level: some works win new fans.
int Growth(const Club& club, ConstructionType building, int toLevel);
}
