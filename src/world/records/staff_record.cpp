/*
 * Reads and writes staff records, pairs a staff member with his club, and works out tactics from
 * his stored preferences. One Fields template serves both reading and writing, so a single list of
 * calls fixes the layout in both directions. The layout holds a club id but no club pointer;
 * SetClub with the matching club fills the pointer in. The tactic getters go through
 * GetPreferredPlaystyle, which may put the user's wish in front of the stored style.
 */
#include "engine/core/numbers.h"
#include "engine/text/text_util.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/name_pack_entry.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <cmath>

// Staff::Fields calls this between the attributes and its Has(14) block, so a field added, dropped
// or widened here shifts everything that follows in a saved staff record.
template <class Archive>
void StaffCareerStats::Fields(Archive& io)
{
    io.UInt16(_matchesWon);
    io.UInt16(_matchesDrawn);
    io.UInt16(_matchesLost);
    io.Byte(_leaguesWon);
    io.Byte(_cupsWon);
    io.Byte(_promotions);
    io.Byte(_relegations);
    io.Byte(_clubsManaged);
    io.Byte(_managerOfTheMonthAwards);
}
RECORD_FIELDS(StaffCareerStats);

// The order and width of these calls are the saved layout. Moving one line makes existing data
// land in the wrong members.
template <class Archive>
void Staff::Fields(Archive& io)
{
    PlayStyle playStyle = GetPreferredPlaystyle(true); // his own, whatever the user has him play

    io.Int16(_staffID);
    io.Text(_name);
    io.Day(_dob);
    io.Byte(_position);
    io.Int16(_clubID);
    io.Int32(_wage);
    io.Int16(_countryID);
    io.SignedByte(_personality);
    io.Byte(_preferredFormation);
    io.SignedByte(playStyle);
    io.Byte(_mentality);
    io.Byte(_tactic);
    io.Byte(_shootingTactic);
    io.Byte(_final3rdTactic);
    io.Byte(_exploitTactic);
    io.SignedByte(_rating);
    io.Int32(_avatarID);
    io.Real(_morale);
    io.Text(_contractStart);
    io.UInt16(_contractEnd);
    io.Int16(_lastClub);
    io.Bool(_wontRenew);
    io.Bool(_retiring);
    io.SignedByte(_selection);
    // Saved as five separate reals in this order, with no count in front.
    for (float* attribute : {&_attribute1, &_attribute2, &_attribute3, &_attribute4, &_attribute5})
        io.Real(*attribute);
    _careerStats.Fields(io);
    // An archive without this part skips both values, which then keep what the object already
    // held.
    if (io.Has(14))
    {
        io.Real(_moraleChange);
        io.Real(baseRatingModifier);
    }

    // Repairs run only on reading and only after all values are in, so writing never alters the
    // record.
    if constexpr (Archive::kReading)
    {
        // Passes the stored wage through the same rounding as a newly set one.
        SetWage(static_cast<float>(_wage));
        // Relies on Possession and Counter being the lowest and highest styles. The style travels
        // through a local variable, so nothing reaches the member until it has been checked here;
        // anything outside the range is replaced by a random style.
        const bool isStyle = playStyle >= PlayStyle::Possession && playStyle <= PlayStyle::Counter;
        SetPreferredPlaystyle(isStyle ? playStyle : static_cast<PlayStyle>(engine::Random::Between(1, 4)));
        // A stored 4 is kept, although a replacement is drawn with 1 and 3 as its bounds.
        if (_selection < 1 || _selection > 4)
            _selection = static_cast<std::int8_t>(engine::Random::Between(1, 3));
        ReplaceUnknown(_position, StaffType::Max, StaffType::Manager);
        ReplaceUnknown(_preferredFormation, FormationID::Custom3, FormationID::Preset_442);
        ReplaceUnknown(_mentality, Mentality::Attacking, Mentality::Balanced);
        ReplaceUnknown(_tactic, DefensiveTactic::HighPressing, DefensiveTactic::Balanced);
        ReplaceUnknown(_shootingTactic, ShootingTactic::ShootEarly, ShootingTactic::Balanced);
        ReplaceUnknown(_final3rdTactic, Final3rdTactic::CrossEarly, Final3rdTactic::Balanced);
        ReplaceUnknown(_exploitTactic, ExploitTactic::RightSide, ExploitTactic::Balanced);
    }
}
RECORD_FIELDS(Staff);

// Reading and writing share NamePackEntry, so id, name and avatar keep the same order on both
// sides.
Bytes Staff::SerializeEditorExportData(const Staff& staff)
{
    engine::ByteWriter entry;
    NamePackEntry(entry, staff._staffID, staff._name, staff._avatarID);
    return entry.Take();
}

// Starts at `index` and returns the reader's position after the entry, so a caller can pass the
// result back in to read the next one.
std::size_t Staff::DeserializeEditorExportData(const Bytes& data, std::size_t index, int& staffID, std::string& name,
                                               int& avatarID)
{
    engine::ByteReader entry("of staff names", data, index);
    NamePackEntry(entry, staffID, name, avatarID);
    return entry.At();
}

// Rounding comes first and the cut to a whole number second, so the stored wage can differ from
// the one passed in.
void Staff::SetWage(float wage) { _wage = engine::Truncate(Utils::RoundToSignificantFigure(wage)); }

// Pass true to get the man's own style, as Fields does; otherwise the user's wish would be saved
// as if it were his. The wish counts only at the user's club, and the manager and the head coach
// each have their own switch.
PlayStyle Staff::GetPreferredPlaystyle(bool ignoreUsersWish) const
{
    if (!ignoreUsersWish && MyClub() && MyClub()->_clubID == _clubID)
    {
        const RUDUser& user = User();
        if ((_position == StaffType::Manager && user.ForceManagerToMatchYourPlayStyle == 1) ||
            (_position == StaffType::HeadCoach && user.ForceCoachToMatchYourPlayStyle == 1))
            return static_cast<PlayStyle>(user.PreferredPlaystyle);
    }
    return static_cast<PlayStyle>(preferredPlayStyle);
}

/// Cautious coaches build up through the team, bold ones look for the striker sooner.
BuildTactic Staff::GetBuildTactic() const
{
    // Mentality 0 adds 1.2 to the style and 3 adds nothing. With style 1, mentality 0 gives 2.2,
    // cut to 2, less 1, so build 1; mentality 1 gives 1.8, cut to 1, so build 0. The clamp catches
    // high styles: style 4 with mentality 0 comes to 4 and ends as 2.
    const float caution = static_cast<float>(3 - static_cast<int>(_mentality)) / 2.5f;
    const int build = engine::Truncate(caution + static_cast<float>(GetPreferredPlaystyle())) - 1;
    return static_cast<BuildTactic>(std::clamp(build, 0, 2));
}

// The style pulls the result up, early crossing and shooting pull it down. Style 2 with both
// tactics at 1 gives 1.33 - 0.67 = 0.67, rounded up to 1. Style 4 with both at 0 gives 2.67,
// rounded up to 3 and clamped to 2.
CreateTactic Staff::GetCreateTactic() const
{
    const float style = static_cast<float>(GetPreferredPlaystyle()) / 1.5f;
    const float haste = static_cast<float>(_final3rdTactic) / 3 + static_cast<float>(_shootingTactic) / 3;
    return static_cast<CreateTactic>(std::clamp(engine::Truncate(std::ceil(style - haste)), 0, 2));
}

namespace
{
struct Alternatives
{
    // Which of the two is used depends on the sum of mentality and defensive tactic in
    // GetSecondaryFormation.
    FormationID cautious, bold;
};

// What a coach turns to, by the formation that he prefers.
constexpr Alternatives kSecondaryFormations[] = {
    {FormationID::Preset_541, FormationID::Preset_433F},  // 352
    {FormationID::Preset_433, FormationID::Preset_3412},  // 343
    {FormationID::Preset_4321, FormationID::Preset_343},  // 334
    {FormationID::Preset_4132, FormationID::Preset_343},  // 3412
    {FormationID::Preset_4321, FormationID::Preset_4222}, // 3421
    {FormationID::Preset_442D, FormationID::Preset_433F}, // 343D
    {FormationID::Preset_4141, FormationID::Preset_442},  // 451
    {FormationID::Preset_451, FormationID::Preset_433},   // 442
    {FormationID::Preset_3421, FormationID::Preset_4231}, // 442D
    {FormationID::Preset_442, FormationID::Preset_334},   // 424
    {FormationID::Preset_4231, FormationID::Preset_3421}, // 433
    {FormationID::Preset_451, FormationID::Preset_433},   // 4231
    {FormationID::Preset_4411, FormationID::Preset_433F}, // 4321
    {FormationID::Preset_451, FormationID::Preset_433},   // 4411
    {FormationID::Preset_4231, FormationID::Preset_433},  // 4141
    {FormationID::Preset_442, FormationID::Preset_352},   // 4132
    {FormationID::Preset_442, FormationID::Preset_3412},  // 4222
    {FormationID::Preset_4231, FormationID::Preset_3412}, // 433F
    {FormationID::Preset_4231, FormationID::Preset_343D}, // 4213
    {FormationID::Preset_541, FormationID::Preset_343},   // 532
    {FormationID::Preset_4411, FormationID::Preset_532},  // 541
};
}

FormationID Staff::GetSecondaryFormation() const
{
    // The table has one row for each formation up to Preset_541, in the order of the enum. Later
    // ids have no row and get Count, which callers must treat as no formation.
    if (_preferredFormation > FormationID::Preset_541)
        return FormationID::Count;
    const Alternatives& alternatives = kSecondaryFormations[static_cast<int>(_preferredFormation)];
    // Mentality 1 with tactic 1 makes 2 and is still cautious, so a 442 coach turns to 451; one
    // step more on either side and he turns to 433.
    const bool isCautious = static_cast<int>(_mentality) + static_cast<int>(_tactic) <= 2;
    return isCautious ? alternatives.cautious : alternatives.bold;
}

// The general staff type replaces the exact position only when he has no club and the caller asks
// for it.
StaffType Staff::GetStaffRole(bool useDefaultTypeWhenNoClub) const
{
    return _currentClub || !useDefaultTypeWhenNoClub ? _position : GetStaffType();
}

void Staff::SetStaffRole(StaffType newPosition) { _position = newPosition; }

// Also used to link a record to its club when the id already matches: then only the pointer is
// set, and last club and wage stay as they are. On a real move the old id must go into _lastClub
// before the next call overwrites _clubID. Null releases him and clears his wage.
void Staff::SetClub(Club* club)
{
    if (_clubID != Club::FREE_AGENT)
    {
        if (club && club->_clubID == _clubID)
        {
            _currentClub = club;
            return;
        }
        _lastClub = _clubID;
    }
    SetClubForYouAsManager(club);
    if (!club)
        SetWage(0);
}

// Keeps id and pointer in step but leaves _lastClub and the wage alone, so a caller that needs
// those changed must do it itself.
void Staff::SetClubForYouAsManager(Club* club)
{
    _clubID = club ? club->_clubID : Club::FREE_AGENT;
    _currentClub = club;
}

// Negative ids climb by one with each call, -2 to -1 and then to 0, where they stop. Ids from 0 up
// are untouched.
void Staff::IncrementClubID()
{
    if (_clubID < 0)
        ++_clubID;
}

// Takes what follows the first dot, so "J.Smith" yields "Smith". Without a dot, find returns npos,
// adding 1 wraps to 0, and the whole name is used.
std::string Staff::GetSurnameOnly() const { return engine::GreatInitial(_name.substr(_name.find('.') + 1)); }

int Staff::GetAge() const { return DateManager::GetAge(_dob); }

void Staff::AdjustMorale(float change)
{
    _morale = std::clamp(_morale + change, 0.0f, 100.0f);
    // Records the change asked for, not the one that took effect: at morale 95 a change of 10
    // leaves morale at 100 and 10 here.
    _moraleChange = change;
}
