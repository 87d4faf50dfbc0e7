// From one description to the database's entry and its commands, so that neither can disagree with the clip.
#include "tools/pitch/data/repertoire.h"

#include "pitch/ball/hvq_ball.h"
#include "pitch/pitch_view.h"

#include <fmt/format.h>

namespace repertoire
{
namespace
{
using namespace HVQEngine;
using Opcode = AnimDB::EOPCODE;

constexpr float kUnitsPerMetre = PitchView::metersToFeet / AnimDB::kFeetPerUnit;

/// The engine counts a ball's height from where it lies on the grass.
glm::vec3 AsBall(glm::vec3 centre) { return centre - glm::vec3(0, PitchView::kBallRadius, 0); }

// Decides two things: whether each frame carries the position of the hands, and whether the action
// point comes from them or from the skill's ball.
bool UsesHands(const Skill& skill) { return skill.state == AnimState::GKDIVE || skill.state == AnimState::GKTHROW; }

/// He throws it with his right.
glm::vec3 BallInHand(const Skill& skill, const Motion& motion, int frame)
{
    const Body body(motion.PoseAt(frame));
    return skill.state == AnimState::GKTHROW ? body.Palm(RightHand) : body.BetweenHands();
}

/// Each frame's step and turn are what is left to the frame's end, so that rounding never adds up.
void WriteCommands(const Skill& skill, const Motion& motion, Anim& entry, std::vector<std::uint16_t>& words)
{
    // The opcode comes first, then its operands, each cut to 16 bits. A negative one wraps round:
    // -3 is stored as 65533.
    const auto command = [&](Opcode code, std::initializer_list<long> operands = {}) {
        words.push_back(static_cast<std::uint16_t>(code));
        for (long operand : operands)
            words.push_back(static_cast<std::uint16_t>(operand));
    };
    // An offset in words, not bytes. It must be taken before the first command is appended.
    entry.iOPCodeOffset = static_cast<int>(words.size());
    for (int frame = 0; frame < motion.Frames(); ++frame)
    {
        const glm::vec3 end = motion.PlaceAt(frame + 1) * kUnitsPerMetre;
        // Steps are in 64ths of a unit, along the axes he started with. The running total holds
        // what was really written: with 0.6 of a 64th a frame the steps come out as 1, 0, 1, and
        // the error stays within half a 64th.
        const glm::vec2 step = glm::round((glm::vec2(end.x, end.z) - entry.vTotalMove) * 64.0f);
        // A full circle is 4096, so a quarter turn is 1024. The entry's totals must start at zero,
        // and end up as the clip's whole movement and turn.
        const long turn = std::lround(motion.FacingAt(frame + 1) * 4096 / 360) - entry.iFinalFacing;
        command(Opcode::Velocity, {std::lround(step.x), std::lround(step.y)});
        command(Opcode::Rotation, {turn});
        entry.vTotalMove += step / 64.0f;
        entry.iFinalFacing += static_cast<int>(turn);
        if (UsesHands(skill))
        {
            const glm::vec3 hands =
                AsBall(BallInHand(skill, motion, frame)) * (PitchView::metersToFeet / HVQBall::fff * 16);
            command(Opcode::SetHands, {std::lround(hands.x), std::lround(hands.y), std::lround(hands.z)});
        }
        // Set before the last EOFrame, so that the flag still belongs to the last frame.
        if (skill.endsOnRight && frame == motion.Frames() - 1)
            command(Opcode::SetFlag, {AnimDB::kOtherFootBit});
        command(Opcode::EOFrame);
    }
    command(Opcode::EOAnim);
}

Anim EntryOf(const Skill& skill, int id, std::vector<std::uint16_t>& words)
{
    const Motion motion(skill.movement);
    Anim entry;
    entry.iID = id;
    entry.iState = skill.state;
    std::ranges::copy(skill.params, entry.iParams.begin());
    // Three digits, so 7 becomes "007". Ids must stay below 1000, since a fourth digit would be
    // cut off.
    fmt::format_to_n(entry.sAimFile.begin(), 3, "{:03}", id);
    entry.iFlags = motion.Loops() ? AnimDB::ANIMFLAG_LOOP : 0;
    entry.iPlayRate = kFramesPerSecond;
    entry.iLength = motion.Frames() * AnimDB::kTimePerFrame;
    entry.iActionFrame = skill.contact;
    WriteCommands(skill, motion, entry, words);

    // The speed comes from the straight line between start and end, so a movement that returns to
    // its starting place counts as zero.
    const glm::vec3 travel = motion.PlaceAt(motion.Frames());
    const float feetPerTick =
        glm::length(travel) * PitchView::metersToFeet / (motion.Frames() * AnimDB::kTicksPerFrame);
    entry.fMoveSpeed = feetPerTick / (skill.params[0] == 0 ? AnimDB::kRunSpeedUnit : AnimDB::kStrafeSpeedUnit);
    // With the hands, the point is measured from where the clip starts; with a foot, from where it
    // ends, hence the subtraction of travel. A skill without a contact frame keeps the entry's
    // default.
    if (UsesHands(skill))
        entry.vActionPoint =
            AsBall(motion.OnGround(skill.contact, Body(motion.PoseAt(skill.contact)).BetweenHands())) * kUnitsPerMetre;
    else if (skill.contact > 0)
        entry.vActionPoint = (AsBall(motion.OnGround(skill.contact, skill.ball)) - travel) * kUnitsPerMetre;
    return entry;
}
}

// The ball changes sides along with the body, and so does the foot he ends on. State, contact
// frame and the ball's height and distance stay the same.
Skill Mirrored(Skill skill, std::string name, std::array<int, 4> params)
{
    return {std::move(name),
            skill.state,
            params,
            figure::Mirrored(skill.movement),
            skill.contact,
            skill.ball * glm::vec3(-1, 1, 1),
            !skill.endsOnRight};
}

const Skills& All()
{
    // Built on the first call and kept, so references into it stay valid.
    static const Skills all = [] {
        Skills skills;
        for (auto add : {AddGaits, AddKicks, AddDuels, AddGoalkeeping, AddFeelings})
            add(skills);
        // The sort must be stable: within a state, skills keep the order in which they were added.
        // Ids follow from this order, so a new skill shifts those behind it, and clips, commands
        // and entries have to be written anew together.
        std::ranges::stable_sort(skills, {}, &Skill::state);
        return skills;
    }();
    return all;
}

Database Export(const Skills& skills)
{
    Database database;
    // All entries append to one list of words, each starting where the one before stopped.
    for (int id = 0; const Skill& skill : skills)
        database.entries.entries.push_back(EntryOf(skill, id++, database.commands.words));
    return database;
}
}
