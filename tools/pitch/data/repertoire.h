#pragma once
// Every movement of a footballer. Each is written for the right foot or side; the left is its mirror image.

#include "pitch/animation/anim_db.h"
#include "tools/pitch/figure/movement.h"

namespace repertoire
{
using namespace figure;
using HVQEngine::AnimDB;
using HVQEngine::AnimState;

struct Skill
{
    std::string name;
    AnimState state;
    std::array<int, 4> params;
    Movement movement;
    int contact = 0;          // the frame in which it meets the ball
    glm::vec3 ball{0};        // the ball's centre then, seen from the root. A goalkeeper has it between his hands.
    bool endsOnRight = false; // the run that follows begins with his right foot down
};
using Skills = std::vector<Skill>;

/// The same with left and right exchanged, under other parameters.
Skill Mirrored(Skill skill, std::string name, std::array<int, 4> params);

/// How he runs, in one direction and at one speed.
struct Gait
{
    int frames;           // for two steps
    float speed, heading; // metres a second; degrees from where he looks
    float stance;         // the frames for which a foot is down
    float effort;         // 0 for a shuffle, 1 for a sprint

    /// The keys of two steps, from the moment when the left foot lands; without the one that closes the loop.
    std::vector<Key> Steps(float from = 0) const;
};
constexpr Gait kJog{20, 4, 0, 6.2f, 0.45f}, kSprint{16, 7.5f, 0, 3.6f, 1};

void AddGaits(Skills& skills);
void AddKicks(Skills& skills);
void AddDuels(Skills& skills);
void AddGoalkeeping(Skills& skills);
void AddFeelings(Skills& skills);

/// In the order of the database: a skill's place here is its entry's `iID`.
const Skills& All();

struct Database
{
    AnimDB::EntryFile entries;
    AnimDB::CommandFile commands;
};
Database Export(const Skills& skills);
}
