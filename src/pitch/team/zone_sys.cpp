/*
 * Counts the players of each side on a fine grid over the pitch and looks for empty space in it.
 * The counts add up, so each new picture needs Clear and then AddPlayer for everybody before any
 * question is asked. AddPlayer also leaves the player a pointer into the grid, which must
 * therefore outlive its use. CoarseZone is separate and works from a position alone.
 */
#include "pitch/team/zone_sys.h"

#include "pitch/player/hvq_player.h"

namespace HVQEngine
{
ZoneSys::ZoneSys()
{
    for (int id = 0; Zone & zone : pLocalZones)
    {
        // Zones are numbered along the rows from the bottom left: id 20 is column 1 of row 1. The
        // half puts the centre in the middle of the square.
        zone.vCenter = {Pitch::GetLeft() + fZonesSX * (id % iZonesX + 0.5f), 0,
                        Pitch::GetBottom() + fZonesSZ * (id / iZonesX + 0.5f)};
        zone.iID = id++;
    }
}

void ZoneSys::Clear()
{
    for (Zone& zone : pLocalZones)
        zone.iPlayerTeamCount = {};
}

void ZoneSys::AddPlayer(HVQPlayer& player)
{
    // Whoever has stepped over a line counts in the zone at the edge.
    const int column = std::clamp(Truncate((player.vPos.x - Pitch::GetLeft()) * fZonesDivX), 0, iZonesX - 1);
    const int row = std::clamp(Truncate((player.vPos.z - Pitch::GetBottom()) * fZonesDivZ), 0, iZonesZ - 1);
    Zone& zone = pLocalZones[column + row * iZonesX];
    ++zone.iPlayerTeamCount[player.iTeam];
    player.pLocalZone = &zone;
}

int ZoneSys::Zone_GetLocalPlayerCount3x3(const Zone& zone, bool countSide0, bool countSide1) const
{
    const int row = zone.iID / iZonesX, column = zone.iID % iZonesX;
    int count = 0;
    // The block is cut off at the edges of the grid, so a corner zone looks at only four zones.
    for (int z = std::max(row - 1, 0); z <= std::min(row + 1, iZonesZ - 1); ++z)
        for (int x = std::max(column - 1, 0); x <= std::min(column + 1, iZonesX - 1); ++x)
        {
            const auto& players = pLocalZones[x + z * iZonesX].iPlayerTeamCount;
            count += countSide0 * players[0] + countSide1 * players[1];
        }
    return count;
}

int ZoneSys::Zones_GetEmptyAdjacent(List& list, const Zone& zone, int side) const
{
    const int row = zone.iID / iZonesX, column = zone.iID % iZonesX;
    // Steps of two give at most nine candidates, which is what List holds. Staying one zone inside
    // the edge means that each candidate has its full block of nine.
    for (int z = std::min(row + 2, iZonesZ - 2); z >= std::max(row - 2, 1); z -= 2)
        for (int x = std::max(column - 2, 1); x <= std::min(column + 2, iZonesX - 2); x += 2)
            if (const Zone& other = pLocalZones[x + z * iZonesX];
                &other != &zone && Zone_GetLocalPlayerCount3x3(other, side == 0, side == 1) == 0)
                list.push_back(&other);
    return list.size();
}

int ZoneSys::Zones_GetClosestToDir(const List& list, Vector3 position, int direction)
{
    const auto turnTo = [&](const Zone* zone) { return AbsAngleDiff(GetDirTo(position, zone->vCenter), direction); };
    // The result is an index into the list, not a zone's iID.
    return list.empty() ? -1 : static_cast<int>(std::ranges::min_element(list, {}, turnTo) - list.begin());
}

int ZoneSys::CoarseZone(Vector3 position, int rows, int columns)
{
    const int row = Truncate(position.z - Pitch::GetBottom()) / Truncate(2 * Pitch::GetTop() / rows);
    const int column = Truncate(position.x - Pitch::GetLeft()) / Truncate(2 * Pitch::GetRight() / columns);
    // The size of a zone is cut to whole units, so the division can run past the last row or
    // column, and the clamp brings it back. Row 2 and column 3 of five give 13.
    return std::clamp(row, 0, rows - 1) * columns + std::clamp(column, 0, columns - 1);
}
}
