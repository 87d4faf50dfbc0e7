#include "engine/scene/stage.h"
#include "match/match_engine.h"

#include <fmt/core.h>

namespace
{
constexpr int kSecondsPerTick = 6;

/// The tick at which the period should have ended whose added time is running.
int NominalEnd(int ticks) { return ticks >= 1200 ? 1200 : ticks >= 1050 ? 1050 : ticks >= 900 ? 900 : 450; }
}

/// A match that is left in the middle of a boost must not leave the game running fast.
MatchEngine::~MatchEngine()
{
    if (IsDoingMatchSpeedBoost())
        engine::Time::SetScale(defaultTimeScale);
}

void MatchEngine::SetSpeed(MatchSpeed level)
{
    constexpr float kRealSeconds[] = {300, 60, 15, 5};
    const auto index = static_cast<std::size_t>(level);
    _realMatchLength = index < std::size(kRealSeconds) ? kRealSeconds[index] : 60;
}

void MatchEngine::MatchSpeedBoost()
{
    engine::Time::SetScale(matchSpeedBoostTimeMultiplier);
    matchSpeedBoostStartTime = GetMatchTime() / 60;
    MatchSpeedBoostStart_Event.Raise();
}

void MatchEngine::EndMatchSpeedBoost()
{
    if (!IsDoingMatchSpeedBoost())
        return;
    engine::Time::SetScale(defaultTimeScale);
    matchSpeedBoostStartTime = -1;
    MatchSpeedBoostEnd_Event.Raise();
}

int MatchEngine::GetMatchTime() const
{
    return (_inInjuryTime ? NominalEnd(_matchTicks) : _matchTicks) * kSecondsPerTick;
}

/// Abbreviated it is the minute that is running, 46′ or 45+1′; in full 45:06 or 45:06(+2).
std::string MatchEngine::GetMatchTimeString(bool abbr) const
{
    const int minutes = _matchTicks / 10, end = NominalEnd(_matchTicks);
    if (abbr)
        return _inInjuryTime ? fmt::format("{}+{}′", end / 10, (_matchTicks - end) / 10 + 1)
                             : fmt::format("{}′", minutes + 1);
    const std::string clock = fmt::format("{}:{:02}", minutes, _matchTicks * kSecondsPerTick % 60);
    return _inInjuryTime ? fmt::format("{}(+{})", clock, _injuryTimeAmount / 10) : clock;
}
