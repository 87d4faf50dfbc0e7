#include "match/tactics/tactic_worth.h"

#include "engine/text/terms.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
/// Points a match against the plain choice, from `levers matches`. By and large they hold for every club and opponent.
template <class Setting>
struct Worth
{
    Setting choice;
    float points;
};
constexpr Worth<PlayStyle> kStyles[] = {
    {PlayStyle::Possession, 0.3f}, {PlayStyle::Direct, 0}, {PlayStyle::LongBall, -0.05f}, {PlayStyle::Counter, -0.05f}};
constexpr Worth<ShootingTactic> kShooting[] = {
    {ShootingTactic::Patient, 0.1f}, {ShootingTactic::Balanced, 0}, {ShootingTactic::ShootEarly, -0.05f}};
constexpr Worth<Final3rdTactic> kCrossing[] = {
    {Final3rdTactic::Patient, 0.08f}, {Final3rdTactic::Balanced, 0}, {Final3rdTactic::CrossEarly, -0.08f}};
constexpr Worth<BuildTactic> kBuildUp[] = {
    {BuildTactic::PlayInBehind, 0.1f}, {BuildTactic::BuildPlay, 0}, {BuildTactic::PlayUpToStriker, -0.03f}};
constexpr Worth<CreateTactic> kChances[] = {
    {CreateTactic::KeepBall, 0}, {CreateTactic::PlayItOver, 0}, {CreateTactic::PlayIntoStriker, -0.05f}};

template <class Setting, std::size_t Choices>
void Consider(BetterTactic& best, const char* setting, Setting now, const Worth<Setting> (&table)[Choices],
              std::string (*name)(Setting), const std::function<bool(Setting)>& isWelcome = nullptr)
{
    const auto current = std::ranges::find(table, now, &Worth<Setting>::choice);
    const auto better = std::ranges::find_if(table, [&](const Worth<Setting>& worth) { // the best comes first
        return worth.choice == now || !isWelcome || isWelcome(worth.choice);
    });
    const float gain = current == std::end(table) || better == std::end(table) ? 0 : better->points - current->points;
    if (gain > best.points)
        best = {engine::Terms::Get(setting), name(better->choice), gain};
}
}

BetterTactic FindBetterTactic(const TacticSettings& now, const std::function<bool(PlayStyle)>& isWelcome)
{
    BetterTactic best;
    Consider(best, "TacticStyle", now.playStyle, kStyles, &Utils::GetPlayingStyleString, isWelcome);
    Consider(best, "TacticShooting", now.shooting, kShooting, &Utils::GetShootingTacticString);
    Consider(best, "TacticFinalThird", now.final3rd, kCrossing, &Utils::GetFinal3rdTacticString);
    Consider(best, "TacticBuildUp", now.build, kBuildUp, &Utils::GetBuildTacticString);
    Consider(best, "TacticChances", now.create, kChances, &Utils::GetCreateTacticString);
    return best;
}
