#pragma once
// Who stands where, in squares of four yards, so that an attacker can look for space.

#include "pitch/basics/pitch.h"
#include "pitch/basics/short_list.h"

namespace HVQEngine
{
class HVQPlayer;

class ZoneSys
{
public:
    static constexpr int iZonesX = 19, iZonesZ = 29;
    static constexpr float fZonesSX = 2 * Pitch::GetRight() / iZonesX, fZonesSZ = 2 * Pitch::GetTop() / iZonesZ;
    static constexpr float fZonesDivX = 1 / fZonesSX, fZonesDivZ = 1 / fZonesSZ;

    struct Zone
    {
        int iID = 0;
        std::array<int, 2> iPlayerTeamCount{};
        Vector3 vCenter{};
    };
    using List = ShortList<const Zone*, 9>;

    std::array<Zone, iZonesX * iZonesZ> pLocalZones;

    ZoneSys();
    void Clear();
    void AddPlayer(HVQPlayer& player);
    int Zone_GetLocalPlayerCount3x3(const Zone& zone, bool countSide0, bool countSide1) const;
    /// The zones eight yards around that have nobody of this side in or beside them.
    int Zones_GetEmptyAdjacent(List& list, const Zone& zone, int side) const;
    /// -1 for an empty list.
    static int Zones_GetClosestToDir(const List& list, Vector3 position, int direction);

    /// The coarse zones of the formations, 7 rows by 5 and 4 by 3, from the bottom left.
    static int FromPosition57(Vector3 position) { return CoarseZone(position, 7, 5); }

private:
    static int CoarseZone(Vector3 position, int rows, int columns);
};
}
