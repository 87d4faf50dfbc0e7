#pragma once
// What the game and the maker of its models agree on. The centre spot is the origin, and every building faces -z.

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <string>

enum class FocusTarget {
    Stadium = 0,
    Facilities = 1,
    YouthGround = 2,
    TrainingGround = 3,
    FitnessCenter = 4,
    MedicalCenter = 5,
    ScoutingCenter = 6,
    Count = 7
};

namespace campus
{
inline constexpr int kTargets = static_cast<int>(FocusTarget::Count);
inline constexpr float kGoalLine = 53.04f;
/// The shadows are part of the models, so the sun stays where it is.
inline constexpr glm::vec3 kToSun{0.4f, 0.76f, -0.52f};

struct Plot
{
    const char* name;
    int levels;
    glm::vec2 middle, reach; // x and z; from the middle to the edges
};
// clang-format off
inline constexpr Plot kPlots[kTargets] = {
    {"Stadium",    7,  {0, 0},       {130, 150}},
    {"Facilities", 30, {0, -201},    {66, 35}},
    {"Academy",    6,  {-206, -201}, {50, 35}},
    {"Training",   6,  {-206, -104}, {58, 46}},
    {"Fitness",    6,  {-110, -207}, {36, 29}},
    {"Medical",    6,  {110, -207},  {36, 29}},
    {"Scouting",   6,  {190, -207},  {36, 29}},
};
// clang-format on
inline const Plot& PlotOf(FocusTarget target) { return kPlots[static_cast<int>(target)]; }

inline std::string ModelName(const std::string& name) { return "3DAssets/Campus/" + name; }
/// Level 0 is the bare plot.
inline std::string ModelName(const Plot& plot, int level)
{
    return ModelName(plot.name + ("_" + std::to_string(level)));
}
}
