#pragma once

#include <cstdint>
#include <cstdlib>

// The words of football that records and rules share. The numbers stand in save files.

enum class PlayingPosition { GK, CB, LB, RB, LWB, RWB, CDM, CM, LM, RM, CAM, LW, RW, CF, Count };
constexpr bool IsPosition(PlayingPosition position)
{
    return position >= PlayingPosition::GK && position < PlayingPosition::Count;
}
enum class PlayerRole { GoalKeeper, Defender, Midfielder, Forward, None };
enum class Side { Left, Right, LeftPrefersRight, RightPrefersLeft };
enum class SquadStatus { None, FirstString, SecondString, Reserves, Prospects, Surplus };

enum class PlayStyle { Possession = 1, Direct, LongBall, Counter, max };
enum class Mentality { Cautious, Balanced, Attacking, Count };
enum class DefensiveTactic { DropOff, Balanced, HighPressing, Count };
enum class ShootingTactic { Patient, Balanced, ShootEarly, Count };
enum class Final3rdTactic { Patient, Balanced, CrossEarly, Count };
enum class ExploitTactic { Balanced, Centrally, BothSides, LeftSide, RightSide, Count };
enum class AggressionTactic { LessAggressive, Balanced, MoreAggressive, Count };
enum class BuildTactic { BuildPlay, PlayUpToStriker, PlayInBehind, Count };
enum class CreateTactic { KeepBall, PlayIntoStriker, PlayItOver, Count };
/// A manager's habit when he picks the side.
enum class SelectionPreference { None, Default, RestPlayers, RaiseSharpness, Tinkerer, Predictive };

enum class FormationID {
    Preset_352,
    Preset_343,
    Preset_334,
    Preset_3412,
    Preset_3421,
    Preset_343D,
    Preset_451,
    Preset_442,
    Preset_442D,
    Preset_424,
    Preset_433,
    Preset_4231,
    Preset_4321,
    Preset_4411,
    Preset_4141,
    Preset_4132,
    Preset_4222,
    Preset_433F,
    Preset_4213,
    Preset_532,
    Preset_541,
    Custom1,
    Custom2,
    Custom3,
    Count,
};

/// The seats of a club's staff. Max also stands for no role.
enum class StaffType {
    Manager,
    AssistantManager1,
    HeadCoach,
    Physiotherapist,
    AcademyManager,
    HeadScout,
    CommercialManager,
    SportsScientist,
    OverseasScout,
    U23Manager,
    AssistantManager2,
    GKCoach,
    DefensiveCoach,
    PossessionCoach,
    AttackingCoach,
    SetPieceCoach,
    YouthScout,
    Max,
};

enum class FixtureType {
    Friendly,
    DomCup,
    League,
    Playoffs,
    Europa,
    EuropaConf,
    Champs,
    Copa,
    WinnersCup,
    SuperCup,
    U23,
    TeamVTeam,
};
constexpr int kPointsForWin = 3;
/// Of a match won (1), drawn (0) or lost.
constexpr int PointsFor(int result) { return result == 1 ? kPointsForWin : result == 0; }

enum class MatchSpeed { Slow, Normal, Fast, Ultra };
enum class LoanType { standard, optionToBuy, ObligationToBuy };
enum class ConstructionType { stadium, seating, facilities, trainingGround, academy, fitness, medical, scouting, max };
enum class SponsorshipType {
    Shirt,
    Regional,
    Matchday,
    PrimaryPartner,
    MainClubSponsor,
    GlobalSponsor,
    MajorGlobalSponsor,
    NamingRights,
    Max
};
enum class PremiumAdvertisingType { ScoreboardPartner, DigitalPartner, max };

/// Where the board expects a club to finish.
enum class ExpectedFinish { Win, TopFour, TopSix, MidTable, LowerMid, AvoidRelegation, Promotion, Playoffs, UpperMid };

/// A cell of the pitch grid: x from left to right with 10 in the centre, y from the own goal towards the opponent's.
struct PitchCoord
{
    std::uint8_t x = 0;
    std::uint8_t y = 0;
    bool operator==(const PitchCoord&) const = default;

    /// Steps across the pitch count half.
    int Distance(PitchCoord other) const { return std::abs(other.y - y) + std::abs(other.x - x) / 2; }
    /// The same cell, seen from the other end.
    constexpr PitchCoord Mirrored() const
    {
        return {static_cast<std::uint8_t>(20 - x), static_cast<std::uint8_t>(28 - y)};
    }
    /// As wide as the penalty area.
    constexpr bool IsCentral() const { return x >= 4 && x <= 16; }
};
constexpr PitchCoord Cell(int x, int y) { return {static_cast<std::uint8_t>(x), static_cast<std::uint8_t>(y)}; }
