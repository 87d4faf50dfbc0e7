#pragma once
// Every movement that a player can make: what it is for, where it meets the ball, and how it carries and turns him.

#include "engine/core/bytes.h"
#include "pitch/basics/short_list.h"
#include "pitch/basics/umaths.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace HVQEngine
{
class AnimDB
{
public:
    enum class ANIMSTATE {
        STAND = 0,
        RUN = 1,
        CONTROL = 2,
        KICK = 3,
        PASS = 4,
        HEADER = 5,
        GKDIVE = 6,
        GKTHROW = 7,
        DRIBBLE = 8,
        FALL = 9,
        GETUP = 10,
        CELEBRATE = 11,
        TACKLE = 12,
        WALK = 13,
        COUNT = 14,
    };
    enum class EOPCODE : std::uint16_t {
        EOFrame = 0,
        SetFlag = 1,
        ClearFlag = 2,
        EOAnim = 255,
        Rotation = 32768,
        Velocity = 33024,
        SetHands = 33536,
    };

    // Four bytes say which variant of its state an entry is. Directions are sectors, 0 ahead and 2 to the right.
    //   STAND    activity                          RUN      direction, speed
    //   CONTROL  direction, speed, height, range   KICK     from, type, foot, direction out
    //   PASS     from, type, range, direction out  HEADER   from, type, direction in, direction out
    //   GKDIVE   side, height, outcome             DRIBBLE  from, to, direction
    //   TACKLE   direction, type                   GKTHROW, FALL, CELEBRATE  type
    struct STAND_P0
    {
        static constexpr int ACTIVITY_IDLE = 0, ACTIVITY_READY = 1, ACTIVITY_GKREADY = 2;
    };
    struct RUN_P1
    {
        static constexpr int SPEED_JOG = 0, SPEED_RUN = 1, SPEED_SPRINT = 2, SPEED_WALK = 3;
    };
    struct CONTROL_P1
    {
        static constexpr int SPEED_STAND = 0, SPEED_RUN = 1;
    };
    struct CONTROL_P2
    {
        static constexpr int HEIGHT_FOOT = 0, HEIGHT_LEG = 1, HEIGHT_CHEST = 2, HEIGHT_HEAD = 3;
    };
    struct KICK_P1
    {
        static constexpr int TYPE_SOFT = 0, TYPE_LOFT = 1, TYPE_HARD = 2, TYPE_SHOT = 3, TYPE_VOLLEY = 4;
    };
    struct KICK_P2
    {
        static constexpr int FOOT_LEFT = 0, FOOT_RIGHT = 1;
    };
    struct PASS_P1
    {
        static constexpr int TYPE_SHORT = 0, TYPE_MEDIUM = 1, TYPE_LONG = 2;
    };
    struct GK_DIVE_P0
    {
        static constexpr int DIR_LEFT = 0, DIR_RIGHT = 1, DIR_CENTRAL = 2;
    };
    struct GK_DIVE_P1
    {
        static constexpr int HEIGHT_LOW = 0, HEIGHT_MED = 1, HEIGHT_HIGH = 2;
    };
    struct GK_DIVE_P2
    {
        static constexpr int OUTCOME_PARRY = 0, OUTCOME_CATCH = 1, OUTCOME_MISS = 2;
    };
    struct GK_THROW_P0
    {
        static constexpr int TYPE_ROLL = 0, TYPE_THROW = 1;
    };
    struct DRIBBLE_P1
    {
        static constexpr int TO_STAND = 0, TO_RUN = 1;
    };
    struct FALL_P0
    {
        static constexpr int TYPE_STUMBLE = 0, TYPE_FALL = 1, TYPE_DIVE = 2;
    };
    struct CELEBRATE_P0
    {
        static constexpr int TYPE_SCORER = 0, TYPE_TEAMMATE = 1, TYPE_OPPONENT = 2;
    };
    struct TACKLE_P1
    {
        static constexpr int STAND = 0, SLIDE = 1;
    };
    static constexpr int FROM_STAND = 0, FROM_RUN = 1;
    /// The bytes that a mask selects.
    static constexpr std::uint32_t kP0 = 0xff000000, kP1 = 0xff0000, kP2 = 0xff00, kP3 = 0xff;

    static constexpr int ANIMFLAG_LOOP = 1, kKeepsFacing = 2;
    /// The flag that a command sets when a movement ends with the other foot in front.
    static constexpr int kOtherFootBit = 1;
    static constexpr int kTimePerFrame = 32, kTicksPerFrame = 2;
    static constexpr float kFeetPerUnit = 0.32f;
    /// Feet a tick for each unit of `fMoveSpeed`, when he runs and when he side-steps.
    static constexpr float kRunSpeedUnit = 0.5144f, kStrafeSpeedUnit = 0.44f;

    struct TDBEntryExport
    {
        int iID = 0;
        ANIMSTATE iState = ANIMSTATE::STAND;
        std::array<std::uint8_t, 4> iParams{};
        std::array<char, 4> sAimFile{};
        int iFlags = 0, iPlayRate = 0, iLength = 0;
        /// Where the ball is met: for a dive, seen from where it starts; for a touch, from where it ends.
        Vector3 vActionPoint{};
        int iActionFrame = 0;
        Vector2 vTotalMove{};
        float fMoveSpeed = 0;
        int iFinalFacing = 0; // in 4096ths of a turn
        int iOPCodeOffset = 0;

        std::string clip;         // its glTF file; empty when there is none
        Vector3 vMoveToContact{}; // in feet, added up from its commands

        template <class Archive>
        void Fields(Archive& io);
        std::string ClipName() const { return "3Dassets/Anims/Anim" + std::string(sAimFile.data(), 3) + ".glb"; }
        int TicksToContact() const { return iActionFrame * kTicksPerFrame; }
        Vector3 ActionPointInFeet() const { return vActionPoint * kFeetPerUnit; }
        Vector3 TotalMoveInFeet() const { return Vector3(vTotalMove.x, 0, vTotalMove.y) * kFeetPerUnit; }
        /// How fast its feet go over the grass when it is played as it was made.
        float FeetPerTick() const { return fMoveSpeed * (iParams[0] == 0 ? kRunSpeedUnit : kStrafeSpeedUnit); }
    };
    using List = ShortList<const TDBEntryExport*, 64>;

    struct TDBState
    {
        int iAnimCount = 0;
        List entries;
    };

    /// The file "DB": the entries, state by state.
    struct EntryFile
    {
        std::vector<TDBEntryExport> entries;

        void Fields(engine::ByteReader& io);
        void Fields(engine::ByteWriter& io);
    };
    /// The file "OPCODES": for each frame of each entry its commands and EOFrame; after the last frame EOAnim.
    struct CommandFile
    {
        std::vector<std::uint16_t> words;

        template <class Archive>
        void Fields(Archive& io)
        {
            io.Int32List(words, [&io](auto& word) { io.UInt16(word); });
        }
    };

    static inline std::unique_ptr<AnimDB> db;

    std::array<TDBState, static_cast<int>(ANIMSTATE::COUNT)> tDBStates;
    std::vector<TDBEntryExport> dbentries;
    std::vector<std::uint16_t> pOpcodes;
    int iTotAnimCount = 0;

    /// Throws when a file is missing or damaged, and leaves the database as it was. Reset the match afterwards.
    static void Initialise();
    static int GetOpcode(int index) { return db->pOpcodes[index]; }
    static int OperandsOf(EOPCODE code);

    static int FindAnimMatches(List& results, std::uint32_t mask, ANIMSTATE state, int p0, int p1, int p2, int p3);
    /// Each entry joins the list of the first mask under which it matches.
    static int FindAnimMatchesMulti(std::span<List> results, std::span<const std::uint32_t> masks, ANIMSTATE state,
                                    int p0, int p1, int p2, int p3);
    static const TDBEntryExport* FindAnimExact(ANIMSTATE state, int p0, int p1, int p2, int p3);
    static const TDBEntryExport* FindAnimExact(ANIMSTATE state, int p0, int p1, int p2);
    static const TDBEntryExport* FindAnimExact(ANIMSTATE state, int p0, int p1);
    static const TDBEntryExport* FindFirst(std::uint32_t mask, ANIMSTATE state, int p0, int p1, int p2, int p3);
    /// None from an empty list, without a draw.
    static const TDBEntryExport* AnyOf(const List& list, int stream);

private:
    void LoadDB();
    void LoadOpCodes();
    void CheckCommands(TDBEntryExport& entry) const;
};

using Anim = AnimDB::TDBEntryExport;
using AnimState = AnimDB::ANIMSTATE;
}
