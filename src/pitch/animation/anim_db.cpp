/*
 * Loads the animation entries and their command words, checks that the two fit together, and
 * answers searches by state and parameter bytes. Initialise builds a whole database aside: LoadDB
 * reads the entries and sorts pointers to them into one list for each state, then LoadOpCodes
 * reads the commands and walks them for each entry. Only when both succeed does the result replace
 * db, which the static searches and GetOpcode use. They therefore need a successful Initialise
 * first.
 */
#include "pitch/animation/anim_db.h"

#include "engine/core/log.h"
#include "pitch/basics/resources.h"

namespace HVQEngine
{
namespace
{
constexpr int kStates = static_cast<int>(AnimState::COUNT), kCountWords = 16;
constexpr int kLongestFrames = 1000;

// Relies on the order of the enum: the states from CONTROL to DRIBBLE must stay next to each
// other.
bool MeetsBall(AnimState state) { return state >= AnimState::CONTROL && state <= AnimState::DRIBBLE; }

/// What would make a player divide by zero or wait for ever; nothing for a sound entry.
const char* FaultOf(const Anim& entry)
{
    const int frames = entry.iLength / AnimDB::kTimePerFrame;
    // Whole frames only, from 1 to 1000, so 32 to 32000 units.
    if (frames < 1 || frames > kLongestFrames || entry.iLength % AnimDB::kTimePerFrame != 0)
        return "an animation has an impossible length";
    // States that meet the ball need at least one frame before contact; the others may have their
    // action in frame 0.
    if (entry.iActionFrame < (MeetsBall(entry.iState) ? 1 : 0) || entry.iActionFrame >= frames)
        return "an animation meets the ball outside its frames";
    if (entry.iState == AnimState::RUN && entry.fMoveSpeed < 0.01f)
        return "a run has no speed";
    // Only STAND, RUN and WALK may loop. A looping entry never sets bFinished, so whoever waits
    // for a kick to end would wait for ever.
    if ((entry.iFlags & AnimDB::ANIMFLAG_LOOP) && entry.iState > AnimState::RUN && entry.iState != AnimState::WALK)
        return "an animation that must end is a loop";
    if (entry.iFinalFacing < -4096 || entry.iFinalFacing > 4096)
        return "an animation turns more than once";
    return nullptr;
}

bool Matches(const Anim& entry, std::uint32_t mask, int p0, int p1, int p2, int p3)
{
    // The first parameter lands in the highest byte, as the masks kP0 to kP3 expect. The XOR
    // leaves zeros where the bytes agree: 1, 2, 0, 0 against 1, 2, 3, 0 leaves 0x300, which
    // matches under kP0 | kP1 but not once kP2 is added.
    const auto key = [](std::uint8_t a, std::uint8_t b, std::uint8_t c, std::uint8_t d) {
        return std::uint32_t{a} << 24 | b << 16 | c << 8 | d;
    };
    const auto& own = entry.iParams;
    return ((key(own[0], own[1], own[2], own[3]) ^ key(p0, p1, p2, p3)) & mask) == 0;
}

const AnimDB::List& EntriesOf(AnimState state) { return AnimDB::db->tDBStates[static_cast<int>(state)].entries; }
}

template <class Archive>
void AnimDB::TDBEntryExport::Fields(Archive& io)
{
    // Serves both reading and writing, so the order of these calls is the file format. iID, clip
    // and vMoveToContact aren't stored; loading works them out.
    io.Int32(iState);
    for (std::uint8_t& parameter : iParams)
        io.Byte(parameter);
    for (char& letter : sAimFile)
        io.Byte(letter);
    io.Int32(iFlags);
    io.Int32(iPlayRate);
    io.Int32(iLength);
    for (int axis = 0; axis < 3; ++axis)
        Resources::Measure(io, vActionPoint[axis]);
    io.Int32(iActionFrame);
    Resources::Measure(io, vTotalMove.x);
    Resources::Measure(io, vTotalMove.y);
    Resources::Measure(io, fMoveSpeed);
    io.Int32(iFinalFacing);
    io.Int32(iOPCodeOffset);
    int unused = 0;
    io.Int32(unused);
}

void AnimDB::EntryFile::Fields(engine::ByteWriter& io)
{
    io.Int32(kStates);
    // Writes 16 counts although there are 14 states, because the reader takes in 16. The entries
    // follow in the order of the vector, so they must already be grouped by ascending state or the
    // reader will refuse them.
    for (int state = 0; state < kCountWords; ++state)
        io.Int32(std::ranges::count(entries, static_cast<AnimState>(state), &Anim::iState));
    for (Anim& entry : entries)
        entry.Fields(io);
}

void AnimDB::EntryFile::Fields(engine::ByteReader& io)
{
    int states = 0;
    io.Int32(states);
    if (states != kStates)
        io.Refuse("it has the wrong number of states");
    std::array<int, kCountWords> counts{};
    for (int& count : counts)
        io.Int32(count);
    for (int state = 0; state < kStates; ++state)
    {
        // Each state's list has 64 places, and LoadDB adds every entry to one without asking
        // again.
        if (counts[state] < 0 || counts[state] > List::kCapacity)
            io.Refuse("a state has an impossible number of animations");
        for (int i = 0; i < counts[state]; ++i)
        {
            Anim& entry = entries.emplace_back();
            entry.Fields(io);
            if (entry.iState != static_cast<AnimState>(state))
                io.Refuse("an animation stands among those of another state");
            if (const char* fault = FaultOf(entry))
                io.Refuse(fault);
        }
    }
    // The count is tested first, as entries[0] doesn't exist in an empty file.
    if (counts[0] == 0 || !Matches(entries[0], kP0 | kP1, STAND_P0::ACTIVITY_IDLE, 0, 0, 0))
        io.Refuse("it doesn't begin with standing still");
}

void AnimDB::Initialise()
{
    auto loaded = std::make_unique<AnimDB>();
    loaded->LoadDB();
    loaded->LoadOpCodes();
    // Destroys the old database and with it every entry that an AnimCtrl may still point to
    // through pCur.
    db = std::move(loaded);
}

void AnimDB::LoadDB()
{
    EntryFile file;
    Resources::Read("DB", file);
    // The state lists point into dbentries, so it has to be complete before the loop and mustn't
    // grow or be reordered afterwards.
    dbentries = std::move(file.entries);
    for (Anim& entry : dbentries)
    {
        entry.iID = iTotAnimCount++;
        TDBState& state = tDBStates[static_cast<int>(entry.iState)];
        state.entries.push_back(&entry);
        ++state.iAnimCount;
        // A missing clip is no error: the entry stays usable and its clip empty.
        if (Resources::Exists(entry.ClipName()))
            entry.clip = Resources::Find(entry.ClipName()).string();
        else
            engine::Log::Warning("not found {}", entry.ClipName());
    }
}

void AnimDB::LoadOpCodes()
{
    CommandFile file;
    Resources::Read("OPCODES", file);
    pOpcodes = std::move(file.words);
    for (Anim& entry : dbentries)
        CheckCommands(entry);
}

/// Playing an animation trusts its commands, so they are all walked once: each must be known, and they must end
/// after as many frames as the entry is long.
void AnimDB::CheckCommands(Anim& entry) const
{
    const auto refuse = [&] {
        throw std::runtime_error(fmt::format("DB and OPCODES don't fit together at animation {}.", entry.iID));
    };
    Vector3 velocity{};
    int frame = 0;
    // A negative offset turns into a huge unsigned number here, so the bounds check below refuses
    // it too.
    for (auto at = static_cast<std::size_t>(entry.iOPCodeOffset);;)
    {
        if (at >= pOpcodes.size())
            refuse();
        const auto code = static_cast<EOPCODE>(pOpcodes[at++]);
        if (code == EOPCODE::EOAnim)
            break;
        const int operands = OperandsOf(code);
        if (operands < 0 || at + operands > pOpcodes.size())
            refuse();
        if (code == EOPCODE::Velocity)
            velocity = Vector3(static_cast<std::int16_t>(pOpcodes[at]), 0, static_cast<std::int16_t>(pOpcodes[at + 1]));
        // Adds the velocity in force for each frame before contact. With iActionFrame 10 and a
        // Velocity word of 128, frames 0 to 9 each add 128 / 64 * 0.32 = 0.64 feet, 6.4 in all.
        // The count goes up only at an EOFrame, because && skips the rest for other commands.
        if (code == EOPCODE::EOFrame && frame++ < entry.iActionFrame)
            entry.vMoveToContact += velocity / 64.0f * kFeetPerUnit;
        at += operands;
    }
    if (frame * kTimePerFrame != entry.iLength)
        refuse();
}

/// -1 for a word that is no command.
int AnimDB::OperandsOf(EOPCODE code)
{
    // These counts must agree with what AnimCtrl::ProcessOpcodes reads for each command; otherwise
    // OpcodeSeek and CheckCommands would take operands for commands.
    switch (code)
    {
    case EOPCODE::EOFrame:
    case EOPCODE::EOAnim:
        return 0;
    case EOPCODE::SetFlag:
    case EOPCODE::ClearFlag:
    case EOPCODE::Rotation:
        return 1;
    case EOPCODE::Velocity:
        return 2;
    case EOPCODE::SetHands:
        return 3;
    }
    return -1;
}

int AnimDB::FindAnimMatches(List& results, std::uint32_t mask, ANIMSTATE state, int p0, int p1, int p2, int p3)
{
    FindAnimMatchesMulti({&results, 1}, {&mask, 1}, state, p0, p1, p2, p3);
    // Counts whatever the list already held as well, since nothing clears it; pass an empty one to
    // get the number of matches.
    return results.size();
}

int AnimDB::FindAnimMatchesMulti(std::span<List> results, std::span<const std::uint32_t> masks, ANIMSTATE state, int p0,
                                 int p1, int p2, int p3)
{
    int placed = 0;
    for (const Anim* entry : EntriesOf(state))
    {
        // Masks go from strict to loose, and results needs a list for each. With kP0 | kP1 before
        // kP0, an entry that agrees in both bytes joins the first list only, and one that agrees
        // just in the first byte joins the second.
        const auto fits = std::ranges::find_if(masks, [&](auto mask) { return Matches(*entry, mask, p0, p1, p2, p3); });
        if (fits == masks.end())
            continue;
        results[fits - masks.begin()].push_back(entry);
        ++placed;
    }
    return placed;
}

const Anim* AnimDB::FindFirst(std::uint32_t mask, ANIMSTATE state, int p0, int p1, int p2, int p3)
{
    // Among several matches the earliest in the file wins.
    for (const Anim* entry : EntriesOf(state))
        if (Matches(*entry, mask, p0, p1, p2, p3))
            return entry;
    return nullptr;
}

const Anim* AnimDB::FindAnimExact(ANIMSTATE state, int p0, int p1, int p2, int p3)
{
    return FindFirst(kP0 | kP1 | kP2 | kP3, state, p0, p1, p2, p3);
}

const Anim* AnimDB::FindAnimExact(ANIMSTATE state, int p0, int p1, int p2)
{
    // The 0 is only a filler: the mask leaves that byte out of the comparison.
    return FindFirst(kP0 | kP1 | kP2, state, p0, p1, p2, 0);
}

const Anim* AnimDB::FindAnimExact(ANIMSTATE state, int p0, int p1) { return FindFirst(kP0 | kP1, state, p0, p1, 0, 0); }

const Anim* AnimDB::AnyOf(const List& list, int stream)
{
    return list.empty() ? nullptr : list[Rand_GetRange(stream, list.size())];
}
}
