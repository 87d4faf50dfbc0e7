#pragma once
// The nine shapes that a side can take on the pitch: what each slot is, and where it stands wherever the ball is.

#include "pitch/basics/pitch.h"
#include "pitch/basics/resources.h"

namespace HVQEngine
{
struct FormPlayer
{
    enum class EROLE { GK = 0, DEF = 1, MID = 2, ATT = 3 };
    enum class ESIDE { LEFT = 0, CENTER = 1, RIGHT = 2 };
    enum class FPOS {
        DB_FPOS_GK = 0,
        DB_FPOS_LB = 1,
        DB_FPOS_CB = 2,
        DB_FPOS_RB = 3,
        DB_FPOS_LM = 4,
        DB_FPOS_CM = 5,
        DB_FPOS_DM = 6,
        DB_FPOS_AM = 7,
        DB_FPOS_RM = 8,
        DB_FPOS_LW = 9,
        DB_FPOS_RW = 10,
        DB_FPOS_SS = 11,
        DB_FPOS_ST = 12,
        DB_FPOS_MAX = 13,
    };

    EROLE role;
    ESIDE side;
    FPOS pos;
    int iCover = 0; // the slot that covers for him
};

/// One line of a formation: its first and last slot.
struct TFormUnit
{
    int iLeft = 0, iRight = 0, iCount = 0;
};

/// The back line, holding midfield, midfield, attacking midfield and attack.
struct TFormUnitInfo
{
    std::array<TFormUnit, 5> units;
};

struct TDBFormInfo
{
    /// The formation slot of each slot of the line-up.
    using Remap = std::array<int, kPlayersPerTeam>;
    struct FormRemap
    {
        const TDBFormInfo* info;
        Remap remap;
    };
    static constexpr int kPresets = 21;

    /// By the number of a preset: where its players stand, and what they are. Three take the two from different shapes.
    static const std::array<FormRemap, kPresets> data;
    static const std::array<const TDBFormInfo*, kPresets> tFormPlayerData;
    static const std::array<const TDBFormInfo*, 9> kBaseFormations;

    const char* fname;
    std::array<FormPlayer, kPlayersPerTeam> pFPS;
    Remap engineRemap;
    TFormUnitInfo unitInfo;
    int iDefCount, iMidCount, iFwdCount;

    static const TDBFormInfo& GetFormInfo(int iForm) { return *tFormPlayerData[iForm]; }
    const FormPlayer& GetFormPlayer(int iIDN) const { return pFPS[iIDN]; }
};

struct FormationData
{
    /// One picture of the pitch, in feet: first a side that attacks the top end, then the one that defends it.
    struct Zone
    {
        std::array<Vector2, kPlayerCount> vPos{};
    };
    static constexpr int kRows = 4, kColumns = 3;
    static constexpr int kKickOffZone = 35;

    /// As stored: the ball in each of 4 by 3 zones, from the bottom left; then the kick-off.
    std::array<Zone, kRows * kColumns + 1> zones;
    /// With the zones between them filled in, 7 by 5; then the kick-off.
    std::array<Zone, kKickOffZone + 1> zonesNew;

    template <class Archive>
    void Fields(Archive& io)
    {
        constexpr float kStoredPerYard = 15.625f;
        for (Zone& zone : zones)
            for (Vector2& point : zone.vPos)
                for (int axis = 0; axis < 2; ++axis)
                {
                    float stored = point[axis] / YARDS(1) * kStoredPerYard;
                    Resources::Measure(io, stored);
                    if constexpr (Archive::kReading)
                        point[axis] = stored / kStoredPerYard * YARDS(1);
                }
    }
    static std::string FileOf(const std::string& name) { return "HVQ/TACTICS/Frm_" + name; }
    void Load(const std::string& name);
    void ExpandToNew();
    Vector3 GetAttackPosition(int iZone, int i) const
    {
        return {zonesNew[iZone].vPos[i].x, 0, zonesNew[iZone].vPos[i].y};
    }
    Vector3 GetDefendPosition(int iZone, int i) const { return GetAttackPosition(iZone, i + kPlayersPerTeam); }
};

struct Tactics
{
    enum class eBalance { DEF = 0, NEU = 1, ATT = 2, NUM = 3 };
    enum class eDefLine { DEEP = 0, MEDIUM = 1, HIGH = 2, NUM = 3 };

    eBalance balance = eBalance::NEU;
    eDefLine defLine = eDefLine::MEDIUM;
    int iAttForm = 0;
    FormationData formData;

    void SetTacticsAttFormation(int iF);
};
}
