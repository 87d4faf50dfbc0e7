#pragma once
// A player does one thing at a time: his assignment. Another can be pushed in front of it, after which it starts anew.

#include <array>

namespace HVQEngine
{
class HVQPlayer;

/// Carries out one assignment for all twenty-two; what it must remember it keeps in the player.
struct BehaviourFuncs
{
    virtual ~BehaviourFuncs() = default;
    /// False when the assignment is done.
    virtual bool PLUpdate(HVQPlayer&) const { return true; }
    virtual void PLInit(HVQPlayer&) const {}
};

struct Assignments
{
    enum class EAssignID {
        IDLE = 0,
        FORMATIONA = 1,
        FORMATIOND = 2,
        DEFEND = 3,
        MARKING = 4,
        WALL = 5,
        SP_MARK = 6,
        SLIDE = 7,
        TACKLE = 8,
        POSSESSION = 9,
        ATTACK = 10,
        PASS_TARGET = 11,
        SP_ATTACK = 12,
        INTERCEPT_DEF = 13,
        FALL = 14,
        BALLINTERACT = 15,
        KICKOFF = 16,
        THROWIN = 17,
        CORNER = 18,
        FREEKICK_PASS = 19,
        FREEKICK_INDIRECT = 20,
        FREEKICK_SHOOT = 21,
        PENALTY = 22,
        WAITWHISTLE = 23,
        WALKOFF = 24,
        GOALY = 25,
        GOALYBALL = 26,
        GOALKICK = 27,
        GK_DIVE = 28,
        GK_JUMP = 29,
        GK_CLAIM = 30,
        CELEBRATION = 31,
        REACTION = 32,
        TEST = 33,
        COUNT = 34,
    };

    /// In behaviours/behaviours.cpp. GK_JUMP has none.
    static const std::array<const BehaviourFuncs*, static_cast<int>(EAssignID::COUNT)> pTable;
};
using Assign = Assignments::EAssignID;

struct AssignmentQueue
{
    static constexpr int ASSQ_LEN = 8;

    std::array<Assign, ASSQ_LEN> iAssignIDs{};
    int iAQPos = 0;

    void SetCurAssign(Assign id) { At(0) = id; }
    void SetNextAssign(Assign id) { At(1) = id; }
    void InsertAssign(Assign id)
    {
        iAQPos = (iAQPos + ASSQ_LEN - 1) % ASSQ_LEN;
        At(0) = id;
    }
    void InsertAssignNext(Assign id)
    {
        At(2) = At(1);
        At(1) = id;
    }
    Assign NextAssign()
    {
        iAQPos = (iAQPos + 1) % ASSQ_LEN;
        return At(0);
    }

private:
    Assign& At(int ahead) { return iAssignIDs[(iAQPos + ahead) % ASSQ_LEN]; }
};

/// What an attacker without the ball is up to.
enum class AttSubTask {
    PLYATT_FORM = 0,
    PLYATT_FORMRND = 1,
    PLYATT_FWD = 2,
    PLYATT_TARGET = 3,
    PLYATT_SHOOTER = 4,
    PLYATT_RUN = 5,
    PLYATT_SPACE = 6,
    PLYATT_RUN_PENSPOT = 7,
    PLYATT_RUN_CBLBGAP = 8,
    PLYATT_RUN_CBRBGAP = 9,
    PLYATT_RUN_WIDEL = 10,
    PLYATT_RUN_WIDER = 11,
    PLYATT_RUN_NEARP = 12,
    PLYATT_RUN_FARP = 13,
    PLYATT_RUN_OFFPLAYER = 14,
    PLYATT_NUM = 15,
};
using enum AttSubTask;

/// The runs that only one player of a side makes at a time.
enum class eAttRun {
    NONE = 0,
    PENSPOT = 1,
    NEARP = 2,
    FARP = 3,
    CBLBGAP = 4,
    CBRBGAP = 5,
    OFFPLAYER = 6,
    WIDEL = 7,
    WIDER = 8,
    COUNT = 9
};
}
