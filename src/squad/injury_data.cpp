#include "squad/injury_data.h"
#include "engine/core/random.h"
#include "engine/text/terms.h"

namespace
{
struct Injury
{
    const char* name;
    float healRate; // a player is out at fitness 10 and back at 60
};

/// From the worst to the mildest.
constexpr Injury kInjuries[] = {
    {"DislocatedAnkle", 0.55f},
    {"LegFracture", 0.277f},
    {"RupturedAchilles", 0.55f},
    {"AnteriorCruciateLigamentTear", 0.277f},
    {"Hernia", 1.667f},
    {"BrokenJaw", 3.334f},
    {"FracturedAnkle", 1.334f},
    {"Grade3Thigh Strain", 2.223f},
    {"Grade3Hamstring Strain", 3.334f},
    {"Grade3Ankle Sprain", 1.429f},
    {"FracturedMetatarsal", 3.334f},
    {"Grade3CalfStrain", 2.223f},
    {"BrokenNose", 6.667f},
    {"BrokenToe", 5},
    {"LowerBackStrain", 5},
    {"DislocatedShoulder", 5},
    {"AchillesTendonitis", 6.667f},
    {"MedicalLigamentStrain", 6.667f},
    {"Grade2ThighStrain", 6.667f},
    {"Grade2HamstringStrain", 5},
    {"MinorGroinTear", 4},
    {"GroinStrain", 6.667f},
    {"Grade2AnkleSprain", 5},
    {"Grade2CalfStrain", 5},
    {"MildConcussion", 14.286f},
    {"GashedKnee", 14.286f},
    {"GashedHead", 14.286f},
    {"SprainedWrist", 30},
    {"MinorHeadInjury", 30},
    {"StiffBack", 30},
    {"NeckStrain", 30},
    {"Swollen Heel", 15},
    {"DeadLeg", 15},
    {"BruisedShin", 14.286f},
    {"BruisedKnee", 14.286f},
    {"Grade1Thigh Strain", 10},
    {"Grade1Hamstring Strain", 10},
    {"BruisedToe", 14.286f},
    {"BruisedAnkle", 14.286f},
    {"StiffGroin", 14.286f},
    {"Grade1Ankle Sprain", 14.286f},
    {"Grade1Calf Strain", 14.286f},
    {"TightThigh", 25},
    {"TightCalf", 25},
    {"TightHamstring", 25},
    {"SoreHip", 25},
    {"TightGroin", 25},
    {"BruisedRib", 25},
};
constexpr int kInjuryCount = std::size(kInjuries);
}

/// Of 99 injuries in a match 2 threaten the career, 12 are serious and 25 moderate; the others are mild.
int InjuryData::GetRandomInjury(bool mildOnly)
{
    const int roll = mildOnly ? 99 : engine::Random::Between(1, 99);
    if (roll <= 2)
        return engine::Random::Between(0, 3);
    if (roll <= 14)
        return engine::Random::Between(4, 11);
    if (roll <= 39)
        return engine::Random::Between(12, 23);
    return engine::Random::Between(24, kInjuryCount - 1);
}

float InjuryData::GetInjuryHealRate(int index)
{
    return index >= 0 && index < kInjuryCount ? kInjuries[index].healRate : 0;
}

bool InjuryData::ThreatensCareer(int index)
{
    constexpr int kLast = 3;
    return index >= 0 && index <= kLast;
}

std::string InjuryData::GetInjuryName(int index)
{
    return index >= 0 && index < kInjuryCount ? engine::Terms::Get(kInjuries[index].name) : std::string();
}
