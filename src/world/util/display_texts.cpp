/*
 * Turns the numbers the game keeps, such as tactics, posts, morale and ratings, into the words a
 * reader sees. Enumerations go through TextOf, which picks a term key by the member's number.
 * Several ratings go through WordFor, which picks by limits instead. The chosen key is then looked
 * up in Terms. Because the tables rest on position alone, a member added to or moved within an
 * enumeration needs the same change in its table here, or values read as their neighbours.
 * Formation shapes skip the terms and are returned as they stand.
 */
#include "engine/text/term_as_said_to.h"
#include "engine/text/terms.h"
#include "engine/text/text_util.h"
#include "finance/sponsorship_manager.h"
#include "match/custom_formation_manager.h"
#include "world/records/staff.h"
#include "world/user/club_record.h"
#include "world/user/post_title.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using engine::Terms;

namespace
{
/// The text of an enumeration's member, by its number; none for a number without a term.
template <class Enum, std::size_t Count>
std::string TextOf(Enum value, const char* const (&terms)[Count])
{
    // A negative number wraps to a huge unsigned one, so the single comparison below rejects it
    // along with numbers past the end.
    const auto index = static_cast<std::size_t>(value);
    // The range test has to come first, since it guards the read of terms[index]. A nullptr in a
    // table marks a number that has no text.
    return index < Count && terms[index] ? Terms::Get(terms[index]) : std::string();
}

/// What somebody is called whose value lies above a limit. The last word is for all who remain.
struct Band
{
    // Exclusive: a value equal to the limit belongs to the next band down.
    float above;
    const char* term;
};

// Expects the bands from the highest limit to the lowest, because the first one exceeded wins. In
// the wrong order a low limit would catch the high values too.
template <std::size_t Count>
const char* WordFor(float value, const Band (&bands)[Count])
{
    for (const Band& band : bands)
        if (value > band.above)
            return band.term;
    // Reached when no limit is exceeded, so the last band's own limit never changes the result:
    // with a last limit of 0, both 10 and -5 get the last word.
    return bands[Count - 1].term;
}
}

std::string Utils::GetMentalityString(Mentality mentality)
{
    return TextOf(mentality, {"Cautious", "MentalityBalanced", "MentalityAttacking"});
}

std::string Utils::GetTacticString(DefensiveTactic tactic)
{
    return TextOf(tactic, {"Defend Deep", "LineBalanced", "Press High"});
}

std::string Utils::GetShootingTacticString(ShootingTactic tactic)
{
    return TextOf(tactic, {"ShootingPatient", "ShootingBalanced", "WhenPossible"});
}

std::string Utils::GetFinal3rdTacticString(Final3rdTactic tactic)
{
    return TextOf(tactic, {"CrossingPatient", "CrossingBalanced", "CrossEarly"});
}

std::string Utils::GetExploitTacticString(ExploitTactic tactic)
{
    return TextOf(tactic, {"ExploitBalanced", "Centrally", "BothSides", "LeftSide", "RightSide"});
}

std::string Utils::GetBuildTacticString(BuildTactic tactic)
{
    return TextOf(tactic, {"Buildplay", "Playitstrikers", "Playlong"});
}

std::string Utils::GetCreateTacticString(CreateTactic tactic)
{
    return TextOf(tactic, {"ControlledPossession", "Playintostrikers", "Playitinbehind"});
}

// The named styles start at 1. The nullptr keeps slot 0 occupied, so that the other terms line up
// with their numbers, and style 0 gives an empty text.
std::string Utils::GetPlayingStyleString(PlayStyle style)
{
    return TextOf(style, {nullptr, "StylePassing", "Direct", "Long Ball", "Counter Attack"});
}

/// From a record: a number that is no style reads as the last one.
std::string Utils::GetPlayingStyleString(int style)
{
    // Only 1 to 3 are cast. 0, -1 and 9 all become PlayStyle::Counter, so a bad number still
    // yields a word here, where the overload for PlayStyle would return an empty text.
    return GetPlayingStyleString(style >= 1 && style <= 3 ? static_cast<PlayStyle>(style) : PlayStyle::Counter);
}

std::string Utils::GetSelectionPolicyString(SelectionPreference preference)
{
    return TextOf(preference,
                  {nullptr, "ManagerSelectionStrongestTeam", "ManagerSelectionRestPlayers", "PlayYoung", "Tinkering"});
}

std::string Utils::GetTacticalInfoString(int staffPlayingStyle, int managerplayingStyle)
{
    // Both styles are set inside a sentence, hence the small initial. Equal styles need the
    // sentence with one gap, different ones the sentence with two, the staff member's style first.
    const std::string own = engine::SmallInitial(GetPlayingStyleString(staffPlayingStyle));
    if (staffPlayingStyle == managerplayingStyle)
        return StringFormat(Terms::Get("TacticalString1"), own);
    return StringFormat(Terms::Get("TacticalString2"), own,
                        engine::SmallInitial(GetPlayingStyleString(managerplayingStyle)));
}

/// The shape, the same in every language; the user names his own formations.
std::string Utils::GetFormationString(FormationID formation)
{
    // Listed in the order of FormationID, 21 shapes for the numbers 0 to 20.
    constexpr const char* kShapes[] = {"3-5-2",   "3-4-3",   "3-3-4",   "3-4-1-2", "3-4-2-1", "3-4-3D",  "4-5-1",
                                       "4-4-2",   "4-4-2D",  "4-2-4",   "4-3-3",   "4-2-3-1", "4-3-2-1", "4-4-1-1",
                                       "4-1-4-1", "4-1-3-2", "4-2-2-2", "4-3-3F",  "4-2-1-3", "5-3-2",   "5-4-1"};
    // The user's formations are no part of the table and are handled before it. Subtracting
    // Custom1 turns the number into a position counted from 0, so Custom1 asks for name 0.
    if (formation >= FormationID::Custom1 && formation <= FormationID::Custom3)
        return CustomFormationManager::GetDisplayFormationName(static_cast<int>(formation) -
                                                               static_cast<int>(FormationID::Custom1));
    const auto index = static_cast<std::size_t>(formation);
    return index < std::size(kShapes) ? kShapes[index] : "";
}

// The numbers 1 and 10 share the term "Assistant Manager", so the text can't be turned back into a
// StaffType.
std::string Utils::GetRoleString(StaffType role)
{
    return TextOf(role,
                  {"1st Team Manager", "Assistant Manager", "Head Coach", "Physiotherapist", "Academy Manager",
                   "Head Scout", "Commercial Manager", "SportsScientist", "OverseasScout", "U23Manager",
                   "Assistant Manager", "GKCoach", "DefCoach", "PassCoach", "AttCoach", "SetPieceCoach", "YouthScout"});
}

// Takes the sex of the person addressed as a parameter, so that it also serves for somebody other
// than the reader. A role beyond the four titles gives an empty text.
std::string TitleOfPost(UserRole role, bool isWoman)
{
    constexpr const char* kTitles[] = {"YourPostDirector", "YourPostChairman", "YourPostManager", "YourPostHeadCoach"};
    const auto index = static_cast<std::size_t>(role);
    return index < std::size(kTitles) ? engine::TermAsSaidTo(isWoman, kTitles[index]) : std::string();
}

// The user's own title, worded for the reader of the game.
std::string Utils::GetRoleString(UserRole role) { return TitleOfPost(role, Terms::IsReaderWoman()); }

// Expects a staff member, not null. The user comes first because his post is kept in his own
// record. Others are named by their position while they have a club, and by the broader kind of
// work without one.
std::string Utils::GetRoleString(Staff* staff, bool)
{
    if (staff->_staffID == Staff::kUser)
        return GetRoleString(User().userRole);
    return staff->GetClub() ? GetRoleString(staff->_position) : GetStaffTypeString(staff->GetStaffType());
}

// Staff::GetRoleType groups the posts, and the group decides the word. A head coach reads as
// "Coach" whether he forms his own group or falls under the managers, which is why the first case
// looks at the role again. Groups without a case here keep the name of the post itself.
std::string Utils::GetStaffTypeString(StaffType role)
{
    switch (Staff::GetRoleType(role))
    {
    case StaffType::Manager:
        return Terms::Get(role == StaffType::HeadCoach ? "Coach" : "Management");
    case StaffType::HeadCoach:
        return Terms::Get("Coach");
    case StaffType::HeadScout:
        return Terms::Get("Scout");
    default:
        return GetRoleString(role);
    }
}

// Same order as ContractStatus in utils.h.
std::string Utils::GetContractStatusString(ContractStatus status)
{
    return TextOf(status, {"FreeAgent", "Undercontract", "Retiring", "ContractExp", "OnLoan", "Won'tRenew",
                           "Transferlisted", "Youth Player", "Precontract"});
}

// The limits are exclusive: 85 is still Happy and 85.5 VeryHappy, while 35 is already VeryUnhappy.
Utils::MoraleState Utils::GetMoraleState(float morale)
{
    if (morale > 85)
        return MoraleState::VeryHappy;
    if (morale > 71)
        return MoraleState::Happy;
    if (morale > 51)
        return MoraleState::Okay;
    return morale > 35 ? MoraleState::Unhappy : MoraleState::VeryUnhappy;
}

// Takes its limits from GetMoraleState, so word and state can't disagree. The terms follow the
// order of MoraleState.
std::string Utils::GetMoraleString(float morale)
{
    return TextOf(GetMoraleState(morale), {"VeryHappy", "Happy", "Okay", "Unhappy", "VeryUnhappy"});
}

/// Of somebody on the staff, 1 to 5.
std::string Utils::GetPersonalityString(int personality)
{
    // Anything outside 1 to 5 reads as 1, "Easygoing", which keeps the filler in slot 0 from ever
    // being chosen.
    const bool isKnown = personality >= 1 && personality <= 5;
    return TextOf(isKnown ? personality : 1, {nullptr, "Easygoing", "Relaxed", "Flexible", "Assertive", "Controlling"});
}

// For whole numbers: 86 and more is a leader, 70 to 85 highly influential, 55 to 69 influential,
// 30 to 54 a follower, and 29 or less obstructive.
std::string Utils::GetPlayerPersonalityString(int personality)
{
    return Terms::Get(WordFor(personality, {{85, "PersonalityLeader"},
                                            {69, "PersonalityHighlyInfluential"},
                                            {54, "PersonalityInfluential"},
                                            {29, "PersonalityFollower"},
                                            {0, "PersonalityObstructive"}}));
}

// 86 and more is a model professional, 60 to 85 professional, 30 to 59 temperamental, and 29 or
// less rebellious.
std::string Utils::GetBehaviourString(int behaviour)
{
    return Terms::Get(WordFor(behaviour, {{85, "BehaviourModelProfessional"},
                                          {59, "BehaviourProfessional"},
                                          {29, "BehaviourTemperamental"},
                                          {0, "BehaviourRebellious"}}));
}

// Shares its limits with GetBehaviourString: 60 is controlled, 59 laid back.
std::string Utils::GetAggressionString(int aggression)
{
    return Terms::Get(WordFor(aggression, {{85, "AggressionAggressive"},
                                           {59, "AggressionControlled"},
                                           {29, "AggressionLaidBack"},
                                           {0, "AggressionLazy"}}));
}

/// A factor around 100.
std::string Utils::GetWorkRateString(float workRate)
{
    // The steps are narrow: above 101 is very high, above 100 up to 101 high, 99 to 100 medium,
    // and 98.9 already low.
    if (workRate > 100)
        return Terms::Get(workRate > 101 ? "WorkRateVeryHigh" : "WorkRateHigh");
    return Terms::Get(workRate >= 99 ? "WorkRateMedium" : "WorkRateLow");
}

namespace
{
// Returns the key and not the text, because the long version is found by adding to the key. The
// limits are inclusive here, unlike those of WordFor: exactly 65 is positive.
std::string DressingRoom(float rating)
{
    if (rating >= 65)
        return "DressingRoomPositive";
    if (rating >= 55)
        return "DressingRoomProfessional";
    if (rating >= 45)
        return "DressingRoomDivided";
    return rating >= 35 ? "DressingRoomNegative" : "DressingRoomDisruptive";
}
}

std::string Utils::GetDressingRoomString(float rating) { return Terms::Get(DressingRoom(rating)); }
// Each of the five keys needs a second term that ends in "Long".
std::string Utils::GetDressingRoomExtraInfoString(float rating) { return Terms::Get(DressingRoom(rating) + "Long"); }

/// A new stadium is announced by its seats, new seats by the stadium that they fill.
std::string Utils::GetFacilityTypeString(ConstructionType type)
{
    return TextOf(type, {"Seating", "Stadium", "Facilities", "Training Ground", "AcademyFacilities",
                         "FitnessFacilities", "MedicalFacilities", "ScoutingFacilities"});
}

/// What the club facilities bring when they reach a level.
std::string Utils::GetFacilityString(int faclevel)
{
    // Each level names one kind of gain. Only the sponsorship text has a gap to fill, with what
    // SponsorshipManager gives for that level.
    switch (faclevel)
    {
    case 5:
    case 9:
    case 15:
    case 23:
    case 25:
    case 30:
        return Terms::Get("CommercialImprovements");
    case 6:
    case 10:
    case 14:
    case 18:
    case 22:
    case 28:
        return StringFormat(Terms::Get("SponsorshipImprovements"),
                            SponsorshipManager::GetSponsorStringforLevel(faclevel));
    case 7:
    case 13:
    case 20:
    case 27:
        return Terms::Get("CorporateImprovements");
    case 11:
    case 17:
    case 21:
    case 26:
        return Terms::Get("MerchandiseImprovements");
    default:
        // Retail takes the levels that no case names: 2, 3, 4, 8, 12, 16, 19, 24 and 29. Level 1
        // and anything outside the range bring no text.
        return faclevel >= 2 && faclevel <= 30 ? Terms::Get("RetailImprovements") : std::string();
    }
}

// The table follows the numbers of ExpectedFinish and not the ranking: the upper midtable stands
// last, after the aims for promotion.
std::string Utils::GetExpectedFinishAsString(ExpectedFinish finish, Country)
{
    return TextOf(finish, {"Wintheleague", "Topfour", "TopSix", "Midtable", "Lowermidtable", "Avoidrelegation",
                           "Promotion", "Reachtheplayoffs", "Uppermidtable"});
}
