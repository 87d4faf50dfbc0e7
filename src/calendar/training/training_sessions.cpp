#include "calendar/diary/diary_manager.h"
#include "engine/text/terms.h"
#include "world/records/club.h"
#include "world/util/utils.h"

namespace
{
using enum DiarySession;

constexpr const char *kGrey = "6A6A6A", *kLime = "A6D924", *kCyan = "00C6DE", *kGreen = "04B500", *kRed = "BA0903",
                     *kBlue = "2453B9", *kOrange = "DD7500";

struct TrainingSession
{
    const char* term;
    SessionEffect effect; // intensity, sharpness, morale, tactics
    int playersNeeded;    // -1: however many there are
    const char* colour;
};
constexpr TrainingSession kSessions[] = {
    {"NoSession", {}, -1, kGrey},
    {"Analysis", {0, 0, -0.25f, 0}, -1, kLime},
    {"DayOff", {0, -2, 2, 0}, -1, kCyan},
    {"TacticalMeeting", {0, 0, -0.5f, 0.04f}, -1, kLime},
    {"Recovery", {0, -2, 0.5f, 0}, -1, kCyan},
    {"Rondo", {1, 1, 0, 0}, -1, kOrange},
    {"TeamBonding", {1, 0, 1.25f, 0}, 12, kOrange},
    {"WavePractice", {2, 2, -0.25f, 0}, -1, kOrange},
    {"FitnessPractice", {4, 4, -1, 0}, -1, kOrange},
    {"AttSetPlays", {1, 1, -0.25f, 0.05f}, 12, kGreen},
    {"AttCrosses", {2, 1, 0.2f, 0.05f}, 12, kGreen},
    {"Attwide", {2, 1, 0.1f, 0.04f}, 12, kGreen},
    {"AttCentrally", {2, 1, 0.1f, 0.04f}, 12, kGreen},
    {"ShootFinishing", {1.5f, 1, 0.5f, 0.05f}, -1, kGreen},
    {"DefSetPlays", {1, 0, -0.25f, 0.05f}, 12, kRed},
    {"DefCrosses", {2, 1, -0.25f, 0.04f}, 12, kRed},
    {"Defwideareas", {2, 1, -0.25f, 0.04f}, 12, kRed},
    {"DefCentrally", {2, 1, -0.25f, 0.04f}, 12, kRed},
    {"HighPress", {4, 3, -0.5f, 0.04f}, 12, kRed},
    {"Defbox", {2, 0.5f, -0.25f, 0.05f}, 12, kRed},
    {"Possession", {2, 2, 0.2f, 0.05f}, 12, kBlue},
    {"Counter Attack", {3, 1, -0.25f, 0.05f}, 12, kBlue},
    {"Long Ball", {2, 1, -0.25f, 0.05f}, 12, kBlue},
    {"PlayingForward", {2, 1, 0.2f, 0.05f}, 12, kBlue},
    {"Gym", {2, 0, 0.3f, 0}, -1, kOrange},
    {"HydroTherapy", {-1, 0, 0.75f, 0}, -1, kCyan},
    {"5aside", {3, 3, 1, 0}, 10, kOrange},
    {"InternalGame", {5, 4, 0.5f, 0.04f}, 22, kOrange},
    {"PassingDrills", {1, 0, 0.25f, 0}, 6, kOrange},
    {"BoxtoBoxRuns", {5, 2, -1, 0}, -1, kOrange},
    {"HeadTennis", {1, 0, 0.75f, 0}, 6, kOrange},
    {"Handling", {2, 1, 1, 0}, 1, kCyan},
    {"Defending", {2, 1, 1, 0}, 1, kCyan},
    {"Passing", {2, 1, 1, 0}, 1, kCyan},
    {"Attacking", {2, 1, 1, 0}, 1, kCyan},
    {"Finishing", {2, 1, 1, 0}, 1, kCyan},
    {"TravelStandardNational", {0, -1.5f, -1, 0}, -1, kLime},
    {"TravelStandardInternational", {0, -3, -2, 0}, -1, kLime},
    {"TravelFirstClassNational", {0, -0.5f, 1, 0}, -1, kLime},
    {"TravelFirstClassInternational", {0, 1.5f, 3, 0}, -1, kLime},
};
static_assert(std::size(kSessions) == static_cast<std::size_t>(travelFirstClassInternational) + 1);

const TrainingSession& Details(DiarySession session) { return kSessions[static_cast<int>(session)]; }

constexpr Color FromBytes(int red, int green, int blue) { return {red / 255.0f, green / 255.0f, blue / 255.0f, 1}; }

// By training intensity.
constexpr Color kIntensityColours[] = {
    FromBytes(112, 173, 71),  FromBytes(255, 255, 0), FromBytes(255, 255, 0), FromBytes(255, 255, 0),
    FromBytes(255, 204, 102), FromBytes(255, 192, 0), FromBytes(255, 0, 0),
};
}

/// Nobody likes to train on a day off.
SessionEffect DiaryManager::GetSessionEffect(DiarySession sessionType, bool trainingReplacingDayOff)
{
    SessionEffect effect = Details(sessionType).effect;
    if (trainingReplacingDayOff && sessionType != none && sessionType != dayOff)
        effect.morale -= 1;
    return effect;
}

SessionEffect DiaryManager::GetEffectOfDay(std::span<const TrainingSlot> slots, bool trainingReplacingDayOff)
{
    SessionEffect sum;
    for (const TrainingSlot& slot : slots)
        sum += GetSessionEffect(slot.session, trainingReplacingDayOff);
    return sum;
}

int DiaryManager::GetPlayersNeededForSession(DiarySession sessionType) { return Details(sessionType).playersNeeded; }

bool DiaryManager::IsTravelSession(DiarySession sessionType) { return sessionType >= travelStandardNational; }

bool DiaryManager::IsSpecialistTraining(DiarySession sessionType)
{
    return sessionType >= specialistGoalkeeping && sessionType <= specialistFinishing;
}

bool DiaryManager::IsLightSession(DiarySession sessionType)
{
    const SessionEffect& effect = Details(sessionType).effect;
    return effect.intensity <= 1.1f && effect.tactical <= 0.01f;
}

/// Clubs of the top division travel in comfort.
DiarySession DiaryManager::GetDefaultTravelSession(TrainingIntensity forTrainingType, const Club* forClub)
{
    const bool isFirstClass = forClub && forClub->GetTier(true) == 1;
    if (forTrainingType == TrainingIntensity::gamePrepAwayNational)
        return isFirstClass ? travelFirstClassNational : travelStandardNational;
    return isFirstClass ? travelFirstClassInternational : travelStandardInternational;
}

int DiaryManager::GetUpgradeTravelCost(DiarySession currentTravel)
{
    return currentTravel == travelStandardNational ? 250 : currentTravel == travelStandardInternational ? 750 : 0;
}

void DiaryManager::GetDiarySessionCosts(DiarySession diarySession, int& baseCost, int& perPlayerCost)
{
    const bool isSpecialist = IsSpecialistTraining(diarySession);
    baseCost = isSpecialist ? 1 : 0;
    perPlayerCost = isSpecialist ? 3 : 0;
}

Color DiaryManager::GetSessionColour(DiarySession session) { return Utils::HexToColor(Details(session).colour); }

Color DiaryManager::GetTrainingIntensityColour(const DiaryEntry& diaryEntry)
{
    if (diaryEntry.todaysEvent == DiaryEvent::recovery)
        return FromBytes(198, 224, 180);
    const bool isKnown =
        diaryEntry.eventParam >= 0 && diaryEntry.eventParam < static_cast<int>(std::size(kIntensityColours));
    return diaryEntry.todaysEvent == DiaryEvent::training && isKnown ? kIntensityColours[diaryEntry.eventParam]
                                                                     : Color{1, 1, 1, 1};
}

std::string DiaryManager::GetDiarySessionDetails(DiarySession diarySession)
{
    return engine::Terms::Get(Details(diarySession).term);
}
